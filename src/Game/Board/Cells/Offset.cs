namespace Pelloria.Game;

/// <summary>
/// A place relative to a cell, or a direction. Row 1 is the row below, for rows are counted from the top.
/// </summary>
public readonly record struct Offset(int Row, int Column)
{
    internal static readonly Offset Up = new(-1, 0),
        Down = new(1, 0),
        Left = new(0, -1),
        Right = new(0, 1);

    internal Offset Opposite => new(-Row, -Column);

    /// <summary>The cell of the running board that lies there, seen from another one; null outside the board.</summary>
    internal Cell? From(Cell cell) => Board.Instance!.Grid.CellAt(cell.Row + Row, cell.Column + Column);
}
