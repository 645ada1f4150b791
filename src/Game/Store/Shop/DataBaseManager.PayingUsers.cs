/*
 * Saves a snapshot of a paying player's progress to the cloud, and keeps the answer to whether
 * this device is a tester's. Both save methods stop unless IsPayingReported holds, and pass
 * themselves to WaitsForUser, returning when it says that they have to wait. The tester's answer
 * is sought in the field, then in the settings, and then by the kind of user or in the cloud
 * table; KeepTestDevice writes field and setting together so that they agree.
 */
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>How players who have bought something play, if they allow analytics. And the devices of testers.</summary>
public sealed partial class DataBaseManager
{
    private const string PayingTable = "PL_Payinguserdetails", NormalPlayer = "Normal", TestDeviceKey = "isLocalTestDevice";

    /// <summary>-1 until it is known.</summary>
    public int isLocalTestDevice = -1;

    /// <summary>
    /// A player of type Normal gets no row, even if the count of purchases is above zero.
    /// </summary>
    private static bool IsPayingReported => MayAsk && GDPRController.AllowsAnalytics && UserProfile.instance.PayingUserType != NormalPlayer;

    /// <summary>Brings the row up to date, and makes it when there is none.</summary>
    public void UpdatePayingUserData()
    {
        // The count is checked only on this path: InsertPayingUserDara also saves when it is 0.
        if (!IsPayingReported || UserProfile.GetTotalInAppCount() < 1 || WaitsForUser(UpdatePayingUserData)) return;
        InsertPayingUserDara();
    }

    public void InsertPayingUserDara()
    {
        if (!IsPayingReported || WaitsForUser(InsertPayingUserDara)) return;
        var row = RowMapper.ToRow(PayingUser());
        // The game never writes this column.
        row.Remove(nameof(PayingUserData.OfferId));
        // The row was filled just before, so it describes the player at the time of asking. A
        // failed answer is only logged here.
        Online.Ask("save paying player", services => services.Tables.Save(PayingTable, row), answer =>
        {
            if (!answer.IsDone) DebugLogs("paying player", $": {answer.Outcome}");
        });
    }

    private static PayingUserData PayingUser()
    {
        var (profile, session) = (UserProfile.instance, SessionManager.instance.SessionCount);
        var levels = UserProfile.LevelDetails;
        // Null when there is no data for that level: the row then has 0 retries and 0 sessions for
        // it, and the current time as its start.
        var last = profile.GetLevelData(UserProfile.LastUnlokedLevel, "");
        var advertising = AdvertIdController.Instance.AdvertisingId is { Length: > 0 } known ? known : None;
        var started = DateText.Read(last?.StartTime);
        // DefaultIfEmpty turns an empty list of levels into a maximum of 0, where Max alone would
        // throw. Sessions are differences: a level begun in session 9 and still the last one in
        // session 12 gives a LastLevelSession of 3.
        return new PayingUserData
        {
            Unique_Id = UserProfile.uniqueId,
            LastUnlockedLevel = UserProfile.LastUnlokedLevel,
            LastLevelRetry = last?.LevelRetry ?? 0,
            TotalRescueCount = Settings.GetInt(GameProcess.RescuesKey),
            TotalMultiRescueCount = Settings.GetInt(GameProcess.MultiRescuesKey),
            UserType = profile.PayingUserType,
            FB_Id = FacebookManager.instance.MeId,
            PlayingDay = profile.GetPlayingDay(),
            ShopOpenCount = UserProfile.GetShopOpenCount(),
            LastPlayedDate = DateText.WriteForReports(Clock.Utc),
            GAID = advertising,
            IDFA = advertising,
            Version = profile.AppVersion,
            Session = session,
            DeviceInfo = profile.DeviceInfo,
            Platform = profile.PlatForm,
            LastLevelStartDate = DateText.WriteForReports(started == DateTime.MinValue ? Clock.Utc : started),
            MaxRetriesForAnyLevel = levels.Select(one => one.LevelRetry).DefaultIfEmpty().Max(),
            MaxSessionsForAnyLevel = levels.Select(one => one.EndSession - one.StartSession).DefaultIfEmpty().Max(),
            LevelShopCount = Settings.GetInt(UserProfile.LevelShopKey),
            LevelPurchaseCount = Settings.GetInt(UserProfile.LevelBuysKey),
            TotalInAppCount = UserProfile.GetTotalInAppCount(),
            LastLevelSession = last is null ? 0 : session - last.StartSession,
        };
    }

    // ---- Devices of testers ----

    /// <summary>As far as it is known by now; asks when it is not.</summary>
    public bool isTestDevice()
    {
        // The settings are read only while the field is -1. Once either has an answer, neither the
        // kind of user nor the cloud matters any more.
        if (isLocalTestDevice == -1) isLocalTestDevice = Settings.GetInt(TestDeviceKey, -1);
        if (isLocalTestDevice != -1) return isLocalTestDevice == 1;
        switch (IpAddressManager.instance.currentUser)
        {
            case IpAddressManager.GameUser.Local:
                KeepTestDevice(true);
                break;
            case IpAddressManager.GameUser.Live:
                AdvertIdController.Instance.GetAdIdFunction();
                getLocalTestDeviceStatus(AdvertIdController.Instance.AdvertisingId);
                break;
        }

        // For a Local user the field has just been set. For a Live user the answer may come after
        // this return; until it does, the result is false.
        return isLocalTestDevice == 1;
    }

    public void getLocalTestDeviceStatus(string AdvertisingId)
    {
        var found = false;
        // A single matching row is enough. With none, 0 is stored, and isTestDevice stops asking.
        ReadRows("DevicesInfo", null, new Row { ["AdvertiseId"] = AdvertisingId }, _ => found = true, _ => KeepTestDevice(found));
    }

    private void KeepTestDevice(bool isOne) => Settings.SetInt(TestDeviceKey, isLocalTestDevice = isOne ? 1 : 0);
}
