using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Finds out which picture a bird on the board shows, and which part of the picture each of its cells has. Each of the
/// <see cref="BirdShapes"/> has a picture.
/// </summary>
internal sealed class BirdDrawing
{
    /// <summary>
    /// The bird of two by two cells. A rectangle without a picture of its own, such as one of four by four, gets it
    /// stretched.
    /// </summary>
    private const int Square = 1;

    /// <summary>The cells over which the whole picture lies. The bird itself may have fewer.</summary>
    private readonly (int Row, int Column)[] pictureCells;

    private readonly int rows,
        columns;

    /// <param name="cells">The bird's cells, counted from the upper left corner of its picture. Those beyond the edge
    /// of the board are missing.</param>
    /// <param name="shapeOrRows">What the level says: the number of the shape, or how many rows a rectangle
    /// has.</param>
    public BirdDrawing((int Row, int Column)[] cells, int shapeOrRows)
    {
        Shape = FindShape(cells, shapeOrRows);
        pictureCells = FitsInto(cells, Shape) ? BirdShapes.CellsOf(Shape) : cells;
        rows = pictureCells.Max(cell => cell.Row) + 1;
        columns = pictureCells.Max(cell => cell.Column) + 1;
    }

    private static int FindShape((int Row, int Column)[] cells, int shapeOrRows)
    {
        // The level's number decides, as it does for the goal's icon: two shapes have the same cells, and the edge of
        // the board may have cut off some. A rectangle is never taken for a shape: the one with the number of its rows
        // is too small for it, or is the square itself.
        if (FitsInto(cells, shapeOrRows))
            return shapeOrRows;
        return BirdShapes.NumberOf(cells) ?? Square;
    }

    /// <summary>The number of the bird's picture.</summary>
    public int Shape { get; }

    /// <summary>Whether the mirror image of the picture lies over the same cells.</summary>
    public bool IsSymmetrical =>
        Array.TrueForAll(pictureCells, cell => pictureCells.Contains((cell.Row, columns - 1 - cell.Column)));

    /// <summary>Whether all of the cells belong to a shape, which may have more.</summary>
    private static bool FitsInto((int Row, int Column)[] cells, int shape) =>
        Array.TrueForAll(cells, BirdShapes.CellsOf(shape).Contains);

    /// <summary>The part of the picture that a cell shows.</summary>
    public PicturePart PartOf(int row, int column, bool isMirrored)
    {
        var size = new Vector2(columns, rows);
        var from = new Vector2(isMirrored ? columns - 1 - column : column, row);
        return new PicturePart(from / size, (from + Vector2.One) / size);
    }
}
