namespace Pelloria.Game;

/// <summary>
/// What playing the tournament over five or ten levels changes in it: its levels are noted as they are started and won,
/// and a player who left the game during one of five starts over.
/// </summary>
public sealed partial class LevelTournamentManager
{
    /// <summary>The last level has been won, and its reward has not been paid.</summary>
    public bool IsRewardOwed => CurrentTournament.Exists && LastTournamentLevel.Won >= CurrentTournament.TotalLevels;

    // ---- In a level ----

    public static void OnLevelStarted(StartedLevel level)
    {
        if (LevelTournamentProgress.IsLevelTournament(level.EventName))
            LastTournamentLevel.RecordStart(level.Level);
    }

    /// <summary>Counts at once, so that nothing is lost if the game is closed during the celebration.</summary>
    public static void OnLevelWon(WonLevel win)
    {
        if (!LevelTournamentProgress.IsLevelTournament(win.EventName))
            return;
        LastTournamentLevel.RecordWin(win.Level);
        // With the last win, what all levels have brought to other tournaments counts there.
        if (Instance.IsRewardOwed)
            PointBanks.PayOut();
    }

    // ---- On the map ----

    /// <summary>The player enters the tournament: from now on the map shows its levels.</summary>
    public void EnterTournament()
    {
        Events.EnterTournament();
        LevelTournamentProgress.Enter(Events.GetLevelTournamentName(), CurrentTournament.TotalLevels);

        // Five levels have to be won in a row. A player who closes the game during one of them loses it.
        if (CurrentTournament.HasFiveLevels && LastTournamentLevel.WasAbandoned)
            StartFiveOver(lostLevel: LastTournamentLevel.Started);
    }

    /// <summary>The player begins again with the first level.</summary>
    private static void StartFiveOver(int lostLevel)
    {
        LevelTournamentProgress.LoseFiveLevels();
        // The map still shows how far the player had come. It leads the pin back from there, and then reads the levels
        // anew (LevelTournamentRewind). Without a map that happens here.
        if (MapController.Instance != null)
            MapController.Instance.TournamentWalk.StartOverLater(lostLevel);
        else
            EventLevels.Load(UserProfile.PlayedEventName);
    }
}
