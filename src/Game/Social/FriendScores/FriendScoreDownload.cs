using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Fetches the best scores of friends on a level.</summary>
internal static class FriendScoreDownload
{
    /// <summary>The scores on a level have come, of all friends who are known so far.</summary>
    internal static event Action? OnFetched;

    private static void NotifyFetched() => Listeners.Call(OnFetched);

    /// <summary>
    /// Fetches the scores of all friends who have reached a level, and tells so once all of them are there.
    /// </summary>
    internal static void Fetch(int levelNumber)
    {
        if (!Internet.IsReachable || CloudAccess.DeferUntilSessionOpens(() => Fetch(levelNumber)))
            return;
        var social = FacebookManager.Instance;
        var playerIds = FriendsAt(levelNumber);
        if (playerIds.Length == 0)
        {
            NotifyFetched();
            return;
        }

        // Whoever logs in before the last answer has other friends, whose scores must still be fetched.
        var scoresOfLogin = social.FriendScores;
        var answers = new AnswerCounter(playerIds.Length, onLast: FinishLevel);
        foreach (var playerId in playerIds)
        {
            var key = LevelRow.KeyOf(playerId, levelNumber);
            TableReader.Query(LevelRow.Table, index: null, key, RecordScore, _ => answers.Add());
        }

        void FinishLevel()
        {
            scoresOfLogin.MarkComplete(levelNumber);
            NotifyFetched();
        }
    }

    /// <summary>Ids in the cloud of all friends who have reached a level.</summary>
    private static string[] FriendsAt(int level)
    {
        if (!FriendLevels.AreFriendsKnown)
            return [];
        var social = FacebookManager.Instance;
        var friends = social.Friends.Others.Where(one => one.LastUnlockedLevel >= level);
        return [.. friends.Select(one => one.PlayerId).Where(id => id.Length > 0)];
    }

    /// <summary>Keeps a friend's score on a level if it is their best.</summary>
    internal static void RecordScore(Row row)
    {
        var (playerId, level, score) = (row.Text(CloudRow.IdColumn), row.Number("LevelNo"), row.Number("LevelScore"));
        if (score < 1)
            return;
        var social = FacebookManager.Instance;
        if (social.Friends.All.FirstOrDefault(one => one.PlayerId == playerId) is { } friend)
            social.FriendScores.Record(friend.Id, level, score);
    }
}
