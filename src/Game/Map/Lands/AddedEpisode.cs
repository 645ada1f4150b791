namespace Pelloria.Game;

/// <summary>An episode that was published after release: what <see cref="EpisodeDocument"/> has read of it.</summary>
public sealed class AddedEpisode
{
    public int EpisodeNumber { get; init; }

    public int TotalLevels { get; init; }

    public string EpisodeName { get; init; } = "";

    /// <summary>What its treasure holds.</summary>
    public UnlockReward Treasure { get; init; } = new();

    /// <summary>After these levels there is a button to rate the game.</summary>
    public List<int> ReviewLevels { get; init; } = [];

    public List<int> HardLevels { get; init; } = [];

    public EpisodeAlternateLevels AlternateRules { get; init; } = new();

    public List<DifficultyGrade> DifficultyGrades { get; init; } = [];

    public List<LoadingTip> LoadingTips { get; init; } = [];

    /// <summary>
    /// Two lists of equal length, as the document has them: with the ids "3;5" and the counts "1;2" the treasure holds
    /// one of 3 and two of 5.
    /// </summary>
    public sealed class UnlockReward
    {
        public string RewardId { get; init; } = "";

        public string RewardCount { get; init; } = "";
    }

    /// <summary>The tip before some levels, whose numbers are divided by commas.</summary>
    public sealed record LoadingTip(int TipId, string Levels);
}
