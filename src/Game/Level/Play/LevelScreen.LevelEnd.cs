using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sends the player on when a level has ended: to the result, or back to the map.</summary>
public partial class LevelScreen
{
    private const float WindowLoading = 0.7f, FailDelay = 0.1f, SecondSave = 1;

    /// <summary>Holds all of the level but the landscape.</summary>
    private const string SafeArea = "SafeArea";

    /// <summary>The level is won. The board goes first: its result needs nothing of it.</summary>
    public void OnLevelComplete(LevelRecord record)
    {
        HideCompanions();
        HidePanels();
        Show(TopPanel, false);
        var eventName = UserProfile.PlayedEventName;
        ResetLevel();
        // At once: the routine that saves again ends when the map hides this screen.
        Save(record, eventName);
        StartRoutine(nameof(SaveRecordAgain), record);

        var tournaments = TournamentManager.Instance;
        if (tournaments.IsInTournament)
        {
            EndTournamentLevel(tournaments.RunningEvents.Contains(TournamentType.Level_10));
            return;
        }

        var level = UserProfile.CurrentLevel;
        var hasList = LevelScoreboard.Instance.IsSwitchedOn && Internet.IsReachable && !GameEditor.IsMakingLevels && eventName.Length == 0;
        ScreenStack.Instance.OpenScreen(hasList ? "LC_Leaderboard" : ScreenNames.LevelComplete, requiresLoading: false, WindowLoading);
        if (level == 5) Analytics.Instance.EndTutorial();
        Analytics.Instance.LogLevelEnd(level);
    }

    /// <summary>What other parts have written into the record meanwhile is saved too.</summary>
    public IEnumerator<Wait> SaveRecordAgain(LevelRecord record)
    {
        var eventName = UserProfile.PlayedEventName;
        yield return Wait.Seconds(SecondSave);
        Save(record, eventName);
    }

    /// <summary>The level is lost for good: the rescue was declined, no move was left to make, or the player gave up.</summary>
    public void OnLevelFail()
    {
        if (LevelController.Instance == null) return;
        HidePanels();
        // It comes back with the next level.
        Object.Require(SafeArea).GetOrAdd<GroupAlpha>().DoFade(0, FailDelay);
        Moments.LevelLost(new StartedLevel(UserProfile.CurrentLevel, UserProfile.PlayedEventName));
        CallLater(nameof(ShowLevelFailScreen), FailDelay);
        Darkness.StayFor(FailDelay);
    }

    /// <summary>The window opens before the board goes: it copies the rows with what was left to do.</summary>
    public void ShowLevelFailScreen()
    {
        if (LevelController.Instance == null) return;
        var running = TournamentManager.Instance.RunningEvents;
        var window = IsOrdinaryLevel ? ScreenNames.LevelFail
            : running.Contains(TournamentType.Level_10) ? "LevelTournament_10_LevelFailed"
            : running.Contains(TournamentType.Level_5) ? "LevelTournament_5_LevelFailed"
            : null;
        if (window is not null) ScreenStack.Instance.OpenScreen(window, requiresLoading: false, WindowLoading);

        HideCompanions();
        var rescues = LevelController.Instance!.RescueCount;
        if (rescues >= 2 && !IsThemeLevel) NoteRescues(rescues);
        ResetLevel();
        ResetObjectiveBar();
        InputController.Instance.DisableInputFor(0.5f);
        // By now all is written that the loss changes.
        if (closesAfterLoss) DeviceScreen.Window.Close();
        closesAfterLoss = false;
    }

    private static void NoteRescues(int count)
    {
        if (UserProfile.Instance.GetLevelRecord(UserProfile.CurrentLevel, UserProfile.PlayedEventName) is not { LevelScore: 0 } record) return;
        if (UserProfile.PlayedEventName.Length == 0) UserProfile.Instance.AddToCounter(UserProfile.LevelCounter.MultipleRescue, 1);
        if (record.MaxRescueCount >= count) return;
        record.MaxRescueCount = count;
        Save(record, UserProfile.PlayedEventName);
    }

    private void HideCompanions()
    {
        Show(Girl, false);
        ShowLeagueBox(false);
    }

    private static void Save(LevelRecord record, string eventName) => UserProfile.Instance.UpdateLevelRecord(record, true, eventName);
}
