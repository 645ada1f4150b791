namespace Pelloria.Game;

/// <summary>Whether the level is won or lost, and whether that is settled.</summary>
public partial class GamePlay
{
    /// <summary>All objectives are met; the level is won once the closing sequence has run.</summary>
    public bool gameComplete;

    /// <summary>Moves or time ran out with objectives open.</summary>
    public bool gameOver;

    /// <summary>The end of the level is decided; from then on it cannot be lost.</summary>
    public bool askedOnce;

    /// <summary>It was lost although there were moves left.</summary>
    public bool noMatchCase;

    /// <summary>What lost the level although there were moves left, as a text for the player; empty if it was the last move.</summary>
    public string LossReason { get; private set; } = "";

    private bool IsUndecided => !gameOver && !gameComplete;

    /// <param name="reason">A text for the player, if there were moves left.</param>
    internal void Lose(string reason = "")
    {
        if (reason.Length > 0) (LossReason, noMatchCase) = (reason, true);
        gameOver = true;
    }

    /// <summary>The goals may have been met.</summary>
    internal void NoteWin()
    {
        if (Goals.AreObjectivesMet()) gameComplete = true;
    }

    /// <summary>The win is recorded, and the board waits for its window.</summary>
    internal void HandOverWin() => gameComplete = false;

    /// <summary>The player has been rescued.</summary>
    internal void GoOn()
    {
        gameOver = gameComplete = askedOnce = false;
        ClosingSequence.Forget();
    }
}
