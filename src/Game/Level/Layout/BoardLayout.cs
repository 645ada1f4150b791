using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Places the board for an upright or a wide window, also while a level runs. Stands on the canvas that the level's
/// screen is on.
/// </summary>
public sealed class BoardLayout : Component
{
    public static BoardLayout? Instance;

    /// <summary>Where the grid stands on its holder.</summary>
    private static readonly Vector3 GridPlace = new(0, ObjectivesPanel.BoardHeight, 0);

    private const string Holder = "SafeArea/GamePlayContent/GamePlay";
    private const int RowsThatFitWide = 7;

    /// <summary>The first showing lays out at once, without an event.</summary>
    public bool IsFirstShowing = true;

    public SceneObject? CurrentScreen;

    protected override void OnCreate()
    {
        if (Instance != null && Instance != this) Destroy(this);
        else Instance = this;
    }

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        Stage.Current.View.Resized += FollowWindow;
        if (!IsFirstShowing) return;
        IsFirstShowing = false;
        OnOrientationChanged(OrientationDetector.Instance.CurrentOrientation);
    }

    protected override void OnDisable()
    {
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        Stage.Current.View.Resized -= FollowWindow;
    }

    /// <summary>The panels find their places first.</summary>
    private void FollowWindow()
    {
        CancelCalls(nameof(FitWide));
        CallLater(nameof(FitWide), 0.05f);
    }

    public void FitWide()
    {
        if (CurrentScreen != null && CurrentScreen.ActiveInTree && OrientationDetector.IsLandscape) LayOutWide(CurrentScreen);
    }

    public void OnOrientationChanged(int orientation)
    {
        var screen = Object.Find(ScreenNames.Level) is { ActiveSelf: true } below ? below : ScreenStack.Instance.PeekScreen();
        if (screen == null || screen.Name != ScreenNames.Level) return;
        CurrentScreen = screen;
        if (orientation == OrientationDetector.LandscapeLeft)
        {
            LayOutWide(screen);
            FollowWindow();
        }
        else LayOutUpright(screen, BannerAdController.IsBannerShown);
    }

    /// <summary>The size at which a board fits an upright window.</summary>
    public static float UprightScale(Board board)
    {
        var (rows, columns) = (board.Grid.RowCount, board.Grid.ColumnCount);
        if (rows == 9 || columns == 9 || (rows >= RowsThatFitWide && board.Goals.Orders.Contains(OrderId.IceBag))) return 0.85f;
        return rows == 8 || columns == 8 ? 0.95f : 1;
    }

    /// <summary>The banner at the lower edge pushes the board up.</summary>
    internal static void LayOutUpright(SceneObject screen, bool hasBanner)
    {
        var holder = screen.Find(Holder);
        if (holder == null) return;
        if (IsBoardBuilt)
        {
            var scale = UprightScale(Board.Instance!);
            holder.LocalScale = new Vector3(scale, scale, 1);
            PlaceBoss(new Vector3(-225, 85, -700));
            RestartGlitters();
        }

        holder.LocalPosition = new Vector3(0, hasBanner ? 1 : 0.6f, 0);
        ShowGirl(true);
        PlaceGrid(holder);
    }

    internal static void LayOutWide(SceneObject screen)
    {
        var holder = screen.Find(Holder);
        if (holder == null || !IsBoardBuilt) return;
        if (LevelScreen.IsIntroLevel)
        {
            holder.LocalScale = Vector3.One;
            holder.LocalPosition = new Vector3(0, -1.1f, holder.LocalPosition.Z);
        }
        else
        {
            var scale = Board.Instance!.Grid.RowCount > RowsThatFitWide ? 0.95f : 1;
            var place = new Vector3(0.7f, 1.2f, holder.LocalPosition.Z);
            FitBetweenPanels(screen, holder, ref scale, ref place);
            holder.LocalScale = new Vector3(scale, scale, 1);
            holder.LocalPosition = place;
            PlaceGrid(holder);
        }

        PlaceBoss(new Vector3(20, 160, -700));
        RestartGlitters();
    }

    /// <summary>Goals, board, powers and the girl stand beside each other in every wide window: the board moves or shrinks, and she leaves when there is no room.</summary>
    private static void FitBetweenPanels(SceneObject screen, SceneObject holder, ref float scale, ref Vector3 place)
    {
        const float gap = 0.12f, half = 0.5f, touch = 0.3f;
        var cells = Board.Instance!.Grid.Where(cell => cell.Code >= CellCode.FirstCell).Select(cell => cell.Tile.LocalPosition).ToList();
        if (cells.Count == 0 || holder.Parent is not { } root) return;
        var (powers, girl) = (screen.Find("SafeArea/Powers-Panel"), Girl);
        // A hidden one has not heard how the window was turned, and others hear it only after the board.
        foreach (var part in (SceneObject?[])[screen.Find("SafeArea/Top-Panel"), powers, girl])
            if (part != null && part.Get<OrientedRect>() is { } itsPlace) itsPlace.Apply();
        var (first, last, lowest) = (cells.Min(cell => cell.X) - half, cells.Max(cell => cell.X) + half, cells.Min(cell => cell.Y) - half + GridPlace.Y);
        var left = Edge(root, screen.Find("SafeArea/Top-Panel/Main-Panel/back"), 1) + gap;
        // Its place, not the bar on it, which is away during a lesson.
        var right = Edge(root, powers, -1) - gap;
        if (!(right - left > 1)) return;
        scale = Math.Min(scale, (right - left) / (last - first));
        place.X = Math.Clamp(place.X, left - first * scale, Math.Max(right - last * scale, left - first * scale));
        ShowGirl(girl == null || Edge(root, girl, -1) > place.X + last * scale - touch || Top(root, girl!) < place.Y + lowest * scale + touch);
    }

    /// <summary>Where a part of the screen ends, in the measure of the board's holder.</summary>
    /// <param name="side">1 for its right edge, -1 for the left one.</param>
    private static float Edge(SceneObject root, SceneObject? part, int side) =>
        part is not { Rect: { } rect } ? float.NaN : root.ToLocal(part.ToWorld(new Vector3(side > 0 ? rect.Max.X : rect.Min.X, 0, 0))).X;

    private static float Top(SceneObject root, SceneObject part) =>
        part.Rect is { } rect ? root.ToLocal(part.ToWorld(new Vector3(0, rect.Max.Y, 0))).Y : float.MinValue;

    /// <summary>Others switch her on and off; for want of room she is only not seen.</summary>
    private static void ShowGirl(bool hasRoom)
    {
        var girl = Girl;
        if (girl != null) girl.GetOrAdd<GroupAlpha>().Alpha = hasRoom ? 1 : 0;
    }

    private static SceneObject? Girl => LevelScreen.Instance == null ? null : LevelScreen.Instance!.Girl;

    /// <summary>The event also comes when the screen opens, before the level has been read.</summary>
    private static bool IsBoardBuilt => LevelScreen.BuiltBoard != null;

    private static void PlaceGrid(SceneObject holder)
    {
        var grid = holder.Find("Board");
        // Until it has slid in, it waits beside the screen.
        if (grid != null && LevelScreen.Instance!.IsBoardIn) grid.LocalPosition = GridPlace;
    }

    private static void PlaceBoss(Vector3 place)
    {
        var panel = LevelScreen.Instance == null ? null : LevelScreen.Instance!.TopPanel;
        var boss = panel == null ? null : panel!.Find("bossObj");
        if (boss != null) boss.AnchoredPosition3 = place;
    }

    /// <summary>Their particles would stay where the board was.</summary>
    private static void RestartGlitters()
    {
        var board = Board.Instance!;
        // A board that is still coming in brings them along.
        if (!board.PositiveAreas.Cells.Any() || !board.HasBoardEntered) return;
        foreach (var cell in board.PositiveAreas.Cells)
            if (cell.Tile.Find(Cell.Glitters) is { } glitters) glitters.SetActive(false);
        board.StartRoutine(board.PositiveAreas.EnableGlitters());
    }
}
