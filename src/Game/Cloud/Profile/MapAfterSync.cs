using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows on the map what the player has reached on another device.</summary>
internal static class MapAfterSync
{
    /// <summary>Makes the player's last open level, and with it the map, fit the records.</summary>
    /// <param name="hasComeFurther">The player has come further elsewhere, or a level has just opened.</param>
    /// <param name="hasBetterResults">Levels were won or played better elsewhere.</param>
    internal static void FollowLastLevel(bool hasComeFurther, bool hasBetterResults)
    {
        // A level may have been opened while all others were compared.
        var lastRecord = LevelRecords.Road is [.., var newest] ? newest.LevelNo : 1;
        var last = Math.Min(Math.Max(UserProfile.LastUnlockedLevel, lastRecord), UserProfile.TotalLevels);
        UserProfile.SetLastUnlockedLevel(last);
        // Episodes that were opened elsewhere are not announced here.
        Settings.SetInt(EpisodeUnlock.ShownKey, UserProfile.Instance.Episodes.NumberOf(last));

        if (DeviceHandover.AwaitsFirstSync || hasComeFurther)
            ShowNewestLevel();
        else if (hasBetterResults)
            DrawRoad(showsPlayer: false);

        // Nothing in this edition of the game reads this setting.
        if (last > 1)
            Settings.SetInt("StoryStep1Completed", 1);
        // Until the next win says otherwise, the player counts as ahead of all friends.
        Settings.SetInt(PassedFriendNews.LeadKey, 1);
    }

    /// <summary>Draws the map's level buttons anew.</summary>
    /// <param name="showsPlayer">Also goes to where the player's newest level is.</param>
    internal static void DrawRoad(bool showsPlayer)
    {
        var road = MapRoad.Instance;
        if (road != null && road.Object.ActiveInTree)
            road.RedrawButtons(showsPlayer);
    }

    /// <summary>
    /// Takes the map to the player's newest level, as if they had just come back to it. Not while a level is played.
    /// </summary>
    private static void ShowNewestLevel()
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
            var isFarAway = !road.Object.Require<NearLands>().IsInMiddle(UserProfile.LastUnlockedLevel);
            if (MapController.IsMapOnTop && isFarAway)
                GameUIController.Instance.ShowLoadingScreen(1, fadesIn: false);
            road.ShowBlockOf(UserProfile.LastUnlockedLevel, isForced: true, scrollsToPlayer: true);
        }

        map.RestartReturn();
        map.SaleButtons.UpdateOneTimeOffer();
    }
}
