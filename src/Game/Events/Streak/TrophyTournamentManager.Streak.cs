using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's wins in a row. <see cref="GetWins"/> has them as soon as a level ends. <see cref="ShownWins"/> follows
/// when the event's window on the map has shown the change.
/// </summary>
public sealed partial class TrophyTournamentManager
{
    /// <summary>The wins in a row that the map has shown last.</summary>
    public int ShownWins { get; private set; }

    /// <summary>The wins in a row have been lost, and the map still has to tell it.</summary>
    public bool IsLossUntold { get; private set; }

    private readonly StreakCounter counter = new();

    /// <summary>Wins in a row, at most five.</summary>
    public int GetWins() => WinStreak.Read().Wins;

    /// <summary>The last level that has counted; 0 without a win.</summary>
    public int LastCountedLevel => WinStreak.Read().LastLevel;

    // ---- A level ends ----

    public static void LevelWon(WonLevel win)
    {
        if (CountsThisLevel)
            Instance.CountWin(win.Level);
    }

    public static void LevelLost(StartedLevel lost)
    {
        if (CountsThisLevel)
            Instance.CountLoss(lost.Level);
    }

    /// <summary>The level that ends is one of the road, and the player has heard of the event.</summary>
    private static bool CountsThisLevel =>
        !TimedEvents.Instance.IsInTournament && !LevelScreen.IsSeasonLevel && StreakIntroduction.IsKnownToPlayer;

    internal void CountWin(int level)
    {
        // Not CanWinCrowns: with the very last level of the road won, it says no already, but that win counts.
        if (IsOpen)
            counter.CountWin(level);
    }

    internal void CountLoss(int level)
    {
        if (IsOpen && counter.CountLoss(level))
            LoseStreak();
    }

    /// <summary>
    /// A lost level has taken the wins in a row. If the map has not shown any of them yet, the player misses nothing
    /// and is told nothing.
    /// </summary>
    internal void LoseStreak()
    {
        IsLossUntold = ShownWins > 0;
        WinStreak.Delete();
    }

    /// <summary>
    /// The game was closed during a new level, which counts as lost. The map tells it, as after any other loss.
    /// </summary>
    private void EndAbandonedStreak()
    {
        var isLost = WinStreak.StartedLevel >= UserProfile.LastUnlockedLevel;
        ShownWins = GetWins();
        if (isLost)
            LoseStreak();
        else
            IsLossUntold = false;
        WinStreak.StartedLevel = null;
    }

    // ---- What the map shows ----

    /// <summary>The map shows this many wins from now on.</summary>
    internal void NoteShown(int wins) => ShownWins = wins;

    /// <summary>The map tells of the loss.</summary>
    internal void NoteLossTold() => IsLossUntold = false;

    /// <summary>
    /// Writes into a level's record how many wins the player had in a row, for the cloud's statistics.
    /// </summary>
    internal void WriteWinsInto(LevelRecord record) =>
        (record.StreakEventOn, record.WinsInRow) = TrophyClock.Instance.RemainingTime > 0 ? (1, GetWins()) : (0, 0);
}
