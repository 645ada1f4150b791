namespace Pelloria.Game;

/// <summary>Announces the tournament over five or ten levels on the road, and leads to its own map.</summary>
public sealed class LevelTournamentOnMap : MapListener
{
    /// <summary>With fewer seconds left, the tournament is not announced any more.</summary>
    private const float MinTimeToAnnounce = 10;

    /// <summary>Seconds without taps, until the map has opened the window.</summary>
    private const float InputPause = 1;

    /// <summary>Seconds for which a loading picture covers the change from one map to the other.</summary>
    private const float LoadingTime = ReturnToMap.TournamentPause + GroundLoader.LeaveTime + 0.55f;

    private static LevelTournamentManager Tournament => LevelTournamentManager.Instance;

    // ---- When the player returns to the road ----

    /// <summary>
    /// Between the last level and the treasure the game was closed, or the player left the tournament's map: they are
    /// led there at once, also when the time is over.
    /// </summary>
    internal static News Treasure => new(() => Tournament.IsRewardOwed, EnterTournamentMap);

    /// <summary>The road announces a tournament that has begun.</summary>
    internal static News Start => new(() => IsStartUnannounced, () => QueueStart(PopupPriority.Urgent));

    /// <summary>A tournament runs that the player has not been told of.</summary>
    private static bool IsStartUnannounced =>
        !StoredLevelTournament.IsAnnounced
        && TimedEvents.Instance.IsLevelTournamentRunning()
        && LevelTournamentClock.Instance.RemainingTime > MinTimeToAnnounce;

    private static void QueueStart(PopupPriority priority)
    {
        InputController.Instance.DisableInputFor(InputPause);
        var hasFive = TimedEvents.Instance.HasFiveLevels;
        MapQueue.Enqueue(hasFive ? "LevelTournament_5_Start" : "LevelTournament_10_Start", priority);
    }

    // ---- While the road is shown ----

    protected override void Listen() => LevelTournamentManager.OnRunningChanged += OnRunningChanged;

    protected override void StopListening() => LevelTournamentManager.OnRunningChanged -= OnRunningChanged;

    private static void OnRunningChanged(TimedEventKind kind, bool isRunning)
    {
        if (isRunning)
            Map.LevelTournamentButton.Refresh();
        else
            Map.LevelTournamentButton.Hide();

        if (!Map.ShowsRoad)
            return;
        if (isRunning && !Map.IsReturning && Tournament.IsRewardOwed)
            EnterTournamentMap();
        else if (IsStartUnannounced)
            QueueStart(PopupPriority.LevelTournament);
    }

    // ---- To the tournament's own map ----

    /// <summary>Behind a loading picture, the map changes from the road or a season to the tournament.</summary>
    internal static void EnterTournamentMap()
    {
        GameUIController.Instance.ShowLoadingScreen(LoadingTime, fadesIn: false);
        // The last level was one of the road or of a season. Its number means nothing here, and what it has brought is
        // not shown.
        UserProfile.SetCurrentLevel(1);
        Map.State.ClearLastLevel();

        Tournament.EnterTournament();
        Map.State.LeaveSeason();
        Map.RestartReturn();
    }
}
