using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// Brings the scores of the neighbours who compete in events up to date. They stand in the tables of
/// <see cref="EventPlaces"/>.
/// </summary>
internal sealed class SeasonScores(WorldOptions options, Neighbourhood neighbours)
{
    /// <summary>Numbers of events that have ended, and whose scores are final.</summary>
    private readonly HashSet<long> settled = [];

    internal void Forget() => settled.Clear();

    // ---- Scores ----

    internal void Update(WorldFile file, string events, string places, IEnumerable<SeasonPlan> plans, DateTime now)
    {
        var rows = file.Query($"SELECT row FROM {WorldSchema.Name(events)}", reader =>
            RowJson.Read(reader.GetString(0))
        );
        foreach (var row in rows)
        {
            var plan = plans.FirstOrDefault(one =>
                one.Table.Name == events && one.Row.Text("TournamentName") == row.Text("TournamentName")
            );
            if (plan is not null && EventIn(row, plan) is { } planned)
                UpdateEvent(file, places, planned, now);
        }
    }

    /// <summary>
    /// The event as it stands in its row, with the times and rivals that are noted there: the plan may have changed
    /// since.
    /// </summary>
    /// <returns>None if it has no rivals, or no times that can be read.</returns>
    private static PlannedEvent? EventIn(Row row, SeasonPlan plan)
    {
        var rivals = RivalPlan.Of(row) ?? plan.Rivals;
        var hasStart = WorldTime.TryRead(row.Text(EventTable.Starts), out var start);
        var hasEnd = WorldTime.TryRead(row.Text(EventTable.Ends), out var end);
        return rivals is not null && hasStart && hasEnd
            ? new PlannedEvent(plan with { Rivals = rivals }, Turn: 0, start, end)
            : null;
    }

    private void UpdateEvent(WorldFile file, string places, PlannedEvent planned, DateTime now)
    {
        if (planned.Start > now || settled.Contains(planned.Id))
            return;
        if (ClockLeadIn(file, places, planned) is { } ahead)
            foreach (var (rival, league) in Rivals.Of(planned, neighbours.All))
                WriteScore(file, places, planned, rival, league, Rivals.Score(rival, league, planned, ahead, now));

        var hasEnded = now >= planned.End;
        if (!hasEnded)
            return;
        settled.Add(planned.Id);
        ClockNotes.Settle(file, places, planned.Id);
    }

    private static void WriteScore(
        WorldFile file,
        string places,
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
        if (league is { } index)
        {
            row["TournamentName"] = planned.Plan.Row.Text("TournamentName");
            row["SlotTime"] = "1" + start;
            row["League"] = SeasonPlan.Leagues[index];
        }

        // A device clock that was set back takes no points away.
        file.Execute(
            $"""
            INSERT INTO {WorldSchema.Name(places)} (k, r, row) VALUES (@0, @1, @2)
            ON CONFLICT (k, r) DO UPDATE SET row = json_set(row, '$.Score', @3)
            WHERE json_extract(row, '$.Score') < @3
            """,
            rival.Id,
            row.Text("Tournament_Id"),
            RowJson.Write(row),
            (long)score
        );
    }

    // ---- The player's clock ----

    /// <summary>
    /// How far the player's clock was ahead when the event began: travelling does not change the ranking. None once all
    /// scores are final, whatever changes in the plans by then, and for an event whose rivals came before this was
    /// kept: their scores there stay as they are.
    /// </summary>
    private TimeSpan? ClockLeadIn(WorldFile file, string places, PlannedEvent planned)
    {
        if (ClockNotes.Find(file, places, planned.Id) is { } note)
            return note.IsSettled ? null : note.Lead;

        var players = file.Query(
            $"SELECT k FROM {WorldSchema.Name(places)} WHERE r = @0",
            reader => reader.GetString(0),
            planned.Id.ToString(CultureInfo.InvariantCulture)
        );
        if (players.Exists(neighbours.Has))
            return null;
        var ahead = options.UtcOffset();
        ClockNotes.Write(file, places, planned.Id, ahead);
        return ahead;
    }
}
