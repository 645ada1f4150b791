namespace Pelloria.Game;

/// <summary>
/// Notes in the player's record of a level the most rescues in one attempt, if there were several, until it has been
/// won. A rescue means playing on after a loss.
/// </summary>
internal static class RescueRecord
{
    /// <summary>An attempt with so many rescues counts as one with several.</summary>
    internal const int Several = 2;

    /// <summary>The level has been won for the first time. The caller saves the record.</summary>
    /// <param name="count">The rescues of this attempt.</param>
    internal static void RecordFirstWin(LevelRecord record, int count)
    {
        if (count < Several)
            return;
        record.GamesWithRescues++;
        record.MostRescues = Math.Max(record.MostRescues, count);
    }

    /// <summary>The current level is lost in spite of the rescues.</summary>
    internal static void RecordLoss(int count)
    {
        if (count < Several)
            return;
        var eventName = UserProfile.PlayedEventName;
        var record = LevelRecords.Find(UserProfile.CurrentLevel, eventName);
        // Once the level has been won and has a score, its record says no more about losses.
        if (record is not { LevelScore: 0 })
            return;
        if (eventName.Length == 0)
            NewestLevelCounts.AddMultipleRescue();
        if (record.MostRescues >= count)
            return;
        record.MostRescues = count;
        LevelRecords.Update(record, eventName);
    }
}
