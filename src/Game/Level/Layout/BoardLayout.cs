using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Sizes and places the board for an upright or a wide window, whenever the window changes. In a wide one, goals,
/// board, powers and the girl stand side by side.
/// </summary>
public sealed class BoardLayout : Component
{
    public static BoardLayout? Instance;

    /// <summary>The part of the level's screen that holds the board. This class scales and moves it.</summary>
    private const string Holder = "SafeArea/GamePlayContent/GamePlay";

    /// <summary>Boards with more rows are drawn smaller in a wide window.</summary>
    private const int RowsThatFitWide = 7;

    /// <summary>Seconds in which the panels beside the board find their places in a window of another size.</summary>
    private const float PanelsTime = 0.05f;

    /// <summary>Height of the board on its holder.</summary>
    public const float BoardHeight = -1.3f;

    /// <summary>Where the board stands on its holder.</summary>
    internal static readonly Vector3 GridPlace = new(0, BoardHeight, 0);

    /// <summary>Places of the boss beside the board.</summary>
    private static readonly Vector3 UprightBoss = new(-225, 85, -700),
        WideBoss = new(20, 160, -700);

    /// <summary>Later the window's shape is heard of by an event. At first it has to be asked for.</summary>
    private bool isFirstShowing = true;

    /// <summary>The level's screen that was laid out last.</summary>
    private SceneObject? currentScreen;

    protected override void OnCreate()
    {
        if (Instance != null && Instance != this)
            Destroy(this);
        else
            Instance = this;
    }

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        Stage.Current.View.Resized += FollowWindow;
        if (!isFirstShowing)
            return;
        isFirstShowing = false;
        OnOrientationChanged(OrientationDetector.Instance.CurrentOrientation);
    }

    protected override void OnDisable()
    {
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        Stage.Current.View.Resized -= FollowWindow;
    }

    /// <summary>The window has another size. The board follows once the panels beside it have.</summary>
    private void FollowWindow()
    {
        CancelCalls(nameof(FitWide));
        CallLater(nameof(FitWide), PanelsTime);
    }

    public void FitWide()
    {
        if (currentScreen != null && currentScreen.ActiveInTree && OrientationDetector.IsLandscape)
            LayOutWide(currentScreen);
    }

    public void OnOrientationChanged(int orientation)
    {
        var screen = Object.Find(ScreenNames.Level) is { ActiveSelf: true } below
            ? below
            : ScreenStack.Instance.PeekScreen();
        if (screen == null || screen.Name != ScreenNames.Level)
            return;
        currentScreen = screen;
        if (orientation == OrientationDetector.LandscapeLeft)
        {
            LayOutWide(screen);
            FollowWindow();
        }
        else
            LayOutUpright(screen, BannerAdController.IsBannerExpected);
    }

    /// <summary>False when the screen has just opened: the level has not been read yet.</summary>
    private static bool IsBoardBuilt => LevelScreen.BuiltBoard != null;

    // ---- An upright window ----

    /// <summary>The scale at which a board fits an upright window.</summary>
    public static float UprightScale(Board board)
    {
        const float scaleOfNine = 0.85f,
            scaleOfEight = 0.95f;
        var (rows, columns) = (board.Grid.RowCount, board.Grid.ColumnCount);
        var hasTallBoardWithIceBags = rows >= RowsThatFitWide && board.OpenOrders.Has(OrderId.IceBag);
        if (rows == 9 || columns == 9 || hasTallBoardWithIceBags)
            return scaleOfNine;
        return rows == 8 || columns == 8 ? scaleOfEight : 1;
    }

    /// <param name="hasBanner">An advertising banner lies at the lower edge, and the board stands higher.</param>
    internal static void LayOutUpright(SceneObject screen, bool hasBanner)
    {
        const float usualHeight = 0.6f,
            heightOverBanner = 1;
        var holder = screen.Find(Holder);
        if (holder == null)
            return;
        if (IsBoardBuilt)
        {
            var scale = UprightScale(Board.Instance!);
            holder.LocalScale = new Vector3(scale, scale, 1);
            PlaceBoss(UprightBoss);
            RestartGlitters();
        }

        holder.LocalPosition = new Vector3(0, hasBanner ? heightOverBanner : usualHeight, 0);
        ShowGirl(true);
        PlaceGrid(holder);
    }

    // ---- A wide window ----

    /// <summary>Places of the holder: in levels, if the panels leave it there, and in the introduction.</summary>
    private static readonly Vector2 UsualWidePlace = new(0.7f, 1.2f),
        IntroPlace = new(0, -1.1f);

    internal static void LayOutWide(SceneObject screen)
    {
        var holder = screen.Find(Holder);
        if (holder == null || !IsBoardBuilt)
            return;
        if (LevelScreen.IsIntroLevel)
        {
            holder.LocalScale = Vector3.One;
            holder.LocalPosition = new Vector3(IntroPlace, holder.LocalPosition.Z);
        }
        else
        {
            FitBetweenPanels(screen, holder);
            PlaceGrid(holder);
        }

        PlaceBoss(WideBoss);
        RestartGlitters();
    }

    private static void FitBetweenPanels(SceneObject screen, SceneObject holder)
    {
        const float tallBoardScale = 0.95f;
        var usualScale = Board.Instance!.Grid.RowCount > RowsThatFitWide ? tallBoardScale : 1;
        var usualPlace = new Vector3(UsualWidePlace, holder.LocalPosition.Z);
        var (scale, place) = WideBoardFit.Fit(screen, holder, usualScale, usualPlace);
        holder.LocalScale = new Vector3(scale, scale, 1);
        holder.LocalPosition = place;
    }

    // ---- Parts of the screen that go with the board ----

    /// <summary>Changes only her alpha. Whether she is active is decided by others.</summary>
    internal static void ShowGirl(bool hasRoom)
    {
        var girl = LevelScreen.Instance == null ? null : LevelScreen.Instance.Girl;
        if (girl != null)
            girl.GetOrAdd<GroupAlpha>().Alpha = hasRoom ? 1 : 0;
    }

    private static void PlaceGrid(SceneObject holder)
    {
        var grid = holder.Find("Board");
        // Until the board has slid in, it waits beside the screen.
        if (grid != null && LevelScreen.Instance!.IsBoardIn)
            grid.LocalPosition = GridPlace;
    }

    private static void PlaceBoss(Vector3 place)
    {
        var panel = LevelScreen.Instance == null ? null : LevelScreen.Instance.TopPanel;
        var boss = panel == null ? null : panel.Find("bossObj");
        if (boss != null)
            boss.AnchoredPosition3 = place;
    }

    /// <summary>Starts the glitter on some cells anew. The old particles would stay where the board was.</summary>
    private static void RestartGlitters()
    {
        var board = Board.Instance!;
        // While the board still slides in, the particles move with it.
        if (!board.PositiveAreas.Cells.Any() || !board.HasBoardEntered)
            return;
        foreach (var cell in board.PositiveAreas.Cells)
            if (cell.Tile.Find(Cell.Glitters) is { } glitters)
                glitters.SetActive(false);
        board.StartRoutine(board.PositiveAreas.EnableGlitters());
    }
}
