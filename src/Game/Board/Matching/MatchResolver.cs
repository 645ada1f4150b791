using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Clears a match, or makes a special of it.</summary>
public sealed partial class MatchResolver : PartOfBoard
{
    internal enum MatchPass
    {
        LongLines,
        Crossings,
        FoursAndSquares,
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
            if (search.Done.Contains(anchor) || anchor.Piece == null) continue;
            var groups = MatchFinder.FindMatches(anchor);
            // What slides in from a side, and what comes in after it, is still on its way: the match is found by the cells alone.
            for (var end = Stage.Current.Time + Board.MoveTime; IsLanding(anchor, groups) && Stage.Current.Time < end;)
            {
                yield return Wait.Frame;
                groups = anchor.Piece == null ? [] : MatchFinder.FindMatches(anchor);
            }

            if (anchor.Piece == null) continue;
            var fate = FateOf(pass, groups, anchor);
            if (fate == Fate.Wait) groups.ForEach(group => group.Clear());
            else if (fate != Fate.Clear) yield return StartRoutine(Resolve(search, pass, anchor, groups, fate));
            // Groups that wait are empty now. They come here all the same: this clears what others have queued, too.
            foreach (var group in groups) yield return StartRoutine(ClearGroup(group));
            if (fate != Fate.Wait && pass != MatchPass.Rest) search.Done.Add(anchor);
        }
    }

    private static bool IsLanding(Cell anchor, List<List<Cell>> groups) =>
        groups.Count > 0 && (IsArriving(anchor) || groups.Exists(group => group.Exists(IsArriving)));

    /// <summary>What a blast only pushes has landed before.</summary>
    private static bool IsArriving(Cell cell) => Tween.IsMoving(cell.Piece, except: BlastWaves.PushId);

    private static Fate FateOf(MatchPass pass, List<List<Cell>> groups, Cell anchor) => groups switch
    {
        [] => Fate.Clear,
        [var group] => FateOfGroup(pass, group.Count),
        _ => FateOfCrossing(pass, groups, Flowers.IsOn(anchor)),
    };

    /// <summary>Sizes count the cells beside the anchor: 2 is a line of three.</summary>
    private static Fate FateOfCrossing(MatchPass pass, List<List<Cell>> groups, bool isFlower)
    {
        var isLong = groups.Exists(group => group.Count >= 4);
        return pass switch
        {
            MatchPass.LongLines => isLong || isFlower ? Fate.Special : Fate.Wait,
            MatchPass.Crossings => !isLong || isFlower ? Fate.Special : Fate.Wait,
            MatchPass.FoursAndSquares => Fate.Wait,
            _ => Fate.Special,
        };
    }

    private static Fate FateOfGroup(MatchPass pass, int size) => (pass, size) switch
    {
        (_, < 2 or > 8) => Fate.Clear,
        (MatchPass.LongLines, >= 4) => Fate.Special,
        (MatchPass.FoursAndSquares, 3) => Fate.Special,
        (MatchPass.Rest, 2) => Fate.ClearWithAnchor,
        (MatchPass.Rest, _) => Fate.Special,
        _ => Fate.Wait,
    };

    private IEnumerator<Wait> Resolve(MatchSearch search, MatchPass pass, Cell anchor, List<List<Cell>> groups, Fate fate)
    {
        if (HoldsKind(anchor, PieceKind.Flower)) Board.Flowers.Ripen(anchor, groups[0], isCrossing: groups.Count == 2);
        else if (HoldsKind(anchor, PieceKind.CookieDoll))
            Board.Flowers.MatchFallenDoll(anchor, groups, pass == MatchPass.Rest && groups.Count == 1 ? groups[0] : search.Done);
        else if (fate == Fate.ClearWithAnchor) groups[0].Add(anchor);
        else
        {
            var (special, shape) = SpecialOfFallen(pass, groups);
            if (pass != MatchPass.Rest)
                foreach (var group in groups) search.Done.AddRange(group);
            GatherForSpecial(anchor, groups, isAwaited: false);
            yield return StartRoutine(MakeSpecialOfMatch(anchor, special, hitsCell: true, isSwipe: false, groups, shape, isAwaited: false));
        }
    }

    private (int Special, string Shape) SpecialOfFallen(MatchPass pass, List<List<Cell>> groups)
    {
        var isLong = groups.Exists(group => group.Count >= 4);
        if (pass == MatchPass.Rest)
        {
            if (isLong) return (SpecialType.ColourBomb, SpecialType.Line);
            return (groups.Count == 2 ? SpecialType.Wrapper : Specials.StripeOfChance(), SpecialType.Line);
        }

        if (groups.Count == 2) return SpecialOfCrossing(groups);
        if (MatchFinder.HasSquare) return (SpecialType.RocketSquare, SpecialType.Line);
        return (isLong ? SpecialType.ColourBomb : Specials.StripeOfChance(), SpecialType.Line);
    }

    private IEnumerator<Wait> ClearGroup(List<Cell> group)
    {
        Board.GhostSweets.ShowCountOfMatch(group);
        Board.HitAndQueue(group, hitsNeighbours: true);
        yield return StartRoutine(Board.ClearQueuedCells(isMatch: true));
    }
}
