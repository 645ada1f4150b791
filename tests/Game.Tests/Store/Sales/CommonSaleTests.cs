/*
 * Plays the sale for everybody through its windows: buying, cancelling, tapping twice, paying
 * late, and the sale ending under or before its window. Each test opens the map before it touches
 * the sale, since MapController holds the button that leads there. CommonSaleClock keeps the
 * remaining time; Stage.Run plays the game on, while PassTime first jumps ahead in real time. What
 * has happened is read from the screen on top, the wallet and the purchase count in the settings.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>The sale for everybody: three days of every four weeks, and a few purchases.</summary>
public sealed class CommonSaleTests : SaleTest
{
    [Fact]
    public void The_sale_for_all_sells_once_and_counts_it()
    {
        OpenMap();
        // 71 hours are far more than the test plays, so the sale cannot end in the middle of it.
        OpenCommonSale(71 * Hour);
        Assert.Equal("specialoffer02=$0.99", Sold);

        // Who cancels can still buy.
        Online.Switches.ForcedPurchaseResult = PurchaseResult.Cancelled;
        Tap("btn-buy");
        Until(() => Top == "CommonPopup");
        Stage.Run(1);
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
        Assert.Equal("CommonSaleShopScreen", Top);
        // The cancelled purchase has left both the count at 0 and the 20 coins as they were.
        Assert.Equal((0, CoinsAtStart), (Settings.GetInt(CommonSale.CountKey), Wallet.Balance));

        Online.Switches.ForcedPurchaseResult = PurchaseResult.Bought;
        Tap("btn-buy");
        Until(() => Top == ScreenNames.PurchaseSuccess);
        Assert.Equal((1, CoinsAfterPurchase), (Settings.GetInt(CommonSale.CountKey), Wallet.Balance));
        Assert.False(ScreenStack.Instance.IsScreenOpen("CommonSaleShopScreen"));
        // Two taps on the button, but one record: the cancelled try is not written to the file of
        // purchases.
        Assert.Single(UserProfile.Instance.Purchases.File.Document!.Descendants("PurchasedProduct"));
    }

    [Fact]
    public void A_second_tap_does_not_buy_again()
    {
        OpenMap();
        OpenCommonSale(71 * Hour);
        Tap("btn-buy");
        // Waits for the coins and not for the thanks, so that the second tap falls into the gap
        // between the two.
        Until(() => Wallet.Balance == CoinsAfterPurchase);
        Tap("btn-buy");
        Stage.Run(5);
        Assert.Equal((CoinsAfterPurchase, 1), (Wallet.Balance, Settings.GetInt(CommonSale.CountKey)));
    }

    [Fact]
    public void Who_takes_their_time_at_the_till_still_buys_in_the_sale()
    {
        OpenMap();
        // OpenMap forces every purchase to succeed, so this must come after it. Without a forced
        // result the store's window stays open until the test pays in it.
        Online.Switches.ForcedPurchaseResult = null;
        OpenCommonSale(20);
        Tap("btn-buy");
        Until(() => ServiceWindow.Newest != null);
        // The sale had 20 seconds, so it is long over when the player pays a minute later.
        PassTime(60);
        ((LocalStoreWindow)ServiceWindow.Newest!).OnPay();
        Until(() => Top == ScreenNames.PurchaseSuccess);
        Assert.Equal(1, Settings.GetInt(CommonSale.CountKey));
    }

    [Fact]
    public void Nobody_leaves_between_paying_and_the_thanks()
    {
        OpenMap();
        OpenCommonSale(71 * Hour);
        Tap("btn-buy");
        Until(() => Wallet.Balance == CoinsAfterPurchase);
        Stage.Run(0.3f);
        // The coins are there but the thanks are not yet: going back now must not keep them from
        // coming.
        Stage.Service<InputService>().Back();
        Until(() => Top == ScreenNames.PurchaseSuccess);
        Assert.Equal(1, Settings.GetInt(CommonSale.CountKey));
    }

    [Fact]
    public void The_map_leads_to_it_for_three_days_of_28_and_a_few_purchases()
    {
        // The sale begins at six in the morning.
        var clock = (SteppedClock)Stage.DeviceClock;
        var minuteBefore = new DateTime(2027, 1, 1, 5, 59, 0, DateTimeKind.Utc);
        clock.Advance((minuteBefore - clock.UtcNow).TotalSeconds);
        OpenMap(level: 13);
        var button = MapController.Instance!.CommonSaleButton.Button!;
        Assert.False(button.ActiveSelf);

        // From 5:59 to 6:59: 59 minutes of the sale are gone, and a little over 71 hours are left.
        clock.Advance(Hour);
        OpenMap(level: 13);
        // Needed here because only OpenMap without a level sets the result of purchases.
        Online.Switches.ForcedPurchaseResult = PurchaseResult.Bought;
        Stage.Run(3);
        button = MapController.Instance!.CommonSaleButton.Button!;
        // Of 72 hours nearly one has passed.
        Assert.StartsWith("71:", button.Require("txt-time").Require<TextView>().Text);

        // With the last of these purchases it is over for this player.
        Settings.SetInt(CommonSale.CountKey, CommonSaleButton.MaxPurchases - 1);
        Tap("CommonSale-container");
        Until(() => Top == "CommonSaleShopScreen");
        // One purchase is still left, so the button stays until that one is made.
        Assert.True(button.ActiveSelf);
        Tap("btn-buy");
        Until(() => Top == ScreenNames.PurchaseSuccess);
        Assert.False(button.ActiveSelf);
    }

    [Fact]
    public void What_lies_over_a_sale_stays_when_its_time_is_over_and_the_sale_does_not()
    {
        OpenMap();
        OpenCommonSale(10);
        ScreenStack.Instance.OpenScreen("Settings");
        // The sale had ten seconds and has already played one, so this goes well past its end.
        PassTime(11);
        Assert.Equal("Settings", Top);

        // Not even a tap that is still on its way buys anything.
        var sale = ScreenStack.Instance.OpenScreens[^2]!;
        sale.Require<CommonSale>().OnBuyButtonPressed(sale.Require("Window/btn-buy").Require<Button>());
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
        // With the settings closed the map is on top and not the sale, which has gone from beneath
        // them.
        Assert.Equal((ScreenNames.Map, CoinsAtStart), (Top, Wallet.Balance));
    }

    /// <summary>The window comes a moment after the tap. Meanwhile the sale ends.</summary>
    [Theory]
    [InlineData("CommonSale-container", "CommonSale-container")]
    [InlineData("sale-container", "btn-sale")]
    public void A_sale_that_ends_between_the_tap_and_its_window_sells_nothing(string place, string button)
    {
        OpenMap();
        // The one-time offer counts whole seconds, so the test begins with a new one.
        Until(() => Clock.UtcNow.Millisecond < 30);
        var oneTimeOffer = OneTimeOfferManager.Instance;
        oneTimeOffer.StartOffer(oneTimeOffer.PlayerGroup);
        CommonSaleClock.Instance.StartTimer(TimeSpan.FromSeconds(3));

        // The one-time offer ends in three seconds, too.
        UnixTime.Store("nonPayingOfferStartTime", UnixTime.Now - (OneTimeOfferRecord.Hours * (long)Hour) + 3);
        MapScreen.Instance!.Object.ShowPart("SafeArea/" + place, true);
        Stage.Run(2.8f);
        // Some 0.2 seconds are left. If either sale were over already, the tap would prove nothing
        // about the gap before the window.
        Assert.True(CommonSaleClock.Instance.RemainingTime > 0 && oneTimeOffer.IsRunning);

        Tap(button);
        Stage.Run(3);
        Assert.Equal(ScreenNames.Map, Top);
    }

    /// <summary>
    /// Needs an open map. The timer starts before the window opens, and about one second of it is
    /// used up on return.
    /// </summary>
    private void OpenCommonSale(double seconds)
    {
        CommonSaleClock.Instance.StartTimer(TimeSpan.FromSeconds(seconds));
        MapController.Instance!.CommonSaleButton.OpenSale();
        Stage.Run(1);
    }

    [Fact]
    public void Its_end_closes_its_window()
    {
        OpenMap(level: 12);
        Stage.Run(3);
        var button = MapController.Instance!.CommonSaleButton.Button!;
        // Shown by hand, so that its vanishing at the end of the sale can be seen.
        button.SetActive(true);
        ScreenStack.Instance.OpenScreen("CommonSaleShopScreen");
        CommonSaleClock.Instance.StartTimer(TimeSpan.FromSeconds(3));
        Stage.Run(2.5f);
        Assert.Equal(("CommonSaleShopScreen", true), (Top, button.ActiveSelf));
        // Four seconds have now been played of a sale of three.
        Stage.Run(1.5f);
        Assert.Equal((ScreenNames.Map, false), (Top, button.ActiveSelf));
    }
}
