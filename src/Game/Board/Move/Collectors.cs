using System.Globalization;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Jars and bags collect sweets of their colour. This remembers what has flown into them in this cascade step, so that
/// splashes and sounds don't pile up and no jar is collected twice.
/// </summary>
public sealed class Collectors : PartOfBoard
{
    /// <summary>Jars that have splashed.</summary>
    [PerStep]
    private List<SceneObject> splashed = [];

    /// <summary>Full jars that have burst. A plain sweet is left in the place of each.</summary>
    [PerStep]
    private List<SceneObject> burstJars = [];

    /// <summary>Something has landed in any jar or bag.</summary>
    [PerStep]
    private bool hasSplashed;

    /// <summary>Seconds by which the next pretzel flies later, so that not all arrive at once.</summary>
    [field: PerStep]
    internal float Delay { get; private set; }

    internal void DelayNext(float seconds) => Delay += seconds;

    // ---- Splashes ----

    /// <summary>Something lands in a jar, which splashes if this is true: only the first time.</summary>
    internal bool AddSplash(SceneObject jar)
    {
        hasSplashed = true;
        return splashed.AddOnce(jar);
    }

    /// <summary>
    /// Something lands in a bag. Bags share one sound, which is to be played if this is true: only when nothing else
    /// has landed before.
    /// </summary>
    internal bool TakeSharedSplash()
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

    // ---- Full jars ----

    /// <summary>Lowers the number that players see on a jar. A 1 stays until the jar bursts.</summary>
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

    internal void NoteBurstJar(SceneObject jar) => burstJars.Add(jar);

    /// <summary>The piece was a jar that has burst. It needs no flight to a goal, as it has been collected.</summary>
    internal bool WasJar(SceneObject piece) => burstJars.Contains(piece);
}
