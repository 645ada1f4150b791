namespace Pelloria.Platform;

/// <summary>
/// Raises the scores of the invented neighbours who compete in events, whenever somebody looks at the tables of <see
/// cref="EventPlaces"/>.
/// </summary>
internal sealed class SeasonScores(WorldOptions options, Neighbourhood neighbours)
{
    /// <summary>
    /// Events that have ended, and whose scores are final. <see cref="EventClockOffsets"/> say so, too, for other
    /// programs and later starts.
    /// </summary>
    private readonly HashSet<(string PlaceTable, long EventId)> settled = [];

    internal void Reset() => settled.Clear();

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
        var rows = file.Query($"SELECT row FROM {WorldSchema.QuoteName(eventTable)}", reader =>
            RowJson.Read(reader.GetString(0))
        );
        SeasonPlan[] plansOfTable = [.. plans.Where(one => one.Table.Name == eventTable)];
        foreach (var row in rows)
        {
            // The plans of leagues share a table, and tell their events apart by this name. In all others it is empty.
            var name = row.Text("TournamentName");
            var plan = Array.Find(plansOfTable, one => one.CommonValues.Text("TournamentName") == name);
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
        var hasStart = WorldTime.TryRead(row.Text(EventTable.StartColumn), out var start);
        var hasEnd = WorldTime.TryRead(row.Text(EventTable.EndColumn), out var end);
        return rivals is not null && hasStart && hasEnd
            ? new PlannedEvent(plan with { Rivals = rivals }, Turn: 0, start, end)
            : null;
    }

    private void UpdateEvent(WorldFile file, string placeTable, PlannedEvent planned, DateTime now)
    {
        var hasBegun = planned.Start <= now;
        if (!hasBegun || settled.Contains((placeTable, planned.Id)))
            return;

        if (FindOrStoreUtcOffset(file, placeTable, planned) is { } utcOffset)
            foreach (var rival in Rival.DrawFor(planned, neighbours.All))
                RivalPlaces.Write(file, placeTable, rival, rival.ScoreAt(now, utcOffset));

        var hasEnded = now >= planned.End;
        if (!hasEnded)
            return;
        settled.Add((placeTable, planned.Id));
        EventClockOffsets.MarkFinal(file, placeTable, planned.Id);
    }

    /// <summary>
    /// How far the player's clock was ahead of UTC when the rivals of the event got their first scores. They live by it
    /// until the end.
    /// </summary>
    /// <returns>Null if no score may change any more.</returns>
    private TimeSpan? FindOrStoreUtcOffset(WorldFile file, string placeTable, PlannedEvent planned)
    {
        if (EventClockOffsets.Find(file, placeTable, planned.Id) is { } note)
            return note.IsFinal ? null : note.UtcOffset;
        // The event began in an older version, which noted no clock. Its scores stay as they are.
        if (RivalPlaces.AreThere(file, placeTable, planned.Id, neighbours))
            return null;

        var utcOffset = options.UtcOffset();
        EventClockOffsets.Write(file, placeTable, planned.Id, utcOffset);
        return utcOffset;
    }
}
