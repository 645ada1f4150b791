using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>How a clip with a reward has ended.</summary>
public enum ClipResult
{
    Completed = 0,
    Failed = 1,
}

/// <summary>How many players can see clips, and how these end.</summary>
public sealed partial class CloudGateway
{
    private const string AdsTableName = "PL_AdsData", ClipCountTitle = "ConditionalAds", IsCounted = "UserAvailableForAds";

    private static Row ClipKey => new() { ["ConditionTitle"] = ClipCountTitle };

    public void CountPlayerWithClips() => CountDeviceOnce(IsCounted, nameof(ClipCountRow.UsersAvailableForAds));

    /// <summary>For players whose clips the makers have switched on.</summary>
    public void CountPlayerWithAdsEnabled() => CountDeviceOnce("AdsEnabledForUser", nameof(ClipCountRow.TotalAffectedUsers));

    private void CountDeviceOnce(string key, string counter)
    {
        if (IsCloudAvailable && Settings.GetInt(key) == 0 && !WaitsForUser(() => CountDeviceOnce(key, counter)))
            UpdateRow(key, AdsTableName, ClipKey, Raise(counter), () => Settings.SetInt(key, 1));
    }

    public void CountClip(ClipResult response)
    {
        if (!IsCloudAvailable || WaitsForUser(() => CountClip(response))) return;
        var isCompleted = response == ClipResult.Completed;
        UpdateRow("clip", AdsTableName, ClipKey, Raise(nameof(ClipCountRow.TotalButtonClicked), isCompleted ? nameof(ClipCountRow.TotalAdCompleted) : nameof(ClipCountRow.TotalAdFailed)));
        if (isCompleted) CountOwnClip();
    }

    /// <summary>The player's own clips.</summary>
    public void CountOwnClip()
    {
        if (!IsCloudAvailable || UserProfile.PlayerId.Length == 0 || WaitsForUser(CountOwnClip)) return;
        UpdateRow("own clips", "PL_UserProfile", PlayerKey, [Change.Raise("TotalAdsShown"), Change.Set("AvgAdsPerSession", Value.Of(AdMobController.Instance.GetAverageAdsPerSession()))]);
    }

    /// <summary>Makes the row in a cloud that has none.</summary>
    public void EnsureClipCountRow()
    {
        if (!IsCloudAvailable || WaitsForUser(EnsureClipCountRow)) return;
        var fresh = RowMapper.ToRow(new ClipCountRow { ConditionTitle = ClipCountTitle, UsersAvailableForAds = 1 });
        var isCounted = Settings.GetInt(IsCounted) != 0;
        // A player who has been counted adds nothing to a row that is there.
        CountOrMake(AdsTableName, fresh, [Change.Raise(nameof(ClipCountRow.UsersAvailableForAds), isCounted ? 0 : 1)], _ => Settings.SetInt(IsCounted, 1));
    }
}
