using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>A rocket square swapped with another special: it fires rockets that carry the partner's power.</summary>
public sealed partial class Combinations
{
    private const int RocketTargets = 5;

    /// <summary>Each target draws its own direction; that of the swapped stripe does not count.</summary>
    private IEnumerator<Wait> RocketsWithStripe(Swap swap) => FireAfterShow(swap, 3000, Rockets.MakeStripes);

    private IEnumerator<Wait> RocketsWithWrapper(Swap swap) => FireAfterShow(swap, 4500, Rockets.MakeWrappers);

    /// <summary>The rockets fly first, and the pair is cleared after them.</summary>
    private IEnumerator<Wait> RocketsWithWrapperPlus(Swap swap)
    {
        BeginCombination(swap, 0);
        var cell = swap.CellOf(ObjectKind.RocketSquare);
        yield return StartRoutine(
            Board.Rockets.FireRocketfromRocketBox(cell, cell._Candy!.Colour(), ShuffledCandies(), Rockets.MakeWrapperPluses));
        yield return StartRoutine(ClearPair(swap));
    }

    private IEnumerator<Wait> RocketsWithRockets(Swap swap) => FireAfterShow(swap, 2500, Rockets.HitFive);

    private IEnumerator<Wait> FireAfterShow(Swap swap, int score, int process)
    {
        BeginCombination(swap, score);
        var cell = swap.CellOf(ObjectKind.RocketSquare);
        var rockets = cell._Candy!;
        var colour = rockets.Colour();
        // Chosen before the pair is cleared, so neither of the two cells is among them.
        var targets = process == Rockets.HitFive ? ShuffledRocketTargets(swap) : ShuffledCandies();

        rockets.Position -= System.Numerics.Vector3.UnitZ;
        SwellUp(rockets, 0.2f);
        yield return Wait.Seconds(0.4f);
        yield return StartRoutine(ClearPair(swap));
        yield return StartRoutine(Board.Rockets.FireRocketfromRocketBox(cell, colour, targets, process));
        if (process == Rockets.MakeStripes) yield return Wait.Seconds(0.1f);
        yield return StartRoutine(Board.UpdateMatchBlocks());
    }

    private IEnumerator<Wait> ClearPair(Swap swap)
    {
        foreach (var cell in swap.UpdatedBlocks)
            if (cell._Candy != null) cell._Candy.SetKind(ObjectKind.Candy);
        return Blast(swap.UpdatedBlocks, ByMatch);
    }

    private List<BlockManager> ShuffledCandies()
    {
        var candies = Grid.GetNormalBlocks();
        ShuffleGenericList(candies);
        return candies;
    }

    private List<BlockManager> ShuffledRocketTargets(Swap swap)
    {
        var targets = Board.Rockets.GetFinalRocketBlastPlaces(RocketTargets, [.. swap.UpdatedBlocks]);
        ShuffleGenericList(targets);
        return targets;
    }
}
