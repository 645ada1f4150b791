using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The base of all classes that belong to a board: a rule or a thing, of which a board has one object. Its fields are
/// its own. Its routines run on the board, and end with it. What nearly all parts need has a short name here; anything
/// else they ask the board for, as in Board.Goals.
/// </summary>
/// <remarks>
/// After any change the board has to settle: whoever makes it notes what must fall or match, and then waits for
/// <see cref="Settle"/> or <see cref="LetPiecesFall"/>.
/// </remarks>
public abstract class BoardPart
{
    protected Board Board { get; private set; } = null!;

    protected SceneObject Object => Board.Object;

    protected Grid Grid => Board.Grid;

    protected PendingFlights PendingFlights => Board.PendingFlights;

    /// <summary>Called once, by the board that has made the part.</summary>
    internal void AttachTo(Board board) => Board = board;

    /// <summary>Makes a part that nobody else asks for.</summary>
    protected T Create<T>()
        where T : BoardPart, new() => Board.Create<T>();

    protected Routine StartRoutine(IEnumerator<Wait> body) => Board.StartRoutine(body);

    protected static void Destroy(EngineObject? target, float delay = 0) => EngineObject.Destroy(target, delay);

    protected static void ShuffleList<T>(List<T> list) => Chance.Shuffle(list);

    // ---- The level ----

    protected bool IsWon => Board.IsWon;

    /// <summary>Neither won nor lost.</summary>
    protected bool IsUndecided => Board.IsUndecided;

    /// <summary>A power is armed or at work, or the level is won.</summary>
    protected static bool ArePowersDisabled => LevelScreen.Instance != null && LevelScreen.Instance.ArePowersDisabled;

    protected int MovesMade => Board.MoveCounter.Made;

    protected void AddPoints(int points) => Board.AddPoints(points);

    // ---- What is seen and heard ----

    /// <inheritdoc cref="Board.PlaySound"/>
    protected void PlaySound(string? clip, float delay = 0, bool oncePerStep = false) =>
        Board.PlaySound(clip, delay, oncePerStep);

    // ---- Pieces ----

    /// <inheritdoc cref="PieceLook.ExchangeColour"/>
    protected void Recolour(SceneObject piece, int colour) => Board.PieceLook.ExchangeColour(piece, colour);

    /// <inheritdoc cref="PieceLook.ResetScale"/>
    protected void ResetPieceScale(SceneObject piece) => Board.PieceLook.ResetScale(piece);

    /// <param name="colour">0 keeps that of the sweet.</param>
    protected IEnumerator<Wait> TurnIntoSpecial(Cell cell, int special, int colour = 0, bool byMove = false) =>
        Board.Specials.TurnIntoSpecial(
            cell,
            special,
            byMove ? SpecialOrigin.PlayerAction : SpecialOrigin.Thing,
            colour
        );

    // ---- Cells ----

    /// <inheritdoc cref="Board.ClearCell"/>
    protected void ClearCell(Cell cell, SceneObject? piece, bool shrinks = true) =>
        Board.ClearCell(cell, piece, shrinks);

    // ---- What has to settle ----

    /// <summary>The cell's column falls next.</summary>
    protected void QueueFall(Cell cell) => Board.Unsettled.AddToFall(cell.Column);

    /// <summary>Matches are looked for around the cell next.</summary>
    protected void QueueMatchCheck(Cell cell) => Board.Unsettled.AddToMatch(cell);

    /// <summary>The cell's column falls next, and matches are looked for around the cell.</summary>
    protected void MarkChanged(Cell cell) => Board.MarkChanged(cell);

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
