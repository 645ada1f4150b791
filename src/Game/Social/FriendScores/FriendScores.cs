namespace Pelloria.Game;

/// <summary>Friends' best scores on the levels that the player has looked at since they logged in.</summary>
public sealed class FriendScores
{
    private readonly Dictionary<(string Friend, int Level), int> best = [];
    private readonly HashSet<int> completeLevels = [];

    /// <summary>Null if the friend has not won the level, or their score has not been fetched.</summary>
    public int? Find(string friend, int level) => best.TryGetValue((friend, level), out var score) ? score : null;

    /// <summary>Whether the scores of all friends on a level have been fetched.</summary>
    public bool HasAllScores(int level) => completeLevels.Contains(level);

    internal void Record(string friend, int level, int score) =>
        best[(friend, level)] = Math.Max(score, Find(friend, level) ?? 0);

    internal void MarkComplete(int level) => completeLevels.Add(level);
}
