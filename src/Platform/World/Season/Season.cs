using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// Has the running event and the next one in every table of events, whatever today's date is, and brings the scores of
/// those who compete up to date. What has ended stays for a month, since prizes are claimed later.
/// </summary>
internal sealed class Season(WorldOptions options, Neighbourhood neighbours) : IChore
{
    /// <summary>
    /// Tables of two events in which players and neighbours compete. A row is somebody's place in one event, with their
    /// score.
    /// </summary>
    private const string LeaguePlaces = "PL_Tournamentslot",
        GhostPlaces = "PL_SeasontournamentSlots";

    private static readonly TimeSpan Kept = TimeSpan.FromDays(30),
        Hour = TimeSpan.FromHours(1),
        Minute = TimeSpan.FromMinutes(1);

    private readonly Lazy<List<SeasonPlan>> plans = new(() => SeasonPlans.Read(options.Content, options.Log));

    /// <summary>When each table was last brought up to date.</summary>
    private readonly Dictionary<string, DateTime> lookedAt = new(StringComparer.Ordinal);

    /// <summary>Numbers of events that have ended, and whose scores are final.</summary>
    private readonly HashSet<long> settled = [];

    public bool IsDue(string table, DateTime now)
    {
        var isScores = table is LeaguePlaces or GhostPlaces;
        if (!isScores && !EventTable.All.ContainsKey(table))
            return false;
        if (!lookedAt.TryGetValue(table, out var last))
            return true;
        var wasClockSetBack = now < last;
        if (wasClockSetBack)
            return true;
        return isScores ? now - last >= Minute : now - last >= Hour || now.Hour != last.Hour;
    }

    public void Forget()
    {
        lookedAt.Clear();
        settled.Clear();
    }

    public void Do(WorldFile file, string table, DateTime now)
    {
        if (table is not (LeaguePlaces or GhostPlaces))
        {
            UpdateEvents(file, table, now);
            return;
        }

        var events = table == LeaguePlaces ? "PL_Tournaments" : "PL_Seasontournaments";
        if (IsDue(events, now))
            UpdateEvents(file, events, now);
        lookedAt[table] = now;
        UpdateScores(file, events, table, now);
    }

    private void UpdateEvents(WorldFile file, string table, DateTime now)
    {
        // A changed plan replaces events that have not begun. One in which somebody has a place stays: the clock may be
        // wrong.
        if (lookedAt.TryAdd(table, now))
        {
            var unlessTaken = PlacesOf(table) is { } places
                ? $" AND k NOT IN (SELECT r FROM {WorldSchema.Name(places)})"
                : "";
            file.Execute(
                $"DELETE FROM {WorldSchema.Name(table)} WHERE json_extract(row, '$.StartDate') > @0{unlessTaken}",
                WorldTime.Write(now)
            );
        }

        lookedAt[table] = now;
        foreach (var plan in plans.Value.Where(plan => plan.Table.Name == table))
            for (var later = 0; later <= 1; later++)
                Add(file, plan.At(now, later), now);
        Clear(file, table, now);
    }

    private void Add(WorldFile file, PlannedEvent planned, DateTime now)
    {
        if (planned.End <= now)
            return;
        var table = planned.Plan.Table.Name;
        var row = planned.Plan.RowOf(planned);
        // An event of an older plan runs on; the new one waits for its next turn.
        if (
            file.ExecuteScalar(
                $"SELECT 1 FROM {WorldSchema.Name(table)} WHERE json_extract(row, '$.StartDate') < @1 AND json_extract(row, '$.EndDate') > @0",
                row.Text(EventTable.Starts),
                row.Text(EventTable.Ends)
            )
            is not null
        )
            return;
        WorldTables.Write(file, CloudTables.Find(table), row);
    }

    /// <summary>
    /// Deletes events that ended a month ago, with all places in them. What a player has not settled stays: if it is
    /// only the clock that is wrong, the prize must not be gone.
    /// </summary>
    private void Clear(WorldFile file, string table, DateTime now)
    {
        var old = WorldTime.Write(now - Kept);
        var events = WorldSchema.Name(table);
        if (PlacesOf(table) is not { } places)
        {
            file.Execute($"DELETE FROM {events} WHERE json_extract(row, '$.EndDate') < @0", old);
            return;
        }

        var ended = file.Query(
            $"SELECT DISTINCT r FROM {WorldSchema.Name(places)} WHERE json_extract(row, '$.EndTime') < @0",
            reader => reader.GetString(0),
            old
        );
        foreach (var id in ended)
        {
            var open = file.Query(
                $"SELECT k FROM {WorldSchema.Name(places)} WHERE r = @0 AND json_extract(row, '$.isClaim') = 0",
                reader => reader.GetString(0),
                id
            );
            if (!open.TrueForAll(IsNeighbour))
                continue;
            file.Execute($"DELETE FROM {WorldSchema.Name(places)} WHERE r = @0", id);
        }

        file.Execute(
            $"DELETE FROM {events} WHERE json_extract(row, '$.EndDate') < @0 AND k NOT IN (SELECT r FROM {WorldSchema.Name(places)})",
            old
        );
        file.Execute(
            $"DELETE FROM meta WHERE substr(name, 1, length(@0)) = @0 AND substr(name, length(@0) + 1) NOT IN (SELECT k FROM {events})",
            AheadMark(places)
        );
    }

    /// <summary>The table of the places in an event; none if nobody competes in it.</summary>
    private static string? PlacesOf(string events) =>
        events switch
        {
            "PL_Tournaments" => LeaguePlaces,
            "PL_Seasontournaments" => GhostPlaces,
            _ => null,
        };

    private bool IsNeighbour(string player) => neighbours.All.Any(one => one.Id == player);

    // ---- Scores ----

    /// <summary>
    /// Goes by the events that stand in their table, and by the rivals that are noted there, whatever the plan says by
    /// now.
    /// </summary>
    private void UpdateScores(WorldFile file, string events, string table, DateTime now)
    {
        foreach (
            var row in file.Query($"SELECT row FROM {WorldSchema.Name(events)}", reader =>
                RowJson.Read(reader.GetString(0))
            )
        )
        {
            var plan = PlanOf(events, row) is { } known
                ? known with
                {
                    Rivals = RivalPlan.Of(row) ?? known.Rivals,
                }
                : null;
            if (
                plan?.Rivals is null
                || !WorldTime.TryRead(row.Text(EventTable.Starts), out var start)
                || !WorldTime.TryRead(row.Text(EventTable.Ends), out var end)
            )
                continue;
            var planned = new PlannedEvent(plan, 0, start, end);
            if (start > now || settled.Contains(planned.Id))
                continue;
            if (AheadIn(file, table, planned) is { } ahead)
                foreach (var (rival, league) in Rivals.Of(planned, neighbours.All))
                    WriteScore(file, table, planned, rival, league, Rivals.Score(rival, league, planned, ahead, now));
            if (now < end)
                continue;
            settled.Add(planned.Id);
            file.Execute("UPDATE meta SET value = '' WHERE name = @0", AheadMark(table) + planned.Id);
        }
    }

    /// <summary>
    /// How far the player's clock was ahead when the event began: travelling does not change the ranking. None once all
    /// scores are final, whatever changes in the plans by then, and for an event whose rivals came before this was
    /// kept: their scores there stay as they are.
    /// </summary>
    private TimeSpan? AheadIn(WorldFile file, string table, PlannedEvent planned)
    {
        var id = planned.Id.ToString(CultureInfo.InvariantCulture);
        var mark = AheadMark(table) + id;
        if (file.ExecuteScalar("SELECT value FROM meta WHERE name = @0", mark) is string kept)
            return kept.Length == 0 ? null : TimeSpan.Parse(kept, CultureInfo.InvariantCulture);
        var players = file.Query(
            $"SELECT k FROM {WorldSchema.Name(table)} WHERE r = @0",
            reader => reader.GetString(0),
            id
        );
        if (players.Exists(IsNeighbour))
            return null;
        var ahead = options.UtcOffset();
        file.Execute(
            "INSERT INTO meta (name, value) VALUES (@0, @1)",
            mark,
            ahead.ToString("c", CultureInfo.InvariantCulture)
        );
        return ahead;
    }

    /// <summary>How the names of such notes begin in the world's own table. The event's number follows.</summary>
    private static string AheadMark(string table) => $"ahead {table} ";

    private SeasonPlan? PlanOf(string table, Row row) =>
        plans.Value.Find(plan =>
            plan.Table.Name == table && plan.Row.Text("TournamentName") == row.Text("TournamentName")
        );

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
        if (PlacesOf(found.Table.Name) is { } places)
        {
            file.Execute(
                $"DELETE FROM {WorldSchema.Name(places)} WHERE r = @0",
                next.Id.ToString(CultureInfo.InvariantCulture)
            );
            file.Execute("DELETE FROM meta WHERE name = @0", AheadMark(places) + next.Id);
        }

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
            foreach (var places in new[] { LeaguePlaces, GhostPlaces })
                file.Execute(
                    $"UPDATE {WorldSchema.Name(places)} SET row = json_set(row, '$.EndTime', @1) WHERE r = @0",
                    id,
                    text
                );
        }

        lookedAt.Clear();
    }

    // ---- Rows of those who compete ----

    private static void WriteScore(
        WorldFile file,
        string table,
        PlannedEvent planned,
        Neighbour rival,
        int? league,
        int score
    )
    {
        var start = WorldTime.Write(planned.Start);
        var row = new Row
        {
            ["Unique_Id"] = rival.Id,
            ["Tournament_Id"] = planned.Id.ToString(CultureInfo.InvariantCulture),
            ["UserName"] = rival.FirstName,
            ["StartTime"] = start,
            ["EndTime"] = WorldTime.Write(planned.End),
            ["isClaim"] = 0,
            ["SlotNo"] = 1,
            ["Score"] = score,
        };
        if (league is { } place)
        {
            row["TournamentName"] = planned.Plan.Row.Text("TournamentName");
            row["SlotTime"] = "1" + start;
            row["League"] = SeasonPlan.Leagues[place];
        }

        // A device clock that was set back takes no points away.
        file.Execute(
            $"INSERT INTO {WorldSchema.Name(table)} (k, r, row) VALUES (@0, @1, @2) ON CONFLICT (k, r) DO UPDATE SET row = json_set(row, '$.Score', @3) "
                + "WHERE json_extract(row, '$.Score') < @3",
            rival.Id,
            row.Text("Tournament_Id"),
            RowJson.Write(row),
            (long)score
        );
    }
}
