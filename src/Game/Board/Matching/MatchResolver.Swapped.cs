using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Matches through the two cells of a swap.</summary>
public sealed partial class MatchResolver
{
    private const int MatchOfThreeScore = 15;

    /// <summary>
    /// One cell after the other: what the first one clears is gone when the matches of the second are looked for.
    /// </summary>
    internal IEnumerator<Wait> MatchSwappedCells(Swap swap)
    {
        foreach (var cell in (BlockManager[])[swap.Start, swap.Target])
        {
            if (cell._Candy == null || cell._Candy.IsKind(ObjectKind.CollectorJar)) continue;
            var groups = MatchFinder.GetAllMatchedAdjacentCandys(cell);
            if (HoldsKind(cell, ObjectKind.Ghost)) Board.GhostSweets.ShowCount(cell, groups);
            if (groups.Count == 2)
            {
                yield return StartRoutine(ResolveCrossing(cell, groups));
                swap.Keep();
            }
            else if (groups.Count == 1)
            {
                yield return StartRoutine(ResolveGroup(cell, groups));
                swap.Keep();
            }

            foreach (var group in groups) yield return StartRoutine(DestroyGroup(group));
        }
    }

    /// <summary>Two lines through the cell: a flower ripens, any other object becomes a special.</summary>
    private IEnumerator<Wait> ResolveCrossing(BlockManager cell, List<List<BlockManager>> groups)
    {
        if (HoldsKind(cell, ObjectKind.Flower))
        {
            Board.Flowers.ConvertToCookieDoll(cell, groups[0][0]);
            groups[0].RemoveAt(0);
        }
        else if (HoldsKind(cell, ObjectKind.CookieDoll)) Board.Flowers.CollectDoll(cell);
        else
        {
            var (power, shape) = PowerOfCrossing(groups);
            GatherForSpecial(cell, groups, isAwaited: true);
            yield return StartRoutine(AddPowerEffectToProperCandy(cell, power, Downgrade: true, isSwipe: true, groups, shape, isFromAnim: true));
        }
    }

    /// <summary>One line or square through the cell.</summary>
    private IEnumerator<Wait> ResolveGroup(BlockManager cell, List<List<BlockManager>> groups)
    {
        const int LongestGathered = 5, Longest = 6;
        var group = groups[0];
        var size = group.Count;
        if (size is < 2 or > Longest) yield break;

        List<BlockManager> all = [.. group, cell];
        if (size == 2) AddPoints(MatchOfThreeScore, cell);
        if (HoldsKind(cell, ObjectKind.Flower)) Board.Flowers.Ripen(cell, group);
        else if (HoldsKind(cell, ObjectKind.CookieDoll)) Board.Flowers.MatchDoll(cell, group, all);
        else
        {
            if (size == 2)
            {
                if (Board.PositiveAreas.LiesInPositiveAreas(all)) yield return StartRoutine(Board.PositiveAreas.MakePositivePower(cell, Board.PositiveAreas.PositivePowerHere(), groups));
                else group.Add(cell);
                yield break;
            }

            if (size <= LongestGathered) GatherForSpecial(cell, groups, isAwaited: true);
            var power = size <= LongestGathered ? PowerOfGroup(size) : PowerType.ColourBomb;
            yield return StartRoutine(AddPowerEffectToProperCandy(cell, power, Downgrade: true, isSwipe: true, groups, PowerType.Line, isFromAnim: true));
        }
    }

    private IEnumerator<Wait> DestroyGroup(List<BlockManager> group)
    {
        Board.addToMatchedBlock(group, checkForAdjacent: true, ByMatch);
        yield return StartRoutine(Board.UpdateMatchBlocks(isMatch: true));
    }

    /// <summary>
    /// Resolves the special's own match. What the other object matches is found by the plain pass that follows.
    /// </summary>
    internal IEnumerator<Wait> BlastWithPlain(Swap swap)
    {
        var cell = BlastKinds.Has(swap.FirstBlockTag) ? swap.Start : swap.Target;
        var groups = MatchFinder.GetAllMatchedAdjacentCandys(cell);
        if (groups.Count is 0 or > 2) yield break;

        var size = groups[0].Count;
        if (groups.Count == 2)
        {
            var (power, shape) = PowerOfCrossing(groups);
            yield return StartRoutine(AddPowerEffectToProperCandy(cell, power, Downgrade: true, isSwipe: true, groups, shape, isFromAnim: false));
        }
        else if (size == 2) yield return StartRoutine(MatchThreeWithBlast(cell, groups));
        else if (size > 2)
            yield return StartRoutine(
                AddPowerEffectToProperCandy(cell, PowerOfGroup(size), Downgrade: true, isSwipe: true, groups, PowerType.Line, isFromAnim: false));

        foreach (var group in groups) yield return StartRoutine(DestroyGroup(group));
    }

    private IEnumerator<Wait> MatchThreeWithBlast(BlockManager cell, List<List<BlockManager>> groups)
    {
        AddPoints(MatchOfThreeScore, cell);
        if (Board.PositiveAreas.LiesInPositiveAreas([.. groups[0], cell]))
            yield return StartRoutine(Board.PositiveAreas.MakePositivePower(cell, Board.PositiveAreas.PickPositivePower(), groups));
        else groups[0].Add(cell);
    }
}
