using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>
/// Sales: the one for everybody, the one-time offer for who is short of something, those of a season, and those of a
/// single day.
/// </summary>
public sealed class SaleTests : WindowPlayTest
{
    private const int Hour = 3600;

    private const int CoinsAtStart = 20,
        CoinsAfterPurchase = 100;

    /// <summary>Settings key: for which <see cref="OneTimeOfferGroup"/> the one-time offer is over.</summary>
    private const string EndedKey = "offerFinishedFor";

    private static OneTimeOfferManager Special => OneTimeOfferManager.Instance;

    /// <summary>Products and prices in the window on top, such as "specialoffer01=$2.99".</summary>
    private static string Sold =>
        string.Join(
            ' ',
            Window
                .GetAllBelow<StoreSku>()
                .Select(one => $"{one.Sku.Split('.')[^1]}={one.Object.Require("label").Require<TextView>().Text}")
        );

    private void OpenMap()
    {
        OpenMap(level: 13);
        Online.Switches.PurchaseEnds = PurchaseEnd.Bought;
        Stage.Run(3);
    }

    private void OpenCommonSale(double seconds)
    {
        CommonSaleClock.Instance.StartTimer(TimeSpan.FromSeconds(seconds));
        MapController.Instance!.CommonSaleButton.OpenSale();
        Stage.Run(1);
    }

    private void PassTime(double seconds)
    {
        Stage.PassRealTime(seconds);
        Stage.Run(1);
    }

    [Fact]
    public void The_sale_for_all_sells_once_and_counts_it()
    {
        OpenMap();
        OpenCommonSale(71 * Hour);
        Assert.Equal("specialoffer02=$0.99", Sold);

        // Who cancels can still buy.
        Online.Switches.PurchaseEnds = PurchaseEnd.Cancelled;
        Tap("btn-buy");
        Until(() => Top == "CommonPopup");
        Stage.Run(1);
        ScreenStack.Instance.GoBack();
        Stage.Run(1);
        Assert.Equal("CommonSaleShopScreen", Top);
        Assert.Equal((0, CoinsAtStart), (Settings.GetInt(CommonSale.CountKey), Wallet.Balance));

        Online.Switches.PurchaseEnds = PurchaseEnd.Bought;
        Tap("btn-buy");
        Until(() => Top == ScreenNames.PurchaseSuccess);
        Assert.Equal((1, CoinsAfterPurchase), (Settings.GetInt(CommonSale.CountKey), Wallet.Balance));
        Assert.False(ScreenStack.Instance.IsScreenOpen("CommonSaleShopScreen"));
        Assert.Single(UserProfile.Instance.Purchases.File.Document!.Descendants("PurchasedProduct"));
    }

    [Fact]
    public void A_second_tap_does_not_buy_again()
    {
        OpenMap();
        OpenCommonSale(71 * Hour);
        Tap("btn-buy");
        Until(() => Wallet.Balance == CoinsAfterPurchase);
        Tap("btn-buy");
        Stage.Run(5);
        Assert.Equal((CoinsAfterPurchase, 1), (Wallet.Balance, Settings.GetInt(CommonSale.CountKey)));
    }

    [Fact]
    public void Nobody_leaves_between_paying_and_the_thanks()
    {
        OpenMap();
        OpenCommonSale(71 * Hour);
        Tap("btn-buy");
        Until(() => Wallet.Balance == CoinsAfterPurchase);
        Stage.Run(0.3f);
        Stage.Service<InputService>().Back();
        Until(() => Top == ScreenNames.PurchaseSuccess);
        Assert.Equal(1, Settings.GetInt(CommonSale.CountKey));
    }

    [Fact]
    public void The_map_leads_to_it_for_three_days_of_28_and_up_to_six_purchases()
    {
        // The sale begins at six in the morning.
        var clock = (SteppedClock)Stage.DeviceClock;
        var minuteBefore = new DateTime(2027, 1, 1, 5, 59, 0, DateTimeKind.Utc);
        clock.Advance((minuteBefore - clock.UtcNow).TotalSeconds);
        OpenMap(level: 13);
        var button = MapController.Instance!.CommonSaleButton.Button!;
        Assert.False(button.ActiveSelf);

        clock.Advance(Hour);
        OpenMap(level: 13);
        Online.Switches.PurchaseEnds = PurchaseEnd.Bought;
        Stage.Run(3);
        button = MapController.Instance!.CommonSaleButton.Button!;
        Assert.Matches("^7[01]:", button.Require("txt-time").Require<TextView>().Text);

        // With the sixth purchase it is over for this player.
        Settings.SetInt(CommonSale.CountKey, 5);
        Tap("CommonSale-container");
        Until(() => Top == "CommonSaleShopScreen");
        Assert.True(button.ActiveSelf);
        Tap("btn-buy");
        Until(() => Top == ScreenNames.PurchaseSuccess);
        Assert.False(button.ActiveSelf);
    }

    /// <summary>The window comes a moment after the tap. Meanwhile the sale ends.</summary>
    [Theory]
    [InlineData("CommonSale-container", "CommonSale-container")]
    [InlineData("sale-container", "btn-sale")]
    public void A_sale_that_ends_between_the_tap_and_its_window_sells_nothing(string place, string button)
    {
        OpenMap();
        // The one-time offer counts whole seconds, so the test begins with a new one.
        Until(() => Clock.Utc.Millisecond < 30);
        Special.StartOffer(Special.PlayerGroup);
        CommonSaleClock.Instance.StartTimer(TimeSpan.FromSeconds(3));

        // The one-time offer lasts two days: it began that long ago, but for three seconds.
        UnixTime.Store("nonPayingOfferStartTime", UnixTime.Now - (2 * 24 * Hour) + 3);
        MapScreen.Instance!.Object.ShowPart("SafeArea/" + place, true);
        Stage.Run(2.8f);
        Assert.True(CommonSaleClock.Instance.RemainingTime > 0 && Special.IsRunning);

        Tap(button);
        Stage.Run(3);
        Assert.Equal(ScreenNames.Map, Top);
    }

    [Fact]
    public void What_lies_over_a_sale_stays_when_its_time_is_over_and_the_sale_does_not()
    {
        OpenMap();
        OpenCommonSale(10);
        ScreenStack.Instance.OpenScreen("Settings");
        PassTime(11);
        Assert.Equal("Settings", Top);

        // Not even a tap that is still on its way buys anything.
        var sale = ScreenStack.Instance.OpenScreens[^2]!;
        sale.Require<CommonSale>().OnBuyButtonPressed(sale.Require("Window/btn-buy").Require<Button>());
        ScreenStack.Instance.GoBack();
        Stage.Run(1);
        Assert.Equal((ScreenNames.Map, CoinsAtStart), (Top, Wallet.Balance));
    }

    /// <summary>
    /// Who has been short of something, comes back and is stuck gets an offer; its price depends on earlier purchases.
    /// </summary>
    /// <param name="purchases">How often the player has bought something.</param>
    /// <param name="wasShort">1 if they once had too few coins.</param>
    /// <param name="sessions">How often they have come back since.</param>
    /// <param name="tries">How often they have lost the newest level.</param>
    /// <param name="expected">For whom the offer runs.</param>
    [Theory]
    [InlineData(0, 1, 3, 3, OneTimeOfferGroup.NewPlayers)]
    [InlineData(0, 0, 3, 3, OneTimeOfferGroup.Nobody)]
    [InlineData(0, 1, 2, 3, OneTimeOfferGroup.Nobody)]
    [InlineData(0, 1, 3, 2, OneTimeOfferGroup.Nobody)]
    [InlineData(1, 1, 4, 3, OneTimeOfferGroup.Nobody)]
    [InlineData(1, 1, 5, 3, OneTimeOfferGroup.Payers)]
    [InlineData(2, 1, 9, 9, OneTimeOfferGroup.Nobody)]
    public void The_special_offer_begins(
        int purchases,
        int wasShort,
        int sessions,
        int tries,
        OneTimeOfferGroup expected
    )
    {
        const int level = 13;
        OpenMap(level);
        Settings.SetInt(ShopCounts.PurchasesKey, purchases);
        Settings.SetInt(OneTimeOfferTerms.ShortageKey, wasShort);
        Settings.SetInt(OneTimeOfferSessions.CountKey, sessions);
        LevelRecords.Find(level, eventName: "")!.LevelRetry = tries;
        Special.StartOrContinueOffer();
        Assert.Equal(expected, Special.RunningGroup);
    }

    /// <summary>
    /// The machine sleeps at night while the game is open. The game notices only that the device's clock has gone on.
    /// Whoever was away for half an hour has come back, and so has whoever starts the game again.
    /// </summary>
    [Fact]
    public void Each_night_brings_it_nearer_also_if_nobody_leaves_the_game()
    {
        OpenMap(level: 13);
        Settings.SetInt(OneTimeOfferTerms.ShortageKey, 1);
        Settings.SetInt(OneTimeOfferSessions.CountKey, 0);

        var clock = (SteppedClock)Stage.DeviceClock;
        foreach (var hours in new[] { 8, 9, 0.4, 7, 10 })
        {
            var morning = clock.UtcNow.AddHours(hours);
            clock.SetDevice(morning);
            Stage.SetFocus(false);
            Stage.PassRealTime(hours * Hour);
            clock.SetDevice(morning);
            Stage.SetFocus(true);
            Stage.Run(60);
        }

        Assert.Equal(4, Settings.GetInt(OneTimeOfferSessions.CountKey));
        StartAgain(() => clock.Advance(8 * Hour));
        Assert.Equal(5, Settings.GetInt(OneTimeOfferSessions.CountKey));
    }

    /// <summary>Opens the window of the one-time offer for a player with so many purchases.</summary>
    private void OpenSpecialOffer(int purchases)
    {
        OpenMap();
        Settings.SetInt(OneTimeOfferTerms.ShortageKey, 1);
        Settings.SetInt(ShopCounts.PurchasesKey, purchases);
        Special.StartOffer(Special.PlayerGroup);
        ScreenStack.Instance.OpenScreen("SuperSaleShopScreen");
        Stage.Run(1);
    }

    [Theory]
    [InlineData(0, "specialoffer02=$0.99", OneTimeOfferGroup.NewPlayers)]
    [InlineData(1, "specialoffer01=$2.99", OneTimeOfferGroup.Payers)]
    public void The_special_offer_is_bought_once_for_good(int purchases, string sold, OneTimeOfferGroup endedFor)
    {
        OpenSpecialOffer(purchases);
        Assert.Equal(sold, Sold);
        Tap("btn-buy");
        Until(() => Top == ScreenNames.PurchaseSuccess);
        Assert.Equal(CoinsAfterPurchase, Wallet.Balance);
        Assert.Equal(OneTimeOfferGroup.Nobody, Special.RunningGroup);
        Assert.Equal((int)endedFor, Settings.GetInt(EndedKey));

        Special.StartOffer(Special.PlayerGroup);
        Assert.Equal(OneTimeOfferGroup.Nobody, Special.RunningGroup);
    }

    [Theory]
    [InlineData(47 * Hour, true)]
    [InlineData((48 * Hour) + 1, false)]
    [InlineData(-10, false)]
    public void It_lasts_two_days_also_while_the_game_is_closed_and_not_with_a_clock_turned_back(
        double secondsAway,
        bool isRunning
    )
    {
        OpenSpecialOffer(purchases: 0);
        Stage.SetFocus(false);
        ((SteppedClock)Stage.DeviceClock).Advance(secondsAway);
        StartAgain();

        const OneTimeOfferGroup mine = OneTimeOfferGroup.NewPlayers,
            nobody = OneTimeOfferGroup.Nobody;
        Assert.Equal(isRunning ? mine : nobody, Special.RunningGroup);
        Assert.Equal((int)(isRunning ? nobody : mine), Settings.GetInt(EndedKey));
    }

    [Fact]
    public void Its_window_closes_when_a_personal_offer_begins()
    {
        OpenSpecialOffer(purchases: 0);
        OfferController.Instance.BeginOffer();
        Stage.Run(2);
        Assert.False(ScreenStack.Instance.IsScreenOpen("SuperSaleShopScreen"));
        Assert.Equal((int)OneTimeOfferGroup.Payers, Settings.GetInt(EndedKey));
    }

    /// <summary>In the developer panel.</summary>
    [Fact]
    public void Those_who_make_the_game_begin_and_end_all_of_them()
    {
        OpenMap();
        var panel = new SaleSection();
        foreach (var name in new[] { "The sale for everybody", "The special offer", "The spring sale" })
        {
            Press(name, "begin");
            Assert.Contains(" left", Press(name, "end").Text);
            Assert.Equal("begin", Line(name).Button);
        }

        foreach (var window in panel.Lines().Where(line => line.Button == "open").ToList())
        {
            window.Press!();
            Stage.Run(1);
            Assert.Equal(window.Text, Top);
            Assert.NotEmpty(Sold);
            ScreenStack.Instance.GoBack();
            Stage.Run(1);
        }

        DeveloperLine Line(string name) =>
            panel.Lines().First(line => line.Text.StartsWith(name, StringComparison.Ordinal));

        DeveloperLine Press(string name, string button)
        {
            var line = Line(name);
            Assert.Equal(button, line.Button);
            line.Press!();
            Stage.Run(0.5f);
            return line;
        }
    }

    // ---- The season and the calendar ----

    /// <summary>
    /// What the cloud has counted for the players whom a sale names so, such as "PurchasedUsersFromButton 1". Zeros are
    /// left out.
    /// </summary>
    private static string Counts(string condition)
    {
        var rows = Online.Current.Services.Tables.Scan("PL_ThemeSaleConditionsData").Result.Rows;
        var row = rows.FirstOrDefault(row => row["ConditionTitle"].Text == condition) ?? [];
        return string.Join(
            ", ",
            row.Where(one => one.Value is { IsNumber: true, Text: not "0" })
                .Select(one => $"{one.Key} {one.Value.Text}")
                .Order(StringComparer.Ordinal)
        );
    }

    /// <summary>What each sale of a season offers to somebody who has paid so much, and how that is counted.</summary>
    /// <param name="window">The sale.</param>
    /// <param name="paid">The highest price that the player has paid; 0 if they have bought nothing.</param>
    /// <param name="sold">Products and prices; a pattern where either of two products may come.</param>
    /// <param name="condition">The name under which the cloud counts such players; empty if it does not.</param>
    /// <param name="way">What has led the player to the sale, in the name of the count.</param>
    [Theory]
    [InlineData("ThemeSale_paying_nonpaying", 0, "salecoins=$1.99 salebundle=$1.99", "Non_Paying", "Button")]
    [InlineData(
        "ThemeSale_paying_nonpaying",
        4.99f,
        "payingsalecoins2=$9.99 payingsalebundle2=$9.99",
        "Paying_9_99",
        "Button"
    )]
    [InlineData(
        "ThemeSale_paying_nonpaying",
        99.99f,
        "payingsalecoins5=$79.99 payingsalebundle5=$79.99",
        "Paying_79_99",
        "Button"
    )]
    [InlineData("ThemeSale_nonPaying_1", 1.99f, "payingsale(coins|bundle)1=.4.99", "Paying_4_99", "Popup")]
    [InlineData("ThemeSale_nonPaying", 0, "specialthemenonpaying=$1.99", "", "")]
    [InlineData("ThemeSale_nonPaying_2", 0, "specialthemenonpaying=$1.99", "", "")]
    [InlineData("ThemeSale_paying", 0, "specialthemepaying=$9.99 specialthemebundle=$9.99", "", "")]
    public void The_sales_of_the_season(string window, float paid, string sold, string condition, string way)
    {
        OpenMap();
        Settings.SetFloat(PayingPlayers.HighestKey, paid);
        var usersBefore = Counts(condition);
        ScreenStack.Instance.OpenScreen(window);
        Stage.Run(1);

        if (sold.Contains('|'))
            Assert.Matches(sold, Sold);
        else
            Assert.Equal(sold, Sold);

        Tap("btn-buy");
        Until(() => Top == ScreenNames.PurchaseSuccess);
        Stage.Run(1);
        Assert.Equal(1, Settings.GetInt("ThemeSpecialSale_" + Seasons.Current));
        Assert.Equal(1, ShopCounts.Purchases);
        Assert.False(ScreenStack.Instance.IsScreenOpen(window));

        // The map can be used again, and has nothing more to tell.
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map && InputController.IsInputEnabled && MapQueue.Entries.Count == 0, 5);
        Assert.Equal(ScreenNames.Map, Top);
        Assert.True(InputController.IsInputEnabled);
        Assert.Empty(MapQueue.Entries);

        if (condition.Length == 0)
            return;
        Assert.NotEqual(usersBefore, Counts(condition));
        Assert.Contains($"PurchasedUsersFrom{way} 1", Counts(condition + "_2017"));
        Assert.Equal(1, Settings.GetInt(condition));
    }

    /// <summary>The highest price that the player has paid, and what the sale offers them.</summary>
    [Theory]
    [InlineData(0, "springbundle1=$4.99")]
    [InlineData(4.99f, "springbundle2=$9.99")]
    [InlineData(9.99f, "springbundle3=$19.99")]
    public void A_day_of_the_calendar_has_its_sale_until_its_end(float paid, string sold)
    {
        OpenMap();
        Settings.SetFloat(PayingPlayers.HighestKey, paid);

        // Before it begins, nothing opens.
        var sale = SingleDaySaleController.Instance;
        sale.ShowSale();
        Stage.Run(1);
        Assert.Equal(ScreenNames.Map, Top);

        sale.StartSale(SaleDay.Spring, TimeSpan.FromHours(49));
        sale.ShowSale();
        Stage.Run(1);
        Assert.Equal(sold, Sold);
        Assert.Equal("2 days", Window.Require("Window/time-left/txt-time").Require<TextView>().Text);
        PassTime(2 * Hour);
        Assert.StartsWith("46:59", Window.Require("Window/time-left/txt-time").Require<TextView>().Text);
        PassTime(47 * Hour);
        Assert.Equal(ScreenNames.Map, Top);
        Assert.False(sale.IsSaleAvailable);
    }

    [Fact]
    public void A_player_buys_five_times_in_the_sale_of_a_day()
    {
        OpenMap();
        var sale = SingleDaySaleController.Instance;
        sale.StartSale(SaleDay.Spring, TimeSpan.FromHours(5));
        for (var i = 0; i < SingleDaySaleController.MaxPurchases; i++)
        {
            sale.ShowSale();
            Until(() => Top == "Spring_SaleScreen");
            Tap("btn-buy");
            Until(() => Top == ScreenNames.PurchaseSuccess);
            Stage.Run(1);
            ScreenStack.Instance.GoBack();
            Stage.Run(1);
        }

        Assert.Equal(ScreenNames.Map, Top);
        Assert.Equal(5, ShopCounts.Purchases);
        Assert.False(sale.IsSaleAvailable);

        // It does not come back on the same day.
        sale.StartSale(SaleDay.Spring, TimeSpan.FromHours(5));
        Assert.False(sale.IsSaleAvailable);
    }
}
