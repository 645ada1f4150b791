namespace Pelloria.Platform;

/// <summary>
/// Deletes events that nobody needs any more from their tables, and those that will not come after all.
/// </summary>
internal static class EventCleanup
{
    /// <summary>Prizes are claimed later than an event ends.</summary>
    private static readonly TimeSpan Kept = TimeSpan.FromDays(30);

    /// <summary>
    /// A changed plan replaces events that have not begun. One in which somebody has a place stays: the clock may be
    /// wrong.
    /// </summary>
    internal static void DeletePlanned(WorldFile file, string table, DateTime now)
    {
        var unlessTaken = EventPlaces.TableFor(table) is { } places
            ? $" AND k NOT IN (SELECT r FROM {WorldSchema.Name(places)})"
            : "";
        file.Execute(
            $"DELETE FROM {WorldSchema.Name(table)} WHERE json_extract(row, '$.StartDate') > @0{unlessTaken}",
            WorldTime.Write(now)
        );
    }

    /// <summary>
    /// Deletes events that ended a month ago, with all places in them. What a player has not settled stays: if it is
    /// only the clock that is wrong, the prize must not be gone.
    /// </summary>
    internal static void DeleteOld(WorldFile file, string table, Neighbourhood neighbours, DateTime now)
    {
        var monthAgo = WorldTime.Write(now - Kept);
        var events = WorldSchema.Name(table);
        if (EventPlaces.TableFor(table) is not { } places)
        {
            file.Execute($"DELETE FROM {events} WHERE json_extract(row, '$.EndDate') < @0", monthAgo);
            return;
        }

        EventPlaces.DeleteOld(file, places, monthAgo, neighbours);
        file.Execute(
            $"""
            DELETE FROM {events}
            WHERE json_extract(row, '$.EndDate') < @0 AND k NOT IN (SELECT r FROM {WorldSchema.Name(places)})
            """,
            monthAgo
        );
        ClockNotes.DeleteWithoutEvent(file, places, table);
    }
}
