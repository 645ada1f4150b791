using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// Knows the tables in which everybody who competes in an event has a place and a score. Each table of such events has
/// one beside it.
/// </summary>
internal static class EventPlaces
{
    /// <summary>Columns of these tables in the world's file: who has the place, and the id of the event.</summary>
    internal const string PlayerColumn = WorldSchema.KeyColumn,
        EventColumn = WorldSchema.RangeColumn;

    private const string Leagues = "PL_Tournaments",
        LeaguePlaces = "PL_Tournamentslot",
        Ghosts = "PL_Seasontournaments",
        GhostPlaces = "PL_SeasontournamentSlots";

    /// <summary>The table of the places in a table's events; null if nobody competes in them.</summary>
    internal static string? PlaceTableFor(string eventTable) =>
        eventTable switch
        {
            Leagues => LeaguePlaces,
            Ghosts => GhostPlaces,
            _ => null,
        };

    /// <summary>The table of the events to which places belong; null if the table holds no places.</summary>
    internal static string? EventTableFor(string table) =>
        table switch
        {
            LeaguePlaces => Leagues,
            GhostPlaces => Ghosts,
            _ => null,
        };

    /// <summary>An event ends at another time, and the places of all who take part say so, too.</summary>
    /// <param name="eventTable">
    /// The table that has the event. In another one, an event that begins in the same hour has the same id.
    /// </param>
    internal static void ChangeEnd(WorldFile file, string eventTable, string eventId, DateTime end)
    {
        if (PlaceTableFor(eventTable) is not { } placeTable)
            return;
        file.Execute(
            $"UPDATE {WorldSchema.QuoteName(placeTable)} SET row = json_set(row, '$.EndTime', @1) WHERE {EventColumn} = @0",
            eventId,
            WorldTime.Write(end)
        );
    }

    /// <summary>
    /// Deletes the places in events that ended long ago. If a player has not claimed their prize, the event stays:
    /// it may be only the clock that is wrong.
    /// </summary>
    /// <param name="keptSince">Written like the times in the rows, so that the order of the texts is that of the
    /// times.</param>
    internal static void DeleteOld(WorldFile file, string placeTable, string keptSince, Neighbourhood neighbours)
    {
        var table = WorldSchema.QuoteName(placeTable);
        var endedEvents = file.Query(
            $"SELECT DISTINCT {EventColumn} FROM {table} WHERE json_extract(row, '$.EndTime') < @0",
            reader => reader.GetString(0),
            keptSince
        );
        foreach (var id in endedEvents)
        {
            // Every place says whether its prize was claimed, from the beginning.
            var unclaimed = file.Query(
                $"SELECT {PlayerColumn} FROM {table} WHERE {EventColumn} = @0 AND json_extract(row, '$.isClaim') = 0",
                reader => reader.GetString(0),
                id
            );
            // Neighbours claim nothing.
            var hasEverybodyClaimed = unclaimed.TrueForAll(neighbours.Has);
            if (hasEverybodyClaimed)
                DeletePlaces(file, placeTable, id);
        }
    }

    /// <summary>Deletes all places in an event, so that a new one of the same number begins without them.</summary>
    internal static void DeleteAll(WorldFile file, string placeTable, long eventId)
    {
        DeletePlaces(file, placeTable, eventId.ToString(CultureInfo.InvariantCulture));
        EventClockOffsets.Delete(file, placeTable, eventId);
    }

    private static void DeletePlaces(WorldFile file, string placeTable, string eventId) =>
        file.Execute($"DELETE FROM {WorldSchema.QuoteName(placeTable)} WHERE {EventColumn} = @0", eventId);
}
