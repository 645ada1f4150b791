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

    /// <summary>Settings key: 1 once this device has been counted among those that can see clips.</summary>
    private const string IsCounted = "UserAvailableForAds";

    private static Row ClipKey => new() { ["ConditionTitle"] = ClipCountTitle };

    public void CountPlayerWithClips() => CountDeviceOnce(IsCounted, nameof(ClipCountRow.UsersAvailableForAds));

    /// <summary>For players whose clips the makers have switched on.</summary>
    public void CountPlayerWithAdsEnabled() =>
        CountDeviceOnce("AdsEnabledForUser", nameof(ClipCountRow.TotalAffectedUsers));

    /// <param name="key">Settings key that keeps this device from being counted again.</param>
    /// <param name="counter">Column of <see cref="ClipCountRow"/>.</param>
    private void CountDeviceOnce(string key, string counter)
    {
        if (IsCloudAvailable && Settings.GetInt(key) == 0 && !WaitsForUser(() => CountDeviceOnce(key, counter)))
            UpdateRow(key, AdsTableName, ClipKey, Raise(counter), () => Settings.SetInt(key, 1));
    }

    public void CountClip(ClipResult response)
    {
        if (!IsCloudAvailable || WaitsForUser(() => CountClip(response)))
            return;
        var isCompleted = response == ClipResult.Completed;
        var counter = isCompleted ? nameof(ClipCountRow.TotalAdCompleted) : nameof(ClipCountRow.TotalAdFailed);
        UpdateRow("clip", AdsTableName, ClipKey, Raise(nameof(ClipCountRow.TotalButtonClicked), counter));
        if (isCompleted)
            CountOwnClip();
    }

    /// <summary>Writes into the player's own row how many clips they have seen, in all and in a session.</summary>
    public void CountOwnClip()
    {
        if (!IsCloudAvailable || UserProfile.PlayerId.Length == 0 || WaitsForUser(CountOwnClip))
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
        var isCounted = Settings.GetInt(IsCounted) != 0;
        // A player who has been counted adds nothing to a row that is there.
        CountOrMake(
            AdsTableName,
            fresh,
            [Change.Raise(nameof(ClipCountRow.UsersAvailableForAds), isCounted ? 0 : 1)],
            _ => Settings.SetInt(IsCounted, 1)
        );
    }
}
