namespace Pelloria.Platform;

/// <summary>
/// When a <see cref="Rival"/> wins on one day, and how many points that brings. All of it is drawn from the neighbour,
/// the event and the day, so that it always comes out the same.
/// </summary>
/// <param name="day">Counted from the beginning of the calendar, by the player's clock.</param>
internal sealed class RivalDay(Rival rival, long day)
{
    internal const int Minutes = 1440;

    private const int MinutesAWin = 6;

    /// <summary>How often somebody sits down to play in a day, at most.</summary>
    private const int MostSittings = 3;

    /// <summary>
    /// The luck of the day is the first draw. Each further one needs a number, or it would be the same.
    /// </summary>
    private const int DrawOfSittings = 1,
        DrawOfDelay = 2,
        DrawOfPoints = 3;

    private readonly Neighbour who = rival.Who;
    private readonly long eventId = rival.Event.Id;
    private readonly RivalPlan plan = rival.Event.Plan.Rivals!;

    /// <summary>The points of all wins after a minute, up to another one.</summary>
    internal int PointsBetween(long after, long upTo)
    {
        var points = 0;
        foreach (var (win, minute) in Wins())
            if (minute > after && minute <= upTo)
                points += PointsOf(win);
        return points;
    }

    private int PointsOf(int win) =>
        StableRandom.Between(plan.Points.Low, plan.Points.High, who.Number, eventId, day, DrawOfPoints, win);

    /// <summary>
    /// The wins of the day, and in which minute each of them comes. The rival sits down to play up to three times, each
    /// time in another part of the day: whoever is awake for 15 hours and plays three times does so once in each five
    /// hours.
    /// </summary>
    private IEnumerable<(int Win, long Minute)> Wins()
    {
        var sittings = StableRandom.Between(1, MostSittings, who.Number, eventId, day, DrawOfSittings);
        var minutesOfPart = who.HoursAwake * 60 / sittings;
        var mostWins = minutesOfPart / MinutesAWin * sittings;
        var wins = Enumerable.Range(0, Math.Min(WantedWins(), mostWins)).ToArray();
        for (var sitting = 0; sitting < sittings; sitting++)
        {
            // Dealt out like cards: of five wins in two sittings, the first one gets those with the numbers 0, 2 and 4.
            // Only their points are drawn by the numbers.
            var ownWins = Array.FindAll(wins, win => win % sittings == sitting);

            var beginningOfPart = day * Minutes + who.WakeHour * 60 + sitting * minutesOfPart;
            var spareMinutes = minutesOfPart - ownWins.Length * MinutesAWin;
            var minute = beginningOfPart + DelayOf(sitting, spareMinutes);
            foreach (var win in ownWins)
            {
                minute += MinutesAWin;
                yield return (win, minute);
            }
        }
    }

    /// <summary>
    /// How often the rival would win, if there was time for it: the more diligent, the more. Luck makes it half to one
    /// and a half times as much.
    /// </summary>
    private int WantedWins()
    {
        var usualWins = plan.Wins.Low + (plan.Wins.High - plan.Wins.Low) * who.Diligence;
        var luck = 0.5 + StableRandom.Value(who.Number, eventId, day);
        return (int)Math.Round(usualWins * rival.Strength * luck);
    }

    /// <summary>The minutes of its part of the day that pass before a sitting begins.</summary>
    /// <param name="spareMinutes">Those that its wins don't need.</param>
    private long DelayOf(int sitting, int spareMinutes) =>
        (long)(StableRandom.Value(who.Number, eventId, day, DrawOfDelay, sitting) * spareMinutes);
}
