namespace Pelloria.Game;

/// <summary>
/// When the map tells the player of the event for wins in a row: it begins, their wins have changed, or they could lose
/// a crown of gold.
/// </summary>
public sealed class StreakOnMap : MapListener
{
    private const string StreakWindow = "TrophyTournament",
        WarningWindow = "Trophy_Loss";

    /// <summary>Seconds without taps, until the map has opened the window.</summary>
    private const float InputPause = 1;

    private static bool CanWinCrowns => TrophyTournamentManager.CanWinCrowns;

    private static TrophyTournamentManager Trophies => TrophyTournamentManager.Instance;

    // ---- When the player returns to the map ----

    internal static News Start =>
        new(
            () => CanWinCrowns && StreakIntroduction.IsWindowDue,
            () => MapQueue.Enqueue(StreakWindow, PopupPriority.Urgent)
        );

    internal static News Change => new(() => CanWinCrowns && HaveWinsChanged, QueueChange);

    private static bool HaveWinsChanged =>
        Trophies.Streak.Wins > Trophies.Streak.ShownWins || Trophies.Streak.IsLossUnannounced;

    private static void QueueChange()
    {
        // The window itself marks new wins as shown, but not a loss.
        Trophies.Streak.MarkLossAnnounced();
        MapQueue.Enqueue(StreakWindow, PopupPriority.Urgent);
    }

    /// <summary>Players who have the crown of gold are told once what the next lost level costs.</summary>
    internal static News Warning =>
        new(() => CanWinCrowns && IsWarningDue, () => MapQueue.Enqueue(WarningWindow, PopupPriority.Urgent));

    private static bool IsWarningDue =>
        !StreakWarning.WasShown && Trophies.ShownCrown == CrownKind.Gold && Trophies.CurrentCrown == CrownKind.Gold;

    // ---- While the map is shown ----

    protected override void Listen() => TrophyTournamentManager.OnRunningChanged += OnRunningChanged;

    protected override void StopListening() => TrophyTournamentManager.OnRunningChanged -= OnRunningChanged;

    private static void OnRunningChanged(bool isRunning)
    {
        Map.SideButtons.ShowRunningEvents();
        if (Map.PlayerPin != null)
            Map.PlayerPin.Crown.Refresh();
        if (isRunning)
            AnnounceStart();
        else if (MapScreen.Instance != null)
            MapScreen.Instance.PlayButton.ShowCrown(wins: 0);
    }

    private static void AnnounceStart()
    {
        if (!CanWinCrowns || StreakIntroduction.IsKnownToPlayer)
            return;
        InputController.Instance.DisableInputFor(InputPause);
        MapQueue.Enqueue(StreakWindow, PopupPriority.Trophy);
    }
}
