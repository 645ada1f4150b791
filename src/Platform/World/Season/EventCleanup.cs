namespace Pelloria.Platform;

/// <summary>
/// Deletes events of the <see cref="World"/> on this machine from their tables: those that nobody needs any more, and
/// those that will not come after all.
/// </summary>
internal static class EventCleanup
{
    /// <summary>Prizes are claimed later than an event ends.</summary>
    private static readonly TimeSpan Kept = TimeSpan.FromDays(30);

    /// <summary>
    /// Deletes events that have not begun: the plan may have changed, and puts its own in their place. One in which
    /// somebody has a place has begun, whatever a wrong clock says, and stays.
    /// </summary>
    internal static void DeletePlanned(WorldFile file, string eventTable, DateTime now) =>
        file.Execute(
            $"""
            DELETE FROM {WorldSchema.QuoteName(eventTable)}
            WHERE json_extract(row, '$.{EventTable.StartColumn}') > @0 {AndHasNoPlaces(eventTable)}
            """,
            WorldTime.Write(now)
        );

    /// <summary>
    /// Deletes events that ended long ago, with the places in them. Those with a prize that nobody has claimed stay.
    /// </summary>
    internal static void DeleteOld(WorldFile file, string eventTable, Neighbourhood neighbours, DateTime now)
    {
        var keptSince = WorldTime.Write(now - Kept);
        var placeTable = EventPlaces.PlaceTableFor(eventTable);
        // First the places: an event goes only once it has none. Then the notes about events that are gone.
        if (placeTable is not null)
            EventPlaces.DeleteOld(file, placeTable, keptSince, neighbours);
        file.Execute(
            $"""
            DELETE FROM {WorldSchema.QuoteName(eventTable)}
            WHERE json_extract(row, '$.{EventTable.EndColumn}') < @0 {AndHasNoPlaces(eventTable)}
            """,
            keptSince
        );
        if (placeTable is not null)
            EventClockOffsets.DeleteWithoutEvent(file, placeTable, eventTable);
    }

    /// <summary>
    /// A further condition in SQL, which begins with "AND"; empty for events in which nobody competes.
    /// </summary>
    private static string AndHasNoPlaces(string eventTable) =>
        EventPlaces.PlaceTableFor(eventTable) is { } placeTable
            ? $"AND {WorldSchema.KeyColumn} NOT IN (SELECT {EventPlaces.EventColumn} FROM {WorldSchema.QuoteName(placeTable)})"
            : "";
}
