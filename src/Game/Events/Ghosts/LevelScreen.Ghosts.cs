namespace Pelloria.Game;

/// <summary>Shows or hides the box beside the board that counts caught ghosts.</summary>
public partial class LevelScreen
{
    public void ShowGhostBox(bool shouldEnable)
    {
        Show(GhostSweetContainer, shouldEnable);
        if (!shouldEnable && Board.Instance != null)
            Board.Instance.GhostSweets.SetCountsShown(false);
    }

    /// <summary>
    /// The tournament runs, and ghosts count in this level: on the road and in seasons only in the newest one.
    /// </summary>
    private static bool AreGhostsShown
    {
        get
        {
            if (!GhostTournamentController.Instance.IsRunning)
                return false;
            var isNewestOfRoad = UserProfile.CurrentLevel == UserProfile.LastUnlockedLevel;
            if (IsSeasonLevel)
                return isNewestOfRoad || UserProfile.CurrentLevel == UserProfile.LastUnlockedEventLevel;
            return isNewestOfRoad || UserProfile.PlayedEventName.Length > 0;
        }
    }
}
