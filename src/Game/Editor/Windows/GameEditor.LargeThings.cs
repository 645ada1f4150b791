using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The controls that the windows of large objects share: above all a table with a row for each object, which says where
/// it lies.
/// </summary>
public sealed partial class GameEditor
{
    // ---- The table ----

    private const float TableRowHeight = 22,
        TableHeadHeight = 18,
        ColumnGap = 14;

    private Vector2 tableScroll,
        pictureScroll;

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

    /// <summary>Documents have the number of the shape twice.</summary>
    private static TableColumn<T> ShapeColumn<T>()
        where T : ShapedObject => new("Shape", thing => ref thing.Shape, Twin: thing => ref thing.Width);

    /// <summary>A table with the row and the column of each object, and with what else its kind has.</summary>
    /// <param name="more">Adds other controls behind the fields of an object, at this place.</param>
    private void ObjectTable<T>(
        List<T> things,
        float top,
        float height,
        TableColumn<T>[] otherColumns,
        Action<T, float, float>? more = null
    )
        where T : LargeObject =>
        Table(
            things,
            left: 5,
            top,
            height,
            [new("Row", thing => ref thing.Row), new("Col", thing => ref thing.Column), .. otherColumns],
            more
        );

    /// <param name="height">Of the rows that are seen, without the heads of the columns.</param>
    /// <param name="isNumbered">Whether each row begins with its number.</param>
    private void Table<T>(
        List<T> rows,
        float left,
        float top,
        float height,
        TableColumn<T>[] columns,
        Action<T, float, float>? more = null,
        bool isNumbered = false
    )
    {
        const float numberWidth = 20,
            scrollBar = 6,
            roomForMore = 98;
        var firstColumn = isNumbered ? numberWidth : 0;
        var x = left + firstColumn;
        foreach (var column in columns)
        {
            Label(x, top, column.Head, width: column.Width + ColumnGap);
            x += column.Width + ColumnGap;
        }

        var width = x - left;
        var seenWidth = width + (more is null ? scrollBar : roomForMore);
        var seen = new GuiArea(left, top + TableHeadHeight, seenWidth, height);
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

    private static void FlipToggle(float x, float y, ref bool isOn) => Toggle(x, y, "Flip", ref isOn, width: 45);

    // ---- What numbers mean ----

    /// <summary>A strip of pictures with their numbers, to look up.</summary>
    private void PictureStrip(int count, Func<int, string> label, Func<int, string> picture)
    {
        const float step = 60,
            side = 36;
        Scroll(new GuiArea(0, 258, 478, 60), new Vector2(count * step, 56), ref pictureScroll, () =>
        {
            for (var number = 1; number <= count; number++)
            {
                var x = (number - 1) * step + 4;
                Label(x, 0, label(number), width: 56);
                Picture(x, 18, picture(number), width: side, height: side);
            }
        });
    }

    /// <summary>Says which number stands for which colour.</summary>
    private static void ColourKey(float y)
    {
        const float step = 50;
        for (var colour = 1; colour <= Colours; colour++)
        {
            Label(step * colour, y, Text(colour), width: 14);
            Picture(step * colour + 12, y, $"Candy_{colour}");
        }
    }

    // ---- Buttons ----

    private void LargeThingButtons()
    {
        CheckButton();
        Back(385, 2, "Back");
    }

    /// <summary>Shows on the grid what has been typed.</summary>
    private void CheckButton()
    {
        if (Press(320, 2, "check", width: 60))
            ShowLargeThings();
    }

    /// <summary>
    /// The switch of a kind whose window has a grid beside it. The grid is there as long as it is on.
    /// </summary>
    private bool GridToggle(float y, float width, ref bool isUsed, string text)
    {
        var wasUsed = isUsed;
        if (Toggle(5, y, text, ref isUsed, width) != wasUsed)
            ShowBoard();
        return isUsed;
    }
}
