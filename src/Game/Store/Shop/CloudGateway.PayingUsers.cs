using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Reports how players who have bought something play: a row for each of them in the cloud. Only players who allow
/// analytics have one.
/// </summary>
public sealed partial class CloudGateway
{
    private const string PayingTable = "PL_Payinguserdetails";

    /// <summary>The <see cref="UserProfile.PayingUserType"/> of players who have never bought anything.</summary>
    private const string NormalPlayer = "Normal";

    private static bool IsPayingReported =>
        IsCloudAvailable && ConsentController.AllowsAnalytics && UserProfile.Instance.PayingUserType != NormalPlayer;

    /// <summary>Saves the row, if the player has bought something.</summary>
    public void UpdatePayingPlayer()
    {
        if (!IsPayingReported || UserProfile.GetPurchaseCount() < 1 || WaitsForUser(UpdatePayingPlayer))
            return;
        SavePayingPlayer();
    }

    public void SavePayingPlayer()
    {
        if (!IsPayingReported || WaitsForUser(SavePayingPlayer))
            return;
        var row = RowMapper.ToRow(DescribePayingPlayer());
        Online.Ask(
            "save paying player",
            services => services.Tables.Save(PayingTable, row),
            answer =>
            {
                if (!answer.IsDone)
                    WriteLog("paying player", $": {answer.Outcome}");
            }
        );
    }

    private static PayingPlayerRow DescribePayingPlayer()
    {
        var profile = UserProfile.Instance;
        var sessionCount = SessionManager.Instance.SessionCount;
        var levels = UserProfile.LevelRecords;
        var lastLevel = profile.GetLevelRecord(UserProfile.LastUnlockedLevel, "");
        var lastLevelStart = DateText.Read(lastLevel?.StartTime);
        if (lastLevelStart == DateTime.MinValue)
            lastLevelStart = Clock.Utc;
        var advertisingId = AdvertIdController.Instance.AdvertisingId is { Length: > 0 } known ? known : None;

        return new PayingPlayerRow
        {
            PlayerId = UserProfile.PlayerId,
            FacebookId = FacebookManager.Instance.MyId,
            UserType = profile.PayingUserType,

            Version = profile.AppVersion,
            Platform = profile.Platform,
            DeviceInfo = profile.DeviceKind,
            AndroidAdvertisingId = advertisingId,
            AppleAdvertisingId = advertisingId,

            SessionCount = sessionCount,
            PlayingDay = profile.GetPlayingDay(),
            LastPlayedDate = DateText.WriteForReports(Clock.Utc),

            LastUnlockedLevel = UserProfile.LastUnlockedLevel,
            LastLevelRetries = lastLevel?.LevelRetry ?? 0,
            LastLevelStartDate = DateText.WriteForReports(lastLevelStart),
            SessionsAtLastLevel = lastLevel is null ? 0 : sessionCount - lastLevel.StartSession,
            MaxRetriesForAnyLevel = levels.Select(one => one.LevelRetry).DefaultIfEmpty().Max(),
            MaxSessionsForAnyLevel = levels.Select(one => one.EndSession - one.StartSession).DefaultIfEmpty().Max(),
            Rescues = Settings.GetInt(LevelController.RescuesKey),
            MultiRescues = Settings.GetInt(LevelController.MultiRescuesKey),

            Purchases = UserProfile.GetPurchaseCount(),
            PurchasesDuringLevels = Settings.GetInt(UserProfile.LevelBuysKey),
            ShopVisits = UserProfile.GetShopVisits(),
            ShopVisitsDuringLevels = Settings.GetInt(UserProfile.LevelShopKey),
        };
    }
}
