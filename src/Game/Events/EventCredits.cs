using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Credits a won level to the events that run: to the leagues' tournaments for blasts and stars, to that of the ghosts,
/// and to the gift boxes.
/// </summary>
public static class EventCredits
{
    /// <summary>What a star is worth in the leagues.</summary>
    internal const int PointsOfStar = 5;

    /// <summary>The moves that were left bring a point for every three, but never more than five.</summary>
    private const int MovesOfPoint = 3,
        MostMovePoints = 5;

    public static void LevelWon(WonLevel win)
    {
        if (win.IsFirst)
            CreditFirstWin(win);
        CreditStars(win, starsCredited: 0);
        if (win is { IsFirst: true, Level: LevelGiftEventController.FirstEventLevel, EventName: "" })
            LevelGiftEventController.Instance.PlaceFirstBoxes();
    }

    /// <summary>The celebration of a won level has brought more stars than <see cref="LevelWon"/> was told.</summary>
    public static void StarsRose(WonLevel win, int starsTold) => CreditStars(win, starsTold);

    /// <summary>Five levels have to be won in a row: one that is lost takes the others with it.</summary>
    public static void LevelLost(StartedLevel level)
    {
        var tournaments = TournamentManager.Instance;
        if (tournaments.IsInTournament && tournaments.RunningEvents.Contains(TournamentType.Level_5))
            UserProfile.Instance.ForgetFiveLevels();
    }

    private static void CreditFirstWin(WonLevel win)
    {
        switch (win.EventName)
        {
            case "":
                LevelGiftEventController.Instance.NoteWonLevel(win.Level);
                CreditBlastsAndGhosts(win);
                win.ShowsBlasts = BlastTournamentController.Instance.IsRunning;
                TrophyTournamentManager.Instance.NoteIn(win.Record);
                break;
            case nameof(TournamentType.Level_10):
                CreditBlastsAndGhosts(win);
                break;
            case nameof(TournamentType.Level_5):
                KeepForLeague(LeagueTournamentType.Blast, win.Level, win.Blasts, keptBefore: 0);
                KeepForGhosts(win);
                break;
            default:
                if (LevelScreen.IsSeasonLevel)
                    GhostTournamentController.Instance.AddScore(win.Ghosts);
                break;
        }
    }

    private static void CreditBlastsAndGhosts(WonLevel win)
    {
        if (IsEntry(LeagueTournamentType.Blast))
            LeagueManager.Instance.AddEntryScore(win.Blasts);
        BlastTournamentController.Instance.AddScore(win.Blasts);
        GhostTournamentController.Instance.AddScore(win.Ghosts);
    }

    /// <summary>What the player wins counts for getting into this tournament: they have no place in it yet.</summary>
    internal static bool IsEntry(LeagueTournamentType kind) =>
        LeagueManager.CurrentTournament == kind && LeagueManager.Instance.CountsForEntry;

    // ---- Stars ----

    /// <summary>
    /// A first win counts whole. A level of the road that is won again counts for the stars that are new, if its score
    /// is no lower than before.
    /// </summary>
    /// <param name="starsCredited">Stars of this win that have been credited already.</param>
    private static void CreditStars(WonLevel win, int starsCredited)
    {
        if (!win.IsFirst && (win.EventName.Length > 0 || !win.IsHighScore))
            return;
        var pointsBefore = PointsFor(win, starsCredited);
        var points = PointsFor(win, win.Stars) - pointsBefore;
        if (points <= 0)
            return;
        switch (win.EventName)
        {
            case "":
                if (!CreditStarPoints(points))
                    return;
                win.ShowsStars = true;
                Settings.SetInt(MapController.StarsKey, win.Stars - StarsBefore(win));
                break;
            case nameof(TournamentType.Level_10):
                CreditStarPoints(points);
                break;
            case nameof(TournamentType.Level_5):
                KeepForLeague(LeagueTournamentType.Star, win.Level, points, pointsBefore);
                break;
        }
    }

    /// <returns>False if no tournament for stars wants them.</returns>
    private static bool CreditStarPoints(int points)
    {
        var (isEntry, isRunning) = (IsEntry(LeagueTournamentType.Star), StarTournamentController.Instance.Counts);
        if (isEntry)
            LeagueManager.Instance.AddEntryScore(points);
        if (isRunning)
            StarTournamentController.Instance.AddScore(points);
        return isEntry || isRunning;
    }

    private static int StarsBefore(WonLevel win) => win.IsFirst ? 0 : win.StarsBefore;

    private static int PointsFor(WonLevel win, int stars)
    {
        var newStars = stars - StarsBefore(win);
        return newStars <= 0 ? 0 : PointsOfStar * newStars + Math.Min(win.MovesLeft / MovesOfPoint, MostMovePoints);
    }

    // ---- Levels of the five: their points wait in a bank ----

    /// <param name="keptBefore">Points that the same win has brought already.</param>
    private static void KeepForLeague(LeagueTournamentType kind, int level, int points, int keptBefore)
    {
        var (bank, isEntry, isRunning) = (LeagueManager.BankKey(kind), IsEntry(kind), Counts(kind));
        if (isEntry)
            PointBank.AddToSum(bank, points);
        if (isRunning)
            PointBank.AddToSum(bank, points);
        if (isEntry || isRunning)
            PointBank.NoteLevel(bank, level, keptBefore + points);
        if (isEntry)
            LeagueManager.Instance.AddEntryScore(points);
    }

    private static bool Counts(LeagueTournamentType kind) =>
        kind == LeagueTournamentType.Blast
            ? BlastTournamentController.Instance.Counts
            : StarTournamentController.Instance.Counts;

    private static void KeepForGhosts(WonLevel win)
    {
        if (!GhostTournamentController.Instance.Counts)
            return;
        PointBank.AddToSum(GhostTournamentController.BankKey, win.Ghosts);
        PointBank.NoteLevel(GhostTournamentController.BankKey, win.Level, win.Ghosts);
    }
}
