using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// Writes down scores and stars for levels that invented friends of a player have won. They are such as players have
/// them, so that players can compare theirs.
/// </summary>
internal sealed class FriendResults(WorldOptions options)
{
    internal const string Table = "PL_LevelData";

    /// <summary>Sets the draw of an hour apart from others about the same friend and level.</summary>
    private const int DrawOfHours = 4;

    /// <summary>The scores for one, two and three stars, by level.</summary>
    private readonly Dictionary<int, IReadOnlyList<int>> starMarks = [];

    internal void Write(WorldFile file, Neighbour friend, int level, DateTime now)
    {
        var (score, stars) = ResultOf(friend, level);
        var wonAt = now.AddHours(-StableRandom.Between(0, 20, friend.Number, level, DrawOfHours));
        WorldRows.Write(
            file,
            Table,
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
    /// The first score tells whether a friend's scores are those of an older game, or of other star marks. Then all are
    /// to be written anew.
    /// </summary>
    internal bool AreOutdated(WorldFile file, Neighbour friend)
    {
        var firstLevel = new Row { ["Unique_Id"] = friend.Id, ["LevelNo"] = 1 };
        var stored = WorldRows.Find(file, Table, firstLevel);
        return stored?.Number("LevelScore") != ResultOf(friend, 1).Score;
    }

    /// <summary>
    /// Draws how well a friend has done on a level. On some levels many friends do well, on others hardly anybody does:
    /// so a good player is first now and then, and elsewhere has somebody to catch up with.
    /// </summary>
    private (int Score, int Stars) ResultOf(Neighbour friend, int level)
    {
        // Both are drawn from 0 up to 1. The root makes most levels lucky, and the square makes most friends unlucky.
        var luckOfLevel = Math.Sqrt(StableRandom.Value(level));
        var luckOfFriend = Math.Pow(StableRandom.Value(friend.Number, level), 2);
        var marks = MarksOf(level);
        return ResultAt(marks.Count * luckOfLevel * luckOfFriend, marks);
    }

    /// <summary>A score between two star marks, or a little beyond the third.</summary>
    /// <param name="place">
    /// From 0 to less than the number of marks: with 1.5 the score lies halfway between the second mark and the third,
    /// and brings two stars.
    /// </param>
    private static (int Score, int Stars) ResultAt(double place, IReadOnlyList<int> marks)
    {
        // Scores are multiples of this, and the last mark is passed by a quarter at most.
        const int step = 5;
        const double beyond = 1.25;
        var passedMark = (int)place;
        var wayToNext = place - passedMark;
        var mark = marks[passedMark];
        var nextMark = passedMark + 1 < marks.Count ? marks[passedMark + 1] : mark * beyond;
        var points = (int)((nextMark - mark) * wayToNext);
        return (mark + points / step * step, Stars: passedMark + 1);
    }

    private IReadOnlyList<int> MarksOf(int level)
    {
        if (!starMarks.TryGetValue(level, out var marks))
            starMarks[level] = marks = options.StarScores(level);
        return marks;
    }
}
