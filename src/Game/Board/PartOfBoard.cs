using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What every part of the board may do without naming it. Anything else it asks by name.</summary>
public partial class GamePlay
{
    /// <summary>
    /// Something that a board has one of. Its fields are its own; its routines run on the board, and end with it.
    /// </summary>
    public abstract class PartOfBoard
    {
        protected GamePlay Board { get; private set; } = null!;

        protected SceneObject Object => Board.Object;

        protected MatchFinder MatchFinder => Board.MatchFinder;

        protected Grid Grid => Board.Grid;

        internal void Join(GamePlay board) => Board = board;

        protected Routine StartRoutine(IEnumerator<Wait> body) => Board.StartRoutine(body);

        protected static void Destroy(EngineObject? target, float delay = 0) => EngineObject.Destroy(target, delay);

        // ---- The level ----

        protected bool gameComplete => Board.gameComplete;

        protected bool IsUndecided => Board.IsUndecided;

        protected int MovesMade => Board.MovesMade;

        protected Vector2 MiddleOfBoard => new(Board.BoardCentre.X, Board.BoardCentre.Y);

        protected void SetObjectInBlock(SceneObject? candy, BlockManager cell, float time, float delay = 0) => Board.SetObjectInBlock(candy, cell, time, delay);

        protected void SetBlockType(BlockManager cell) => Board.SetBlockType(cell);

        protected void ClearCell(BlockManager cell, SceneObject? candy, bool shrinks = true) => Board.ClearCell(cell, candy, shrinks);

        protected void FreeCells(List<BlockManager> cells, int code) => Board.FreeCells(cells, code);

        protected void NoteChanged(BlockManager cell) => Board.NoteChanged(cell);

        /// <summary>A thing of several cells has left the board, which has to settle.</summary>
        protected void NoteCleared() => Board.clearedLargeObjects++;

        protected static void ShuffleGenericList<T>(List<T> list) => Chance.Shuffle(list);

        // ---- What is destroyed, and what falls ----

        /// <summary>Columns that fall next.</summary>
        protected List<int> affectedColumns => Board.affectedColumns;

        /// <summary>Cells around which matches are looked for next.</summary>
        protected List<BlockManager> affectedBlockTemp => Board.affectedBlockTemp;

        /// <summary>Cells that are hit next, as if they had been matched.</summary>
        protected void addToMatchedBlock(List<BlockManager> cells) => Board.addToMatchedBlock(cells);

        /// <summary>Hits the matched cells.</summary>
        protected IEnumerator<Wait> UpdateMatchBlocks() => Board.UpdateMatchBlocks();

        /// <summary>Everything falls until the board rests.</summary>
        /// <param name="finishMove">The move may end with it.</param>
        protected IEnumerator<Wait> CheckAllAffectedColumns(bool finishMove) => Board.CheckAllAffectedColumns(finishMove);

        /// <summary>Hits, then lets everything fall, as after each step of a creature.</summary>
        protected IEnumerator<Wait> Settle(bool finishMove = true)
        {
            yield return StartRoutine(UpdateMatchBlocks());
            yield return StartRoutine(CheckAllAffectedColumns(finishMove));
        }

        // ---- Making ----

        protected void Recolour(SceneObject candy, int colour) => Board.Recolour(candy, colour);

        protected void changeCandyColor(SceneObject candy, int colour, bool forGarbage) => Board.changeCandyColor(candy, colour, forGarbage);

        protected void setCandyScale(SceneObject candy) => Board.setCandyScale(candy);

        protected void BecomeSweet(SceneObject candy) => Board.BecomeSweet(candy);

        /// <param name="colour">0 keeps that of the sweet.</param>
        protected IEnumerator<Wait> BecomeSpecial(BlockManager cell, int power, int colour = 0, bool byMove = false) =>
            Board.Specials.AddPowerEffectToCandy(cell, power, generatedByMove: byMove, candyNo: colour);

        // ---- Goals ----

        protected InTheAir InTheAir => Board.InTheAir;

        // ---- What is seen and heard ----

        protected void AddPoints(int points) => Board.AddPoints(points);

        protected void AddPoints(int points, BlockManager cell) => Board.AddPoints(points, cell);

        protected void StartClip(string? clip, float delay = 0, bool limit = false) => Board.StartClip(clip, delay, limit);

        protected void TickOff(SceneObject? look) => Board.TickOff(look);

        protected void LeaveBurst(SceneObject candy, string part, float above) => Board.LeaveBurst(candy, part, above);
    }
}
