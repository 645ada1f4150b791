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
        EndWait(LoginWait, false);
        IsFirstSyncDone = true;
        Settings.SetInt(LevelComplete.BragLevelKey, UserProfile.LastUnlockedLevel);
        NoteEndOfGame(profile);
        if (UserProfile.GetPurchaseCount() > 0)
            FetchPurchases();
        StarterPackController.Instance.UpdateAvailability();
        // UpdateProfile also downloads the player's own levels again. While they are still on their way, it is called
        // only if there is news for the row.
        var areOwnLevelsOnTheirWay = OwnLevelsToCome > 0;
        var hasNews = hasGrantedCoins || lastBefore < UserProfile.LastUnlockedLevel;
        if (hasNews || !areOwnLevelsOnTheirWay)
            UpdateProfile();
        else
            profile.UpdatePayingUserType(true);
        LookForEvents();
        profile.NoteInstalledGames(true);
    }

    /// <summary>Notes whether the player has won the last level of the game, which the map shows.</summary>
    private static void NoteEndOfGame(UserProfile profile)
    {
        var total = UserProfile.TotalLevels;
        if (UserProfile.LastUnlockedLevel != total)
        {
            Settings.SetInt(MapScreen.CompleteKey, 0);
            return;
        }

        if (profile.GetLevelRecord(total, "") is null)
            profile.AddLevelRecord(total, "");
        if (profile.GetLevelRecord(total, "") is not { LevelScore: > 0 })
            return;
        Settings.SetInt(MapScreen.CompleteKey, total);
        LevelComplete.NoteEnd(total);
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
        var episode = UserProfile.Instance.GetEpisodeNumber(last, "");
        Settings.SetInt(EpisodeUnlock.ShownKey, episode);
        if (handover.AwaitsFirstSync || hasComeFurther)
            RefreshMap();
        else if (hasBetterResults)
            DrawRoad(showsPlayer: false);
        if (last > 1)
            Settings.SetInt("StoryStep1Completed", 1);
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
        if (
            map == null
            || !map.Object.ActiveInTree
            || (LevelScreen.Instance != null && LevelScreen.Instance.IsLevelRunning)
        )
            return;
        map.State.ShowNewestEpisode();
        var road = MapRoad.Instance;
        if (road != null && road.Object.ActiveInTree)
        {
            // The way to another land would lead over bare sky.
            if (MapController.IsMapOnTop && !road.ShowsEpisodeOf(UserProfile.LastUnlockedLevel))
                GameUIController.Instance.ShowLoadingScreen(1, fadesIn: false);
            road.ShowBlockOf(UserProfile.LastUnlockedLevel, isForced: true, scrollsToPlayer: true);
        }

        map.StartRoutine(nameof(MapController.RunReturn));
        map.UpdateSaleButton();
    }

    // ---- Treasures, which each land of the map pays when its last level is won ----

    /// <summary>
    /// The number of the first land that has not been won, by the records of this device. It is worked out from the
    /// level's number, as a new device may not know the last lands yet.
    /// </summary>
    private static int FirstOpenLand =>
        UserProfile.LevelRecords is [.., var last]
            ? (last.LevelScore > 0 ? last.LevelNo : last.LevelNo - 1) / UserProfile.LevelsPerEpisode + 1
            : 1;

    /// <summary>Lands that were won on another device pay no treasure here.</summary>
    /// <param name="firstOpenBefore">The first land that had not been won before this device learned of those
    /// results.</param>
    private static void MarkTreasuresOfOthers(int firstOpenBefore)
    {
        for (var land = firstOpenBefore; land < FirstOpenLand; land++)
            Settings.SetInt(EpisodeRewards.TakenKey(land), 1);
    }
}
