/*
 * Takes the two cells of a swap in turn, start first, and turns the groups found through each into
 * a ripened flower, a special or a simple clearing. The resolving routines edit the group lists in
 * place, and DestroyGroup then clears whatever is left in them. A group does not contain the
 * swapped cell itself, so that cell is cleared with it only if it is added.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Plain matches through the two cells of a swap.</summary>
public partial class GamePlay
{
    private const int MatchOfThreeScore = 15;

    /// <summary>
    /// One cell after the other: what the first one clears is gone when the matches of the second are looked for.
    /// </summary>
    private IEnumerator<Wait> MatchSwappedCells(Swap swap)
    {
        foreach (var cell in (BlockManager[])[swap.Start, swap.Target])
        {
            // Checked per cell, because clearing the first cell's groups may have emptied the
            // second.
            if (cell._Candy == null || cell._Candy.IsKind(ObjectKind.CollectorJar)) continue;
            var groups = MatchFinder.GetAllMatchedAdjacentCandys(cell);
            if (HoldsKind(cell, ObjectKind.Ghost)) GhostSweets.ShowCount(cell, groups);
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

            // Must come after resolving, which decides who stays in the lists.
            foreach (var group in groups) yield return StartRoutine(DestroyGroup(group));
        }
    }

    /// <summary>Two lines through the cell: a flower ripens, any other object becomes a special.</summary>
    private IEnumerator<Wait> ResolveCrossing(BlockManager cell, List<List<BlockManager>> groups)
    {
        if (HoldsKind(cell, ObjectKind.Flower))
        {
            Flowers.ConvertToCookieDoll(cell, groups[0][0]);
            // Taken out so that the cell handed to the conversion is not cleared with its group.
            groups[0].RemoveAt(0);
        }
        else if (HoldsKind(cell, ObjectKind.CookieDoll)) Flowers.CollectDoll(cell);
        else
        {
            List<BlockManager> all = [.. groups[0], .. groups[1], cell];
            var (power, shape) = PowerOfCrossing(groups);
            CollectCandiesToOneBlock(all, cell);
            yield return StartRoutine(AddPowerEffectToProperCandy(cell, power, Downgrade: true, isSwipe: true, groups, shape, isFromAnim: true));
        }
    }

    /// <summary>One line or square through the cell.</summary>
    private IEnumerator<Wait> ResolveGroup(BlockManager cell, List<List<BlockManager>> groups)
    {
        const int LongestGathered = 5, Longest = 6;
        var group = groups[0];
        var size = group.Count;
        // Ends only this routine; the caller still destroys the group.
        if (size is < 2 or > Longest) yield break;

        List<BlockManager> all = [.. group, cell];
        if (size == 2) AddPoints(MatchOfThreeScore, cell);
        if (HoldsKind(cell, ObjectKind.Flower)) Flowers.Ripen(cell, group);
        else if (HoldsKind(cell, ObjectKind.CookieDoll)) Flowers.MatchDoll(cell, group, all);
        else
        {
            if (size == 2)
            {
                if (LiesInPositiveAreas(all)) yield return StartRoutine(MakePositivePower(cell, PositivePowerHere(), groups));
                else group.Add(cell);
                yield break;
            }

            if (size <= LongestGathered) CollectCandiesToOneBlock(all, cell);
            // Sizes exclude the cell: 3 to 5 neighbours are gathered and PowerOfGroup picks the
            // special, while 6 gives a colour bomb without gathering.
            var power = size <= LongestGathered ? PowerOfGroup(size) : PowerType.ColourBomb;
            yield return StartRoutine(AddPowerEffectToProperCandy(cell, power, Downgrade: true, isSwipe: true, groups, PowerType.Line, isFromAnim: true));
        }
    }

    private IEnumerator<Wait> DestroyGroup(List<BlockManager> group)
    {
        addToMatchedBlock(group, checkForAdjacent: true, ByMatch);
        // Waiting here lets the next search see the board after this clearing.
        yield return StartRoutine(UpdateMatchBlocks());
    }

    private int PositivePowerHere()
    {
        // Drawn before the level is checked, so the lesson draws too and discards the result.
        var drawn = PickPositivePower();
        return currentLevelHelpDetails is { LevelNo: PositiveAreaLesson } ? PowerType.StripeUp : drawn;
    }
}
