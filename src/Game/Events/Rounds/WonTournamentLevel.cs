namespace Pelloria.Game;

/// <summary>
/// What follows a won level of the tournament over five or ten levels. The first nine of ten show their result in a
/// window; all others lead straight back to the tournament's map.
/// </summary>
/// <param name="screen">The screen on which the level was played.</param>
/// <param name="isTen">The tournament has ten levels, not five.</param>
internal sealed class WonTournamentLevel(LevelScreen screen, bool isTen)
{
    internal void LeadOn()
    {
        var totalLevels = LevelTournamentManager.Instance.CurrentTournament.TotalLevels;
        var isLast = UserProfile.CurrentLevel >= totalLevels;
        if (isTen && !isLast)
        {
            ScreenStack.Instance.OpenScreen("LevelTournament_10_LevelComplete");
            screen.OpenPowers();
        }
        else
        {
            screen.OpenPowers();
            ReturnToMap(totalLevels);
        }

        // Comes last, as ReturnToMap may have made the next level the current one.
        Report();
    }

    private void ReturnToMap(int totalLevels)
    {
        var newest = EventLevels.LastUnlocked;
        var opensNext = UserProfile.CurrentLevel == newest && newest < totalLevels;
        if (opensNext)
        {
            EventLevels.UnlockNext();
            UserProfile.SetCurrentLevel(newest + 1);
        }

        if (screen.Music != null)
            screen.Music.Stop();
        Darkness.TakeOver();
        LevelExit.ShowMap(
            new MapReturn
            {
                UnlocksLevel = opensNext,
                OpensLevelWindow = opensNext,
                WalksOn = opensNext,
            }
        );
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
    }

    /// <summary>
    /// Reports the current level: the next one if the map is about to open it, otherwise the one just won.
    /// </summary>
    private void Report()
    {
        var level = UserProfile.CurrentLevel;
        var files = LevelTournamentManager.Instance.Levels.Files;
        Analytics.Instance.LogLevelTournamentWin(isTen ? 10 : 5, level, files.Set, files.Tier);
    }
}
