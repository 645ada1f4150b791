namespace Pelloria.Game;

/// <summary>Whether the level is won or lost. Only the methods here change it; the board answers for it, as <see cref="Board.IsWon"/>.</summary>
public sealed class BoardOutcome
{
    internal bool IsWon { get; private set; }

    internal bool IsGameOver { get; private set; }

    internal bool IsWinSettled { get; private set; }

    internal string LossReason { get; private set; } = "";

    /// <summary>All objectives are met.</summary>
    public void Win() => IsWon = true;

    /// <summary>From now on the level cannot be lost, and the closing sequence runs.</summary>
    public void SettleWin()
    {
        IsGameOver = false;
        IsWinSettled = true;
    }

    /// <summary>The win is recorded, and the board waits for its window.</summary>
    internal void HandOverWin() => IsWon = false;

    /// <param name="reason">A text for the player, if there were moves left.</param>
    public void Lose(string reason = "")
    {
        if (reason.Length > 0) LossReason = reason;
        IsGameOver = true;
    }

    /// <summary>The player has been rescued.</summary>
    internal void GoOn() => IsGameOver = IsWon = IsWinSettled = false;
}
