namespace Pelloria.Game;

/// <summary>The best score of the player or a friend on a level.</summary>
internal readonly record struct RankedScore(string PersonId, int Score);

/// <summary>Lists the player and their friends by their best scores on a level.</summary>
internal static class FriendRanking
{
    /// <summary>The best first. Friends are missing while their scores are not known; the player never is.</summary>
    internal static List<RankedScore> ForLevel(int level)
    {
        var social = FacebookManager.Instance;
        var ownScore = LevelRecords.Find(level)?.LevelScore ?? 0;
        List<RankedScore> scores = [new(social.MyId, ownScore)];
        foreach (var friend in social.Friends.Others)
            if (social.FriendScores.Find(friend.Id, level) is { } score)
                scores.Add(new RankedScore(friend.Id, score));
        return [.. scores.OrderByDescending(one => one.Score)];
    }
}
