namespace Pelloria.Platform;

/// <summary>Reads and checks the plans of all events, the files of "content/online/season".</summary>
public static class SeasonPlans
{
    /// <summary>
    /// Hours that an event lasts at most. The pages of content/online and src/Game/Cloud say so, too.
    /// </summary>
    public const int MaxHours = 96;

    /// <summary>The least time between two events of one table. The page of content/online names it, too.</summary>
    private static readonly TimeSpan Quiet = TimeSpan.FromHours(1);

    /// <summary>Events of the next <see cref="CheckedDays"/> are checked.</summary>
    private static readonly DateTime CheckedFrom = new(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Sixty weeks. Plans that come every one to six weeks have all begun anew together by then: what has not
    /// overlapped until then never will.
    /// </summary>
    private const int CheckedDays = 60 * 7;

    /// <param name="content">The folder "content/online".</param>
    /// <param name="fault">Called with each mistake.</param>
    internal static List<SeasonPlan> Read(string content, Action<string> fault) =>
        ReadFolder(Path.Combine(content, "season"), fault);

    internal static List<SeasonPlan> ReadFolder(string folder, Action<string> fault)
    {
        var plans = new List<SeasonPlan>();
        if (!Directory.Exists(folder))
            return plans;
        foreach (var path in Directory.EnumerateFiles(folder, "*.json").Order(StringComparer.Ordinal))
        {
            if (ContentFiles.Read(path, fault) is not { } root)
                continue;
            try
            {
                plans.Add(SeasonPlanReader.Read(Path.GetFileName(path), root));
            }
            catch (Exception e) when (e is FormatException or InvalidOperationException)
            {
                fault($"{ContentFiles.Short(path)}: {e.Message}");
            }
        }

        return plans;
    }

    /// <summary>All mistakes, for those who write plans.</summary>
    /// <param name="content">The folder "content/online".</param>
    /// <param name="isReward">Whether the events of a table can bring a reward such as "Coin_25".</param>
    public static List<string> Check(string content, Func<string, string, bool> isReward)
    {
        var faults = new List<string>();
        var plans = Read(content, faults.Add);
        foreach (var plan in plans)
            faults.AddRange(UnknownRewards(plan, isReward));
        foreach (var table in plans.GroupBy(plan => plan.Table))
            faults.AddRange(Overlaps([.. table]));
        faults.AddRange(MissingRivals(plans, new Neighbourhood(new WorldOptions { Content = content }).All.Count));
        return faults;
    }

    /// <summary>Nobody takes part in two leagues at once.</summary>
    private static IEnumerable<string> MissingRivals(IEnumerable<SeasonPlan> plans, int neighbours)
    {
        foreach (var plan in plans)
        {
            var needed = Math.Max(plan.Rivals?.PerLeague * SeasonPlan.Leagues.Length ?? 0, plan.Rivals?.InSlot ?? 0);
            if (needed > neighbours)
                yield return $"{plan.File}: needs {needed} rivals, and neighbours.json has {neighbours}";
        }
    }

    private static IEnumerable<string> UnknownRewards(SeasonPlan plan, Func<string, string, bool> isReward)
    {
        var attributes = plan.ValuesByTurn.Prepend(plan.CommonValues).SelectMany(row => row);
        foreach (var (name, value) in attributes.Where(one => EventTable.IsReward(one.Key)))
            foreach (var reward in value.Text.Split(',', ';'))
                if (!isReward(plan.Table.Name, reward))
                    yield return $"{plan.File}: {name}: there is no reward \"{reward}\"";
    }

    /// <summary>
    /// With two running rows the game takes none, or with ghosts only the first. So there has to be some time between
    /// them.
    /// </summary>
    /// <param name="plans">All of one table.</param>
    private static IEnumerable<string> Overlaps(SeasonPlan[] plans)
    {
        var faults = new HashSet<string>();
        PlannedEvent? running = null;
        foreach (var next in plans.SelectMany(CheckedEvents).OrderBy(one => one.Start))
        {
            if (next.Start < running?.End)
                faults.Add($"{next.Plan.File}: begins while {running.Plan.File} runs");
            else if (running is not null && next.Start < running.End + Quiet)
                faults.Add($"{next.Plan.File}: begins less than {Quiet.TotalHours} h after {running.Plan.File} ends");
            // Of several that run, the longest one may reach into further events.
            if (running is null || next.End > running.End)
                running = next;
        }

        return faults;
    }

    private static IEnumerable<PlannedEvent> CheckedEvents(SeasonPlan plan)
    {
        var count = (int)(CheckedDays / plan.Interval.TotalDays);
        return Enumerable.Range(0, count).Select(later => plan.EventAt(CheckedFrom, later));
    }
}
