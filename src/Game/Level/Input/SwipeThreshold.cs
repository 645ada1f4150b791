using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// How many pixels a touch has to move to be a swipe and not a tap: so many to the side, or so many up or down.
/// </summary>
internal readonly record struct SwipeThreshold(int X, int Y)
{
    /// <summary>The threshold on a small screen, before the size of the cell limits it.</summary>
    private const int OnSmallScreen = 15,
        SmallScreenWidth = 320,
        SmallScreenHeight = 480;

    /// <summary>
    /// The threshold for a touch that begins on a cell. Along the longer side of the window it grows with that side, up
    /// to a third of the cell. In usual windows it is that third: about 20 pixels up or down, for example, in one that
    /// is 960 pixels high.
    /// </summary>
    /// <param name="cell">Null if none has been touched.</param>
    internal static SwipeThreshold For(Cell? cell)
    {
        var view = Stage.Current.View;
        var thirdOfCell = cell is null
            ? int.MaxValue
            : (int)(Board.CellSize * cell.Tile.WorldScale.X * view.PixelsPerUnit / 3);
        return view.IsPortrait
            ? new SwipeThreshold(X: OnSmallScreen, Y: Grown(view.Pixels.Y, SmallScreenHeight))
            : new SwipeThreshold(X: Grown(view.Pixels.X, SmallScreenWidth), Y: OnSmallScreen);

        int Grown(float side, int smallSide) => Math.Min((int)side * OnSmallScreen / smallSide, thirdOfCell);
    }

    /// <param name="moved">How far a touch has moved, in pixels.</param>
    internal bool IsReachedBy(Vector2 moved) => MathF.Abs(moved.X) > X || MathF.Abs(moved.Y) > Y;
}
