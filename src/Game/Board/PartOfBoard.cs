using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The base of all classes that belong to a board: a rule or a thing, of which a board has one object. Its fields are
/// its own. Its routines run on the board, and end with it. What most parts need has a short name here; anything else
/// they ask the board for, as in Board.Goals.
/// </summary>
/// <remarks>
/// Written boards and sample levels find a field by its name alone, whichever part it belongs to. That is why many
/// fields name their thing once more, such as honeyJarNeeds in <see cref="HoneyJars"/>.
///
/// After any change the board has to settle: whoever makes it notes what must fall or match, and then waits for
/// <see cref="Settle"/> or <see cref="LetPiecesFall"/>.
/// </remarks>
public abstract class PartOfBoard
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

    protected int MovesMade => Board.MoveCounter.Made;

    protected void AddPoints(int points) => Board.AddPoints(points);

    // ---- What is seen and heard ----

    protected Vector2 MiddleOfBoard => new(Board.BoardCentre.X, Board.BoardCentre.Y);

    /// <inheritdoc cref="Board.StartClip"/>
    protected void StartClip(string? clip, float delay = 0, bool limit = false) => Board.StartClip(clip, delay, limit);

    /// <inheritdoc cref="Board.TickOff"/>
    protected void TickOff(SceneObject? look) => Board.TickOff(look);

    /// <inheritdoc cref="Board.LeaveBurst"/>
    protected void LeaveBurst(SceneObject piece, string part, float above) => Board.LeaveBurst(piece, part, above);

    // ---- Pieces ----

    /// <inheritdoc cref="PieceLook.ExchangeColour"/>
    protected void Recolour(SceneObject piece, int colour) => Board.PieceLook.ExchangeColour(piece, colour);

    /// <inheritdoc cref="PieceLook.SetPieceColour"/>
    protected void SetColour(SceneObject piece, int colour) => Board.PieceLook.SetPieceColour(piece, colour);

    /// <inheritdoc cref="PieceLook.ResetScale"/>
    protected void ResetPieceScale(SceneObject piece) => Board.PieceLook.ResetScale(piece);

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

    protected IEnumerator<Wait> ClearQueuedCells() => Board.Clearing.Run();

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
