namespace Pelloria.Game;

/// <summary>
/// Counts the player's wins in a row as levels of the road end. The event has to run, and the player to know of it.
/// </summary>
internal sealed class StreakCounter
{
    private readonly FullStreak fullStreak = new();

    private static int LastCountedLevel => WinStreak.Read().LastLevel;

    private static bool IsNew(int level) => level >= UserProfile.LastUnlockedLevel;

    /// <summary>
    /// A level that has brought a win counts no more: neither another win nor a loss changes the row.
    /// </summary>
    private static bool CanChangeWins(int level) => IsNew(level) && level > LastCountedLevel;

    public void CountWin(int level)
    {
        // The first win counts even if the level was started before the event.
        var isFirstWin = IsNew(level) && !WinStreak.IsStored;
        var wasStartedInEvent = WinStreak.StartedLevel == level;
        if (!isFirstWin && !wasStartedInEvent)
            return;

        WinStreak.StartedLevel = null;
        if (isFirstWin)
            new WinStreak(1, level).Store();
        else if (CanChangeWins(level))
            AddWin(level);
    }

    private void AddWin(int level)
    {
        var wins = WinStreak.Read().Wins;
        fullStreak.CountWin(hasAllCrowns: wins >= WinStreak.GoldWins);
        new WinStreak(Math.Min(wins + 1, WinStreak.GoldWins), level).Store();
    }

    /// <returns>Whether the wins in a row are lost. Only losing a new level ends them.</returns>
    public bool CountLoss(int level)
    {
        if (!WinStreak.IsStored)
            return false;
        WinStreak.StartedLevel = null;
        fullStreak.CountLoss();
        return CanChangeWins(level);
    }
}
