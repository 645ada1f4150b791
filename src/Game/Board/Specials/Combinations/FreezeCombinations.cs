using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What a freeze blast does when it is swapped with another special: it clears three columns and three rows through the
/// target. Colour bombs do something else with it (<see cref="BombWithOthers"/>).
/// </summary>
public sealed class FreezeCombinations : Combination
{
    /// <summary>With a stripe, a wrapper or a wrapper-plus.</summary>
    internal IEnumerator<Wait> WithOther(Swap swap)
    {
        PrepareBoth(swap);
        yield return StartRoutine(BlastBands(columnsAround: swap.Target, rowsAround: swap.Target));
    }

    /// <summary>The rows follow sooner, and a large square goes off with them.</summary>
    internal IEnumerator<Wait> WithFreeze(Swap swap)
    {
        PrepareBoth(swap);
        yield return StartRoutine(
            BlastBands(columnsAround: swap.Target, rowsAround: swap.Target, rowsDelay: 0.1f, withSquare: true)
        );
    }

    private void PrepareBoth(Swap swap)
    {
        BeginCombination(swap);
        DefuseBoth(swap);
        StartRoutine(Board.Dimming.DimForLine());
    }
}
