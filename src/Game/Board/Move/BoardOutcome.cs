namespace Pelloria.Game;

/// <summary>
/// Keeps whether the level is won or lost. An open level has none of the marks below. A won one gets
/// <see cref="IsWon"/> first, then <see cref="IsWinSettled"/> as well, and keeps only the latter when its result is
/// shown. Everybody asks the board for them, as in <see cref="Board.IsWon"/>.
/// </summary>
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

    /// <summary>
    /// The level's controller has recorded the win, and opens the window that shows it. <see cref="IsWinSettled"/>
    /// stays.
    /// </summary>
    internal void HandOverWin() => IsWon = false;

    /// <param name="reason">A text for the player, if there were moves left.</param>
    public void Lose(string reason = "")
    {
        if (reason.Length > 0)
            LossReason = reason;
        IsGameOver = true;
    }

    /// <summary>The player had lost, and goes on after all.</summary>
    internal void GoOn() => IsGameOver = IsWon = IsWinSettled = false;
}
