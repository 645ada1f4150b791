using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// What the player's row in the cloud says of them, besides their coins. Its columns are those of
/// <see cref="ProfileRow"/>.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>Stands in the cloud's rows where a text is missing.</summary>
    internal const string None = "NA";

    /// <summary>An IP address with this many letters or more comes from a proxy, and is not written.</summary>
    private const int ShortestProxyAddress = 21;

    /// <summary>All values of a row that is made now.</summary>
    private static Row FirstProfileRow()
    {
        var values = CommonValues(UserProfile.LastUnlockedLevel).Concat(ConsentController.Consent.ToColumns());
        if (ErasureRequest.IsPending)
            values = values.Concat(ErasureColumns());
        return new Row(values)
        {
            ["FB_Id"] = SocialId.Length > 0 ? SocialId : FacebookManager.DefaultId,
            ["UserName"] = UserProfile.UserName.Length > 0 ? UserProfile.UserName : UserProfile.GuestName,
            ["XmlName"] = None,
            ["GoldsToAdd"] = 0,
            ["IsAdEnabledFromServer"] = 1,
            ["UserOfferId"] = 0,
            ["UserOfferStartDate"] = None,
            ["InstalledVersion"] = UserProfile.Instance.AppVersion,
            ["FirstEntryDate"] = Today,
            ["CurrentLeague"] = LeagueManager.Instance.League.ToString(),
        };
    }

    /// <summary>
    /// Ends the player's own offer if its time is over, and takes all values that a row is to get that is there
    /// already.
    /// </summary>
    /// <param name="opensNextLevel">Counts the level after the last open one as open.</param>
    /// <returns>Gives the new values, from the row as it is stored. Runs beside the game, so it asks nothing
    /// there.</returns>
    private Func<Row, Row> TakeUpdates(bool opensNextLevel = false)
    {
        var offers = OfferController.Instance;
        if (!offers.IsOfferAvailable && !offers.IsOfferAnnounced)
            OwnOffer.CloseIfOver();

        var lastLevel = opensNextLevel ? UserProfile.LastUnlockedLevel + 1 : UserProfile.LastUnlockedLevel;
        var values = CommonValues(lastLevel);
        // Until it has been read, the row knows more about the player's offer than this device.
        if (OwnOffer.Date.Length > 0)
        {
            values["UserOfferId"] = OwnOffer.Id;
            values["UserOfferStartDate"] = OwnOffer.Date;
        }

        // Asked now, as the game must not be asked for anything from another thread.
        var name = UserProfile.Instance.GetUserName(false);
        var version = UserProfile.Instance.AppVersion;
        var today = Today;
        var social = SocialId;
        return stored =>
        {
            var row = new Row(values);
            // Without an account the row keeps the one it has.
            if (social.Length > 0)
                row["FB_Id"] = social;
            if (stored.Text("UserName") is "" or UserProfile.GuestName)
                row["UserName"] = name.Length > 0 ? name : UserProfile.GuestName;
            if (stored.Text("InstalledVersion").Length == 0)
                row["InstalledVersion"] = version;
            if (stored.Text("FirstEntryDate").Length == 0)
                row["FirstEntryDate"] = today;
            return row;
        };
    }

    /// <summary>Values that are written each time, into new rows and old ones.</summary>
    private static Row CommonValues(int lastUnlockedLevel)
    {
        var (profile, ads) = (UserProfile.Instance, AdMobController.Instance);
        var now = CloudSession.GetUtcNow();
        var advertising = AdvertIdController.Instance.AdvertisingId is { Length: > 0 } known ? known : None;
        var address = CloudSession.Instance.IpAddress;
        return new Row
        {
            ["LastUnlockedLevel"] = lastUnlockedLevel,
            ["SellType"] = "0",
            ["UserType"] = "N",
            ["FirstPlayingDay"] = DateText.Write(UserProfile.FirstPlayingDay),
            ["ShopOpenCount"] = UserProfile.GetShopVisits(),
            ["GAID"] = advertising,
            ["IDFA"] = advertising,
            ["TotalInAppCount"] = UserProfile.GetPurchaseCount(),
            ["Version"] = profile.AppVersion,
            ["PlatForm"] = profile.Platform,
            ["EmailId"] = UserProfile.UserEmail,
            ["LastLevelRetry"] = profile.LastLevelRetries,
            ["LastPlayedDate"] = WorldTime.Write(Clock.Utc),
            ["DeviceInfo"] = profile.DeviceKind,
            ["TotalRescueCount"] = Settings.GetInt(LevelController.RescuesKey),
            ["TotalMultiRescueCount"] = Settings.GetInt(LevelController.MultiRescuesKey),
            ["LanguageCode"] = LocaleManager.Instance.CurrentLocale?.Code ?? "",
            ["InstalledGames"] = profile.OtherInstalledGames,
            ["ShowAds"] = 1,
            ["AvgAdsPerSession"] = Value.Of(Math.Round(ads.GetAverageAdsPerSession(), 4)),
            ["TotalAdsShown"] = ads.GetTotalAdsShown(),
            ["NewSessionsForAds"] = SessionManager.Instance.GetPlayersSessionCount(),
            ["UpdateDate"] = Today,
            ["UpdateDateTime"] = WorldTime.Write(now),
            ["IpAddress"] = address.Length < ShortestProxyAddress ? address : "Proxy",
            ["CountryCode"] = PurchaseManager.Instance.CurrencyCode,
            ["AvatarId"] = UserProfile.AvatarId,
        };
    }

    private static string Today => CloudSession.GetUtcNow().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    /// <summary>The social account to which the player's row belongs; empty without one.</summary>
    private static string SocialId =>
        FacebookManager.Instance.MyId is var id && id != FacebookManager.DefaultId ? id : "";

    // ---- Reading a row ----

    /// <summary>Fetches the level files that the row names for this player, such as "40_SPL,52_SPL".</summary>
    private void FetchOwnLevels(Row row)
    {
        if (row.Text("XmlName") is "" or None)
            return;
        var levels = row.Text("XmlName").Trim().Split(',', StringSplitOptions.RemoveEmptyEntries);
        // Whatever the names say, players get their files from the bucket that ends in "test".
        var bucket = CloudSession.IsTrialCloud ? "plpayinguserlevels" : "plpayinguserlevelstest";
        if (levels.Length > 0)
            DownloadOwnLevels(levels, bucket);
    }

    /// <summary>Fills a record from names and values as texts; what is no number counts as 0.</summary>
    public static void FillProfileRow(IReadOnlyList<(string Name, string Value)> attributes, ProfileRow record)
    {
        var known = new Row();
        foreach (var (name, value) in attributes)
            if (ReadTexts.Contains(name))
                known[name] = value;
            else if (ReadNumbers.Contains(name))
                known[name] = value.ToIntOrDefault(0);
        RowMapper.Fill(record, known);
    }

    private static readonly string[] ReadTexts =
    [
        "Unique_Id",
        "FB_Id",
        "UserType",
        "SellType",
        "EmailId",
        "FirstPlayingDay",
    ];

    private static readonly string[] ReadNumbers =
    [
        "LastUnlockedLevel", "Gold", "FreeGold", "PurchasedGold", "SpentGold", "ShopOpenCount", "TotalInAppCount", "TotalRescueCount", "TotalMultiRescueCount", "GoldsToAdd",
    ];
}
