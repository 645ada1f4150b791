namespace Pelloria.Game;

/// <summary>Shows or hides the box beside the board that counts caught ghosts.</summary>
public partial class LevelScreen
{
    /// <param name="isShown">Without the box, the ghosts on the board show no numbers either.</param>
    public void ShowGhostBox(bool isShown)
    {
        Show(GhostSweetContainer, isShown);
        if (!isShown && Board.Instance != null)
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
            if (UserProfile.CurrentLevel == UserProfile.LastUnlockedLevel)
                return true;
            return IsSeasonLevel
                ? UserProfile.CurrentLevel == UserProfile.LastUnlockedEventLevel
                : UserProfile.PlayedEventName.Length > 0;
        }
    }
}
