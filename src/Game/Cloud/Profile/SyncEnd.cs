using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The end of a synchronisation: the levels have been compared, and the map and all else follow what the player has
/// reached elsewhere.
/// </summary>
internal static class SyncEnd
{
    /// <summary>Takes the signs away, and asks for what depends on the player's progress.</summary>
    /// <param name="lastBefore">The last level that had a record on this device before.</param>
    internal static void Finish(int lastBefore)
    {
        var profile = UserProfile.Instance;
        DeviceHandover.EndFirstSync();
        // One row joins with each synchronisation.
        SyncState.End(needsAnother: KnownRows.Current.ToMerge.Count > 0);
        SyncSigns.Instance.ShowSuccess();
        CloudWait.Instance.End(CloudWait.Login);

        // Friends whom the player has passed on another device are no news here.
        Settings.SetInt(PassedFriendNews.ToldLevelKey, UserProfile.LastUnlockedLevel);
        NoteWhetherGameIsComplete(profile);
        if (ShopCounts.Purchases > 0)
            CloudPurchases.Fetch();
        StarterPackController.Instance.UpdateAvailability();

        // ProfileUpload also downloads the player's own levels again. While they are still on their way, it is called
        // only if there is news for the row.
        var areOwnLevelsOnTheirWay = OwnLevels.ToCome > 0;
        var hasNews = ProfileExchange.HasGrantedCoins || lastBefore < UserProfile.LastUnlockedLevel;
        if (hasNews || !areOwnLevelsOnTheirWay)
            ProfileUpload.Update();
        else
            profile.Purchases.UpdateBuyerType(true);

        EventSearch.LookForAll();
        InstalledGames.LookForPartnerGames(reportsInstalls: true);
    }

    /// <summary>Notes whether the player has won the last level of the game, which the map shows.</summary>
    private static void NoteWhetherGameIsComplete(UserProfile profile)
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
