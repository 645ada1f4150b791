using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Finds and resolves the matches that have come about by a fall: clears them, or makes specials of them. Each step of
/// a cascade makes a new one, and lets it resolve the four passes of <see cref="MatchPass"/>, the largest matches
/// first.
/// </summary>
internal sealed class FallenMatches(Board board)
{
    /// <summary>
    /// The cells around which matches are looked for, in the order of landing: the first one of a match gets its
    /// special.
    /// </summary>
    private readonly List<Cell> anchors = board.Unsettled.CollectCellsToMatch();

    /// <summary>Cells whose match is resolved. Later passes don't look for another one around them.</summary>
    private readonly List<Cell> resolvedCells = [];

    /// <summary>No pass follows the last one, so it notes none: there, each cell is looked at.</summary>
    private void NoteResolved(IEnumerable<Cell> cells, MatchPass pass)
    {
        if (pass != MatchPass.Rest)
            resolvedCells.AddRange(cells);
    }

    /// <summary>Resolves those matches that belong to a pass.</summary>
    internal IEnumerator<Wait> ResolvePass(MatchPass pass)
    {
        foreach (var anchor in anchors)
        {
            if (resolvedCells.Contains(anchor) || anchor.Piece == null)
                continue;
            var match = Find(anchor);
            // What slides in from a side, and what comes in after it, belongs to its cell before it is seen there.
            var latestLanding = Stage.Current.Time + MoveTime;
            while (IsLanding(match) && Stage.Current.Time < latestLanding)
            {
                yield return Wait.Frame;
                match = Find(anchor);
            }

            if (anchor.Piece != null)
                yield return board.StartRoutine(ResolveMatch(match, pass));
        }
    }

    private SweetMatch Find(Cell anchor) => new(anchor, board.MatchFinder.FindMatches(anchor));

    private static bool IsLanding(SweetMatch match) =>
        match.IsFound && (IsArriving(match.Anchor) || match.AllButAnchor.Any(IsArriving));

    /// <summary>What a blast only pushes has landed before.</summary>
    private static bool IsArriving(Cell cell) => Tween.IsMoving(cell.Piece, except: BlastWaves.PushId);

    /// <summary>Clears a match or makes a special of it, if the pass is the one for matches of this size.</summary>
    private IEnumerator<Wait> ResolveMatch(SweetMatch match, MatchPass pass)
    {
        var fate = MatchFates.Of(match, pass);
        if (fate == MatchFate.UseAnchor)
            yield return board.StartRoutine(UseAnchor(match, pass));

        var mustWait = fate == MatchFate.LaterPass;
        foreach (var group in match.Groups)
        {
            if (!mustWait)
                HitMatched(group);
            // Blasts and powers may have queued other cells meanwhile. These don't wait for the match.
            yield return board.StartRoutine(board.Clearing.Run(isMatch: true));
        }

        if (!mustWait)
            NoteResolved([match.Anchor], pass);
    }

    private void HitMatched(List<Cell> group)
    {
        board.GhostCounts.ShowForMatch(group);
        board.HitAndQueue(group, HitCause.Match);
    }

    /// <summary>
    /// Decides what becomes of the anchor: a flower ripens, a doll is collected, and a sweet becomes a special or is
    /// cleared with the others.
    /// </summary>
    private IEnumerator<Wait> UseAnchor(SweetMatch match, MatchPass pass)
    {
        var (anchor, groups) = match;
        if (HoldsKind(anchor, PieceKind.Flower))
            board.Flowers.Match(match);
        else if (HoldsKind(anchor, PieceKind.CookieDoll))
            MatchDolls(match, pass);
        else if (groups is [{ Count: SweetMatch.LineOfThree }])
            match.ClearAnchorToo();
        else
        {
            var earned = MatchSpecials.EarnedByFall(match, pass);
            NoteResolved(match.AllButAnchor, pass);
            board.MatchSpecials.ShowGathering(match, waitsForSweets: false);
            yield return board.StartRoutine(
                board.MatchSpecials.Make(match, earned, SpecialOrigin.FallMatch, waitsForSweets: false)
            );
        }
    }

    /// <summary>
    /// Collects the doll on the anchor, unless another one has to be freed from its cover first. In the last pass, that
    /// is one of the line itself, and the doll is cleared with it. Before that, it is one of a match that was resolved
    /// earlier, and the doll stays.
    /// </summary>
    private void MatchDolls(SweetMatch match, MatchPass pass)
    {
        var (anchor, groups) = match;
        var isCleared = pass == MatchPass.Rest && !match.IsCrossing;
        if (!CookieDolls.AnyCovered(isCleared ? groups[0] : resolvedCells))
        {
            board.CookieDolls.GatherAndCollect(anchor, groups);
            return;
        }

        board.CookieDolls.HitByMatch(anchor);
        if (isCleared)
            match.ClearAnchorToo();
        else
            resolvedCells.Add(anchor);
    }
}
