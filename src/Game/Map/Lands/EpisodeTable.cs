using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>An episode: how many levels it has, and which is its last.</summary>
public sealed class EpisodeLevels
{
    [JsonPropertyName("_episodeNumber")]
    public int Number;

    [JsonPropertyName("_totalLevelsInEpisode")]
    public int LevelCount;

    /// <summary>Levels are counted over all episodes: with forty in each, 80 is the last one of the second.</summary>
    [JsonPropertyName("_lastLevelNumber")]
    public int LastLevel;
}

/// <summary>The episodes that come with this build, as content/data/EpisodeLastLevels.json holds them.</summary>
public sealed class EpisodeTable
{
    public int TotalEpisodes;
    public List<EpisodeLevels> EpisodeLevels = [];
}
