using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Resolves the matches that the player has made: those through the two cells of a swap.</summary>
/// <remarks> A match has a cell in its middle, the anchor, and groups of cells that match with it. First comes what the
/// anchor turns into, and then all groups are cleared. If nothing is made of the anchor, it joins a group. A cell that
/// stays on the board is taken out of its group. </remarks>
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
            var match = new SweetMatch(cell, Board.MatchFinder.FindMatches(cell));
            if (HoldsKind(cell, PieceKind.Ghost))
                Board.GhostCounts.ShowForSwap(cell, match.Groups);
            if (!match.IsFound)
                continue;

            yield return StartRoutine(match.IsCrossing ? UseCrossing(match) : UseLine(match));
            swap.Keep();
            yield return StartRoutine(ClearGroups(match));
        }
    }

    /// <summary>
    /// A special was swapped with a plain sweet: resolves the special's own match. What the sweet matches is found by
    /// <see cref="Resolve"/>, which follows.
    /// </summary>
    internal IEnumerator<Wait> BlastWithPlain(Swap swap)
    {
        var cell = BlastKinds.Has(swap.StartKind) ? swap.Start : swap.Target;
        var match = new SweetMatch(cell, Board.MatchFinder.FindMatches(cell));
        if (!match.IsFound)
            yield break;
        if (match.Groups is [{ Count: SweetMatch.LineOfThree }])
        {
            AddPoints(MatchOfThreeScore);
            // No lesson teaches this swap: chance alone decides.
            yield return StartRoutine(UseThree(match, Board.PositiveAreas.PickAreaSpecial));
        }
        else
        {
            var earned = Board.MatchSpecials.EarnedBySwap(match);
            yield return StartRoutine(
                Board.MatchSpecials.Make(match, earned, SpecialOrigin.SwapMatch, waitsForSweets: false)
            );
        }

        yield return StartRoutine(ClearGroups(match));
    }

    // ---- What becomes of the anchor ----

    /// <summary>Two lines through the cell: a flower ripens, any other piece becomes a special.</summary>
    private IEnumerator<Wait> UseCrossing(SweetMatch match)
    {
        var (cell, groups) = match;
        if (HoldsKind(cell, PieceKind.Flower))
            Board.Flowers.TurnIntoTwoDolls(cell, groups[0]);
        else if (HoldsKind(cell, PieceKind.CookieDoll))
            Board.CookieDolls.CollectMatched(cell);
        else
            yield return StartRoutine(GatherIntoSpecial(match));
    }

    /// <summary>One line or square through the cell: it is cleared, or makes a special.</summary>
    private IEnumerator<Wait> UseLine(SweetMatch match)
    {
        var (cell, group) = (match.Anchor, match.Groups[0]);
        // A longer match is only cleared.
        if (group.Count > SweetMatch.LineOfSeven)
            yield break;
        if (group.Count == SweetMatch.LineOfThree)
            AddPoints(MatchOfThreeScore);

        if (HoldsKind(cell, PieceKind.Flower))
            Board.Flowers.Match(match);
        else if (HoldsKind(cell, PieceKind.CookieDoll))
            MatchDolls(cell, group);
        else
            yield return StartRoutine(UseSweets(match));
    }

    /// <param name="others">The matched dolls beside the one that was swapped. They are cleared later.</param>
    private void MatchDolls(Cell cell, List<Cell> others)
    {
        List<Cell> all = [.. others, cell];
        if (CookieDolls.AnyCovered(all))
        {
            Board.CookieDolls.HitByMatch(cell);
            others.Add(cell);
        }
        else
            Board.CookieDolls.GatherAndCollect(cell, [all]);
    }

    private IEnumerator<Wait> UseSweets(SweetMatch match) =>
        match.Groups[0].Count switch
        {
            SweetMatch.LineOfThree => UseThree(match, Board.PositiveAreas.PickSpecialOfSwap),
            <= SweetMatch.LineOfSix => GatherIntoSpecial(match),
            // So many always make a colour bomb, even if there is a square among them.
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
    private IEnumerator<Wait> UseThree(SweetMatch match, Func<int> pickSpecial)
    {
        if (Board.PositiveAreas.ContainAll([.. match.AllButAnchor, match.Anchor]))
            yield return StartRoutine(Board.PositiveAreas.MakeAreaSpecial(match, pickSpecial()));
        else
            match.ClearAnchorToo();
    }

    private IEnumerator<Wait> ClearGroups(SweetMatch match)
    {
        foreach (var group in match.Groups)
        {
            Board.HitAndQueue(group, HitCause.SwapMatch);
            yield return StartRoutine(Board.Clearing.Run(isMatch: true));
        }
    }
}
