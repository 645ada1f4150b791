namespace Pelloria.Platform;

/// <summary>
/// How neighbours do in an event. A score depends on who, which event and when, and on nothing else: it grows in sittings, never
/// falls, stands still after the end, and every program works out the same.
/// </summary>
internal static class Rivals
{
    private const int MinutesADay = 1440, MostSittings = 3, MinutesAWin = 6;

    internal static IEnumerable<Neighbour> Of(PlannedEvent planned, IReadOnlyList<Neighbour> neighbours)
    {
        var plan = planned.Plan.Rivals!;
        var drawn = neighbours.OrderBy(one => Draw.Of(one.Number, planned.Id));
        return plan.PerLeague > 0 ? drawn.GroupBy(one => one.League).SelectMany(league => league.Take(plan.PerLeague)) : drawn.Take(plan.InSlot);
    }

    internal static int Score(Neighbour who, PlannedEvent planned, DateTime now)
    {
        var plan = planned.Plan.Rivals!;
        var (start, end) = (Minute(planned.Start), Minute(now < planned.End ? now : planned.End));
        var score = 0;
        // From the day before: whoever wakes late plays past midnight.
        for (var day = start / MinutesADay - 1; day * MinutesADay <= end; day++)
        {
            var wins = (int)Math.Round((plan.Wins.Low + (plan.Wins.High - plan.Wins.Low) * who.Diligence) * (0.5 + Draw.Share(who.Number, planned.Id, day)));
            var sittings = Draw.Between(1, MostSittings, who.Number, planned.Id, day, 1);
            for (var win = 0; win < wins; win++)
            {
                var sitting = win % sittings;
                var minute = day * MinutesADay + who.Wakes * 60 + (long)(Draw.Share(who.Number, planned.Id, day, 2, sitting) * (who.Awake * 60 - 90)) + win / sittings * MinutesAWin;
                if (minute >= start && minute <= end) score += Draw.Between(plan.Points.Low, plan.Points.High, who.Number, planned.Id, day, 3, win);
            }
        }

        return score;
    }

    private static long Minute(DateTime time) => time.Ticks / TimeSpan.TicksPerMinute;
}
