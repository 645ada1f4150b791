using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Says which special a match earns, and makes it on one of its cells.</summary>
public sealed class MatchSpecials : BoardPart
{
    // ---- Which one ----

    /// <summary>A stripe points where the player has swiped.</summary>
    /// <returns>One of <see cref="SpecialType"/>.</returns>
    internal int SpecialForSwap(SweetMatch match)
    {
        if (match.IsSquare)
            return SpecialType.RocketSquare;
        if (match.HasGroupOfFive)
            return SpecialType.ColourBomb;
        if (match.IsCrossing)
            return SpecialType.Wrapper;
        return Board.SwipeAxis == VerticalSwipe ? SpecialType.StripeUp : SpecialType.StripeSide;
    }

    /// <summary>
    /// For pieces that have fallen. No swipe gives a stripe its direction, so that is drawn by chance.
    /// </summary>
    /// <inheritdoc cref="SpecialForSwap"/>
    internal static int SpecialForFall(SweetMatch match, MatchPass pass)
    {
        // In the last pass, squares earn no more than lines.
        if (match.IsSquare && pass != MatchPass.Rest)
            return SpecialType.RocketSquare;
        if (match.HasGroupOfFive)
            return SpecialType.ColourBomb;
        return match.IsCrossing ? SpecialType.Wrapper : Specials.RandomStripe();
    }

    // ---- Where ----

    /// <summary>
    /// Makes the special on the anchor. If neither a sweet nor a ghost stands there, it arises on the first plain sweet
    /// of the match instead, and the anchor is cleared in place of that sweet. <see cref="ShowGathering"/> has to be
    /// called before, if at all: it looks for the same sweet, which is a special afterwards.
    /// </summary>
    /// <param name="earned">One of <see cref="SpecialType"/>.</param>
    /// <param name="waitsForSweets">
    /// The sweets of the match are still on their way to the anchor, so the special comes a moment later.
    /// </param>
    internal IEnumerator<Wait> Make(SweetMatch match, int earned, SpecialOrigin origin, bool waitsForSweets)
    {
        var carrier = FindCellForSpecial(match);
        if (carrier is null)
        {
            match.AddAnchorToGroups();
            yield break;
        }

        // Ghosts never become colour bombs.
        var isGhostBomb = earned == SpecialType.ColourBomb && HoldsKind(match.Anchor, PieceKind.Ghost);
        var special = isGhostBomb ? SpecialType.Wrapper : earned;
        var comesLater = waitsForSweets && CanWaitOn(carrier, match);
        yield return StartRoutine(Board.Specials.TurnMatchedIntoSpecial(carrier, special, origin, comesLater));
        match.ClearAnchorInPlaceOf(carrier);
    }

    /// <summary>Shows how a match gathers in the cell where its special arises.</summary>
    /// <param name="waitsForSweets">The special arises only once the others have come.</param>
    internal void ShowGathering(SweetMatch match, bool waitsForSweets)
    {
        var carrier = FindCellForSpecial(match) ?? match.Anchor;
        List<Cell> gathered = [.. match.AllButAnchor];
        if (waitsForSweets)
            gathered.Add(match.Anchor);
        Board.GatheredSweets.GatherInCell(gathered, carrier);

        // A special that comes at once is hidden by a copy of its sweet until the others are there.
        var comesLater = waitsForSweets && CanWaitOn(carrier, match);
        if (!comesLater && HoldsKind(carrier, PieceKind.Sweet))
            GatheredSweets.CoverWithCopy(carrier);
    }

    // ---- What both have to decide alike ----

    /// <summary>Only a special on the anchor can wait for the sweets. On any other cell, it comes at once.</summary>
    private static bool CanWaitOn(Cell carrier, SweetMatch match) => carrier == match.Anchor;

    /// <summary>
    /// The cell that gets the special: the anchor if a sweet or a ghost is there, or else the first one with a plain
    /// sweet; null if there is none.
    /// </summary>
    private static Cell? FindCellForSpecial(SweetMatch match) =>
        HoldsKind(match.Anchor, PieceKind.Sweet) || HoldsKind(match.Anchor, PieceKind.Ghost)
            ? match.Anchor
            : match.AllButAnchor.FirstOrDefault(cell => HoldsKind(cell, PieceKind.Sweet));
}
