using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Counts in the cloud how many players can see advertising clips, and how the clips end.</summary>
internal static class ClipCounts
{
    private const string Table = "PL_AdsData";

    /// <summary>Key of the only row that the game uses there.</summary>
    private const string RowTitle = "ConditionalAds";

    /// <summary>
    /// Settings keys: 1 once this device has been counted among those that can see clips, and among those for which the
    /// makers have switched clips on.
    /// </summary>
    private const string CountedWithClipsKey = "UserAvailableForAds",
        CountedWithAdsEnabledKey = "AdsEnabledForUser";

    private static Row RowKey => new() { ["ConditionTitle"] = RowTitle };

    /// <summary>Counts this device among those that can see clips.</summary>
    internal static void CountPlayerWithClips() =>
        CountDeviceOnce(CountedWithClipsKey, nameof(ClipCountRow.UsersAvailableForAds));

    /// <summary>Counts this device among those for which the makers have switched clips on.</summary>
    internal static void CountPlayerWithAdsEnabled() =>
        CountDeviceOnce(CountedWithAdsEnabledKey, nameof(ClipCountRow.TotalAffectedUsers));

    /// <param name="key">Settings key that keeps this device from being counted again.</param>
    /// <param name="counter">Column of <see cref="ClipCountRow"/>.</param>
    private static void CountDeviceOnce(string key, string counter)
    {
        if (
            !CloudAccess.IsAvailable
            || Settings.GetInt(key) != 0
            || CloudAccess.WaitsForSession(() => CountDeviceOnce(key, counter))
        )
            return;
        CloudRow.Update(Table, RowKey, SharedCounters.Raise(counter), () => Settings.SetInt(key, 1));
    }

    /// <summary>Counts a clip over all players, and if it was seen to the end, also for this player.</summary>
    internal static void Count(ClipResult result)
    {
        if (!CloudAccess.IsAvailable || CloudAccess.WaitsForSession(() => Count(result)))
            return;
        var isCompleted = result == ClipResult.Completed;
        var counter = isCompleted ? nameof(ClipCountRow.TotalAdCompleted) : nameof(ClipCountRow.TotalAdFailed);
        CloudRow.Update(Table, RowKey, SharedCounters.Raise(nameof(ClipCountRow.TotalButtonClicked), counter));
        if (isCompleted)
            CountClipOfPlayer();
    }

    /// <summary>Writes into the player's own row how many clips they have seen, in all and in a session.</summary>
    private static void CountClipOfPlayer()
    {
        if (
            !CloudAccess.IsAvailable
            || UserProfile.PlayerId.Length == 0
            || CloudAccess.WaitsForSession(CountClipOfPlayer)
        )
            return;
        CloudRow.Update(
            AccountRow.Table,
            CloudRow.KeyOfPlayer,
            [
                Change.Raise("TotalAdsShown"),
                Change.Set("AvgAdsPerSession", Value.Of(AdMobController.Instance.GetAverageAdsPerSession())),
            ]
        );
    }

    /// <summary>Makes the row that counts clips, in a cloud that has none.</summary>
    internal static void EnsureRow()
    {
        if (!CloudAccess.IsAvailable || CloudAccess.WaitsForSession(EnsureRow))
            return;
        var fresh = RowMapper.ToRow(new ClipCountRow { ConditionTitle = RowTitle, UsersAvailableForAds = 1 });
        // If the row is there, its counter is raised instead, but only once by each device.
        var isCounted = Settings.GetInt(CountedWithClipsKey) != 0;
        var added = isCounted ? 0 : 1;
        SharedCounters.CountOrMake(Table, fresh, [Change.Raise(nameof(ClipCountRow.UsersAvailableForAds), added)], _ =>
            Settings.SetInt(CountedWithClipsKey, 1)
        );
    }
}
