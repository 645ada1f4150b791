using System.Globalization;

namespace Pelloria.Platform;

/// <summary>Everybody's friends climb the map, day by day.</summary>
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
        foreach (var friend in neighbours.Friends) Bring(file, friend, LevelOf(friend, days), now);
    }

    private static DateTime Birth(WorldFile file, DateTime now)
    {
        if (file.Ask("SELECT value FROM meta WHERE name = 'born'") is string text && WorldTime.TryRead(text, out var born)) return born;
        file.Do("INSERT OR REPLACE INTO meta (name, value) VALUES ('born', @0)", WorldTime.Write(now));
        return now;
    }

    private int LevelOf(Neighbour friend, double days)
    {
        var (level, last) = (friend.Level, options.Levels());
        for (var day = 1; day <= days && level < last; day++)
            if (Draw.Share(friend.Number, day, 21) < 0.15 + friend.Diligence / 2) level++;
        return Math.Min(level, last);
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
