using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Clears the matches that the player has made: those through the two cells of a swap. Larger ones become specials.
/// </summary>
/// <remarks> A match is found around one of the two cells, its anchor. First the anchor changes: a sweet becomes a
/// special, a flower ripens, a doll is collected. Then the groups of the match are cleared. If nothing has become of
/// the anchor, it has joined them by then. </remarks>
public sealed class SwapMatches : BoardPart
{
    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int MatchOfThreeScore = 15;

    /// <summary>
    /// Specials that match in their colour when they are swapped with a piece that does nothing else with them
    /// (<see cref="ResolveSpecialMatch"/>).
    /// </summary>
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
            var match = Find(cell);
            if (HoldsKind(cell, PieceKind.Ghost))
                Board.GhostCounts.ShowForSwap(cell, match.Groups);
            if (!match.IsFound)
                continue;

            yield return StartRoutine(ChangeAnchor(match));
            swap.DisableUndo();
            yield return StartRoutine(ClearGroups(match));
        }
    }

    /// <summary>
    /// A stripe or a wrapper was swapped with a sweet, or with something else that it doesn't combine with: resolves
    /// its own match. What the sweet matches is found by <see cref="Resolve"/>, which follows.
    /// </summary>
    internal IEnumerator<Wait> ResolveSpecialMatch(Swap swap)
    {
        var match = Find(BlastKinds.Has(swap.StartKind) ? swap.Start : swap.Target);
        if (!match.IsFound)
            yield break;
        if (match.IsLineOfThree)
        {
            AddPoints(MatchOfThreeScore);
            // No lesson teaches this swap: chance alone decides.
            yield return StartRoutine(ResolveThree(match, Board.PositiveAreas.PickAreaSpecial));
        }
        else
        {
            yield return StartRoutine(MakeSpecial(match, Board.MatchSpecials.SpecialForSwap(match), isGathered: false));
        }

        yield return StartRoutine(ClearGroups(match));
    }

    private SweetMatch Find(Cell anchor) => new(anchor, Board.MatchFinder.FindMatches(anchor));

    private IEnumerator<Wait> ClearGroups(SweetMatch match)
    {
        foreach (var group in match.Groups)
        {
            Board.HitAndQueue(group, HitCause.SwapMatch);
            yield return StartRoutine(Board.Clearing.Run(isMatch: true));
        }
    }

    // ---- What becomes of the anchor ----

    private IEnumerator<Wait> ChangeAnchor(SweetMatch match)
    {
        // A longer line is only cleared, and the anchor stays.
        if (match.Groups is [{ Count: > SweetMatch.LineOfSeven }])
            yield break;
        if (match.IsLineOfThree)
            AddPoints(MatchOfThreeScore);

        switch (KindOn(match.Anchor))
        {
            case PieceKind.Flower:
                RipenFlower(match);
                break;
            case PieceKind.CookieDoll:
                CollectDoll(match);
                break;
            default:
                yield return StartRoutine(ResolveSweet(match));
                break;
        }
    }

    private void RipenFlower(SweetMatch match)
    {
        if (match.IsCrossing)
            Board.Flowers.TurnIntoTwoDolls(match.Anchor, match.Groups[0]);
        else
            Board.Flowers.Match(match);
    }

    /// <summary>In a single line, a doll under a cover has to be freed before one is collected.</summary>
    private void CollectDoll(SweetMatch match)
    {
        List<Cell> all = [.. match.AllButAnchor, match.Anchor];
        if (match.IsCrossing)
        {
            Board.CookieDolls.CollectMatched(match.Anchor, others: []);
        }
        else if (!CookieDolls.AnyCovered(all))
        {
            Board.CookieDolls.CollectMatched(match.Anchor, [all]);
        }
        else
        {
            Board.CookieDolls.HitMatched(match.Anchor);
            match.AddAnchorToGroups();
        }
    }

    private IEnumerator<Wait> ResolveSweet(SweetMatch match) =>
        match.Groups switch
        {
            [{ Count: SweetMatch.LineOfThree }] => ResolveThree(match, Board.PositiveAreas.PickSpecialOfSwap),
            // So many always make a colour bomb, even if there is a square among them.
            [{ Count: SweetMatch.LineOfSeven }] => MakeSpecial(match, SpecialType.ColourBomb, isGathered: true),
            _ => GatherIntoSpecial(match),
        };

    /// <summary>Three in a line are cleared. In an area that makes more specials, they make one, too.</summary>
    /// <param name="pickSpecial">Says which.</param>
    private IEnumerator<Wait> ResolveThree(SweetMatch match, Func<int> pickSpecial)
    {
        if (Board.PositiveAreas.ContainsAll([.. match.AllButAnchor, match.Anchor]))
            yield return StartRoutine(Board.PositiveAreas.MakeAreaSpecial(match, pickSpecial()));
        else
            match.AddAnchorToGroups();
    }

    private IEnumerator<Wait> GatherIntoSpecial(SweetMatch match)
    {
        Board.MatchSpecials.ShowGathering(match, waitsForSweets: true);
        return MakeSpecial(match, Board.MatchSpecials.SpecialForSwap(match), isGathered: true);
    }

    /// <param name="isGathered">
    /// The special comes a moment later. The other sweets fly to it meanwhile, except those of seven in a line.
    /// </param>
    private IEnumerator<Wait> MakeSpecial(SweetMatch match, int special, bool isGathered) =>
        Board.MatchSpecials.Make(match, special, SpecialOrigin.SwapMatch, waitsForSweets: isGathered);
}
