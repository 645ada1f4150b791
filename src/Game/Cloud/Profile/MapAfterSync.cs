using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows on the map what the player has reached on another device, after a synchronisation has brought it.
/// </summary>
internal static class MapAfterSync
{
    /// <summary>Sets the player's last open level by their records, and shows on the map what has changed.</summary>
    /// <param name="hasComeFurther">The player has come further elsewhere, or a level has just opened.</param>
    /// <param name="hasBetterResults">Levels were won or played better elsewhere.</param>
    internal static void FollowLastLevel(bool hasComeFurther, bool hasBetterResults)
    {
        // A level may have been opened here while the others were compared.
        var lastRecord = LevelRecords.Road is [.., var newest] ? newest.LevelNo : 1;
        var last = Math.Min(Math.Max(UserProfile.LastUnlockedLevel, lastRecord), UserProfile.TotalLevels);
        UserProfile.SetLastUnlockedLevel(last);
        SkipOldNews(last);

        if (DeviceHandover.AwaitsFirstSync || hasComeFurther)
            ReturnToNewestLevel();
        else if (hasBetterResults)
            DrawRoad(showsPlayer: false);
    }

    /// <summary>What the player has seen on another device is not announced again here.</summary>
    private static void SkipOldNews(int lastLevel)
    {
        Settings.SetInt(EpisodeUnlock.ShownKey, UserProfile.Instance.Episodes.NumberOf(lastLevel));
        PassedFriendNews.AssumeLead();
        if (lastLevel > 1)
            PhoneSettings.MarkStoryStarted();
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
    private static void ReturnToNewestLevel()
    {
        var map = MapController.Instance;
        var isLevelRunning = LevelScreen.Instance != null && LevelScreen.Instance.IsLevelRunning;
        if (map == null || !map.Object.ActiveInTree || isLevelRunning)
            return;

        map.State.ShowNewestEpisode();
        var road = MapRoad.Instance;
        if (road != null && road.Object.ActiveInTree)
            ScrollTo(road, UserProfile.LastUnlockedLevel);
        // Plays what happens whenever a player comes back to the map, such as news of events.
        map.RestartReturn();
    }

    private static void ScrollTo(MapRoad road, int level)
    {
        // The map scrolls to the player. If that is far, the way there would be nothing but bare sky: a picture hides
        // it.
        var isFarAway = !road.Object.Require<LandCulling>().IsInMiddle(level);
        if (MapController.IsMapOnTop && isFarAway)
            GameUIController.Instance.ShowLoadingScreen(loadTime: 1, fadesIn: false);
        road.DrawBlockOf(level);
    }
}
