namespace Pelloria.Game;

/// <summary>Counts a lost try in the player's record of the level, on disk and in the cloud.</summary>
internal static class LostAttempt
{
    /// <summary>
    /// Counts the try, unless the level has been won before, and saves the record. Windows call this as they open, for
    /// the player may close the game now.
    /// </summary>
    internal static void Count()
    {
        var record = LevelRecords.Find(UserProfile.CurrentLevel, UserProfile.PlayedEventName);
        if (record is null)
            return;
        record.LevelType = LevelScreen.Instance!.LevelForm;
        // The records tell how many tries, and which coins, a player had before the first win.
        var hasNeverWon = record.LevelScore < 1;
        if (hasNeverWon)
        {
            record.LevelRetry++;
            record.CoinBalance = Wallet.Balance;
        }

        LevelRecords.Update(record, UserProfile.PlayedEventName);
        Upload(record);
    }

    /// <summary>The cloud has rows for the levels of the road alone.</summary>
    private static void Upload(LevelRecord record)
    {
        var isOnRoad = MapController.Instance != null && UserProfile.PlayedEventName.Length == 0;
        if (!isOnRoad || !GameSwitches.IsCloudEnabled || !Internet.IsReachable)
            return;
        LevelUpload.Update(record);
        if (ShopCounts.Purchases > 0)
            ProfileUpload.Update();
    }
}
