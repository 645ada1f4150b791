using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// A list in the level editor with a row for each colour of jelly monsters: how many enter over one edge of the board,
/// and how often.
/// </summary>
/// <param name="monsters">By colour, from the first one on.</param>
internal sealed class MonsterList(IReadOnlyList<EnteringMonsters> monsters, float left)
{
    /// <summary>How far it is scrolled.</summary>
    private Vector2 offset;

    internal void Draw()
    {
        // The rows are wider than the view, so the list is also scrolled sideways.
        const float rowWidth = 480;
        var view = new GuiArea(left, Y: 30, Width: 238, Height: 190);
        Scroll(view, new Vector2(rowWidth, monsters.Count * RowHeight), ref offset, () =>
        {
            foreach (var (i, ofColour) in monsters.Index())
                DrawRow(i * RowHeight, colour: i + 1, ofColour);
        });
    }

    private static void DrawRow(float y, int colour, EnteringMonsters ofColour)
    {
        Picture(88, y, $"monster-body{colour}");
        if (!Toggle(0, y, ColourNames.Of(colour), ref ofColour.IsOn, width: 85))
            return;
        LabelledField(113, y, "Count", labelWidth: 37, ref ofColour.Count, width: 25, maxLength: 3);
        LabelledField(185, y, "Interval", labelWidth: 50, ref ofColour.Interval, width: 125);
        LabelledField(370, y, "AddMove", labelWidth: 60, ref ofColour.Delay, width: 25, maxLength: 3);
    }
}
