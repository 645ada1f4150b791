namespace Pelloria.Platform;

/// <summary>
/// Deletes all that the <see cref="World"/> on this machine knows of a player: rows, friends, requests and e-mail
/// accounts, and the letters to them. <see cref="World.OnErased"/> makes sure that the copies of its file follow.
/// </summary>
internal sealed class Erasure(World world)
{
    /// <summary>The player's id in a row. The cloud's tables spell its column in two ways.</summary>
    private const string IdInRow = "json_extract(row, '$.Unique_Id')",
        IdInOtherRows = "json_extract(row, '$.UniqueId')";

    private static string PlayerTable => WorldSchema.QuoteName(PlayerRows.Table);

    /// <summary>Deletes a player at once, and with them the rows that have ended in favour of theirs.</summary>
    /// <param name="person">Their number among friends, if the caller knows it; otherwise their row names it.</param>
    internal void Erase(WorldFile file, string player, string person = "")
    {
        // All of them have to be found before any row is deleted.
        var endedRows = RowsEndedFor(file, player);
        List<string> persons = IsSomebody(person) ? [person] : PersonsOf(file, player);
        var addresses = AddressesOf(file, player);

        DeleteRows(file, player);
        foreach (var one in persons)
            DeletePerson(file, one);
        foreach (var address in addresses)
            DeleteAddress(file, address);

        // After DeleteRows: two rows may name each other as heirs, and this ends because the player's own is gone by
        // now.
        foreach (var ended in endedRows)
            Erase(file, ended);
    }

    private static void DeleteRows(WorldFile file, string player)
    {
        foreach (var table in CloudTables.All.Keys)
            file.Execute(
                $"""
                DELETE FROM {WorldSchema.QuoteName(table)}
                WHERE {WorldSchema.KeyColumn} = @0 OR {IdInRow} = @0 OR {IdInOtherRows} = @0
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
        world.Letters.DeleteLettersTo(address);
    }

    /// <summary>The ids of the rows that have ended in favour of the player's.</summary>
    private static List<string> RowsEndedFor(WorldFile file, string player) =>
        file.Query(
            $"""
            SELECT {WorldSchema.KeyColumn} FROM {PlayerTable} WHERE json_extract(row, '$.{PlayerRows.HeirColumn}') = @0
            """,
            reader => reader.GetString(0),
            player
        );

    /// <summary>The numbers under which friends know the player.</summary>
    private static List<string> PersonsOf(WorldFile file, string player)
    {
        var person = PlayerRows.Find(file, player)?.Text(PlayerRows.PersonColumn) ?? "";
        if (IsSomebody(person))
            return [person];

        // The row does not name its person yet, so whoever has logged in on this device is looked for. If that was a
        // later player, another row names the person, who stays.
        var personsOfOthers = PersonsBeside(file, player);
        var loggedIn = file.Query("SELECT id FROM people WHERE player = @0", reader => reader.GetString(0), player);
        return [.. loggedIn.Where(id => !personsOfOthers.Contains(id))];
    }

    /// <summary>The persons whom the rows of all other players name.</summary>
    private static HashSet<string> PersonsBeside(WorldFile file, string player)
    {
        const string personInRow = $"json_extract(row, '$.{PlayerRows.PersonColumn}')";
        var persons = file.Query(
            $"SELECT {personInRow} FROM {PlayerTable} WHERE {WorldSchema.KeyColumn} <> @0 AND {personInRow} <> ''",
            reader => reader.GetString(0),
            player
        );
        return [.. persons];
    }

    private static bool IsSomebody(string person) => person is not ("" or People.Nobody);

    private static List<string> AddressesOf(WorldFile file, string player) =>
        file.Query(
            $"""
            SELECT {WorldSchema.KeyColumn} FROM {WorldSchema.QuoteName(MailAccounts.Table)}
            WHERE {IdInRow} = @0
            """,
            reader => reader.GetString(0),
            player
        );
}
