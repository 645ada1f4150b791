using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// The window of the level editor for ice cream machines: which colours they fill, how often and where. Designers call
/// ice cream yogurt, and the level's settings speak of its cups.
/// </summary>
internal sealed class IceCreamMachineWindow(GameEditor editor) : EditorWindow(editor)
{
    internal override void Draw()
    {
        if (Toggle(0, 5, "Yogurt Probability", ref Level.HasCupColours, width: 160))
        {
            // The first entry stands for any colour, and is not shown.
            for (var colour = 1; colour < Level.CupColours.Count; colour++)
                DrawColourRow(5 + colour * RowHeight, ColourNames.Of(colour), Level.CupColours[colour]);
            LabelledField(10, 250, "Generation interval:", labelWidth: 140, ref Level.CupIntervals, width: 40);
            LabelledField(10, 280, "Move To Columns:", labelWidth: 140, ref Level.CupColumns, width: 100);
        }

        WindowButton(390, 295, "Back", EditorWindowId.Extras);
    }

    private static void DrawColourRow(float y, string name, ChanceSettings colour)
    {
        if (Toggle(0, y, name, ref colour.IsOn, width: 85))
            Field(130, y, ref colour.Percentage, width: 30, maxLength: 3);
    }
}
