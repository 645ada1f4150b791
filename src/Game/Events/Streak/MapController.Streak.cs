using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// When the map tells the player of the event for wins in a row: it begins, the row has grown or is lost, or a crown of
/// gold could be lost.
/// </summary>
public partial class MapController
{
    private static TrophyTournamentManager Trophies => TrophyTournamentManager.Instance;

    /// <summary>
    /// The wins in a row have grown or are lost. If not, the player may be warned of what the next lost level would
    /// cost.
    /// </summary>
    private static News StreakNews => new(_ => HasStreakChanged || IsStreakWarningDue, _ => TellStreakNews());

    private static bool HasStreakChanged =>
        TrophyTournamentManager.CanWinCrowns && (Trophies.ShownWins < Trophies.GetWins() || Trophies.IsStreakLost);

    /// <summary>The player has the crown of gold, and has never been told what a lost level costs.</summary>
    private static bool IsStreakWarningDue =>
        Settings.GetInt(TrophyTournamentManager.LossExplainedKey) == 0
        && TrophyTournamentManager.CanWinCrowns
        && Trophies.ShownWins == TrophyTournamentManager.GoldWins;

    private static void TellStreakNews()
    {
        if (!HasStreakChanged)
        {
            Queue("Trophy_Loss", PopupPriority.RuntimeCondition);
            return;
        }

        Trophies.NoteLossTold();
        Queue("TrophyTournament", PopupPriority.RuntimeCondition);
    }

    private static News StreakStart =>
        new(
            _ => TrophyTournamentManager.IsWindowDue && TrophyTournamentManager.CanWinCrowns,
            _ => Queue("TrophyTournament", PopupPriority.RuntimeCondition)
        );

    private void ListenToStreak(bool listens)
    {
        if (listens)
            TrophyTournamentManager.OnRunningChanged += OnTrophyTournamentChanged;
        else
            TrophyTournamentManager.OnRunningChanged -= OnTrophyTournamentChanged;
    }

    public void OnTrophyTournamentChanged(bool isRunning)
    {
        ShowEventButtons();
        // The crowns come and go with the event. When the game starts, the map is there before the event resumes.
        if (!isRunning && MapScreen.Instance != null)
            MapScreen.Instance.ShowCrownOnPlayButton(true);
        if (PlayerPin != null)
            PlayerPin.ShowCrown();
        if (!isRunning || TrophyTournamentManager.IsKnownToPlayer)
            return;
        InputController.Instance.DisableInputFor(1);
        if (TrophyTournamentManager.CanWinCrowns)
            Queue("TrophyTournament", PopupPriority.Trophy);
    }

    /// <summary>The player has a crown, and the newest level will have its powers.</summary>
    private static bool OwesCrown =>
        UserProfile.PlayedEventName.Length == 0
        && TrophyTournamentManager.CanWinCrowns
        && Trophies.GetWins() > 0
        && UserProfile.LastUnlockedLevel > Trophies.LastCountedLevel;
}
