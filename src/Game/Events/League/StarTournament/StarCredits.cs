using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Credits the new stars of a won level to the leagues' tournament for stars. Each brings the same points, and the
/// moves that were left a few more.
/// </summary>
/// <example>
/// Two new stars and seven moves make 2 * 5 + 2 = 12 points. If the celebration then brings a third star, the level has
/// 3 * 5 + 2 = 17, and the other 5 are credited.
/// </example>
internal static class StarCredits
{
    /// <summary>What a star is worth in the leagues. Rivals get theirs from content/online/season/star.json.</summary>
    internal const int PointsOfStar = 5;

    /// <summary>
    /// The moves that were left bring a point for every three, but never more than five. Players read this five in
    /// txt_starsBegin.
    /// </summary>
    private const int MovesPerPoint = 3,
        MaxMovePoints = 5;

    /// <param name="starsCredited">Stars of this win that have been credited already; 0 the first time.</param>
    internal static void Credit(WonLevel win, int starsCredited)
    {
        if (!AreStarsCounted(win))
            return;
        var pointsOfLevel = PointsFor(win, win.Stars);
        var pointsCredited = PointsFor(win, starsCredited);
        var newPoints = pointsOfLevel - pointsCredited;
        if (newPoints <= 0)
            return;

        if (win.EventName == nameof(TimedEventKind.Level_5))
            LeagueCredits.AddToBank(LeagueTournamentType.Star, win.Level, newPoints, pointsOfLevel);
        else if (win.EventName == nameof(TimedEventKind.Level_10))
            LeagueCredits.Add(LeagueTournamentType.Star, newPoints);
        else if (win.IsOnRoad)
            CreditOnRoad(win, newPoints);
    }

    /// <summary>
    /// What the win brings if it has this many stars. Those that earlier wins had count no more, but the moves that
    /// were left count with each win that has a new star.
    /// </summary>
    private static int PointsFor(WonLevel win, int stars)
    {
        var newStars = stars - StarsOfEarlierWins(win);
        if (newStars <= 0)
            return 0;
        var movePoints = Math.Min(win.MovesLeft / MovesPerPoint, MaxMovePoints);
        return newStars * PointsOfStar + movePoints;
    }

    /// <summary>
    /// A first win always counts. A level of the road that is won again counts for the stars that are new, if its score
    /// is no lower than before.
    /// </summary>
    private static bool AreStarsCounted(WonLevel win) => win.IsFirst || (win.IsOnRoad && win.IsHighScore);

    private static int StarsOfEarlierWins(WonLevel win) => win.IsFirst ? 0 : win.StarsBefore;

    /// <summary>Stars of the level being played that are new; below 0 if an earlier win had more.</summary>
    internal static int CountNewStars(Board board, string eventName)
    {
        var record = LevelRecords.Find(UserProfile.CurrentLevel, eventName);
        var starsOfEarlierWins = record is { LevelScore: > 0 } ? record.LevelStar : 0;
        return board.Score.StarsInLevel - starsOfEarlierWins;
    }

    /// <summary>The map shows how the new stars fly to their tournament.</summary>
    private static void CreditOnRoad(WonLevel win, int newPoints)
    {
        if (!LeagueCredits.ArePointsCounted(LeagueTournamentType.Star))
            return;
        LeagueCredits.Add(LeagueTournamentType.Star, newPoints);
        win.ShowsStars = true;
        Settings.SetInt(StarFlights.StarsKey, win.Stars - StarsOfEarlierWins(win));
    }
}
