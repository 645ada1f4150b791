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
        // The makers write this column themselves.
        row.Remove(nameof(PayingPlayerRow.OfferId));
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
}
