namespace Pelloria.Game;

/// <summary>
/// Opens the next level after a win. Wherever an event's name can be given, an empty one means the levels of the road.
/// </summary>
public static class LevelUnlocking
{
    /// <summary>Opens the level after one that was won, if there is one and it is closed.</summary>
    public static void UnlockAfter(int level, string eventName)
    {
        var next = level + 1;
        var lastLevel = eventName.Length > 0 ? EventLevels.Count : UserProfile.TotalLevels;
        var isNextOpen = LevelRecords.Find(next, eventName) is not null;
        if (level == lastLevel || isNextOpen)
            return;
        LevelRecords.Add(next, eventName);
        if (eventName.Length == 0 && LevelRecords.Find(next) is { } record)
            GameEvents.LevelUnlocked(record);
    }

    /// <summary>Unlocks the level after one that was just won, and makes it the player's newest level.</summary>
    /// <returns>False if the won level was an old one, or the last.</returns>
    public static bool AdvanceNewest(int wonLevel, string eventName)
    {
        UnlockAfter(wonLevel, eventName);
        return eventName.Length > 0 ? AdvanceInEvent(wonLevel) : AdvanceOnRoad(wonLevel);
    }

    private static bool AdvanceOnRoad(int wonLevel)
    {
        var isNewest = wonLevel >= UserProfile.LastUnlockedLevel;
        var isLast = wonLevel >= UserProfile.TotalLevels;
        if (!isNewest || isLast)
            return false;
        UserProfile.SetLastUnlockedLevel(wonLevel + 1);
        return true;
    }

    private static bool AdvanceInEvent(int wonLevel)
    {
        var isNewest = wonLevel == EventLevels.LastUnlocked;
        var isLast = wonLevel >= EventLevels.Count;
        if (!isNewest || isLast)
            return false;
        EventLevels.UnlockNext();
        return true;
    }
}
