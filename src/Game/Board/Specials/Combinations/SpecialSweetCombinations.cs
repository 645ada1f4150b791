using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What a <see cref="PieceKind.SpecialSweet"/> does when it is swapped with a stripe, a wrapper, a colour bomb or
/// another of its kind. Such a sweet has no blast of its own: only a swap sets it off.
/// </summary>
public sealed class SpecialSweetCombinations : Combination
{
    /// <summary>What two such sweets take from the board.</summary>
    private static readonly KindSet SweetsAndSpecials = new(
        PieceKind.Sweet,
        PieceKind.StripeUp,
        PieceKind.StripeSide,
        PieceKind.Wrapper,
        PieceKind.ColourBomb,
        PieceKind.TimerBomb,
        PieceKind.ExtraTime,
        PieceKind.ExtraMoves,
        PieceKind.Licorice
    );

    /// <summary>Three lines beside each other, in the direction of the stripe.</summary>
    internal IEnumerator<Wait> WithStripe(Swap swap)
    {
        CountFor(OrderId.StripeWithSpecial, OrderId.Stripe);
        swap.UseUp();
        var special = swap.CellOf(PieceKind.SpecialSweet);
        var stripeCell = swap.Other(special);
        var stripe = stripeCell.Piece!;
        var lines = stripe.IsKind(PieceKind.StripeUp) ? BlastLines.ThreeColumns : BlastLines.ThreeRows;
        DefuseBoth(swap);
        MakePlain(special);
        ParticleSpawner.ParticlePool.Spawn(
            "special candy arrow power_v2",
            position: stripe.Position - 2 * Vector3.UnitZ
        );
        yield return StartRoutine(ShowEnlarged(stripe));

        Board.BlastSounds.PlayStripe(stripeCell.Piece);
        yield return StartRoutine(Blast([special, .. Board.LineBlast.Fire(stripeCell, lines)]));
        EndCombination();
    }

    /// <summary>Both are cleared like plain sweets.</summary>
    internal IEnumerator<Wait> WithWrapper(Swap swap)
    {
        CountFor(OrderId.WrapperWithSpecial, OrderId.Wrapper);
        swap.UseUp();
        var special = swap.CellOf(PieceKind.SpecialSweet);
        DefuseBoth(swap);
        MakePlain(special);
        yield return StartRoutine(Blast(swap.Cells));
        yield return StartRoutine(LetPiecesFall(finishMove: true));
    }

    /// <inheritdoc cref="WithWrapper"/>
    internal IEnumerator<Wait> WithBomb(Swap swap)
    {
        CountFor(OrderId.ColourBombWithSpecial, OrderId.ColourBomb);
        swap.UseUp();
        swap.Cells.ForEach(MakePlain);
        yield return StartRoutine(Blast(swap.Cells));
    }

    /// <summary>Takes every sweet, licorice and most specials of the board; other obstacles stay.</summary>
    internal IEnumerator<Wait> WithSpecialSweet(Swap swap)
    {
        CountFor(OrderId.SpecialWithSpecial);
        swap.UseUp();
        swap.Cells.ForEach(MakePlain);
        List<Cell> all =
        [
            .. swap.Cells,
            .. Grid.CellsWhere(cell =>
                !swap.Cells.Contains(cell)
                && cell.Piece != null
                && SweetsAndSpecials.Has(cell.Piece.Kind())
                && CellCode.IsOpenOrWired(cell.Code)
            ),
        ];
        yield return StartRoutine(Blast(all));
    }

    /// <summary>The special is a plain sweet of its colour from now on, and what collects sweets gets it.</summary>
    private void MakePlain(Cell cell)
    {
        var piece = cell.Piece!;
        piece.SetKind(PieceKind.Sweet);
        piece.Name = piece.PlainName();
        Board.SweetCounts.CountForCollectorsOnly(cell);
    }
}
