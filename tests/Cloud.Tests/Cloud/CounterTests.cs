/*
 * Runs the game's counters and reports against the test's tables and compares what the rows hold
 * afterwards. A test first calls Start, then LearnId if it needs UserProfile.PlayerId as a key,
 * then the counting calls, and it runs the stage before it looks at a row, because the counts
 * arrive only as the stage runs. Counts turns a row into sorted text without zeros and key
 * columns, so an unexpected counter fails a test as surely as a missing one. Consent, settings,
 * build platform and online services are static state, which each test sets up for itself after
 * Start.
 */
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;
using Bought = Pelloria.Game.PurchaseType;
using Place = Pelloria.Game.OfferPlace;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// What the game counts in the cloud's tables, so that the makers see how offers, sales, clips and levels are taken.
/// </summary>
public sealed class CounterTests : CloudTest
{
    /// <summary>
    /// Day goes both into the restored offer and into the key of the player's row; the two must
    /// agree for the player's counts to be found. Offer is the title of the shared row and also the
    /// name of a setting on the device.
    /// </summary>
    private const string Day = "2026-01-05",
        Offer = "Offer_3_Sweet";

    /// <summary>Everything that a row has counted, but for zeros: "Name 1, Other 2".</summary>
    private static string Counts(string table, Row key) =>
        Load(table, key) is not { } row
            ? "no row"
            : string.Join(
                ", ",
                row.Where(one => one.Value is { IsNumber: true, Text: not "0" } && !key.ContainsKey(one.Key))
                    .OrderBy(one => one.Key, StringComparer.Ordinal)
                    .Select(one => $"{one.Key} {one.Value.Text}")
            );

    /// <summary>The player lets the makers see what they do.</summary>
    private void Agree()
    {
        // Start alone does not give this consent, as the reporting test shows by sending in vain
        // before it calls this. The counting tests do without it, so only the reports depend on
        // it.
        ConsentController.Consent = new ConsentData { HasAcceptedTerms = true, AllowsPersonalData = true };
        Settings.SetInt(ConsentController.AgreedToAllKey, 1);
    }

    /// <summary>
    /// The last two texts are the player's row and the row for all players. A shop visit without a
    /// purchase raises ShopVisit for the player but only TotalAffectedUsers for all. A purchase at
    /// LevelCompleteBanner adds to neither row beyond that one user.
    /// </summary>
    [Theory]
    [InlineData(
        OfferPlace.ShopScreen,
        PurchaseType.Coins,
        false,
        "CoinsPurchasedFromShop 1, ShopVisit 1, TotalSalePurchases 1",
        "CoinsPurchasedFromShop 1, Google 1, TotalAffectedUsers 1, TotalPurchaseFromShop 1"
    )]
    [InlineData(OfferPlace.ShopScreen, PurchaseType.None, false, "ShopVisit 1", "TotalAffectedUsers 1")]
    [InlineData(
        OfferPlace.LevelFailBanner,
        PurchaseType.Bundle,
        false,
        "BundlesPurchasedFromLFBanner 1, TotalSalePurchases 1",
        "BundlesPurchasedFromLFBanner 1, Google 1, TotalAffectedUsers 1, TotalPurchaseFromLFBanner 1"
    )]
    [InlineData(OfferPlace.LevelFailBanner, PurchaseType.None, false, "", "TotalAffectedUsers 1")]
    [InlineData(OfferPlace.LevelCompleteBanner, PurchaseType.Coins, true, "", "TotalAffectedUsers 1")]
    [InlineData(
        OfferPlace.OfferPopup,
        PurchaseType.None,
        true,
        "PopupClicked 1, PopupViewed 1",
        "PopupClicked 1, PopupViewed 1, TotalAffectedUsers 1"
    )]
    [InlineData(
        OfferPlace.OfferPopup,
        PurchaseType.Coins,
        false,
        "CoinsPurchasedFromPopup 1, PopupViewed 1, TotalSalePurchases 1",
        "CoinsPurchasedFromPopup 1, Google 1, PopupViewed 1, TotalAffectedUsers 1, TotalPurchaseFromPopup 1"
    )]
    public void An_offer_counts_where_it_was_seen_and_bought(
        OfferPlace place,
        PurchaseType type,
        bool isClicked,
        string countedForPlayer,
        string countedForOffer
    )
    {
        Start();
        LearnId();
        // A counted purchase also raises a column with the platform's name, hence "Google 1" in
        // the expected texts.
        BuildInfo.Platform = "Google";
        CloudOffer.Own.Restore(0, Day);
        var playersRow = new Row { ["UniqueId"] = UserProfile.PlayerId, ["OfferDate"] = Day };
        // Only the player's row is laid down beforehand. The row for the whole offer comes from
        // CountPlayer, which therefore gets its own run of the stage before the visit is counted.
        Put("PL_DynamicOffersIndividualsData", WithZeros(playersRow));

        OfferCounts.CountPlayer(Offer);
        Stage.Run(0.1f);
        OfferCounts.CountVisit(Offer, new OfferVisit(place, type, isClicked));
        Stage.Run(0.1f);
        Assert.Equal(countedForPlayer, Counts("PL_DynamicOffersIndividualsData", playersRow));
        Assert.Equal(countedForOffer, Counts("PL_DynamicOffersAllData", new Row { ["OfferTitle"] = Offer }));
        Assert.Equal(1, Settings.GetInt(Offer));
    }

    /// <summary>
    /// What the game makes of a player's row when the offer begins: it only raises numbers that are there.
    /// </summary>
    private static Row WithZeros(Row key)
    {
        // ShopVisit is not among these, yet the shop cases expect it to reach 1, so it is counted
        // without a zero to start from.
        string[] counters =
        [
            "TotalSalePurchases",
            "PopupViewed",
            "PopupClicked",
            "CoinsPurchasedFromShop",
            "BundlesPurchasedFromShop",
            "CoinsPurchasedFromLFBanner",
            "BundlesPurchasedFromLFBanner",
            "CoinsPurchasedFromPopup",
            "BundlesPurchasedFromPopup",
        ];
        // The counters go into a new row and leave the key with its two columns. Counts skips
        // every column of the key, so counters added to the key itself would vanish from the
        // compared text.
        var row = new Row(key);
        foreach (var counter in counters)
            row[counter] = 0;
        return row;
    }

    [Fact]
    public void Two_who_are_first_at_the_same_time_both_count()
    {
        Start();
        // The other device's row already holds 1 when this device saves its own. Overwriting it
        // would leave 1; the expected 2 needs the count to be added to the row that is there.
        Online.Current.Services.Tables = new Latecomer(Tables);
        OfferCounts.CountPlayer(Offer);
        Stage.Run(0.1f);
        Assert.Equal("TotalAffectedUsers 2", Counts("PL_DynamicOffersAllData", new Row { ["OfferTitle"] = Offer }));
    }

    [Fact]
    public void Sales_are_counted_once_a_device_and_on_every_way_through()
    {
        const string sale = "Paying_9_99",
            unknown = "No_Such_Row";
        Start();
        BuildInfo.Platform = "Amazon";
        SaleCounts.CountPlayerOnce(sale);
        Stage.Run(0.2f);
        SaleCounts.CountStore(sale);
        SaleCounts.CountVisit(sale, PurchaseType.Bundle, true);
        SaleCounts.CountVisit(sale, PurchaseType.None, false);
        // This title never went through CountPlayerOnce. Its visit must not create a row, which
        // the "no row" below confirms.
        SaleCounts.CountVisit(unknown, PurchaseType.None, false);
        Stage.Run(0.2f);
        Assert.Equal(1, Settings.GetInt(sale));

        // Players and visits are counted in two rows.
        Assert.Equal("Amazon 1, TotalAffectedUsers 1", CountsOf(sale));
        // The two visits together raise PopupViewed only once.
        Assert.Equal(
            "BundlesPurchasedFromPopup 1, PopupViewed 1, PurchasedUsersFromPopup 1, SaleButtonClicked 1",
            CountsOf($"{sale}_2017")
        );
        Assert.Equal("no row", CountsOf($"{unknown}_2017"));

        static string CountsOf(string row) =>
            Counts("PL_ThemeSaleConditionsData", new Row { ["ConditionTitle"] = row });
    }

    [Fact]
    public void Clips_count_for_all_and_for_the_player()
    {
        Start();
        LearnId();
        Put("PL_UserProfile", new Row { ["Unique_Id"] = UserProfile.PlayerId, ["TotalAdsShown"] = 4 });
        // The second turn must add nothing: both user counters are still 1 at the end. The stage
        // runs within the loop so that the first turn is finished by then.
        for (var i = 0; i < 2; i++)
        {
            ClipCounts.CountPlayerWithClips();
            ClipCounts.CountPlayerWithAdsEnabled();
            Stage.Run(0.2f);
        }

        ClipCounts.Count(ClipResult.Completed);
        ClipCounts.Count(ClipResult.Failed);
        // The row is already there with its counts, and this call must leave them as they are.
        ClipCounts.EnsureRow();
        Stage.Run(0.2f);
        Assert.Equal(
            "TotalAdCompleted 1, TotalAdFailed 1, TotalAffectedUsers 1, TotalButtonClicked 2, UsersAvailableForAds 1",
            Counts("PL_AdsData", new Row { ["ConditionTitle"] = "ConditionalAds" })
        );
        // Two clips were counted and both raise TotalButtonClicked, but the player's own number
        // goes only from 4 to 5.
        Assert.Equal(
            5,
            Load("PL_UserProfile", new Row { ["Unique_Id"] = UserProfile.PlayerId })!.Number("TotalAdsShown")
        );
    }

    [Fact]
    public void Players_move_to_the_affected_ones_with_their_next_new_level()
    {
        const string level = "Level_23",
            metKey = LevelConditionCounts.PendingKey;
        Start();
        // The same call acts by what it finds. Without a row it gives NonAffectedUsers 1 and notes
        // the level; the next call moves that one over, so 1 falls to 0 and drops out of the text,
        // and a third takes it to -1.
        LevelConditionCounts.CountAsMovedOn(level);
        AssertCounts("NonAffectedUsers 1", met: level);
        LevelConditionCounts.CountAsMovedOn(level);
        AssertCounts("AffectedUsers 1", met: "");
        LevelConditionCounts.CountAsMovedOn(level);
        AssertCounts("AffectedUsers 2, NonAffectedUsers -1", met: "");

        // With the note put back by hand and NonAffectedUsers at -1, the call changes neither the
        // numbers nor the note.
        Settings.SetText(metKey, level);
        LevelConditionCounts.CountAsMovedOn(level);
        AssertCounts("AffectedUsers 2, NonAffectedUsers -1", met: level);
        // This adds one to NonAffectedUsers: -1 becomes 0 and is no longer listed.
        LevelConditionCounts.CountAsMet(level);
        AssertCounts("AffectedUsers 2", met: level);

        // The device notes the level whose condition the player has met, until their next new level.
        void AssertCounts(string expected, string met)
        {
            Stage.Run(0.2f);
            Assert.Equal(expected, Counts("PL_LevelConditionsData", new Row { ["ConditionTitle"] = level }));
            Assert.Equal(met, Settings.GetText(metKey));
        }
    }

    [Fact]
    public void What_a_player_did_is_reported_only_if_they_have_agreed()
    {
        Start();
        LearnId();
        Settings.SetInt("ShopOpenCount", 3);
        // The afternoon hour tells a twelve-hour clock from a full one: 13 is written as 01. The
        // check leaves out the last digit of the seconds, so a little time may pass while the
        // stage runs.
        Time.SetDevice(new DateTime(2027, 1, 5, 13, 15, 20, DateTimeKind.Utc));
        const string sharing = "PL_SharingData",
            shop = "PL_ShopDetails",
            banners = "PL_CrossplatformBannerData";

        Report();
        Assert.Empty(Rows(sharing));
        Assert.Empty(Rows(shop));
        Assert.Empty(Rows(banners));

        Agree();
        Report();
        // Hours are written up to twelve.
        Assert.StartsWith("2027-01-05 01:15:2", Rows(sharing).Single().Text("SharingDate"), StringComparison.Ordinal);
        // Single also proves that the report withheld before the player agreed is not sent later.
        var visit = Rows(shop).Single();
        Assert.Equal("NA", visit.Text("ClickedInApp"));
        Assert.Equal("4.26", visit["SpentTime"].Text);
        Assert.Equal(3, visit.Number("TotalShopOpenCount"));
        // Both clicks raise LifeScreen, but the one on banner 5, which opens no store, leaves no
        // Banner5 count.
        Assert.Equal(
            "Banner2 1, DownloadStatus 1, FacebookLogin 1, LifeScreen 2",
            Counts(banners, new Row { ["Unique_Id"] = UserProfile.PlayerId, ["GameTitle"] = "PL2" })
        );
        Assert.Equal(2, Settings.GetInt("ClickedPL2"));

        void Report()
        {
            SharingReport.Send("LevelComplete", "Facebook", false, true);
            ShopVisitReport.Send("LifeScreen", 4.256f, "", 2, "Shop");
            BannerReports.ReportClick("PL2", 2, "LifeScreen", opensStore: true);
            // The first click is finished before the next calls touch the same row.
            Stage.Run(0.2f);
            BannerReports.ReportClick("PL2", 5, "LifeScreen", opensStore: false);
            BannerReports.ReportInstall("PL2");
            Stage.Run(0.2f);
        }
    }

    /// <summary>Another device makes the row just before this one does.</summary>
    private sealed class Latecomer(ITables inner) : ITables
    {
        public Task<Row?> Load(string table, Row key) => inner.Load(table, key);

        public async Task Save(string table, Row row, Must must = Must.Nothing)
        {
            // The row has to be put before the save, which keeps its own condition and so meets a
            // row that is already there. The other way round there would be no clash to test.
            await inner.Put(table, [row]);
            await inner.Save(table, row, must);
        }

        public Task Put(string table, IReadOnlyList<Row> rows) => inner.Put(table, rows);

        public Task Update(string table, Row key, Change[] changes, params Test[] only) =>
            inner.Update(table, key, changes, only);

        public Task Delete(string table, Row key) => inner.Delete(table, key);

        public Task<Page> Query(string table, string? index, Row key, Row? from = null) =>
            inner.Query(table, index, key, from);

        public Task<Page> Scan(string table, Row? from = null, params Test[] only) => inner.Scan(table, from, only);
    }
}
