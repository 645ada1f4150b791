using System.Globalization;
using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>
/// Whether the leagues are a match for everybody. Who plays more comes into higher leagues, and is beaten there as
/// well. Whoever edits the plans of the season sees here whether players still win about as often.
/// </summary>
public sealed class LeagueBalanceTests : SeasonTest
{
    /// <summary>Two tournaments a week.</summary>
    private const int Weeks = 150;

    /// <summary>After so many weeks players have found their league.</summary>
    private const int SettledAfter = 20;

    /// <summary>Places from the first one on that win a prize.</summary>
    private const int Prizes = 10;

    /// <summary>How the player has done in one tournament.</summary>
    /// <param name="League">The one in which they took part.</param>
    /// <param name="IsFalling">They play in the league below it from then on.</param>
    private sealed record Result(int Week, string League, int Place, bool IsFalling);

    [Fact]
    public void Who_wins_five_levels_an_evening_plays_in_silver_and_gold()
    {
        var results = PlayAllTournaments(levelsAnEvening: 5);
        AssertNearlyAlwaysIn("Silver", "Gold", results);
        Assert.InRange(PercentOf(results, one => one.Place == 1), 0, 8);
        Assert.InRange(PercentOf(results, one => one.Place <= Prizes), 10, 30);
    }

    /// <summary>content/online/README.md promises them a prize in two tournaments of five.</summary>
    [Fact]
    public void Who_wins_twenty_levels_an_evening_plays_in_the_highest_leagues()
    {
        var results = PlayAllTournaments(levelsAnEvening: 20);
        AssertNearlyAlwaysIn("Emerald", "Ruby", results);
        Assert.InRange(PercentOf(results, one => one.Place == 1), 5, 16);
        Assert.InRange(PercentOf(results, one => one.Place <= Prizes), 30, 50);
    }

    /// <summary>The player moves between two leagues, and falls now and then.</summary>
    private static void AssertNearlyAlwaysIn(string low, string high, List<Result> results)
    {
        var settled = results.FindAll(one => one.Week >= SettledAfter);
        Assert.True(settled.Count(one => one.League == low || one.League == high) > 0.9 * settled.Count);
        Assert.True(results.Count(one => one.IsFalling) > 5);
    }

    private static int PercentOf(List<Result> results, Predicate<Result> isMeant)
    {
        var settled = results.FindAll(one => one.Week >= SettledAfter);
        return 100 * settled.FindAll(isMeant).Count / settled.Count;
    }

    /// <summary>A new player takes part in all tournaments of the leagues for three years.</summary>
    private static List<Result> PlayAllTournaments(int levelsAnEvening)
    {
        var neighbours = new Neighbourhood(new WorldOptions { Content = Content }).All;
        var plans = SeasonPlans.Read(Content, _ => { }).Where(one => one.Table.Name == "PL_Tournaments").ToArray();
        List<Result> results = [];
        var league = 0;
        for (var week = 0; week < Weeks; week++)
            foreach (var plan in plans)
            {
                var planned = plan.EventAt(NewYear, week);
                var pointsOfLevel = (plan.Rivals!.Points.Low + plan.Rivals.Points.High) / 2.0;
                var points = (int)(CountEvenings(planned) * levelsAnEvening * pointsOfLevel);
                var rivals = Rival.DrawFor(planned, neighbours).Where(rival => rival.League == league).ToArray();
                var place = 1 + rivals.Count(rival => rival.ScoreAt(planned.End, TimeSpan.Zero) > points);

                // The first ones rise, and the last ones fall: so many percent of all players.
                var players = rivals.Length + 1;
                var isRising = place <= players * PercentIn(plan, "UpgradeValue", league) / 100;
                var isFalling =
                    !isRising && league > 0 && place >= players * (100 - PercentIn(plan, "DegradeValue", league)) / 100;
                results.Add(new Result(week, SeasonPlan.Leagues[league], place, isFalling));
                if (isRising)
                    league = Math.Min(league + 1, SeasonPlan.Leagues.Length - 1);
                if (isFalling)
                    league--;
            }

        return results;
    }

    /// <summary>How often it is eight in the evening during a tournament.</summary>
    private static int CountEvenings(PlannedEvent planned) =>
        Enumerable
            .Range(0, 5)
            .Select(day => planned.Start.Date.AddDays(day).AddHours(20))
            .Count(evening => evening > planned.Start && evening < planned.End);

    /// <param name="column">Has a text for all leagues, such as "Bronze_20;Silver_15;Gold_12".</param>
    private static int PercentIn(SeasonPlan plan, string column, int league) =>
        int.Parse(plan.CommonValues.Text(column).Split(';')[league].Split('_')[1], CultureInfo.InvariantCulture);
}
