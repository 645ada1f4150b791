using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Credits the stars of a won level to the leagues' tournament for stars.</summary>
internal static class StarCredits
{
    /// <summary>What a star is worth in the leagues.</summary>
    internal const int PointsOfStar = 5;

    /// <summary>The moves that were left bring a point for every three, but never more than five.</summary>
    private const int MovesPerPoint = 3,
        MostMovePoints = 5;

    /// <param name="starsCredited">Stars of this win that have been credited already.</param>
    internal static void Credit(WonLevel win, int starsCredited)
    {
        if (!DoStarsCount(win))
            return;
        // With the first star that was credited, the points for moves have been, too.
        var pointsOfLevel = PointsFor(win, win.Stars);
        var pointsCredited = PointsFor(win, starsCredited);
        var newPoints = pointsOfLevel - pointsCredited;
        if (newPoints <= 0)
            return;

        switch (win.EventName)
        {
            case "":
                CreditOnRoad(win, newPoints);
                break;
            case nameof(TimedEventKind.Level_10):
                LeagueCredits.Add(LeagueTournamentType.Star, newPoints);
                break;
            case nameof(TimedEventKind.Level_5):
                LeagueCredits.Bank(LeagueTournamentType.Star, win.Level, newPoints, pointsOfLevel);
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

    /// <summary>The map shows how the new stars fly to their tournament.</summary>
    private static void CreditOnRoad(WonLevel win, int newPoints)
    {
        if (!LeagueCredits.IsWanted(LeagueTournamentType.Star))
            return;
        LeagueCredits.Add(LeagueTournamentType.Star, newPoints);
        win.ShowsStars = true;
        Settings.SetInt(StarFlights.StarsKey, win.Stars - StarsOfEarlierWins(win));
    }

    private static int StarsOfEarlierWins(WonLevel win) => win.IsFirst ? 0 : win.StarsBefore;

    /// <summary>
    /// What the level brings if it has been won with this many stars. With two new ones and seven moves left, 2 * 5 + 2
    /// points. Without a new star it brings nothing.
    /// </summary>
    private static int PointsFor(WonLevel win, int stars)
    {
        var newStars = stars - StarsOfEarlierWins(win);
        if (newStars <= 0)
            return 0;
        var movePoints = Math.Min(win.MovesLeft / MovesPerPoint, MostMovePoints);
        return PointsOfStar * newStars + movePoints;
    }
}
