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
            if (cell._Candy == null || cell._Candy.IsKind(ObjectKind.CollectorJar)) continue;
            var groups = GetAllMatchedAdjacentCandys(cell);
            if (HoldsKind(cell, ObjectKind.Ghost)) ShowGhostCount(cell, groups);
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
            ConvertToCookieDoll(cell, groups[0][0]);
            groups[0].RemoveAt(0);
        }
        else if (HoldsKind(cell, ObjectKind.CookieDoll)) CollectCookieDoll(cell);
        else
        {
            List<BlockManager> all = [.. groups[0], .. groups[1], cell];
            var (power, shape) = PowerOfCrossing(groups);
            CollectCandiesToOneBlock(all, cell);
            yield return StartRoutine(AddPowerEffectToProperCandy(cell, power, true, true, groups, shape, true));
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
        if (size == 2) AddScore(MatchOfThreeScore, cell._Block.Position, ColourTextOf(cell), 0);
        if (HoldsKind(cell, ObjectKind.Flower)) RipenFlower(cell, group);
        else if (HoldsKind(cell, ObjectKind.CookieDoll)) MatchCookieDoll(cell, group, all);
        else
        {
            if (size == 2)
            {
                if (LiesInPositiveAreas(all)) yield return StartRoutine(MakePositivePower(cell, PositivePowerHere(), groups));
                else group.Add(cell);
                yield break;
            }

            if (size <= LongestGathered) CollectCandiesToOneBlock(all, cell);
            var power = size <= LongestGathered ? PowerOfGroup(size) : PowerType.ColourBomb;
            yield return StartRoutine(AddPowerEffectToProperCandy(cell, power, true, true, groups, PowerType.Line, true));
        }
    }

    private IEnumerator<Wait> DestroyGroup(List<BlockManager> group)
    {
        addToMatchedBlock(group, true, ByMatch, false, false);
        yield return StartRoutine(UpdateMatchBlocks(0, false, 0));
    }

    private int PositivePowerHere()
    {
        var drawn = PickPositivePower();
        return currentLevelHelpDetails is { LevelNo: PositiveAreaLesson } ? PowerType.StripeUp : drawn;
    }

    // ---- Flowers ----

    /// <summary>The match flies into the flower, which becomes a cookie doll; a long one makes a second doll.</summary>
    private void RipenFlower(BlockManager flower, List<BlockManager> group)
    {
        const int LongMatch = 4;
        CollectCandiesToOneBlock(group, flower);
        var second = group.Count >= LongMatch ? group[0] : null;
        ConvertToCookieDoll(flower, second);
        if (second is not null) group.Remove(second);
    }

    private void MatchCookieDoll(BlockManager doll, List<BlockManager> group, List<BlockManager> all)
    {
        if (all.TrueForAll(cell => cell.IsPlayable || !HoldsKind(cell, ObjectKind.CookieDoll)))
        {
            CollectCandiesToOneBlock(all, doll);
            CollectCookieDoll(doll);
            return;
        }

        // A doll under a cover has to be freed first.
        doll._Candy!.Require<sp2dSprite>().SetSprite(RipeDoll);
        group.Add(doll);
        DowngradeBlockEnergy(doll, true, true, false, false);
    }

    private void CollectCookieDoll(BlockManager doll)
    {
        doll._Candy!.Require<sp2dSprite>().SetSprite(RipeDoll);
        StartRoutine(collectSPObj(doll._Candy!));
        DowngradeBlockEnergy(doll, true, true, false, false);
    }

    private const string RipeDoll = "flower-3";

    // ---- Ghosts ----

    /// <summary>Tells how many were matched. Those with a badge count for more than one.</summary>
    private void ShowGhostCount(BlockManager cell, List<List<BlockManager>> groups)
    {
        List<BlockManager> matched = [.. groups.SelectMany(group => group)];
        var sum = matched.Append(cell).Sum(other => other._Candy == null ? 0 : BadgeCount(other._Candy));
        if (sum >= 3 && matched.Count >= 2) SetGhostParticle(cell._Block.Position, sum);
    }

    private static int BadgeCount(SceneObject candy)
    {
        var badge = candy.Find(CountBadge);
        return badge == null ? 0 : ExtraOf(badge) + 1;
    }
}
