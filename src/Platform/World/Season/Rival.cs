namespace Pelloria.Platform;

/// <summary>
/// A neighbour who competes in an event. No game is played: their score follows from the neighbour, the event, the time
/// and the player's time zone as it was noted for the event, so that every program gets the same one. It grows with
/// each of the neighbour's wins, never falls, and stands still after the end.
/// </summary>
/// <param name="League">The league's place in <see cref="SeasonPlan.Leagues"/>; null in events without leagues.</param>
internal sealed record Rival(Neighbour Who, int? League, PlannedEvent Event)
{
    /// <summary>
    /// How often the rival wins, as a multiple of what the plan says: on average half as much again as in the league
    /// below. Each league, the lowest too, also has quiet and busy events, from half to twice as much.
    /// </summary>
    internal double Strength { get; } = StrengthOf(League, Event);

    private static double StrengthOf(int? league, PlannedEvent planned)
    {
        if (league is not { } place)
            return 1;
        // The page of content/online says "half as much again".
        const double timesLeagueBelow = 1.5,
            quietest = 0.5,
            busiest = 2;
        var busyness = quietest + (busiest - quietest) * StableRandom.Value(planned.Id, place);
        return Math.Pow(timesLeagueBelow, place) * busyness;
    }

    /// <summary>
    /// Draws the neighbours who compete in an event. Everybody may come into any league, and into another one the next
    /// time.
    /// </summary>
    internal static IEnumerable<Rival> DrawFor(PlannedEvent planned, IReadOnlyList<Neighbour> neighbours)
    {
        var plan = planned.Plan.Rivals!;
        var drawn = neighbours.OrderBy(one => StableRandom.Hash(one.Number, planned.Id));
        var leagues = SeasonPlan.Leagues.Length;
        return plan.PerLeague > 0
            ? drawn.Take(plan.PerLeague * leagues).Select((one, place) => new Rival(one, place % leagues, planned))
            : drawn.Take(plan.InSlot).Select(one => new Rival(one, League: null, planned));
    }

    /// <summary>The points that the rival has at a time.</summary>
    /// <param name="now">In UTC.</param>
    /// <param name="utcOffset">
    /// How far the player's clock is ahead of UTC, as noted for the event: rivals sleep when the player does.
    /// </param>
    internal int ScoreAt(DateTime now, TimeSpan utcOffset)
    {
        // Scores are up to a minute old when somebody reads them. So nobody wins in the last minute, or places could
        // still change after the end.
        var lastMinute = MinuteOf(Event.End + utcOffset) - 1;
        var end = Math.Min(MinuteOf(now + utcOffset), lastMinute);
        var start = MinuteOf(Event.Start + utcOffset);

        // From the day before: whoever wakes late plays past midnight.
        var (firstDay, lastDay) = (start / RivalDay.Minutes - 1, end / RivalDay.Minutes);
        var score = 0;
        for (var day = firstDay; day <= lastDay; day++)
            score += new RivalDay(this, day).PointsBetween(after: start, upTo: end);
        return score;
    }

    private static long MinuteOf(DateTime time) => time.Ticks / TimeSpan.TicksPerMinute;
}
