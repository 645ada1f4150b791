using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A stripe or a wrapper swapped with a plain object: it matches in its new place like a candy of its colour.</summary>
public partial class GamePlay
{
    /// <summary>
    /// Resolves the special's own match. What the other object matches is found by the plain pass that follows.
    /// </summary>
    private IEnumerator<Wait> BlastWithPlain(Swap swap)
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
        if (LiesInPositiveAreas([.. groups[0], cell]))
            yield return StartRoutine(MakePositivePower(cell, PickPositivePower(), groups));
        else groups[0].Add(cell);
    }
}
