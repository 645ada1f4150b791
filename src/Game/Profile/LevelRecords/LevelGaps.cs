namespace Pelloria.Game;

/// <summary>
/// Fills gaps in the player's level records, as every level below the newest one must have one. Files of older
/// versions, and damaged ones, may lack some.
/// </summary>
internal static class LevelGaps
{
    /// <summary>Makes the records that are missing, and saves them.</summary>
    /// <param name="records">Of the road or of one event, sorted by level.</param>
    /// <param name="totalLevels">How many levels the road or the event has.</param>
    /// <param name="file">The one with these records.</param>
    internal static void Fill(List<LevelRecord> records, int totalLevels, LevelFile file)
    {
        if (records.Count == 0)
            return;
        // The highest number may come from a damaged file, and must not call for millions of records.
        var end = Math.Min(records[^1].LevelNo - 1, totalLevels);
        var eventName = records[^1].Theme;
        var known = records.Select(record => record.LevelNo).ToHashSet();
        var isAnyMissing = false;
        for (var level = 1; level <= end; level++)
        {
            if (known.Contains(level))
                continue;
            var record = NewLevelRecord.Empty(level, eventName);
            NewLevelRecord.Insert(records, record);
            file.AddRow(record, eventName);
            isAnyMissing = true;
        }

        if (isAnyMissing)
            file.Save();
    }
}
