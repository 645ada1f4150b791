namespace Pelloria.Platform;

/// <summary>
/// Has the running event and the next one in every table of events, whatever today's date is. What has ended stays for
/// a month, since prizes are claimed later. <see cref="SeasonScores"/> has the scores of those who compete.
/// </summary>
internal sealed class Season(WorldOptions options, Neighbourhood neighbours) : IChore
{
    private static readonly TimeSpan Hour = TimeSpan.FromHours(1),
        Minute = TimeSpan.FromMinutes(1);

    private readonly Lazy<List<SeasonPlan>> plans = new(() => SeasonPlans.Read(options.Content, options.Log));

    /// <summary>When each table was last brought up to date.</summary>
    private readonly Dictionary<string, DateTime> lookedAt = new(StringComparer.Ordinal);

    private readonly SeasonScores scores = new(options, neighbours);

    public bool IsDue(string table, DateTime now)
    {
        var hasScores = EventPlaces.EventsOf(table) is not null;
        var hasEvents = EventTable.All.ContainsKey(table);
        if (!hasScores && !hasEvents)
            return false;
        if (!lookedAt.TryGetValue(table, out var last))
            return true;
        var wasClockSetBack = now < last;
        if (wasClockSetBack)
            return true;
        if (hasScores)
            return now - last >= Minute;
        // Events begin at full hours.
        return now - last >= Hour || now.Hour != last.Hour;
    }

    public void Forget()
    {
        lookedAt.Clear();
        scores.Forget();
    }

    public void Do(WorldFile file, string table, DateTime now)
    {
        if (EventPlaces.EventsOf(table) is not { } events)
        {
            UpdateEvents(file, table, now);
            return;
        }

        if (IsDue(events, now))
            UpdateEvents(file, events, now);
        lookedAt[table] = now;
        scores.Update(file, events, table, plans.Value, now);
    }

    private void UpdateEvents(WorldFile file, string table, DateTime now)
    {
        var isFirstLook = lookedAt.TryAdd(table, now);
        if (isFirstLook)
            EventCleanup.DeletePlanned(file, table, now);

        lookedAt[table] = now;
        foreach (var plan in plans.Value.Where(plan => plan.Table.Name == table))
        {
            Add(file, plan.At(now), now);
            Add(file, plan.At(now, later: 1), now);
        }

        EventCleanup.DeleteOld(file, table, neighbours, now);
    }

    private void Add(WorldFile file, PlannedEvent planned, DateTime now)
    {
        if (planned.End <= now)
            return;
        var table = planned.Plan.Table.Name;
        var row = planned.Plan.RowOf(planned);
        // An event of an older plan runs on; the new one waits for its next turn.
        var overlapping = file.ExecuteScalar(
            $"SELECT 1 FROM {WorldSchema.Name(table)} WHERE json_extract(row, '$.StartDate') < @1 AND json_extract(row, '$.EndDate') > @0",
            row.Text(EventTable.Starts),
            row.Text(EventTable.Ends)
        );
        if (overlapping is null)
            WorldTables.Write(file, CloudTables.Find(table), row);
    }

    // ---- For testers ----

    internal IEnumerable<string> PlansOf(string table) =>
        plans.Value.Where(plan => plan.Table.Name == table).Select(plan => plan.File);

    /// <summary>The next turn of a plan begins now; whatever runs in its table ends.</summary>
    internal void StartNow(WorldFile file, string plan, DateTime now)
    {
        var found = plans.Value.Find(one => one.File == plan);
        if (found is null)
            return;
        var start = new DateTime(now.Ticks - now.Ticks % TimeSpan.TicksPerSecond, DateTimeKind.Utc);
        EndAt(file, found.Table.Name, start, now);
        var next = found.At(now, 1) with { Start = start, End = start + found.Lasts };
        // Events are numbered by their hour: places in one that was begun in the same hour are none in this one.
        if (EventPlaces.TableFor(found.Table.Name) is { } places)
            EventPlaces.DeleteAll(file, places, next.Id);

        WorldTables.Write(file, CloudTables.Find(found.Table.Name), found.RowOf(next));
        Forget();
    }

    /// <summary>The running event ends at another time, for those who take part as well.</summary>
    internal void EndAt(WorldFile file, string table, DateTime end, DateTime now)
    {
        var (time, text) = (WorldTime.Write(now), WorldTime.Write(end));
        var running = file.Query(
            $"SELECT row FROM {WorldSchema.Name(table)} WHERE json_extract(row, '$.StartDate') <= @0 AND json_extract(row, '$.EndDate') > @0",
            reader => RowJson.Read(reader.GetString(0)),
            time
        );
        foreach (var row in running)
        {
            row[EventTable.Ends] = text;
            WorldTables.Write(file, CloudTables.Find(table), row);
            var id = row[EventTable.All[table].Id.Name].Text;
            foreach (var places in EventPlaces.Tables)
                file.Execute(
                    $"UPDATE {WorldSchema.Name(places)} SET row = json_set(row, '$.EndTime', @1) WHERE r = @0",
                    id,
                    text
                );
        }

        lookedAt.Clear();
    }
}
