using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>
/// The file AlternateLevels.json: when players of the telephone editions who keep losing a level get an easier form of
/// it. Here <see cref="SpecialForm"/> decides that. These are the rules of <see cref="LevelFormChooser"/>.
/// </summary>
public sealed class AlternateLevels
{
    /// <summary>The first entry is for episode 1, and so on. The last episodes may have none.</summary>
    [JsonPropertyName("alternateLevelData")]
    public List<EpisodeAlternateLevels?> Episodes = [];
}

/// <summary>The levels of one episode that have easier forms, and the rules for these.</summary>
public sealed class EpisodeAlternateLevels
{
    [JsonPropertyName("name")]
    public string Name = "Episode";
    public int EpisodeNo;

    /// <summary>The levels that have other forms, such as "9,10,11".</summary>
    [JsonPropertyName("LevelNos")]
    public string? Levels;

    /// <summary>For players who let days pass without trying the level, some days after their first try.</summary>
    [JsonPropertyName("alternate_NonDailyPlaying")]
    public AlternateAfterDays ForOccasionalPlayers = new();

    /// <summary>For everybody else.</summary>
    [JsonPropertyName("alternateEasyLevels")]
    public AlternateAfterTries AfterTries = new();
}

/// <summary>
/// Gives an easier form after certain numbers of lost tries. Players who have bought coins have numbers of their own.
/// </summary>
public sealed class AlternateAfterTries
{
    /// <summary>The numbers of lost tries, such as "3,5". Without any, the easier form never comes.</summary>
    [JsonPropertyName("AlternateLoadStaticCount")]
    public string? LostTries;

    [JsonPropertyName("AlternateLoadStaticCount_Paying")]
    public string? LostTriesOfPayers;

    /// <summary>
    /// Beyond that list, the easier form comes each time that so many more tries are lost; 0 for never.
    /// </summary>
    [JsonPropertyName("AlternateLoadInterval")]
    public int Interval;

    [JsonPropertyName("AlternateLoadInterval_Paying")]
    public int IntervalOfPayers;

    /// <summary>
    /// When players who try the level every day, and have still not won, get the easiest form of all. The file has this
    /// rule inside the other one.
    /// </summary>
    [JsonPropertyName("superAlternate_DailyPlaying")]
    public AlternateAfterDays Easiest = new();

    /// <summary>With the list "2,5" and the interval 3: after 2, 5, 8, 11 ... lost tries.</summary>
    internal bool IsDueAfter(int lostTries, bool hasPaid)
    {
        List<int> listed = [.. LevelNumbers.In(hasPaid ? LostTriesOfPayers : LostTries)];
        if (listed.Count == 0)
            return false;
        if (listed.Contains(lostTries))
            return true;
        var interval = hasPaid ? IntervalOfPayers : Interval;
        var triesBeyondList = lostTries - listed[^1];
        return interval != 0 && triesBeyondList > 0 && triesBeyondList % interval == 0;
    }
}

/// <summary>
/// Gives an easier form again and again to players who still try a level some days after their first try.
/// </summary>
public sealed class AlternateAfterDays
{
    /// <summary>The rule holds from so many days after the first try of the level on.</summary>
    [JsonPropertyName("loadLevelAfterDay")]
    public int FirstDay;

    /// <summary>With 3, the easier form comes after 3, 6, 9 ... lost tries; with 0 never.</summary>
    [JsonPropertyName("loadLevelInterval")]
    public int Interval;

    internal bool IsDueAfter(int lostTries) => Interval != 0 && lostTries % Interval == 0;
}
