using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>How an advertising clip with a reward has ended.</summary>
public enum ClipResult
{
    Completed = 0,
    Failed = 1,
}

/// <summary>Counts in the cloud how many players can see advertising clips, and how the clips end.</summary>
public sealed partial class CloudGateway
{
    private const string AdsTableName = "PL_AdsData";

    /// <summary>Key of the only row that the game uses there.</summary>
    private const string ClipCountTitle = "ConditionalAds";

    /// <summary>
    /// Settings keys: 1 once this device has been counted among those that can see clips, and among those for which the
    /// makers have switched clips on.
    /// </summary>
    private const string CountedWithClipsKey = "UserAvailableForAds",
        CountedWithAdsEnabledKey = "AdsEnabledForUser";

    private static Row ClipKey => new() { ["ConditionTitle"] = ClipCountTitle };

    /// <summary>Counts this device among those that can see clips.</summary>
    public void CountPlayerWithClips() =>
        CountDeviceOnce(CountedWithClipsKey, nameof(ClipCountRow.UsersAvailableForAds));

    /// <summary>Counts this device among those for which the makers have switched clips on.</summary>
    public void CountPlayerWithAdsEnabled() =>
        CountDeviceOnce(CountedWithAdsEnabledKey, nameof(ClipCountRow.TotalAffectedUsers));

    /// <param name="key">Settings key that keeps this device from being counted again.</param>
    /// <param name="counter">Column of <see cref="ClipCountRow"/>.</param>
    private void CountDeviceOnce(string key, string counter)
    {
        if (!IsCloudAvailable || Settings.GetInt(key) != 0 || WaitsForUser(() => CountDeviceOnce(key, counter)))
            return;
        UpdateRow(key, AdsTableName, ClipKey, Raise(counter), () => Settings.SetInt(key, 1));
    }

    /// <summary>Counts a clip over all players, and if it was seen to the end, also for this player.</summary>
    public void CountClip(ClipResult result)
    {
        if (!IsCloudAvailable || WaitsForUser(() => CountClip(result)))
            return;
        var isCompleted = result == ClipResult.Completed;
        var counter = isCompleted ? nameof(ClipCountRow.TotalAdCompleted) : nameof(ClipCountRow.TotalAdFailed);
        UpdateRow("clip", AdsTableName, ClipKey, Raise(nameof(ClipCountRow.TotalButtonClicked), counter));
        if (isCompleted)
            CountClipOfPlayer();
    }

    /// <summary>Writes into the player's own row how many clips they have seen, in all and in a session.</summary>
    private void CountClipOfPlayer()
    {
        if (!IsCloudAvailable || UserProfile.PlayerId.Length == 0 || WaitsForUser(CountClipOfPlayer))
            return;
        UpdateRow(
            "own clips",
            "PL_UserProfile",
            PlayerKey,
            [
                Change.Raise("TotalAdsShown"),
                Change.Set("AvgAdsPerSession", Value.Of(AdMobController.Instance.GetAverageAdsPerSession())),
            ]
        );
    }

    /// <summary>Makes the row that counts clips, in a cloud that has none.</summary>
    public void EnsureClipCountRow()
    {
        if (!IsCloudAvailable || WaitsForUser(EnsureClipCountRow))
            return;
        var fresh = RowMapper.ToRow(new ClipCountRow { ConditionTitle = ClipCountTitle, UsersAvailableForAds = 1 });
        // If the row is there, this device raises its counter only once.
        var added = Settings.GetInt(CountedWithClipsKey) == 0 ? 1 : 0;
        CountOrMake(AdsTableName, fresh, [Change.Raise(nameof(ClipCountRow.UsersAvailableForAds), added)], _ =>
            Settings.SetInt(CountedWithClipsKey, 1)
        );
    }
}
