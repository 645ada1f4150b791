using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// Brings the scores of the neighbours who compete in events up to date. Each event in which somebody competes has a
/// second table: a row there is somebody's place in the event, with their score.
/// </summary>
internal sealed class SeasonScores(WorldOptions options, Neighbourhood neighbours)
{
    private const string LeaguePlaces = "PL_Tournamentslot",
        GhostPlaces = "PL_SeasontournamentSlots";

    /// <summary>Numbers of events that have ended, and whose scores are final.</summary>
    private readonly HashSet<long> settled = [];

    internal static IReadOnlyList<string> PlaceTables { get; } = [LeaguePlaces, GhostPlaces];

    /// <summary>The table of the places in an event; none if nobody competes in it.</summary>
    internal static string? PlacesOf(string events) =>
        events switch
        {
            "PL_Tournaments" => LeaguePlaces,
            "PL_Seasontournaments" => GhostPlaces,
            _ => null,
        };

    /// <summary>The table of the events to which places belong; none if the table holds no places.</summary>
    internal static string? EventsOf(string places) =>
        places switch
        {
            LeaguePlaces => "PL_Tournaments",
            GhostPlaces => "PL_Seasontournaments",
            _ => null,
        };

    internal void Forget() => settled.Clear();

    private bool IsNeighbour(string player) => neighbours.All.Any(one => one.Id == player);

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
            $"INSERT INTO {WorldSchema.Name(places)} (k, r, row) VALUES (@0, @1, @2) ON CONFLICT (k, r) DO UPDATE SET row = json_set(row, '$.Score', @3) "
                + "WHERE json_extract(row, '$.Score') < @3",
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
        if (players.Exists(IsNeighbour))
            return null;
        var ahead = options.UtcOffset();
        ClockNotes.Write(file, places, planned.Id, ahead);
        return ahead;
    }

    // ---- Taking places away ----

    /// <summary>
    /// Deletes the places in events that ended a month ago. What a player has not settled stays: if it is only the
    /// clock that is wrong, the prize must not be gone.
    /// </summary>
    internal void DropOldPlaces(WorldFile file, string places, string monthAgo)
    {
        var table = WorldSchema.Name(places);
        var endedEvents = file.Query(
            $"SELECT DISTINCT r FROM {table} WHERE json_extract(row, '$.EndTime') < @0",
            reader => reader.GetString(0),
            monthAgo
        );
        foreach (var id in endedEvents)
        {
            var unclaimed = file.Query(
                $"SELECT k FROM {table} WHERE r = @0 AND json_extract(row, '$.isClaim') = 0",
                reader => reader.GetString(0),
                id
            );
            if (unclaimed.TrueForAll(IsNeighbour))
                file.Execute($"DELETE FROM {table} WHERE r = @0", id);
        }
    }

    internal static void DropPlaces(WorldFile file, string places, long eventId)
    {
        file.Execute(
            $"DELETE FROM {WorldSchema.Name(places)} WHERE r = @0",
            eventId.ToString(CultureInfo.InvariantCulture)
        );
        ClockNotes.Delete(file, places, eventId);
    }
}
