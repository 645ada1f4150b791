using Pelloria.Engine;

namespace Pelloria.Game;

public partial class Board
{
    /// <summary>
    /// How parts of the board change what lies on it. After any change the board has to settle: whoever makes it notes
    /// what must fall or match, and then waits for <see cref="Settle"/> or <see cref="LetPiecesFall"/>.
    /// </summary>
    public abstract partial class PartOfBoard
    {
        // ---- Pieces ----

        /// <inheritdoc cref="Board.Recolour"/>
        protected void Recolour(SceneObject piece, int colour) => Board.Recolour(piece, colour);

        /// <inheritdoc cref="Board.ExchangeColour"/>
        protected void ExchangeColour(SceneObject piece, int colour, bool isSpare) =>
            Board.ExchangeColour(piece, colour, isSpare);

        /// <inheritdoc cref="Board.ResetPieceScale"/>
        protected void ResetPieceScale(SceneObject piece) => Board.ResetPieceScale(piece);

        /// <inheritdoc cref="Board.BecomeSweet"/>
        protected void BecomeSweet(SceneObject piece) => Board.BecomeSweet(piece);

        /// <param name="colour">0 keeps that of the sweet.</param>
        protected IEnumerator<Wait> BecomeSpecial(Cell cell, int special, int colour = 0, bool byMove = false) =>
            Board.Specials.TurnIntoSpecial(cell, special, byMove ? SpecialOrigin.Move : SpecialOrigin.Thing, colour);

        /// <inheritdoc cref="PieceMotion.Glide"/>
        protected void GlidePiece(SceneObject? piece, Cell cell, float time, float delay = 0) =>
            Board.PieceMotion.Glide(piece, cell, time, delay);

        // ---- Cells ----

        /// <inheritdoc cref="Board.ClearCell"/>
        protected void ClearCell(Cell cell, SceneObject? piece, bool shrinks = true) =>
            Board.ClearCell(cell, piece, shrinks);

        /// <inheritdoc cref="Board.FreeCells"/>
        protected void FreeCells(List<Cell> cells, int code) => Board.FreeCells(cells, code);

        /// <inheritdoc cref="Board.RestoreFormerCode"/>
        protected void RestoreFormerCode(Cell cell) => Board.RestoreFormerCode(cell);

        // ---- What has to settle ----

        /// <summary>The cell's column falls next.</summary>
        protected void NoteToFall(Cell cell) => Board.Unsettled.AddToFall(cell.Column);

        /// <summary>Matches are looked for around the cell next.</summary>
        protected void NoteToMatch(Cell cell) => Board.Unsettled.AddToMatch(cell);

        /// <summary>Both of the above.</summary>
        protected void NoteChanged(Cell cell) => Board.NoteChanged(cell);

        /// <summary>A thing of several cells has left the board, which has to settle.</summary>
        protected void NoteCleared() => Board.FreedThings.NoteLeft();

        /// <summary>Hits the cells. What stands on them is cleared with <see cref="ClearQueuedCells"/>.</summary>
        protected void HitAndQueue(List<Cell> cells) => Board.HitAndQueue(cells);

        protected IEnumerator<Wait> ClearQueuedCells() => Board.ClearQueuedCells();

        /// <summary>Everything falls until the board rests.</summary>
        /// <param name="finishMove">The move may end with it.</param>
        protected IEnumerator<Wait> LetPiecesFall(bool finishMove) => Board.LetPiecesFall(finishMove);

        /// <summary>Clears what was hit, then lets everything fall, as after each step of a creature.</summary>
        protected IEnumerator<Wait> Settle(bool finishMove = true)
        {
            yield return StartRoutine(ClearQueuedCells());
            yield return StartRoutine(LetPiecesFall(finishMove));
        }
    }
}
