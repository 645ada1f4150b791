namespace Pelloria.Game;

/// <summary>The ghosts beside a level.</summary>
public partial class LevelScreen
{
    public void ShowGhostBox(bool shouldEnable)
    {
        Show(GhostSweetContainer, shouldEnable);
        if (!shouldEnable && Board.Instance != null) Board.Instance!.GhostSweets.ShowCounts(false);
    }

    private static bool AreGhostsShown
    {
        get
        {
            if (!GhostTournamentController.Instance.IsRunning) return false;
            var level = UserProfile.CurrentLevel;
            return IsThemeLevel
                ? level == UserProfile.LastUnlockedLevel || level == UserProfile.LastUnlockedEventLevel
                : UserProfile.PlayedEventName.Length > 0 || level == UserProfile.LastUnlockedLevel;
        }
    }
}
