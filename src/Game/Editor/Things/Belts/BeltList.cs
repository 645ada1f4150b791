using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.EditorControls;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// A list in the level editor with a line for each of nine rows or columns, however many the board has: whether it
/// moves, where to and how often.
/// </summary>
/// <param name="toFirst">What the direction to the first cell is called: "L" for left.</param>
internal sealed class BeltList(IReadOnlyList<BeltSettings> belts, float left, string toFirst, string toLast)
{
    /// <summary>How far it is scrolled.</summary>
    private Vector2 offset;

    internal void Draw()
    {
        const float scrollBarWidth = 4;
        var view = new GuiArea(left, Y: 30, Width: 236, Height: 225);
        Scroll(view, new Vector2(view.Width - scrollBarWidth, belts.Count * RowHeight), ref offset, () =>
        {
            foreach (var (i, belt) in belts.Index())
                DrawLine(i * RowHeight, Text(i), belt);
        });
    }

    private void DrawLine(float y, string number, BeltSettings belt)
    {
        if (!Toggle(0, y, number, ref belt.IsOn, width: 28))
            return;
        RadioButton(35, y, toFirst, ref belt.Direction, BeltSettings.ToFirst, width: 35);
        RadioButton(75, y, toLast, ref belt.Direction, BeltSettings.ToLast, width: 35);
        LabelledField(120, y, "Interval:", labelWidth: 55, ref belt.Interval, width: 30, maxLength: 3);
    }
}
