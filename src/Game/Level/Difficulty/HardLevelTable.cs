using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>The hard levels of one episode, such as "10,20,30".</summary>
public sealed class EpisodeHardLevels
{
    public string EpisodeNo = "";

    /// <summary>"0" if there are none.</summary>
    [JsonPropertyName("hardLevel")]
    public string Levels = "0";
}

/// <summary>The file HardLevels.json: the hard levels of all episodes that come with the game.</summary>
public sealed class HardLevelTable
{
    [JsonPropertyName("episodeHardLevelData")]
    public List<EpisodeHardLevels> Episodes = [];
}
