using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Leads from a tap on the map into a level: first to the window that shows its goals or, without a life, to the one
/// that gives lives.
/// </summary>
public sealed class LevelOpener : Component
{
    private static MapController? Map => MapController.Instance;

    private static bool IsEvent => UserProfile.PlayedEventName.Length > 0;

    /// <summary>
    /// On the map of a tournament, nothing can be opened now: the player's pin is on its way to the treasure or back to
    /// the first level, or the time is over.
    /// </summary>
    internal static bool IsTournamentBusy
    {
        get
        {
            if (!IsEvent)
                return false;
            var isTimeOver = TimedEvents.Instance.IsInTournament && LevelTournamentClock.Instance.RemainingTime <= 0;
            var isPinWalkingBack = Map != null && Map.TournamentWalk.StartsOverFrom > 0;
            var isPinWalkingToTreasure = LevelTournamentManager.Instance.IsRewardOwed;
            return isTimeOver || isPinWalkingBack || isPinWalkingToTreasure;
        }
    }

    // ---- The player has chosen a level ----

    /// <summary>Makes a level the current one, and opens its window. A reward that waits comes first.</summary>
    /// <param name="level">0 does nothing: the player's records have not been read yet.</param>
    /// <param name="windowPause">Seconds in which the level's window hears no taps: the second click of a double-click
    /// belongs to the first.</param>
    public void SelectLevel(int level, float windowPause = ButtonTaps.TapTime)
    {
        if (!InputController.IsInputEnabled || level == 0 || !IsFreeToChoose(level))
            return;
        InputController.Instance.DisableInputFor(ButtonTaps.TapTime);
        UserProfile.SetCurrentLevel(level);
        // The map has the level itself, not the form of it that was named last.
        if (GameEditor.IsMakingLevels)
            EditedLevel.SetNameOnly("");

        var opensRewardFirst = TreasureOnMap.TryOpenBeforeLevel() || GiftsOnMap.TryOpenWonBox();
        if (!opensRewardFirst)
            OpenWindow(windowPause);
    }

    /// <summary>The levels of a tournament are won one after the other, and none is played again.</summary>
    private static bool IsFreeToChoose(int level)
    {
        var isInTournament = IsEvent && !LevelScreen.IsSeasonLevel;
        return !isInTournament || level == EventLevels.LastUnlocked;
    }

    // ---- The window of the current level ----

    /// <summary>Opens the window of the current level, or the one that gives lives if the player has none.</summary>
    /// <param name="inputPause">Seconds in which the window hears no taps.</param>
    public void OpenWindow(float inputPause = ButtonTaps.TapTime)
    {
        // The map need not open it by itself any more.
        if (Map != null)
            Map.State.CancelLevelWindow();
        if (!MapController.IsMapOnTop || IsTournamentBusy)
            return;
        // Before the window for lives, which leads to the current level, too.
        if (!IsEvent)
            LeaveClosedLevel();
        if (LifeController.Instance != null && LifeController.Instance.LivesCount < 1)
        {
            LifeWindows.Open(leadsToLevel: true);
            return;
        }

        InputController.Instance.DisableInputFor(inputPause);
        if (TimedEvents.Instance.IsInTournament)
            OpenWindowOfTournamentLevel();
        else
            OpenRegularWindow();
    }

    /// <summary>If the current level is still closed, the newest one takes its place.</summary>
    private static void LeaveClosedLevel()
    {
        if (!UserProfile.IsOpen(UserProfile.CurrentLevel))
            UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
    }

    private static void OpenWindowOfTournamentLevel()
    {
        const string ofFive = "LevelTournament_5_Boost",
            ofTen = "LevelTournament_10_Boost";
        ScreenStack.Instance.OpenScreen(TimedEvents.Instance.HasFiveLevels ? ofFive : ofTen);
    }

    /// <summary>For levels of the road and of seasons.</summary>
    private static void OpenRegularWindow()
    {
        if (GameEditor.IsMakingLevels)
            EditedLevel.FollowCurrentLevel();
        if (LevelSource.ForCurrentLevel().Document is null)
            ScreenStack.Instance.ShowMessage("txt_moreLevelsSoon", "msg_levelInMaking");
        else
            ScreenStack.Instance.OpenScreen(ScreenNames.BoostScreen);
    }
}
