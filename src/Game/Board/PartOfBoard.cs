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
    /// end with it. What most parts need has a short name here or in PartOfBoard.Moves.cs; anything else they ask the
    /// board for, as in Board.Goals.
    /// </summary>
    public abstract partial class PartOfBoard
    {
        protected Board Board { get; private set; } = null!;

        protected SceneObject Object => Board.Object;

        protected Grid Grid => Board.Grid;

        protected MatchFinder MatchFinder => Board.MatchFinder;

        protected PendingFlights PendingFlights => Board.PendingFlights;

        /// <summary>Called once, by the board that has made the part.</summary>
        internal void Join(Board board) => Board = board;

        /// <summary>Makes a part that nobody else asks for.</summary>
        protected T Create<T>()
            where T : PartOfBoard, new() => Board.Create<T>();

        protected Routine StartRoutine(IEnumerator<Wait> body) => Board.StartRoutine(body);

        protected static void Destroy(EngineObject? target, float delay = 0) => EngineObject.Destroy(target, delay);

        protected static void ShuffleList<T>(List<T> list) => Chance.Shuffle(list);

        // ---- The level ----

        protected bool IsWon => Board.IsWon;

        /// <summary>Neither won nor lost.</summary>
        protected bool IsUndecided => Board.IsUndecided;

        protected int MovesMade => Board.MovesMade;

        protected void AddPoints(int points) => Board.AddPoints(points);

        // ---- What is seen and heard ----

        protected Vector2 MiddleOfBoard => new(Board.BoardCentre.X, Board.BoardCentre.Y);

        /// <inheritdoc cref="Board.StartClip"/>
        protected void StartClip(string? clip, float delay = 0, bool limit = false) =>
            Board.StartClip(clip, delay, limit);

        /// <inheritdoc cref="Board.TickOff"/>
        protected void TickOff(SceneObject? look) => Board.TickOff(look);

        /// <inheritdoc cref="Board.LeaveBurst"/>
        protected void LeaveBurst(SceneObject piece, string part, float above) => Board.LeaveBurst(piece, part, above);
    }
}
