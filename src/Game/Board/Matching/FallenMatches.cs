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
    private readonly List<Cell> anchors = board.Unsettled.TakeCellsToMatch();

    /// <summary>
    /// Cells whose match is resolved. Later passes don't look for another one around them. The last pass notes none: no
    /// other follows.
    /// </summary>
    private readonly List<Cell> usedAnchors = [];

    /// <summary>Resolves those matches that belong to a pass.</summary>
    internal IEnumerator<Wait> ResolvePass(MatchPass pass)
    {
        foreach (var anchor in anchors)
        {
            if (usedAnchors.Contains(anchor) || anchor.Piece == null)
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

        var isResolvedNow = fate != MatchFate.LaterPass;
        foreach (var group in match.Groups)
        {
            if (isResolvedNow)
            {
                board.GhostCounts.ShowForMatch(group);
                board.HitAndQueue(group, HitCause.Match);
            }

            // Clears this group, if it was queued just now, and all that blasts and powers have queued meanwhile. So it
            // runs for matches of later passes, too.
            yield return board.StartRoutine(board.Clearing.Run(isMatch: true));
        }

        if (isResolvedNow && pass != MatchPass.Rest)
            usedAnchors.Add(match.Anchor);
    }

    /// <summary>
    /// Decides what becomes of the anchor: a flower ripens, a doll is collected, and a sweet becomes a special or is
    /// cleared with the others.
    /// </summary>
    private IEnumerator<Wait> UseAnchor(SweetMatch match, MatchPass pass)
    {
        var (anchor, groups) = match;
        if (HoldsKind(anchor, PieceKind.Flower))
            MatchFlowers(match);
        else if (HoldsKind(anchor, PieceKind.CookieDoll))
            MatchDolls(match, pass);
        else if (groups is [{ Count: SweetMatch.LineOfThree }])
            match.ClearAnchorToo();
        else
        {
            var earned = MatchSpecials.EarnedByFall(match, pass);
            if (pass != MatchPass.Rest)
                usedAnchors.AddRange(match.AllButAnchor);
            board.MatchSpecials.ShowGathering(match, waitsForSweets: false);
            yield return board.StartRoutine(
                board.MatchSpecials.Make(match, earned, SpecialOrigin.FallMatch, waitsForSweets: false)
            );
        }
    }

    /// <summary>
    /// Gathers the flowers in the anchor, which becomes a doll. The others are cleared with the match, but for one that
    /// a large match turns into a doll as well.
    /// </summary>
    private void MatchFlowers(SweetMatch match)
    {
        var flowersToClear = match.Groups[0];
        if (board.Flowers.Match(match.Anchor, flowersToClear, match.IsCrossing) is { } cellOfSecondDoll)
            flowersToClear.Remove(cellOfSecondDoll);
    }

    /// <summary>
    /// Collects the doll on the anchor, unless another one has to be freed from its cover first. The last pass looks
    /// for that one in the line itself, all others do so among the cells that were resolved before.
    /// </summary>
    private void MatchDolls(SweetMatch match, MatchPass pass)
    {
        var isLastLine = pass == MatchPass.Rest && !match.IsCrossing;
        var inspected = isLastLine ? match.Groups[0] : usedAnchors;
        if (!board.CookieDolls.TryCollectMatched(match.Anchor, match.Groups, inspected))
            inspected.Add(match.Anchor);
    }
}
