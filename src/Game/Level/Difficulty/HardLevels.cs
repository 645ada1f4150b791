using System.Globalization;
using System.Text.Json.Serialization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The hard levels of one episode, such as "10,20,30".</summary>
public sealed class EpisodeHardLevels
{
    public string EpisodeNo = "";

    [JsonPropertyName("hardLevel")]
    public string Levels = "0";
}

/// <summary>The file HardLevels.json: the hard levels of all episodes that come with the game.</summary>
public sealed class HardLevelTable
{
    [JsonPropertyName("episodeHardLevelData")]
    public List<EpisodeHardLevels> Episodes = [];
}

/// <summary>
/// Reads HardLevels.json as the game starts. Episodes that are added later bring their own hard levels.
/// </summary>
public sealed class HardLevelLoader : Component
{
    protected override void OnStart()
    {
        var table = GameData.Load<HardLevelTable>("HardLevels") ?? new HardLevelTable();
        foreach (var level in table.Episodes.SelectMany(episode => episode.Levels.Split(',')))
        {
            // The file may be written by hand or come from the server. A slip in one number must not cost the others.
            if (int.TryParse(level, CultureInfo.InvariantCulture, out var number))
                HardLevels.AddToRoad(number);
        }
    }
}

/// <summary>Says which levels are hard: they look different on the map and while they are played.</summary>
public static class HardLevels
{
    private static readonly HashSet<int> RoadLevels = [];

    public static void AddToRoad(int level) => RoadLevels.Add(level);

    public static bool IsHardOnRoad(int level) => RoadLevels.Contains(level);

    /// <summary>
    /// The chosen level is hard, wherever it is played: on the road or in a tournament, which has a list of its own.
    /// </summary>
    public static bool IsCurrentLevelHard => IsCurrentRoadLevelHard || IsCurrentTournamentLevelHard;

    /// <summary>
    /// The chosen level is a hard one of the road, or of a season's road, which has the same numbers. Level makers see
    /// no hard levels.
    /// </summary>
    public static bool IsCurrentRoadLevelHard =>
        !GameEditor.IsMakingLevels && LevelScreen.IsOrdinaryLevel && IsHardOnRoad(UserProfile.CurrentLevel);

    private static bool IsCurrentTournamentLevelHard =>
        !GameEditor.IsMakingLevels
        && IsInTournament
        && LevelTournamentManager.Instance.Levels.Order.HardPlaces.Contains(UserProfile.CurrentLevel);

    private static bool IsInTournament =>
        UserProfile.PlayedEventName.Length > 0 && MapController.Instance != null && !LevelScreen.IsSeasonLevel;
}
