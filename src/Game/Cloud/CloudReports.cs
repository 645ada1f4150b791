using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Keeps the player's rows in the cloud up to date. Nobody waits for the answers.</summary>
public static class CloudReports
{
    /// <summary>With so many levels left it is time to look for new ones.</summary>
    private const int FewLevels = 20;

    public static void LevelWon(WonLevel win)
    {
        if (!Constants.AWSSync || win.EventName.Length > 0) return;
        var cloud = DataBaseManager.instance;
        if (win.IsFirst || win.Score >= win.ScoreBefore) cloud.UpdateUserLevelData(win.Record);
        if (win.IsFirst && UserProfile.TotalLevels - win.Level <= FewLevels && !cloud.CheckedForRuntimeEpisodeData) cloud.LookForNewLevels();
    }

    public static void LevelUnlocked(LevelData record)
    {
        if (!Constants.AWSSync) return;
        var cloud = DataBaseManager.instance;
        cloud.UpdateUserLevelData(record);
        cloud.UpdateUserProfileData(updateLastUnlockedLevelForcefully: true);
        var condition = Settings.GetText(DataBaseManager.PendingCondition);
        if (condition.Length > 0) cloud.UpdateLevelLoadConditionsTable(condition, true);
    }

    public static void Bought(BoughtProduct purchase)
    {
        if (Constants.AWSSync) DataBaseManager.instance.InsertUserPurchaseData(purchase, null);
    }

    /// <summary>Spent coins are reported by the code that takes them, as some of it waits for the answer.</summary>
    public static void CoinsChanged(CoinChange change)
    {
        if (change.Count > 0) DataBaseManager.instance.UpdateUserProfileData();
    }
}
