using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// How far the player's clock was ahead of UTC when the neighbours in an event got their first scores. The neighbours
/// in the event live by that clock until its end, also if the player travels.
/// </summary>
/// <param name="UtcOffset">Zero once it is settled.</param>
/// <param name="IsFinal">The event has ended, and all scores in it are final.</param>
internal readonly record struct EventClockOffset(TimeSpan UtcOffset, bool IsFinal);

/// <summary>
/// Keeps a <see cref="EventClockOffset"/> for each event in the world's table "meta": the name "ahead PL_Tournamentslot
/// 22704" with the value "02:00:00", or with an empty one once it is settled.
/// </summary>
internal static class EventClockOffsets
{
    /// <param name="placeTable">The table of the places in the event, as in all these methods.</param>
    internal static EventClockOffset? Find(WorldFile file, string placeTable, long eventId)
    {
        var name = NameOf(placeTable, eventId);
        if (file.ExecuteScalar("SELECT value FROM meta WHERE name = @0", name) is not string value)
            return null;
        return value.Length == 0
            ? new EventClockOffset(TimeSpan.Zero, IsFinal: true)
            : new EventClockOffset(TimeSpan.Parse(value, CultureInfo.InvariantCulture), IsFinal: false);
    }

    internal static void Write(WorldFile file, string placeTable, long eventId, TimeSpan utcOffset) =>
        file.Execute(
            "INSERT INTO meta (name, value) VALUES (@0, @1)",
            NameOf(placeTable, eventId),
            utcOffset.ToString("c", CultureInfo.InvariantCulture)
        );

    internal static void MarkFinal(WorldFile file, string placeTable, long eventId) =>
        file.Execute("UPDATE meta SET value = '' WHERE name = @0", NameOf(placeTable, eventId));

    internal static void Delete(WorldFile file, string placeTable, long eventId) =>
        file.Execute("DELETE FROM meta WHERE name = @0", NameOf(placeTable, eventId));

    /// <summary>Deletes the notes for events that are gone.</summary>
    internal static void DeleteWithoutEvent(WorldFile file, string placeTable, string eventTable)
    {
        var events = WorldSchema.QuoteName(eventTable);
        file.Execute(
            $"""
            DELETE FROM meta
            WHERE substr(name, 1, length(@0)) = @0
            AND substr(name, length(@0) + 1) NOT IN (SELECT {WorldSchema.KeyColumn} FROM {events})
            """,
            BeginningFor(placeTable)
        );
    }

    private static string NameOf(string placeTable, long eventId) =>
        BeginningFor(placeTable) + eventId.ToString(CultureInfo.InvariantCulture);

    private static string BeginningFor(string placeTable) => $"ahead {placeTable} ";
}
