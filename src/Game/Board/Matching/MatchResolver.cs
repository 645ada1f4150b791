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
        LineOfFive = 4;

    /// <summary>
    /// After a fall the cells are searched four times, so that the larger matches get their sweets first.
    /// </summary>
    internal enum MatchPass
    {
        /// <summary>Five in a line, also with a second line that crosses it.</summary>
        LongLines,

        /// <summary>Two shorter lines that cross.</summary>
        Crossings,

        FoursAndSquares,

        /// <summary>Three in a line, and what has come about since.</summary>
        Rest,
    }

    /// <param name="Anchors">In the order of landing: the first one of a match gets its special.</param>
    /// <param name="Done">Cells that are no anchors any more in this step.</param>
    internal sealed record MatchSearch(List<Cell> Anchors, List<Cell> Done);

    private enum Fate
    {
        /// <summary>A later pass takes it.</summary>
        Wait,

        /// <summary>Cleared as it is.</summary>
        Clear,

        /// <summary>Cleared together with the anchor.</summary>
        ClearWithAnchor,

        /// <summary>Gathered in the anchor, which becomes a special.</summary>
        Special,
    }

    internal MatchSearch BeginMatchSearch() => new(Board.Unsettled.TakeCellsToMatch(), []);

    internal IEnumerator<Wait> MatchFallen(MatchSearch search, MatchPass pass)
    {
        foreach (var anchor in search.Anchors)
        {
            if (search.Done.Contains(anchor) || anchor.Piece == null)
                continue;
            var groups = MatchFinder.FindMatches(anchor);
            // What slides in from a side, and what comes in after it, is still on its way: the match is found by the
            // cells alone.
            var end = Stage.Current.Time + Board.MoveTime;
            while (IsLanding(anchor, groups) && Stage.Current.Time < end)
            {
                yield return Wait.Frame;
                groups = anchor.Piece == null ? [] : MatchFinder.FindMatches(anchor);
            }

            if (anchor.Piece == null)
                continue;
            var fate = FateOf(pass, groups, anchor);
            if (fate == Fate.Wait)
                groups.ForEach(group => group.Clear());
            else if (fate != Fate.Clear)
                yield return StartRoutine(Resolve(search, pass, anchor, groups, fate));
            // Groups that wait are empty now. They come here all the same: this clears what others have queued, too.
            foreach (var group in groups)
                yield return StartRoutine(ClearGroup(group));
            if (fate != Fate.Wait && pass != MatchPass.Rest)
                search.Done.Add(anchor);
        }
    }

    private static bool IsLanding(Cell anchor, List<List<Cell>> groups) =>
        groups.Count > 0 && (IsArriving(anchor) || groups.Exists(group => group.Exists(IsArriving)));

    /// <summary>What a blast only pushes has landed before.</summary>
    private static bool IsArriving(Cell cell) => Tween.IsMoving(cell.Piece, except: BlastWaves.PushId);

    // ---- Which pass takes a match ----

    private static Fate FateOf(MatchPass pass, List<List<Cell>> groups, Cell anchor) =>
        groups switch
        {
            [] => Fate.Clear,
            [var group] => FateOfGroup(pass, group.Count),
            _ => FateOfCrossing(pass, groups, Flowers.IsOn(anchor)),
        };

    private static Fate FateOfCrossing(MatchPass pass, List<List<Cell>> groups, bool isFlower)
    {
        var isLong = HasFiveInLine(groups);
        return pass switch
        {
            MatchPass.LongLines => isLong || isFlower ? Fate.Special : Fate.Wait,
            MatchPass.Crossings => !isLong || isFlower ? Fate.Special : Fate.Wait,
            MatchPass.FoursAndSquares => Fate.Wait,
            _ => Fate.Special,
        };
    }

    private static Fate FateOfGroup(MatchPass pass, int size)
    {
        const int longest = 8;
        return (pass, size) switch
        {
            (_, < LineOfThree or > longest) => Fate.Clear,
            (MatchPass.LongLines, >= LineOfFive) => Fate.Special,
            (MatchPass.FoursAndSquares, LineOfFour) => Fate.Special,
            (MatchPass.Rest, LineOfThree) => Fate.ClearWithAnchor,
            (MatchPass.Rest, _) => Fate.Special,
            _ => Fate.Wait,
        };
    }

    private static bool HasFiveInLine(List<List<Cell>> groups) => groups.Exists(group => group.Count >= LineOfFive);

    // ---- What becomes of it ----

    private IEnumerator<Wait> Resolve(
        MatchSearch search,
        MatchPass pass,
        Cell anchor,
        List<List<Cell>> groups,
        Fate fate
    )
    {
        if (HoldsKind(anchor, PieceKind.Flower))
            Board.Flowers.Ripen(anchor, groups[0], isCrossing: groups.Count == 2);
        else if (HoldsKind(anchor, PieceKind.CookieDoll))
            Board.Flowers.MatchFallenDoll(
                anchor,
                groups,
                pass == MatchPass.Rest && groups.Count == 1 ? groups[0] : search.Done
            );
        else if (fate == Fate.ClearWithAnchor)
            groups[0].Add(anchor);
        else
        {
            var earned = SpecialOfFallen(pass, groups);
            if (pass != MatchPass.Rest)
                foreach (var group in groups)
                    search.Done.AddRange(group);
            GatherForSpecial(anchor, groups, isAwaited: false);
            yield return StartRoutine(MakeSpecialOfMatch(anchor, groups, earned, bySwap: false, isAwaited: false));
        }
    }

    private EarnedSpecial SpecialOfFallen(MatchPass pass, List<List<Cell>> groups)
    {
        if (pass == MatchPass.Rest)
        {
            if (HasFiveInLine(groups))
                return new EarnedSpecial(SpecialType.ColourBomb);
            return new EarnedSpecial(groups.Count == 2 ? SpecialType.Wrapper : Specials.StripeOfChance());
        }

        if (groups.Count == 2)
            return SpecialOfCrossing(groups);
        if (MatchFinder.HasSquare)
            return new EarnedSpecial(SpecialType.RocketSquare);
        return new EarnedSpecial(HasFiveInLine(groups) ? SpecialType.ColourBomb : Specials.StripeOfChance());
    }

    private IEnumerator<Wait> ClearGroup(List<Cell> group)
    {
        Board.GhostSweets.ShowCountOfMatch(group);
        Board.HitAndQueue(group, hitsNeighbours: true);
        yield return StartRoutine(Board.ClearQueuedCells(isMatch: true));
    }
}
