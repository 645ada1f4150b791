namespace Pelloria.Game;

/// <summary>Which level is being played, and how far the player has come on the road.</summary>
public sealed partial class UserProfile
{
    /// <summary>
    /// Levels in an episode of the road. The ground of the map and the tables of episodes in content/data have as many.
    /// </summary>
    public const int LevelsPerEpisode = 40;

    // ---- The level that is played ----

    /// <summary>
    /// The number of the level that is played, or will be next. Levels of events have the same numbers as those of the
    /// road: <see cref="PlayedEventName"/> tells which are meant.
    /// </summary>
    public static int CurrentLevel { get; private set; } = 1;

    /// <summary>
    /// The event whose map or level the player sees; empty on the road and in its levels, and while there is no player.
    /// </summary>
    public static string PlayedEventName
    {
        get
        {
            if (Instance == null)
                return "";
            if (LevelScreen.IsSeasonLevel)
                return Seasons.Current;
            var tournaments = TimedEvents.Instance;
            return tournaments.IsInTournament ? tournaments.GetLevelTournamentName() : "";
        }
    }

    public static void SetCurrentLevel(int levelNumber) => CurrentLevel = levelNumber;

    // ---- The road ----

    /// <summary>The episodes of the road, with their levels.</summary>
    public EpisodeList Episodes { get; } = new();

    /// <summary>
    /// How many levels the road has. <see cref="Episodes"/> says it as the game starts, and when an episode joins the
    /// road. The number below only counts if the table of episodes is missing.
    /// </summary>
    public static int TotalLevels { get; private set; } = 2120;

    /// <summary>The newest level of the road that the player can play; 0 until the records have been read.</summary>
    public static int LastUnlockedLevel { get; private set; }

    /// <summary>Lost tries of the newest level.</summary>
    internal int LastLevelRetries => LevelRecords.Find(LastUnlockedLevel)?.LevelRetry ?? 0;

    /// <summary>No new level is left, until another episode is published.</summary>
    public static bool HasWonAll =>
        LastUnlockedLevel == TotalLevels && LevelRecords.Find(TotalLevels) is { LevelScore: >= 1 };

    /// <summary>Players open the road level by level. Makers of levels try out any of them.</summary>
    public static bool IsOpen(int level) => level <= LastUnlockedLevel || GameEditor.IsMakingLevels;

    public static void SetTotalLevels(int count) => TotalLevels = count;

    public static void SetLastUnlockedLevel(int levelNumber)
    {
        LastUnlockedLevel = levelNumber;
        if (MapScreen.Instance != null)
            MapScreen.Instance.PlayButton.Refresh();
    }
}
