using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// How far the player's clock was ahead of UTC when an event began. The neighbours in the event live by that clock
/// until its end, also if the player travels.
/// </summary>
/// <param name="Lead">Zero once it is settled.</param>
/// <param name="IsSettled">The event has ended, and all scores in it are final.</param>
internal readonly record struct ClockNote(TimeSpan Lead, bool IsSettled);

/// <summary>
/// Keeps a <see cref="ClockNote"/> for each event in the world's table "meta". Settled ones have an empty value there.
/// </summary>
internal static class ClockNotes
{
    /// <param name="places">The table of the places in the event.</param>
    internal static ClockNote? Find(WorldFile file, string places, long eventId)
    {
        if (file.ExecuteScalar("SELECT value FROM meta WHERE name = @0", NameOf(places, eventId)) is not string value)
            return null;
        return value.Length == 0
            ? new ClockNote(TimeSpan.Zero, IsSettled: true)
            : new ClockNote(TimeSpan.Parse(value, CultureInfo.InvariantCulture), IsSettled: false);
    }

    internal static void Write(WorldFile file, string places, long eventId, TimeSpan lead) =>
        file.Execute(
            "INSERT INTO meta (name, value) VALUES (@0, @1)",
            NameOf(places, eventId),
            lead.ToString("c", CultureInfo.InvariantCulture)
        );

    internal static void Settle(WorldFile file, string places, long eventId) =>
        file.Execute("UPDATE meta SET value = '' WHERE name = @0", NameOf(places, eventId));

    internal static void Delete(WorldFile file, string places, long eventId) =>
        file.Execute("DELETE FROM meta WHERE name = @0", NameOf(places, eventId));

    /// <summary>Deletes the notes for events that are gone.</summary>
    /// <param name="events">The table of the events.</param>
    internal static void DeleteWithoutEvent(WorldFile file, string places, string events) =>
        file.Execute(
            $"DELETE FROM meta WHERE substr(name, 1, length(@0)) = @0 AND substr(name, length(@0) + 1) NOT IN (SELECT k FROM {WorldSchema.Name(events)})",
            BeginningFor(places)
        );

    private static string NameOf(string places, long eventId) =>
        BeginningFor(places) + eventId.ToString(CultureInfo.InvariantCulture);

    private static string BeginningFor(string places) => $"ahead {places} ";
}
