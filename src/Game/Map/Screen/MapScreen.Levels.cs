using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Leads from a tap on the map into a level: first to the window that shows its goals or, without a life, to the one
/// that gives lives.
/// </summary>
public partial class MapScreen
{
    /// <summary>
    /// Seconds from the tap on the play button to its effect. The tap itself shuts the input for half a second.
    /// </summary>
    private const float PlayDelay = 0.51f;

    /// <summary>
    /// Seconds that the play button waits for an open input. The end of the map's return shuts it for half a second.
    /// </summary>
    private const float LongestWait = 0.6f;

    /// <summary>
    /// Seconds in which the level's window hears no taps, if the play button has opened it: a double-click is over by
    /// then.
    /// </summary>
    private const float WindowPause = 0.1f;

    public void OnPlayButtonPressed(Button button)
    {
        if (Press(null))
            StartRoutine(nameof(ChooseNewestLevel));
    }

    public IEnumerator<Wait> ChooseNewestLevel()
    {
        yield return Wait.Seconds(PlayDelay);
        var timeLeft = LongestWait;
        while (timeLeft > 0 && !InputController.IsInputEnabled && IsOnTop)
        {
            timeLeft -= Clock.Step;
            yield return Wait.Frame;
        }

        ChooseLevel(UserProfile.LastUnlockedLevel, WindowPause);
    }

    public void OnLevelButtonPressed(int levelNumber) => ChooseLevel(levelNumber, PressPause);

    private void ChooseLevel(int levelNumber, float windowPause)
    {
        if (!InputController.IsInputEnabled)
            return;
        // The levels of a tournament are won one after the other, and none is played again.
        var isInTournament = IsEvent && !(Map != null && Map.State.IsSeason);
        if (isInTournament && levelNumber != EventLevels.LastUnlocked)
            return;
        InputController.Instance.DisableInputFor(PressPause);
        GameUIController.Instance.ActivateParticleSpawner();
        if (levelNumber == 0)
            return;
        UserProfile.SetCurrentLevel(levelNumber);
        // The map has the level itself, not the form of it that was named last.
        if (GameEditor.IsMakingLevels)
            EditedLevel.Rename("");
        if (!TreasureOnMap.TryOpenBeforeLevel() && !GiftsOnMap.TryOpenWonBox())
            OpenLevelWindow(windowPause);
    }

    /// <summary>
    /// Nothing of the tournament can be opened: the pin is on its way to the treasure or back to the first level, or
    /// the time is over.
    /// </summary>
    internal static bool IsTournamentMoving
    {
        get
        {
            if (!IsEvent)
                return false;
            var isTimeOver =
                TournamentManager.Instance.IsInTournament && LevelTournamentClock.Instance.RemainingTime <= 0;
            return isTimeOver
                || LevelTournamentManager.Instance.IsRewardOwed
                || (Map != null && Map.TournamentWalk.StartsOverFrom > 0);
        }
    }

    /// <summary>Opens the window of the current level.</summary>
    public void OpenBoostScreen() => OpenLevelWindow(PressPause);

    /// <param name="pause">Seconds in which the window hears no taps: the second click of a double-click belongs to the
    /// first.</param>
    private void OpenLevelWindow(float pause)
    {
        if (Map != null)
            Map.State.ForgetLevelWindow();
        if (!IsOnTop || IsTournamentMoving)
            return;
        var isOnRoad = Map != null && !IsEvent;
        if (isOnRoad && !UserProfile.IsOpen(UserProfile.CurrentLevel))
            UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        if (LifeController.Instance != null && LifeController.Instance.LivesCount < 1)
        {
            OpenLifeScreen(openBoostScreen: true);
            return;
        }

        InputController.Instance.DisableInputFor(pause);
        if (TournamentManager.Instance.IsInTournament)
        {
            var isFive = TournamentManager.Instance.HasFiveLevels;
            Stack.OpenScreen(isFive ? "LevelTournament_5_Boost" : "LevelTournament_10_Boost");
        }
        else
            OpenWindowOfRoadLevel();
    }

    private static void OpenWindowOfRoadLevel()
    {
        if (GameEditor.IsMakingLevels)
            EditedLevel.FollowNumber();
        if (LevelReader.ChooseSource().Document is null)
            Stack.ShowMessage("txt_moreLevelsSoon", "msg_levelInMaking", true);
        else
            Stack.OpenScreen(ScreenNames.BoostScreen);
    }
}
