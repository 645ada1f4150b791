using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The row of wins on the map.</summary>
public partial class EpisodeScreenManager
{
    private const int GoldWins = 5;

    /// <summary>This return to the map has told of the row of wins; the warning of its loss can wait.</summary>
    private bool hasToldStreak;

    private static TrophyTournamentManager Trophies => TrophyTournamentManager.Instance;

    private static News StreakChange => new(_ => TrophyTournamentManager.IsOn && (Trophies.TrophyStatusCount < Trophies.GetTrophyStatus() || Trophies.isLossTrophy), map =>
    {
        map.hasToldStreak = true;
        Trophies.isLossTrophy = false;
        Trophies.isfromEpisodeScreen = true;
        Queue("TrophyTournament", PopupPriority.RuntimeCondition);
    });

    private static News StreakAtStake => new(map => !map.hasToldStreak && Settings.GetInt(TrophyTournamentManager.StakeToldKey) == 0 && TrophyTournamentManager.IsOn && Trophies.TrophyStatusCount == GoldWins, _ =>
    {
        Trophies.isfromEpisodeScreen = true;
        Settings.SetInt(TrophyTournamentManager.StakeToldKey, 0);
        Queue("Trophy_Loss", PopupPriority.RuntimeCondition);
    });

    private static News StreakStart => new(_ => Settings.GetInt(TrophyTournamentManager.ToldKey) == 0 && TrophyTournamentManager.IsOn,
        _ => Queue("TrophyTournament", PopupPriority.RuntimeCondition));

    private void ListenToStreak(bool listens)
    {
        if (listens) TrophyTournamentManager.TrophyTournamentStartStopEvent += TrophyTournamentManager_TrophyEvent;
        else TrophyTournamentManager.TrophyTournamentStartStopEvent -= TrophyTournamentManager_TrophyEvent;
    }

    public void TrophyTournamentManager_TrophyEvent(bool isStart)
    {
        ShowEventButtons();
        // The crowns come and go with the event. When the game starts, the map is there before the event resumes.
        if (!isStart && EpisodeScreen.instance != null) EpisodeScreen.instance.SetTrophyOnPlayButton(true);
        if (_movingObject != null) _movingObject.SetTrophyOnFramMove();
        if (!isStart || Settings.Has(TrophyTournamentManager.ToldKey)) return;
        InputController.instance.DisableInputForDelay(1);
        if (TrophyTournamentManager.IsOn) Queue("TrophyTournament", PopupPriority.Trophy);
    }

    private static bool OwesCrown => UserProfile.RunningEvent.Length == 0 && TrophyTournamentManager.IsOn && Trophies.GetTrophyStatus() > 0
        && UserProfile.LastUnlokedLevel > Trophies.GetLastTrophyLevel();
}
