namespace Pelloria.Game;

/// <summary>An episode that was added after release, as its document tells of it.</summary>
public sealed class AddedEpisode
{
    public int EpisodeNumber, TotalLevels;
    public string EpisodeName = "";

    /// <summary>What its treasure holds.</summary>
    public UnlockReward Treasure = new();

    /// <summary>After these levels there is a button to rate the game.</summary>
    public List<int> ReviewLevels = [];

    /// <summary>Empty: hard levels are kept by the profile, those of all episodes together.</summary>
    public List<int> HardLevels = [];

    public EpisodeAlternateLevels AlternateRules = new();
    public List<DifficultyGrade> DifficultyGrades = [];
    public List<LoadingTip> LoadingTips = [];

    /// <summary>The whole document has been read.</summary>
    public bool IsDone;

    /// <summary>Two lists of equal length, divided by semicolons: ids, and how many of each.</summary>
    public sealed class UnlockReward
    {
        public string RewardId = "", RewardCount = "";
    }

    /// <summary>The tip before some levels, whose numbers are divided by commas.</summary>
    public sealed record LoadingTip(int TipId, string Levels);
}
