using System.Numerics;

namespace Pelloria.Engine;

public enum GridLimit
{
    /// <summary>As many in a line as fit.</summary>
    Flexible = 0,
    Columns = 1,
    Rows = 2,
}

/// <summary>The corner where the first child stands.</summary>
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

    public override Vector2 PreferredSize
    {
        get
        {
            var (columns, rows) = FindGridSize(FindItems().Count);
            return SizeOf(columns, rows) + Padding.Total;
        }
    }

    private bool IsFromRight => StartCorner is Corner.UpperRight or Corner.LowerRight;

    private bool IsFromBelow => StartCorner is Corner.LowerLeft or Corner.LowerRight;

    /// <summary>
    /// Where the last row stands if it has fewer children than columns: 0 at the left, 1 at the right. In a grid that
    /// fills from the right, 0 counts as no choice, and the row stands at the right.
    /// </summary>
    private float AlignShareOfLastRow => IsFromRight && AlignShare.X == 0 ? 1 : AlignShare.X;

    protected override void Arrange()
    {
        var items = FindItems();
        var (columns, rows) = FindGridSize(items.Count);
        var room = Object.Rect!.Size - Padding.Total;
        var start = new Vector2(Padding.Left, Padding.Top) + (room - SizeOf(columns, rows)) * AlignShare;
        for (var i = 0; i < items.Count; i++)
        {
            var (column, row) = (i % columns, i / columns);
            // Only the last row can have fewer children than columns.
            var inRow = Math.Min(columns, items.Count - row * columns);
            if (IsFromRight)
                column = inRow - 1 - column;
            if (IsFromBelow)
                row = rows - 1 - row;
            var cell = new Vector2(column + (columns - inRow) * AlignShareOfLastRow, row);
            Place(items[i], start + (CellSize + Spacing) * cell, CellSize);
        }
    }

    protected override void AddToStateHash(ref HashCode state)
    {
        base.AddToStateHash(ref state);
        state.Add((CellSize, Spacing, Limit, Count, StartCorner));
    }

    /// <summary>
    /// How many columns and rows the children need: 3 and 3 for seven of them in a grid of 3 columns.
    /// </summary>
    private (int Columns, int Rows) FindGridSize(int items)
    {
        items = Math.Max(items, 1);
        var most = Limit == GridLimit.Flexible ? ColumnsThatFit() : Math.Max(Count, 1);
        var limitedLines = Math.Min(most, items);
        var crossLines = (items + limitedLines - 1) / limitedLines;
        return Limit == GridLimit.Rows
            ? (Columns: crossLines, Rows: limitedLines)
            : (Columns: limitedLines, Rows: crossLines);
    }

    private int ColumnsThatFit()
    {
        const float tolerance = 1e-3f;
        // Each column takes its cell and a gap, but there is none behind the last one.
        var room = Object.Rect!.Size.X - Padding.Total.X + Spacing.X;
        var step = CellSize.X + Spacing.X;
        return step <= 0 ? 1 : Math.Max((int)(room / step + tolerance), 1);
    }

    private Vector2 SizeOf(int columns, int rows) =>
        CellSize * new Vector2(columns, rows) + Spacing * new Vector2(columns - 1, rows - 1);
}
