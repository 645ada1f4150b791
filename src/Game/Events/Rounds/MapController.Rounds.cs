using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// On the road, the tournament over five or ten levels is announced and has its button. If its treasure is still owed,
/// the map leads there.
/// </summary>
public partial class MapController
{
    /// <summary>With fewer seconds left, the tournament is not announced any more.</summary>
    private const float LeastTimeToAnnounce = 10;

    /// <summary>The tournament that runs has five levels, not ten.</summary>
    private static bool HasFiveLevels => TournamentManager.Instance.RunningEvents.Contains(TournamentType.Level_5);

    /// <summary>A tournament runs that the player has not been told of.</summary>
    private static bool IsLevelTournamentNew =>
        !StoredLevelTournament.IsTold
        && TournamentManager.Instance.IsLevelTournamentRunning()
        && LevelTournamentClock.Instance.RemainingTime > LeastTimeToAnnounce;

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
        if (isRunning && TournamentManager.Instance.IsLevelTournamentRunning())
            UpdateLevelTournamentButtons();
        else
            HideLevelTournamentButtons();

        var isOnRoad = !ShowsTournament && !State.IsSeason;
        if (!isOnRoad)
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
        if (TournamentManager.Instance.IsLevelTournamentRunning())
            Queue(HasFiveLevels ? "LevelTournament_5_Start" : "LevelTournament_10_Start", priority);
    }

    public void UpdateLevelTournamentButtons()
    {
        // On its own map it would lead nowhere.
        var hasButton = !ShowsTournament && LevelTournamentClock.Instance.RemainingTime > 0;
        if (hasButton)
            ShowLevelTournamentButton(TournamentManager.Instance.GetCurrentLevelTournament());
        else
            HideLevelTournamentButtons();
    }

    internal void HideLevelTournamentButtons() => ShowLevelTournamentButton(TournamentType.None);

    /// <param name="kind">The tournament whose button is shown; <see cref="TournamentType.None"/> hides both.</param>
    private void ShowLevelTournamentButton(TournamentType kind)
    {
        Show(FiveLevelButton, kind == TournamentType.Level_5);
        Show(TenLevelButton, kind == TournamentType.Level_10);
        var shown = kind switch
        {
            TournamentType.Level_5 => FiveLevelButton,
            TournamentType.Level_10 => TenLevelButton,
            _ => null,
        };
        if (shown == null)
            return;
        ShowWaitForRepeat(shown, RepeatTournamentClock.Instance.RemainingTime > 0);
        if (shown.Get<NewsBadge>() is { } badge)
            badge.LookAgain();
    }

    /// <summary>
    /// While the player waits for harder levels, the button is pale and tells when they come, not when the tournament
    /// is over.
    /// </summary>
    private static void ShowWaitForRepeat(SceneObject button, bool waits)
    {
        button.ShowPart("img-bg/img-enable", !waits);
        button.ShowPart("img-bg/tournament_rays", !waits);
        button.ShowPart("img-bg/img-disable", waits);
        var sign = button.Require("img-timer-bg/txt-EndsIn");
        sign.Require<LevelTournamentTimer>().Enabled = !waits;
        sign.Require<RepeatTournamentTimer>().Enabled = waits;
    }

    /// <summary>
    /// The player has tapped the button of a won tournament. If the harder levels are there, they open. If not, a
    /// window offers to end the wait for them.
    /// </summary>
    public void OpenRepeat()
    {
        if (RepeatTournamentClock.Instance.RemainingTime > 1)
        {
            ScreenStack.Instance.OpenScreen(HasFiveLevels ? "LevelTournament_5_Rematch" : "LevelTournament_10_Rematch");
            return;
        }

        LevelTournamentManager.Instance.StartRepeat();
        if (TournamentManager.Instance.IsLevelTournamentRunning())
            MapScreen.ShowTournamentMap();
    }

    /// <summary>The running tournament has been won to its last level.</summary>
    private static bool IsTournamentWon => IsPlayerInTournament && LevelTournamentManager.Instance.IsRewardOwed;
}
