using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A touch that begins on a cell and moves far enough is one swipe, made at once and not on release. One that ends
/// without a swipe is a tap.
/// </summary>
public partial class BoardInput
{
    private const int CellLayers = 1 << 8;
    private const int LeastWay = 15;

    private SceneObject? swipeStartObject;

    /// <summary>Where the touch began, in window pixels.</summary>
    internal Vector2 SwipeStartPosition { get; private set; }

    /// <summary>The touch began on a cell and has not been used yet.</summary>
    internal bool IsSwipePending { get; private set; }

    /// <summary>The finger that touched last; the others are not followed.</summary>
    private int pointer;

    /// <summary>Pixels that a swipe takes along each axis.</summary>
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
        // A touch that is not taken must not go on with the start of an earlier one.
        IsSwipePending = false;
        pointer = touch.Pointer;
        if (!TakesTouches) return;
        swipeStartObject = ObjectUnder(touch.Position);
        // The window may have another size by now.
        CalculateMinimumSwipe();
        SwipeStartPosition = touch.Position;
        IsSwipePending = swipeStartObject != null;
    }

    public void OnTouchMoved(Touch touch)
    {
        if (touch.Pointer != pointer || touch.IsCancelled || !TakesTouches || LevelScreen.Instance!.IsPowerInUse) return;
        var way = SwipeStartPosition - touch.Position;
        if (!IsSwipePending) return;
        if (MathF.Abs(way.X) <= MinimumSwipeX && MathF.Abs(way.Y) <= MinimumSwipeY) return;

        IsSwipePending = false;
        if (swipeStartObject == null) return;
        var start = LevelController.Instance!.GetCellByIndex(swipeStartObject.Tag);
        AttemptSwap(start, GetSwipeTarget(way, start));
    }

    public void OnTouchUp(Touch touch)
    {
        if (touch.Pointer != pointer || !TakesTouches || !IsSwipePending) return;
        IsSwipePending = false;
        if (!touch.IsCancelled) Tap(touch.Position);
    }

    /// <summary>The larger side of the screen takes a longer way, but never more than a third of the touched cell.</summary>
    public void CalculateMinimumSwipe()
    {
        var view = Stage.Current.View;
        var most = swipeStartObject == null ? int.MaxValue : (int)(Board.CellSize * swipeStartObject.WorldScale.X * view.PixelsPerUnit / 3);
        MinimumSwipeX = view.IsPortrait ? LeastWay : Math.Min((int)view.Pixels.X * LeastWay / 320, most);
        MinimumSwipeY = view.IsPortrait ? Math.Min((int)view.Pixels.Y * LeastWay / 480, most) : LeastWay;
    }

    /// <summary>The neighbour that a swipe goes to; none at the edge.</summary>
    /// <param name="way">Start of the touch minus its present place.</param>
    /// <param name="start">The cell where it began.</param>
    public Cell? GetSwipeTarget(Vector2 way, Cell? start)
    {
        if (start is null) return null;
        var (row, column) = (start.Row, start.Column);
        if (MathF.Abs(way.Y) > MathF.Abs(way.X)) row += way.Y > 0 ? 1 : -1;
        else column += way.X > 0 ? -1 : 1;
        return Board.Instance!.Grid.CellAt(row, column);
    }

    /// <summary>Starts a swap, or shows why there is none.</summary>
    public void AttemptSwap(Cell? start, Cell? end)
    {
        if (start is null || end is null || !start.IsPlayable || !end.IsPlayable || !IsSeen(start) || !IsSeen(end)) return;
        if (CanSwap(start, end))
        {
            var board = Board.Instance!;
            if (board.Sticks.FindStick(start, end) is { } stick) RefuseAtStick(start, stick);
            else
            {
                HintFinder.PauseHints();
                StartRoutine(board.SwapPieces(start, end));
            }
        }

        if (start.Piece != null && start.Piece.IsKind(PieceKind.IceCreamCup)) Shake(start.Piece);
    }

    /// <summary>As a level opens, sweets can be moved before they have popped up. Nobody wants to move what he doesn't see.</summary>
    private static bool IsSeen(Cell cell) => cell.Piece == null || cell.Piece.LocalScale.X > 0;

    /// <summary>The gate of all touches on the board.</summary>
    private static bool TakesTouches => LevelScreen.Instance != null && LevelScreen.Instance.TakesTouches;

    private static SceneObject? ObjectUnder(Vector2 pixel)
    {
        var area = HitArea.At(pixel, CellLayers);
        return area == null ? null : area.Object;
    }

    /// <summary>Whether the player may move an object of this kind.</summary>
    public static bool IsSwappable(int kind) => Trait.Swappable.Has(kind);

    internal static bool CanSwap(Cell start, Cell end) =>
        start.Piece != null && end.Piece != null
        && IsSwappable(start.Piece.Kind()) && IsSwappable(end.Piece.Kind())
        && Math.Abs(start.Row - end.Row) + Math.Abs(start.Column - end.Column) == 1
        // A lesson switches off the cells that are not part of its step.
        && end.Tile.Get<HitArea>() is { Enabled: true };

    private static void RefuseAtStick(Cell start, Stick stick)
    {
        Shake(start.Piece!);
        if (stick.IsBreakable || stick.Object == null) return;
        ParticleSpawner.ParticlePool.Spawn("sparkel", position: stick.Object.Position - new Vector3(0, 0, 0.001f));
    }

    private static void Shake(SceneObject piece) =>
        Tween.ShakePosition(piece, new TweenArgs { Y = 0.1f, Ease = Ease.Linear, Time = 0.3f });
}
