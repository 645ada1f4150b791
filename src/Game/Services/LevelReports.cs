namespace Pelloria.Game;

/// <summary>Tells analytics and the history of attempts how levels and coins go.</summary>
public static class LevelReports
{
    public static void LevelStarted(StartedLevel start)
    {
        if (start.EventName.Length > 0) return;
        if (start.Level == 1) Analytics.Instance.BeginTutorial();
        Analytics.Instance.LogLevelStart(start.Level);
        LeaderBoardManager_LC.Instance.GetLevelDetailsOnlevelStart(start.Level);
    }

    public static void LevelWon(WonLevel win)
    {
        if (win.IsFirst) GameProcess.instance!.AnalyticalDataUpdate(true);
    }

    public static void LevelLost(StartedLevel level) => GameProcess.instance!.AnalyticalDataUpdate(false);

    public static void CoinsChanged(CoinChange change)
    {
        if (change.GoldType == UserProfile.FreeGoldType) Analytics.Instance.LogVirtualCurrencyEarn(VirtualCurrency.Coin, change.Count);
    }
}
