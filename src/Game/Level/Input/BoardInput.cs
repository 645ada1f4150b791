using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Turns touches on the board into moves: a swipe swaps two sweets, a tap uses a power or fires a special sweet. A
/// touch that begins on a cell is a swipe as soon as it has moved far enough, and not only when it ends. If it ends
/// before that, it is a tap.
/// </summary>
public partial class BoardInput : Component
{
    /// <summary>The layer on which cells hear of touches, as a mask.</summary>
    private const int CellLayers = 1 << SceneLayers.Board;

    /// <summary>
    /// Pixels that make a swipe on a screen of 320 by 480. Larger screens need more along their longer side.
    /// </summary>
    private const int LeastWay = 15,
        SmallScreenWidth = 320,
        SmallScreenHeight = 480;

    public static BoardInput? Instance { get; private set; }

    /// <summary>The touch began on a cell and has not been used yet.</summary>
    internal bool IsSwipePending { get; private set; }

    /// <summary>Where the touch began, in window pixels.</summary>
    internal Vector2 SwipeStartPosition { get; private set; }

    /// <summary>The tile of the cell where the touch began.</summary>
    private SceneObject? swipeStartObject;

    /// <summary>The number of the finger that touched last. Other fingers are ignored.</summary>
    private int pointer;

    /// <summary>How many pixels a touch has to move along one of the axes to be a swipe.</summary>
    internal int MinimumSwipeX { get; private set; } = LeastWay;

    internal int MinimumSwipeY { get; private set; } = LeastWay;

    private static bool TakesTouches => LevelScreen.Instance != null && LevelScreen.Instance.TakesTouches;

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
    }

    protected override void OnEnable()
    {
        Touches.Down += OnTouchDown;
        Touches.Moved += OnTouchMoved;
        Touches.Up += OnTouchUp;
        CalculateMinimumSwipe();
    }

    protected override void OnDisable()
    {
        Touches.Down -= OnTouchDown;
        Touches.Moved -= OnTouchMoved;
        Touches.Up -= OnTouchUp;
    }

    // ---- A touch ----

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
        if (touch.Pointer != pointer || touch.IsCancelled || !IsSwipePending)
            return;
        if (!TakesTouches || LevelScreen.Instance!.IsPowerInUse)
            return;
        var way = touch.Position - SwipeStartPosition;
        if (!IsSwipe(way))
            return;

        IsSwipePending = false;
        if (swipeStartObject == null)
            return;
        var start = LevelController.Instance!.FindCellByTag(swipeStartObject.Tag);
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
    /// A tap uses the power that the player has chosen in the bar (armed). Without one, <see cref="PieceTaps"/> answers
    /// it.
    /// </summary>
    private static void Tap(Vector2 pixel)
    {
        var (board, level) = (Board.Instance!, LevelController.Instance!);
        if (ObjectUnder(pixel) is not { } tile || level.FindCellByTag(tile.Tag) is not { } cell)
            return;
        if (board.PowerUse.ArmedPower != 0)
            board.PowerUse.UseArmedPower(cell);
        else if (!LevelScreen.Instance!.IsPowerInUse)
            level.StartRoutine(board.PieceTaps.TapCell(cell));
    }

    /// <summary>The tile of the cell at a point of the window.</summary>
    internal static SceneObject? ObjectUnder(Vector2 pixel)
    {
        var area = HitArea.At(pixel, CellLayers);
        return area == null ? null : area.Object;
    }

    // ---- How far is a swipe? ----

    /// <param name="way">How far a touch has moved, in pixels.</param>
    internal bool IsSwipe(Vector2 way) => MathF.Abs(way.X) > MinimumSwipeX || MathF.Abs(way.Y) > MinimumSwipeY;

    /// <summary>
    /// The longer side of the screen takes a longer way, but never more than a third of the touched cell.
    /// </summary>
    public void CalculateMinimumSwipe()
    {
        var view = Stage.Current.View;
        var thirdOfCell =
            swipeStartObject == null
                ? int.MaxValue
                : (int)(Board.CellSize * swipeStartObject.WorldScale.X * view.PixelsPerUnit / 3);
        MinimumSwipeX = MinimumSwipeY = LeastWay;
        if (view.IsPortrait)
            MinimumSwipeY = Math.Min((int)view.Pixels.Y * LeastWay / SmallScreenHeight, thirdOfCell);
        else
            MinimumSwipeX = Math.Min((int)view.Pixels.X * LeastWay / SmallScreenWidth, thirdOfCell);
    }
}
