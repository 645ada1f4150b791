using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Says what is written into the player's row in the cloud, besides their coins. <see cref="ProfileRow"/> has its
/// columns.
/// </summary>
internal static class ProfileValues
{
    /// <summary>An IP address with this many letters or more comes from a proxy, and is not written.</summary>
    private const int ShortestProxyAddress = 21;

    /// <summary>All values of a row that is made now.</summary>
    internal static Row FirstRow()
    {
        var values = CommonValues(UserProfile.LastUnlockedLevel).Concat(ConsentController.Consent.ToColumns());
        if (ErasureRequest.IsPending)
            values = values.Concat(ErasureUpload.Columns());
        return new Row(values)
        {
            [nameof(ProfileRow.FB_Id)] = SocialId.Length > 0 ? SocialId : FacebookManager.DefaultId,
            [nameof(ProfileRow.UserName)] = PlayerName.Chosen.Length > 0 ? PlayerName.Chosen : PlayerName.Guest,
            [nameof(ProfileRow.XmlName)] = CloudRow.MissingText,
            [nameof(ProfileRow.GoldsToAdd)] = 0,
            [nameof(ProfileRow.IsAdEnabledFromServer)] = 1,
            [nameof(ProfileRow.UserOfferId)] = 0,
            [nameof(ProfileRow.UserOfferStartDate)] = CloudRow.MissingText,
            [nameof(ProfileRow.InstalledVersion)] = BuildInfo.Version,
            [nameof(ProfileRow.FirstEntryDate)] = CloudSession.Today,
            [nameof(ProfileRow.CurrentLeague)] = LeagueManager.Instance.League.ToString(),
        };
    }

    /// <summary>
    /// Ends the player's own offer if its time is over, and takes all values that a row is to get that is there
    /// already.
    /// </summary>
    /// <param name="opensNextLevel">Counts the level after the last open one as open.</param>
    /// <returns>Gives the new values, from the row as it is stored. Runs beside the game, where nothing of the game may
    /// be asked: so all values are taken before.</returns>
    internal static Func<Row, Row> TakeUpdates(bool opensNextLevel = false)
    {
        if (!OfferController.Instance.HasOffer)
            CloudOffer.Own.CloseIfOver();

        var lastLevel = opensNextLevel ? UserProfile.LastUnlockedLevel + 1 : UserProfile.LastUnlockedLevel;
        var values = CommonValues(lastLevel);
        // Until it has been read, the row knows more about the player's offer than this device.
        if (CloudOffer.Own.Date.Length > 0)
        {
            values[nameof(ProfileRow.UserOfferId)] = CloudOffer.Own.StoredId;
            values[nameof(ProfileRow.UserOfferStartDate)] = CloudOffer.Own.Date;
        }

        // Without an account the row keeps the one it has.
        if (SocialId.Length > 0)
            values[nameof(ProfileRow.FB_Id)] = SocialId;

        var name = PlayerName.Shown;
        var valuesIfMissing = new Row
        {
            [nameof(ProfileRow.UserName)] = name.Length > 0 ? name : PlayerName.Guest,
            [nameof(ProfileRow.InstalledVersion)] = BuildInfo.Version,
            [nameof(ProfileRow.FirstEntryDate)] = CloudSession.Today,
        };
        return stored => new Row(values.Concat(valuesIfMissing.Where(one => IsMissing(stored.Text(one.Key)))));

        static bool IsMissing(string text) => text is "" or PlayerName.Guest;
    }

    /// <summary>Values that are written each time, into new rows and old ones.</summary>
    private static Row CommonValues(int lastUnlockedLevel)
    {
        var ads = AdMobController.Instance;
        var now = CloudSession.GetUtcNow();
        var advertising = AdvertIdController.Instance.AdvertisingId is { Length: > 0 } known
            ? known
            : CloudRow.MissingText;
        var address = CloudSession.Instance.IpAddress;
        return new Row
        {
            [nameof(ProfileRow.LastUnlockedLevel)] = lastUnlockedLevel,
            [nameof(ProfileRow.SellType)] = "0",
            [nameof(ProfileRow.UserType)] = "N",
            [nameof(ProfileRow.FirstPlayingDay)] = DateText.Write(PlayingDays.First),
            [nameof(ProfileRow.ShopOpenCount)] = ShopCounts.Visits,
            [nameof(ProfileRow.GAID)] = advertising,
            [nameof(ProfileRow.IDFA)] = advertising,
            [nameof(ProfileRow.TotalInAppCount)] = ShopCounts.Purchases,
            [nameof(ProfileRow.Version)] = BuildInfo.Version,
            [nameof(ProfileRow.PlatForm)] = BuildInfo.Platform,
            [nameof(ProfileRow.EmailId)] = UserProfile.UserEmail,
            [nameof(ProfileRow.LastLevelRetry)] = UserProfile.Instance.LastLevelRetries,
            [nameof(ProfileRow.LastPlayedDate)] = WorldTime.Write(Clock.Utc),
            [nameof(ProfileRow.DeviceInfo)] = BuildInfo.DeviceKind,
            [nameof(ProfileRow.TotalRescueCount)] = Settings.GetInt(LevelController.RescuesKey),
            [nameof(ProfileRow.TotalMultiRescueCount)] = Settings.GetInt(LevelController.MultiRescuesKey),
            [nameof(ProfileRow.LanguageCode)] = LocaleManager.Instance.CurrentLocale?.Code ?? "",
            [nameof(ProfileRow.InstalledGames)] = InstalledGames.Codes,
            [nameof(ProfileRow.ShowAds)] = 1,
            [nameof(ProfileRow.AvgAdsPerSession)] = Value.Of(Math.Round(ads.GetAverageAdsPerSession(), 4)),
            [nameof(ProfileRow.TotalAdsShown)] = ads.GetTotalAdsShown(),
            [nameof(ProfileRow.NewSessionsForAds)] = SessionManager.Instance.GetPlayersSessionCount(),
            [nameof(ProfileRow.UpdateDate)] = CloudSession.Today,
            [nameof(ProfileRow.UpdateDateTime)] = WorldTime.Write(now),
            [nameof(ProfileRow.IpAddress)] = address.Length < ShortestProxyAddress ? address : "Proxy",
            [nameof(ProfileRow.CountryCode)] = PurchaseManager.Instance.CurrencyCode,
            [nameof(ProfileRow.AvatarId)] = PlayerAvatar.Id,
        };
    }

    /// <summary>The social account to which the player's row belongs; empty without one.</summary>
    internal static string SocialId =>
        FacebookManager.Instance.MyId is var id && id != FacebookManager.DefaultId ? id : "";
}
