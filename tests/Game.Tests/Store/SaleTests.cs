using Pelloria.Engine;
using Pelloria.Game.Tests.Level.Windows;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>Sales for everybody, and for players like this one.</summary>
public sealed class SaleTests : WindowPlayTest
{
    private const int Hour = 3600;

    private static InAppoffersManager Special => InAppoffersManager.Instance;

    private static string Sold => string.Join(' ', Window.GetAllBelow<StoreSKU>().Select(one => $"{one.sku.Split('.')[^1]}={one.Object.Require("label").Require<TextView>().Text}"));

    private void Open()
    {
        OpenMap(13);
        Online.Switches.PurchaseEnds = PurchaseEnd.Bought;
        Stage.Run(3);
    }

    private void OpenCommonSale(double seconds)
    {
        CommonSale_Timer.Instance.saleTime = seconds;
        CommonSale_Timer.Instance.StartCommonSaleTimer();
        EpisodeScreen.instance!.OnCommonSale();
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
        StackManager.instance.OnBackButtonPressed(true);
        Stage.Run(1);
        Assert.Equal(("CommonSaleShopScreen", 0, 20), (Top, Settings.GetInt("SalePurchaseCnt"), UserProfile.CurrencyBalance));
        Online.Switches.PurchaseEnds = PurchaseEnd.Bought;
        Tap("btn-buy");
        Until(() => Top == ScreenNames.PurchaseSuccess);
        Assert.Equal((1, 100, false), (Settings.GetInt("SalePurchaseCnt"), UserProfile.CurrencyBalance, StackManager.instance.isScreenAvailable("CommonSaleShopScreen")));
        Assert.Single(UserProfile.instance.xdoc_purchaseDetails!.Descendants("PurchasedProduct"));
    }

    [Fact]
    public void What_lies_over_a_sale_stays_when_its_time_is_over_and_the_sale_does_not()
    {
        Open();
        OpenCommonSale(10);
        StackManager.instance.SpawnUIScreen("Settings", false);
        PassTime(11);
        Assert.Equal("Settings", Top);
        var sale = StackManager.instance.GameWindowStack[^2]!;
        sale.Require<CommonSale>().OnBuyButtonPressed(sale.Require("Window/btn-buy").Require<Button>());
        StackManager.instance.OnBackButtonPressed(true);
        Stage.Run(1);
        Assert.Equal((ScreenNames.EpisodeScreen, 20), (Top, UserProfile.CurrencyBalance));
    }

    /// <summary>Who has been short of something, comes back and is stuck gets an offer; its price depends on earlier purchases.</summary>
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
        UserProfile.instance.GetLevelData(13, "")!.LevelRetry = tries;
        Special.CheckOffers();
        Assert.Equal(expected, Special.IsOfferActive());
    }

    private void Begin(int purchases)
    {
        Open();
        Settings.SetInt("NotEnoughConditionTriggerd", 1);
        Settings.SetInt("TotalInAppCount", purchases);
        Special.CheckForUserType();
        Special.StartOffer();
        EpisodeScreen.instance!.OnSale();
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
        Assert.Equal((100, 0, finished), (UserProfile.CurrencyBalance, Special.IsOfferActive(), Settings.GetInt("offerFinishedFor")));
        Special.StartOffer();
        Assert.Equal(0, Special.IsOfferActive());
    }

    [Theory]
    [InlineData(47 * Hour, 1)]
    [InlineData((48 * Hour) + 1, 0)]
    [InlineData(-10, 0)]
    public void It_lasts_two_days_also_while_the_game_is_closed_and_not_with_a_clock_turned_back(double away, int expected)
    {
        Begin(0);
        Stage.SetFocus(false);
        ((SteppedClock)Stage.DeviceClock).Advance(away);
        StartAgain();
        Assert.Equal((expected, 1 - expected), (Special.IsOfferActive(), Settings.GetInt("offerFinishedFor")));
    }

    [Fact]
    public void Its_window_closes_with_it()
    {
        Begin(0);
        OfferController.Instance.CallOfferStartedEvent();
        Stage.Run(2);
        Assert.Equal((false, 2), (StackManager.instance.isScreenAvailable("SuperSaleShopScreen"), Settings.GetInt("offerFinishedFor")));
    }
}
