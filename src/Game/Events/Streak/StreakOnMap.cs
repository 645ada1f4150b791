namespace Pelloria.Game;

/// <summary>
/// When the map tells the player of the event for wins in a row: it begins, the row has grown or is lost, or a crown of
/// gold could be lost.
/// </summary>
public sealed class StreakOnMap : MapListener
{
    private const string StreakWindow = "TrophyTournament",
        WarningWindow = "Trophy_Loss";

    /// <summary>Seconds without taps, until the map has opened the window.</summary>
    private const float InputPause = 1;

    private static TrophyTournamentManager Trophies => TrophyTournamentManager.Instance;

    // ---- When the player returns to the map ----

    internal static News Start =>
        new(
            () => StreakIntroduction.IsWindowDue && TrophyTournamentManager.CanWinCrowns,
            () => MapQueue.Enqueue(StreakWindow, PopupPriority.Urgent)
        );

    /// <summary>
    /// The wins in a row have grown or are lost. If not, the player may be warned of what the next lost level would
    /// cost.
    /// </summary>
    internal static News Change => new(() => HasStreakChanged || IsWarningDue, TellChange);

    private static bool HasStreakChanged =>
        TrophyTournamentManager.CanWinCrowns && (Trophies.ShownWins < Trophies.GetWins() || Trophies.IsLossUntold);

    /// <summary>The player has the crown of gold, and has never been told what a lost level costs.</summary>
    private static bool IsWarningDue =>
        !StreakWarning.WasShown && TrophyTournamentManager.CanWinCrowns && Trophies.ShownCrown == CrownKind.Gold;

    private static void TellChange()
    {
        if (!HasStreakChanged)
        {
            MapQueue.Enqueue(WarningWindow, PopupPriority.Urgent);
            return;
        }

        Trophies.NoteLossTold();
        MapQueue.Enqueue(StreakWindow, PopupPriority.Urgent);
    }

    /// <summary>
    /// Whether the Play button shows the crown for this many wins. It does if the next level of the road will have the
    /// crown's powers.
    /// </summary>
    internal static bool IsCrownOnPlayButton(int wins) =>
        UserProfile.PlayedEventName.Length == 0
        && TrophyTournamentManager.CanWinCrowns
        && wins > 0
        && UserProfile.LastUnlockedLevel > Trophies.LastCountedLevel;

    // ---- While the map is shown ----

    protected override void Listen() => TrophyTournamentManager.OnRunningChanged += OnRunningChanged;

    protected override void StopListening() => TrophyTournamentManager.OnRunningChanged -= OnRunningChanged;

    private static void OnRunningChanged(bool isRunning)
    {
        Map.SideButtons.ShowRunningEvents();
        // The crowns come and go with the event. When the game starts, the map is there before the event resumes.
        if (!isRunning && MapScreen.Instance != null)
            MapScreen.Instance.PlayButton.ShowCrown(Trophies.GetWins());
        if (Map.PlayerPin != null)
            Map.PlayerPin.Crown.Refresh();

        if (!isRunning || StreakIntroduction.IsKnownToPlayer)
            return;
        InputController.Instance.DisableInputFor(InputPause);
        if (TrophyTournamentManager.CanWinCrowns)
            MapQueue.Enqueue(StreakWindow, PopupPriority.Trophy);
    }
}
