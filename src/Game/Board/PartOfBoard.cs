using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The base of all classes that belong to a board. It stands inside <see cref="Board"/>, so that it can hand on what
/// the board keeps private.
/// </summary>
public partial class Board
{
    /// <summary>
    /// A rule or a thing, of which a board has one object. Its fields are its own. Its routines run on the board, and
    /// end with it. What stands here, it may do with the board directly; anything else it asks by name, such as
    /// Board.Goals.
    /// </summary>
    public abstract class PartOfBoard
    {
        protected Board Board { get; private set; } = null!;

        protected SceneObject Object => Board.Object;

        protected MatchFinder MatchFinder => Board.MatchFinder;

        protected Grid Grid => Board.Grid;

        internal void Join(Board board) => Board = board;

        protected Routine StartRoutine(IEnumerator<Wait> body) => Board.StartRoutine(body);

        protected static void Destroy(EngineObject? target, float delay = 0) => EngineObject.Destroy(target, delay);

        // ---- The level ----

        protected bool IsWon => Board.IsWon;

        protected bool IsUndecided => Board.IsUndecided;

        protected int MovesMade => Board.MovesMade;

        protected Vector2 MiddleOfBoard => new(Board.BoardCentre.X, Board.BoardCentre.Y);

        protected void GlidePiece(SceneObject? piece, Cell cell, float time, float delay = 0) =>
            Board.GlidePiece(piece, cell, time, delay);

        protected void RestoreFormerCode(Cell cell) => Board.RestoreFormerCode(cell);

        protected void ClearCell(Cell cell, SceneObject? piece, bool shrinks = true) =>
            Board.ClearCell(cell, piece, shrinks);

        protected void FreeCells(List<Cell> cells, int code) => Board.FreeCells(cells, code);

        protected void NoteChanged(Cell cell) => Board.NoteChanged(cell);

        /// <summary>A thing of several cells has left the board, which has to settle.</summary>
        protected void NoteCleared() => Board.clearedLargeThings++;

        protected static void ShuffleList<T>(List<T> list) => Chance.Shuffle(list);

        // ---- What is destroyed, and what falls ----

        /// <summary>The cell's column falls next.</summary>
        protected void NoteToFall(Cell cell) => Board.Unsettled.AddToFall(cell.Column);

        /// <summary>Matches are looked for around the cell next.</summary>
        protected void NoteToMatch(Cell cell) => Board.Unsettled.AddToMatch(cell);

        /// <summary>Cells that are hit next, as if they had been matched.</summary>
        protected void HitAndQueue(List<Cell> cells) => Board.HitAndQueue(cells);

        /// <summary>Hits the matched cells.</summary>
        protected IEnumerator<Wait> ClearQueuedCells() => Board.ClearQueuedCells();

        /// <summary>Everything falls until the board rests.</summary>
        /// <param name="finishMove">The move may end with it.</param>
        protected IEnumerator<Wait> LetPiecesFall(bool finishMove) => Board.LetPiecesFall(finishMove);

        /// <summary>Hits, then lets everything fall, as after each step of a creature.</summary>
        protected IEnumerator<Wait> Settle(bool finishMove = true)
        {
            yield return StartRoutine(ClearQueuedCells());
            yield return StartRoutine(LetPiecesFall(finishMove));
        }

        // ---- Making ----

        protected void Recolour(SceneObject piece, int colour) => Board.Recolour(piece, colour);

        protected void ExchangeColour(SceneObject piece, int colour, bool isSpare) =>
            Board.ExchangeColour(piece, colour, isSpare);

        protected void ResetPieceScale(SceneObject piece) => Board.ResetPieceScale(piece);

        protected void BecomeSweet(SceneObject piece) => Board.BecomeSweet(piece);

        /// <param name="colour">0 keeps that of the sweet.</param>
        protected IEnumerator<Wait> BecomeSpecial(Cell cell, int special, int colour = 0, bool byMove = false) =>
            Board.Specials.TurnIntoSpecial(cell, special, byMove ? SpecialOrigin.Move : SpecialOrigin.Thing, colour);

        // ---- Goals ----

        protected PendingFlights PendingFlights => Board.PendingFlights;

        // ---- What is seen and heard ----

        protected void AddPoints(int points) => Board.AddPoints(points);

        protected void StartClip(string? clip, float delay = 0, bool limit = false) =>
            Board.StartClip(clip, delay, limit);

        protected void TickOff(SceneObject? look) => Board.TickOff(look);

        protected void LeaveBurst(SceneObject piece, string part, float above) => Board.LeaveBurst(piece, part, above);
    }
}
