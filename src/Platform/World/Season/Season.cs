namespace Pelloria.Platform;

/// <summary>
/// Has the running event and the next one in every table of events, whatever today's date is, and brings the scores of those who
/// compete up to date. What has ended stays for a month, since prizes are claimed later.
/// </summary>
internal sealed class Season(WorldOptions options, Neighbourhood neighbours) : IChore
{
    private const string Leagues = "PL_Tournamentslot", Slots = "PL_SeasontournamentSlots";

    private static readonly TimeSpan Kept = TimeSpan.FromDays(30), Hour = TimeSpan.FromHours(1), Minute = TimeSpan.FromMinutes(1);

    private readonly Lazy<List<SeasonPlan>> plans = new(() => SeasonPlans.Read(options.Content, options.Log));
    private readonly Dictionary<string, DateTime> lookedAt = new(StringComparer.Ordinal);
    private readonly HashSet<long> settled = [];

    public bool IsDue(string table, DateTime now)
    {
        var isScores = table is Leagues or Slots;
        if (!isScores && !EventTable.All.ContainsKey(table)) return false;
        return !lookedAt.TryGetValue(table, out var last) || now < last || now - last >= (isScores ? Minute : Hour) || (!isScores && now.Hour != last.Hour);
    }

    public void Forget()
    {
        lookedAt.Clear();
        settled.Clear();
    }

    public void Do(WorldFile file, string table, DateTime now)
    {
        if (table is not (Leagues or Slots))
        {
            BringEvents(file, table, now);
            return;
        }

        var events = table == Leagues ? "PL_Tournaments" : "PL_Seasontournaments";
        if (IsDue(events, now)) BringEvents(file, events, now);
        lookedAt[table] = now;
        foreach (var plan in plans.Value.Where(plan => plan.Table.Name == events && plan.Rivals is not null)) BringScores(file, plan, table, now);
    }

    private void BringEvents(WorldFile file, string table, DateTime now)
    {
        // A changed plan counts for what has not begun.
        if (lookedAt.TryAdd(table, now))
            file.Do($"DELETE FROM {WorldSchema.Name(table)} WHERE json_extract(row, '$.StartDate') > @0", WorldTime.Write(now));
        lookedAt[table] = now;
        foreach (var plan in plans.Value.Where(plan => plan.Table.Name == table))
            for (var later = 0; later <= 1; later++) Add(file, plan.At(now, later), now);
        Clear(file, table, now);
    }

    private void Add(WorldFile file, PlannedEvent planned, DateTime now)
    {
        if (planned.End <= now) return;
        var table = planned.Plan.Table.Name;
        var row = planned.Plan.RowOf(planned);
        // An event of an older plan runs on; the new one waits for its next turn.
        if (file.Ask($"SELECT 1 FROM {WorldSchema.Name(table)} WHERE json_extract(row, '$.StartDate') < @1 AND json_extract(row, '$.EndDate') > @0",
                row.Text(EventTable.Starts), row.Text(EventTable.Ends)) is not null) return;
        WorldTables.Write(file, CloudTables.Find(table), row);
    }

    private static void Clear(WorldFile file, string table, DateTime now)
    {
        var old = WorldTime.Write(now - Kept);
        file.Do($"DELETE FROM {WorldSchema.Name(table)} WHERE json_extract(row, '$.EndDate') < @0", old);
        if (table == "PL_Tournaments") file.Do($"DELETE FROM {WorldSchema.Name(Leagues)} WHERE json_extract(row, '$.EndTime') < @0", old);
        if (table == "PL_Seasontournaments") file.Do($"DELETE FROM {WorldSchema.Name(Slots)} WHERE json_extract(row, '$.EndTime') < @0", old);
    }

    // ---- Scores ----

    private void BringScores(WorldFile file, SeasonPlan plan, string table, DateTime now)
    {
        for (var later = -1; later <= 0; later++)
        {
            var planned = plan.At(now, later);
            if (settled.Contains(planned.Id) || now - planned.End > Kept || !IsPlayed(file, planned)) continue;
            foreach (var rival in Rivals.Of(planned, neighbours.All)) Bring(file, table, planned, rival, Rivals.Score(rival, planned, now));
            if (now >= planned.End) settled.Add(planned.Id);
        }
    }

    /// <summary>Only events that stand in their table have players.</summary>
    private static bool IsPlayed(WorldFile file, PlannedEvent planned) =>
        file.Ask($"SELECT 1 FROM {WorldSchema.Name(planned.Plan.Table.Name)} WHERE json_extract(row, '$.StartDate') = @0", WorldTime.Write(planned.Start)) is not null;

    private static void Bring(WorldFile file, string table, PlannedEvent planned, Neighbour rival, int score)
    {
        var start = WorldTime.Write(planned.Start);
        var row = new Row
        {
            ["Unique_Id"] = rival.Id,
            ["Tournament_Id"] = planned.Id.ToString(System.Globalization.CultureInfo.InvariantCulture),
            ["UserName"] = rival.FirstName,
            ["StartTime"] = start,
            ["EndTime"] = WorldTime.Write(planned.End),
            ["isClaim"] = 0,
            ["SlotNo"] = 1,
            ["Score"] = score,
        };
        if (table == Leagues)
        {
            row["TournamentName"] = planned.Plan.Row.Text("TournamentName");
            row["SlotTime"] = "1" + start;
            row["League"] = rival.League;
        }

        // A device clock that was set back takes no points away.
        file.Do($"INSERT INTO {WorldSchema.Name(table)} (k, r, row) VALUES (@0, @1, @2) ON CONFLICT (k, r) DO UPDATE SET row = json_set(row, '$.Score', @3) " +
            "WHERE json_extract(row, '$.Score') < @3", rival.Id, row.Text("Tournament_Id"), RowText.Write(row), (long)score);
    }
}
