using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Which special a match earns, and on which of its cells it arises.</summary>
public sealed partial class MatchResolver
{
    /// <summary>
    /// Makes the special on the anchor. If a special stands there already, it arises on the first plain sweet of the
    /// match instead: that sweet leaves its group, and the anchor is cleared in its place.
    /// </summary>
    /// <param name="earned">One of <see cref="SpecialType"/>, as all that the methods below return.</param>
    /// <param name="isAwaited">The sweets of the match are still on their way to the anchor, so the special comes a
    /// moment later.</param>
    internal IEnumerator<Wait> MakeSpecialOfMatch(
        Cell anchor,
        List<List<Cell>> groups,
        int earned,
        bool bySwap,
        bool isAwaited
    )
    {
        // Ghosts never become colour bombs.
        var special =
            HoldsKind(anchor, PieceKind.Ghost) && earned == SpecialType.ColourBomb ? SpecialType.Wrapper : earned;
        var carrier = CarrierOfSpecial(anchor, groups);
        if (carrier is null)
        {
            groups[0].Add(anchor);
            yield break;
        }

        var group = groups.Find(cells => cells.Contains(carrier));
        yield return StartRoutine(
            Board.Specials.TurnIntoSpecial(
                carrier,
                special,
                bySwap ? SpecialOrigin.SwapMatch : SpecialOrigin.FallMatch,
                isAwaited: isAwaited && carrier == anchor
            )
        );
        if (group is null)
            yield break;
        group.Remove(carrier);
        group.Add(anchor);
    }

    /// <summary>Gathers a match in the cell where its special arises.</summary>
    /// <param name="isAwaited">The special arises only once the others have come.</param>
    private void GatherForSpecial(Cell anchor, List<List<Cell>> groups, bool isAwaited)
    {
        var carrier = CarrierOfSpecial(anchor, groups) ?? anchor;
        List<Cell> match = [.. groups.SelectMany(group => group)];
        if (isAwaited)
            match.Add(anchor);
        Board.GatheredSweets.GatherInCell(match, carrier);
        // Otherwise the special is there at once. A copy of the sweet hides it.
        var waitsForOthers = isAwaited && carrier == anchor;
        if (!waitsForOthers && HoldsKind(carrier, PieceKind.Sweet))
            Board.GatheredSweets.CoverWithCopy(carrier);
    }

    /// <summary>The cell that gets the special; none if all of the match are specials already.</summary>
    private static Cell? CarrierOfSpecial(Cell anchor, List<List<Cell>> groups) =>
        HoldsKind(anchor, PieceKind.Sweet) || HoldsKind(anchor, PieceKind.Ghost)
            ? anchor
            : groups.SelectMany(group => group).FirstOrDefault(cell => HoldsKind(cell, PieceKind.Sweet));

    /// <summary>What two crossing lines earn.</summary>
    private static int SpecialOfCrossing(List<List<Cell>> groups) =>
        HasFiveInLine(groups) ? SpecialType.ColourBomb : SpecialType.Wrapper;

    /// <summary>What a single line or square earns after a swap. A stripe points where the player has swiped.</summary>
    private int SpecialOfGroup(List<Cell> group, Cell anchor)
    {
        if (MatchFinder.IsSquare(group, anchor))
            return SpecialType.RocketSquare;
        if (group.Count >= LineOfFive)
            return SpecialType.ColourBomb;
        return Board.SwipeAxis == VerticalSwipe ? SpecialType.StripeUp : SpecialType.StripeSide;
    }

    /// <summary>
    /// What a match of fallen pieces earns. No swipe gives a stripe its direction, so that is drawn by chance.
    /// </summary>
    private static int SpecialOfFallen(List<List<Cell>> groups, Cell anchor)
    {
        if (groups.Count == 2)
            return SpecialOfCrossing(groups);
        if (MatchFinder.IsSquare(groups[0], anchor))
            return SpecialType.RocketSquare;
        return HasFiveInLine(groups) ? SpecialType.ColourBomb : Specials.StripeOfChance();
    }

    /// <summary>The same in the last pass, where squares earn no more than lines.</summary>
    private static int SpecialOfRest(List<List<Cell>> groups)
    {
        if (HasFiveInLine(groups))
            return SpecialType.ColourBomb;
        return groups.Count == 2 ? SpecialType.Wrapper : Specials.StripeOfChance();
    }
}
