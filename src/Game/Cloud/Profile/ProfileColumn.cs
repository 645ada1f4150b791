namespace Pelloria.Game;

/// <summary>
/// Names most columns of a player's row in the cloud. Those for consent, erasure and the coin book stand with their
/// subjects. Their spelling is that of the table. <see cref="ProfileValues"/> writes most of them, and
/// <see cref="ProfileRow"/> reads some.
/// </summary>
internal static class ProfileColumn
{
    // ---- Who the player is ----

    internal const string PlayerId = "Unique_Id",
        SocialId = "FB_Id",
        UserName = "UserName",
        AvatarId = "AvatarId",
        Email = "EmailId";

    // ---- Coins ----

    internal const string Coins = "Gold",
        FreeCoins = "FreeGold",
        BoughtCoins = "PurchasedGold",
        SpentCoins = "SpentGold",
        GrantedCoins = "GoldsToAdd";

    // ---- What they have played ----

    internal const string LastUnlockedLevel = "LastUnlockedLevel",
        FirstPlayingDay = "FirstPlayingDay",
        LastPlayedAt = "LastPlayedDate",
        SessionCount = "NewSessionsForAds",
        LastLevelRetries = "LastLevelRetry",
        RescueCount = "TotalRescueCount",
        MultiRescueCount = "TotalMultiRescueCount",
        League = "CurrentLeague";

    /// <summary>Names of level files that were made for this player, or "NA".</summary>
    internal const string OwnLevels = "XmlName";

    // ---- What they have bought ----

    internal const string ShopVisits = "ShopOpenCount",
        PurchaseCount = "TotalInAppCount",
        SellType = "SellType",
        UserType = "UserType",
        OfferId = "UserOfferId",
        OfferDate = "UserOfferStartDate";

    // ---- Advertisements ----

    internal const string ShowsAds = "ShowAds",
        AreAdsEnabled = "IsAdEnabledFromServer",
        AdsShown = "TotalAdsShown",
        AdsPerSession = "AvgAdsPerSession",
        AndroidAdvertisingId = "GAID",
        AppleAdvertisingId = "IDFA",
        InstalledGames = "InstalledGames";

    // ---- The game and the device ----

    internal const string FirstVersion = "InstalledVersion",
        Version = "Version",
        Platform = "PlatForm",
        Device = "DeviceInfo",
        Language = "LanguageCode",
        Country = "CountryCode",
        IpAddress = "IpAddress";

    // ---- The row itself ----

    internal const string MadeOn = "FirstEntryDate",
        ChangedOn = "UpdateDate",
        ChangedAt = "UpdateDateTime";
}
