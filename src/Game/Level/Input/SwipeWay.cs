using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>How many pixels a touch has to move along one of the axes to be a swipe.</summary>
internal readonly record struct SwipeWay(int X, int Y)
{
    /// <summary>
    /// The way on a screen of 320 by 480. Larger screens need more along their longer side.
    /// </summary>
    private const int Least = 15,
        SmallScreenWidth = 320,
        SmallScreenHeight = 480;

    /// <summary>
    /// The longer side of the screen takes a longer way, but never more than a third of the touched cell.
    /// </summary>
    /// <param name="cell">Null if none has been touched.</param>
    internal static SwipeWay LeastOn(Cell? cell)
    {
        var view = Stage.Current.View;
        var thirdOfCell = cell is null
            ? int.MaxValue
            : (int)(Board.CellSize * cell.Tile.WorldScale.X * view.PixelsPerUnit / 3);
        return view.IsPortrait
            ? new SwipeWay(Least, Math.Min((int)view.Pixels.Y * Least / SmallScreenHeight, thirdOfCell))
            : new SwipeWay(Math.Min((int)view.Pixels.X * Least / SmallScreenWidth, thirdOfCell), Least);
    }

    /// <param name="moved">How far a touch has moved, in pixels.</param>
    internal bool IsReachedBy(Vector2 moved) => MathF.Abs(moved.X) > X || MathF.Abs(moved.Y) > Y;
}
