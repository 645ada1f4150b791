namespace Pelloria.Game;

/// <summary>
/// Answers whether the level is won, lost or still open. A win has three stages: see <see cref="BoardOutcome"/>.
/// </summary>
public partial class Board
{
    public BoardOutcome Outcome { get; } = new();

    /// <summary>
    /// The level is won: all objectives are met, or the boss is beaten. The player sees the result once the closing
    /// sequence has run.
    /// </summary>
    public bool IsWon => Outcome.IsWon;

    /// <summary>
    /// The level is lost: moves or time ran out, or something else has ended it, such as a board without a move.
    /// </summary>
    public bool IsGameOver => Outcome.IsGameOver;

    /// <summary>The end of the level is decided; from then on it cannot be lost.</summary>
    public bool IsWinFinal => Outcome.IsWinFinal;

    /// <summary>The level is won, and its closing sequence has still to begin.</summary>
    internal bool IsJustWon => IsWon && !IsWinFinal;

    /// <summary>
    /// The id of a text that says why more moves would not help: no move can be made, or a monster has escaped.
    /// Otherwise empty.
    /// </summary>
    public string LossReason => Outcome.LossReason;

    public bool IsBeyondRescue => LossReason.Length > 0;

    /// <summary>
    /// What is on its way to a goal. A level that has run out of moves or time waits for it: it may still be won.
    /// </summary>
    public PendingFlights PendingFlights { get; } = new();

    internal bool IsUndecided => !IsGameOver && !IsWon;

    /// <summary>Called where goals may just have been met: then the level is won.</summary>
    internal void CheckForWin()
    {
        if (Goals.AreObjectivesMet())
            Outcome.Win();
    }
}
