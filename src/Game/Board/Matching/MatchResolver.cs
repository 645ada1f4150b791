using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Clears matches, or makes specials of them. A match has an anchor, the cell from which it was found, and one or two
/// groups of cells that match with it. Their sizes leave out the anchor: a group of 2 is a line of three.
/// </summary>
/// <remarks>This file has the matches of pieces that have fallen, MatchResolver.Swapped.cs those of the player's
/// swap.</remarks>
public sealed partial class MatchResolver : PartOfBoard
{
    /// <summary>
    /// Sizes of groups: those of the lines, less the anchor. A square has the same size as a line of four.
    /// </summary>
    private const int LineOfThree = 2,
        LineOfFour = 3,
        LineOfFive = 4,
        LineOfSix = 5,
        LineOfSeven = 6;

    /// <summary>The cells whose matches are looked for after a fall, in several passes.</summary>
    /// <param name="Anchors">In the order of landing: the first one of a match gets its special.</param>
    /// <param name="Done">Cells that are no anchors any more in this step.</param>
    internal sealed record MatchSearch(List<Cell> Anchors, List<Cell> Done);

    internal MatchSearch BeginMatchSearch() => new(Board.Unsettled.TakeCellsToMatch(), []);

    /// <summary>Resolves those matches of the fallen pieces that belong to a pass.</summary>
    internal IEnumerator<Wait> MatchFallen(MatchSearch search, MatchPass pass)
    {
        foreach (var anchor in search.Anchors)
        {
            if (search.Done.Contains(anchor) || anchor.Piece == null)
                continue;
            var groups = MatchFinder.FindMatches(anchor);
            // What slides in from a side, and what comes in after it, belongs to its cell before it is seen there.
            var latestLanding = Stage.Current.Time + Board.MoveTime;
            while (IsLanding(anchor, groups) && Stage.Current.Time < latestLanding)
            {
                yield return Wait.Frame;
                groups = MatchFinder.FindMatches(anchor);
            }

            if (anchor.Piece != null)
                yield return StartRoutine(ResolveFallen(search, pass, anchor, groups));
        }
    }

    private IEnumerator<Wait> ResolveFallen(MatchSearch search, MatchPass pass, Cell anchor, List<List<Cell>> groups)
    {
        var fate = FateOf(pass, groups, anchor);
        if (fate == Fate.UseAnchor)
            yield return StartRoutine(UseAnchor(search, pass, anchor, groups));
        // This also clears what others have queued, so it is done for matches of later passes, too.
        var isResolvedNow = fate != Fate.LaterPass;
        foreach (var group in groups)
            yield return StartRoutine(ClearGroup(isResolvedNow ? group : []));
        if (isResolvedNow && pass != MatchPass.Rest)
            search.Done.Add(anchor);
    }

    private static bool IsLanding(Cell anchor, List<List<Cell>> groups) =>
        groups.Count > 0 && (IsArriving(anchor) || groups.Exists(group => group.Exists(IsArriving)));

    /// <summary>What a blast only pushes has landed before.</summary>
    private static bool IsArriving(Cell cell) => Tween.IsMoving(cell.Piece, except: BlastWaves.PushId);

    /// <summary>
    /// Decides what becomes of the anchor: a flower ripens, a doll is collected, and a sweet becomes a special or is
    /// cleared with the others.
    /// </summary>
    private IEnumerator<Wait> UseAnchor(MatchSearch search, MatchPass pass, Cell anchor, List<List<Cell>> groups)
    {
        if (HoldsKind(anchor, PieceKind.Flower))
            Board.Flowers.MatchFlowers(anchor, groups[0], isCrossing: groups.Count == 2);
        else if (HoldsKind(anchor, PieceKind.CookieDoll))
        {
            var isLastLine = pass == MatchPass.Rest && groups.Count == 1;
            Board.Flowers.MatchFallenDolls(anchor, groups, inspected: isLastLine ? groups[0] : search.Done);
        }
        else if (groups is [{ Count: LineOfThree }])
            groups[0].Add(anchor);
        else
        {
            var earned = pass == MatchPass.Rest ? SpecialOfRest(groups) : SpecialOfFallen(groups, anchor);
            if (pass != MatchPass.Rest)
                foreach (var group in groups)
                    search.Done.AddRange(group);
            GatherForSpecial(anchor, groups, isAwaited: false);
            yield return StartRoutine(MakeSpecialOfMatch(anchor, groups, earned, bySwap: false, isAwaited: false));
        }
    }

    private IEnumerator<Wait> ClearGroup(List<Cell> group)
    {
        Board.GhostSweets.ShowCountOfMatch(group);
        Board.HitAndQueue(group, HitCause.Match);
        yield return StartRoutine(Board.ClearQueuedCells(isMatch: true));
    }
}
