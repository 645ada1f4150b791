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
            Moments.LevelUnlocked(record);
    }

    /// <summary>Unlocks the level after one that was just won, and makes it the player's newest level.</summary>
    /// <returns>False if the won level was an old one, or the last.</returns>
    public static bool AdvanceNewest(int wonLevel, string eventName)
    {
        UnlockAfter(wonLevel, eventName);
        var isEventLevel = eventName.Length > 0;
        var isNewest = isEventLevel ? wonLevel == EventLevels.LastUnlocked : wonLevel >= UserProfile.LastUnlockedLevel;
        var isLast = wonLevel >= (isEventLevel ? EventLevels.Count : UserProfile.TotalLevels);
        if (!isNewest || isLast)
            return false;

        if (isEventLevel)
            EventLevels.UnlockNext();
        else
            UserProfile.SetLastUnlockedLevel(wonLevel + 1);
        return true;
    }

    /// <summary>How many levels are open from the start: some in editions for testers, none in this one.</summary>
    public static int UnlockTemporaryLevels() => 0;
}
