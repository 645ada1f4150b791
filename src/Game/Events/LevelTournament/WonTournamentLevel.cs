namespace Pelloria.Game;

/// <summary>
/// What follows a won level of the tournament over five or ten levels. The first nine of ten show their result in a
/// window; all others lead straight back to the tournament's map.
/// </summary>
/// <param name="screen">The screen on which the level was played.</param>
internal sealed class WonTournamentLevel(LevelScreen screen)
{
    internal void ShowNextStep()
    {
        var tournament = LevelTournamentManager.Instance;
        var wonLevel = UserProfile.CurrentLevel;
        var totalLevels = tournament.CurrentTournament.TotalLevels;
        var files = tournament.Levels.Files;
        Analytics.Instance.LogLevelTournamentLevelWon(totalLevels, wonLevel, files.Set, files.Tier);

        screen.EnablePowers();
        var isLast = wonLevel >= totalLevels;
        if (tournament.CurrentTournament.HasFiveLevels || isLast)
            ReturnToMap(opensNext: wonLevel == EventLevels.LastUnlocked && !isLast);
        else
            ScreenStack.Instance.OpenScreen("LevelTournament_10_LevelComplete");
    }

    /// <param name="opensNext">The newest level has been won: the next one opens, and the pin walks there.</param>
    private void ReturnToMap(bool opensNext)
    {
        if (opensNext)
        {
            EventLevels.UnlockNext();
            UserProfile.SetCurrentLevel(EventLevels.LastUnlocked);
        }

        if (screen.Music != null)
            screen.Music.Stop();
        Darkness.StartFullyDark();
        LevelExit.ShowMap(
            new FinishedLevel
            {
                UnlocksLevel = opensNext,
                OpensLevelWindow = opensNext,
                WalksToNextLevel = opensNext,
            }
        );
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
    }
}
