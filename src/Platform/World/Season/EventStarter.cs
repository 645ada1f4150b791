namespace Pelloria.Platform;

/// <summary>Lets testers begin and end events of the <see cref="World"/> on this machine at any time.</summary>
public sealed class EventStarter
{
    private readonly World world;
    private readonly Season season;

    internal EventStarter(World world, Season season) => (this.world, this.season) = (world, season);

    /// <summary>Names of all tables with events.</summary>
    public static IEnumerable<string> Tables => EventTable.All.Keys;

    /// <summary>Names of the plans by which events of a table come, such as "blast.json".</summary>
    public IEnumerable<string> PlansOf(string table) =>
        season.Plans.Where(plan => plan.Table.Name == table).Select(plan => plan.File);

    /// <summary>The next turn of a plan begins now; whatever runs in its table ends.</summary>
    public void StartNow(string table, string planName)
    {
        if (season.Plans.FirstOrDefault(one => one.File == planName) is { } plan)
            world.Write(table, file => Start(file, plan));
    }

    /// <summary>The running event of a table ends in a minute.</summary>
    public void EndSoon(string table) => world.Write(table, file => EndRunningSoon(file, table));

    private void EndRunningSoon(WorldFile file, string table)
    {
        EndRunning(file, table, end: world.Options.Clock().AddMinutes(1));
        season.Reset();
    }

    private void Start(WorldFile file, SeasonPlan plan)
    {
        var table = plan.Table.Name;
        var now = world.Options.Clock();
        // Without the part of a second: rows do not have it.
        var start = new DateTime(now.Ticks - now.Ticks % TimeSpan.TicksPerSecond, DateTimeKind.Utc);
        EndRunning(file, table, end: start);

        // The next one of the plan, but it begins now.
        var next = plan.EventAt(now, later: 1) with { Start = start, End = start + plan.Length };
        // Events are numbered by the hour in which they begin. If one was begun in this same hour, its places would
        // count for this one.
        if (EventPlaces.PlaceTableFor(table) is { } placeTable)
            EventPlaces.DeleteAll(file, placeTable, next.Id);
        WorldRows.Write(file, table, plan.RowOf(next));
        season.Reset();
    }

    /// <summary>Changes when the running event ends, in its own row and in the places of all who take part.</summary>
    private void EndRunning(WorldFile file, string table, DateTime end)
    {
        var running = file.Query(
            $"""
            SELECT row FROM {WorldSchema.QuoteName(table)}
            WHERE json_extract(row, '$.{EventTable.StartColumn}') <= @0 AND json_extract(row, '$.{EventTable.EndColumn}') > @0
            """,
            reader => RowJson.Read(reader.GetString(0)),
            WorldTime.Write(world.Options.Clock())
        );
        foreach (var row in running)
        {
            row[EventTable.EndColumn] = WorldTime.Write(end);
            WorldRows.Write(file, table, row);
            EventPlaces.ChangeEnd(file, table, row[EventTable.All[table].Id.Name].Text, end);
        }
    }
}
