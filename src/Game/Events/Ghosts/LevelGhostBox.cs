namespace Pelloria.Game;

/// <summary>Shows or hides the box beside the board that counts caught ghosts.</summary>
internal static class LevelGhostBox
{
    /// <summary>A level begins: the box is shown if ghosts count in it.</summary>
    internal static void Update(LevelScreen screen)
    {
        if (DoGhostsCount)
            Show(screen);
        else
            Hide(screen);
    }

    internal static void Show(LevelScreen screen)
    {
        if (screen.GhostSweetContainer != null)
            screen.GhostSweetContainer.SetActive(true);
    }

    /// <summary>Without the box, the ghosts on the board show no numbers either.</summary>
    internal static void Hide(LevelScreen screen)
    {
        if (screen.GhostSweetContainer != null)
            screen.GhostSweetContainer.SetActive(false);
        if (Board.Instance != null)
            Board.Instance.GhostCounts.Switch(false);
    }

    /// <summary>
    /// The tournament runs, and ghosts count in this level: on the road and in seasons only in the newest one, and in
    /// all levels of tournaments.
    /// </summary>
    private static bool DoGhostsCount
    {
        get
        {
            if (!GhostTournamentController.Instance.IsRunning)
                return false;
            var isNewestOfRoad = UserProfile.CurrentLevel == UserProfile.LastUnlockedLevel;
            var isNewestOfSeason = LevelScreen.IsSeasonLevel && UserProfile.CurrentLevel == EventLevels.LastUnlocked;
            var isOfLevelTournament = LevelTournamentProgress.IsLevelTournament(UserProfile.PlayedEventName);
            return isNewestOfRoad || isNewestOfSeason || isOfLevelTournament;
        }
    }
}
