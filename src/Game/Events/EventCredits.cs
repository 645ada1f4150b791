using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Credits a won level to the events that run: to the leagues' tournaments for blasts and stars, to that of the ghosts,
/// and to the gift boxes. What levels of the event over five levels bring waits in a <see cref="PointBank"/> until all
/// five are won.
/// </summary>
public static class EventCredits
{
    /// <summary>What a star is worth in the leagues.</summary>
    internal const int PointsOfStar = 5;

    /// <summary>The moves that were left bring a point for every three, but never more than five.</summary>
    private const int MovesPerPoint = 3,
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
    /// <param name="starsTold">The stars that it was told, and has credited.</param>
    public static void StarsRose(WonLevel win, int starsTold) => CreditStars(win, starsTold);

    /// <summary>Five levels have to be won in a row: one that is lost takes the others with it.</summary>
    public static void LevelLost(StartedLevel level)
    {
        var tournaments = TournamentManager.Instance;
        if (tournaments.IsInTournament && tournaments.RunningEvents.Contains(TournamentType.Level_5))
            RoundsProgress.DeleteFiveLevels();
    }

    // ---- Which tournament of the leagues wants points ----

    /// <summary>What the player wins counts for this tournament, or for getting into it.</summary>
    internal static bool IsWanted(LeagueTournamentType kind) => IsEntry(kind) || HasPlace(kind);

    /// <summary>What the player wins counts for getting into this tournament: they have no place in it yet.</summary>
    private static bool IsEntry(LeagueTournamentType kind) =>
        LeagueTournaments.CurrentKind == kind && LeagueManager.Instance.Entry.CountsPoints;

    private static bool HasPlace(LeagueTournamentType kind) =>
        kind == LeagueTournamentType.Blast
            ? BlastTournamentController.Instance.Counts
            : StarTournamentController.Instance.Counts;

    // ---- Blasts, ghosts and gifts: only the first win counts ----

    private static void CreditFirstWin(WonLevel win)
    {
        switch (win.EventName)
        {
            case "":
                CreditFirstWinOnRoad(win);
                break;
            case nameof(TournamentType.Level_10):
                CreditBlastsAndGhosts(win);
                break;
            case nameof(TournamentType.Level_5):
                BankForLeague(LeagueTournamentType.Blast, win.Level, win.Blasts, pointsOfLevel: win.Blasts);
                BankGhosts(win);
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
        TrophyTournamentManager.Instance.NoteIn(win.Record);
    }

    private static void CreditBlastsAndGhosts(WonLevel win)
    {
        if (IsEntry(LeagueTournamentType.Blast))
            LeagueManager.Instance.Entry.AddScore(win.Blasts);
        BlastTournamentController.Instance.AddScore(win.Blasts);
        GhostTournamentController.Instance.AddScore(win.Ghosts);
    }

    // ---- Stars ----

    /// <param name="starsCredited">Stars of this win that have been credited already.</param>
    private static void CreditStars(WonLevel win, int starsCredited)
    {
        if (!DoStarsCount(win))
            return;
        var pointsOfLevel = PointsFor(win, win.Stars);
        var newPoints = pointsOfLevel - PointsFor(win, starsCredited);
        if (newPoints <= 0)
            return;

        switch (win.EventName)
        {
            case "":
                CreditStarsOfRoad(win, newPoints);
                break;
            case nameof(TournamentType.Level_10):
                CreditStarPoints(newPoints);
                break;
            case nameof(TournamentType.Level_5):
                BankForLeague(LeagueTournamentType.Star, win.Level, newPoints, pointsOfLevel);
                break;
        }
    }

    /// <summary>
    /// A first win always counts. A level of the road that is won again counts for the stars that are new, if its score
    /// is no lower than before.
    /// </summary>
    private static bool DoStarsCount(WonLevel win)
    {
        var isOnRoad = win.EventName.Length == 0;
        return win.IsFirst || (isOnRoad && win.IsHighScore);
    }

    /// <summary>Credits stars of the road, and lets the map show how the new ones fly to their tournament.</summary>
    private static void CreditStarsOfRoad(WonLevel win, int newPoints)
    {
        if (!IsWanted(LeagueTournamentType.Star))
            return;
        CreditStarPoints(newPoints);
        win.ShowsStars = true;
        Settings.SetInt(StarFlights.StarsKey, win.Stars - StarsBefore(win));
    }

    private static void CreditStarPoints(int points)
    {
        // Asked before: enough points for getting in may bring the place at once.
        var hasPlace = HasPlace(LeagueTournamentType.Star);
        if (IsEntry(LeagueTournamentType.Star))
            LeagueManager.Instance.Entry.AddScore(points);
        if (hasPlace)
            StarTournamentController.Instance.AddScore(points);
    }

    private static int StarsBefore(WonLevel win) => win.IsFirst ? 0 : win.StarsBefore;

    /// <summary>Two new stars and seven moves left bring 2 * 5 + 2 points.</summary>
    private static int PointsFor(WonLevel win, int stars)
    {
        var newStars = stars - StarsBefore(win);
        if (newStars <= 0)
            return 0;
        var movePoints = Math.Min(win.MovesLeft / MovesPerPoint, MostMovePoints);
        return PointsOfStar * newStars + movePoints;
    }

    // ---- Levels of the event over five: their points wait in a bank ----

    /// <param name="newPoints">Points that have not been put into the bank yet.</param>
    /// <param name="pointsOfLevel">All points that the win has brought. The map shows them.</param>
    private static void BankForLeague(LeagueTournamentType kind, int level, int newPoints, int pointsOfLevel)
    {
        if (!IsWanted(kind))
            return;
        var bank = LeagueBank.KeyOf(kind);
        PointBank.AddToSum(bank, newPoints);
        PointBank.NoteLevel(bank, level, pointsOfLevel);
        // Nobody has to wait for all five levels to get in.
        if (IsEntry(kind))
            LeagueManager.Instance.Entry.AddScore(newPoints);
    }

    private static void BankGhosts(WonLevel win)
    {
        if (!GhostTournamentController.Instance.Counts)
            return;
        PointBank.AddToSum(GhostBank.Key, win.Ghosts);
        PointBank.NoteLevel(GhostBank.Key, win.Level, win.Ghosts);
    }
}
