
namespace Pelloria.Game;

/// <summary>A won level of a tournament that has levels of its own: on to the next one, or back to its map.</summary>
public partial class GamePlayUI
{
    /// <summary>A level of an event: on to its next one, or back to its map.</summary>
    private void EndTournamentLevel(bool isTen)
    {
        var progress = LevelTournamentManager.Instance;
        if (isTen && UserProfile.CurrentLevel < progress.CurrentTournamentDetails.totalLevels)
        {
            StackManager.instance.SpawnUIScreen("LevelTournament_10_LevelComplete", doRequireLoading: false, WindowLoading);
            isPowerInUse = false;
            Report(UserProfile.CurrentLevel);
            return;
        }

        isPowerInUse = false;
        var opensNext = UserProfile.CurrentLevel == UserProfile.Theme_LastUnlokedLevel && OpenNextEventLevel(progress);
        if (gameplayBG != null) gameplayBG.Stop();
        Darkness.TakeOver();
        StackManager.instance.LeaveLevel(new MapReturn { UnlocksLevel = opensNext, OpensLevelWindow = opensNext, WalksOn = opensNext });
        OrientationDetector.instance.UnlockOrientation(true);
        Report(UserProfile.CurrentLevel);

        void Report(int level)
        {
            if (isTen) Analytics.Instance.Level_10_Event_Level_End(level, progress.currentPartId, progress.currentSlotId);
            else Analytics.Instance.Level_5_Event_Level_End(level, progress.currentPartId, progress.currentSlotId);
        }
    }

    /// <returns>False after the last one.</returns>
    private static bool OpenNextEventLevel(LevelTournamentManager progress)
    {
        if (progress.CurrentLevelProgress >= progress.CurrentTournamentDetails.totalLevels) return false;
        progress.CurrentLevelProgress++;
        UserProfile.SetCurrentLevel(progress.CurrentLevelProgress);
        UserProfile.SetThemeLastUnlokedLevel(progress.CurrentLevelProgress);
        return true;
    }
}
