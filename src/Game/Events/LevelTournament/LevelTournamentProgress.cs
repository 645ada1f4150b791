namespace Pelloria.Game;

/// <summary>
/// How far the player has come in the tournament over five or ten levels. The records of its levels are stored under
/// its name, "Level_5" or "Level_10".
/// </summary>
public static class LevelTournamentProgress
{
    private const string FiveLevels = nameof(TimedEventKind.Level_5),
        TenLevels = nameof(TimedEventKind.Level_10);

    internal static bool IsLevelTournament(string eventName) => eventName is FiveLevels or TenLevels;

    /// <summary>The player enters the tournament. The level after the last one that was won is open.</summary>
    internal static void Enter(string name, int levelCount)
    {
        EventLevels.StartEvent(name, levelCount);
        var lastPlayed = EventLevels.FindNewestOpen(name);
        var isWon = LevelRecords.Find(lastPlayed, name) is { LevelScore: > 0 };
        var isNextOpen = isWon && lastPlayed < levelCount;
        EventLevels.UnlockUpTo(isNextOpen ? lastPlayed + 1 : lastPlayed);
    }

    /// <summary>
    /// One of the five levels has been lost, and with it the wins before. Windows can still show how far the player had
    /// come: <see cref="EventLevels"/> keeps the old records until it reads the file again.
    /// </summary>
    public static void LoseFiveLevels() => DeleteWithPoints(FiveLevels);

    /// <summary>
    /// The levels can't be played any more: what was stored for playing them is deleted, and the tournament's button
    /// leaves the map.
    /// </summary>
    internal static void DeleteAll()
    {
        DeleteWithPoints(FiveLevels, TenLevels);
        StoredLevelTournament.Delete();
        TournamentLevelOrder.DeleteStored();
        LevelTournamentButton.MarkAsNew();
        if (MapController.Instance != null)
            MapController.Instance.LevelTournamentButton.Hide();
    }

    /// <summary>
    /// Deletes the records, and the points that these levels would have brought to other tournaments.
    /// </summary>
    private static void DeleteWithPoints(params string[] eventNames)
    {
        UserProfile.Instance.Files.EventLevels.DeleteEvents(eventNames);
        LastTournamentLevel.Delete();
        PointBanks.Discard();
    }
}
