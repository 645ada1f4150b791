using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows which level the player plays, and which ones of the road they can play.
/// </summary>
public sealed partial class UserProfile
{
    /// <summary>The newest level of the road that the player can play; 0 until the records have been read.</summary>
    public static int LastUnlockedLevel { get; private set; }

    /// <summary>Players open the road level by level. Makers of levels try out any of them.</summary>
    public static bool IsOpen(int level) => level <= LastUnlockedLevel || GameEditor.IsMakingLevels;

    /// <summary>
    /// The level that is played, or will be next. Levels of events have the same numbers as those of the road:
    /// <see cref="PlayedEventName"/> tells which are meant.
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
            var tournaments = TournamentManager.Instance;
            return tournaments.IsInTournament ? tournaments.GetLevelTournamentName() : "";
        }
    }

    /// <summary>Levels of the road.</summary>
    public static int TotalLevels { get; private set; } = 2120;

    public static void SetCurrentLevel(int levelNumber) => CurrentLevel = levelNumber;

    /// <summary>No new level is left, until another episode is published.</summary>
    public static bool HasWonAll =>
        LastUnlockedLevel == TotalLevels && LevelRecords.Find(TotalLevels) is { LevelScore: >= 1 };

    public static void SetTotalLevels(int levelNumber) => TotalLevels = levelNumber;

    public static void SetLastUnlockedLevel(int levelNumber)
    {
        LastUnlockedLevel = levelNumber;
        if (MapScreen.Instance != null)
            MapScreen.Instance.PlayButton.Refresh();
    }

    /// <summary>Lost tries of the newest level of the road.</summary>
    internal int LastLevelRetries => LevelRecords.Find(LastUnlockedLevel)?.LevelRetry ?? 0;

    /// <summary>How many levels are open from the start: some in editions for testers, none in this one.</summary>
    public int UnlockTemporaryLevels() => 0;
}
