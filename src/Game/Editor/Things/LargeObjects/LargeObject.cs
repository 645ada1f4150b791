namespace Pelloria.Game;

/// <summary>
/// An object that covers several cells, such as a cone. A level has a fixed number of them for each kind; those that it
/// doesn't use have no row and no column.
/// </summary>
public abstract class LargeObject : SettingGroup
{
    /// <summary>As it was typed, like the column and all other numbers: it may be no number yet.</summary>
    public string Row = EditorLevel.NotSet;

    public string Column = EditorLevel.NotSet;

    /// <summary>The cells that it covers, counted from its row and column. None for an unknown shape.</summary>
    internal abstract (int Row, int Column)[] Cells { get; }

    /// <summary>Shows it in the editor.</summary>
    internal abstract void Show(LargeObjectView view);

    /// <summary>Its row and column as numbers; -1 for what is no number.</summary>
    internal (int Row, int Column) Position => (Row.ToIntOrDefault(-1), Column.ToIntOrDefault(-1));

    /// <summary>
    /// The rows and columns of all cells that it covers. If it sticks out, some are not on the board.
    /// </summary>
    internal (int Row, int Column)[] CellsOnBoard
    {
        get
        {
            var (row, column) = Position;
            return Array.ConvertAll(Cells, cell => (row + cell.Row, column + cell.Column));
        }
    }
}

/// <summary>
/// An object of which there are several shapes, each with a number. Very old files have rectangles in their place,
/// which are saved as they were read.
/// </summary>
public abstract class ShapedObject : LargeObject
{
    /// <summary>False for a rectangle.</summary>
    public bool HasShape = true;

    /// <summary>The number of the shape. For a rectangle, how many rows it has.</summary>
    public string Shape = EditorLevel.NotSet;

    /// <summary>
    /// For a rectangle, its columns. For a shape, its number once more, or 0 in the game's own levels.
    /// </summary>
    public string Width = EditorLevel.NotSet;

    /// <summary>0 for what is no number.</summary>
    internal int ShapeNumber => Shape.ToIntOrDefault(0);

    /// <summary>The size of an object without a shape.</summary>
    internal (int Rows, int Columns) Rectangle => (Shape.ToIntOrDefault(0), Width.ToIntOrDefault(0));
}
