using static Pelloria.Game.EditorControls;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>A line in windows of the level editor that says which number stands for which colour.</summary>
internal static class ColourLegend
{
    internal static void Draw(float y)
    {
        const float step = 50;
        for (var colour = 1; colour <= EditorLevel.MaxColours; colour++)
        {
            Label(step * colour, y, Text(colour), width: 14);
            Picture(step * colour + 12, y, $"Candy_{colour}");
        }
    }
}
