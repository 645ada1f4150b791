namespace Pelloria.Game;

/// <summary>Shows or hides the box beside the board that counts caught ghosts.</summary>
public partial class LevelScreen
{
    /// <param name="isShown">Without the box, the ghosts on the board show no numbers either.</param>
    public void ShowGhostBox(bool isShown)
    {
        Show(GhostSweetContainer, isShown);
        if (!isShown && Board.Instance != null)
            Board.Instance.GhostCounts.Switch(false);
    }

    /// <summary>
    /// The tournament runs, and ghosts count in this level: on the road and in seasons only in the newest one, and in
    /// all levels of tournaments.
    /// </summary>
    private static bool AreGhostsShown
    {
        get
        {
            if (!GhostTournamentController.Instance.IsRunning)
                return false;
            var isNewestOfRoad = UserProfile.CurrentLevel == UserProfile.LastUnlockedLevel;
            var isNewestOfSeason = IsSeasonLevel && UserProfile.CurrentLevel == EventLevels.LastUnlocked;
            var isOfLevelTournament = LevelTournamentProgress.IsLevelTournament(UserProfile.PlayedEventName);
            return isNewestOfRoad || isNewestOfSeason || isOfLevelTournament;
        }
    }
}
