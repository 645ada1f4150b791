namespace Pelloria.Platform;

/// <summary>
/// Lets the invented friends of players climb the map: once an hour, each friend wins the levels up to where
/// <see cref="FriendPace"/> wants them. Nobody ever goes back.
/// </summary>
internal sealed class FriendsProgress(WorldOptions options, Neighbourhood neighbours) : IChore
{
    private static readonly TimeSpan Hour = TimeSpan.FromHours(1);

    private readonly FriendResults results = new(options);

    /// <summary>When the friends climb next.</summary>
    private DateTime next = DateTime.MinValue;

    public bool IsDue(string table, DateTime now)
    {
        var tellsOfFriends = table is PlayerRows.Table or FriendResults.Table;
        var wasClockSetBack = next - now > Hour;
        return tellsOfFriends && (now >= next || wasClockSetBack);
    }

    public void Reset() => next = DateTime.MinValue;

    public void Do(WorldFile file, string table, DateTime now)
    {
        next = now + Hour;
        var days = (now - FindOrStoreStartTime(file, now)).TotalDays;
        // Whoever has come furthest chooses first, and gets the friends who were there before all others.
        foreach (var (person, level) in PeopleLevels.OfAll(file).OrderByDescending(one => one.Level))
            AdvanceFriends(file, person, playerLevel: level, days, now);
    }

    /// <param name="person">The player whose friends they are.</param>
    /// <param name="days">Since the world began.</param>
    private void AdvanceFriends(WorldFile file, string person, int playerLevel, double days, DateTime now)
    {
        if (neighbours.FriendsOf(file, person).Count == 0)
            neighbours.Befriend(file, person);
        var firstLevels = neighbours.FirstLevels;
        foreach (var (place, friend) in neighbours.FriendsOf(file, person).Index())
        {
            // Spreads the friends evenly over the wheel of FriendPace: of four, the third one begins at 0.5.
            var firstTurn = place / (double)firstLevels.Count;
            var paceLevel = FriendPace.LevelBeside(playerLevel, firstTurn, friend, days);
            // Players keep their friends. If neighbours.json has fewer by now, the last ones have no first level.
            var firstLevel = firstLevels.ElementAtOrDefault(place);
            Advance(file, friend, wantedLevel: Math.Max(paceLevel, firstLevel), playerLevel, now);
        }
    }

    /// <summary>When the world began, which is now if nobody has noted it.</summary>
    private static DateTime FindOrStoreStartTime(WorldFile file, DateTime now)
    {
        var stored = file.ExecuteScalar("SELECT value FROM meta WHERE name = 'born'") as string;
        if (stored is not null && WorldTime.TryRead(stored, out var born))
            return born;
        file.Execute("INSERT OR REPLACE INTO meta (name, value) VALUES ('born', @0)", WorldTime.Write(now));
        return now;
    }

    /// <param name="wantedLevel">Where the friend should stand by now.</param>
    private void Advance(WorldFile file, Neighbour friend, int wantedLevel, int playerLevel, DateTime now)
    {
        var profile = PlayerRows.Find(file, friend.Id);
        var presentLevel = profile?.Number(PlayerRows.LevelColumn) ?? 0;
        var nextLevel = FindNextLevel(friend, presentLevel, wantedLevel, playerLevel);

        // The game has other scores for the stars than when these results were written.
        var areResultsOutdated = presentLevel > 1 && results.AreOutdated(file, friend);
        var isUpToDate = profile is not null && nextLevel == presentLevel && !areResultsOutdated;
        if (isUpToDate)
            return;

        WriteProfile(file, friend, nextLevel, now);
        // The level at which a friend stands is open, not won: until now it had no result.
        var firstWithoutResult = areResultsOutdated ? 1 : Math.Max(presentLevel, 1);
        for (var level = firstWithoutResult; level < nextLevel; level++)
            results.Write(file, friend, level, now);
    }

    private int FindNextLevel(Neighbour friend, int presentLevel, int wantedLevel, int playerLevel)
    {
        var withClearLead = FriendPace.WithClearLead(friend, presentLevel, wantedLevel, playerLevel);
        var inGame = Math.Min(withClearLead, options.LevelCount());
        // Nobody ever goes back.
        return Math.Max(inGame, presentLevel);
    }

    private static void WriteProfile(WorldFile file, Neighbour friend, int level, DateTime now) =>
        WorldRows.Write(
            file,
            PlayerRows.Table,
            new Row
            {
                [PlayerRows.IdColumn] = friend.Id,
                [PlayerRows.PersonColumn] = friend.SocialId,
                ["UserName"] = friend.Name,
                [PlayerRows.LevelColumn] = level,
                ["Gold"] = StableRandom.Between(20, 400, friend.Number, level),
                ["LastPlayedDate"] = WorldTime.Write(now),
            }
        );
}
