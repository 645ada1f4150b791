using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lowers the numbers that players see on jars, as sweets land there.</summary>
public sealed class JarNumbers : BoardPart
{
    /// <param name="number">Null once the jar is full.</param>
    /// <param name="sweets">How many have landed. Even a doughnut that counts for 0 takes one off.</param>
    internal void Lower(TextView? number, int sweets)
    {
        if (number == null)
            return;
        var left = number.Text.ToIntOrDefault(0) - Math.Max(sweets, 1);
        if (left > 0)
        {
            number.Text = Board.FormatNumber(left);
            return;
        }

        // The jar is full, and its number goes now. What lands next splashes again, and is heard.
        Board.JarSplashes.Reset();
    }
}
