namespace Pelloria.Platform;

/// <summary>
/// A neighbour who competes in an event. Nobody plays it: their score follows from the neighbour, the event and the
/// time alone, so that every program gets the same one. It grows a few times a day, never falls, and stands still after
/// the end.
/// </summary>
/// <param name="League">The league's place in <see cref="SeasonPlan.Leagues"/>; null in events without leagues.</param>
internal sealed record Rival(Neighbour Who, int? League, PlannedEvent Event)
{
    private const int MinutesADay = 1440,
        MinutesAWin = 6;

    /// <summary>How often somebody sits down to play in a day, at most.</summary>
    private const int MostSittings = 3;

    // Each draw for the same neighbour, event and day has a number of its own, or all would come out alike.
    private const int DrawOfSittings = 1,
        DrawOfDelay = 2,
        DrawOfPoints = 3;

    private readonly double strength = StrengthIn(League, Event);

    private RivalPlan Plan => Event.Plan.Rivals!;

    /// <summary>
    /// Draws the neighbours who compete in an event. Everybody may come into any league, and into another one the next
    /// time.
    /// </summary>
    internal static IEnumerable<Rival> Of(PlannedEvent planned, IReadOnlyList<Neighbour> neighbours)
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
    /// <param name="clockLead">How far the player's clock was ahead of UTC when the event began: rivals sleep when the
    /// player does.</param>
    internal int ScoreAt(DateTime now, TimeSpan clockLead)
    {
        // Scores are up to a minute old when somebody reads them. So nobody wins in the last minute, or places could
        // still change after the end.
        var lastMinute = MinuteOf(Event.End + clockLead) - 1;
        var end = Math.Min(MinuteOf(now + clockLead), lastMinute);
        var start = MinuteOf(Event.Start + clockLead);
        var score = 0;
        // From the day before: whoever wakes late plays past midnight.
        for (var day = start / MinutesADay - 1; day * MinutesADay <= end; day++)
            foreach (var (win, minute) in WinsOf(day))
                if (minute > start && minute <= end)
                    score += PointsOf(win, day);
        return score;
    }

    private static long MinuteOf(DateTime time) => time.Ticks / TimeSpan.TicksPerMinute;

    private int PointsOf(int win, long day) =>
        StableRandom.Between(Plan.Points.Low, Plan.Points.High, Who.Number, Event.Id, day, DrawOfPoints, win);

    // ---- When the rival wins ----

    /// <summary>
    /// The wins of a day, and in which minute each of them comes. The rival sits down to play up to three times, each
    /// time in another part of the day.
    /// </summary>
    private IEnumerable<(int Win, long Minute)> WinsOf(long day)
    {
        var sittings = StableRandom.Between(1, MostSittings, Who.Number, Event.Id, day, DrawOfSittings);
        var minutesOfPart = Who.Awake * 60 / sittings;
        var mostWins = minutesOfPart / MinutesAWin * sittings;
        var wins = Enumerable.Range(0, Math.Min(WantedWins(day), mostWins)).ToArray();
        for (var sitting = 0; sitting < sittings; sitting++)
        {
            // Dealt out like cards: of five wins in two sittings, the first one gets the wins 0, 2 and 4.
            var ownWins = Array.FindAll(wins, win => win % sittings == sitting);
            var spareMinutes = minutesOfPart - ownWins.Length * MinutesAWin;
            var minute = day * MinutesADay + Who.Wakes * 60 + sitting * minutesOfPart;
            minute += DelayOf(sitting, day, spareMinutes);
            foreach (var win in ownWins)
            {
                minute += MinutesAWin;
                yield return (win, minute);
            }
        }
    }

    /// <summary>The minutes of its part of the day that pass before a sitting begins.</summary>
    /// <param name="spareMinutes">Those that its wins don't need.</param>
    private long DelayOf(int sitting, long day, int spareMinutes) =>
        (long)(StableRandom.Value(Who.Number, Event.Id, day, DrawOfDelay, sitting) * spareMinutes);

    /// <summary>
    /// How often the rival would win on a day, if there was time for it: the more diligent, the more. Luck makes it
    /// half to one and a half times as much.
    /// </summary>
    private int WantedWins(long day)
    {
        var usualWins = Plan.Wins.Low + (Plan.Wins.High - Plan.Wins.Low) * Who.Diligence;
        // Unlike the other draws this one has no number of its own. With one, all scores would change.
        var luck = 0.5 + StableRandom.Value(Who.Number, Event.Id, day);
        return (int)Math.Round(usualWins * strength * luck);
    }

    /// <summary>
    /// How many times as much is won in a league as in the lowest one: each league wins half as much again as the one
    /// below. It also has its quiet and its busy weeks, from half to twice as much.
    /// </summary>
    private static double StrengthIn(int? league, PlannedEvent planned)
    {
        if (league is not { } place)
            return 1;
        var busyness = 0.5 + 1.5 * StableRandom.Value(planned.Id, place);
        return Math.Pow(1.5, place) * busyness;
    }
}
