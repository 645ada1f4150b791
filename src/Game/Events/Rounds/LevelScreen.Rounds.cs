namespace Pelloria.Game;

/// <summary>
/// What follows a won level of the tournament over five or ten levels. The first nine of ten show their result in a
/// window; all others lead straight back to the tournament's map.
/// </summary>
public partial class LevelScreen
{
    private void EndTournamentLevel(bool isTen)
    {
        var totalLevels = LevelTournamentManager.Instance.CurrentTournament.TotalLevels;
        var isLast = UserProfile.CurrentLevel >= totalLevels;
        if (isTen && !isLast)
        {
            ScreenStack.Instance.OpenScreen("LevelTournament_10_LevelComplete");
            OpenPowers();
        }
        else
        {
            OpenPowers();
            ReturnToTournamentMap(totalLevels);
        }

        ReportTournamentLevel(isTen);
    }

    private void ReturnToTournamentMap(int totalLevels)
    {
        var newest = EventLevels.LastUnlocked;
        var opensNext = UserProfile.CurrentLevel == newest && newest < totalLevels;
        if (opensNext)
        {
            EventLevels.UnlockNext();
            UserProfile.SetCurrentLevel(newest + 1);
        }

        if (Music != null)
            Music.Stop();
        Darkness.TakeOver();
        LevelExit.ShowMap(
            new MapReturn
            {
                UnlocksLevel = opensNext,
                OpensLevelWindow = opensNext,
                WalksOn = opensNext,
            }
        );
        OrientationDetector.Instance.UnlockOrientation(true);
    }

    /// <summary>Reports the level being played, which is the next one already if the map is about to open it.</summary>
    private static void ReportTournamentLevel(bool isTen)
    {
        var level = UserProfile.CurrentLevel;
        var files = LevelTournamentManager.Instance.Levels.Files;
        if (isTen)
            Analytics.Instance.LogTenLevelEventLevel(level, files.Set, files.Tier);
        else
            Analytics.Instance.LogFiveLevelEventLevel(level, files.Set, files.Tier);
    }
}
