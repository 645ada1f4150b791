using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Clears the cells that matches, blasts and powers have queued in <see cref="Unsettled"/>: the piece on each is hit,
/// one after the other. Whoever starts this waits for its end and then lets the board fall.
/// </summary>
public sealed class Clearing : BoardPart
{
    private BatchClearEffects BatchClearEffects => field ??= Create<BatchClearEffects>();

    /// <summary><see cref="Run"/> is at work. Whoever calls it meanwhile waits for the end.</summary>
    private bool isClearing;

    /// <param name="isMatch">The cells are one match, which players see go together. If a special among them goes off,
    /// the sweets after it leave the screen with it, and their cells are cleared after its blast.</param>
    /// <param name="isOneByOne">Pauses before each cell, as when the last specials of a won level go off.</param>
    public IEnumerator<Wait> Run(bool isMatch = false, bool isOneByOne = false)
    {
        while (isClearing)
            yield return Wait.Frame;
        isClearing = true;
        try
        {
            if (Board.Unsettled.CellsToClear.Count > 0)
                yield return StartRoutine(BatchClearEffects.Apply(Board.Unsettled.CellsToClear));
            yield return StartRoutine(HitPieces(isMatch, isOneByOne));
        }
        finally
        {
            // Also when this routine was stopped: whoever waits for isClearing would wait forever.
            Board.Unsettled.ResetCellsToClear();
            isClearing = false;
        }
    }

    private IEnumerator<Wait> HitPieces(bool isMatch, bool isOneByOne)
    {
        const float pauseBeforeEach = 0.2f;

        var cells = Board.Unsettled.CellsToClear;
        // No foreach: blasts add cells meanwhile, and these are cleared as well.
        for (var i = 0; i < cells.Count; i++)
        {
            // The player has skipped the show of a won level: nobody sees the rest.
            if (Board.ClosingSkip.IsSkipped)
            {
                Board.ClosingSequence.Abort();
                yield break;
            }

            var cell = cells[i];
            if (cell.Piece == null)
                continue;
            if (isOneByOne)
                yield return Wait.Seconds(pauseBeforeEach);
            if (isMatch && TakesTimeToClear(KindOn(cell)))
                RemoveSweets([.. cells.Skip(i + 1)]);

            yield return StartRoutine(Board.HitPiece(cell));
            QueueFall(cell);
        }
    }

    private static bool TakesTimeToClear(int kind) =>
        Trait.Special.Has(kind) || kind is PieceKind.Cross or PieceKind.Mystery;

    private void RemoveSweets(List<Cell> cells) => cells.ForEach(Board.EarlyHiddenSweets.HideEarly);
}
