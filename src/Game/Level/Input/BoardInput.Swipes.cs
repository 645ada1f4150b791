using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells swipes from taps, and swaps two sweets by a swipe. A touch that begins on a cell is a swipe as soon as it has
/// moved far enough, and not only when it ends. If it ends before that, it is a tap.
/// </summary>
public partial class BoardInput
{
    /// <summary>The layer on which cells hear of touches, as a mask.</summary>
    private const int CellLayers = 1 << 8;

    /// <summary>
    /// Pixels that make a swipe on a screen of 320 by 480. Larger screens need more along their longer side.
    /// </summary>
    private const int LeastWay = 15;

    /// <summary>The tile of the cell where the touch began.</summary>
    private SceneObject? swipeStartObject;

    /// <summary>Where the touch began, in window pixels.</summary>
    internal Vector2 SwipeStartPosition { get; private set; }

    /// <summary>The touch began on a cell and has not been used yet.</summary>
    internal bool IsSwipePending { get; private set; }

    /// <summary>The number of the finger that touched last. Other fingers are ignored.</summary>
    private int pointer;

    /// <summary>How many pixels a touch has to move along one of the axes to be a swipe.</summary>
    internal int MinimumSwipeX { get; private set; } = LeastWay;

    internal int MinimumSwipeY { get; private set; } = LeastWay;

    protected override void OnEnable()
    {
        Touches.Down += OnTouchDown;
        Touches.Moved += OnTouchMoved;
        Touches.Up += OnTouchUp;
        ScreenStack.OnScreenChanged += OnScreenChanged;
        CalculateMinimumSwipe();
        CallLater(nameof(UpdateBanner), 1);
    }

    protected override void OnDisable()
    {
        Touches.Down -= OnTouchDown;
        Touches.Moved -= OnTouchMoved;
        Touches.Up -= OnTouchUp;
        ScreenStack.OnScreenChanged -= OnScreenChanged;
        CancelCalls(nameof(UpdateBanner));
    }

    public void OnTouchDown(Touch touch)
    {
        // Even if this touch is ignored below: its movement must not count as that of an earlier touch.
        IsSwipePending = false;
        pointer = touch.Pointer;
        if (!TakesTouches)
            return;
        swipeStartObject = ObjectUnder(touch.Position);
        // The window may have changed since the last touch.
        CalculateMinimumSwipe();
        SwipeStartPosition = touch.Position;
        IsSwipePending = swipeStartObject != null;
    }

    public void OnTouchMoved(Touch touch)
    {
        if (touch.Pointer != pointer || touch.IsCancelled || !TakesTouches || LevelScreen.Instance!.IsPowerInUse)
            return;
        if (!IsSwipePending)
            return;
        var way = touch.Position - SwipeStartPosition;
        if (MathF.Abs(way.X) <= MinimumSwipeX && MathF.Abs(way.Y) <= MinimumSwipeY)
            return;

        IsSwipePending = false;
        if (swipeStartObject == null)
            return;
        var start = LevelController.Instance!.GetCellByIndex(swipeStartObject.Tag);
        AttemptSwap(start, GetSwipeTarget(way, start));
    }

    public void OnTouchUp(Touch touch)
    {
        if (touch.Pointer != pointer || !TakesTouches || !IsSwipePending)
            return;
        IsSwipePending = false;
        if (!touch.IsCancelled)
            Tap(touch.Position);
    }

    /// <summary>
    /// The larger side of the screen takes a longer way, but never more than a third of the touched cell.
    /// </summary>
    public void CalculateMinimumSwipe()
    {
        var view = Stage.Current.View;
        var most =
            swipeStartObject == null
                ? int.MaxValue
                : (int)(Board.CellSize * swipeStartObject.WorldScale.X * view.PixelsPerUnit / 3);
        MinimumSwipeX = view.IsPortrait ? LeastWay : Math.Min((int)view.Pixels.X * LeastWay / 320, most);
        MinimumSwipeY = view.IsPortrait ? Math.Min((int)view.Pixels.Y * LeastWay / 480, most) : LeastWay;
    }

    /// <summary>The neighbour that a swipe goes to; none at the edge.</summary>
    /// <param name="way">How far the touch has moved: to the right, and upwards.</param>
    /// <param name="start">The cell where it began.</param>
    public Cell? GetSwipeTarget(Vector2 way, Cell? start)
    {
        if (start is null)
            return null;
        var (row, column) = (start.Row, start.Column);
        var isVertical = MathF.Abs(way.Y) > MathF.Abs(way.X);
        if (isVertical)
            row += way.Y > 0 ? -1 : 1;
        else
            column += way.X > 0 ? 1 : -1;
        return Board.Instance!.Grid.CellAt(row, column);
    }

    /// <summary>Starts a swap, or shows why there is none.</summary>
    public void AttemptSwap(Cell? start, Cell? end)
    {
        if (start is null || end is null || !start.IsPlayable || !end.IsPlayable)
            return;
        // As a level opens, its sweets could be moved before they have popped up.
        if (!IsSeen(start) || !IsSeen(end))
            return;
        if (CanSwap(start, end))
        {
            var board = Board.Instance!;
            if (board.Sticks.FindStick(start, end) is { } stick)
                RefuseAtStick(start, stick);
            else
            {
                HintFinder.PauseHints();
                StartRoutine(board.SwapPieces(start, end));
            }
        }

        // A cup can't be moved, and shows so.
        if (start.Piece != null && start.Piece.IsKind(PieceKind.IceCreamCup))
            Shake(start.Piece);
    }

    private static bool IsSeen(Cell cell) => cell.Piece == null || cell.Piece.LocalScale.X > 0;

    private static bool TakesTouches => LevelScreen.Instance != null && LevelScreen.Instance.TakesTouches;

    /// <summary>The tile of the cell at a point of the window.</summary>
    internal static SceneObject? ObjectUnder(Vector2 pixel)
    {
        var area = HitArea.At(pixel, CellLayers);
        return area == null ? null : area.Object;
    }

    /// <summary>Whether the player may move an object of this kind.</summary>
    public static bool IsSwappable(int kind) => Trait.Swappable.Has(kind);

    internal static bool CanSwap(Cell start, Cell end) =>
        start.Piece != null
        && end.Piece != null
        && IsSwappable(start.Piece.Kind())
        && IsSwappable(end.Piece.Kind())
        && Math.Abs(start.Row - end.Row) + Math.Abs(start.Column - end.Column) == 1
        // A lesson switches off the cells that are not part of its step.
        && end.Tile.Get<HitArea>() is { Enabled: true };

    /// <summary>
    /// A stick lies between the two cells. The sweet shakes, and a stick that nothing can break sparkles.
    /// </summary>
    private static void RefuseAtStick(Cell start, Stick stick)
    {
        Shake(start.Piece!);
        if (stick.IsBreakable || stick.Object == null)
            return;
        ParticleSpawner.ParticlePool.Spawn("sparkel", position: stick.Object.Position - new Vector3(0, 0, 0.001f));
    }

    private static void Shake(SceneObject piece) =>
        Tween.ShakePosition(
            piece,
            new TweenArgs
            {
                Y = 0.1f,
                Ease = Ease.Linear,
                Time = 0.3f,
            }
        );
}
