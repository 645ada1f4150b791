namespace Pelloria.Platform;

/// <summary>
/// How neighbours do in an event. A score depends on who, which event and when, and on nothing else: it grows in sittings, never
/// falls, stands still after the end, and every program works out the same.
/// </summary>
internal static class Rivals
{
    /// <summary>How many times as much each league wins as the one below.</summary>
    private const double HigherLeague = 1.5;

    private const int MinutesADay = 1440, MostSittings = 3, MinutesAWin = 6;

    /// <summary>Everybody may come into any league, and into another one the next time.</summary>
    /// <returns>With the league's place in <see cref="SeasonPlan.Leagues"/>; none in events without leagues.</returns>
    internal static IEnumerable<(Neighbour Who, int? League)> Of(PlannedEvent planned, IReadOnlyList<Neighbour> neighbours)
    {
        var plan = planned.Plan.Rivals!;
        var drawn = neighbours.OrderBy(one => StableRandom.Hash(one.Number, planned.Id));
        var leagues = SeasonPlan.Leagues.Length;
        return plan.PerLeague > 0
            ? drawn.Take(plan.PerLeague * leagues).Select((one, place) => (one, (int?)(place % leagues)))
            : drawn.Take(plan.InSlot).Select(one => (one, (int?)null));
    }

    /// <param name="ahead">How far the player's clock was ahead of UTC when the event began: rivals sleep when the player does.</param>
    internal static int Score(Neighbour who, int? league, PlannedEvent planned, TimeSpan ahead, DateTime now)
    {
        var plan = planned.Plan.Rivals!;
        // Scores are up to a minute old when somebody reads them: in the last one nobody wins, so that no place changes after the end.
        var (start, end) = (Minute(planned.Start + ahead), Math.Min(Minute(now + ahead), Minute(planned.End + ahead) - 1));
        var strength = StrengthOf(league, planned);
        var score = 0;
        // From the day before: whoever wakes late plays past midnight.
        for (var day = start / MinutesADay - 1; day * MinutesADay <= end; day++)
        {
            var sittings = StableRandom.Between(1, MostSittings, who.Number, planned.Id, day, 1);
            // Each sitting has its own part of the day, and takes no more wins than there is time for.
            var time = who.Awake * 60 / sittings;
            var wins = (int)Math.Round((plan.Wins.Low + (plan.Wins.High - plan.Wins.Low) * who.Diligence) * strength * (0.5 + StableRandom.Value(who.Number, planned.Id, day)));
            wins = Math.Min(wins, time / MinutesAWin * sittings);
            for (var win = 0; win < wins; win++)
            {
                var sitting = win % sittings;
                var spare = time - (wins - sitting + sittings - 1) / sittings * MinutesAWin;
                var minute = day * MinutesADay + who.Wakes * 60 + sitting * time + (long)(StableRandom.Value(who.Number, planned.Id, day, 2, sitting) * spare) + (win / sittings + 1) * MinutesAWin;
                if (minute > start && minute <= end) score += StableRandom.Between(plan.Points.Low, plan.Points.High, who.Number, planned.Id, day, 3, win);
            }
        }

        return score;
    }

    /// <summary>Higher leagues win more, and each has its quiet and its busy weeks: from half to twice as much.</summary>
    private static double StrengthOf(int? league, PlannedEvent planned) =>
        league is { } place ? Math.Pow(HigherLeague, place) * (0.5 + 1.5 * StableRandom.Value(planned.Id, place)) : 1;

    private static long Minute(DateTime time) => time.Ticks / TimeSpan.TicksPerMinute;
}
