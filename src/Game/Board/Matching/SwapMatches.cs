using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Resolves the matches that the player has made: those through the two cells of a swap.</summary>
public sealed class SwapMatches : PartOfBoard
{
    private const int MatchOfThreeScore = 15;

    /// <summary>Specials that have the colour of a sweet, and so can match with others.</summary>
    internal static readonly KindSet BlastKinds = new(PieceKind.StripeUp, PieceKind.StripeSide, PieceKind.Wrapper);

    /// <summary>
    /// One cell after the other: what the first one clears is gone when the matches of the second are looked for.
    /// </summary>
    internal IEnumerator<Wait> Resolve(Swap swap)
    {
        foreach (var cell in (Cell[])[swap.Start, swap.Target])
        {
            if (cell.Piece == null || cell.Piece.IsKind(PieceKind.CollectorJar))
                continue;
            var match = new SweetMatch(cell, MatchFinder.FindMatches(cell));
            if (HoldsKind(cell, PieceKind.Ghost))
                Board.GhostCounts.ShowForSwap(cell, match.Groups);
            if (!match.IsFound)
                continue;

            yield return StartRoutine(match.IsCrossing ? ResolveCrossing(match) : ResolveGroup(match));
            swap.Keep();
            yield return StartRoutine(Clear(match));
        }
    }

    /// <summary>
    /// A special was swapped with a plain sweet: resolves the special's own match. What the sweet matches is found by
    /// <see cref="Resolve"/>, which follows.
    /// </summary>
    internal IEnumerator<Wait> BlastWithPlain(Swap swap)
    {
        var cell = BlastKinds.Has(swap.StartKind) ? swap.Start : swap.Target;
        var match = new SweetMatch(cell, MatchFinder.FindMatches(cell));
        if (!match.IsFound)
            yield break;
        if (match.Groups is [{ Count: SweetMatch.LineOfThree }])
        {
            AddPoints(MatchOfThreeScore);
            yield return StartRoutine(ResolveThree(match, Board.PositiveAreas.PickAreaSpecial));
        }
        else
        {
            var earned = Board.MatchSpecials.EarnedBySwap(match);
            yield return StartRoutine(
                Board.MatchSpecials.Make(match, earned, SpecialOrigin.SwapMatch, waitsForSweets: false)
            );
        }

        yield return StartRoutine(Clear(match));
    }

    /// <summary>Two lines through the cell: a flower ripens, any other piece becomes a special.</summary>
    private IEnumerator<Wait> ResolveCrossing(SweetMatch match)
    {
        var (cell, groups) = match;
        if (HoldsKind(cell, PieceKind.Flower))
        {
            Board.Flowers.TurnIntoDoll(cell, groups[0][0]);
            groups[0].RemoveAt(0);
        }
        else if (HoldsKind(cell, PieceKind.CookieDoll))
            Board.CookieDolls.CollectMatched(cell);
        else
            yield return StartRoutine(GatherIntoSpecial(match));
    }

    /// <summary>One line or square through the cell: it is cleared, or makes a special.</summary>
    private IEnumerator<Wait> ResolveGroup(SweetMatch match)
    {
        var (cell, group) = (match.Anchor, match.Groups[0]);
        // A longer match is only cleared.
        if (group.Count is < SweetMatch.LineOfThree or > SweetMatch.LineOfSeven)
            yield break;
        if (group.Count == SweetMatch.LineOfThree)
            AddPoints(MatchOfThreeScore);

        if (HoldsKind(cell, PieceKind.Flower))
            MatchFlowers(cell, group);
        else if (HoldsKind(cell, PieceKind.CookieDoll))
            MatchDolls(cell, group);
        else
            yield return StartRoutine(ResolveSweets(match));
    }

    /// <param name="others">The matched flowers beside the one that was swapped. They are cleared later.</param>
    private void MatchFlowers(Cell cell, List<Cell> others)
    {
        if (Board.Flowers.Match(cell, others) is { } secondDoll)
            others.Remove(secondDoll);
    }

    /// <param name="others">The matched dolls beside the one that was swapped. They are cleared later.</param>
    private void MatchDolls(Cell cell, List<Cell> others)
    {
        List<Cell> all = [.. others, cell];
        if (!Board.CookieDolls.TryCollectMatched(cell, [all], inspected: all))
            others.Add(cell);
    }

    private IEnumerator<Wait> ResolveSweets(SweetMatch match) =>
        match.Groups[0].Count switch
        {
            SweetMatch.LineOfThree => ResolveThree(match, Board.PositiveAreas.PickSpecialOfSwap),
            <= SweetMatch.LineOfSix => GatherIntoSpecial(match),
            _ => Board.MatchSpecials.Make(match, SpecialType.ColourBomb, SpecialOrigin.SwapMatch, waitsForSweets: true),
        };

    private IEnumerator<Wait> GatherIntoSpecial(SweetMatch match)
    {
        Board.MatchSpecials.ShowGathering(match, waitsForSweets: true);
        var earned = Board.MatchSpecials.EarnedBySwap(match);
        return Board.MatchSpecials.Make(match, earned, SpecialOrigin.SwapMatch, waitsForSweets: true);
    }

    /// <summary>Three in a line are cleared. In an area that makes more specials, they make one, too.</summary>
    /// <param name="pickSpecial">Says which.</param>
    private IEnumerator<Wait> ResolveThree(SweetMatch match, Func<int> pickSpecial)
    {
        if (Board.PositiveAreas.ContainAll([.. match.AllButAnchor, match.Anchor]))
            yield return StartRoutine(Board.PositiveAreas.MakeAreaSpecial(match, pickSpecial()));
        else
            match.ClearAnchorToo();
    }

    private IEnumerator<Wait> Clear(SweetMatch match)
    {
        foreach (var group in match.Groups)
        {
            Board.HitAndQueue(group, HitCause.SwapMatch);
            yield return StartRoutine(Board.Clearing.Run(isMatch: true));
        }
    }
}
