namespace Pelloria.Game;

/// <summary>
/// Compares the player's levels in the cloud with those on this device, and gives each side the better results of the
/// other. <see cref="LevelMerge"/> has the rules.
/// </summary>
internal static class LevelComparison
{
    /// <summary>In units of <see cref="WorkInFrames"/>.</summary>
    private const int WorkOfStoring = 20;

    /// <summary>
    /// The levels have been compared since the start. If the makers' server asks for it after that, nothing is done.
    /// </summary>
    internal static bool HasRun { get; private set; }

    /// <summary>What this device knew before it learned of other results.</summary>
    /// <param name="LastLevel">The last level that had a record here.</param>
    /// <param name="FirstOpenLand">The first land of the map that had not been won.</param>
    private sealed record KnownBefore(int LastLevel, int FirstOpenLand);

    /// <summary>
    /// Gives this device and the account the better results of each other. Then the map and all else that depends on
    /// the last open level follow.
    /// </summary>
    /// <param name="account">All levels of the player's row.</param>
    internal static void Compare(List<LevelRecord> account)
    {
        HasRun = true;
        // All that the account lacks is found here.
        UnsentProgress.ForgetLevels();
        var playerBefore = UserProfile.PlayerId;
        var lastLevel = LevelRecords.Road is [.., var last] ? last.LevelNo : 1;
        var before = new KnownBefore(lastLevel, LandTreasures.FirstOpenLand);
        var merge = new LevelMerge(LevelRecords.Road, UserProfile.LastUnlockedLevel, UserProfile.TotalLevels);
        WorkInFrames.Run(Merge(merge, account), () =>
        {
            var isSamePlayer = playerBefore == UserProfile.PlayerId;
            if (isSamePlayer)
                Finish(merge, before);
        });
    }

    private static void Finish(LevelMerge merge, KnownBefore before)
    {
        // All levels up to the newest have a record, so their count is its number.
        var newest = LevelRecords.Road.Count;
        var isNewestWon = newest == UserProfile.LastUnlockedLevel && LevelRecords.Find(newest) is { LevelScore: > 0 };
        // The next level may still be closed here, if the newest one was won on another device.
        var opensNextLevel = isNewestWon && newest < UserProfile.TotalLevels;
        if (opensNextLevel)
            LevelRecords.Add(newest + 1);
        UploadResults(merge, wonLevel: isNewestWon ? newest : null);

        LandTreasures.MarkPaidElsewhere(before.FirstOpenLand);
        // Levels that were won on this device meanwhile are no news for the map.
        var hasComeFurther = opensNextLevel || merge.Changed.Exists(one => one.LevelNo > before.LastLevel);
        MapAfterSync.FollowLastLevel(hasComeFurther, hasBetterResults: merge.Changed.Count > 0);
        NewEpisodes.Ask();
        SyncEnd.Finish(before.LastLevel);
    }

    /// <summary>Sends the account what it lacks.</summary>
    /// <param name="wonLevel">Is sent in any case; none if the newest level has not been won.</param>
    private static void UploadResults(LevelMerge merge, int? wonLevel)
    {
        var levels = merge.Upload.Order().ToList();
        if (wonLevel is { } level && !levels.Contains(level))
            levels.Add(level);
        if (levels.Count > 0)
            LevelBatches.Upload(levels, LevelRecords.Road);
    }

    /// <summary>
    /// Compares the levels, and stores those here in which the account is better. Each record is saved in the frame
    /// that changes it.
    /// </summary>
    /// <returns>How much work each step was, for <see cref="WorkInFrames.Run"/>.</returns>
    internal static IEnumerable<int> Merge(LevelMerge merge, List<LevelRecord> account)
    {
        foreach (var work in merge.Compare(account))
            yield return work;
        foreach (var record in merge.Changed)
        {
            if (record.EpisodeNumber == 0)
                record.EpisodeNumber = UserProfile.Instance.Episodes.NumberOf(record.LevelNo);
            (record.PlayerId, record.SocialId) = (UserProfile.PlayerId, FacebookManager.Instance.MyId);
            LevelRecords.Update(record);
            yield return WorkOfStoring;
        }
    }
}
