using Pelloria.Engine;
using static Pelloria.Game.Board;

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
        foreach (var cell in (Cell[])[swap.Start, swap.Target])
        {
            if (cell.Piece == null || cell.Piece.IsKind(PieceKind.CollectorJar)) continue;
            var groups = MatchFinder.FindMatches(cell);
            if (HoldsKind(cell, PieceKind.Ghost)) Board.GhostSweets.ShowCount(cell, groups);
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

            foreach (var group in groups) yield return StartRoutine(ClearSwappedGroup(group));
        }
    }

    /// <summary>Two lines through the cell: a flower ripens, any other object becomes a special.</summary>
    private IEnumerator<Wait> ResolveCrossing(Cell cell, List<List<Cell>> groups)
    {
        if (HoldsKind(cell, PieceKind.Flower))
        {
            Board.Flowers.ConvertToCookieDoll(cell, groups[0][0]);
            groups[0].RemoveAt(0);
        }
        else if (HoldsKind(cell, PieceKind.CookieDoll)) Board.Flowers.CollectDoll(cell);
        else
        {
            var (special, shape) = SpecialOfCrossing(groups);
            GatherForSpecial(cell, groups, isAwaited: true);
            yield return StartRoutine(MakeSpecialOfMatch(cell, special, hitsCell: true, isSwipe: true, groups, shape, isAwaited: true));
        }
    }

    /// <summary>One line or square through the cell.</summary>
    private IEnumerator<Wait> ResolveGroup(Cell cell, List<List<Cell>> groups)
    {
        const int LongestGathered = 5, Longest = 6;
        var group = groups[0];
        var size = group.Count;
        if (size is < 2 or > Longest) yield break;

        List<Cell> all = [.. group, cell];
        if (size == 2) AddPoints(MatchOfThreeScore);
        if (HoldsKind(cell, PieceKind.Flower)) Board.Flowers.Ripen(cell, group);
        else if (HoldsKind(cell, PieceKind.CookieDoll)) Board.Flowers.MatchDoll(cell, group, all);
        else
        {
            if (size == 2)
            {
                if (Board.PositiveAreas.LiesInPositiveAreas(all)) yield return StartRoutine(Board.PositiveAreas.MakeAreaSpecial(cell, Board.PositiveAreas.PickSpecialOfSwap(), groups));
                else group.Add(cell);
                yield break;
            }

            if (size <= LongestGathered) GatherForSpecial(cell, groups, isAwaited: true);
            var special = size <= LongestGathered ? SpecialOfGroup(size) : SpecialType.ColourBomb;
            yield return StartRoutine(MakeSpecialOfMatch(cell, special, hitsCell: true, isSwipe: true, groups, SpecialType.Line, isAwaited: true));
        }
    }

    private IEnumerator<Wait> ClearSwappedGroup(List<Cell> group)
    {
        Board.HitAndQueue(group, hitsNeighbours: true, bySwipe: true);
        yield return StartRoutine(Board.ClearQueuedCells(isMatch: true));
    }

    /// <summary>
    /// Resolves the special's own match. What the other object matches is found by the plain pass that follows.
    /// </summary>
    internal IEnumerator<Wait> BlastWithPlain(Swap swap)
    {
        var cell = BlastKinds.Has(swap.FirstKind) ? swap.Start : swap.Target;
        var groups = MatchFinder.FindMatches(cell);
        if (groups.Count is 0 or > 2) yield break;

        var size = groups[0].Count;
        if (groups.Count == 2)
        {
            var (special, shape) = SpecialOfCrossing(groups);
            yield return StartRoutine(MakeSpecialOfMatch(cell, special, hitsCell: true, isSwipe: true, groups, shape, isAwaited: false));
        }
        else if (size == 2) yield return StartRoutine(MatchThreeWithBlast(cell, groups));
        else if (size > 2)
            yield return StartRoutine(
                MakeSpecialOfMatch(cell, SpecialOfGroup(size), hitsCell: true, isSwipe: true, groups, SpecialType.Line, isAwaited: false));

        foreach (var group in groups) yield return StartRoutine(ClearSwappedGroup(group));
    }

    private IEnumerator<Wait> MatchThreeWithBlast(Cell cell, List<List<Cell>> groups)
    {
        AddPoints(MatchOfThreeScore);
        if (Board.PositiveAreas.LiesInPositiveAreas([.. groups[0], cell]))
            yield return StartRoutine(Board.PositiveAreas.MakeAreaSpecial(cell, Board.PositiveAreas.PickAreaSpecial(), groups));
        else groups[0].Add(cell);
    }
}
