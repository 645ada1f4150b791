namespace Pelloria.Game;

/// <summary>
/// What other editions of the game note in a player's <see cref="LevelRecords"/>. Nothing in this edition calls it.
/// </summary>
public static class EditionLevelRecords
{
    /// <summary>
    /// Takes over records that the cloud has sent, as far as they are among the given levels.
    /// </summary>
    public static void UpdateLevels(List<int> levels, List<LevelRecord> records)
    {
        foreach (var level in levels)
        {
            if (records.Find(one => one.LevelNo == level) is not { } record)
                continue;
            if (record.EpisodeNumber == 0)
                record.EpisodeNumber = UserProfile.Instance.Episodes.NumberOf(level);
            LevelRecords.Update(record, savesNow: false);
        }
    }

    /// <summary>Notes whether the player likes a level.</summary>
    public static void SetLevelLikeStatus(int levelNumber, int likeStatus)
    {
        if (LevelRecords.Find(levelNumber) is not { } record)
            return;
        record.LikeStatus = likeStatus;
        LevelRecords.Update(record);
    }
}
