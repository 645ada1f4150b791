using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>The window of the level editor for the colours of doughnuts that come out of their boxes.</summary>
internal sealed class DoughnutBoxWindow(GameEditor editor) : EditorWindow(editor)
{
    internal override void Draw()
    {
        if (Toggle(10, 5, "Candy Color Probability", ref Level.HasDoughnutColours, width: 200))
            // The first entry stands for any colour, and is not shown.
            for (var colour = 1; colour < Level.DoughnutColours.Count; colour++)
                DrawColourRow(5 + colour * RowHeight, ColourNames.Of(colour), Level.DoughnutColours[colour]);
        WindowButton(380, 280, "Menu", EditorWindowId.Extras);
    }

    private static void DrawColourRow(float y, string name, DoughnutSettings doughnut)
    {
        if (!Toggle(10, y, name, ref doughnut.IsOn, width: 85))
            return;
        Field(100, y, ref doughnut.Percentage, width: 50, maxLength: 3);
        Field(180, y, ref doughnut.Worth, width: 50, maxLength: 2);
    }
}
