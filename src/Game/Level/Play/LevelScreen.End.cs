using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Leads from the end of a level to the window with its result. A loss takes some steps: <see cref="GiveUpLevel"/> if
/// the player has had enough, then <see cref="LoseLevel"/>, which fades the screen out, and <see cref="ShowLoss"/>.
/// </summary>
public partial class LevelScreen
{
    /// <summary>Seconds in which the screen of a lost level fades out.</summary>
    private const float FadeTime = 0.1f;

    /// <summary>Seconds from the end of a won level until its record is saved once more.</summary>
    private const float SecondSave = 1;

    /// <summary>Seconds without taps while the window of a lost level opens.</summary>
    private const float LossWindowOpening = 0.5f;

    /// <summary>Reports say that the tutorial ends with this level.</summary>
    private const int LastTutorialLevel = 5;

    /// <summary>The player has given up to close the program. It closes when the loss has been saved.</summary>
    private bool closesAfterLoss;

    // ---- Won ----

    /// <summary>The level is won: saves its record, removes the board, and opens the result.</summary>
    public void OnLevelComplete(LevelRecord record)
    {
        HideCompanions();
        HidePanels();
        Show(TopPanel, false);
        var eventName = UserProfile.PlayedEventName;
        ResetLevel();
        // Saved at once, too: the routine that saves again ends if the map hides this screen before its time.
        LevelRecords.Update(record, savesNow: true, eventName);
        StartRoutine(SaveRecordAgain(record, eventName));

        if (TimedEvents.Instance.IsInTournament)
            new WonTournamentLevel(this).LeadOn();
        else
            OpenResult(isOnRoad: eventName.Length == 0);
    }

    /// <summary>Opens the result. On the road it can have a list with the scores of others.</summary>
    private static void OpenResult(bool isOnRoad)
    {
        var level = UserProfile.CurrentLevel;
        var showsScores =
            isOnRoad && LevelScoreboard.Instance.IsSwitchedOn && Internet.IsReachable && !GameEditor.IsMakingLevels;
        var window = showsScores ? "LC_Leaderboard" : ScreenNames.LevelComplete;
        ScreenStack.Instance.OpenScreen(window);
        if (level == LastTutorialLevel)
            Analytics.Instance.EndTutorial();
        Analytics.Instance.LogLevelEnd(level);
    }

    /// <summary>Saves what other parts of the game have written into the record since the level ended.</summary>
    private static IEnumerator<Wait> SaveRecordAgain(LevelRecord record, string eventName)
    {
        yield return Wait.Seconds(SecondSave);
        LevelRecords.Update(record, savesNow: true, eventName);
    }

    // ---- Lost: GiveUpLevel, then LoseLevel, then ShowLoss ----

    /// <summary>The player has given up the level, and so has lost it.</summary>
    /// <param name="delay">Seconds until the loss is shown.</param>
    /// <param name="closesProgram">The player gave up to close the program, which ends as soon as the loss is
    /// saved.</param>
    public void GiveUpLevel(float delay, bool closesProgram = false)
    {
        closesAfterLoss = closesProgram;
        if (LevelController.Instance != null)
            LevelController.Instance.GiveUp();
        CallLater(nameof(LoseLevel), delay);
        Darkness.StayFor(delay);
    }

    /// <summary>
    /// The level is lost for good: the rescue was declined, no move was left to make, or the player gave up.
    /// </summary>
    public void LoseLevel()
    {
        if (LevelController.Instance == null)
            return;
        HidePanels();
        Object.Require(SafeArea).GetOrAdd<GroupAlpha>().DoFade(0, FadeTime);
        Moments.LevelLost(new StartedLevel(UserProfile.CurrentLevel, UserProfile.PlayedEventName));
        CallLater(nameof(ShowLoss), FadeTime);
        Darkness.StayFor(FadeTime);
    }

    /// <summary>Opens the window of a lost level, and removes the board.</summary>
    public void ShowLoss()
    {
        if (LevelController.Instance == null)
            return;
        // The window comes before ResetLevel, as it copies the rows with what was left to do.
        if (EventLevelWindows.Lost is { } window)
            ScreenStack.Instance.OpenScreen(window);
        HideCompanions();
        if (!IsSeasonLevel)
            RescueRecord.NoteLoss(LevelController.Instance.RescueCount);
        ResetLevel();
        ResetGoalBar();
        InputController.Instance.DisableInputFor(LossWindowOpening);

        // The player wanted to close the program, which had to wait until everything that the loss changes was saved.
        if (closesAfterLoss)
            DeviceScreen.Window.Close();
        closesAfterLoss = false;
    }

    /// <summary>
    /// Makes the screen visible again, which <see cref="LoseLevel"/> has faded out. Called when the screen has
    /// closed: any earlier, the pause button would be seen sliding away.
    /// </summary>
    private void EndFadeOut()
    {
        if (Object.Find(SafeArea) is { } area)
            Destroy(area.Get<GroupAlpha>());
    }

    /// <summary>The girl and the box of the league stand beside the board.</summary>
    private void HideCompanions()
    {
        Show(Girl, false);
        ShowLeagueBox(false);
    }
}
