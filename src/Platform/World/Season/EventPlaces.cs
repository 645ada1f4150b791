using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// Tables with somebody's place in an event, and their score. Each table of events in which people compete has one
/// beside it.
/// </summary>
internal static class EventPlaces
{
    private const string Leagues = "PL_Tournaments",
        LeaguePlaces = "PL_Tournamentslot",
        Ghosts = "PL_Seasontournaments",
        GhostPlaces = "PL_SeasontournamentSlots";

    internal static IReadOnlyList<string> Tables { get; } = [LeaguePlaces, GhostPlaces];

    /// <summary>The table of the places in an event; null if nobody competes in it.</summary>
    internal static string? TableFor(string events) =>
        events switch
        {
            Leagues => LeaguePlaces,
            Ghosts => GhostPlaces,
            _ => null,
        };

    /// <summary>The table of the events to which places belong; null if the table holds no places.</summary>
    internal static string? EventsOf(string places) =>
        places switch
        {
            LeaguePlaces => Leagues,
            GhostPlaces => Ghosts,
            _ => null,
        };

    /// <summary>
    /// Deletes the places in events that ended a month ago. What a player has not settled stays: if it is only the
    /// clock that is wrong, the prize must not be gone.
    /// </summary>
    internal static void DeleteOld(WorldFile file, string places, string monthAgo, Neighbourhood neighbours)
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
            if (unclaimed.TrueForAll(neighbours.Has))
                file.Execute($"DELETE FROM {table} WHERE r = @0", id);
        }
    }

    /// <summary>Deletes all places in an event.</summary>
    internal static void DeleteAll(WorldFile file, string places, long eventId)
    {
        file.Execute(
            $"DELETE FROM {WorldSchema.Name(places)} WHERE r = @0",
            eventId.ToString(CultureInfo.InvariantCulture)
        );
        ClockNotes.Delete(file, places, eventId);
    }
}
