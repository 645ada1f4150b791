using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>How players who have bought something play, if they allow analytics. And the devices of testers.</summary>
public sealed partial class CloudGateway
{
    private const string PayingTable = "PL_Payinguserdetails", NormalPlayer = "Normal", TestDeviceKey = "isLocalTestDevice";

    /// <summary>1 for a device of testers, 0 for any other, -1 until that is known.</summary>
    public static int TestDeviceState => Settings.GetInt(TestDeviceKey, -1);

    private static bool IsPayingReported => IsCloudAvailable && ConsentController.AllowsAnalytics && UserProfile.Instance.PayingUserType != NormalPlayer;

    /// <summary>Brings the row up to date, and makes it when there is none.</summary>
    public void UpdatePayingPlayer()
    {
        if (!IsPayingReported || UserProfile.GetPurchaseCount() < 1 || WaitsForUser(UpdatePayingPlayer)) return;
        SavePayingPlayer();
    }

    public void SavePayingPlayer()
    {
        if (!IsPayingReported || WaitsForUser(SavePayingPlayer)) return;
        var row = RowMapper.ToRow(PayingUser());
        // The game never writes this column.
        row.Remove(nameof(PayingPlayerRow.OfferId));
        Online.Ask("save paying player", services => services.Tables.Save(PayingTable, row), answer =>
        {
            if (!answer.IsDone) WriteLog("paying player", $": {answer.Outcome}");
        });
    }

    private static PayingPlayerRow PayingUser()
    {
        var (profile, session) = (UserProfile.Instance, SessionManager.Instance.SessionCount);
        var levels = UserProfile.LevelRecords;
        var last = profile.GetLevelRecord(UserProfile.LastUnlockedLevel, "");
        var advertising = AdvertIdController.Instance.AdvertisingId is { Length: > 0 } known ? known : None;
        var started = DateText.Read(last?.StartTime);
        return new PayingPlayerRow
        {
            Unique_Id = UserProfile.PlayerId,
            LastUnlockedLevel = UserProfile.LastUnlockedLevel,
            LastLevelRetry = last?.LevelRetry ?? 0,
            TotalRescueCount = Settings.GetInt(LevelController.RescuesKey),
            TotalMultiRescueCount = Settings.GetInt(LevelController.MultiRescuesKey),
            UserType = profile.PayingUserType,
            FB_Id = FacebookManager.Instance.MyId,
            PlayingDay = profile.GetPlayingDay(),
            ShopOpenCount = UserProfile.GetShopVisits(),
            LastPlayedDate = DateText.WriteForReports(Clock.Utc),
            GAID = advertising,
            IDFA = advertising,
            Version = profile.AppVersion,
            Session = session,
            DeviceInfo = profile.DeviceKind,
            Platform = profile.Platform,
            LastLevelStartDate = DateText.WriteForReports(started == DateTime.MinValue ? Clock.Utc : started),
            MaxRetriesForAnyLevel = levels.Select(one => one.LevelRetry).DefaultIfEmpty().Max(),
            MaxSessionsForAnyLevel = levels.Select(one => one.EndSession - one.StartSession).DefaultIfEmpty().Max(),
            LevelShopCount = Settings.GetInt(UserProfile.LevelShopKey),
            LevelPurchaseCount = Settings.GetInt(UserProfile.LevelBuysKey),
            TotalInAppCount = UserProfile.GetPurchaseCount(),
            LastLevelSession = last is null ? 0 : session - last.StartSession,
        };
    }

    // ---- Devices of testers ----

    /// <summary>As far as it is known by now; asks when it is not.</summary>
    public bool IsTestDevice()
    {
        if (TestDeviceState != -1) return TestDeviceState == 1;
        switch (CloudSession.Instance.UserKind)
        {
            case CloudSession.CloudUserKind.Local:
                KeepTestDevice(true);
                break;
            case CloudSession.CloudUserKind.Live:
                AdvertIdController.Instance.FetchAdvertisingId();
                FetchTestDeviceState(AdvertIdController.Instance.AdvertisingId);
                break;
        }

        return TestDeviceState == 1;
    }

    public void FetchTestDeviceState(string advertisingId)
    {
        var found = false;
        ReadRows("DevicesInfo", null, new Row { ["AdvertiseId"] = advertisingId }, _ => found = true, _ => KeepTestDevice(found));
    }

    private static void KeepTestDevice(bool isOne) => Settings.SetInt(TestDeviceKey, isOne ? 1 : 0);
}
