using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// Friends climb the map beside the players who have logged in here. Each player has friends of their own, who stay theirs; nobody ever
/// goes back.
/// </summary>
internal sealed class FriendsProgress(WorldOptions options, Neighbourhood neighbours) : IChore
{
    private static readonly HashSet<string> Tables = ["PL_UserProfile", "PL_LevelData"];

    private DateTime next = DateTime.MinValue;

    public bool IsDue(string table, DateTime now) => Tables.Contains(table) && (now >= next || next - now > TimeSpan.FromHours(1));

    public void Forget() => next = DateTime.MinValue;

    public void Do(WorldFile file, string table, DateTime now)
    {
        next = now.AddHours(1);
        var days = (now - Birth(file, now)).TotalDays;
        var first = neighbours.FirstLevels;
        // Whoever has come furthest has the friends who were there before all others.
        foreach (var (person, player) in People.Players(file).OrderByDescending(one => one.Level))
        {
            if (neighbours.FriendsOf(file, person).Count == 0) neighbours.Befriend(file, person);
            foreach (var (place, friend) in neighbours.FriendsOf(file, person).Index())
                Bring(file, friend, Math.Min(Math.Max(LevelBeside(player, place / (double)first.Count, friend, days), first[place]), options.Levels()), now);
        }
    }

    private static DateTime Birth(WorldFile file, DateTime now)
    {
        if (file.Ask("SELECT value FROM meta WHERE name = 'born'") is string text && WorldTime.TryRead(text, out var born)) return born;
        file.Do("INSERT OR REPLACE INTO meta (name, value) VALUES ('born', @0)", WorldTime.Write(now));
        return now;
    }

    /// <summary>
    /// Each gets ahead of the player and falls back again, by levels and a little by days, never two of them alike. So at any level
    /// somebody is just ahead, and somebody just behind. A new player has them close by, and the
    /// first of them is never more than a few levels ahead.
    /// </summary>
    /// <param name="turn">Where in this round the friend began, 0 to 1.</param>
    private static int LevelBeside(int player, double turn, Neighbour friend, double days)
    {
        const int steps = 4, farLevel = 60, middle = 10, middleAtFirst = -8, reach = 30;
        const double levelsOfTurn = 180, daysOfTurn = 240, ownWay = 0.05;
        if (turn == 0) return player + steps - (player + 1) % steps;
        turn += player / levelsOfTurn + days / daysOfTurn + ownWay * Math.Sin(player * (0.05 + friend.Diligence / 10));
        var way = Math.Min((player - 1) / (farLevel - 1.0), 1);
        return player + (int)Math.Round(middleAtFirst + (middle - middleAtFirst) * way + reach * way * Math.Sin(turn * Math.Tau));
    }

    private static void Bring(WorldFile file, Neighbour friend, int level, DateTime now)
    {
        var profiles = CloudTables.Find("PL_UserProfile");
        var old = WorldTables.Find(file, profiles, new Row { ["Unique_Id"] = friend.Id });
        var reached = old?.Number("LastUnlockedLevel") ?? 0;
        if (old is not null && reached >= level) return;
        WorldTables.Write(file, profiles, new Row
        {
            ["Unique_Id"] = friend.Id,
            ["FB_Id"] = friend.SocialId,
            ["UserName"] = friend.Name,
            ["LastUnlockedLevel"] = level,
            ["Gold"] = Draw.Between(20, 400, friend.Number, level),
            ["CurrentLeague"] = friend.League,
            ["LastPlayedDate"] = WorldTime.Write(now),
        });
        // The newest level is open, not won.
        for (var number = Math.Max(reached, 1); number < level; number++)
            WorldTables.Write(file, CloudTables.Find("PL_LevelData"), new Row
            {
                ["Unique_Id"] = friend.Id,
                ["LevelNo"] = number,
                ["FB_Id"] = friend.SocialId,
                ["LevelScore"] = Draw.Between(80, 400, friend.Number, number) * 50,
                ["LevelStar"] = Draw.Between(1, 3, friend.Number, number, 3),
                ["CompTime"] = now.AddHours(-Draw.Between(0, 20, friend.Number, number, 4)).ToString("O", CultureInfo.InvariantCulture),
            });
    }
}
