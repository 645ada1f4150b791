namespace Pelloria.Game;

/// <summary>
/// The file AlternateLevels.json: when <see cref="LevelFormChooser"/> would give a level another form. The game reads
/// it, but does not go by it.
/// </summary>
public sealed class AlternateLevels
{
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

/// <summary>
/// For players who do not come every day. From that day after the first try on, each further "interval" of lost tries
/// brings the other form.
/// </summary>
public sealed class AlternateForOccasionalPlayers
{
    public int loadLevelAfterDay,
        loadLevelInterval;
}

/// <summary>For everybody else.</summary>
public sealed class AlternateEasyLevels
{
    /// <summary>
    /// The lost tries that bring the other form, such as "3,5". Players who have bought coins have a list of their own.
    /// </summary>
    public string? AlternateLoadStaticCount,
        AlternateLoadStaticCount_Paying;

    /// <summary>Beyond the last of these numbers, so many further lost tries bring it.</summary>
    public int AlternateLoadInterval,
        AlternateLoadInterval_Paying;

    public AlternateForDailyPlayers superAlternate_DailyPlaying = new();
}

/// <summary>
/// For players who come every day and have still not won: an even easier form, by day and interval as above.
/// </summary>
public sealed class AlternateForDailyPlayers
{
    public int loadLevelAfterDay,
        loadLevelInterval;
}
