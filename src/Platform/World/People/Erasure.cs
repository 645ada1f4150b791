using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// Takes out all that is known of a player who asked for it, once the day they were told is over: every row, request
/// and e-mail account, and the letters to them; then also from the copy. A wish ends with its row: the one that goes on
/// for it has its own.
/// </summary>
internal sealed class Erasure(World world) : IChore
{
    private const string Wishes = "Personalizedata_DeleteReq_Info";

    private DateTime next = DateTime.MinValue;

    public bool IsDue(string table, DateTime now) => now >= next || next - now > TimeSpan.FromHours(1);

    public void Forget() => next = DateTime.MinValue;

    public void Do(WorldFile file, string table, DateTime now)
    {
        next = now.AddHours(1);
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

    private static List<Row> OpenWishes(WorldFile file) =>
        file.Query(
            $"""
            SELECT row FROM {WorldSchema.Name(Wishes)}
            WHERE k NOT IN (SELECT k FROM "PL_UserProfile" WHERE json_extract(row, '$.GoesOnAs') <> '')
            """,
            reader => RowJson.Read(reader.GetString(0))
        );

    /// <summary>
    /// The stored time is one of twelve hours and may mean the evening: only its day counts. It ends at the moment that
    /// players are told, when their device erases, too.
    /// </summary>
    private static DateTime? EndOf(string time) =>
        DateTime.TryParseExact(
            time.Split(' ')[0],
            "yyyy-MM-dd",
            CultureInfo.InvariantCulture,
            DateTimeStyles.None,
            out var day
        )
            ? day.AddHours(23).AddMinutes(59)
            : null;

    /// <summary>Takes out a player at once, and all whose rows have ended in favour of theirs.</summary>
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

        // The player's own row is gone by now: with two rows that name each other this ends all the same.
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

    /// <summary>Rows that have ended in favour of the player's know them, too.</summary>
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
        // The row may not name its person yet. People who logged in here after this player have rows of their own, and
        // stay.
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
