using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// Friends climb the map beside the players who have logged in here. With several players each friend keeps to one of them, dealt out in
/// turn; nobody ever goes back.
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
        var players = People.LevelsInTurn(file);
        var friends = neighbours.Friends.ToList();
        for (var i = 0; i < friends.Count; i++)
        {
            var level = players.Count == 0 ? 0 : LevelBeside(players[i % players.Count], i / players.Count * players.Count / (double)friends.Count, friends[i], days);
            Bring(file, friends[i], Math.Min(Math.Max(level, friends[i].Level), options.Levels()), now);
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
    /// somebody is just ahead, and somebody just behind.
    /// </summary>
    /// <param name="turn">Where in this round the friend began, 0 to 1.</param>
    private static int LevelBeside(int player, double turn, Neighbour friend, double days)
    {
        const int middle = 10, reach = 30;
        const double levelsOfTurn = 180, daysOfTurn = 240, ownWay = 0.05;
        turn += player / levelsOfTurn + days / daysOfTurn + ownWay * Math.Sin(player * (0.05 + friend.Diligence / 10));
        return player + middle + (int)Math.Round(reach * Math.Sin(turn * Math.Tau));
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
