using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// A row of an <see cref="EditorTable"/> while it is drawn. Each control is put to the right of the last one. In the
/// row of the heads, the names of the columns take the places of the controls.
/// </summary>
internal sealed class TableRow(float left, float top, bool isHead)
{
    internal const float Height = 22;

    private const float Gap = 14;

    /// <summary>Where the next control begins.</summary>
    internal float NextX { get; private set; } = left;

    internal float Top => top;

    /// <param name="maxLength">Characters that can be typed.</param>
    /// <returns>Whether the text has just been changed.</returns>
    internal bool Field(string column, ref string text, int maxLength = 2, float width = 26) =>
        NextColumn(column, width) is { } x && EditorControls.Field(x, top, ref text, width, maxLength);

    /// <summary>Shows the number of the row. This column has no head.</summary>
    internal void Number(int number)
    {
        const float width = 6;
        if (NextColumn("", width) is { } x)
            Label(x, top, TypedText.Text(number), width + Gap);
    }

    internal void Toggle(string column, string text, ref bool isOn, float width)
    {
        if (NextColumn(column, width) is { } x)
            EditorControls.Toggle(x, top, text, ref isOn, width);
    }

    /// <summary>The fields with which the tables of all large objects begin.</summary>
    internal void PositionFields(LargeObject thing)
    {
        Field("Row", ref thing.Row);
        Field("Col", ref thing.Column);
    }

    /// <summary>The number of the shape is saved in the place of the width, too. It is typed once.</summary>
    internal void ShapeField(ShapedObject thing)
    {
        if (Field("Shape", ref thing.Shape))
            thing.Width = thing.Shape;
    }

    /// <summary>Keeps room for a control of any other sort.</summary>
    /// <returns>Where it begins; null in the row of the heads, which needs no control.</returns>
    internal float? NextColumn(string column, float width)
    {
        var x = NextX;
        NextX += width + Gap;
        if (!isHead)
            return x;
        Label(x, top, column, width + Gap);
        return null;
    }
}
