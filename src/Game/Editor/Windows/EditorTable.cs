using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// A table of fields in a window of the level editor: a row for each object of the level, and a column for each of its
/// settings.
/// </summary>
/// <param name="height">Of the rows that are seen at a time, without the heads of the columns.</param>
internal sealed class EditorTable(float left, float top, float height)
{
    private const float HeaderHeight = 18,
        ScrollBarWidth = 6;

    /// <summary>How far it is scrolled.</summary>
    private Vector2 offset;

    /// <param name="drawRow">
    /// Draws the controls of a row from left to right. For the heads of the columns it is called once more.
    /// </param>
    internal void Draw<T>(IReadOnlyList<T> objects, Action<TableRow, T> drawRow)
    {
        if (objects.Count == 0)
            return;
        var heads = new TableRow(left, top, isHead: true);
        drawRow(heads, objects[0]);

        var width = heads.NextX - left;
        var view = new GuiArea(left, top + HeaderHeight, width + ScrollBarWidth, height);
        Scroll(view, new Vector2(width, objects.Count * TableRow.Height), ref offset, () =>
        {
            foreach (var (i, item) in objects.Index())
                drawRow(new TableRow(0, i * TableRow.Height, isHead: false), item);
        });
    }
}
