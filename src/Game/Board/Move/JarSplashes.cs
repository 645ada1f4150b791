using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps splashes and sounds from piling up when many sweets land in jars and bags: in a cascade step, each jar
/// splashes once.
/// </summary>
public sealed class JarSplashes : PartOfBoard
{
    [PerStep]
    private List<SceneObject> splashedJars = [];

    /// <summary>Something has landed in any jar or bag.</summary>
    [PerStep]
    private bool hasAnyLanded;

    /// <summary>Something lands in a jar.</summary>
    /// <returns>Whether the jar splashes: only the first time.</returns>
    internal bool TrySplash(SceneObject jar)
    {
        hasAnyLanded = true;
        return splashedJars.AddOnce(jar);
    }

    /// <summary>Something lands in a bag. All bags share one sound.</summary>
    /// <returns>Whether it is to be played: only when nothing else has landed before.</returns>
    internal bool TryBagSplash()
    {
        var isFirst = !hasAnyLanded;
        hasAnyLanded = true;
        return isFirst;
    }

    internal void ForgetSplashes()
    {
        hasAnyLanded = false;
        splashedJars.Clear();
    }

    /// <summary>
    /// Lowers the number that players see on a jar. A 1 stays until the jar bursts, and what lands then splashes anew.
    /// </summary>
    /// <param name="units">How many sweets have landed; 0 counts as one.</param>
    internal void CountArrival(TextView? number, int units)
    {
        if (number == null)
            return;
        var left = number.Text.ToIntOrDefault(0) - Math.Max(units, 1);
        if (left >= 1)
            number.Text = left.ToString(CultureInfo.InvariantCulture);
        else
            ForgetSplashes();
    }
}
