namespace Pelloria.Game;

/// <summary>Whether the level is won or lost, and whether that is settled.</summary>
public partial class Board
{
    /// <summary>All objectives are met; the level is won once the closing sequence has run.</summary>
    public bool IsWon;

    /// <summary>Moves or time ran out with objectives open.</summary>
    public bool IsGameOver;

    /// <summary>The end of the level is decided; from then on it cannot be lost.</summary>
    public bool IsWinSettled;

    /// <summary>It was lost although there were moves left.</summary>
    public bool IsLostWithMovesLeft;

    /// <summary>What lost the level although there were moves left, as a text for the player; empty if it was the last move.</summary>
    public string LossReason { get; private set; } = "";

    private bool IsUndecided => !IsGameOver && !IsWon;

    /// <param name="reason">A text for the player, if there were moves left.</param>
    internal void Lose(string reason = "")
    {
        if (reason.Length > 0) (LossReason, IsLostWithMovesLeft) = (reason, true);
        IsGameOver = true;
    }

    /// <summary>The goals may have been met.</summary>
    internal void NoteWin()
    {
        if (Goals.AreObjectivesMet()) IsWon = true;
    }

    /// <summary>The win is recorded, and the board waits for its window.</summary>
    internal void HandOverWin() => IsWon = false;

    /// <summary>The player has been rescued.</summary>
    internal void GoOn()
    {
        IsGameOver = IsWon = IsWinSettled = false;
        ClosingSequence.Forget();
    }
}
