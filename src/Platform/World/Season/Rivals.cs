namespace Pelloria.Platform;

/// <summary>
/// Works out how many points neighbours have in an event. Nobody plays it: the score follows from the neighbour, the
/// event and the time alone, so that every program gets the same one. It grows a few times a day, never falls, and
/// stands still after the end.
/// </summary>
internal static class Rivals
{
    /// <summary>How many times as much each league wins as the one below.</summary>
    private const double HigherLeague = 1.5;

    private const int MinutesADay = 1440,
        MostSittings = 3,
        MinutesAWin = 6;

    // Each draw for the same neighbour, event and day has a number of its own, or all would come out alike.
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
    /// <param name="clockLead">How far the player's clock was ahead of UTC when the event began: rivals sleep when the
    /// player does.</param>
    /// <param name="now">The time, in UTC.</param>
    internal static int Score(Neighbour who, int? league, PlannedEvent planned, TimeSpan clockLead, DateTime now)
    {
        // Scores are up to a minute old when somebody reads them. So nobody wins in the last minute, or places could
        // still change after the end.
        var lastMinute = Minute(planned.End + clockLead) - 1;
        var end = Math.Min(Minute(now + clockLead), lastMinute);
        var start = Minute(planned.Start + clockLead);
        var strength = StrengthOf(league, planned);
        var score = 0;
        // From the day before: whoever wakes late plays past midnight.
        for (var day = start / MinutesADay - 1; day * MinutesADay <= end; day++)
            foreach (var (win, minute) in MinutesOfWins(who, planned, strength, day).Index())
                if (minute > start && minute <= end)
                    score += PointsOf(who, planned, day, win);
        return score;
    }

    /// <summary>
    /// The minutes in which somebody wins on a day. They sit down to play up to three times, and their wins are dealt
    /// out to these sittings like cards: of five wins in two sittings, the first one gets the wins 0, 2 and 4.
    /// </summary>
    private static IEnumerable<long> MinutesOfWins(Neighbour who, PlannedEvent planned, double strength, long day)
    {
        // Each sitting has its own part of the day, and takes no more wins than there is time for.
        var sittings = StableRandom.Between(1, MostSittings, who.Number, planned.Id, day, LotOfSittings);
        var minutesOfSitting = who.Awake * 60 / sittings;
        var wins = Math.Min(WinsOf(who, planned, strength, day), minutesOfSitting / MinutesAWin * sittings);
        for (var win = 0; win < wins; win++)
        {
            var sitting = win % sittings;
            var earlierWins = win / sittings;
            var winsOfSitting = (wins - 1 - sitting) / sittings + 1;
            // It begins at a random time that still leaves enough for its wins.
            var spare = minutesOfSitting - winsOfSitting * MinutesAWin;
            var delay = (long)(StableRandom.Value(who.Number, planned.Id, day, LotOfBeginning, sitting) * spare);
            var sittingBegins = day * MinutesADay + who.Wakes * 60 + sitting * minutesOfSitting + delay;
            yield return sittingBegins + (earlierWins + 1) * MinutesAWin;
        }
    }

    private static int PointsOf(Neighbour who, PlannedEvent planned, long day, int win)
    {
        var (low, high) = planned.Plan.Rivals!.Points;
        return StableRandom.Between(low, high, who.Number, planned.Id, day, LotOfPoints, win);
    }

    /// <summary>
    /// How often somebody would win on a day, if there was time for it: the more diligent, the more; from half to one
    /// and a half times as much by luck.
    /// </summary>
    private static int WinsOf(Neighbour who, PlannedEvent planned, double strength, long day)
    {
        var (low, high) = planned.Plan.Rivals!.Wins;
        var usualWins = low + (high - low) * who.Diligence;
        var luck = 0.5 + StableRandom.Value(who.Number, planned.Id, day);
        return (int)Math.Round(usualWins * strength * luck);
    }

    /// <summary>
    /// Higher leagues win more, and each has its quiet and its busy weeks: from half to twice as much.
    /// </summary>
    private static double StrengthOf(int? league, PlannedEvent planned)
    {
        if (league is not { } place)
            return 1;
        var busyness = 0.5 + 1.5 * StableRandom.Value(planned.Id, place);
        return Math.Pow(HigherLeague, place) * busyness;
    }

    private static long Minute(DateTime time) => time.Ticks / TimeSpan.TicksPerMinute;
}
