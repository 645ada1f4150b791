using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tables of fields, which many windows have: a row for each object of the level, and a column for each of its
/// settings.
/// </summary>
public sealed partial class GameEditor
{
    private const float TableRowHeight = 22,
        TableHeadHeight = 18,
        ColumnGap = 14;

    private Vector2 tableScroll;

    /// <summary>A column of fields.</summary>
    /// <param name="Text">The text of a row that stands in its field.</param>
    /// <param name="Twin">A second text of the row, which always gets the same: it is typed once.</param>
    /// <param name="Most">Characters that can be typed.</param>
    private sealed record TableColumn<T>(
        string Head,
        TextIn<T> Text,
        TextIn<T>? Twin = null,
        int Most = 2,
        float Width = 26
    );

    /// <summary>Adds other controls behind the fields of a row.</summary>
    /// <param name="x">Where the fields end.</param>
    /// <param name="y">The top of the row.</param>
    private delegate void RowControls<in T>(T row, float x, float y);

    /// <summary>Documents have the number of the shape twice.</summary>
    private static TableColumn<T> ShapeColumn<T>()
        where T : ShapedObject => new("Shape", thing => ref thing.Shape, Twin: thing => ref thing.Width);

    /// <param name="Height">Of the rows that are seen, without the heads of the columns.</param>
    private readonly record struct TablePlace(float Left, float Top, float Height);

    /// <summary>A table with the row and the column of each object, and with what else its kind has.</summary>
    private void ObjectTable<T>(
        List<T> things,
        float top,
        float height,
        TableColumn<T>[] otherColumns,
        RowControls<T>? more = null
    )
        where T : LargeObject
    {
        TableColumn<T>[] place = [new("Row", thing => ref thing.Row), new("Col", thing => ref thing.Column)];
        Table(new TablePlace(Left: 5, top, height), things, [.. place, .. otherColumns], more);
    }

    /// <param name="isNumbered">Whether each row begins with its number.</param>
    private void Table<T>(
        TablePlace place,
        List<T> rows,
        TableColumn<T>[] columns,
        RowControls<T>? more = null,
        bool isNumbered = false
    )
    {
        const float numberWidth = 20,
            scrollBar = 6,
            roomForMore = 98;
        var firstColumn = isNumbered ? numberWidth : 0;
        TableHeads(place.Left + firstColumn, place.Top, columns);

        var width = firstColumn + columns.Sum(column => column.Width + ColumnGap);
        var seenWidth = width + (more is null ? scrollBar : roomForMore);
        var seen = new GuiArea(place.Left, place.Top + TableHeadHeight, seenWidth, place.Height);
        Scroll(seen, new Vector2(width, rows.Count * TableRowHeight), ref tableScroll, () =>
        {
            foreach (var (i, row) in rows.Index())
            {
                var y = i * TableRowHeight;
                if (isNumbered)
                    Label(0, y, Text(i + 1), numberWidth);
                var end = TableFields(firstColumn, y, row, columns);
                more?.Invoke(row, end, y);
            }
        });
    }

    private static void TableHeads<T>(float x, float y, TableColumn<T>[] columns)
    {
        foreach (var column in columns)
        {
            Label(x, y, column.Head, width: column.Width + ColumnGap);
            x += column.Width + ColumnGap;
        }
    }

    /// <returns>Where the fields end.</returns>
    private static float TableFields<T>(float x, float y, T row, TableColumn<T>[] columns)
    {
        foreach (var column in columns)
        {
            var isChanged = Field(x, y, ref column.Text(row), width: column.Width, most: column.Most);
            if (isChanged && column.Twin is { } twin)
                twin(row) = column.Text(row);
            x += column.Width + ColumnGap;
        }

        return x;
    }
}
