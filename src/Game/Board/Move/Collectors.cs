using System.Globalization;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What jars and bags have got in this step of the cascade. <see cref="Board.Serve"/> shares out what comes.
/// </summary>
public sealed class Collectors : PartOfBoard
{
    [PerStep]
    private float delay;

    [PerStep]
    private List<SceneObject> splashed = [], taken = [];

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

    /// <summary>The last number stays until the jar goes off.</summary>
    internal void CountArrival(TextView? number, int units)
    {
        if (number == null) return;
        var left = number.Text.ToIntOrDefault(0) - Math.Max(units, 1);
        if (left >= 1) number.Text = left.ToString(CultureInfo.InvariantCulture);
        else ForgetSplashes();
    }

    /// <summary>A full jar goes off. It needs no flight to its goal.</summary>
    internal void NoteTaken(SceneObject piece) => taken.Add(piece);

    internal bool HaveTaken(SceneObject piece) => taken.Contains(piece);
}
