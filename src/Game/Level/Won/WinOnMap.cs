using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells the map what it has to show about a won level of the road or of a season.</summary>
internal static class WinOnMap
{
    /// <param name="level">The level that was won.</param>
    /// <param name="isLast">It is the last one of the road, or of the season.</param>
    internal static FinishedLevel Of(int level, bool isLast)
    {
        var isOnRoad = UserProfile.PlayedEventName.Length == 0;
        var unlocksLevel = LatestWin.Win is { UnlocksLevel: true };
        return new FinishedLevel
        {
            Win = LatestWin.Win,
            UnlocksLevel = unlocksLevel,
            Episode = unlocksLevel && isOnRoad ? NewEpisode(level) : 0,
            ShowsLeagueList = LeagueManager.Instance.ListNews.IsDueAfterLevel,
            IsGameWon = isLast && isOnRoad,
        };
    }

    /// <summary>
    /// The episode that this win has opened; 0 if it has opened none, or the player has seen that episode before.
    /// </summary>
    private static int NewEpisode(int level)
    {
        var episodes = UserProfile.Instance.Episodes;
        var endsEpisode = episodes.All.Any(episode => episode.LastLevel == level);
        if (!endsEpisode)
            return 0;
        var opened = episodes.NumberOf(UserProfile.LastUnlockedLevel);
        var lastSeen = Settings.GetInt(EpisodeUnlock.ShownKey, 1);
        return opened > lastSeen ? opened : 0;
    }

    // ---- Editions that load the map anew after each level ----
    // There it reads these settings to know what it has to open.

    internal static void SaveEventFlag() => Settings.SetInt("IsEventClicked", 1);

    /// <summary>The player wants to go on: the window of the next level opens.</summary>
    internal static void SaveLevelOpensFlag() => Settings.SetInt("LaunchBoost", 1);
}
