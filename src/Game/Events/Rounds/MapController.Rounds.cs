namespace Pelloria.Game;

/// <summary>
/// On the road, the tournament over five or ten levels is announced and has its button. If its treasure is still owed,
/// the map leads there.
/// </summary>
public partial class MapController
{
    /// <summary>With fewer seconds left, the tournament is not announced any more.</summary>
    private const float LeastTournamentTime = 10;

    private static IReadOnlyList<TournamentType> RunningEvents => TournamentManager.Instance.RunningEvents;

    /// <summary>A tournament runs that the player has not been told of.</summary>
    private static bool IsLevelTournamentNew =>
        !StoredLevelTournament.IsTold
        && TournamentManager.Instance.GetLevelTournamentName().Length > 0
        && LevelTournamentClock.Instance.RemainingTime > LeastTournamentTime;

    private static News RoundsTreasure =>
        new(_ => LevelTournamentManager.Instance.IsRewardOwed, map => map.LeadToOwedReward());

    private static News RoundsStart =>
        new(_ => IsLevelTournamentNew, _ => QueueLevelTournamentStart(PopupPriority.RuntimeCondition));

    private void ListenToRounds(bool listens)
    {
        if (listens)
            LevelTournamentManager.OnRunningChanged += OnLevelTournamentChanged;
        else
            LevelTournamentManager.OnRunningChanged -= OnLevelTournamentChanged;
    }

    public void OnLevelTournamentChanged(TournamentType kind, bool isRunning)
    {
        if (isRunning && TournamentManager.Instance.GetLevelTournamentName().Length > 0)
            UpdateLevelTournamentButtons();
        else
            ShowLevelTournamentButtons(five: false, ten: false);
        if (ShowsTournament || State.IsTheme)
            return;
        if (isRunning && !IsReturning && LevelTournamentManager.Instance.IsRewardOwed)
            LeadToOwedReward();
        else if (IsLevelTournamentNew)
            QueueLevelTournamentStart(PopupPriority.LevelTournament);
    }

    /// <summary>
    /// The game was closed before the last level's reward: the tournament's map still leads to it, also after its time.
    /// </summary>
    private void LeadToOwedReward()
    {
        GameUIController.Instance.ShowLoadingScreen(MapScreen.EnterEventLoading, false);
        LevelTournamentManager.Instance.EnterTournament();
        RestartReturn();
    }

    private static void QueueLevelTournamentStart(PopupPriority priority)
    {
        InputController.Instance.DisableInputFor(1);
        if (RunningEvents.Contains(TournamentType.Level_5))
            Queue("LevelTournament_5_Start", priority);
        else if (RunningEvents.Contains(TournamentType.Level_10))
            Queue("LevelTournament_10_Start", priority);
    }

    public void UpdateLevelTournamentButtons()
    {
        // On its own map it would lead nowhere.
        var isRunning = !ShowsTournament && RunningEvents.Count > 0 && LevelTournamentClock.Instance.RemainingTime > 0;
        var isFive = isRunning && RunningEvents.Contains(TournamentType.Level_5);
        ShowLevelTournamentButtons(isFive, isRunning && !isFive && RunningEvents.Contains(TournamentType.Level_10));
    }

    internal void ShowLevelTournamentButtons(bool five, bool ten)
    {
        Show(FiveLevelButton, five);
        Show(TenLevelButton, ten);
        if (!five && !ten)
            return;
        if ((five ? FiveLevelButton : TenLevelButton) is not { } shown)
            return;
        var waits = RepeatTournamentClock.Instance.RemainingTime > 0;
        shown.ShowPart("img-bg/img-enable", !waits);
        shown.ShowPart("img-bg/tournament_rays", !waits);
        shown.ShowPart("img-bg/img-disable", waits);
        // While the player waits for harder levels, the button tells when they come, not when the tournament is over.
        var sign = shown.Require("img-timer-bg/txt-EndsIn");
        sign.Require<LevelTournamentTimer>().Enabled = !waits;
        sign.Require<RepeatTournamentTimer>().Enabled = waits;
        if (shown.Get<NewsBadge>() is { } badge)
            badge.LookAgain();
    }

    /// <summary>
    /// The player has tapped the button of a won tournament. A window offers to end the wait for the harder levels; if
    /// it is over, they open.
    /// </summary>
    public void OpenRepeat()
    {
        if (RepeatTournamentClock.Instance.RemainingTime > 1)
        {
            ScreenStack.Instance.OpenScreen(
                RunningEvents.Contains(TournamentType.Level_5)
                    ? "LevelTournament_5_Rematch"
                    : "LevelTournament_10_Rematch"
            );
            return;
        }

        LevelTournamentManager.Instance.StartRepeat();
        if (TournamentManager.Instance.IsLevelTournamentRunning())
            MapScreen.ShowTournamentMap();
    }

    /// <summary>The running tournament has been won to its last level.</summary>
    private static bool IsTournamentWon => IsTournament && LevelTournamentManager.Instance.IsRewardOwed;
}
