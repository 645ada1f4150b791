using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Ends a synchronisation, when the player's levels have been compared and the map shows them: windows open again, and
/// the cloud is asked for what depends on the player's progress.
/// </summary>
internal static class SyncEnd
{
    /// <param name="lastBefore">The last level that had a record on this device before.</param>
    internal static void Finish(int lastBefore)
    {
        TellThatItIsOver();

        // Friends whom the player has passed on another device are no news here.
        Settings.SetInt(PassedFriendNews.ToldLevelKey, UserProfile.LastUnlockedLevel);
        UpdateRoadEnd();

        // What depends on the player's progress.
        if (ShopCounts.Purchases > 0)
            CloudPurchases.Fetch();
        StarterPackController.Instance.UpdateAvailability();
        UpdateRow(lastBefore);
        EventSearch.LookForAll();
        InstalledGames.LookForPartnerGames(reportsInstalls: true);
    }

    private static void TellThatItIsOver()
    {
        DeviceHandover.EndFirstSync();
        // Each synchronisation merges one row with the player's.
        SyncState.End(needsAnother: KnownRows.Current.ToMerge.Count > 0);
        SyncSigns.Instance.ShowSuccess();
        CloudWait.Instance.End(CloudWait.Login);
    }

    /// <summary>
    /// Brings the player's row up to date. That also fetches the levels that were made for this player, so while these
    /// are on their way already, it happens only if there is news for the row.
    /// </summary>
    private static void UpdateRow(int lastBefore)
    {
        var areOwnLevelsOnTheirWay = OwnLevels.MissingCount > 0;
        var hasNews = ProfileExchange.HasGrantedCoins || lastBefore < UserProfile.LastUnlockedLevel;
        if (hasNews || !areOwnLevelsOnTheirWay)
            ProfileUpload.Update();
        else
            UserProfile.Instance.Purchases.UpdateBuyerType(tellsCloud: true);
    }

    /// <summary>
    /// Notes whether the player has won the last level of the game, which the map shows. If they have come to that
    /// level, it also gets its record.
    /// </summary>
    private static void UpdateRoadEnd()
    {
        var lastLevel = UserProfile.TotalLevels;
        if (UserProfile.LastUnlockedLevel != lastLevel)
        {
            Settings.SetInt(MapPlayButton.CompleteKey, 0);
            return;
        }

        if (LevelRecords.Find(lastLevel) is null)
            LevelRecords.Add(lastLevel);
        var isWon = LevelRecords.Find(lastLevel) is { LevelScore: > 0 };
        if (!isWon)
            return;
        Settings.SetInt(MapPlayButton.CompleteKey, lastLevel);
        RoadEnd.NoteReached(lastLevel);
    }
}
