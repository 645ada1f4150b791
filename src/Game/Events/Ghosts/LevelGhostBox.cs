namespace Pelloria.Game;

/// <summary>Shows or hides the box above or beside the board that counts caught ghosts.</summary>
internal static class LevelGhostBox
{
    /// <summary>A level begins: the box is shown if ghosts count in it.</summary>
    internal static void Update(LevelScreen screen)
    {
        if (AreGhostsCounted)
            Show(screen);
        else
            Hide(screen);
    }

    internal static void Show(LevelScreen screen) => screen.GhostSweetContainer.SetShown(true);

    /// <summary>Without the box, the ghosts on the board are not counted either.</summary>
    internal static void Hide(LevelScreen screen)
    {
        screen.GhostSweetContainer.SetShown(false);
        if (Board.Instance != null)
            Board.Instance.GhostCounts.SetEnabled(false);
    }

    /// <summary>
    /// The tournament runs, and ghosts count in this level: in all levels of tournaments, but on the road and in
    /// seasons only in the newest one.
    /// </summary>
    internal static bool AreGhostsCounted
    {
        get
        {
            if (!GhostTournamentController.Instance.IsRunning)
                return false;
            var isOfLevelTournament = LevelTournamentProgress.IsLevelTournament(UserProfile.PlayedEventName);
            return isOfLevelTournament || UserProfile.CurrentLevel == LevelScreen.NewestLevel;
        }
    }
}
