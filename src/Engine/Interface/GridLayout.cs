/*
 * Sets children in equal cells, line after line, from a chosen corner. The preferred size and the
 * arrangement both take their columns and rows from Shape and their extent from SizeOf, so they
 * agree. A flexible grid counts the cells of a line from its own rectangle, so its preferred size
 * depends on its present one.
 */
using System.Numerics;

namespace Pelloria.Engine;

public enum GridLimit
{
    /// <summary>As many in a line as fit.</summary>
    Flexible = 0,
    Columns = 1,
    Rows = 2,
}

/// <summary>The corner where the first child stands. The numbers stand in saved layouts.</summary>
public enum Corner
{
    UpperLeft = 0,
    UpperRight = 1,
    LowerLeft = 2,
    LowerRight = 3,
}

/// <summary>Children in cells of one size.</summary>
public sealed class GridLayout : LayoutGroup
{
    public Vector2 CellSize { get; set; } = new(100, 100);

    public Vector2 Spacing { get; set; }

    public GridLimit Limit { get; set; }

    /// <summary>Columns or rows of a limited grid.</summary>
    public int Count { get; set; } = 2;

    public Corner StartCorner { get; set; }

    /// <summary>Fill columns one after the other instead of rows.</summary>
    public bool ByColumns { get; set; }

    public override Vector2 PreferredSize
    {
        get
        {
            var (columns, rows) = Shape(FindItems().Count);
            return SizeOf(columns, rows) + Padding.Total;
        }
    }

    protected override void Arrange()
    {
        var items = FindItems();
        var (columns, rows) = Shape(items.Count);
        var room = Object.Rect!.Size - Padding.Total;
        var start = new Vector2(Padding.Left, Padding.Top) + (room - SizeOf(columns, rows)) * AlignShare;
        for (var i = 0; i < items.Count; i++)
        {
            var (column, row) = ByColumns ? (i / rows, i % rows) : (i % columns, i / columns);
            // Mirrored within the grid: of 3 columns, 0 becomes 2.
            if (StartCorner is Corner.UpperRight or Corner.LowerRight) column = columns - 1 - column;
            if (StartCorner is Corner.LowerLeft or Corner.LowerRight) row = rows - 1 - row;
            Place(items[i], start + (CellSize + Spacing) * new Vector2(column, row), CellSize);
        }
    }

    protected override void Describe(ref HashCode state)
    {
        base.Describe(ref state);
        state.Add((CellSize, Spacing, Limit, Count, StartCorner, ByColumns));
    }

    /// <summary>
    /// The lines are rounded up: 7 children in 3 columns need 3 rows. No children count as one, so
    /// Arrange never divides by 0. With 2 children and a limit of 5 columns, only 2 columns are
    /// aligned.
    /// </summary>
    private (int Columns, int Rows) Shape(int items)
    {
        items = Math.Max(items, 1);
        var line = Limit == GridLimit.Flexible ? Fitting(ByColumns ? 1 : 0) : Math.Max(Count, 1);
        var byRows = Limit == GridLimit.Flexible ? ByColumns : Limit == GridLimit.Rows;
        line = Math.Min(line, items);
        var lines = (items + line - 1) / line;
        return byRows ? (lines, line) : (line, lines);
    }

    private int Fitting(int axis)
    {
        // The last cell has no spacing behind it, so one is added: 320 units with cells of 100 and
        // spacing of 10 give 330 / 110 = 3.
        var room = Object.Rect!.Size[axis] - Padding.Total[axis] + Spacing[axis];
        var step = CellSize[axis] + Spacing[axis];
        // The small addition keeps rounding from losing a cell that fits exactly.
        return step <= 0 ? 1 : Math.Max((int)(room / step + 1e-3f), 1);
    }

    private Vector2 SizeOf(int columns, int rows) => CellSize * new Vector2(columns, rows) + Spacing * new Vector2(columns - 1, rows - 1);
}
