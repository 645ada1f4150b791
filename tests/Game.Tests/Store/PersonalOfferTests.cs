using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>
/// The offer made to one player: chosen by what they have bought, announced, sold for its hours, gone.
/// </summary>
public sealed class PersonalOfferTests : DevicesTest
{
    private const string Jar = "A jar of tests",
        Bundle = "test.spuserofferbundle14",
        Coins = "test.spuseroffercoins14",
        Own = "PL_DynamicOffersIndividualsData";
    private const double Hour = 3600,
        Day = 24 * Hour;

    private readonly List<string> told = [];

    private static OfferController Offer => OfferController.Instance;

    private static double HoursLeft => Math.Round(OfferClock.Instance.RemainingTime / Hour, 2);

    private static ITables Tables => Online.Current.Services.Tables;

    private static void Put(string table, Row row) => Tables.Put(table, [row]).Wait();

    private static IReadOnlyList<Row> RowsOf(string table) =>
        Tables.Query(table, null, new Row { ["UniqueId"] = UserProfile.PlayerId }).Result.Rows;

    private static Row OwnOffer => RowsOf(Own).Single();

    /// <summary>Starts the game, and lets it talk to the cloud.</summary>
    private void PlayOffers(double after = 0)
    {
        if (after > 0)
            Time.Advance(after);
        Play("a");
        PurchaseManager.Instance.Products.Clear();
        PurchaseManager.Instance.Products.AddRange([
            new CatalogueProduct
            {
                Sku = "jar",
                BasePriceText = "1.99",
                Description = Jar,
            },
            new CatalogueProduct { Sku = Bundle, Price = "$4.99" },
            new CatalogueProduct { Sku = Coins, Price = "$4.99" },
        ]);
        Put(
            "PL_DynamicOffers",
            new Row
            {
                ["OfferId"] = 14,
                ["Type"] = "Both",
                ["Sku"] = $"{Bundle},{Coins}",
                ["Title"] = "Sweet",
                ["DynamoDBName"] = "Jar",
                ["Hours"] = 24,
                ["CountdownHours"] = 2,
                ["Coins"] = 160,
                ["CoinDiscountValue"] = 50,
                ["BundleCoins"] = 90,
                ["DiscountValue"] = 40,
                ["HammerPower"] = 3,
                ["InfiniteLife"] = 2,
            }
        );
        OfferController.OnOfferCountdownStarted += () => told.Add("announced");
        OfferController.OnOfferCountdownCompleted += () => told.Add("due");
        OfferController.OnOfferStarted += () => told.Add("sold");
        OfferController.OnOfferCompleted += () => told.Add("over");
        Sync();
    }

    private void Bought(string description)
    {
        Settings.SetInt("TotalInAppCount", 1);
        Put(
            "PL_PurchaseDetails",
            new Row
            {
                ["Order_Id"] = $"order {description}",
                ["Unique_Id"] = UserProfile.PlayerId,
                ["InAppType"] = description,
                ["PurchaseDate"] = DateText.Write(Time.UtcNow),
            }
        );
    }

    private string Told()
    {
        var all = string.Join(' ', told);
        told.Clear();
        return all;
    }

    [Fact]
    public void A_buyer_gets_an_offer_that_is_announced_sold_and_over_for_two_weeks()
    {
        PlayOffers();
        Assert.Equal("", Told());
        Bought(Jar);
        Sync();
        Assert.Equal(("announced", 2, 14), (Told(), HoursLeft, OwnRow.Number("UserOfferId")));
        Assert.Equal(
            ((0, 1, 14), WorldTime.Write(Time.UtcNow.AddHours(2))[..16]),
            (
                (OwnOffer.Number("ShopVisit"), OwnOffer.Number("OfferByModule"), OwnOffer.Number("OfferId")),
                OwnOffer.Text("OfferStartDate")[..16]
            )
        );

        PlayOffers(after: Hour);
        Assert.Equal(("announced", 1), (Told(), HoursLeft));
        // Whoever sets the clock ahead waits all the same.
        Time.SetDevice(Time.UtcNow.AddDays(1));
        Stage.Run(2);
        Assert.Equal(("", 1), (Told(), HoursLeft));
        Time.SetDevice(Time.UtcNow.AddDays(-1));
        Time.Advance(Hour);
        Stage.Run(2);
        Assert.Equal(
            ("due sold", 24, true, 2),
            (Told(), HoursLeft, Offer.IsOfferAvailable, Settings.GetInt("offerFinishedFor"))
        );

        PlayOffers(after: 23 * Hour);
        Assert.Equal(("due sold", 1), (Told(), HoursLeft));
        Time.Advance(Hour);
        Stage.Run(1.2f);
        Assert.Equal("over", Told());
        Gateway.UpdateProfile();
        Stage.Run(0.1f);
        Assert.Equal(114, OwnRow.Number("UserOfferId"));

        PlayOffers(after: 12 * Day);
        Assert.Equal("", Told());
        PlayOffers(after: 2 * Day);
        Assert.Equal("announced", Told());
    }

    /// <summary>A network that comes and goes brings one synchronisation after the other.</summary>
    [Fact]
    public void It_is_announced_once_a_session()
    {
        PlayOffers();
        Gateway.GiveOffer(14);
        Stage.Run(0.2f);
        for (var time = 0; time < 3; time++)
            Sync();
        Assert.Equal("announced", Told());
        Gateway.CatchUp.BeginSession();
        for (var time = 0; time < 3; time++)
            Sync();
        Assert.Equal("announced", Told());
    }

    /// <summary>By the stored start the sale is over already when the machine wakes up.</summary>
    [Fact]
    public void Whoever_sleeps_through_the_announcement_has_the_whole_sale()
    {
        PlayOffers();
        Gateway.GiveOffer(14);
        Stage.Run(0.2f);
        Stage.PassRealTime(30 * Hour);
        Stage.Run(0.7f);
        Assert.Equal(("announced due sold", true, 24), (Told(), Offer.IsOfferAvailable, HoursLeft));
        Time.Advance(Hour);
        Sync();
        Assert.DoesNotContain("over", Told());
        Assert.Equal((true, 23), (Offer.IsOfferAvailable, HoursLeft));
        Time.Advance(23 * Hour);
        Stage.Run(1.2f);
        Assert.Equal("over", Told());
    }

    [Fact]
    public void Its_products_bring_what_the_row_says()
    {
        PlayOffers();
        Gateway.GiveOffer(14);
        Stage.Run(0.2f);
        Assert.Equal((Bundle, Coins, "Sweet"), (Offer.BundleSku, Offer.CoinSku, Offer.LocalTitle));
        Assert.Equal(
            ["coin 90, power-2 3, power-20 2; 90, 40 %", "coin 160; 160, 50 %"],
            Offer
                .OfferInAppSkus.Select(PurchaseManager.Instance.FindProduct)
                .Select(one =>
                    $"{string.Join(", ", one!.Rewards.Select(reward => $"{reward.Kind} {reward.Count}"))}; {one.Coins}, {one.Discount} %"
                )
        );
    }

    [Theory]
    [InlineData(0, "announced due sold over")]
    [InlineData(5, "announced due over")]
    public void It_is_over_with_the_fifth_purchase_even_after_a_restart(int boughtBefore, string expected)
    {
        PlayOffers();
        Gateway.GiveOffer(14);
        Stage.Run(0.2f);
        Offer.CountPurchase();
        Put(Own, new Row(OwnOffer) { ["TotalSalePurchases"] = boughtBefore });
        PlayOffers(after: 3 * Hour);
        for (var i = 0; i < OfferController.MaxOfferPurchaseCount; i++)
            Offer.CountPurchase();
        Assert.Equal((expected, false), (Told(), Offer.IsOfferAvailable));
    }

    [Fact]
    public void The_next_one_does_not_count_what_was_bought_of_the_last()
    {
        PlayOffers();
        Offer.SetPurchaseCount(4);
        Gateway.GiveOffer(14);
        Stage.Run(0.2f);
        Assert.Equal(("announced", 0), (Told(), Offer.CurrentPurchaseCount));
    }

    [Fact]
    public void Whoever_buys_gets_what_was_shown_and_a_withdrawn_offer_makes_room_for_the_next()
    {
        PlayOffers();
        Gateway.GiveOffer(14);
        Stage.Run(0.2f);
        PlayOffers(after: 3 * Hour);
        Save(new Row { ["OfferId"] = 14, ["Coins"] = 5 });
        Sync();
        Assert.Equal(160, PurchaseManager.Instance.FindProduct(Coins)!.Coins);
        Withdraw();
        Sync();
        Assert.True(Offer.IsOfferAvailable);
        Time.Advance(30 * Hour);
        Stage.Run(2);
        Sync();
        Assert.Equal(114, OwnRow.Number("UserOfferId"));

        static void Save(Row row) => Tables.Save("PL_DynamicOffers", row).Wait();
        static void Withdraw() => Tables.Delete("PL_DynamicOffers", new Row { ["OfferId"] = 14 }).Wait();
    }

    [Theory]
    [InlineData("Coins", "340 coins", "brings nothing")]
    [InlineData("Hours", "24h", "Hours")]
    [InlineData("Sku", Bundle + ",test.spuseroffercoin14", "no product")]
    [InlineData("Sku", Bundle, "one product")]
    public void A_mistyped_one_does_not_begin_and_makes_room_for_the_next(string field, string text, string reason)
    {
        List<string> log = [];
        Action<LogLevel, string> listen = (_, line) => log.Add(line);
        Log.Written += listen;
        PlayOffers();
        Mistype(new Row { ["OfferId"] = 14, [field] = text });
        Gateway.GiveOffer(14);
        Stage.Run(0.2f);
        Log.Written -= listen;
        Assert.Equal(("", 0), (Told(), RowsOf(Own).Count));
        Assert.Contains(log, line =>
            line.Contains("offer 14", StringComparison.Ordinal) && line.Contains(reason, StringComparison.Ordinal)
        );
        Gateway.UpdateProfile();
        Stage.Run(0.1f);
        Assert.Equal(114, OwnRow.Number("UserOfferId"));
        PlayOffers(after: 15 * Day);
        Bought(Jar);
        Sync();
        Assert.Equal("announced", Told());

        static void Mistype(Row row) => Tables.Save("PL_DynamicOffers", row).Wait();
    }

    [Fact]
    public void Who_logs_in_keeps_their_own()
    {
        PlayOffers();
        Gateway.GiveOffer(14);
        Stage.Run(0.2f);
        PlayOffers(after: 3 * Hour);
        Told();
        Gateway.LoadPlayer(UserProfile.PlayerId, 0);
        Sync();
        Assert.Equal(("over due sold", true, 14), (Told(), Offer.IsOfferAvailable, OwnRow.Number("UserOfferId")));
    }

    [Fact]
    public void Without_the_makers_clock_it_waits_for_the_next_start()
    {
        PlayOffers();
        (Online.Switches.FailNext, Online.Switches.FailOnly) = (1, "the time");
        Gateway.GiveOffer(14);
        Stage.Run(0.5f);
        Assert.Equal(("", false), (Told(), Gateway.OwnOffer.IsOver));
        Gateway.UpdateProfile();
        Stage.Run(0.1f);
        PlayOffers();
        Assert.Equal("announced", Told());
    }

    [Theory]
    [InlineData("2026-01-05 11:00:00", "announced")]
    [InlineData("2026-01-05 09:00:00", "due sold")]
    [InlineData("01/05/2026 09:00:00", "due sold")]
    [InlineData("2026-01-03 09:00:00", "due over")]
    [InlineData("soon", "due over")]
    [InlineData("0", "announced")]
    [InlineData("", "announced")]
    public void A_stored_start_says_how_far_it_has_come(string start, string expected)
    {
        PlayOffers();
        Time.Advance((new DateTime(2026, 1, 5, 10, 0, 0, DateTimeKind.Utc) - Time.UtcNow).TotalSeconds);
        Put(
            Own,
            new Row
            {
                ["UniqueId"] = UserProfile.PlayerId,
                ["OfferDate"] = "2026-01-05",
                ["OfferStartDate"] = start,
                ["TotalSalePurchases"] = 0,
            }
        );
        Gateway.GiveOffer(14);
        Stage.Run(0.2f);
        Assert.Equal(expected, Told());
    }

    [Theory]
    [InlineData(0, true, "14 1.99 1 1-1 Yes Yes")]
    [InlineData(13, true, "none")]
    [InlineData(15, true, "14 1.99 1 1-1 Yes Yes")]
    [InlineData(0, false, "none")]
    public void Why_it_was_chosen_is_told_only_with_a_yes_and_once_in_two_weeks(
        int daysSince,
        bool mayMeasure,
        string expected
    )
    {
        PlayOffers();
        Settings.SetInt(ConsentController.AgreedToAllKey, 1);
        ConsentController.Consent = new ConsentData { HasAcceptedTerms = true, AllowsPersonalData = mayMeasure };
        const string table = "PL_ConditionalOffersData";
        // The row's own date counts: its place is that of the day on which the offer is given.
        if (daysSince > 0)
            Put(table, new Row { ["UniqueId"] = UserProfile.PlayerId, ["OfferDate"] = DayBefore(daysSince) });
        Gateway.OwnOffer.Restore(0, daysSince > 0 ? DayBefore(daysSince) : "NA");
        Gateway.ReportOfferChoice(OfferChoice.From([1.99f])!);
        Stage.Run(0.3f);
        var today = RowsOf(table).SingleOrDefault(row => row.Text("OfferDate") == DayBefore(0));
        Assert.Equal(
            expected,
            today is null
                ? "none"
                : string.Join(
                    ' ',
                    (
                        (string[])
                            [
                                "Offer_Id",
                                "Max_IAP",
                                "TotalPurchases",
                                "Condition_Id",
                                "MaxIAPInLastTransactions",
                                "OfferGiven",
                            ]
                    ).Select(name => today[name].Text)
                )
        );

        string DayBefore(int days) =>
            Time.UtcNow.AddDays(-days).ToString("yyyy-MM-dd", System.Globalization.CultureInfo.InvariantCulture);
    }

    [Fact]
    public void A_starter_pack_that_was_shown_has_a_row()
    {
        PlayOffers();
        Settings.SetInt(ConsentController.AgreedToAllKey, 1);
        ConsentController.Consent = new ConsentData { HasAcceptedTerms = true, AllowsPersonalData = true };
        Time.Advance((Time.UtcNow.Date.AddHours(37) - Time.UtcNow).TotalSeconds);
        StarterPackController.CountShow();
        Gateway.ReportStarterPack("coin1", 1);
        Stage.Run(0.1f);
        var row = RowsOf("PL_StarterOffersData").Single();
        Assert.Equal(
            (1, "coin1", 1, 1, 0),
            (
                row.Number("PopupViewed"),
                row.Text("OfferType"),
                row.Number("PurchaseStatus"),
                row.Number("LastUnlockedLevel"),
                row.Number("LastLevelRetry")
            )
        );
        Assert.EndsWith(" 01:00:00", row.Text("OfferPurchaseDate"));
    }

    [Theory]
    [InlineData("", false, "12 13", 0)]
    [InlineData("4.99", true, "16 17", 9.99)]
    [InlineData("0.99,79.99", true, "18 16", 19.99)]
    [InlineData("gone", true, "14 15", 4.99)]
    public void A_sale_shows_payers_the_next_price(string prices, bool isPaying, string products, double first)
    {
        PlayOffers();
        PurchaseManager.Instance.Products.Clear();
        PurchaseManager.Instance.Products.AddRange([
            .. "12 1.99,13 1.99,14 4.99,15 4.99,16 9.99,17 9.99,18 19.99"
                .Split(',')
                .Select(text => text.Split(' '))
                .Select(one => new CatalogueProduct
                {
                    Id = one[0].ToIntOrDefault(0),
                    Sku = one[0],
                    BasePriceText = one[1],
                }),
        ]);
        foreach (var price in prices.Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            PurchaseManager.Instance.Products.Add(
                new CatalogueProduct
                {
                    Sku = price == "gone" ? "" : price,
                    BasePriceText = price,
                    Id = 1,
                }
            );
            Profile.RecordPurchase(price, "", 0, -1);
        }

        var tiers = PayingPlayers.Instance;
        Assert.Equal(
            (products, isPaying),
            (string.Join(' ', tiers.GetSaleProducts().Select(one => one.Id)), tiers.IsPayingUser)
        );
        if (first > 0)
            Assert.Equal((float)first, tiers.GetSaleProducts()[0].BasePrice);
    }
}
