using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps the player's rows in the cloud up to date: <see cref="GameEvents"/> tells it what has happened in the game.
/// Nobody waits for the answers.
/// </summary>
public static class CloudReports
{
    /// <summary>With this many levels left, or fewer, it is time to look for new ones.</summary>
    private const int FewLevels = 20;

    public static void OnLevelWon(WonLevel win)
    {
        if (!GameSwitches.IsCloudEnabled || win.EventName.Length > 0)
            return;
        var isAsGoodAsBefore = win.Score >= win.ScoreBefore;
        if (win.IsFirst || isAsGoodAsBefore)
            LevelUpload.Update(win.Record);

        var areFewLevelsLeft = UserProfile.TotalLevels - win.Level <= FewLevels;
        if (win.IsFirst && areFewLevelsLeft && !NewEpisodes.HasCloudAnswered)
            NewEpisodes.CheckWhenOnline();
    }

    public static void OnLevelUnlocked(LevelRecord record)
    {
        if (!GameSwitches.IsCloudEnabled)
            return;
        LevelUpload.Update(record);
        ProfileUpload.Update(opensNextLevel: true);
        // Some levels change for players who meet a condition, and the makers count those players.
        var metCondition = Settings.GetText(LevelConditionCounts.PendingKey);
        if (metCondition.Length > 0)
            LevelConditionCounts.CountAsMovedOn(metCondition);
    }

    public static void OnBought(BoughtProduct purchase)
    {
        if (GameSwitches.IsCloudEnabled)
            PurchaseUpload.Insert(purchase);
    }

    /// <summary>
    /// Reports coins that have come. Spent ones go along with the next report, unless <see cref="Wallet.Spend"/> is
    /// told to send one at once.
    /// </summary>
    public static void OnCoinsChanged(CoinChange change)
    {
        // Also if the cloud is switched off: then this only notes that the row is out of date.
        var haveCome = change.Count > 0;
        if (haveCome)
            ProfileUpload.Update();
    }
}
