using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The row of wins on the map.</summary>
public partial class MapController
{
    private const int GoldWins = 5;

    /// <summary>This return to the map has told of the row of wins; the warning of its loss can wait.</summary>
    private bool hasToldStreak;

    private static TrophyTournamentManager Trophies => TrophyTournamentManager.Instance;

    private static News StreakChange => new(_ => TrophyTournamentManager.CanWinCrowns && (Trophies.ShownWins < Trophies.GetWins() || Trophies.IsStreakLost), map =>
    {
        map.hasToldStreak = true;
        Trophies.NoteLossTold();
        Queue("TrophyTournament", PopupPriority.RuntimeCondition);
    });

    private static News StreakAtStake => new(map => !map.hasToldStreak && Settings.GetInt(TrophyTournamentManager.StakeToldKey) == 0 && TrophyTournamentManager.CanWinCrowns && Trophies.ShownWins == GoldWins, _ =>
    {
        Settings.SetInt(TrophyTournamentManager.StakeToldKey, 0);
        Queue("Trophy_Loss", PopupPriority.RuntimeCondition);
    });

    private static News StreakStart => new(_ => Settings.GetInt(TrophyTournamentManager.ToldKey) == 0 && TrophyTournamentManager.CanWinCrowns,
        _ => Queue("TrophyTournament", PopupPriority.RuntimeCondition));

    private void ListenToStreak(bool listens)
    {
        if (listens) TrophyTournamentManager.OnRunningChanged += OnTrophyTournamentChanged;
        else TrophyTournamentManager.OnRunningChanged -= OnTrophyTournamentChanged;
    }

    public void OnTrophyTournamentChanged(bool isRunning)
    {
        ShowEventButtons();
        // The crowns come and go with the event. When the game starts, the map is there before the event resumes.
        if (!isRunning && MapScreen.Instance != null) MapScreen.Instance.ShowCrownOnPlayButton(true);
        if (PlayerPin != null) PlayerPin.ShowCrown();
        if (!isRunning || Settings.Has(TrophyTournamentManager.ToldKey)) return;
        InputController.Instance.DisableInputFor(1);
        if (TrophyTournamentManager.CanWinCrowns) Queue("TrophyTournament", PopupPriority.Trophy);
    }

    private static bool OwesCrown => UserProfile.PlayedEventName.Length == 0 && TrophyTournamentManager.CanWinCrowns && Trophies.GetWins() > 0
        && UserProfile.LastUnlockedLevel > Trophies.LastCountedLevel;
}
