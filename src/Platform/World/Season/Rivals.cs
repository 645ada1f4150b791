namespace Pelloria.Platform;

/// <summary>
/// How neighbours do in an event. A score depends on who, which event and when, and on nothing else: it grows in
/// sittings, never falls, stands still after the end, and every program works out the same.
/// </summary>
internal static class Rivals
{
    /// <summary>How many times as much each league wins as the one below.</summary>
    private const double HigherLeague = 1.5;

    private const int MinutesADay = 1440,
        MostSittings = 3,
        MinutesAWin = 6;

    // Tell apart what is drawn by lot for the same neighbour, event and day.
    private const int LotOfSittings = 1,
        LotOfBeginning = 2,
        LotOfPoints = 3;

    /// <summary>
    /// Draws the neighbours who take part in an event. Everybody may come into any league, and into another one the
    /// next time.
    /// </summary>
    /// <returns>With the league's place in <see cref="SeasonPlan.Leagues"/>; none in events without leagues.</returns>
    internal static IEnumerable<(Neighbour Who, int? League)> Of(
        PlannedEvent planned,
        IReadOnlyList<Neighbour> neighbours
    )
    {
        var plan = planned.Plan.Rivals!;
        var drawn = neighbours.OrderBy(one => StableRandom.Hash(one.Number, planned.Id));
        var leagues = SeasonPlan.Leagues.Length;
        return plan.PerLeague > 0
            ? drawn.Take(plan.PerLeague * leagues).Select((one, place) => (one, (int?)(place % leagues)))
            : drawn.Take(plan.InSlot).Select(one => (one, (int?)null));
    }

    /// <summary>The points that somebody has at a time.</summary>
    /// <param name="who">The neighbour.</param>
    /// <param name="league">The place of their league, as in <see cref="Of"/>.</param>
    /// <param name="planned">The event.</param>
    /// <param name="ahead">How far the player's clock was ahead of UTC when the event began: rivals sleep when the
    /// player does.</param>
    /// <param name="now">The time, in UTC.</param>
    internal static int Score(Neighbour who, int? league, PlannedEvent planned, TimeSpan ahead, DateTime now)
    {
        var plan = planned.Plan.Rivals!;
        // Scores are up to a minute old when somebody reads them: in the last one nobody wins, so that no place changes
        // after the end.
        var (start, end) = (
            Minute(planned.Start + ahead),
            Math.Min(Minute(now + ahead), Minute(planned.End + ahead) - 1)
        );
        var strength = StrengthOf(league, planned);
        var score = 0;
        // From the day before: whoever wakes late plays past midnight.
        for (var day = start / MinutesADay - 1; day * MinutesADay <= end; day++)
        {
            var sittings = StableRandom.Between(1, MostSittings, who.Number, planned.Id, day, LotOfSittings);
            // Each sitting has its own part of the day, and takes no more wins than there is time for.
            var minutesOfSitting = who.Awake * 60 / sittings;
            var wins = Math.Min(WinsOf(who, planned, strength, day), minutesOfSitting / MinutesAWin * sittings);
            for (var win = 0; win < wins; win++)
            {
                // The wins go round: the first one into the first sitting, the next one into the second.
                var sitting = win % sittings;
                var earlierWins = win / sittings;
                var winsOfSitting = (wins - 1 - sitting) / sittings + 1;
                // It begins at any time in its part of the day that leaves enough for its wins.
                var spare = minutesOfSitting - winsOfSitting * MinutesAWin;
                var delay = (long)(StableRandom.Value(who.Number, planned.Id, day, LotOfBeginning, sitting) * spare);
                var sittingBegins = day * MinutesADay + who.Wakes * 60 + sitting * minutesOfSitting + delay;
                var minute = sittingBegins + (earlierWins + 1) * MinutesAWin;
                if (minute > start && minute <= end)
                    score += StableRandom.Between(
                        plan.Points.Low,
                        plan.Points.High,
                        who.Number,
                        planned.Id,
                        day,
                        LotOfPoints,
                        win
                    );
            }
        }

        return score;
    }

    /// <summary>
    /// How often somebody would win on a day, if there was time for it: the more diligent, the more; from half to one
    /// and a half times as much by luck.
    /// </summary>
    private static int WinsOf(Neighbour who, PlannedEvent planned, double strength, long day)
    {
        var (low, high) = planned.Plan.Rivals!.Wins;
        return (int)
            Math.Round(
                (low + (high - low) * who.Diligence)
                    * strength
                    * (0.5 + StableRandom.Value(who.Number, planned.Id, day))
            );
    }

    /// <summary>
    /// Higher leagues win more, and each has its quiet and its busy weeks: from half to twice as much.
    /// </summary>
    private static double StrengthOf(int? league, PlannedEvent planned) =>
        league is { } place ? Math.Pow(HigherLeague, place) * (0.5 + 1.5 * StableRandom.Value(planned.Id, place)) : 1;

    private static long Minute(DateTime time) => time.Ticks / TimeSpan.TicksPerMinute;
}
