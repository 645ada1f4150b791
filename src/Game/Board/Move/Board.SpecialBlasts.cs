using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What each special sweet does when it is cleared: it blasts other cells. These are cleared one after the other, and a
/// special among them blasts before the next cell is cleared. Colour bombs are in Board.ColourBombBlast.cs.
/// </summary>
public partial class Board
{
    /// <summary>Points for the special itself. What its blast clears brings more.</summary>
    private const int StripePoints = 150,
        WrapperPoints = 250,
        WrapperPlusPoints = 500;

    internal IEnumerator<Wait> BlastStripe(PieceHit hit, BlastLines lines)
    {
        Goals.Count(OrderId.Stripe);
        AddPoints(StripePoints);
        CountBlast(hit.Cell);
        Blasts.PlayStripeSound(hit.Piece);
        return HitBlasted(hit.Cell, Blasts.BlastAlong(hit.Cell, lines));
    }

    internal IEnumerator<Wait> BlastWrapper(PieceHit hit)
    {
        Goals.Count(OrderId.Wrapper);
        AddPoints(WrapperPoints);
        CountBlast(hit.Cell);
        Blasts.PlayBlastSound(isStripe: false, isGhost: false);
        var square = Blasts.BlastSquare(hit.Cell, Blasts.SmallSquare, showsBlast: true, takesMiddle: true);
        return HitBlasted(hit.Cell, square);
    }

    internal IEnumerator<Wait> BlastCross(PieceHit hit)
    {
        CountBlast(hit.Cell);
        return HitBlasted(hit.Cell, Blasts.BlastAlong(hit.Cell, BlastLines.Diagonals));
    }

    internal IEnumerator<Wait> BlastWrapperPlus(PieceHit hit)
    {
        AddPoints(WrapperPlusPoints);
        CountBlast(hit.Cell);
        Blasts.PlayStripeSound(hit.Piece);
        return HitBlasted(hit.Cell, Blasts.BlastAlong(hit.Cell, BlastLines.RowAndColumn));
    }

    /// <summary>
    /// The cells of this blast are not cleared here: they join those that <see cref="ClearQueuedCells"/> is clearing.
    /// </summary>
    internal void BlastFreeze(PieceHit hit)
    {
        const float aboveBoard = 2.57f;
        var cell = hit.Cell;
        Blasts.PlayStripeSound(hit.Piece);
        List<Cell> cells =
        [
            .. Blasts.BlastAlong(cell, BlastLines.RowAndColumn),
            .. Blasts.BlastSquare(cell, Blasts.SmallSquare, showsBlast: false, takesMiddle: true),
        ];
        Blasts.PlayWrapperSound(hit.Piece);
        var place = cell.Tile.Position - new Vector3(0, 0, aboveBoard);
        ParticleSpawner.ParticlePool.Spawn("soda_blast_boost", position: place);

        HitAndQueue(cells);
        hit.Piece.LocalScale = Vector3.One;
        ClearCell(cell, hit.Piece);
    }

    /// <summary>
    /// Takes one off the sweets of the special's colour. It was counted when it was made, and will be again when its
    /// cell is cleared.
    /// </summary>
    private void CountBlast(Cell cell)
    {
        Sweets.CountCleared(cell, increase: false);
        Sweets.CountLanded(cell);
    }

    /// <summary>
    /// Clears the cells of a blast. The special itself is the first of them, and a plain sweet by now.
    /// </summary>
    private IEnumerator<Wait> HitBlasted(Cell origin, List<Cell> cells)
    {
        foreach (var cell in cells)
        {
            // The special was hit to set it off. That must not keep it from being cleared.
            if (origin.Piece != null)
                StepHits.Forget(origin.Piece);
            yield return StartRoutine(HitPiece(cell, fromBlast: true));
            Unsettled.AddToFall(cell.Column);
        }
    }
}
