using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A touch that begins on a cell and moves far enough is one swipe, made at once and not on release. One that ends
/// without a swipe is a tap.
/// </summary>
public partial class GamePlayInput
{
    private const int CellLayers = 1 << 8;
    private const int LeastWay = 15;

    public SceneObject? SwipeStartObject;

    /// <summary>Places of the touch in window pixels.</summary>
    public Vector2 SwipeStartPosition, SwipeMovePosition;

    /// <summary>The touch began on a cell and has not been used yet.</summary>
    public bool doCheckMove;

    /// <summary>The finger that touched last; the others are not followed.</summary>
    private int pointer;

    /// <summary>Pixels that a swipe takes along each axis.</summary>
    public int DefaultMinimunMoveX = LeastWay, DefaultMinimunMoveY = LeastWay;

    protected override void OnEnable()
    {
        Touches.Down += OnTouchDownEvent;
        Touches.Moved += OnDraggingEvent;
        Touches.Up += OnTouchUpEvent;
        StackManager.OnScreenStatusUpdatedEvent += OnScreenStatusUpdatedForBanner;
        CalculateMinimumSwipe();
        CallLater(nameof(CheckForLoadBannerAd), 1);
    }

    protected override void OnDisable()
    {
        Touches.Down -= OnTouchDownEvent;
        Touches.Moved -= OnDraggingEvent;
        Touches.Up -= OnTouchUpEvent;
        StackManager.OnScreenStatusUpdatedEvent -= OnScreenStatusUpdatedForBanner;
        CancelCalls(nameof(CheckForLoadBannerAd));
    }

    public void OnTouchDownEvent(Touch pos)
    {
        // A touch that is not taken must not go on with the start of an earlier one.
        doCheckMove = false;
        pointer = pos.Pointer;
        if (!TakesTouches) return;
        SwipeStartObject = ObjectUnder(pos.Position);
        // The window may have another size by now.
        CalculateMinimumSwipe();
        SwipeStartPosition = pos.Position;
        doCheckMove = SwipeStartObject != null;
    }

    public void OnDraggingEvent(Touch dragInfo)
    {
        if (dragInfo.Pointer != pointer || dragInfo.IsCancelled || !TakesTouches || GamePlayUI.instance!.isPowerInUse) return;
        SwipeMovePosition = dragInfo.Position;
        var way = SwipeStartPosition - SwipeMovePosition;
        if (!doCheckMove) return;
        if (MathF.Abs(way.X) <= DefaultMinimunMoveX && MathF.Abs(way.Y) <= DefaultMinimunMoveY) return;

        doCheckMove = false;
        if (SwipeStartObject == null) return;
        var start = GameProcess.instance!.GetBlockByIndex(SwipeStartObject.Tag);
        swipeChecking(start, GetSwipeDirection(way, start));
    }

    public void OnTouchUpEvent(Touch pos)
    {
        if (pos.Pointer != pointer || !TakesTouches || !doCheckMove) return;
        doCheckMove = false;
        if (!pos.IsCancelled) Tap(pos.Position);
    }

    /// <summary>The larger side of the screen takes a longer way, but never more than a third of the touched cell.</summary>
    public void CalculateMinimumSwipe()
    {
        var view = Stage.Current.View;
        var most = SwipeStartObject == null ? int.MaxValue : (int)(GameProcess.CellSize * SwipeStartObject.WorldScale.X * view.PixelsPerUnit / 3);
        DefaultMinimunMoveX = view.IsPortrait ? LeastWay : Math.Min((int)view.Pixels.X * LeastWay / 320, most);
        DefaultMinimunMoveY = view.IsPortrait ? Math.Min((int)view.Pixels.Y * LeastWay / 480, most) : LeastWay;
    }

    /// <summary>The neighbour that a swipe goes to; none at the edge.</summary>
    /// <param name="MoveDifference">Start of the touch minus its present place.</param>
    /// <param name="SwipestartBlock">The cell where it began.</param>
    public BlockManager? GetSwipeDirection(Vector2 MoveDifference, BlockManager? SwipestartBlock)
    {
        if (SwipestartBlock is null) return null;
        var board = GamePlay.instance!;
        var (row, column) = (SwipestartBlock._RowID, SwipestartBlock._ColumnID);
        if (MathF.Abs(MoveDifference.Y) > MathF.Abs(MoveDifference.X))
        {
            board.TouchSwipeDirection = GamePlay.VerticalSwipe;
            row += MoveDifference.Y > 0 ? 1 : -1;
        }
        else
        {
            board.TouchSwipeDirection = GamePlay.HorizontalSwipe;
            column += MoveDifference.X > 0 ? -1 : 1;
        }

        return board.Grid.CellAt(row, column);
    }

    /// <summary>Starts a swap, or shows why there is none.</summary>
    public void swipeChecking(BlockManager? startBlock, BlockManager? endBlock)
    {
        if (startBlock is null || endBlock is null || !startBlock.IsPlayable || !endBlock.IsPlayable || !IsSeen(startBlock) || !IsSeen(endBlock)) return;
        if (CanSwap(startBlock, endBlock))
        {
            var board = GamePlay.instance!;
            if (board.Sticks.FindStick(startBlock, endBlock) is { } stick) RefuseAtStick(startBlock, stick);
            else
            {
                MatchIndicator.PauseHints();
                StartRoutine(board.SwipeThisCandys(startBlock, endBlock));
            }
        }

        if (startBlock._Candy != null && startBlock._Candy.IsKind(ObjectKind.IceCreamCup)) Shake(startBlock._Candy);
    }

    /// <summary>As a level opens, sweets can be moved before they have popped up. Nobody wants to move what he doesn't see.</summary>
    private static bool IsSeen(BlockManager cell) => cell._Candy == null || cell._Candy.LocalScale.X > 0;

    /// <summary>The gate of all touches on the board.</summary>
    private static bool TakesTouches => GamePlayUI.instance != null && GamePlayUI.instance.TakesTouches;

    private static SceneObject? ObjectUnder(Vector2 pixel)
    {
        var area = HitArea.At(pixel, CellLayers);
        return area == null ? null : area.Object;
    }

    /// <summary>Whether the player may move an object of this kind.</summary>
    public static bool IsSwappable(int kind) => Trait.Swappable.Has(kind);

    internal static bool CanSwap(BlockManager start, BlockManager end) =>
        start._Candy != null && end._Candy != null
        && IsSwappable(start._Candy.Kind()) && IsSwappable(end._Candy.Kind())
        && Math.Abs(start._RowID - end._RowID) + Math.Abs(start._ColumnID - end._ColumnID) == 1
        // A lesson switches off the cells that are not part of its step.
        && end._Block.Get<HitArea>() is { Enabled: true };

    private static void RefuseAtStick(BlockManager start, StickManager stick)
    {
        Shake(start._Candy!);
        if (stick._Breakable || stick._Stick == null) return;
        ParticleSpawner.ParticlePool.Spawn("sparkel", position: stick._Stick.Position - new Vector3(0, 0, 0.001f));
    }

    private static void Shake(SceneObject candy) =>
        Tween.ShakePosition(candy, new TweenArgs { Y = 0.1f, Ease = Ease.Linear, Time = 0.3f });
}
