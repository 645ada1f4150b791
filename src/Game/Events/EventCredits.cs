namespace Pelloria.Game;

/// <summary>
/// Credits a won level to the events that run:
/// <list type="bullet">
/// <item>A level of the road counts for the leagues, the ghosts and the gift boxes.</item>
/// <item>One of the tournament over ten levels counts for the leagues and the ghosts.</item>
/// <item>One of the tournament over five levels does, too, but only once all five are won or their time is over. For
/// getting into the tournament of the leagues it counts at once.</item>
/// <item>A level of a season counts for the ghosts.</item>
/// </list>
/// </summary>
public static class EventCredits
{
    /// <param name="win">Gets what the map has to show of it.</param>
    public static void OnLevelWon(WonLevel win)
    {
        // Blasts, ghosts and gifts count once in each level, stars also if they are new.
        if (win.IsFirst)
            CreditFirstWin(win);
        StarCredits.Credit(win, starsCredited: 0);
        if (win is { IsFirst: true, IsOnRoad: true, Level: FirstGiftBoxes.Level })
            FirstGiftBoxes.Place();
    }

    /// <summary>The celebration of a won level has brought more stars.</summary>
    /// <param name="starsCredited">Those that <see cref="OnLevelWon"/> has credited.</param>
    public static void OnStarsIncreased(WonLevel win, int starsCredited) => StarCredits.Credit(win, starsCredited);

    private static void CreditFirstWin(WonLevel win)
    {
        if (win.EventName == nameof(TimedEventKind.Level_5))
        {
            // Unlike stars, blasts come all at once.
            var blasts = win.Blasts;
            LeagueCredits.AddToBank(LeagueTournamentType.Blast, win.Level, newPoints: blasts, pointsOfLevel: blasts);
            GhostBank.Add(win);
            return;
        }

        GhostTournamentController.Instance.AddScore(win.Ghosts);
        if (win.IsOnRoad || win.EventName == nameof(TimedEventKind.Level_10))
            LeagueCredits.Add(LeagueTournamentType.Blast, win.Blasts);
        if (win.IsOnRoad)
            CreditOnRoad(win);
    }

    /// <summary>A level of the road also counts for the gift boxes, and the map shows what it has brought.</summary>
    private static void CreditOnRoad(WonLevel win)
    {
        LevelGiftEventController.Instance.MarkLevelWon(win.Level);
        TrophyTournamentManager.Instance.WriteWinsInto(win.Record);
        win.ShowsBlasts = BlastTournamentController.Instance.IsRunning;
    }

    /// <summary>Five levels have to be won in a row: one that is lost takes the others with it.</summary>
    public static void OnLevelLost(StartedLevel _)
    {
        var tournaments = TimedEvents.Instance;
        if (tournaments.IsInTournament && tournaments.HasFiveLevels)
            LevelTournamentProgress.LoseFiveLevels();
    }
}
