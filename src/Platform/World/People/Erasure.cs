using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// Deletes all that is known of players who have asked for it, once the day that they were told is over: their rows,
/// requests and e-mail accounts, and the letters to them. The copies of the world's file follow.
/// </summary>
internal sealed class Erasure(World world) : IChore
{
    /// <summary>The table of the players who want to be erased.</summary>
    private const string Wishes = "Personalizedata_DeleteReq_Info";

    private static readonly TimeSpan Hour = TimeSpan.FromHours(1);

    /// <summary>When to look again: in an hour, or earlier if a player is to be erased before.</summary>
    private DateTime next = DateTime.MinValue;

    public bool IsDue(string table, DateTime now)
    {
        var wasClockSetBack = next - now > Hour;
        return now >= next || wasClockSetBack;
    }

    public void Forget() => next = DateTime.MinValue;

    public void Do(WorldFile file, string table, DateTime now)
    {
        next = now + Hour;
        world.Letters.Tidy();
        foreach (var wish in OpenWishes(file))
        {
            if (EndOf(wish.Text("Delete_Time")) is not { } end)
                continue;
            if (end <= now)
            {
                Erase(file, wish.Text("Unique_Id"));
                world.NoteErasure();
            }
            else if (end < next)
            {
                next = end;
            }
        }
    }

    /// <summary>
    /// A player may have several rows for a while, one for each device. Then one goes on, and the others name it in
    /// GoesOnAs. Only the wish of the row that goes on counts.
    /// </summary>
    private static List<Row> OpenWishes(WorldFile file) =>
        file.Query(
            $"""
            SELECT row FROM {WorldSchema.Name(Wishes)}
            WHERE k NOT IN (SELECT k FROM "PL_UserProfile" WHERE json_extract(row, '$.GoesOnAs') <> '')
            """,
            reader => RowJson.Read(reader.GetString(0))
        );

    /// <summary>
    /// The last minute of the day on which a player is to be erased; that is also what players are told, and when their
    /// device erases. The hour in the stored time does not count: "2026-03-01 08:00:00" may mean the evening.
    /// </summary>
    /// <returns>Null if the time cannot be read.</returns>
    private static DateTime? EndOf(string time)
    {
        var date = time.Split(' ')[0];
        return DateTime.TryParseExact(
            date,
            "yyyy-MM-dd",
            CultureInfo.InvariantCulture,
            DateTimeStyles.None,
            out var day
        )
            ? day.AddHours(23).AddMinutes(59)
            : null;
    }

    /// <summary>Deletes a player at once, and with them the rows that have ended in favour of theirs.</summary>
    internal void Erase(WorldFile file, string player)
    {
        // All of them have to be found before any row is deleted.
        var endedRows = RowsEndedFor(file, player);
        var persons = PersonsOf(file, player);
        var addresses = AddressesOf(file, player);

        DeleteRows(file, player);
        foreach (var person in persons)
            DeletePerson(file, person);
        foreach (var address in addresses)
            DeleteAddress(file, address);

        // Two rows may name each other. This ends all the same, for the player's own row is gone by now.
        foreach (var ended in endedRows)
            Erase(file, ended);
    }

    private static void DeleteRows(WorldFile file, string player)
    {
        foreach (var table in CloudTables.All.Keys)
            file.Execute(
                $"""
                DELETE FROM {WorldSchema.Name(table)}
                WHERE k = @0 OR json_extract(row, '$.Unique_Id') = @0 OR json_extract(row, '$.UniqueId') = @0
                """,
                player
            );
        file.Execute("UPDATE people SET player = '' WHERE player = @0", player);
    }

    private void DeletePerson(WorldFile file, string person)
    {
        world.Neighbours.Unfriend(file, person);
        file.Execute("DELETE FROM people WHERE id = @0", person);
        file.Execute("DELETE FROM requests WHERE sender = @0 OR receiver = @0", person);
    }

    private void DeleteAddress(WorldFile file, string address)
    {
        file.Execute("DELETE FROM links WHERE address = @0", address);
        world.Letters.Forget(address);
    }

    /// <summary>The ids of the rows that have ended in favour of the player's.</summary>
    private static List<string> RowsEndedFor(WorldFile file, string player) =>
        file.Query(
            """SELECT k FROM "PL_UserProfile" WHERE json_extract(row, '$.GoesOnAs') = @0""",
            reader => reader.GetString(0),
            player
        );

    /// <summary>The numbers under which friends know the player.</summary>
    private static List<string> PersonsOf(WorldFile file, string player)
    {
        var profile = WorldTables.Find(file, CloudTables.Find("PL_UserProfile"), new Row { ["Unique_Id"] = player });
        if (profile?.Text("FB_Id") is { Length: > 0 } person && person != People.Nobody)
            return [person];
        // The row does not name its person yet, so whoever has logged in on this device is looked for. If a later
        // player did, another row names that person, who stays.
        return file.Query(
            """
            SELECT id FROM people
            WHERE player = @0 AND id NOT IN (
                SELECT json_extract(row, '$.FB_Id') FROM "PL_UserProfile"
                WHERE k <> @0 AND json_extract(row, '$.FB_Id') <> ''
            )
            """,
            reader => reader.GetString(0),
            player
        );
    }

    private static List<string> AddressesOf(WorldFile file, string player) =>
        file.Query(
            """SELECT k FROM "PL_Useremaildata" WHERE json_extract(row, '$.Unique_Id') = @0""",
            reader => reader.GetString(0),
            player
        );
}
