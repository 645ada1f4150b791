using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>
/// The file AlternateLevels.json: after how many lost tries <see cref="LevelFormChooser"/> gives a player an easier
/// form of a level.
/// </summary>
public sealed class AlternateLevels
{
    /// <summary>One entry for each episode, from the first on.</summary>
    [JsonPropertyName("alternateLevelData")]
    public List<EpisodeAlternateLevels?> Episodes = [];
}

/// <summary>The rules for the levels of one episode.</summary>
public sealed class EpisodeAlternateLevels
{
    [JsonPropertyName("name")]
    public string Name = "Episode";
    public int EpisodeNo;

    /// <summary>The levels that have other forms, such as "9,10,11".</summary>
    [JsonPropertyName("LevelNos")]
    public string? Levels;

    /// <summary>For players who do not come every day.</summary>
    [JsonPropertyName("alternate_NonDailyPlaying")]
    public AlternateAfterDays ForOccasionalPlayers = new();

    [JsonPropertyName("alternateEasyLevels")]
    public AlternateEasyLevels ForOthers = new();
}

/// <summary>The rule for everybody else. Players who have bought coins have numbers of their own.</summary>
public sealed class AlternateEasyLevels
{
    /// <summary>The easier form comes after so many lost tries, such as "3,5".</summary>
    [JsonPropertyName("AlternateLoadStaticCount")]
    public string? LostTries;

    [JsonPropertyName("AlternateLoadStaticCount_Paying")]
    public string? LostTriesOfPayers;

    /// <summary>Beyond that list, the easier form comes each time that so many more tries are lost.</summary>
    [JsonPropertyName("AlternateLoadInterval")]
    public int Interval;

    [JsonPropertyName("AlternateLoadInterval_Paying")]
    public int IntervalOfPayers;

    /// <summary>Players who come every day and have still not won get an even easier form.</summary>
    [JsonPropertyName("superAlternate_DailyPlaying")]
    public AlternateAfterDays ForDailyPlayers = new();

    /// <summary>With the list "2,5" and the interval 3: after 2, 5, 8, 11 ... lost tries.</summary>
    internal bool IsDueAfter(int lostTries, bool hasPaid)
    {
        List<int> counts = [.. LevelNumbers.In(hasPaid ? LostTriesOfPayers : LostTries)];
        if (counts.Count == 0)
            return false;
        var interval = hasPaid ? IntervalOfPayers : Interval;
        var beyondList = lostTries - counts[^1];
        return counts.Contains(lostTries) || (beyondList > 0 && interval != 0 && beyondList % interval == 0);
    }
}

/// <summary>
/// A rule that gives an easier form to players who still try a level some days after their first try.
/// </summary>
public sealed class AlternateAfterDays
{
    /// <summary>The rule holds from so many days after the first try of the level on.</summary>
    [JsonPropertyName("loadLevelAfterDay")]
    public int FirstDay;

    /// <summary>With 3, the easier form comes after 3, 6, 9 ... lost tries.</summary>
    [JsonPropertyName("loadLevelInterval")]
    public int Interval;

    internal bool IsDueAfter(int lostTries) => Interval != 0 && lostTries % Interval == 0;
}
