using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Turns touches on the board into moves: a swipe swaps two sweets, a tap uses a power or fires a special sweet. A
/// touch that begins on a cell is a swipe as soon as it has moved far enough, and not only when it ends. If it ends
/// before that, it is a tap.
/// </summary>
public sealed class BoardInput : Component
{
    /// <summary>The layer on which cells hear of touches, as a mask.</summary>
    private const int CellLayers = 1 << SceneLayers.Board;

    public static BoardInput? Instance { get; private set; }

    /// <summary>A touch that began on a cell and is neither a swipe nor a tap yet.</summary>
    /// <param name="Start">Where it began, in window pixels.</param>
    private sealed record OpenTouch(Cell Cell, Vector2 Start);

    private OpenTouch? openTouch;

    /// <summary>The number of the finger that touched last. Other fingers are ignored.</summary>
    private int pointer;

    /// <summary>How far a touch has to move to be a swipe.</summary>
    internal SwipeThreshold SwipeThreshold { get; private set; }

    /// <summary>Where the touch began that may still be a swipe; null without one.</summary>
    internal Vector2? TouchStart => openTouch?.Start;

    private static bool AcceptsTouches => LevelScreen.Instance != null && LevelScreen.Instance.AcceptsTouches;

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
        SwipeThreshold = SwipeThreshold.For(cell: null);
    }

    protected override void OnDisable()
    {
        Touches.Down -= OnTouchDown;
        Touches.Moved -= OnTouchMoved;
        Touches.Up -= OnTouchUp;
    }

    private void OnTouchDown(Touch touch)
    {
        // Even if this touch is ignored below: its movement must not count as that of an earlier touch.
        openTouch = null;
        pointer = touch.Pointer;
        if (!AcceptsTouches)
            return;
        var cell = CellUnder(touch.Position);
        // The window may have changed since the last touch.
        SwipeThreshold = SwipeThreshold.For(cell);
        if (cell is not null)
            openTouch = new OpenTouch(cell, touch.Position);
    }

    private void OnTouchMoved(Touch touch)
    {
        if (touch.Pointer != pointer || touch.IsCancelled || openTouch is not var (cell, start))
            return;
        // While a power is armed, which disables the others, only a tap on a cell counts.
        if (!AcceptsTouches || LevelScreen.Instance!.ArePowersDisabled)
            return;
        var moved = touch.Position - start;
        if (!SwipeThreshold.IsReachedBy(moved))
            return;

        openTouch = null;
        PlayerSwap.TrySwap(cell, NeighbourOf(cell, moved));
    }

    private void OnTouchUp(Touch touch)
    {
        if (touch.Pointer != pointer || !AcceptsTouches || openTouch is null)
            return;
        openTouch = null;
        if (!touch.IsCancelled)
            Tap(touch.Position);
    }

    /// <summary>
    /// A tap uses the power that the player has chosen in the bar (armed). Without one, <see cref="PieceTaps"/> answers
    /// it.
    /// </summary>
    private static void Tap(Vector2 pixel)
    {
        if (CellUnder(pixel) is not { } cell)
            return;
        var board = Board.Instance!;
        if (board.PowerUse.IsAnyArmed)
            board.PowerUse.UseArmedPower(cell);
        else if (!LevelScreen.Instance!.ArePowersDisabled)
            LevelController.Instance!.StartRoutine(board.PieceTaps.TapCell(cell));
    }

    /// <summary>The cell at a point of the window.</summary>
    internal static Cell? CellUnder(Vector2 pixel)
    {
        var area = HitArea.At(pixel, CellLayers);
        return area == null ? null : Board.Instance!.Grid.FirstCell(cell => cell.Tile == area.Object);
    }

    /// <summary>The neighbour that a swipe goes to; none at the edge.</summary>
    /// <param name="moved">How far the touch has moved: to the right, and upwards.</param>
    private static Cell? NeighbourOf(Cell cell, Vector2 moved)
    {
        var isVertical = MathF.Abs(moved.Y) > MathF.Abs(moved.X);
        if (isVertical)
            return moved.Y > 0 ? cell.Up : cell.Down;
        return moved.X > 0 ? cell.Right : cell.Left;
    }
}
