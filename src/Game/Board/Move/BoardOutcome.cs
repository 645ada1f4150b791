namespace Pelloria.Game;

/// <summary>
/// Keeps whether the level is won or lost; an open one is neither. Everybody asks the board for this, as in
/// <see cref="Board.IsWon"/>.
/// </summary>
/// <remarks>
/// A win has three stages:
/// <code>
///                                  IsWon   IsWinFinal
///     the last move still runs     yes     no
///     the closing sequence plays   yes     yes
///     the player sees the result   no      yes
/// </code>
/// </remarks>
public sealed class BoardOutcome
{
    /// <summary>The level is won, and the board still has to show it.</summary>
    internal bool IsWon { get; private set; }

    /// <summary>The level is lost, unless something that still flies to its goal wins it.</summary>
    internal bool IsGameOver { get; private set; }

    /// <summary>The closing sequence of a won level has begun. Stays until the level is left.</summary>
    internal bool IsWinFinal { get; private set; }

    /// <summary>
    /// The id of a text that says why more moves would not help the player. He can't go on then. Otherwise empty.
    /// </summary>
    internal string LossReason { get; private set; } = "";

    /// <summary>All objectives are met, or the boss is beaten.</summary>
    public void Win() => IsWon = true;

    /// <summary>From now on the level cannot be lost, and the closing sequence runs.</summary>
    public void FinalizeWin()
    {
        IsGameOver = false;
        IsWinFinal = true;
    }

    /// <summary>The level's controller has recorded the win, and opens the window that shows it.</summary>
    internal void ClearWin() => IsWon = false;

    /// <param name="reason">The id of a text, if more moves would not help.</param>
    public void Lose(string reason = "")
    {
        if (reason.Length > 0)
            LossReason = reason;
        IsGameOver = true;
    }

    /// <summary>The player had lost, and goes on after all.</summary>
    internal void ResumeAfterLoss() => IsGameOver = IsWon = IsWinFinal = false;
}
