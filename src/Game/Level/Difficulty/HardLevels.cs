namespace Pelloria.Game;

/// <summary>
/// Says which levels are hard, on the road (the row of ordinary levels) and in tournaments. They look different on the
/// map and while they are played.
/// </summary>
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

    private static bool IsCurrentTournamentLevelHard
    {
        get
        {
            var isInTournament =
                UserProfile.PlayedEventName.Length > 0 && MapController.Instance != null && !LevelScreen.IsSeasonLevel;
            return !GameEditor.IsMakingLevels
                && isInTournament
                && LevelTournamentManager.Instance.Levels.Order.HardPlaces.Contains(UserProfile.CurrentLevel);
        }
    }
}
