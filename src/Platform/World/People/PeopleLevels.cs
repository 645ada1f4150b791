namespace Pelloria.Platform;

/// <summary>
/// Finds out how far those have come who have logged in on this machine. Their levels stand in the rows of players,
/// each of which names the person to whom it belongs.
/// </summary>
internal static class PeopleLevels
{
    /// <summary>The person whom a row names, in SQL.</summary>
    private static readonly string PersonInRow = WorldSchema.Attribute(
        new KeyPart(PlayerRows.PersonColumn, IsNumber: false)
    );

    /// <summary>The level of one person; 0 if no row names them.</summary>
    internal static int Of(WorldFile file, string personId) =>
        file.Query(
                $"SELECT row FROM {WorldSchema.QuoteName(PlayerRows.Table)} WHERE {PersonInRow} = @0",
                reader => RowJson.Read(reader.GetString(0)).Number(PlayerRows.LevelColumn),
                personId
            )
            .DefaultIfEmpty()
            .Max();

    /// <summary>The ids and levels of all who have logged in here: level 1 at least.</summary>
    internal static List<(string PersonId, int Level)> OfAll(WorldFile file) =>
        file.Query("SELECT id, player FROM people", reader =>
                (PersonId: reader.GetString(0), FirstPlayerId: reader.GetString(1))
            )
            .ConvertAll(person =>
            {
                var level = Of(file, person.PersonId);
                if (level == 0)
                    level = LevelAtFirstLogin(file, person.FirstPlayerId);
                return (person.PersonId, Math.Max(level, 1));
            });

    /// <summary>
    /// Right after somebody's first login no row names them yet. Until one does, the row counts with which this device
    /// played at that login, unless it names somebody else.
    /// </summary>
    /// <returns>0 without such a row.</returns>
    private static int LevelAtFirstLogin(WorldFile file, string playerId)
    {
        if (PlayerRows.Find(file, playerId) is not { } row)
            return 0;
        var namesNobody = row.Text(PlayerRows.PersonColumn) is "" or People.Nobody;
        return namesNobody ? row.Number(PlayerRows.LevelColumn) : 0;
    }
}
