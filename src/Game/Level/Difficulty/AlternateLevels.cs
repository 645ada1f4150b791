namespace Pelloria.Game;

/// <summary>Content of "AlternateLevels": when <see cref="LevelLoader"/> would give levels another form, with an entry for each episode.</summary>
public sealed class AlternateLevels
{
    public List<AlternateLevelData?> alternateLevelData = [];
}

public sealed class AlternateLevelData
{
    public string name = "Episode";
    public int EpisodeNo;

    /// <summary>The levels that have other forms, joined by ",".</summary>
    public string? LevelNos;

    public Alternate_NonDailyPlaying alternate_NonDailyPlaying = new();
    public AlternateEasyLevels alternateEasyLevels = new();
}

/// <summary>For players who do not come every day: another form after every few lost tries, from a certain day on.</summary>
public sealed class Alternate_NonDailyPlaying
{
    public int loadLevelAfterDay, loadLevelInterval;
}

/// <summary>For everybody else: after these numbers of lost tries, and beyond the last of them at regular intervals.</summary>
public sealed class AlternateEasyLevels
{
    public string? AlternateLoadStaticCount, AlternateLoadStaticCount_Paying;
    public int AlternateLoadInterval, AlternateLoadInterval_Paying;
    public SuperAlternate_DailyPlaying superAlternate_DailyPlaying = new();
}

/// <summary>For those who come every day and have still not won.</summary>
public sealed class SuperAlternate_DailyPlaying
{
    public int loadLevelAfterDay, loadLevelInterval;
}
