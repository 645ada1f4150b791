namespace Pelloria.Game;

/// <summary>Content of "AlternateLevels": when <see cref="LevelFormChooser"/> would give levels another form, with an entry for each episode.</summary>
public sealed class AlternateLevels
{
    public List<EpisodeAlternateLevels?> alternateLevelData = [];
}

public sealed class EpisodeAlternateLevels
{
    public string name = "Episode";
    public int EpisodeNo;

    /// <summary>The levels that have other forms, joined by ",".</summary>
    public string? LevelNos;

    public AlternateForOccasionalPlayers alternate_NonDailyPlaying = new();
    public AlternateEasyLevels alternateEasyLevels = new();
}

/// <summary>For players who do not come every day: another form after every few lost tries, from a certain day on.</summary>
public sealed class AlternateForOccasionalPlayers
{
    public int loadLevelAfterDay, loadLevelInterval;
}

/// <summary>For everybody else: after these numbers of lost tries, and beyond the last of them at regular intervals.</summary>
public sealed class AlternateEasyLevels
{
    public string? AlternateLoadStaticCount, AlternateLoadStaticCount_Paying;
    public int AlternateLoadInterval, AlternateLoadInterval_Paying;
    public AlternateForDailyPlayers superAlternate_DailyPlaying = new();
}

/// <summary>For those who come every day and have still not won.</summary>
public sealed class AlternateForDailyPlayers
{
    public int loadLevelAfterDay, loadLevelInterval;
}
