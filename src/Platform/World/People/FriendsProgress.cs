using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// Friends climb the map beside the players who have logged in here. Each player has friends of their own, who stay
/// theirs; nobody ever goes back.
/// </summary>
internal sealed class FriendsProgress(WorldOptions options, Neighbourhood neighbours) : IChore
{
    private const string Profiles = "PL_UserProfile",
        Levels = "PL_LevelData";

    private readonly Dictionary<int, IReadOnlyList<int>> marks = [];
    private DateTime next = DateTime.MinValue;

    public bool IsDue(string table, DateTime now) =>
        table is Profiles or Levels && (now >= next || next - now > TimeSpan.FromHours(1));

    public void Forget() => next = DateTime.MinValue;

    public void Do(WorldFile file, string table, DateTime now)
    {
        next = now.AddHours(1);
        var days = (now - Birth(file, now)).TotalDays;
        var first = neighbours.FirstLevels;
        // Whoever has come furthest has the friends who were there before all others.
        foreach (var (person, player) in People.Players(file).OrderByDescending(one => one.Level))
        {
            if (neighbours.FriendsOf(file, person).Count == 0)
                neighbours.Befriend(file, person);
            foreach (var (place, friend) in neighbours.FriendsOf(file, person).Index())
            {
                var turn = place / (double)first.Count;
                var level = Math.Max(LevelBeside(player, turn, friend, days), first[place]);
                AdvanceTo(file, friend, level, player, now);
            }
        }
    }

    private static DateTime Birth(WorldFile file, DateTime now)
    {
        if (
            file.ExecuteScalar("SELECT value FROM meta WHERE name = 'born'") is string text
            && WorldTime.TryRead(text, out var born)
        )
            return born;
        file.Execute("INSERT OR REPLACE INTO meta (name, value) VALUES ('born', @0)", WorldTime.Write(now));
        return now;
    }

    /// <summary>
    /// Each gets ahead of the player and falls back again, by levels and a little by days, never two of them alike. So
    /// at any level somebody is ahead, and somebody behind. A new player has them close by.
    /// </summary>
    /// <param name="firstTurn">Where in this round the friend began, 0 to 1.</param>
    private static int LevelBeside(int player, double firstTurn, Neighbour friend, double days)
    {
        // A friend goes round once while the player wins so many levels, or while so many days pass.
        const double levelsOfTurn = 180,
            daysOfTurn = 240;
        // Days bring a quarter of what levels do at most. Without a limit all would get ahead of whoever plays little,
        // as nobody ever goes back.
        const double mostByDays = 0.25;
        // Friends also hurry and dawdle a little, each at other levels.
        const double ownWay = 0.05;
        var byLevels = player / levelsOfTurn;
        var byDays = Math.Min(days / daysOfTurn, byLevels * mostByDays);
        var byMood = ownWay * Math.Sin(player * (0.05 + friend.Diligence / 10));
        var turn = firstTurn + (byLevels + byDays + byMood);

        // Beside a new player this is 8 levels behind, where the friends' first levels count instead. From level 60 on
        // they move between 20 behind and 40 ahead: 30 to both sides of 10 ahead.
        const int farLevel = 60,
            middleAtFirst = -8,
            middle = 10,
            reach = 30;
        var way = Math.Min((player - 1) / (farLevel - 1.0), 1);
        var lead = middleAtFirst + (middle - middleAtFirst) * way + reach * way * Math.Sin(turn * Math.Tau);
        return player + (int)Math.Round(lead);
    }

    /// <param name="level">Where the friend should stand by now.</param>
    /// <param name="player">The level of the player whose friend it is.</param>
    private void AdvanceTo(WorldFile file, Neighbour friend, int level, int player, DateTime now)
    {
        var profile = WorldTables.Find(file, CloudTables.Find(Profiles), new Row { ["Unique_Id"] = friend.Id });
        var reached = profile?.Number("LastUnlockedLevel") ?? 0;
        level = Math.Min(WithClearLead(friend, level, reached, player), options.Levels());
        if (reached > 1 && HasOldScores(file, friend))
            (reached, level) = (0, Math.Max(reached, level));
        if (profile is not null && reached >= level)
            return;

        WriteProfile(file, friend, level, now);
        // The newest level is open, not won.
        for (var won = Math.Max(reached, 1); won < level; won++)
            WriteResult(file, friend, won, now);
    }

    /// <summary>
    /// A friend only overtakes with a clear lead. With less, the player would pass them again every evening.
    /// </summary>
    private static int WithClearLead(Neighbour friend, int level, int reached, int player)
    {
        const int clearLead = 8,
            mostBehind = 5;
        var isBehind = reached > 0 && reached < player;
        if (!isBehind || level >= player + clearLead)
            return level;
        return Math.Min(level, player - StableRandom.Between(1, mostBehind, friend.Number, player));
    }

    /// <summary>The scores are those of an older game, or of other star marks: all are written anew.</summary>
    private bool HasOldScores(WorldFile file, Neighbour friend)
    {
        var firstLevel = new Row { ["Unique_Id"] = friend.Id, ["LevelNo"] = 1 };
        var stored = WorldTables.Find(file, CloudTables.Find(Levels), firstLevel);
        return stored?.Number("LevelScore") != ResultOf(friend, 1).Score;
    }

    private static void WriteProfile(WorldFile file, Neighbour friend, int level, DateTime now) =>
        WorldTables.Write(
            file,
            CloudTables.Find(Profiles),
            new Row
            {
                ["Unique_Id"] = friend.Id,
                ["FB_Id"] = friend.SocialId,
                ["UserName"] = friend.Name,
                ["LastUnlockedLevel"] = level,
                ["Gold"] = StableRandom.Between(20, 400, friend.Number, level),
                ["LastPlayedDate"] = WorldTime.Write(now),
            }
        );

    private void WriteResult(WorldFile file, Neighbour friend, int level, DateTime now)
    {
        var (score, stars) = ResultOf(friend, level);
        var wonAt = now.AddHours(-StableRandom.Between(0, 20, friend.Number, level, 4));
        WorldTables.Write(
            file,
            CloudTables.Find(Levels),
            new Row
            {
                ["Unique_Id"] = friend.Id,
                ["LevelNo"] = level,
                ["FB_Id"] = friend.SocialId,
                ["LevelScore"] = score,
                ["LevelStar"] = stars,
                ["CompTime"] = wonAt.ToString("O", CultureInfo.InvariantCulture),
            }
        );
    }

    /// <summary>
    /// As a player could have done: somewhere between two star marks, or a little beyond the third. On some levels all
    /// friends do well, on others hardly anybody, so that whoever plays well is first now and then, and somebody has to
    /// be caught up with elsewhere.
    /// </summary>
    private (int Score, int Stars) ResultOf(Neighbour friend, int level)
    {
        const int step = 5;
        const double beyond = 1.25;
        if (!marks.TryGetValue(level, out var known))
            marks[level] = known = options.StarMarks(level);

        // Such as 1.5: halfway between the second mark and the third.
        var place =
            known.Count * Math.Sqrt(StableRandom.Value(level)) * Math.Pow(StableRandom.Value(friend.Number, level), 2);
        var passedMark = (int)place;
        var mark = known[passedMark];
        var nextMark = passedMark + 1 < known.Count ? known[passedMark + 1] : mark * beyond;
        var points = (int)((nextMark - mark) * (place - passedMark)) / step * step;
        return (mark + points, Stars: passedMark + 1);
    }
}
