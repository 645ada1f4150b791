using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The numbers that players see on jars. They fall with each sweet that lands there.</summary>
public sealed class JarNumbers : PartOfBoard
{
    /// <param name="number">Null once the jar has burst.</param>
    /// <param name="sweets">How many have landed; 0 counts as one.</param>
    internal void Lower(TextView? number, int sweets)
    {
        if (number == null)
            return;
        var left = number.Text.ToIntOrDefault(0) - Math.Max(sweets, 1);
        if (left >= 1)
            number.Text = left.ToString(CultureInfo.InvariantCulture);
        else
            // The jar is about to burst, and a 1 stays until then. Whatever lands now is seen and heard anew.
            Board.JarSplashes.Forget();
    }
}
