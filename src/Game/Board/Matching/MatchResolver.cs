using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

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
    internal sealed record MatchSearch(List<BlockManager> Anchors, List<BlockManager> Done);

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

    internal MatchSearch BeginMatchSearch()
    {
        foreach (var cell in affectedBlockTemp) Board.affectedBlock.AddOnce(cell);
        affectedBlockTemp.Clear();
        return new MatchSearch([.. Board.affectedBlock], []);
    }

    internal IEnumerator<Wait> MatchFallen(MatchSearch search, MatchPass pass)
    {
        foreach (var anchor in search.Anchors)
        {
            if (search.Done.Contains(anchor) || anchor._Candy == null) continue;
            var groups = MatchFinder.GetAllMatchedAdjacentCandys(anchor);
            // What slides in from a side, and what comes in after it, is still on its way: the match is found by the cells alone.
            for (var end = Stage.Current.Time + Board.BlockMoveTime; IsLanding(anchor, groups) && Stage.Current.Time < end;)
            {
                yield return Wait.Frame;
                groups = anchor._Candy == null ? [] : MatchFinder.GetAllMatchedAdjacentCandys(anchor);
            }

            if (anchor._Candy == null) continue;
            var fate = FateOf(pass, groups, anchor);
            if (fate == Fate.Wait) groups.ForEach(group => group.Clear());
            else if (fate != Fate.Clear) yield return StartRoutine(Resolve(search, pass, anchor, groups, fate));
            // Groups that wait are empty now. They come here all the same: this clears what others have queued, too.
            foreach (var group in groups) yield return StartRoutine(ClearGroup(group));
            if (fate != Fate.Wait && pass != MatchPass.Rest) search.Done.Add(anchor);
        }
    }

    private static bool IsLanding(BlockManager anchor, List<List<BlockManager>> groups) =>
        groups.Count > 0 && (IsArriving(anchor) || groups.Exists(group => group.Exists(IsArriving)));

    /// <summary>What a blast only pushes has landed before.</summary>
    private static bool IsArriving(BlockManager cell) => Tween.IsMoving(cell._Candy, except: BlastWaves.PushId);

    private static Fate FateOf(MatchPass pass, List<List<BlockManager>> groups, BlockManager anchor) => groups switch
    {
        [] => Fate.Clear,
        [var group] => FateOfGroup(pass, group.Count),
        _ => FateOfCrossing(pass, groups, Flowers.IsOn(anchor)),
    };

    /// <summary>Sizes count the cells beside the anchor: 2 is a line of three.</summary>
    private static Fate FateOfCrossing(MatchPass pass, List<List<BlockManager>> groups, bool isFlower)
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

    private IEnumerator<Wait> Resolve(MatchSearch search, MatchPass pass, BlockManager anchor, List<List<BlockManager>> groups, Fate fate)
    {
        if (HoldsKind(anchor, ObjectKind.Flower)) Board.Flowers.Ripen(anchor, groups[0], isCrossing: groups.Count == 2);
        else if (HoldsKind(anchor, ObjectKind.CookieDoll))
            Board.Flowers.MatchFallenDoll(anchor, groups, pass == MatchPass.Rest && groups.Count == 1 ? groups[0] : search.Done);
        else if (fate == Fate.ClearWithAnchor) groups[0].Add(anchor);
        else
        {
            var (power, shape) = PowerOfFallen(pass, groups);
            if (pass != MatchPass.Rest)
                foreach (var group in groups) search.Done.AddRange(group);
            GatherForSpecial(anchor, groups, isAwaited: false);
            yield return StartRoutine(AddPowerEffectToProperCandy(anchor, power, Downgrade: true, isSwipe: false, groups, shape, isFromAnim: false));
        }
    }

    private (int Power, string Shape) PowerOfFallen(MatchPass pass, List<List<BlockManager>> groups)
    {
        var isLong = groups.Exists(group => group.Count >= 4);
        if (pass == MatchPass.Rest)
        {
            if (isLong) return (PowerType.ColourBomb, PowerType.Line);
            return (groups.Count == 2 ? PowerType.Wrapper : Specials.StripeOfChance(), PowerType.Line);
        }

        if (groups.Count == 2) return PowerOfCrossing(groups);
        if (MatchFinder.HasSquare) return (PowerType.RocketSquare, PowerType.Line);
        return (isLong ? PowerType.ColourBomb : Specials.StripeOfChance(), PowerType.Line);
    }

    private IEnumerator<Wait> ClearGroup(List<BlockManager> group)
    {
        Board.GhostSweets.checkForCountAnimOnGhost(group);
        Board.addToMatchedBlock(group, checkForAdjacent: true);
        yield return StartRoutine(Board.UpdateMatchBlocks(isMatch: true));
    }
}
