using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>Sales for everybody, and for players like this one.</summary>
public sealed class SaleTests : WindowPlayTest
{
    private const int Hour = 3600;

    private static OneTimeOfferManager Special => OneTimeOfferManager.Instance;

    private static string Sold =>
        string.Join(
            ' ',
            Window
                .GetAllBelow<StoreSku>()
                .Select(one => $"{one.Sku.Split('.')[^1]}={one.Object.Require("label").Require<TextView>().Text}")
        );

    private void Open()
    {
        OpenMap(13);
        Online.Switches.PurchaseEnds = PurchaseEnd.Bought;
        Stage.Run(3);
    }

    private void OpenCommonSale(double seconds)
    {
        CommonSaleClock.Instance.StartTimer(TimeSpan.FromSeconds(seconds));
        MapScreen.Instance!.OnCommonSale();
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
        Open();
        OpenCommonSale(71 * Hour);
        Assert.Equal("specialoffer02=$0.99", Sold);
        Online.Switches.PurchaseEnds = PurchaseEnd.Cancelled;
        Tap("btn-buy");
        Until(() => Top == "CommonPopup");
        Stage.Run(1);
        ScreenStack.Instance.GoBack();
        Stage.Run(1);
        Assert.Equal(
            ("CommonSaleShopScreen", 0, 20),
            (Top, Settings.GetInt("SalePurchaseCnt"), UserProfile.CoinBalance)
        );
        Online.Switches.PurchaseEnds = PurchaseEnd.Bought;
        Tap("btn-buy");
        Until(() => Top == ScreenNames.PurchaseSuccess);
        Assert.Equal(
            (1, 100, false),
            (
                Settings.GetInt("SalePurchaseCnt"),
                UserProfile.CoinBalance,
                ScreenStack.Instance.IsScreenOpen("CommonSaleShopScreen")
            )
        );
        Assert.Single(UserProfile.Instance.PurchaseDocument!.Descendants("PurchasedProduct"));
    }

    [Fact]
    public void A_second_tap_does_not_buy_again()
    {
        Open();
        OpenCommonSale(71 * Hour);
        Tap("btn-buy");
        Until(() => UserProfile.CoinBalance == 100);
        Tap("btn-buy");
        Stage.Run(5);
        Assert.Equal((100, 1), (UserProfile.CoinBalance, Settings.GetInt("SalePurchaseCnt")));
    }

    [Fact]
    public void Nobody_leaves_between_paying_and_the_thanks()
    {
        Open();
        OpenCommonSale(71 * Hour);
        Tap("btn-buy");
        Until(() => UserProfile.CoinBalance == 100);
        Stage.Run(0.3f);
        Stage.Service<InputService>().Back();
        Until(() => Top == ScreenNames.PurchaseSuccess);
        Assert.Equal(1, Settings.GetInt("SalePurchaseCnt"));
    }

    [Fact]
    public void The_map_leads_to_it_for_three_days_of_28_and_up_to_six_purchases()
    {
        var clock = (SteppedClock)Stage.DeviceClock;
        clock.Advance((new DateTime(2027, 1, 1, 5, 59, 0, DateTimeKind.Utc) - clock.UtcNow).TotalSeconds);
        OpenMap(13);
        var button = MapController.Instance!.CommonSaleButton!;
        Assert.False(button.ActiveSelf);
        clock.Advance(Hour);
        OpenMap(13);
        Online.Switches.PurchaseEnds = PurchaseEnd.Bought;
        Stage.Run(3);
        button = MapController.Instance!.CommonSaleButton!;
        Assert.Matches("^7[01]:", button.Require("txt-time").Require<TextView>().Text);
        Settings.SetInt(CommonSale.CountKey, 5);
        Tap("CommonSale-container");
        Until(() => Top == "CommonSaleShopScreen");
        Assert.True(button.ActiveSelf);
        Tap("btn-buy");
        Until(() => Top == ScreenNames.PurchaseSuccess);
        Assert.False(button.ActiveSelf);
    }

    /// <summary>The window comes a moment after the tap.</summary>
    [Theory]
    [InlineData("CommonSale-container", "CommonSale-container")]
    [InlineData("sale-container", "btn-sale")]
    public void A_sale_that_ends_between_the_tap_and_its_window_sells_nothing(string place, string button)
    {
        Open();
        // The special offer counts whole seconds.
        Until(() => Clock.Utc.Millisecond < 30);
        Special.ChooseGroup();
        Special.StartOffer();
        CommonSaleClock.Instance.StartTimer(TimeSpan.FromSeconds(3));
        // As if it had begun two days ago, but for three seconds.
        UnixTime.Store("nonPayingOfferStartTime", UnixTime.Now - (2 * 24 * 3600) + 3);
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
        Open();
        OpenCommonSale(10);
        ScreenStack.Instance.OpenScreen("Settings");
        PassTime(11);
        Assert.Equal("Settings", Top);
        var sale = ScreenStack.Instance.OpenScreens[^2]!;
        sale.Require<CommonSale>().OnBuyButtonPressed(sale.Require("Window/btn-buy").Require<Button>());
        ScreenStack.Instance.GoBack();
        Stage.Run(1);
        Assert.Equal((ScreenNames.Map, 20), (Top, UserProfile.CoinBalance));
    }

    /// <summary>
    /// Who has been short of something, comes back and is stuck gets an offer; its price depends on earlier purchases.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 3, 3, 1)]
    [InlineData(0, 0, 3, 3, 0)]
    [InlineData(0, 1, 2, 3, 0)]
    [InlineData(0, 1, 3, 2, 0)]
    [InlineData(1, 1, 4, 3, 0)]
    [InlineData(1, 1, 5, 3, 2)]
    [InlineData(2, 1, 9, 9, 0)]
    public void The_special_offer_begins(int purchases, int wasShort, int sessions, int tries, int expected)
    {
        OpenMap(13);
        Settings.SetInt("TotalInAppCount", purchases);
        Settings.SetInt("NotEnoughConditionTriggerd", wasShort);
        Settings.SetInt("sessionCountForInappOffer", sessions);
        UserProfile.Instance.GetLevelRecord(13, "")!.LevelRetry = tries;
        Special.StartOrContinueOffer();
        Assert.Equal(expected, (int)Special.RunningGroup);
    }

    /// <summary>
    /// The machine sleeps with the game in front: it hears of that only as the device's clock has gone on.
    /// </summary>
    [Fact]
    public void Each_night_brings_it_nearer_also_if_nobody_leaves_the_game()
    {
        OpenMap(13);
        Settings.SetInt("NotEnoughConditionTriggerd", 1);
        Settings.SetInt("sessionCountForInappOffer", 0);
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

        Assert.Equal(4, Settings.GetInt("sessionCountForInappOffer"));
        StartAgain(() => clock.Advance(8 * Hour));
        Assert.Equal(5, Settings.GetInt("sessionCountForInappOffer"));
    }

    private void Begin(int purchases)
    {
        Open();
        Settings.SetInt("NotEnoughConditionTriggerd", 1);
        Settings.SetInt("TotalInAppCount", purchases);
        Special.ChooseGroup();
        Special.StartOffer();
        MapScreen.Instance!.OnSale();
        Stage.Run(1);
    }

    [Theory]
    [InlineData(0, "specialoffer02=$0.99", 1)]
    [InlineData(1, "specialoffer01=$2.99", 2)]
    public void The_special_offer_is_bought_once_for_good(int purchases, string sold, int finished)
    {
        Begin(purchases);
        Assert.Equal(sold, Sold);
        Tap("btn-buy");
        Until(() => Top == ScreenNames.PurchaseSuccess);
        Assert.Equal(
            (100, 0, finished),
            (UserProfile.CoinBalance, (int)Special.RunningGroup, Settings.GetInt("offerFinishedFor"))
        );
        Special.StartOffer();
        Assert.Equal(0, (int)Special.RunningGroup);
    }

    [Theory]
    [InlineData(47 * Hour, 1)]
    [InlineData((48 * Hour) + 1, 0)]
    [InlineData(-10, 0)]
    public void It_lasts_two_days_also_while_the_game_is_closed_and_not_with_a_clock_turned_back(
        double away,
        int expected
    )
    {
        Begin(0);
        Stage.SetFocus(false);
        ((SteppedClock)Stage.DeviceClock).Advance(away);
        StartAgain();
        Assert.Equal((expected, 1 - expected), ((int)Special.RunningGroup, Settings.GetInt("offerFinishedFor")));
    }

    [Fact]
    public void Its_window_closes_with_it()
    {
        Begin(0);
        OfferController.Instance.BeginOffer();
        Stage.Run(2);
        Assert.Equal(
            (false, 2),
            (ScreenStack.Instance.IsScreenOpen("SuperSaleShopScreen"), Settings.GetInt("offerFinishedFor"))
        );
    }

    [Fact]
    public void Those_who_make_the_game_begin_and_end_all_of_them()
    {
        Open();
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

    private static string Counts(string condition) =>
        string.Join(
            ", ",
            (
                Online
                    .Current.Services.Tables.Scan("PL_ThemeSaleConditionsData")
                    .Result.Rows.FirstOrDefault(row => row["ConditionTitle"].Text == condition)
                ?? []
            )
                .Where(one => one.Value is { IsNumber: true, Text: not "0" })
                .Select(one => $"{one.Key} {one.Value.Text}")
                .Order(StringComparer.Ordinal)
        );

    /// <summary>What somebody is offered who has paid so much, and how that is counted.</summary>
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
        Open();
        Settings.SetFloat(PayingPlayers.HighestKey, paid);
        var before = (Counts(condition), Counts(condition + "_2017"));
        ScreenStack.Instance.OpenScreen(window);
        Stage.Run(1);
        if (sold.Contains('|'))
            Assert.Matches(sold, Sold);
        else
            Assert.Equal(sold, Sold);
        Tap("btn-buy");
        Until(() => Top == ScreenNames.PurchaseSuccess);
        Stage.Run(1);
        Assert.Equal(
            (1, 1, false),
            (
                Settings.GetInt("ThemeSpecialSale_" + UserProfile.CurrentSeason),
                UserProfile.GetPurchaseCount(),
                ScreenStack.Instance.IsScreenOpen(window)
            )
        );
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map && InputController.IsInputEnabled && MapController.Entries.Count == 0, 5);
        Assert.Equal((ScreenNames.Map, true, 0), (Top, InputController.IsInputEnabled, MapController.Entries.Count));
        if (condition.Length == 0)
            return;
        Assert.NotEqual(before.Item1, Counts(condition));
        Assert.Contains($"PurchasedUsersFrom{way} 1", Counts(condition + "_2017"));
        Assert.Equal(1, Settings.GetInt(condition));
    }

    [Theory]
    [InlineData(0, "springbundle1=$4.99")]
    [InlineData(4.99f, "springbundle2=$9.99")]
    [InlineData(9.99f, "springbundle3=$19.99")]
    public void A_day_of_the_calendar_has_its_sale_until_its_end(float paid, string sold)
    {
        Open();
        Settings.SetFloat(PayingPlayers.HighestKey, paid);
        var sale = SingleDaySaleController.Instance;
        sale.ShowSale();
        Stage.Run(1);
        Assert.Equal(ScreenNames.Map, Top);
        sale.StartSale(SaleDay.Spring, TimeSpan.FromHours(49));
        sale.ShowSale();
        Stage.Run(1);
        Assert.Equal((sold, "2 days"), (Sold, Window.Require("Window/time-left/txt-time").Require<TextView>().Text));
        PassTime(2 * Hour);
        Assert.StartsWith("46:59", Window.Require("Window/time-left/txt-time").Require<TextView>().Text);
        PassTime(47 * Hour);
        Assert.Equal((ScreenNames.Map, false), (Top, sale.IsSaleAvailable));
    }

    [Fact]
    public void A_player_buys_five_times_in_it()
    {
        Open();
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

        Assert.Equal((ScreenNames.Map, 5, false), (Top, UserProfile.GetPurchaseCount(), sale.IsSaleAvailable));
        sale.StartSale(SaleDay.Spring, TimeSpan.FromHours(5));
        Assert.False(sale.IsSaleAvailable);
    }
}
