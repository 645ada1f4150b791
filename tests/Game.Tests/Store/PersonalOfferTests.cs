using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>
/// The offer made to one player: chosen by what they have bought, announced, sold for some hours, and then over. The
/// next one begins two weeks later.
/// </summary>
public sealed class PersonalOfferTests : DevicesTest
{
    private const string Jar = "A jar of tests",
        Bundle = "test.spuserofferbundle14",
        Coins = "test.spuseroffercoins14";

    /// <summary>Tables of the cloud: the makers' offers, and what each player has been offered.</summary>
    private const string Offers = "PL_DynamicOffers",
        OwnOffers = "PL_DynamicOffersIndividualsData";

    private const int OfferId = 14;

    /// <summary>What the player's row holds when the offer is over: 100 more than before.</summary>
    private const int EndedOfferId = 100 + OfferId;

    /// <summary>Hours from the announcement to the sale, and of the sale.</summary>
    private const int CountdownHours = 2,
        SaleHours = 24;

    private const double Hour = 3600,
        Day = 24 * Hour;

    /// <summary>
    /// What the offer has told the game since it was last asked: "announced", "due", "sold" and "over".
    /// </summary>
    private readonly List<string> events = [];

    private static OfferController Offer => OfferController.Instance;

    private static double HoursLeft => Math.Round(OfferClock.Instance.RemainingTime / Hour, 2);

    private static ITables Tables => Online.Current.Services.Tables;

    private static void Put(string table, Row row) => Tables.Put(table, [row]).Wait();

    private static void ChangeOffer(string column, Value value) =>
        Tables.Save(Offers, new Row { ["OfferId"] = OfferId, [column] = value }).Wait();

    private static void DeleteOffer() => Tables.Delete(Offers, new Row { ["OfferId"] = OfferId }).Wait();

    private static IReadOnlyList<Row> RowsOf(string table) =>
        Tables.Query(table, null, new Row { ["UniqueId"] = UserProfile.PlayerId }).Result.Rows;

    private static Row OwnOffer => RowsOf(OwnOffers).Single();

    /// <summary>
    /// Starts the game with an offer that the makers have prepared, and lets it talk to the cloud.
    /// </summary>
    /// <param name="after">Seconds since the game was played last.</param>
    private void PlayOffers(double after = 0)
    {
        if (after > 0)
            Time.Advance(after);
        Play("a");

        ProductCatalogue.All.Clear();
        ProductCatalogue.All.AddRange([
            new CatalogueProduct
            {
                Sku = "jar",
                BasePriceText = "1.99",
                CloudName = Jar,
            },
            new CatalogueProduct { Sku = Bundle, Price = "$4.99" },
            new CatalogueProduct { Sku = Coins, Price = "$4.99" },
        ]);
        Put(
            Offers,
            new Row
            {
                ["OfferId"] = OfferId,
                ["Type"] = "Both",
                ["Sku"] = $"{Bundle},{Coins}",
                ["Title"] = "Sweet",
                ["DynamoDBName"] = "Jar",
                ["Hours"] = SaleHours,
                ["CountdownHours"] = CountdownHours,
                ["Coins"] = 160,
                ["CoinDiscountValue"] = 50,
                ["BundleCoins"] = 90,
                ["DiscountValue"] = 40,
                ["HammerPower"] = 3,
                ["InfiniteLife"] = 2,
            }
        );
        OfferController.OnPhaseChanged += () =>
            events.Add(
                Offer.IsOfferAnnounced ? "announced"
                : Offer.IsOfferAvailable ? "sold"
                : "over"
            );
        Sync();
    }

    /// <summary>The makers give the player the offer at once, whatever they have bought.</summary>
    private void GiveOffer()
    {
        CloudOffer.Give(OfferId);
        Stage.Run(0.2f);
    }

    /// <summary>The cloud knows of a purchase that the player has made.</summary>
    private void AddPurchase(string description)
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

    private string TakeEvents()
    {
        var all = string.Join(' ', events);
        events.Clear();
        return all;
    }

    [Fact]
    public void A_buyer_gets_an_offer_that_is_announced_sold_and_over_for_two_weeks()
    {
        PlayOffers();
        Assert.Equal("", TakeEvents());
        AddPurchase(Jar);
        Sync();
        Assert.Equal(("announced", CountdownHours), (TakeEvents(), HoursLeft));
        Assert.Equal(OfferId, OwnRow.Number("UserOfferId"));
        Assert.Equal(OfferId, OwnOffer.Number("OfferId"));
        Assert.Equal((0, 1), (OwnOffer.Number("ShopVisit"), OwnOffer.Number("OfferByModule")));
        var start = WorldTime.Write(Time.UtcNow.AddHours(CountdownHours));
        var minute = "2026-01-05 10:00".Length;
        Assert.Equal(start[..minute], OwnOffer.Text("OfferStartDate")[..minute]);

        PlayOffers(after: Hour);
        Assert.Equal(("announced", 1), (TakeEvents(), HoursLeft));

        // Whoever sets the clock ahead waits all the same.
        Time.SetDevice(Time.UtcNow.AddDays(1));
        Stage.Run(2);
        Assert.Equal(("", 1), (TakeEvents(), HoursLeft));
        Time.SetDevice(Time.UtcNow.AddDays(-1));

        // The announced hour comes, and the sale begins.
        Time.Advance(Hour);
        Stage.Run(2);
        Assert.Equal(("over sold", SaleHours), (TakeEvents(), HoursLeft));
        Assert.True(Offer.IsOfferAvailable);
        // No one-time offer runs beside it.
        Assert.Equal((int)OneTimeOfferGroup.Payers, Settings.GetInt("offerFinishedFor"));

        PlayOffers(after: 23 * Hour);
        Assert.Equal(("sold", 1), (TakeEvents(), HoursLeft));

        Time.Advance(Hour);
        Stage.Run(1.2f);
        Assert.Equal("over", TakeEvents());
        ProfileUpload.Update();
        Stage.Run(0.1f);
        Assert.Equal(EndedOfferId, OwnRow.Number("UserOfferId"));

        // The next offer comes two weeks after this one.
        PlayOffers(after: 12 * Day);
        Assert.Equal("", TakeEvents());
        PlayOffers(after: 2 * Day);
        Assert.Equal("announced", TakeEvents());
    }

    /// <summary>A network that comes and goes brings one synchronisation after the other.</summary>
    [Fact]
    public void It_is_announced_once_a_session()
    {
        PlayOffers();
        GiveOffer();
        for (var time = 0; time < 3; time++)
            Sync();
        Assert.Equal("announced", TakeEvents());

        CloudGateway.Instance.CatchUp.BeginSession();
        for (var time = 0; time < 3; time++)
            Sync();
        Assert.Equal("announced", TakeEvents());
    }

    /// <summary>By the stored start the sale is over already when the machine wakes up.</summary>
    [Fact]
    public void Whoever_sleeps_through_the_announcement_has_the_whole_sale()
    {
        PlayOffers();
        GiveOffer();

        Stage.PassRealTime(30 * Hour);
        Stage.Run(0.7f);
        Assert.Equal(("announced over sold", SaleHours), (TakeEvents(), HoursLeft));
        Assert.True(Offer.IsOfferAvailable);

        Time.Advance(Hour);
        Sync();
        Assert.DoesNotContain("over", TakeEvents());
        Assert.True(Offer.IsOfferAvailable);
        Assert.Equal(SaleHours - 1, HoursLeft);

        Time.Advance(23 * Hour);
        Stage.Run(1.2f);
        Assert.Equal("over", TakeEvents());
    }

    [Fact]
    public void Its_products_bring_what_the_row_says()
    {
        PlayOffers();
        GiveOffer();
        Assert.Equal((Bundle, Coins, "Sweet"), (Offer.Goods.BundleSku, Offer.Goods.CoinSku, Offer.Goods.LocalTitle));
        Assert.Equal(
            ["coin 90, power-2 3, power-20 2; 90, 40 %", "coin 160; 160, 50 %"],
            Offer.Goods.Skus.Select(ProductCatalogue.Find).Select(product => Describe(product!))
        );

        static string Describe(CatalogueProduct product)
        {
            var rewards = string.Join(", ", product.Rewards.Select(reward => $"{reward.Kind} {reward.Count}"));
            return $"{rewards}; {product.Coins}, {product.Discount} %";
        }
    }

    [Theory]
    [InlineData(0, "announced sold over")]
    [InlineData(5, "announced over")]
    public void It_is_over_with_the_fifth_purchase_even_after_a_restart(int boughtBefore, string expected)
    {
        PlayOffers();
        GiveOffer();
        Offer.CountPurchase();
        Put(OwnOffers, new Row(OwnOffer) { ["TotalSalePurchases"] = boughtBefore });

        PlayOffers(after: 3 * Hour);
        for (var i = 0; i < OfferController.MaxOfferPurchaseCount; i++)
            Offer.CountPurchase();
        Assert.Equal((expected, false), (TakeEvents(), Offer.IsOfferAvailable));
    }

    [Fact]
    public void The_next_one_does_not_count_what_was_bought_of_the_last()
    {
        PlayOffers();
        Offer.SetPurchaseCount(4);
        GiveOffer();
        Assert.Equal(("announced", 0), (TakeEvents(), Offer.CurrentPurchaseCount));
    }

    [Fact]
    public void Whoever_buys_gets_what_was_shown_and_a_withdrawn_offer_makes_room_for_the_next()
    {
        PlayOffers();
        GiveOffer();
        PlayOffers(after: 3 * Hour);

        // The makers change the offer, and then delete it: nothing changes for who has it.
        ChangeOffer("Coins", 5);
        Sync();
        Assert.Equal(160, ProductCatalogue.Find(Coins)!.Coins);
        DeleteOffer();
        Sync();
        Assert.True(Offer.IsOfferAvailable);

        Time.Advance(30 * Hour);
        Stage.Run(2);
        Sync();
        Assert.Equal(EndedOfferId, OwnRow.Number("UserOfferId"));
    }

    /// <summary>
    /// The column of the offer's row, what was written there, and a part of what the log says about it.
    /// </summary>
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
        ChangeOffer(field, text);
        GiveOffer();
        Log.Written -= listen;
        Assert.Equal("", TakeEvents());
        Assert.Empty(RowsOf(OwnOffers));
        Assert.Contains(log, line =>
            line.Contains("offer 14", StringComparison.Ordinal) && line.Contains(reason, StringComparison.Ordinal)
        );

        ProfileUpload.Update();
        Stage.Run(0.1f);
        Assert.Equal(EndedOfferId, OwnRow.Number("UserOfferId"));
        PlayOffers(after: 15 * Day);
        AddPurchase(Jar);
        Sync();
        Assert.Equal("announced", TakeEvents());
    }

    [Fact]
    public void Who_logs_in_keeps_their_own()
    {
        PlayOffers();
        GiveOffer();
        PlayOffers(after: 3 * Hour);
        TakeEvents();

        // The same player logs in again.
        PlayerLoading.Load(UserProfile.PlayerId, 0);
        Sync();
        Assert.Equal("over sold", TakeEvents());
        Assert.True(Offer.IsOfferAvailable);
        Assert.Equal(OfferId, OwnRow.Number("UserOfferId"));
    }

    /// <summary>Purchases are counted over all players under the offer's number, as long as it is sold here.</summary>
    [Fact]
    public void One_that_another_device_has_closed_keeps_its_number()
    {
        PlayOffers();
        CloudOffer.Own.Restore(EndedOfferId, "2026-01-05");
        Assert.StartsWith($"Offer_{OfferId}_", CloudOffer.CountKey);
        Assert.Equal(EndedOfferId, CloudOffer.Own.StoredId);
    }

    [Fact]
    public void Without_the_makers_clock_it_waits_for_the_next_start()
    {
        PlayOffers();
        Online.Switches.FailNext = 1;
        Online.Switches.FailOnly = "the time";
        CloudOffer.Give(OfferId);
        Stage.Run(0.5f);
        Assert.Equal("", TakeEvents());
        Assert.True(CloudOffer.Own.IsRunning);

        ProfileUpload.Update();
        Stage.Run(0.1f);
        PlayOffers();
        Assert.Equal("announced", TakeEvents());
    }

    /// <summary>
    /// It is ten o'clock on the 5th of January. The offer is sold for a day from its stored start on.
    /// </summary>
    [Theory]
    [InlineData("2026-01-05 11:00:00", "announced")]
    [InlineData("2026-01-05 09:00:00", "sold")]
    [InlineData("01/05/2026 09:00:00", "sold")]
    [InlineData("2026-01-03 09:00:00", "over")]
    [InlineData("soon", "over")]
    [InlineData("0", "announced")]
    [InlineData("", "announced")]
    public void A_stored_start_says_how_far_it_has_come(string start, string expected)
    {
        PlayOffers();
        var now = new DateTime(2026, 1, 5, 10, 0, 0, DateTimeKind.Utc);
        Time.Advance((now - Time.UtcNow).TotalSeconds);
        Put(
            OwnOffers,
            new Row
            {
                ["UniqueId"] = UserProfile.PlayerId,
                ["OfferDate"] = "2026-01-05",
                ["OfferStartDate"] = start,
                ["TotalSalePurchases"] = 0,
            }
        );
        GiveOffer();
        Assert.Equal(expected, TakeEvents());
    }

    /// <param name="daysSince">Days since it was told last; 0 if it never was.</param>
    /// <param name="mayMeasure">The player allows the makers to learn from their data.</param>
    /// <param name="expected">What today's row says: see the columns below.</param>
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

        // The row's own date counts: its place is that of the day on which the offer is given.
        const string table = "PL_ConditionalOffersData";
        if (daysSince > 0)
            Put(table, new Row { ["UniqueId"] = UserProfile.PlayerId, ["OfferDate"] = DayBefore(daysSince) });
        CloudOffer.Own.Restore(0, daysSince > 0 ? DayBefore(daysSince) : "NA");

        OfferChoiceReport.Send(OfferChoice.From([1.99f])!);
        Stage.Run(0.3f);
        string[] columns =
        [
            "Offer_Id",
            "Max_IAP",
            "TotalPurchases",
            "Condition_Id",
            "MaxIAPInLastTransactions",
            "OfferGiven",
        ];
        var today = RowsOf(table).SingleOrDefault(row => row.Text("OfferDate") == DayBefore(0));
        Assert.Equal(expected, today is null ? "none" : string.Join(' ', columns.Select(name => today[name].Text)));

        string DayBefore(int days) =>
            Time.UtcNow.AddDays(-days).ToString("yyyy-MM-dd", System.Globalization.CultureInfo.InvariantCulture);
    }

    [Fact]
    public void An_offer_without_a_countdown_is_sold_at_once()
    {
        PlayOffers();
        ChangeOffer("CountdownHours", 0);
        GiveOffer();
        Assert.Equal(("sold", SaleHours), (TakeEvents(), HoursLeft));
        Assert.Equal(OfferId, OwnRow.Number("UserOfferId"));
    }

    [Fact]
    public void A_starter_pack_that_was_shown_has_a_row()
    {
        PlayOffers();
        Settings.SetInt(ConsentController.AgreedToAllKey, 1);
        ConsentController.Consent = new ConsentData { HasAcceptedTerms = true, AllowsPersonalData = true };
        var oneInTheNight = Time.UtcNow.Date.AddDays(1).AddHours(13);
        Time.Advance((oneInTheNight - Time.UtcNow).TotalSeconds);
        StarterPackController.CountShow();
        StarterPackReport.Send("coin1", hasBought: true);
        Stage.Run(0.1f);

        var row = RowsOf("PL_StarterOffersData").Single();
        Assert.Equal((1, "coin1"), (row.Number("PopupViewed"), row.Text("OfferType")));
        Assert.Equal(1, row.Number("PurchaseStatus"));
        Assert.Equal((1, 0), (row.Number("LastUnlockedLevel"), row.Number("LastLevelRetry")));
        Assert.EndsWith(" 01:00:00", row.Text("OfferPurchaseDate"));
    }

    /// <param name="prices">What the player has bought; "gone" is no longer sold.</param>
    /// <param name="isPaying">The game takes them for a paying player.</param>
    /// <param name="products">The ids of the products in the sale.</param>
    /// <param name="first">The price of the first of them; 0 if it does not matter.</param>
    [Theory]
    [InlineData("", false, "12 13", 0)]
    [InlineData("4.99", true, "16 17", 9.99)]
    [InlineData("0.99,79.99", true, "18 16", 19.99)]
    [InlineData("gone", true, "14 15", 4.99)]
    public void A_sale_shows_payers_the_next_price(string prices, bool isPaying, string products, double first)
    {
        PlayOffers();
        ProductCatalogue.All.Clear();
        ProductCatalogue.All.AddRange([
            // Id and price of what the sale can choose from.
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
            ProductCatalogue.All.Add(
                new CatalogueProduct
                {
                    Sku = price == "gone" ? "" : price,
                    BasePriceText = price,
                    Id = 1,
                }
            );
            Profile.Purchases.Add(price, "", 0);
            PayingPlayers.Instance.UpdateHighestPaidPrice();
        }

        var tiers = PayingPlayers.Instance;
        var shown = tiers.GetSaleProducts();
        Assert.Equal(products, string.Join(' ', shown.Select(one => one.Id)));
        Assert.Equal(isPaying, tiers.IsPayingUser);
        if (first > 0)
            Assert.Equal((float)first, shown[0].BasePrice);
    }
}
