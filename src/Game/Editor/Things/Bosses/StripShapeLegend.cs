using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// Lines in the windows for the boss's rockets and worms that say which number stands for which shape.
/// </summary>
internal static class StripShapeLegend
{
    private static readonly string[] Shapes = ["3 x 3", "2 x 2", "Rotated 3 x 3", "Rotated 2 x 2"];

    /// <param name="thing">"rockets" or "worm".</param>
    internal static void Draw(string thing)
    {
        const float top = 248,
            lineHeight = 15;
        foreach (var (i, shape) in Shapes.Index())
            Label(5, top + i * lineHeight, $"shape {i + 1} - {shape} {thing}", width: 230);
    }
}
