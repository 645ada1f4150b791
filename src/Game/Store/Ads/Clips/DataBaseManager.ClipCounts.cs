using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>How a clip with a reward has ended.</summary>
public enum AdResponse
{
    Completed = 0,
    Failed = 1,
}

/// <summary>How many players can see clips, and how these end.</summary>
public sealed partial class DataBaseManager
{
    private const string AdsTableName = "PL_AdsData", adtablehashkey = "ConditionalAds", IsCounted = "UserAvailableForAds";

    private static Row ClipKey => new() { ["ConditionTitle"] = adtablehashkey };

    public void UpdateAdAvailbleUsers() => CountDeviceOnce(IsCounted, nameof(AdsData.UsersAvailableForAds));

    /// <summary>For players whose clips the makers have switched on.</summary>
    public void UpdateAdsAffectedUsers() => CountDeviceOnce("AdsEnabledForUser", nameof(AdsData.TotalAffectedUsers));

    private void CountDeviceOnce(string key, string counter)
    {
        if (MayAsk && Settings.GetInt(key) == 0 && !WaitsForUser(() => CountDeviceOnce(key, counter)))
            Count(key, AdsTableName, ClipKey, Raise(counter), () => Settings.SetInt(key, 1));
    }

    public void UpdateAdViewData(AdResponse response)
    {
        if (!MayAsk || WaitsForUser(() => UpdateAdViewData(response))) return;
        var isCompleted = response == AdResponse.Completed;
        Count("clip", AdsTableName, ClipKey, Raise(nameof(AdsData.TotalButtonClicked), isCompleted ? nameof(AdsData.TotalAdCompleted) : nameof(AdsData.TotalAdFailed)));
        if (isCompleted) UpdateUserAdsData();
    }

    /// <summary>The player's own clips.</summary>
    public void UpdateUserAdsData()
    {
        if (!MayAsk || UserProfile.uniqueId.Length == 0 || WaitsForUser(UpdateUserAdsData)) return;
        Count("own clips", "PL_UserProfile", PlayerKey, [Change.Raise("TotalAdsShown"), Change.Set("AvgAdsPerSession", Value.Of(AdMobController.Instance.GetAvgAdsPerSession()))]);
    }

    /// <summary>Makes the row in a cloud that has none.</summary>
    public void CheckAdsConditionsTable()
    {
        if (!MayAsk || WaitsForUser(CheckAdsConditionsTable)) return;
        var fresh = RowMapper.ToRow(new AdsData { ConditionTitle = adtablehashkey, UsersAvailableForAds = 1 });
        var isCounted = Settings.GetInt(IsCounted) != 0;
        // A player who has been counted adds nothing to a row that is there.
        CountOrMake(AdsTableName, fresh, [Change.Raise(nameof(AdsData.UsersAvailableForAds), isCounted ? 0 : 1)], _ => Settings.SetInt(IsCounted, 1));
    }
}
