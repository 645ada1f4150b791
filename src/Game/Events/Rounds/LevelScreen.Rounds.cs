
namespace Pelloria.Game;

/// <summary>A won level of a tournament that has levels of its own: on to the next one, or back to its map.</summary>
public partial class LevelScreen
{
    /// <summary>A level of an event: on to its next one, or back to its map.</summary>
    private void EndTournamentLevel(bool isTen)
    {
        var progress = LevelTournamentManager.Instance;
        if (isTen && UserProfile.CurrentLevel < progress.CurrentTournament.TotalLevels)
        {
            ScreenStack.Instance.OpenScreen("LevelTournament_10_LevelComplete", requiresLoading: false, WindowLoading);
            OpenPowers();
            Report(UserProfile.CurrentLevel);
            return;
        }

        OpenPowers();
        var opensNext = UserProfile.CurrentLevel == UserProfile.LastUnlockedEventLevel && OpenNextEventLevel(progress.CurrentTournament);
        if (Music != null) Music.Stop();
        Darkness.TakeOver();
        ScreenStack.Instance.LeaveLevel(new MapReturn { UnlocksLevel = opensNext, OpensLevelWindow = opensNext, WalksOn = opensNext });
        OrientationDetector.Instance.UnlockOrientation(true);
        Report(UserProfile.CurrentLevel);

        void Report(int level)
        {
            if (isTen) Analytics.Instance.LogTenLevelEventLevel(level, progress.CurrentSet, progress.CurrentTier);
            else Analytics.Instance.LogFiveLevelEventLevel(level, progress.CurrentSet, progress.CurrentTier);
        }
    }

    /// <returns>False after the last one.</returns>
    private static bool OpenNextEventLevel(LevelTournament tournament)
    {
        var next = UserProfile.LastUnlockedEventLevel + 1;
        if (next > tournament.TotalLevels) return false;
        UserProfile.SetCurrentLevel(next);
        UserProfile.SetLastUnlockedEventLevel(next);
        return true;
    }
}
