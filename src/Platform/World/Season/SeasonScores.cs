using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// Raises the scores of the invented neighbours who compete in events, whenever somebody looks at the tables of <see
/// cref="EventPlaces"/>.
/// </summary>
internal sealed class SeasonScores(WorldOptions options, Neighbourhood neighbours)
{
    /// <summary>Numbers of events that have ended, and whose scores are final.</summary>
    private readonly HashSet<long> settled = [];

    internal void Forget() => settled.Clear();

    /// <param name="eventTable">All events in this table are looked at.</param>
    /// <param name="placeTable">The table of the places and scores in them.</param>
    internal void Update(
        WorldFile file,
        string eventTable,
        string placeTable,
        IEnumerable<SeasonPlan> plans,
        DateTime now
    )
    {
        var rows = file.Query($"SELECT row FROM {WorldSchema.Name(eventTable)}", reader =>
            RowJson.Read(reader.GetString(0))
        );
        foreach (var row in rows)
        {
            // Several plans may share a table. Those of leagues tell their events apart by this name.
            var plan = plans.FirstOrDefault(one =>
                one.Table.Name == eventTable && one.Row.Text("TournamentName") == row.Text("TournamentName")
            );
            if (plan is not null && EventIn(row, plan) is { } planned)
                UpdateEvent(file, placeTable, planned, now);
        }
    }

    /// <summary>
    /// The event as it stands in its row, with the times and rivals that are noted there: the plan may have changed
    /// since.
    /// </summary>
    /// <returns>Null if it has no rivals, or no times that can be read.</returns>
    private static PlannedEvent? EventIn(Row row, SeasonPlan plan)
    {
        var rivals = RivalPlan.Of(row) ?? plan.Rivals;
        var hasStart = WorldTime.TryRead(row.Text(EventTable.Starts), out var start);
        var hasEnd = WorldTime.TryRead(row.Text(EventTable.Ends), out var end);
        return rivals is not null && hasStart && hasEnd
            ? new PlannedEvent(plan with { Rivals = rivals }, Turn: 0, start, end)
            : null;
    }

    private void UpdateEvent(WorldFile file, string placeTable, PlannedEvent planned, DateTime now)
    {
        var hasBegun = planned.Start <= now;
        if (!hasBegun || settled.Contains(planned.Id))
            return;

        if (FindClockLead(file, placeTable, planned) is { } clockLead)
            foreach (var rival in Rival.Of(planned, neighbours.All))
                WriteScore(file, placeTable, rival, rival.ScoreAt(now, clockLead));

        var hasEnded = now >= planned.End;
        if (!hasEnded)
            return;
        settled.Add(planned.Id);
        ClockNotes.Settle(file, placeTable, planned.Id);
    }

    /// <summary>
    /// How far the player's clock was ahead of UTC when the event began, by which its rivals live. It is noted when
    /// their first scores are written.
    /// </summary>
    /// <returns>Null if no score may change any more.</returns>
    private TimeSpan? FindClockLead(WorldFile file, string placeTable, PlannedEvent planned)
    {
        if (ClockNotes.Find(file, placeTable, planned.Id) is { } note)
            return note.IsSettled ? null : note.Lead;
        // The event began in an older version, which noted no clock. Its scores stay as they are.
        if (HasRivals(file, placeTable, planned.Id))
            return null;

        var clockLead = options.UtcOffset();
        ClockNotes.Write(file, placeTable, planned.Id, clockLead);
        return clockLead;
    }

    private bool HasRivals(WorldFile file, string placeTable, long eventId)
    {
        var players = file.Query(
            $"SELECT {EventPlaces.PlayerColumn} FROM {WorldSchema.Name(placeTable)} WHERE {EventPlaces.EventColumn} = @0",
            reader => reader.GetString(0),
            eventId.ToString(CultureInfo.InvariantCulture)
        );
        return players.Exists(neighbours.Has);
    }

    private static void WriteScore(WorldFile file, string placeTable, Rival rival, int score)
    {
        // Players of an event compete in groups, its slots. All rivals are in the first one, and in leagues SlotTime
        // begins with its number.
        const int slot = 1;
        var planned = rival.Event;
        var start = WorldTime.Write(planned.Start);
        var row = new Row
        {
            ["Unique_Id"] = rival.Who.Id,
            ["Tournament_Id"] = planned.Id.ToString(CultureInfo.InvariantCulture),
            ["UserName"] = rival.Who.FirstName,
            ["StartTime"] = start,
            ["EndTime"] = WorldTime.Write(planned.End),
            ["isClaim"] = 0,
            ["SlotNo"] = slot,
            ["Score"] = score,
        };
        if (rival.League is { } league)
        {
            row["TournamentName"] = planned.Plan.Row.Text("TournamentName");
            row["SlotTime"] = string.Create(CultureInfo.InvariantCulture, $"{slot}{start}");
            row["League"] = SeasonPlan.Leagues[league];
        }

        // A score never falls: a device clock that was set back takes no points away.
        file.Execute(
            $"""
            INSERT INTO {WorldSchema.Name(placeTable)} (k, r, row) VALUES (@0, @1, @2)
            ON CONFLICT (k, r) DO UPDATE SET row = json_set(row, '$.Score', @3)
            WHERE json_extract(row, '$.Score') < @3
            """,
            rival.Who.Id,
            row.Text("Tournament_Id"),
            RowJson.Write(row),
            (long)score
        );
    }
}
