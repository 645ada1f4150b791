using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// Friends climb the map beside the players who have logged in here. Each player has friends of their own, who stay
/// theirs; nobody ever goes back.
/// </summary>
internal sealed class FriendsProgress(WorldOptions options, Neighbourhood neighbours) : IChore
{
    private static readonly HashSet<string> Tables = ["PL_UserProfile", "PL_LevelData"];

    private readonly Dictionary<int, IReadOnlyList<int>> marks = [];
    private DateTime next = DateTime.MinValue;

    public bool IsDue(string table, DateTime now) =>
        Tables.Contains(table) && (now >= next || next - now > TimeSpan.FromHours(1));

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
                AdvanceTo(
                    file,
                    friend,
                    Math.Max(LevelBeside(player, place / (double)first.Count, friend, days), first[place]),
                    player,
                    now
                );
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
    /// <param name="turn">Where in this round the friend began, 0 to 1.</param>
    private static int LevelBeside(int player, double turn, Neighbour friend, double days)
    {
        const int farLevel = 60,
            middle = 10,
            middleAtFirst = -8,
            reach = 30;
        const double levelsOfTurn = 180,
            daysOfTurn = 240,
            mostByDays = 0.25,
            ownWay = 0.05;
        // Without a limit all would get ahead of whoever plays little, as nobody ever goes back.
        turn +=
            player / levelsOfTurn
            + Math.Min(days / daysOfTurn, player / levelsOfTurn * mostByDays)
            + ownWay * Math.Sin(player * (0.05 + friend.Diligence / 10));
        var way = Math.Min((player - 1) / (farLevel - 1.0), 1);
        return player
            + (int)Math.Round(middleAtFirst + (middle - middleAtFirst) * way + reach * way * Math.Sin(turn * Math.Tau));
    }

    private void AdvanceTo(WorldFile file, Neighbour friend, int level, int player, DateTime now)
    {
        const int leap = 8,
            mostBehind = 5;
        var (profiles, levels) = (CloudTables.Find("PL_UserProfile"), CloudTables.Find("PL_LevelData"));
        var old = WorldTables.Find(file, profiles, new Row { ["Unique_Id"] = friend.Id });
        var reached = old?.Number("LastUnlockedLevel") ?? 0;
        // A friend only overtakes with a clear lead. With less, the player would pass them again every evening.
        if (reached > 0 && reached < player && level < player + leap)
            level = Math.Min(level, player - StableRandom.Between(1, mostBehind, friend.Number, player));
        level = Math.Min(level, options.Levels());
        // Scores of an older game, or of other star marks.
        if (
            reached > 1
            && WorldTables
                .Find(file, levels, new Row { ["Unique_Id"] = friend.Id, ["LevelNo"] = 1 })
                ?.Number("LevelScore") != ResultOf(friend, 1).Score
        )
            (reached, level) = (0, Math.Max(reached, level));
        if (old is not null && reached >= level)
            return;
        WorldTables.Write(
            file,
            profiles,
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
        // The newest level is open, not won.
        for (var number = Math.Max(reached, 1); number < level; number++)
        {
            var (score, stars) = ResultOf(friend, number);
            WorldTables.Write(
                file,
                levels,
                new Row
                {
                    ["Unique_Id"] = friend.Id,
                    ["LevelNo"] = number,
                    ["FB_Id"] = friend.SocialId,
                    ["LevelScore"] = score,
                    ["LevelStar"] = stars,
                    ["CompTime"] = now.AddHours(-StableRandom.Between(0, 20, friend.Number, number, 4))
                        .ToString("O", CultureInfo.InvariantCulture),
                }
            );
        }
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
        var place =
            known.Count * Math.Sqrt(StableRandom.Value(level)) * Math.Pow(StableRandom.Value(friend.Number, level), 2);
        var full = (int)place;
        var next = full + 1 < known.Count ? known[full + 1] : known[full] * beyond;
        return (known[full] + (int)((next - known[full]) * (place - full)) / step * step, full + 1);
    }
}
