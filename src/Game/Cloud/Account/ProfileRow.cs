using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// A player's row in the cloud, for those who read it. The names are those of its columns. Where the row lacks a text,
/// it is empty here. <see cref="ProfileValues"/> says what is written there; other features keep more columns in
/// the same row.
/// </summary>
public sealed class ProfileRow
{
    public ProfileRow() { }

    /// <summary>Nothing in this edition of the game makes a row by hand.</summary>
    public ProfileRow(
        string playerId,
        int lastUnlockedLevel,
        int gold,
        string fbId,
        string firstplayingtime,
        int shopOpenCount,
        int freeGold,
        int purchaseGold,
        int spentGold,
        string sellType,
        string userType
    )
    {
        Unique_Id = playerId;
        LastUnlockedLevel = lastUnlockedLevel;
        Gold = gold;
        FB_Id = fbId;
        FirstPlayingDay = firstplayingtime;
        ShopOpenCount = shopOpenCount;
        FreeGold = freeGold;
        PurchasedGold = purchaseGold;
        SpentGold = spentGold;
        SellType = sellType;
        UserType = userType;
    }

    public string Unique_Id { get; set; } = "";

    public int LastUnlockedLevel { get; set; }

    /// <summary>The balance. The three totals below say how it has come about.</summary>
    public int Gold { get; set; }

    public int FreeGold { get; set; }

    public int PurchasedGold { get; set; }

    public int SpentGold { get; set; }

    public string SellType { get; set; } = "";

    public string UserType { get; set; } = "";

    /// <summary>The player's social account; "11111111" without one.</summary>
    public string FB_Id { get; set; } = "";

    public string FirstPlayingDay { get; set; } = "";

    public int ShopOpenCount { get; set; }

    public string UserName { get; set; } = "";

    /// <summary>The device's id for advertisements, like <see cref="IDFA"/>; "NA" if it has none.</summary>
    public string GAID { get; set; } = "";

    public string IDFA { get; set; } = "";

    public int TotalInAppCount { get; set; }

    public string Version { get; set; } = "";

    public string PlatForm { get; set; } = "";

    public string EmailId { get; set; } = "";

    public int LastLevelRetry { get; set; }

    public string LastPlayedDate { get; set; } = "";

    public string DeviceInfo { get; set; } = "";

    public int TotalRescueCount { get; set; }

    public int TotalMultiRescueCount { get; set; }

    /// <summary>Level files that were made for this player, or "NA".</summary>
    public string XmlName { get; set; } = "";

    /// <summary>Coins that the makers grant, or take back, once.</summary>
    public int GoldsToAdd { get; set; }

    public string LanguageCode { get; set; } = "";

    public string InstalledGames { get; set; } = "";

    public int ShowAds { get; set; }

    public int IsAdEnabledFromServer { get; set; }

    /// <summary>0 for none, 1 to 99 while an offer runs, 100 more when it has ended.</summary>
    public int UserOfferId { get; set; }

    public string UserOfferStartDate { get; set; } = "";

    public float AvgAdsPerSession { get; set; }

    public int TotalAdsShown { get; set; }

    public int NewSessionsForAds { get; set; }

    /// <summary>With which version the player began.</summary>
    public string InstalledVersion { get; set; } = "";

    public string FirstEntryDate { get; set; } = "";

    public string UpdateDate { get; set; } = "";

    public string UpdateDateTime { get; set; } = "";

    public string IpAddress { get; set; } = "";

    public string CountryCode { get; set; } = "";

    public string CurrentLeague { get; set; } = "";

    public int AvatarId { get; set; }

    // Written with the player's answers about their data.
    public int ConsentReceived { get; set; }

    public string PrivacyPolicyVersion { get; set; } = "";

    public string ConsentTimeStamp { get; set; } = "";

    public int GDPR_user { get; set; }

    public string ads_personalized_timeStamp { get; set; } = "";

    public int ads_personalized_status { get; set; }

    public int ads_personalized_modified { get; set; }

    public int delete_request_status { get; set; }

    public string delete_request_timestamp { get; set; } = "";

    /// <summary>Takes texts and numbers of a row; those it does not know are left out.</summary>
    public static ProfileRow From(Row row) => RowMapper.FromRow<ProfileRow>(row);

    // ---- For editions in which the makers' server sends a row as texts ----

    private static readonly string[] SentTexts =
    [
        nameof(Unique_Id),
        nameof(FB_Id),
        nameof(UserType),
        nameof(SellType),
        nameof(EmailId),
        nameof(FirstPlayingDay),
    ];

    private static readonly string[] SentNumbers =
    [
        nameof(LastUnlockedLevel),
        nameof(Gold),
        nameof(FreeGold),
        nameof(PurchasedGold),
        nameof(SpentGold),
        nameof(ShopOpenCount),
        nameof(TotalInAppCount),
        nameof(TotalRescueCount),
        nameof(TotalMultiRescueCount),
        nameof(GoldsToAdd),
    ];

    /// <summary>Takes names and values; what is no number counts as 0.</summary>
    public void Fill(IReadOnlyList<(string Name, string Value)> columns)
    {
        var known = new Row();
        foreach (var (name, value) in columns)
        {
            if (SentTexts.Contains(name))
                known[name] = value;
            else if (SentNumbers.Contains(name))
                known[name] = value.ToIntOrDefault(0);
        }

        RowMapper.Fill(this, known);
    }
}
