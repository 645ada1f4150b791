using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Finds out which picture a bird on the board shows, and which part of the picture each of its cells has.
/// </summary>
/// <param name="cells">Its cells, seen from the corner of the drawing.</param>
/// <param name="shape">What the level says: a shape, or for a rectangle only the number of its rows.</param>
internal sealed class BirdDrawing((int Row, int Column)[] cells, int shape)
{
    private const int Square = 1;

    /// <summary>
    /// The number of its picture. A bird that the edge of the board cuts keeps that of its whole shape. A rectangle
    /// without a picture of its own gets the square bird, stretched.
    /// </summary>
    public int Shape { get; } =
        Birds.ShapeOfBird(cells) ?? (Array.TrueForAll(cells, Birds.BirdShape(shape).Contains) ? shape : Square);

    private (int Row, int Column)[] Drawn =>
        Array.TrueForAll(cells, Birds.BirdShape(Shape).Contains) ? Birds.BirdShape(Shape) : cells;

    public bool IsSymmetrical => Array.TrueForAll(Drawn, cell => Drawn.Contains((cell.Row, Columns - 1 - cell.Column)));

    private int Rows => Drawn.Max(cell => cell.Row) + 1;

    private int Columns => Drawn.Max(cell => cell.Column) + 1;

    public PicturePart PartOf(int row, int column, bool isMirrored)
    {
        var size = new Vector2(Columns, Rows);
        var from = new Vector2(isMirrored ? Columns - 1 - column : column, row);
        return new PicturePart(from / size, (from + Vector2.One) / size);
    }
}
