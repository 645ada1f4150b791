using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Collects the values that are written when the player's row is made, and whenever <see cref="ProfileUpload"/> brings
/// it up to date: who they are, what they have played and bought, and with what.
/// </summary>
internal static class CommonProfileValues
{
    /// <param name="lastUnlockedLevel">The last level that the row is to count as open.</param>
    internal static Row Collect(int lastUnlockedLevel)
    {
        return new Row
        {
            // Who the player is.
            [ProfileColumn.AvatarId] = PlayerAvatar.Id,
            [ProfileColumn.Email] = MailAccount.Address,

            // What they have played.
            [ProfileColumn.LastUnlockedLevel] = lastUnlockedLevel,
            [ProfileColumn.FirstPlayingDay] = DateText.Write(PlayingDays.First),
            [ProfileColumn.LastPlayedAt] = WorldTime.Write(Clock.UtcNow),
            [ProfileColumn.SessionCount] = SessionManager.Instance.PlayersSessionCount,
            [ProfileColumn.LastLevelRetries] = UserProfile.Instance.LastLevelRetries,
            [ProfileColumn.RescueCount] = Settings.GetInt(LevelController.RescuesKey),
            [ProfileColumn.MultiRescueCount] = Settings.GetInt(WinRecorder.MultiRescuesKey),

            // What they have bought.
            [ProfileColumn.ShopVisits] = ShopCounts.Visits,
            [ProfileColumn.PurchaseCount] = ShopCounts.Purchases,

            // Advertisements.
            [ProfileColumn.AdsShown] = CompletedClipCounter.Count,
            [ProfileColumn.AdsPerSession] = Value.Of(Math.Round(CompletedClipCounter.CountPerSession, digits: 4)),
            [ProfileColumn.AndroidAdvertisingId] = BuildInfo.AdvertisingId,
            [ProfileColumn.AppleAdvertisingId] = BuildInfo.AdvertisingId,
            [ProfileColumn.InstalledGames] = InstalledGames.Codes,

            // The game and the device.
            [ProfileColumn.Version] = BuildInfo.Version,
            [ProfileColumn.Platform] = BuildInfo.Platform,
            [ProfileColumn.Device] = BuildInfo.DeviceKind,
            [ProfileColumn.Language] = LocaleManager.Instance.CurrentLocale?.Code ?? "",
            // The store names no country, but its currency hints at one.
            [ProfileColumn.Country] = StorePrices.Currency,

            // The same for all players of this edition.
            [ProfileColumn.SellType] = "0",
            [ProfileColumn.UserType] = "N",
            [ProfileColumn.ShowsAds] = 1,
            [ProfileColumn.IpAddress] = "",

            // The row itself.
            [ProfileColumn.ChangedOn] = CloudRow.Today,
            [ProfileColumn.ChangedAt] = WorldTime.Write(Clock.UtcNow),
        };
    }
}
