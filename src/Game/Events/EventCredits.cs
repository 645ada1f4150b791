namespace Pelloria.Game;

/// <summary>
/// Credits a won level to the events that run: to the leagues' tournaments for blasts and stars, to that of the ghosts,
/// and to the gift boxes. What levels of the tournament over five levels bring waits in a <see cref="PointBank"/> until
/// all five are won.
/// </summary>
public static class EventCredits
{
    public static void LevelWon(WonLevel win)
    {
        if (win.IsFirst)
            CreditFirstWin(win);
        StarCredits.Credit(win, starsCredited: 0);
        if (win is { IsFirst: true, Level: FirstGiftBoxes.Level, EventName: "" })
            FirstGiftBoxes.Place();
    }

    /// <summary>The celebration of a won level has brought more stars than <see cref="LevelWon"/> was told.</summary>
    /// <param name="starsTold">The stars that it was told, and has credited.</param>
    public static void StarsRose(WonLevel win, int starsTold) => StarCredits.Credit(win, starsTold);

    /// <summary>Five levels have to be won in a row: one that is lost takes the others with it.</summary>
    public static void LevelLost(StartedLevel _)
    {
        var tournaments = TimedEvents.Instance;
        if (tournaments.IsInTournament && tournaments.HasFiveLevels)
            LevelTournamentProgress.LoseFiveLevels();
    }

    // ---- Blasts, ghosts and gifts: only the first win counts ----

    private static void CreditFirstWin(WonLevel win)
    {
        switch (win.EventName)
        {
            case "":
                CreditFirstWinOnRoad(win);
                break;
            case nameof(TimedEventKind.Level_10):
                CreditBlastsAndGhosts(win);
                break;
            case nameof(TimedEventKind.Level_5):
                LeagueCredits.Bank(LeagueTournamentType.Blast, win.Level, win.Blasts, pointsOfLevel: win.Blasts);
                GhostBank.Add(win);
                break;
            default:
                if (LevelScreen.IsSeasonLevel)
                    GhostTournamentController.Instance.AddScore(win.Ghosts);
                break;
        }
    }

    /// <summary>
    /// A level of the road also counts for the gift boxes, and the map shows the blasts that it has brought.
    /// </summary>
    private static void CreditFirstWinOnRoad(WonLevel win)
    {
        LevelGiftEventController.Instance.NoteWonLevel(win.Level);
        CreditBlastsAndGhosts(win);
        win.ShowsBlasts = BlastTournamentController.Instance.IsRunning;
        TrophyTournamentManager.Instance.WriteWinsInto(win.Record);
    }

    private static void CreditBlastsAndGhosts(WonLevel win)
    {
        LeagueCredits.Add(LeagueTournamentType.Blast, win.Blasts);
        GhostTournamentController.Instance.AddScore(win.Ghosts);
    }
}
