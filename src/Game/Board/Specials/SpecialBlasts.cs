using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What each special sweet does when it is cleared: it blasts other cells. These are cleared one after the other, and a
/// special among them blasts before the next cell is cleared. Rocket squares, colour bombs and freeze blasts have
/// classes of their own: <see cref="RocketSquares"/>, <see cref="ColourBombBlast"/> and <see cref="FreezeBlast"/>.
/// </summary>
public sealed class SpecialBlasts : BoardPart
{
    /// <summary>Points for the special itself. What its blast clears brings more.</summary>
    // Adapt ExpectedPoints, too. Stars follow: "LevelWorkshop --tune" finds them anew.
    private const int StripePoints = 150,
        WrapperPoints = 250,
        WrapperPlusPoints = 500;

    internal IEnumerator<Wait> BlastStripe(PieceHit hit, BlastLines lines)
    {
        Board.Goals.CountCollected(OrderId.Stripe);
        AddPoints(StripePoints);
        Board.BlastSounds.PlayStripe(hit.Piece);
        return ClearBlasted(hit.Cell, Board.LineBlast.Fire(hit.Cell, lines));
    }

    internal IEnumerator<Wait> BlastWrapper(PieceHit hit)
    {
        Board.Goals.CountCollected(OrderId.Wrapper);
        AddPoints(WrapperPoints);
        Board.BlastSounds.PlaySquare(isGhost: false);
        // ExpectedPoints.PointsOfWrapper goes by this size.
        return ClearBlasted(hit.Cell, Board.SquareBlast.Fire(hit.Cell, SquareBlast.Small));
    }

    /// <summary>No order asks for crosses, and they bring no points of their own.</summary>
    internal IEnumerator<Wait> BlastCross(PieceHit hit)
    {
        return ClearBlasted(hit.Cell, Board.LineBlast.Fire(hit.Cell, BlastLines.Diagonals));
    }

    /// <summary>No order asks for wrapper-pluses.</summary>
    internal IEnumerator<Wait> BlastWrapperPlus(PieceHit hit)
    {
        AddPoints(WrapperPlusPoints);
        Board.BlastSounds.PlayStripe(hit.Piece);
        return ClearBlasted(hit.Cell, Board.LineBlast.Fire(hit.Cell, BlastLines.RowAndColumn));
    }

    /// <summary>
    /// Clears the cells of a blast. The special itself is the first of them, and a plain sweet by now.
    /// </summary>
    private IEnumerator<Wait> ClearBlasted(Cell origin, List<Cell> cells)
    {
        foreach (var cell in cells)
        {
            // The special was hit to set it off. That must not keep it from being cleared.
            if (origin.Piece != null)
                Board.StepHits.Remove(origin.Piece);
            yield return StartRoutine(Board.HitPiece(cell, fromSingleSpecial: true));
            QueueFall(cell);
        }
    }
}
