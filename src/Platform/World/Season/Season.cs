namespace Pelloria.Platform;

/// <summary>
/// Makes events come and go in the <see cref="World"/> on this machine, by the plans of "content/online/season". Each
/// table of events has the running one, if there is one, and the next of each plan. What has ended stays for a while,
/// since prizes are claimed later.
/// </summary>
internal sealed class Season(WorldOptions options, Neighbourhood neighbours) : IChore
{
    private static readonly TimeSpan Hour = TimeSpan.FromHours(1),
        Minute = TimeSpan.FromMinutes(1);

    private readonly Lazy<List<SeasonPlan>> plans = new(() =>
        options.Plans is { } folder
            ? SeasonPlans.ReadFolder(folder, options.Log)
            : SeasonPlans.Read(options.Content, options.Log)
    );

    internal IReadOnlyList<SeasonPlan> Plans => plans.Value;

    /// <summary>
    /// When each table was last brought up to date: those of events, and those of the scores in them.
    /// </summary>
    private readonly Dictionary<string, DateTime> lookedAt = new(StringComparer.Ordinal);

    private readonly SeasonScores scores = new(options, neighbours);

    public bool IsDue(string table, DateTime now)
    {
        var hasScores = EventPlaces.EventTableFor(table) is not null;
        var hasEvents = EventTable.All.ContainsKey(table);
        if (!hasScores && !hasEvents)
            return false;
        if (!lookedAt.TryGetValue(table, out var last))
            return true;

        var wasClockSetBack = now < last;
        if (wasClockSetBack)
            return true;
        // Scores grow all the time.
        if (hasScores)
            return now - last >= Minute;
        // Events begin at full hours.
        return now.Hour != last.Hour || now - last >= Hour;
    }

    public void Reset()
    {
        lookedAt.Clear();
        scores.Reset();
    }

    public void Do(WorldFile file, string table, DateTime now)
    {
        if (EventPlaces.EventTableFor(table) is not { } eventTable)
        {
            UpdateEvents(file, table, now);
            return;
        }

        // First the events: only those that are there can have scores.
        if (IsDue(eventTable, now))
            UpdateEvents(file, eventTable, now);
        scores.Update(file, eventTable, placeTable: table, plans.Value, now);
        lookedAt[table] = now;
    }

    private void UpdateEvents(WorldFile file, string table, DateTime now)
    {
        var isFirstLook = !lookedAt.ContainsKey(table);
        lookedAt[table] = now;
        // The plans may have changed since the last start.
        if (isFirstLook)
            EventCleanup.DeletePlanned(file, table, now);

        foreach (var plan in plans.Value.Where(plan => plan.Table.Name == table))
        {
            Add(file, plan.EventAt(now), now);
            Add(file, plan.EventAt(now, later: 1), now);
        }

        EventCleanup.DeleteOld(file, table, neighbours, now);
    }

    /// <summary>Adds an event to its table, unless it has ended or another one still runs then.</summary>
    private static void Add(WorldFile file, PlannedEvent planned, DateTime now)
    {
        if (planned.End <= now)
            return;
        var table = planned.Plan.Table.Name;
        var row = planned.Plan.RowOf(planned);
        // An event of an older plan runs on; the new one waits for its next turn.
        var overlapping = file.ExecuteScalar(
            $"""
            SELECT 1 FROM {WorldSchema.QuoteName(table)}
            WHERE json_extract(row, '$.{EventTable.StartColumn}') < @0 AND json_extract(row, '$.{EventTable.EndColumn}') > @1
            """,
            row.Text(EventTable.EndColumn),
            row.Text(EventTable.StartColumn)
        );
        if (overlapping is null)
            WorldRows.Write(file, table, row);
    }
}
