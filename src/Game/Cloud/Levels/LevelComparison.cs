using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Compares the player's levels in the cloud with those on this device, gives each side the better results of the
/// other, and then has the map follow. <see cref="LevelMerge"/> has the rules.
/// </summary>
internal sealed class LevelComparison
{
    /// <summary>Levels have been compared since the start, or are about to be.</summary>
    private static bool hasRun;

    // What this device knew before.
    private readonly string playerBefore = UserProfile.PlayerId;
    private readonly int lastLevelBefore = LevelRecords.Road is [.., var last] ? last.LevelNo : 1;

    private readonly LevelMerge merge = new(UserProfile.LastUnlockedLevel);

    /// <param name="account">All levels of the player's row.</param>
    internal static void Compare(List<LevelRecord> account)
    {
        hasRun = true;
        // All that the account lacks is found here.
        UnsentProgress.ClearLevels();
        var comparison = new LevelComparison();
        TimeSlicedWork.Run(comparison.merge.Run(account), comparison.Finish);
    }

    /// <summary>
    /// The makers' server has other levels of the player than this device, so both are compared. If it refuses to show
    /// its own, it gets all that are here, as if the account had none. Does nothing if levels have been compared since
    /// the start, also by a synchronisation.
    /// </summary>
    internal static void CompareOnce()
    {
        if (hasRun)
            return;
        // Set before the server is asked, as it may answer the same again.
        hasRun = true;
        LevelDownload.CompareOwnLevels(failed: outcome =>
        {
            if (outcome == Outcome.Refused)
                Compare([]);
        });
    }

    /// <summary>The records of this device are up to date now. All else follows from them.</summary>
    private void Finish()
    {
        // A new id brings a synchronisation of its own, which compares all levels again.
        var hasPlayerChanged = playerBefore != UserProfile.PlayerId;
        if (hasPlayerChanged)
            return;

        // First, for the map goes by the records, and a level that opens gets one.
        var wonLevel = FindNewestIfWon();
        var hasOpenedNext = wonLevel is { } won && TryOpenNext(won);
        UploadResults(wonLevel);
        ShowOnMap(hasOpenedNext);

        NewEpisodes.Check();
        // Comes last: it goes by the player's last open level, which the map has just set.
        SyncCompletion.Finish(lastLevelBefore);
    }

    /// <summary>The newest level with a record; null if it has not been won.</summary>
    private static int? FindNewestIfWon()
    {
        // All levels up to the newest have a record, so their count is its number.
        var newest = LevelRecords.Road.Count;
        var isWon = newest == UserProfile.LastUnlockedLevel && LevelRecords.Find(newest) is { LevelScore: > 0 };
        return isWon ? newest : null;
    }

    /// <summary>If the newest level was won on another device, the next one may still be closed here.</summary>
    /// <returns>False if there is no further level.</returns>
    private static bool TryOpenNext(int wonLevel)
    {
        if (wonLevel >= UserProfile.TotalLevels)
            return false;
        LevelRecords.Add(wonLevel + 1);
        return true;
    }

    /// <summary>Sends the account what it lacks.</summary>
    /// <param name="wonLevel">Is sent in any case; null for none.</param>
    private void UploadResults(int? wonLevel)
    {
        var levels = merge.LevelsToUpload.Order().ToList();
        if (wonLevel is { } level && !levels.Contains(level))
            levels.Add(level);
        if (levels.Count > 0)
            LevelBatches.Upload(levels, LevelRecords.Road);
    }

    private void ShowOnMap(bool hasOpenedNext)
    {
        // Levels that were won on this device meanwhile are no news for the map.
        var hasComeFurther = hasOpenedNext || merge.ImprovedLevels.Any(level => level > lastLevelBefore);
        MapAfterSync.FollowLastLevel(hasComeFurther, hasBetterResults: merge.ImprovedLevels.Any());
    }
}
