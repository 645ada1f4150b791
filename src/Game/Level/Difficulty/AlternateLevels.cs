namespace Pelloria.Game;

/// <summary>
/// The file AlternateLevels.json: when <see cref="LevelFormChooser"/> would give a player an easier form of a level.
/// The game reads the file, but does not go by it. Its members are named as in the file.
/// </summary>
public sealed class AlternateLevels
{
    /// <summary>One entry for each episode, from the first on.</summary>
    public List<EpisodeAlternateLevels?> alternateLevelData = [];
}

/// <summary>The rules for the levels of one episode.</summary>
public sealed class EpisodeAlternateLevels
{
    public string name = "Episode";
    public int EpisodeNo;

    /// <summary>The levels that have other forms, such as "9,10,11".</summary>
    public string? LevelNos;

    public AlternateForOccasionalPlayers alternate_NonDailyPlaying = new();
    public AlternateEasyLevels alternateEasyLevels = new();
}

/// <summary>The rule for players who do not come every day.</summary>
public sealed class AlternateForOccasionalPlayers
{
    /// <summary>The rule holds from so many days after the first try of the level on.</summary>
    public int loadLevelAfterDay;

    /// <summary>With 3, the easier form comes after 3, 6, 9 ... lost tries.</summary>
    public int loadLevelInterval;
}

/// <summary>The rule for everybody else. Players who have bought coins have numbers of their own.</summary>
public sealed class AlternateEasyLevels
{
    /// <summary>The easier form comes after so many lost tries, such as "3,5".</summary>
    public string? AlternateLoadStaticCount;

    public string? AlternateLoadStaticCount_Paying;

    /// <summary>Beyond that list, the easier form comes each time that so many more tries are lost.</summary>
    public int AlternateLoadInterval;

    public int AlternateLoadInterval_Paying;

    public AlternateForDailyPlayers superAlternate_DailyPlaying = new();
}

/// <summary>The rule for players who come every day and have still not won: they get an even easier form.</summary>
public sealed class AlternateForDailyPlayers
{
    /// <summary>The rule holds from so many days after the first try of the level on.</summary>
    public int loadLevelAfterDay;

    /// <summary>With 3, the even easier form comes after 3, 6, 9 ... lost tries.</summary>
    public int loadLevelInterval;
}
