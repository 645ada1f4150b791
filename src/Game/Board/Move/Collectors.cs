using System.Globalization;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Remembers what has flown into jars and bags in this cascade step, so that splashes and sounds don't pile up and no
/// jar is taken twice.
/// </summary>
public sealed class Collectors : PartOfBoard
{
    [PerStep]
    private float delay;

    /// <summary>Collectors that have splashed.</summary>
    [PerStep]
    private List<SceneObject> splashed = [];

    /// <summary>Full jars that have gone off.</summary>
    [PerStep]
    private List<SceneObject> taken = [];

    /// <summary>Any collector has splashed.</summary>
    [PerStep]
    private bool hasSplashed;

    /// <summary>Seconds by which the next pretzel flies later, so that not all arrive at once.</summary>
    internal float Delay => delay;

    internal void DelayNext(float seconds) => delay += seconds;

    /// <summary>Something lands in a collector.</summary>
    /// <returns>Whether it is the first in this one.</returns>
    internal bool NoteSplash(SceneObject target)
    {
        hasSplashed = true;
        return splashed.AddOnce(target);
    }

    /// <summary>Something lands in a collector whose sound is heard once for all of them.</summary>
    /// <returns>Whether nothing has landed before.</returns>
    internal bool NoteSplash()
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

    /// <summary>Lowers the number that players see. The last one stays until the jar goes off.</summary>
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

    /// <summary>A full jar goes off. Its sweet needs no flight to a goal any more.</summary>
    internal void NoteTaken(SceneObject piece) => taken.Add(piece);

    internal bool HaveTaken(SceneObject piece) => taken.Contains(piece);
}
