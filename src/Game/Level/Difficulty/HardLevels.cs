using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The hard levels of the episodes in the build, as "10,20,30".</summary>
public sealed class EpisodeHardLevels
{
    public string EpisodeNo = "", hardLevel = "0";
}

/// <summary>Content of "HardLevels".</summary>
public sealed class HardLevelTable
{
    public List<EpisodeHardLevels> episodeHardLevelData = [];
}

/// <summary>Reads the hard levels of the road. Episodes added later bring their own.</summary>
public sealed class HardLevelLoader : Component
{
    protected override void OnStart()
    {
        // By hand or from the server: one slip must not cost the others.
        foreach (var episode in GameData.Load<HardLevelTable>("HardLevels") is { } list ? list.episodeHardLevelData : [])
            foreach (var level in episode.hardLevel.Split(','))
                if (int.TryParse(level, CultureInfo.InvariantCulture, out var number)) HardLevels.AddToRoad(number);
    }
}

/// <summary>Whether the level that is played, or about to be, is a hard one.</summary>
public static class HardLevels
{
    private static readonly HashSet<int> RoadLevels = [];

    public static void AddToRoad(int level) => RoadLevels.Add(level);

    public static bool IsHardOnRoad(int level) => RoadLevels.Contains(level);

    /// <summary>Never for level makers. The roads of the seasons share the hard levels of the main road; tournaments have none here.</summary>
    public static bool IsHard => !GameEditor.IsMakingLevels && LevelScreen.IsOrdinaryLevel && IsHardOnRoad(UserProfile.CurrentLevel);

    /// <summary>A tournament has a list of its own.</summary>
    public static bool IsHardHere => IsHard || (!GameEditor.IsMakingLevels && UserProfile.PlayedEventName.Length > 0 && MapController.Instance != null && !LevelScreen.IsThemeLevel
        && TournamentManager.Instance.HardLevels.Contains(UserProfile.CurrentLevel));
}
