namespace Pelloria.Platform;

/// <summary>Reads and checks the plans of all events, the files of "content/online/season".</summary>
public static class SeasonPlans
{
    private const int CheckedWeeks = 60;

    internal static List<SeasonPlan> Read(string content, Action<string> fault)
    {
        var plans = new List<SeasonPlan>();
        var folder = Path.Combine(content, "season");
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
            catch (Exception e) when (e is FormatException or InvalidOperationException or KeyNotFoundException)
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
        return faults;
    }

    private static IEnumerable<string> UnknownRewards(SeasonPlan plan, Func<string, string, bool> isReward)
    {
        var attributes = plan.Turns.Prepend(plan.Row).SelectMany(row => row);
        foreach (var (name, value) in attributes.Where(one => EventTable.IsReward(one.Key)))
            foreach (var reward in value.Text.Split(',', ';'))
                if (!isReward(plan.Table.Name, reward))
                    yield return $"{plan.File}: {name}: there is no reward \"{reward}\"";
    }

    /// <summary>With two running rows the game takes none.</summary>
    private static IEnumerable<string> Overlaps(SeasonPlan[] plans)
    {
        var start = new DateTime(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        var events = plans
            .SelectMany(plan =>
                Enumerable
                    .Range(0, (int)(CheckedWeeks * 7 / plan.Every.TotalDays))
                    .Select(later => plan.At(start, later))
            )
            .OrderBy(one => one.Start)
            .ToArray();
        return events
            .Zip(events.Skip(1))
            .Where(pair => pair.Second.Start < pair.First.End)
            .Select(pair => $"{pair.Second.Plan.File}: begins while {pair.First.Plan.File} runs")
            .Distinct();
    }
}
