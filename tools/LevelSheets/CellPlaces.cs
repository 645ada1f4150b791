using SkiaSharp;

namespace Pelloria.Tools.LevelSheets;

/// <summary>Where the cells of a board lie on its sheet.</summary>
/// <param name="corner">The upper left corner of the board.</param>
internal sealed class CellPlaces(SKPoint corner, int cellSize)
{
    internal SKRect Of(int row, int column, int rows = 1, int columns = 1)
    {
        var upperLeft = PointAt(column, row);
        return SKRect.Create(upperLeft.X, upperLeft.Y, columns * cellSize, rows * cellSize);
    }

    /// <summary>A point in cells from the corner: 1.5, 0.5 is the middle of the second cell.</summary>
    internal SKPoint PointAt(float across, float down) =>
        new(corner.X + across * cellSize, corner.Y + down * cellSize);
}
