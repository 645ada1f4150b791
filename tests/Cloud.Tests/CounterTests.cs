using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// What the game counts in the cloud's tables, so that the makers see how offers, sales, clips and levels are taken.
/// </summary>
public sealed class CounterTests : CloudTest
{
    private const string Day = "2026-01-05",
        Offer = "Offer_3_Sweet";

    /// <param name="place">Where the player has seen the offer.</param>
    /// <param name="type">What they have bought there.</param>
    /// <param name="isClicked">They have tapped the offer.</param>
    /// <param name="countedForPlayer">What the player's own row of the offer counts.</param>
    /// <param name="countedForOffer">What the row that all players share counts.</param>
    [Theory]
    // The shop counts visits and purchases.
    [InlineData(
        OfferPlace.ShopScreen,
        PurchaseType.Coins,
        false,
        "CoinsPurchasedFromShop 1, ShopVisit 1, TotalSalePurchases 1",
        "CoinsPurchasedFromShop 1, Google 1, TotalAffectedUsers 1, TotalPurchaseFromShop 1"
    )]
    [InlineData(OfferPlace.ShopScreen, PurchaseType.None, false, "ShopVisit 1", "TotalAffectedUsers 1")]
    // Banners count purchases alone. The one after a won level counts nothing.
    [InlineData(
        OfferPlace.LevelFailBanner,
        PurchaseType.Bundle,
        false,
        "BundlesPurchasedFromLFBanner 1, TotalSalePurchases 1",
        "BundlesPurchasedFromLFBanner 1, Google 1, TotalAffectedUsers 1, TotalPurchaseFromLFBanner 1"
    )]
    [InlineData(OfferPlace.LevelFailBanner, PurchaseType.None, false, "", "TotalAffectedUsers 1")]
    [InlineData(OfferPlace.LevelCompleteBanner, PurchaseType.Coins, true, "", "TotalAffectedUsers 1")]
    // The offer's own window counts how often it was seen, tapped and used.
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
        BuildInfo.Platform = "Google";
        CloudOffer.Current.Restore(0, Day);
        var playersRow = new Row { ["UniqueId"] = UserProfile.PlayerId, ["OfferDate"] = Day };
        Put("PL_DynamicOffersIndividualsData", WithZeros(playersRow));

        OfferCounts.CountAnnouncement(Offer);
        Stage.Run(0.1f);
        OfferCounts.CountVisit(Offer, new OfferVisit(place, type, isClicked));
        Stage.Run(0.1f);
        Assert.Equal(countedForPlayer, Counts("PL_DynamicOffersIndividualsData", playersRow));
        Assert.Equal(countedForOffer, Counts("PL_DynamicOffersAllData", new Row { ["OfferTitle"] = Offer }));
        Assert.Equal(1, Settings.GetInt(Offer));
    }

    [Fact]
    public void Two_who_are_first_at_the_same_time_both_count()
    {
        Start();

        // Another device makes the row just before this one does.
        var tables = Tables;
        InterceptedTables.Begin(request =>
        {
            if (request is { Method: nameof(ITables.Save), Arguments: [string table, Row row, ..] })
                tables.ReplaceRows(table, [row]).Wait();
            return request.PassOn();
        });
        OfferCounts.CountAnnouncement(Offer);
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
        SaleCounts.CountPurchaseInStore(sale);
        SaleCounts.CountVisit(sale, PurchaseType.Bundle, true);
        SaleCounts.CountVisit(sale, PurchaseType.None, false);
        SaleCounts.CountVisit(unknown, PurchaseType.None, false);
        Stage.Run(0.2f);
        Assert.Equal(1, Settings.GetInt(sale));

        // Players and visits are counted in two rows.
        Assert.Equal("Amazon 1, TotalAffectedUsers 1", CountsOf(sale));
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
        for (var i = 0; i < 2; i++)
        {
            ClipCounts.CountPlayerWithClips();
            ClipCounts.CountPlayerWithAdsEnabled();
            Stage.Run(0.2f);
        }

        ClipCounts.Count(ClipResult.Completed);
        ClipCounts.Count(ClipResult.Failed);
        ClipCounts.EnsureRow();
        Stage.Run(0.2f);
        Assert.Equal(
            "TotalAdCompleted 1, TotalAdFailed 1, TotalAffectedUsers 1, TotalButtonClicked 2, UsersAvailableForAds 1",
            Counts("PL_AdsData", new Row { ["ConditionTitle"] = "ConditionalAds" })
        );
        Assert.Equal(
            5,
            Load("PL_UserProfile", new Row { ["Unique_Id"] = UserProfile.PlayerId })!.Number("TotalAdsShown")
        );
    }

    /// <summary>
    /// Whoever meets a condition gets another form of a level, and counts as "not affected" by it. With their next new
    /// level they move to the affected ones.
    /// </summary>
    [Fact]
    public void Players_move_to_the_affected_ones_with_their_next_new_level()
    {
        const string condition = "Level_23",
            nothing = "";
        Start();

        // A new row counts its first player as one who has not moved on.
        LevelConditionCounts.CountAsMovedOn(condition);
        AssertCounts("NonAffectedUsers 1", stillToMoveOn: condition);
        LevelConditionCounts.CountAsMovedOn(condition);
        AssertCounts("AffectedUsers 1", stillToMoveOn: nothing);

        // Somebody moves on who was never counted before, so the count of the others falls below 0.
        LevelConditionCounts.CountAsMovedOn(condition);
        AssertCounts("AffectedUsers 2, NonAffectedUsers -1", stillToMoveOn: nothing);

        // As long as it is below 0, nobody else is moved on: the player stays noted for their next new level.
        Settings.SetText(LevelConditionCounts.PendingKey, condition);
        LevelConditionCounts.CountAsMovedOn(condition);
        AssertCounts("AffectedUsers 2, NonAffectedUsers -1", stillToMoveOn: condition);

        // Somebody else meets the condition, which lifts the count to 0.
        LevelConditionCounts.CountAsMet(condition);
        AssertCounts("AffectedUsers 2", stillToMoveOn: condition);

        // The device notes the condition that the player has met until their next new level.
        void AssertCounts(string expected, string stillToMoveOn)
        {
            Stage.Run(0.2f);
            Assert.Equal(expected, Counts("PL_LevelConditionsData", new Row { ["ConditionTitle"] = condition }));
            Assert.Equal(stillToMoveOn, Settings.GetText(LevelConditionCounts.PendingKey));
        }
    }

    /// <summary>
    /// What the game makes of a player's row when the offer begins: it only raises numbers that are there.
    /// </summary>
    private static Row WithZeros(Row key)
    {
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
        var row = new Row(key);
        foreach (var counter in counters)
            row[counter] = 0;
        return row;
    }
}
