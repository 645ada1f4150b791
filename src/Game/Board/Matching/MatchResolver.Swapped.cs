using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Matches that the player has made: those through the two cells of a swap.</summary>
public sealed partial class MatchResolver
{
    private const int MatchOfThreeScore = 15;

    /// <summary>
    /// One cell after the other: what the first one clears is gone when the matches of the second are looked for.
    /// </summary>
    internal IEnumerator<Wait> MatchSwappedCells(Swap swap)
    {
        foreach (var cell in (Cell[])[swap.Start, swap.Target])
        {
            if (cell.Piece == null || cell.Piece.IsKind(PieceKind.CollectorJar))
                continue;
            var groups = MatchFinder.FindMatches(cell);
            if (HoldsKind(cell, PieceKind.Ghost))
                Board.GhostSweets.ShowCountOfSwap(cell, groups);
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

            foreach (var group in groups)
                yield return StartRoutine(ClearSwappedGroup(group));
        }
    }

    /// <summary>Two lines through the cell: a flower ripens, any other piece becomes a special.</summary>
    private IEnumerator<Wait> ResolveCrossing(Cell cell, List<List<Cell>> groups)
    {
        if (HoldsKind(cell, PieceKind.Flower))
        {
            Board.Flowers.TurnIntoDoll(cell, groups[0][0]);
            groups[0].RemoveAt(0);
        }
        else if (HoldsKind(cell, PieceKind.CookieDoll))
            Board.Flowers.CollectMatchedDoll(cell);
        else
        {
            var earned = SpecialOfCrossing(groups);
            GatherForSpecial(cell, groups, isAwaited: true);
            yield return StartRoutine(MakeSpecialOfMatch(cell, groups, earned, bySwap: true, isAwaited: true));
        }
    }

    /// <summary>One line or square through the cell: it is cleared, or makes a special.</summary>
    private IEnumerator<Wait> ResolveGroup(Cell cell, List<List<Cell>> groups)
    {
        var group = groups[0];
        var size = group.Count;
        // A longer match is only cleared.
        if (size is < LineOfThree or > LineOfSeven)
            yield break;

        if (size == LineOfThree)
            AddPoints(MatchOfThreeScore);
        if (HoldsKind(cell, PieceKind.Flower))
            Board.Flowers.MatchFlowers(cell, group);
        else if (HoldsKind(cell, PieceKind.CookieDoll))
            Board.Flowers.MatchSwappedDolls(cell, group);
        else if (size == LineOfThree)
            yield return StartRoutine(ResolveThree(cell, groups, Board.PositiveAreas.PickSpecialOfSwap));
        else
        {
            var isGathered = size <= LineOfSix;
            if (isGathered)
                GatherForSpecial(cell, groups, isAwaited: true);
            var earned = isGathered ? SpecialOfGroup(group, cell) : SpecialType.ColourBomb;
            yield return StartRoutine(MakeSpecialOfMatch(cell, groups, earned, bySwap: true, isAwaited: true));
        }
    }

    /// <summary>Three in a line are cleared. In an area that makes more specials, they make one, too.</summary>
    /// <param name="pickSpecial">Says which.</param>
    private IEnumerator<Wait> ResolveThree(Cell cell, List<List<Cell>> groups, Func<int> pickSpecial)
    {
        if (Board.PositiveAreas.LiesInPositiveAreas([.. groups[0], cell]))
            yield return StartRoutine(Board.PositiveAreas.MakeAreaSpecial(cell, pickSpecial(), groups));
        else
            groups[0].Add(cell);
    }

    private IEnumerator<Wait> ClearSwappedGroup(List<Cell> group)
    {
        Board.HitAndQueue(group, HitCause.SwapMatch);
        yield return StartRoutine(Board.ClearQueuedCells(isMatch: true));
    }

    /// <summary>
    /// A special was swapped with a plain sweet: resolves the special's own match. What the sweet matches is found by
    /// <see cref="MatchSwappedCells"/>, which follows.
    /// </summary>
    internal IEnumerator<Wait> BlastWithPlain(Swap swap)
    {
        var cell = BlastKinds.Has(swap.FirstKind) ? swap.Start : swap.Target;
        var groups = MatchFinder.FindMatches(cell);
        if (groups.Count is 0 or > 2)
            yield break;

        var isCrossing = groups.Count == 2;
        var size = groups[0].Count;
        if (!isCrossing && size == LineOfThree)
        {
            AddPoints(MatchOfThreeScore);
            yield return StartRoutine(ResolveThree(cell, groups, Board.PositiveAreas.PickAreaSpecial));
        }
        else if (isCrossing || size > LineOfThree)
        {
            var earned = isCrossing ? SpecialOfCrossing(groups) : SpecialOfGroup(groups[0], cell);
            yield return StartRoutine(MakeSpecialOfMatch(cell, groups, earned, bySwap: true, isAwaited: false));
        }

        foreach (var group in groups)
            yield return StartRoutine(ClearSwappedGroup(group));
    }
}
