namespace Pelloria.Game;

/// <summary>The tournament over levels of its own is announced on the road, and its treasure is led to.</summary>
public partial class EpisodeScreenManager
{
    private const float LeastTournamentTime = 10;

    private static List<TournamentTypes> ActiveTournaments => TournamentManager.Instance.CurrentActiveTournaments;

    private static bool AreRoundsNew => !LevelTournamentManager.IsTold
        && TournamentManager.Instance.GetCurrentRunningLevelTournamentName().Length > 0 && LevelTournamentTimer.Instance.RemainingTime > LeastTournamentTime;

    private static News RoundsTreasure => new(_ => LevelTournamentManager.Instance.IsRewardOwed, map => map.LeadToOwedReward());

    private static News RoundsStart => new(_ => AreRoundsNew, _ => TellRounds(PopupPriority.RuntimeCondition));

    private void ListenToRounds(bool listens)
    {
        if (listens) LevelTournamentManager.OnTournamentStartEvent += LevelTournamentManager_OnTournamentStartEvent;
        else LevelTournamentManager.OnTournamentStartEvent -= LevelTournamentManager_OnTournamentStartEvent;
    }

    public void LevelTournamentManager_OnTournamentStartEvent(TournamentTypes arg1, bool status)
    {
        if (status && TournamentManager.Instance.GetCurrentRunningLevelTournamentName().Length > 0) checkLevelTournamentStatus();
        else ShowRoundsButtons(five: false, ten: false);
        if (isEventLevel || EpisodeData._isSpecialEpisode) return;
        if (status && !isNormalFlowRunning && LevelTournamentManager.Instance.IsRewardOwed) LeadToOwedReward();
        else if (AreRoundsNew) TellRounds(PopupPriority.LevelTournament);
    }

    /// <summary>The game was closed before the last level's reward: the tournament's map still leads to it, also after its time.</summary>
    private void LeadToOwedReward()
    {
        GameUIController.instance.ShowLoadingScreen(EpisodeScreen.EnterEventLoading, false);
        LevelTournamentManager.Instance.StartTournamentLevels();
        RestartReturn();
    }

    private static void TellRounds(PopupPriority priority)
    {
        InputController.instance.DisableInputForDelay(1);
        if (ActiveTournaments.Contains(TournamentTypes.Level_5)) Queue("LevelTournament_5_Start", priority);
        else if (ActiveTournaments.Contains(TournamentTypes.Level_10)) Queue("LevelTournament_10_Start", priority);
    }

    public void checkLevelTournamentStatus()
    {
        // On its own map it would lead nowhere.
        var isRunning = !isEventLevel && ActiveTournaments.Count > 0 && LevelTournamentTimer.Instance.RemainingTime > 0;
        var isFive = isRunning && ActiveTournaments.Contains(TournamentTypes.Level_5);
        ShowRoundsButtons(isFive, isRunning && !isFive && ActiveTournaments.Contains(TournamentTypes.Level_10));
    }

    internal void ShowRoundsButtons(bool five, bool ten)
    {
        Show(btn_5LevelTournament, five);
        Show(btn_10LevelTournament, ten);
        if ((five ? btn_5LevelTournament : ten ? btn_10LevelTournament : null) is not { } shown) return;
        var waits = LevelTournamentTimer_Repeat.Instance.RemainingTime_Repeat > 0;
        shown.ShowPart("img-bg/img-enable", !waits);
        shown.ShowPart("img-bg/tournament_rays", !waits);
        shown.ShowPart("img-bg/img-disable", waits);
        // While it rests, its sign tells when it opens again, not when it is over.
        var sign = shown.Require("img-timer-bg/txt-EndsIn");
        sign.Require<LevelTournament_TxtTimer>().Enabled = !waits;
        sign.Require<LevelTournament_TxtTimer_Repeat>().Enabled = waits;
        if (shown.Get<ManageBadges>() is { } badge) badge.LookAgain();
    }

    /// <summary>The tournament's levels again, or the offer to play them once more while they rest.</summary>
    public void SpawnRematchUIScreen()
    {
        if (LevelTournamentTimer_Repeat.Instance.RemainingTime_Repeat > 1)
        {
            StackManager.instance.SpawnUIScreen(ActiveTournaments.Contains(TournamentTypes.Level_5) ? "LevelTournament_5_Rematch" : "LevelTournament_10_Rematch");
            return;
        }

        LevelTournamentManager.Instance.StartLevelTournament_Repeat();
        if (TournamentManager.Instance.isLevelTournamentRunning()) EpisodeScreen.EnterRounds();
    }

    /// <summary>The running tournament has been won to its last level.</summary>
    private static bool IsTournamentWon => IsEvent && LevelTournamentManager.Instance.IsRewardOwed;
}
