using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The end of a synchronisation: the levels have been compared, and the map and all else follow what the player has
/// reached elsewhere.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>Takes the signs away, and asks for what depends on the player's progress.</summary>
    /// <param name="lastBefore">The last level that had a record on this device before.</param>
    private void FinishSync(int lastBefore)
    {
        var profile = UserProfile.Instance;
        handover.EndFirstSync();
        // One row joins with each synchronisation.
        IsSyncPending = KnownRows.Current.Joining.Count > 0;
        ShowSyncSuccess();
        EndWait(LoginWait);
        IsFirstSyncDone = true;

        // Friends whom the player has passed on another device are no news here.
        Settings.SetInt(LevelComplete.BragLevelKey, UserProfile.LastUnlockedLevel);
        NoteWhetherGameIsComplete(profile);
        if (ShopCounts.Purchases > 0)
            FetchPurchases();
        StarterPackController.Instance.UpdateAvailability();

        // UpdateProfile also downloads the player's own levels again. While they are still on their way, it is called
        // only if there is news for the row.
        var areOwnLevelsOnTheirWay = OwnLevelsToCome > 0;
        var hasNews = hasGrantedCoins || lastBefore < UserProfile.LastUnlockedLevel;
        if (hasNews || !areOwnLevelsOnTheirWay)
            UpdateProfile();
        else
            profile.Purchases.UpdateBuyerType(true);

        LookForEvents();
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

        if (profile.GetLevelRecord(lastLevel) is null)
            profile.AddLevelRecord(lastLevel);
        var isWon = profile.GetLevelRecord(lastLevel) is { LevelScore: > 0 };
        if (!isWon)
            return;
        Settings.SetInt(MapPlayButton.CompleteKey, lastLevel);
        LevelComplete.NoteEnd(lastLevel);
    }

    // ---- The map ----

    /// <summary>Makes the player's last open level, and with it the map, fit the records.</summary>
    /// <param name="hasComeFurther">The player has come further elsewhere, or a level has just opened.</param>
    /// <param name="hasBetterResults">Levels were won or played better elsewhere.</param>
    private void FollowLastLevel(bool hasComeFurther, bool hasBetterResults)
    {
        // A level may have been opened while all others were compared.
        var lastRecord = UserProfile.LevelRecords is [.., var newest] ? newest.LevelNo : 1;
        var last = Math.Min(Math.Max(UserProfile.LastUnlockedLevel, lastRecord), UserProfile.TotalLevels);
        UserProfile.SetLastUnlockedLevel(last);
        // Episodes that were opened elsewhere are not announced here.
        Settings.SetInt(EpisodeUnlock.ShownKey, UserProfile.Instance.Episodes.NumberOf(last));

        if (handover.AwaitsFirstSync || hasComeFurther)
            RefreshMap();
        else if (hasBetterResults)
            DrawRoad(showsPlayer: false);

        // Nothing in this edition of the game reads this setting.
        if (last > 1)
            Settings.SetInt("StoryStep1Completed", 1);
        // Until the next win says otherwise, the player counts as ahead of all friends.
        Settings.SetInt(LevelComplete.LeadKey, 1);
    }

    /// <summary>Draws the map's level buttons anew.</summary>
    /// <param name="showsPlayer">Also goes to where the player's newest level is.</param>
    private static void DrawRoad(bool showsPlayer)
    {
        var road = MapRoad.Instance;
        if (road != null && road.Object.ActiveInTree)
            road.RedrawButtons(showsPlayer);
    }

    /// <summary>
    /// Takes the map to the player's newest level, as if they had just come back to it. Not while a level is played.
    /// </summary>
    private static void RefreshMap()
    {
        var map = MapController.Instance;
        var isLevelRunning = LevelScreen.Instance != null && LevelScreen.Instance.IsLevelRunning;
        if (map == null || !map.Object.ActiveInTree || isLevelRunning)
            return;

        map.State.ShowNewestEpisode();
        var road = MapRoad.Instance;
        if (road != null && road.Object.ActiveInTree)
        {
            // The map scrolls to the player. On the way to another episode there would be nothing but bare sky.
            var isFarAway = !road.ShowsLandOf(UserProfile.LastUnlockedLevel);
            if (MapController.IsMapOnTop && isFarAway)
                GameUIController.Instance.ShowLoadingScreen(1, fadesIn: false);
            road.ShowBlockOf(UserProfile.LastUnlockedLevel, isForced: true, scrollsToPlayer: true);
        }

        map.RestartReturn();
        map.SaleButtons.UpdateOneTimeOffer();
    }
}
