namespace Pelloria.Game;

/// <summary>
/// Reports to analytics which levels the player begins and which free coins they get, and writes down how each attempt
/// at the newest level has ended. <see cref="GameEvents"/> calls these methods.
/// </summary>
public static class LevelReports
{
    /// <summary>Levels of events are not reported.</summary>
    public static void OnLevelStarted(StartedLevel start)
    {
        if (start.EventName.Length > 0)
            return;
        if (start.Level == 1)
            Analytics.Instance.LogTutorialStart();
        Analytics.Instance.LogLevelStart(start.Level);
    }

    public static void OnLevelWon(WonLevel win)
    {
        // The last level of the road stays the newest one, however often it is won.
        if (win.IsFirst)
            AttemptSummary.AddIfNewest(isWon: true);
    }

    public static void OnLevelLost(StartedLevel level) => AttemptSummary.AddIfNewest(isWon: false);

    public static void OnCoinsChanged(CoinChange change)
    {
        if (change.Source == CoinSource.Free)
            Analytics.Instance.LogCoinsEarned(change.Count);
    }
}
