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

    private const string Powers = "SafeArea/Powers-Panel";

    /// <summary>Height of the board on its holder.</summary>
    public const float BoardHeight = -1.3f;

    /// <summary>Where the board stands on its holder.</summary>
    private static readonly Vector3 GridPlace = new(0, BoardHeight, 0);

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

    /// <summary>
    /// The window has another size. The board waits until the panels beside it have found their places.
    /// </summary>
    private void FollowWindow()
    {
        CancelCalls(nameof(FitWide));
        CallLater(nameof(FitWide), 0.05f);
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
            LayOutUpright(screen, BannerAdController.IsBannerShown);
    }

    // ---- An upright window ----

    /// <summary>The scale at which a board fits an upright window.</summary>
    public static float UprightScale(Board board)
    {
        const float scaleOfNine = 0.85f,
            scaleOfEight = 0.95f;
        var (rows, columns) = (board.Grid.RowCount, board.Grid.ColumnCount);
        var hasTallBoardWithIceBags = rows >= RowsThatFitWide && board.Goals.Orders.Contains(OrderId.IceBag);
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

    internal static void LayOutWide(SceneObject screen)
    {
        var holder = screen.Find(Holder);
        if (holder == null || !IsBoardBuilt)
            return;
        if (LevelScreen.IsIntroLevel)
        {
            holder.LocalScale = Vector3.One;
            holder.LocalPosition = new Vector3(0, -1.1f, holder.LocalPosition.Z);
        }
        else
        {
            var usualScale = Board.Instance!.Grid.RowCount > RowsThatFitWide ? 0.95f : 1;
            var usualPlace = new Vector3(0.7f, 1.2f, holder.LocalPosition.Z);
            var (scale, place) = FitBetweenPanels(screen, holder, usualScale, usualPlace);
            holder.LocalScale = new Vector3(scale, scale, 1);
            holder.LocalPosition = place;
            PlaceGrid(holder);
        }

        PlaceBoss(WideBoss);
        RestartGlitters();
    }

    /// <summary>
    /// Moves the board between the goals on its left and the powers on its right, and makes it smaller if there is too
    /// little room. The girl stays only if the board doesn't touch her.
    /// </summary>
    /// <returns>Scale and place for the holder; those that were given if there is nothing to fit.</returns>
    private static (float Scale, Vector3 Place) FitBetweenPanels(
        SceneObject screen,
        SceneObject holder,
        float scale,
        Vector3 place
    )
    {
        if (holder.Parent is not { } root || MeasureCells(Board.Instance!) is not { } cells)
            return (scale, place);
        PlaceNow(screen.Find("SafeArea/Top-Panel"), screen.Find(Powers), Girl);
        if (FindRoom(screen, root) is not { } room)
            return (scale, place);

        scale = Math.Min(scale, (room.Right - room.Left) / (cells.Right - cells.Left));
        var leftmostPlace = room.Left - cells.Left * scale;
        var rightmostPlace = room.Right - cells.Right * scale;
        place.X = Math.Clamp(place.X, leftmostPlace, Math.Max(rightmostPlace, leftmostPlace));

        ShowGirl(IsGirlFree(root, place.X + cells.Right * scale, place.Y + cells.Bottom * scale));
        return (scale, place);
    }

    /// <summary>
    /// The edges of all cells, measured from the board's holder at its full size; null without cells.
    /// </summary>
    private static (float Left, float Right, float Bottom)? MeasureCells(Board board)
    {
        const float halfCell = 0.5f;
        var cells = board
            .Grid.Where(cell => cell.Code >= CellCode.FirstCell)
            .Select(cell => cell.Tile.LocalPosition)
            .ToList();
        if (cells.Count == 0)
            return null;
        return (
            cells.Min(cell => cell.X) - halfCell,
            cells.Max(cell => cell.X) + halfCell,
            cells.Min(cell => cell.Y) - halfCell + GridPlace.Y
        );
    }

    /// <summary>
    /// The room between goals and powers; null if one of these panels is missing, or if there is none.
    /// </summary>
    private static (float Left, float Right)? FindRoom(SceneObject screen, SceneObject root)
    {
        const float gap = 0.12f,
            leastRoom = 1;
        var left = Edge(root, screen.Find("SafeArea/Top-Panel/Main-Panel/back"), 1) + gap;
        // The panel itself, not the bar on it, which is away during a lesson.
        var right = Edge(root, screen.Find(Powers), -1) - gap;
        // False, too, if a panel is missing: its edge is no number.
        var hasRoom = right - left > leastRoom;
        return hasRoom ? (left, right) : null;
    }

    /// <summary>Whether the girl stands to the right of the board or below it. They may overlap a little.</summary>
    private static bool IsGirlFree(SceneObject root, float boardRight, float boardBottom)
    {
        const float overlap = 0.3f;
        var girl = Girl;
        if (girl == null)
            return true;
        return Edge(root, girl, -1) > boardRight - overlap || Top(root, girl) < boardBottom + overlap;
    }

    /// <summary>
    /// Puts parts in their places for this window. Hidden ones have not heard of it, and others hear of it only after
    /// the board.
    /// </summary>
    private static void PlaceNow(params SceneObject?[] parts)
    {
        foreach (var part in parts)
            if (part != null && part.Get<OrientedRect>() is { } place)
                place.Apply();
    }

    /// <summary>
    /// Where a part of the screen ends, measured like the position of the board's holder. No number (NaN) if there is
    /// no such part.
    /// </summary>
    /// <param name="side">1 for its right edge, -1 for the left one.</param>
    private static float Edge(SceneObject root, SceneObject? part, int side) =>
        part is not { Rect: { } rect }
            ? float.NaN
            : root.ToLocal(part.ToWorld(new Vector3(side > 0 ? rect.Max.X : rect.Min.X, 0, 0))).X;

    private static float Top(SceneObject root, SceneObject part) =>
        part.Rect is { } rect ? root.ToLocal(part.ToWorld(new Vector3(0, rect.Max.Y, 0))).Y : float.MinValue;

    /// <summary>Changes only her alpha. Whether she is active is decided by others.</summary>
    private static void ShowGirl(bool hasRoom)
    {
        var girl = Girl;
        if (girl != null)
            girl.GetOrAdd<GroupAlpha>().Alpha = hasRoom ? 1 : 0;
    }

    private static SceneObject? Girl => LevelScreen.Instance == null ? null : LevelScreen.Instance!.Girl;

    /// <summary>False when the screen has just opened: the level has not been read yet.</summary>
    private static bool IsBoardBuilt => LevelScreen.BuiltBoard != null;

    // ---- Parts of the screen that go with the board ----

    private static void PlaceGrid(SceneObject holder)
    {
        var grid = holder.Find("Board");
        // Until the board has slid in, it waits beside the screen.
        if (grid != null && LevelScreen.Instance!.IsBoardIn)
            grid.LocalPosition = GridPlace;
    }

    private static void PlaceBoss(Vector3 place)
    {
        var panel = LevelScreen.Instance == null ? null : LevelScreen.Instance!.TopPanel;
        var boss = panel == null ? null : panel!.Find("bossObj");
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
