using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Clears the matches that have come about by a fall, and makes specials of the larger ones. Each step of a cascade
/// makes a new object of this class, and calls <see cref="ResolvePass"/> for each <see cref="MatchPass"/>.
/// </summary>
/// <remarks>
/// A match is looked for around a cell on which something has landed, its anchor. Here that is the middle of the lowest
/// row:
/// <code>
///   1 2 3       1 . 3
///   4 2 1  ->   4 . 1
///   2 2 2       . * .
/// </code>
/// First the anchor becomes a special (*). Then the others are cleared, a line at a time.
/// </remarks>
internal sealed class FallenMatches(Board board)
{
    /// <summary>In the order of landing: the first one of a match gets its special.</summary>
    private readonly List<Cell> anchors = board.Unsettled.CollectCellsToMatch();

    /// <summary>Cells around which no match is looked for any more. Theirs is resolved, or they had none.</summary>
    private readonly List<Cell> doneCells = [];

    /// <summary>Resolves the matches that belong to a pass.</summary>
    internal IEnumerator<Wait> ResolvePass(MatchPass pass)
    {
        foreach (var anchor in anchors)
        {
            if (doneCells.Contains(anchor) || anchor.Piece == null)
                continue;
            var match = Find(anchor);
            // What slides in from a side, and what comes in after it, belongs to its cell before it is seen there.
            var latestLanding = Stage.Current.Time + MoveTime;
            while (IsLanding(match) && Stage.Current.Time < latestLanding)
            {
                yield return Wait.Frame;
                match = Find(anchor);
            }

            if (anchor.Piece == null)
                continue;
            if (!match.IsFound)
                MarkDone([anchor], pass);
            else if (pass.Takes(match))
                yield return board.StartRoutine(Resolve(match, pass));
            else
                yield return board.StartRoutine(LeaveForLaterPass(match));
        }
    }

    /// <summary>
    /// The last pass notes none, so it also looks at the cells of matches that it has resolved itself.
    /// </summary>
    private void MarkDone(IEnumerable<Cell> cells, MatchPass pass)
    {
        if (pass != MatchPass.Rest)
            doneCells.AddRange(cells);
    }

    // ---- Looking for a match ----

    private SweetMatch Find(Cell anchor) => new(anchor, board.MatchFinder.FindMatches(anchor));

    private static bool IsLanding(SweetMatch match) =>
        match.IsFound && (IsArriving(match.Anchor) || match.AllButAnchor.Any(IsArriving));

    /// <summary>What a blast only pushes has landed before.</summary>
    private static bool IsArriving(Cell cell) => Tween.IsMoving(cell.Piece, except: BlastWaves.PushId);

    // ---- Resolving it ----

    /// <summary>The match stays, but not what blasts and powers have queued meanwhile: that is cleared now.</summary>
    private IEnumerator<Wait> LeaveForLaterPass(SweetMatch match)
    {
        // Once for each group, as in Resolve. If nobody clears anything now, this takes no time.
        foreach (var _ in match.Groups)
            yield return board.StartRoutine(board.Clearing.Run(isMatch: true));
    }

    private IEnumerator<Wait> Resolve(SweetMatch match, MatchPass pass)
    {
        if (!match.IsTooLargeForSpecial)
            yield return board.StartRoutine(ChangeAnchor(match, pass));

        foreach (var group in match.Groups)
        {
            board.GhostCounts.ShowForMatch(group);
            board.HitAndQueue(group, HitCause.Match);
            yield return board.StartRoutine(board.Clearing.Run(isMatch: true));
        }

        MarkDone([match.Anchor], pass);
    }

    /// <summary>
    /// A flower ripens, a doll is collected, a sweet becomes a special. If nothing becomes of the anchor, it joins the
    /// cells that are cleared.
    /// </summary>
    private IEnumerator<Wait> ChangeAnchor(SweetMatch match, MatchPass pass)
    {
        switch (KindOn(match.Anchor))
        {
            case PieceKind.Flower:
                board.Flowers.Match(match);
                break;
            case PieceKind.CookieDoll:
                MatchDolls(match, pass);
                break;
            default:
                yield return board.StartRoutine(ResolveSweet(match, pass));
                break;
        }
    }

    /// <summary>Matches that are larger than three in a line make a special.</summary>
    private IEnumerator<Wait> ResolveSweet(SweetMatch match, MatchPass pass)
    {
        if (match.IsLineOfThree)
        {
            match.AddAnchorToGroups();
            yield break;
        }

        var earned = MatchSpecials.SpecialForFall(match, pass);
        MarkDone(match.AllButAnchor, pass);
        board.MatchSpecials.ShowGathering(match, waitsForSweets: false);
        yield return board.StartRoutine(
            board.MatchSpecials.Make(match, earned, SpecialOrigin.FallMatch, waitsForSweets: false)
        );
    }

    /// <summary>Collects the doll on the anchor, unless another one has to be freed from its cover first.</summary>
    private void MatchDolls(SweetMatch match, MatchPass pass)
    {
        // Plain lines look for that one among their own cells. All others ask the cells that are done, which have
        // nothing to do with this match: an old mistake, which known levels are played with.
        var isPlainLine = pass == MatchPass.Rest && !match.IsCrossing;
        var inspected = isPlainLine ? match.Groups[0] : doneCells;
        if (!CookieDolls.AnyCovered(inspected))
        {
            board.CookieDolls.CollectMatched(match.Anchor, match.Groups);
            return;
        }

        board.CookieDolls.HitMatched(match.Anchor);
        if (isPlainLine)
            match.AddAnchorToGroups();
        else
            doneCells.Add(match.Anchor);
    }
}
