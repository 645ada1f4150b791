using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Ends a synchronisation, when the player's levels have been compared and the map shows them: the player may go on,
/// and the cloud is asked for what depends on their progress.
/// </summary>
internal static class SyncCompletion
{
    /// <param name="lastLevelBefore">The last level that had a record on this device before.</param>
    internal static void Finish(int lastLevelBefore)
    {
        // Levels that were mended are only fetched if the player has not passed them, which nobody knew until now.
        if (DeviceHandover.AwaitsFirstSync)
            LevelFixes.CheckForUpdates();
        DeviceHandover.EndFirstSync();
        // Each synchronisation merges one row with the player's: others wait for the next.
        SyncState.End(needsAnother: KnownRows.Current.ToMerge.Count > 0);
        SyncSigns.Instance.ShowSuccess();
        CurrentLogin.EndWaitForProgress();

        // Friends whom the player has passed on another device are no news here.
        Settings.SetInt(PassedFriendNews.AnnouncedLevelKey, UserProfile.LastUnlockedLevel);
        RoadEnd.UpdateAfterSync();

        FollowProgress(hasComeFurther: lastLevelBefore < UserProfile.LastUnlockedLevel);
    }

    /// <summary>
    /// Asks the cloud for what depends on the player's progress, and tells it how far they have come.
    /// </summary>
    private static void FollowProgress(bool hasComeFurther)
    {
        if (ShopCounts.Purchases > 0)
            CloudPurchases.Fetch();
        StarterPackController.Instance.UpdateAvailability();
        UpdateRow(hasNews: hasComeFurther || GrantedCoins.AreUnreported);
        EventSearch.SearchAll();
        InstalledGames.DetectPartnerGames(reportsInstalls: true);
    }

    private static void UpdateRow(bool hasNews)
    {
        // An update of the row also fetches levels that were made for this player, and reports what they have paid.
        var areOwnLevelsOnTheirWay = OwnLevels.MissingCount > 0;
        if (hasNews || !areOwnLevelsOnTheirWay)
            ProfileUpload.Update();
        else
            PayingPlayerUpload.SendIfPaying();
    }
}
