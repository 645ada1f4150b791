using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The row of wins on the map.</summary>
public partial class EpisodeScreenManager
{
    private const int GoldWins = 5;

    /// <summary>This pass has told of the row of wins; a lost row would be the same news.</summary>
    private bool hasToldTrophy;

    private static TrophyTournamentManager Trophies => TrophyTournamentManager.Instance;

    /// <summary>It is about new levels: without any the map says nothing of it.</summary>
    private static bool IsTrophyTournamentActive => ActiveTournaments.Contains(TournamentTypes.TrophyTournament) && !UserProfile.HasWonAll;

    private static bool CountsTrophies => IsTrophyTournamentActive && TrophyTournamentManager.IsOpen;

    private static News StreakChange => new(_ => CountsTrophies && (Trophies.TrophyStatusCount < Trophies.GetTrophyStatus() || Trophies.isLossTrophy), map =>
    {
        map.hasToldTrophy = true;
        Trophies.isLossTrophy = false;
        Trophies.isfromEpisodeScreen = true;
        Queue("TrophyTournament", PopupPriority.RuntimeCondition);
    });

    private static News StreakAtStake => new(map => !map.hasToldTrophy && Settings.GetInt(TrophyTournamentManager.StakeToldKey) == 0 && CountsTrophies && Trophies.TrophyStatusCount == GoldWins, _ =>
    {
        Trophies.isfromEpisodeScreen = true;
        Settings.SetInt(TrophyTournamentManager.StakeToldKey, 0);
        Queue("Trophy_Loss", PopupPriority.RuntimeCondition);
    });

    private static News StreakStart => new(_ => Settings.GetInt(TrophyTournamentManager.ToldKey) == 0 && IsTrophyTournamentActive && Trophy_Timer.Instance.TrophyTime > 0,
        _ => Queue("TrophyTournament", PopupPriority.RuntimeCondition));

    private void ListenToStreak(bool listens)
    {
        if (listens) TrophyTournamentManager.TrophyTournamentStartStopEvent += TrophyTournamentManager_TrophyEvent;
        else TrophyTournamentManager.TrophyTournamentStartStopEvent -= TrophyTournamentManager_TrophyEvent;
    }

    public void TrophyTournamentManager_TrophyEvent(bool isStart)
    {
        Show(btn_TrophyTournament, isStart && IsTrophyTournamentActive);
        // The crowns go with the event.
        if (!isStart && EpisodeScreen.instance != null) EpisodeScreen.instance.SetTrophyOnPlayButton(true);
        if (!isStart && _movingObject != null) _movingObject.SetTrophyOnFramMove();
        if (!isStart || Settings.Has(TrophyTournamentManager.ToldKey)) return;
        InputController.instance.DisableInputForDelay(1);
        if (IsTrophyTournamentActive) Queue("TrophyTournament", PopupPriority.Trophy);
    }

    private void ShowTrophyButton()
    {
        var isShown = IsTrophyTournamentActive && Trophy_Timer.Instance.TrophyTime > 0;
        Show(btn_TrophyTournament, isShown);
        EpisodeScreen.instance!.SetTrophyOnPlayButton(false);
    }

    private static bool OwesTrophy => UserProfile.RunningEvent.Length == 0 && Remote.trophy_tournament_min_level < UserProfile.LastUnlokedLevel
        && Trophy_Timer.Instance.TrophyTime > 0 && Trophies.GetTrophyStatus() > 0 && UserProfile.LastUnlokedLevel >= Trophies.GetLastTrophyLevel() + 1;
}
