namespace Pelloria.Game;

/// <summary>Tells which level is on the screen, and of what kind it is.</summary>
public partial class LevelScreen
{
    /// <summary>The name of the document that the level is read from; empty while there is no level.</summary>
    public string LevelName { get; private set; } = "";

    /// <summary>
    /// What the player's records call the form of the level, such as "Regular"; empty while there is no level.
    /// </summary>
    public string LevelForm { get; private set; } = "";

    /// <summary>The level will be read from this document.</summary>
    internal void SetSource(LevelSource source) => (LevelName, LevelForm) = (source.Name, source.Form);

    private void ClearLevel()
    {
        (LevelName, LevelForm) = ("", "");
        IsLevelRunning = HasOpened = false;
    }

    /// <summary>The board of the running level, once it has cells.</summary>
    internal static Board? BuiltBoard => Board.Instance == null || Board.Instance.Grid.IsEmpty ? null : Board.Instance;

    /// <summary>The running level is played against the clock.</summary>
    internal static bool IsTimed => Board.Instance != null && Board.Instance.LevelClock.IsTimed;

    /// <summary>The level introduces the game: it has no powers, and ends with <see cref="IntroShow"/>.</summary>
    public static bool IsIntroLevel =>
        UserProfile.CurrentLevel == IntroductionProgress.Level && UserProfile.PlayedEventName.Length == 0;

    /// <summary>The level belongs to the road of the map, or to that of a season, and not to an event.</summary>
    internal static bool IsOrdinaryLevel =>
        UserProfile.PlayedEventName.Length == 0 || UserProfile.PlayedEventName == Seasons.Current;

    /// <summary>The map shows the road of a season, and so the level belongs to that.</summary>
    internal static bool IsSeasonLevel => MapController.Instance != null && MapController.Instance.State.IsSeason;

    /// <summary>The newest level of the road, or that of the season whose levels the map shows.</summary>
    internal static int NewestLevel => IsSeasonLevel ? EventLevels.LastUnlocked : UserProfile.LastUnlockedLevel;
}
