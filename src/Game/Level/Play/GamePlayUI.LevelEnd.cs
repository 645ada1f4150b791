using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sends the player on when a level has ended: to the result, or back to the map.</summary>
public partial class GamePlayUI
{
    private const float WindowLoading = 0.7f, FailDelay = 0.1f, SecondSave = 1;

    /// <summary>Holds all of the level but the landscape.</summary>
    private const string SafeArea = "SafeArea";

    /// <summary>The level is won. The board goes first: its result needs nothing of it.</summary>
    public void OnLevelComplete(LevelData levData)
    {
        HideCompanions();
        HidePanels();
        Show(TopPanel, false);
        var eventName = UserProfile.RunningEvent;
        ResetLevel();
        WonWindow.levData = levData;
        // At once: the routine that saves again ends when the map hides this screen.
        Save(levData, eventName);
        StartRoutine(nameof(UpdateLevelDataXML), levData);

        var tournaments = TournamentManager.Instance;
        if (tournaments.IsTournamentLevelRunning)
        {
            EndTournamentLevel(tournaments.CurrentActiveTournaments.Contains(TournamentTypes.Level_10));
            return;
        }

        var level = UserProfile.CurrentLevel;
        var hasList = LeaderBoardManager_LC.Instance.isLeaderboardEneabled && Internet.IsReachable && !GameEditor.withCreator && eventName.Length == 0;
        StackManager.instance.SpawnUIScreen(hasList ? "LC_Leaderboard" : ScreenNames.LevelComplete, doRequireLoading: false, WindowLoading);
        if (level == 5) Analytics.Instance.EndTutorial();
        Analytics.Instance.LogLevelEnd(level);
    }

    /// <summary>What other parts have written into the record meanwhile is saved too.</summary>
    public IEnumerator<Wait> UpdateLevelDataXML(LevelData levData)
    {
        var eventName = UserProfile.RunningEvent;
        yield return Wait.Seconds(SecondSave);
        Save(levData, eventName);
    }

    /// <summary>The level is lost for good: the rescue was declined, no move was left to make, or the player gave up.</summary>
    public void OnLevelFail()
    {
        if (GameProcess.instance == null) return;
        HidePanels();
        // It comes back with the next level.
        Object.Require(SafeArea).GetOrAdd<GroupAlpha>().DoFade(0, FailDelay);
        Moments.LevelLost(new StartedLevel(UserProfile.CurrentLevel, UserProfile.RunningEvent));
        CallLater(nameof(ShowLevelFailScreen), FailDelay);
        Darkness.StayFor(FailDelay);
    }

    /// <summary>The window opens before the board goes: it copies the rows with what was left to do.</summary>
    public void ShowLevelFailScreen()
    {
        if (GameProcess.instance == null) return;
        var running = TournamentManager.Instance.CurrentActiveTournaments;
        var window = IsOrdinaryLevel ? ScreenNames.LevelFail
            : running.Contains(TournamentTypes.Level_10) ? "LevelTournament_10_LevelFailed"
            : running.Contains(TournamentTypes.Level_5) ? "LevelTournament_5_LevelFailed"
            : null;
        if (window is not null) StackManager.instance.SpawnUIScreen(window, doRequireLoading: false, WindowLoading);

        HideCompanions();
        var level = GameProcess.instance!;
        if (level.isRescueUsedCount >= 2 && !IsMapSpecial) NoteRescues(level.isRescueUsedCount);
        level.isRescueUsedCount = 0;
        level.isRescueUsed = false;
        ResetLevel();
        HideTopPanel();
        InputController.instance.DisableInputForDelay(0.5f);
        // By now all is written that the loss changes.
        if (closesAfterLoss) DeviceScreen.Close?.Invoke();
        closesAfterLoss = false;
    }

    private static void NoteRescues(int count)
    {
        if (UserProfile.instance.GetLevelData(UserProfile.CurrentLevel, UserProfile.RunningEvent) is not { LevelScore: 0 } record) return;
        if (UserProfile.RunningEvent.Length == 0) UserProfile.instance.UpdateLevelField(UserProfile.UpdatedLevelDataField.MultipalRescue, 1);
        if (record.MaxRescueCount >= count) return;
        record.MaxRescueCount = count;
        Save(record, UserProfile.RunningEvent);
    }

    private void HideCompanions()
    {
        Show(GirlCharacter, false);
        SetLeagueProgressContainerStatus(false);
    }

    private static void Save(LevelData record, string eventName) => UserProfile.instance.UpdateLevelData(record, true, eventName);
}
