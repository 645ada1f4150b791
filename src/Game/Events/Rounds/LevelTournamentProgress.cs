namespace Pelloria.Game;

/// <summary>
/// How far the player has come in the tournament over five or ten levels: entered, started over, forgotten.
/// </summary>
public static class LevelTournamentProgress
{
    private const string FiveLevels = nameof(TimedEventKind.Level_5),
        TenLevels = nameof(TimedEventKind.Level_10);

    internal static bool IsLevelTournament(string eventName) => eventName is FiveLevels or TenLevels;

    /// <summary>The player enters the tournament. The level after the last one that was won is open.</summary>
    internal static void Enter(string name, int levelCount)
    {
        EventLevels.Begin(name, levelCount);
        var reached = EventLevels.FindLastPlayed(name);
        var isWon = LevelRecords.Find(reached, name) is { LevelScore: > 0 };
        EventLevels.UnlockUpTo(isWon && reached < levelCount ? reached + 1 : reached);
    }

    /// <summary>
    /// One of five levels has been lost: what is stored of them is deleted. <see cref="EventLevels.Records"/> stay as
    /// they are until they are loaded again, so windows can still show how far the player had come.
    /// </summary>
    public static void DeleteFiveLevels()
    {
        UserProfile.Instance.Files.EventLevels.DeleteEvents(FiveLevels);
        DeleteLevelAndBankedPoints();
    }

    /// <summary>
    /// Forgets which level was played last. The points that the levels would have brought to other tournaments are lost
    /// with them.
    /// </summary>
    private static void DeleteLevelAndBankedPoints()
    {
        LastTournamentLevel.Delete();
        PointBank.LoseAll();
    }

    /// <summary>One of five levels has been lost, and the player stands at the first again.</summary>
    public static void RestartFiveLevels()
    {
        DeleteFiveLevels();
        EventLevels.Load(UserProfile.PlayedEventName);
    }

    /// <summary>The tournament is over: nothing of it stays stored, and its button leaves the map.</summary>
    public static void DeleteAll()
    {
        UserProfile.Instance.Files.EventLevels.DeleteEvents(FiveLevels, TenLevels);
        StoredLevelTournament.Delete();
        TournamentLevelOrder.DeleteStored();
        RoundsButton.MarkAsNew();
        DeleteLevelAndBankedPoints();
        TakeOffMap();
    }

    private static void TakeOffMap()
    {
        var map = MapController.Instance;
        // On the map of a season, the event levels are those of the season.
        if (map == null || map.State.IsSeason)
            return;
        map.RoundsButton.Hide();
        EventLevels.UnlockUpTo(1);
    }
}
