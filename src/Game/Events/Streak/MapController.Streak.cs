using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The row of wins on the map.</summary>
public partial class MapController
{
    private const int GoldWins = 5;

    private static TrophyTournamentManager Trophies => TrophyTournamentManager.Instance;

    /// <summary>The row of wins has grown or is lost. If not, the player may be warned of what the next lost level would cost.</summary>
    private static News StreakNews => new(_ => HasStreakChanged || IsStreakWarningDue, _ =>
    {
        if (HasStreakChanged) TellStreakChange();
        else WarnOfStreakLoss();
    });

    private static bool HasStreakChanged => TrophyTournamentManager.CanWinCrowns && (Trophies.ShownWins < Trophies.GetWins() || Trophies.IsStreakLost);

    private static bool IsStreakWarningDue =>
        Settings.GetInt(TrophyTournamentManager.StakeToldKey) == 0 && TrophyTournamentManager.CanWinCrowns && Trophies.ShownWins == GoldWins;

    private static void TellStreakChange()
    {
        Trophies.NoteLossTold();
        Queue("TrophyTournament", PopupPriority.RuntimeCondition);
    }

    private static void WarnOfStreakLoss()
    {
        Settings.SetInt(TrophyTournamentManager.StakeToldKey, 0);
        Queue("Trophy_Loss", PopupPriority.RuntimeCondition);
    }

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
