using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Counts in the cloud how many players can see advertising clips, and how those for boosts and lives end. Those for
/// rescues count only if they were seen to the end.
/// </summary>
internal static class ClipCounts
{
    private const string Table = "PL_AdsData";

    /// <summary>Key of the only row that the game uses there.</summary>
    private const string RowTitle = "ConditionalAds";

    /// <summary>
    /// Settings keys: 1 once this device has been counted among those that can see clips, and among those for which the
    /// makers have switched clips on.
    /// </summary>
    internal const string CountedWithClipsKey = "UserAvailableForAds",
        CountedWithAdsEnabledKey = "AdsEnabledForUser";

    private static Row RowKey => new() { ["ConditionTitle"] = RowTitle };

    // ---- Players ----

    /// <summary>Counts this device among those that can see clips.</summary>
    internal static void CountPlayerWithClips() =>
        WhenConnected(() => CountDeviceOnce(CountedWithClipsKey, nameof(ClipCountRow.UsersAvailableForAds)));

    /// <summary>Counts this device among those for which the makers have switched clips on.</summary>
    internal static void CountPlayerWithAdsEnabled() =>
        WhenConnected(() => CountDeviceOnce(CountedWithAdsEnabledKey, nameof(ClipCountRow.TotalAffectedUsers)));

    /// <param name="key">Settings key that keeps this device from being counted again.</param>
    /// <param name="counter">Column of <see cref="ClipCountRow"/>.</param>
    private static void CountDeviceOnce(string key, string counter)
    {
        if (Settings.GetInt(key) == 0)
            CloudRow.Update(Table, RowKey, SharedCounters.Increment(counter), () => Settings.SetInt(key, 1));
    }

    // ---- Clips ----

    /// <summary>Counts a clip over all players, and if it was seen to the end, also for this player.</summary>
    internal static void Count(ClipResult result) =>
        WhenConnected(() =>
        {
            var isCompleted = result == ClipResult.Completed;
            var counter = isCompleted ? nameof(ClipCountRow.TotalAdCompleted) : nameof(ClipCountRow.TotalAdFailed);
            CloudRow.Update(Table, RowKey, SharedCounters.Increment(nameof(ClipCountRow.TotalButtonClicked), counter));
            if (isCompleted && UserProfile.PlayerId.Length > 0)
                CountClipOfPlayer();
        });

    /// <summary>
    /// Writes into the player's own row how many clips they have seen, in all and on average in a session.
    /// </summary>
    private static void CountClipOfPlayer() =>
        CloudRow.Update(
            AccountRow.Table,
            CloudRow.KeyOfPlayer,
            [
                Change.Increment("TotalAdsShown"),
                Change.Set("AvgAdsPerSession", Value.Of(CompletedClipCounter.CountPerSession)),
            ]
        );

    // ---- The row ----

    /// <summary>Makes the row that counts clips, in a cloud that has none, and counts this device there.</summary>
    internal static void EnsureRow() =>
        WhenConnected(() =>
        {
            var row = RowMapper.ToRow(new ClipCountRow { ConditionTitle = RowTitle });
            // Without changes this only makes the row, if it is missing.
            SharedCounters.IncrementOrCreate(Table, row, changes: [], _ => CountPlayerWithClips());
        });

    // ---- Requests ----

    /// <summary>Makes a request as soon as the cloud takes it. Without a network it is not made.</summary>
    private static void WhenConnected(Action request)
    {
        if (!CloudAccess.IsAvailable)
            return;
        var isPostponed = CloudAccess.DeferUntilSessionOpens(() => WhenConnected(request));
        if (!isPostponed)
            request();
    }
}
