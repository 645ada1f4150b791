using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Tells the makers what players share with others, if the player allows analytics.</summary>
internal static class SharingReport
{
    /// <param name="sharingFrom">The window with the button.</param>
    /// <param name="sharingTo">The network with which the player has shared.</param>
    /// <param name="isRewardGiven">Sharing has brought the player something.</param>
    /// <param name="isShareDone">False if the player has changed their mind.</param>
    internal static void Send(string sharingFrom, string sharingTo, bool isRewardGiven, bool isShareDone)
    {
        if (!AnalyticsReport.IsAllowed)
            return;
        if (CloudAccess.DeferUntilSessionOpens(() => Send(sharingFrom, sharingTo, isRewardGiven, isShareDone)))
            return;
        var social = FacebookManager.Instance;
        AnalyticsReport.Send(
            "PL_SharingData",
            new Row(CloudRow.KeyOfPlayer)
            {
                ["SharingDate"] = DateText.WriteForReports(Clock.UtcNow),
                ["LastUnlockedLevel"] = UserProfile.LastUnlockedLevel,
                ["PlayingDay"] = PlayingDays.Count,
                // In this table players count as paying from their second purchase on, in most others from the first.
                ["IsPaying"] = ShopCounts.Purchases > 1 ? 1 : 0,
                ["RewardGiven"] = isRewardGiven ? 1 : 0,
                ["TotalPlayingFriends"] = social.Friends.Others.Count(),
                ["Platform"] = BuildInfo.Platform,
                ["DeviceInfo"] = BuildInfo.DeviceKind,
                ["AppVersion"] = BuildInfo.Version,
                ["SharingFrom"] = sharingFrom,
                ["SharingTo"] = sharingTo,
                ["ShareDone"] = isShareDone ? 1 : 0,
                ["AdvertisingId"] = BuildInfo.AdvertisingId,
            }
        );
    }
}
