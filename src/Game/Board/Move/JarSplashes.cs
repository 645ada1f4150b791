using System.Globalization;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Jars and bags splash when sweets land in them. This remembers what has splashed in this cascade step, so that
/// splashes and sounds don't pile up.
/// </summary>
public sealed class JarSplashes : PartOfBoard
{
    [PerStep]
    private List<SceneObject> splashed = [];

    /// <summary>Something has landed in any jar or bag.</summary>
    [PerStep]
    private bool hasSplashed;

    /// <summary>Seconds by which the next pretzel flies later, so that not all arrive at once.</summary>
    [field: PerStep]
    internal float Delay { get; private set; }

    internal void DelayNext(float seconds) => Delay += seconds;

    /// <summary>Something lands in a jar.</summary>
    /// <returns>Whether the jar splashes: only the first time.</returns>
    internal bool TrySplash(SceneObject jar)
    {
        hasSplashed = true;
        return splashed.AddOnce(jar);
    }

    /// <summary>Something lands in a bag. All bags share one sound.</summary>
    /// <returns>Whether it is to be played: only when nothing else has landed before.</returns>
    internal bool TrySharedSplash()
    {
        var isFirst = !hasSplashed;
        hasSplashed = true;
        return isFirst;
    }

    internal void ForgetSplashes()
    {
        hasSplashed = false;
        splashed.Clear();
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
