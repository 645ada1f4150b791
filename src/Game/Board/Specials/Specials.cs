using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Turns the object on a cell into a special sweet, such as a stripe or a colour bomb. <see cref="SpecialRule"/> has
/// the table of them, <see cref="SpecialBlasts"/> says what they do.
/// </summary>
public sealed class Specials : BoardPart
{
    /// <summary>In place of a colour: the object keeps its own.</summary>
    private const int SameColour = 0;

    /// <summary>
    /// Turns the object on a cell into a special, at once. Kinds that can never be one stay what they are, though they
    /// take the colour.
    /// </summary>
    /// <param name="special">One of <see cref="SpecialType"/>.</param>
    /// <param name="origin">For matches there is <see cref="TurnMatchedIntoSpecial"/>.</param>
    /// <param name="colour">Of the special, or <see cref="SameColour"/>.</param>
    internal IEnumerator<Wait> TurnIntoSpecial(
        Cell? cell,
        int special,
        SpecialOrigin origin = SpecialOrigin.Thing,
        int colour = SameColour
    )
    {
        if (cell is null || cell.Piece == null)
            yield break;
        var piece = cell.Piece;
        if (colour != SameColour)
            Recolour(piece, colour);
        ResetPieceScale(piece);
        if (Trait.NeverSpecial.Has(piece.Kind()))
            yield break;

        SweetBadge.Remove(piece);
        Board.SpecialLooks.RemoveOldParts(piece);
        Make(special, cell, piece, origin);
    }

    /// <summary>
    /// Turns one of the sweets of a match into the special that the match earns. It counts and hits its cell like the
    /// others, but it stays.
    /// </summary>
    /// <param name="origin">By a swap or by a fall.</param>
    /// <param name="waitsForSweets">The others are still on their way to the cell. The special comes when they are
    /// there.</param>
    internal IEnumerator<Wait> TurnMatchedIntoSpecial(Cell cell, int special, SpecialOrigin origin, bool waitsForSweets)
    {
        if (cell.Piece == null)
            yield break;
        var piece = cell.Piece;
        CollectMatchedSweet(cell);
        ResetPieceScale(piece);
        if (Trait.NeverSpecial.Has(piece.Kind()))
            yield break;

        SweetBadge.Remove(piece);
        HitMatchedCell(cell, origin);
        Board.SpecialLooks.RemoveOldParts(piece);
        if (waitsForSweets)
            yield return Wait.Seconds(GatheringFlight.TimeInFullSize);
        if (piece != null)
            Make(special, cell, piece, origin);
    }

    private void Make(int special, Cell cell, SceneObject piece, SpecialOrigin origin)
    {
        if (SpecialRule.All.TryGetValue(special, out var rule))
            Board.SpecialCreation.Make(rule, new NewSpecial(cell, piece, origin));
    }

    private void CollectMatchedSweet(Cell cell)
    {
        Board.SweetCounts.CountCleared(cell);
        // A copy may have set out for a jar, and the sweet is hidden then.
        if (HoldsKind(cell, PieceKind.Sweet))
            ShowPicture(cell.Piece!);
        Board.SweetRows.CountWithoutFlight(cell);
    }

    /// <summary>The object stays, but its cover and the cells beside it are hit by the match.</summary>
    private void HitMatchedCell(Cell cell, SpecialOrigin origin)
    {
        Board.BlastTrail.Clear();
        Board.HitCell(cell, origin == SpecialOrigin.SwapMatch ? HitCause.SwapMatch : HitCause.Match);
    }

    /// <summary>The object swells for a moment, to show that it has become something else.</summary>
    internal static void Swell(SceneObject piece) =>
        Tween.PunchScale(piece, new TweenArgs { Scale = new Vector3(0.45f, 0.45f, 0), Time = 0.35f });

    /// <summary>One of the two stripes by chance, for those that no swipe gives a direction.</summary>
    internal static int RandomStripe() => Chance.Range(SpecialType.StripeUp, SpecialType.StripeSide + 1);
}
