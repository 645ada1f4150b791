/*
 * Gathers the player's profile, sessions, level records and shop counters into one row for the
 * cloud. PayingPlayerUpload.Send calls CreateRow after its own checks of consent and buyer kind,
 * since none are made here, then maps the row to columns and saves it.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Describes for the cloud how a player who has bought something plays.</summary>
internal static class PayingPlayerReport
{
    internal static PayingPlayerRow CreateRow()
    {
        var sessionCount = SessionManager.Instance.SessionCount;
        var levels = LevelRecords.Road;
        // Null if the newest level has no record; its retries and sessions are then reported as 0.
        var lastLevel = LevelRecords.Find(UserProfile.LastUnlockedLevel, "");
        var lastLevelStart = DateText.Read(lastLevel?.StartTime);
        // MinValue means no usable start time, so the row gets the present time instead of a date
        // in year 1.
        if (lastLevelStart == DateTime.MinValue)
            lastLevelStart = Clock.UtcNow;

        // Sessions are differences: with sessionCount 12 and StartSession 9, SessionsAtLastLevel
        // is 3. DefaultIfEmpty yields a 0 when there are no level records, where Max alone would
        // throw.
        return new PayingPlayerRow
        {
            PlayerId = UserProfile.PlayerId,
            FacebookId = FacebookManager.Instance.MyId,
            UserType = UserProfile.Instance.Purchases.BuyerKind,

            Version = BuildInfo.Version,
            Platform = BuildInfo.Platform,
            DeviceInfo = BuildInfo.DeviceKind,
            AndroidAdvertisingId = BuildInfo.AdvertisingId,
            AppleAdvertisingId = BuildInfo.AdvertisingId,

            SessionCount = sessionCount,
            PlayingDay = PlayingDays.Count,
            LastPlayedDate = DateText.WriteForReports(Clock.UtcNow),

            LastUnlockedLevel = UserProfile.LastUnlockedLevel,
            LastLevelRetries = lastLevel?.LevelRetry ?? 0,
            LastLevelStartDate = DateText.WriteForReports(lastLevelStart),
            SessionsAtLastLevel = lastLevel is null ? 0 : sessionCount - lastLevel.StartSession,
            MaxRetriesForAnyLevel = levels.Select(one => one.LevelRetry).DefaultIfEmpty().Max(),
            MaxSessionsForAnyLevel = levels.Select(one => one.EndSession - one.StartSession).DefaultIfEmpty().Max(),
            Rescues = Settings.GetInt(LevelController.RescuesKey),
            MultiRescues = Settings.GetInt(WinRecorder.MultiRescuesKey),

            Purchases = ShopCounts.Purchases,
            PurchasesDuringLevels = Settings.GetInt(ShopCounts.LevelPurchasesKey),
            ShopVisits = ShopCounts.Visits,
            ShopVisitsDuringLevels = Settings.GetInt(ShopCounts.LevelVisitsKey),
        };
    }
}
