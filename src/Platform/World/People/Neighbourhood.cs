namespace Pelloria.Platform;

/// <summary>
/// Knows all neighbours, the invented people of the <see cref="World"/> on this machine, and which players have them
/// for friends.
/// </summary>
internal sealed class Neighbourhood(WorldOptions options)
{
    private readonly Lazy<IReadOnlyList<Neighbour>> all = new(() => ReadAll(options));

    internal IReadOnlyList<Neighbour> All => all.Value;

    /// <summary>Where the friends of a new player stand.</summary>
    internal IReadOnlyList<int> FirstLevels => [.. All.Where(one => one.IsFriend).Select(one => one.FirstLevel)];

    /// <summary>Whether a player in the cloud's tables is a neighbour.</summary>
    internal bool Has(string playerId) => All.Any(one => one.Id == playerId);

    internal Neighbour? Find(string socialId) => All.FirstOrDefault(one => one.SocialId == socialId);

    /// <summary>The friends of somebody who has logged in here, in the order of <see cref="FirstLevels"/>.</summary>
    internal List<Neighbour> FriendsOf(WorldFile file, string person)
    {
        var numbers = file.Query(
            "SELECT neighbour FROM friends WHERE person = @0 ORDER BY place",
            reader => reader.GetInt32(0),
            person
        );
        return [.. numbers.Select(number => All.FirstOrDefault(one => one.Number == number)).OfType<Neighbour>()];
    }

    /// <summary>Gives somebody friends whom nobody else has.</summary>
    internal void Befriend(WorldFile file, string person)
    {
        var taken = file.Query("SELECT neighbour FROM friends", reader => reader.GetInt32(0)).ToHashSet();
        var free = All.Where(one => !taken.Contains(one.Number)).OrderByDescending(one => one.IsFriend);
        // Everybody gets a friend for each of these levels, while there are neighbours left.
        var count = FirstLevels.Count;
        foreach (var (place, friend) in free.Take(count).Index())
            file.Execute(
                "INSERT INTO friends (neighbour, person, place) VALUES (@0, @1, @2)",
                friend.Number,
                person,
                place
            );
    }

    /// <summary>
    /// Somebody's friends are nobody's any more. Their progress goes, too: they begin anew with whoever gets them next.
    /// </summary>
    internal void Unfriend(WorldFile file, string person)
    {
        // FriendsProgress writes into these two tables.
        foreach (var friend in FriendsOf(file, person))
            foreach (var table in (string[])[PlayerRows.Table, FriendResults.Table])
                file.Execute($"DELETE FROM {WorldSchema.QuoteName(table)} WHERE {WorldSchema.KeyColumn} = @0", friend.Id);

        file.Execute("DELETE FROM friends WHERE person = @0", person);
    }

    private static List<Neighbour> ReadAll(WorldOptions options)
    {
        // The number is the place in the file: an entry that cannot be read leaves a gap in the numbers.
        var number = 0;
        var path = Path.Combine(options.Content, "neighbours.json");
        return ContentFiles.Entries(path, options.Log, entry => Neighbour.Read(entry, ++number)).ToList();
    }
}
