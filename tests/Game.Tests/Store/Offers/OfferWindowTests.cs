/*
 * Plays a personal offer through the screens a player sees: the announcement, the sale window, the
 * shop and the result of a lost level. Each test opens the map, has the cloud grant offer 11,
 * jumps ahead on the device clock and waits until a named screen is on top. It then taps, and
 * checks the wallet, the screens or the counters in the player's cloud row. The helpers at the end
 * build on each other: Announce leaves the announcement open, WaitForSale needs an offer already
 * granted, and OpenMapDuringOffer uses both and closes the two windows.
 */
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>
/// A personal offer is announced on the map. Some minutes later it is sold there, in the shop and after a lost level.
/// </summary>
public sealed class OfferWindowTests : WindowPlayTest
{
    private static OfferController Offer => OfferController.Instance;

    /// <summary>
    /// Reads the whole table, not one player's rows. Counts takes the single row of it, so it fails
    /// if the table holds none or a second one.
    /// </summary>
    private static IReadOnlyList<Row> Rows(string table) => Online.Current.Services.Tables.Scan(table).Result.Rows;

    /// <summary>The id of an offer with two products: a pack of coins, and a box with powers.</summary>
    private const int TwoProducts = 11;

    /// <summary>
    /// Balance before a purchase. Tests add the coins of the product to it, so a purchase that paid
    /// twice would show.
    /// </summary>
    private const int CoinsAtStart = 20;

    /// <summary>
    /// In seconds, the unit that DeviceClock.Advance is given.
    /// </summary>
    private const double Minute = 60,
        Hour = 60 * Minute,
        Day = 24 * Hour;

    private SteppedClock DeviceClock => (SteppedClock)Stage.DeviceClock;

    /// <summary>
    /// What the cloud has counted for this player, such as "PopupViewed 1, TotalSalePurchases 1". Zeros are left out.
    /// </summary>
    private static string Counts =>
        string.Join(
            ", ",
            Rows("PL_DynamicOffersIndividualsData")
                .Single()
                .Where(one =>
                    one.Value is { IsNumber: true, Text: not "0" }
                    && !one.Key.StartsWith("Offer", StringComparison.Ordinal)
                )
                .Select(one => $"{one.Key} {one.Value.Text}")
                .Order(StringComparer.Ordinal)
        );

    [Fact]
    public void It_is_announced_then_opens_by_itself_and_can_be_bought()
    {
        Announce();
        // Announce lets the stage run on after the window has opened, so the countdown from six
        // minutes may already have lost a second.
        Assert.Matches("05:59|06:00", Text("Window/time-left/txt-time"));

        WaitForSale();
        // Nothing is tapped here: the sale window has to come up by itself.
        Until(() => Top == "OfferScreen");
        Stage.Run(1);

        // The product is read from the button, because the offer has two. The expected coins and
        // the name of the counter below follow from it.
        var product = ProductCatalogue.Find(Window.Require("Window/btn-buy").Require<StoreSku>().Sku)!;
        Assert.Equal("$14.99", Text("Window/btn-buy/label"));
        Assert.Equal("-50%", Text("Window/discount/text"));
        Assert.Contains(product.Sku, Offer.Goods.Skus);

        // Who cancels can still buy.
        Online.Switches.ForcedPurchaseResult = PurchaseResult.Cancelled;
        Tap("btn-buy");
        // A cancelled purchase brings up a popup over the offer. It has to be closed before the
        // button can be tapped again.
        Until(() => Top == "CommonPopup");
        Stage.Run(1);
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);

        Online.Switches.ForcedPurchaseResult = PurchaseResult.Bought;
        Tap("btn-buy");
        Until(() => Top == "PurchaseSuccess");
        Stage.Run(1);
        Assert.Equal(CoinsAtStart + product.Coins, Wallet.Balance);
        Assert.Equal(1, Offer.PurchaseCount);
        Assert.False(ScreenStack.Instance.IsScreenOpen("OfferScreen"));
        // The counter is named after the kind of product, for example CoinsPurchasedFromPopup. The
        // cancelled attempt adds nothing, so the total stays 1.
        var kind = product.IsBundle ? "Bundles" : "Coins";
        Assert.Equal($"{kind}PurchasedFromPopup 1, PopupViewed 1, TotalSalePurchases 1", Counts);
    }

    [Fact]
    public void What_waited_too_long_is_not_shown_any_more()
    {
        OpenMap(level: 12);
        Stage.Run(3);
        // The map cannot open the offer's windows while the settings are open: they wait.
        ScreenStack.Instance.OpenScreen("Settings");
        CloudOffer.Grant(TwoProducts);
        Until(() => MapQueue.Entries.Count > 0);
        WaitForSale();
        // The announcement had been waiting in the queue. Once the sale begins, only the sale
        // window may wait there, or the player would be told of a countdown that has ended.
        Assert.Equal(["OfferScreen"], MapQueue.Entries.Select(one => one.Name));

        OfferPhases.EndPhase();
        Assert.Empty(MapQueue.Entries);
    }

    [Fact]
    public void Nobody_buys_it_after_its_end()
    {
        Announce();
        WaitForSale();
        Until(() => Top == "OfferScreen");
        Stage.Run(1);

        ScreenStack.Instance.OpenScreen("Settings");
        // A whole day outlasts the sale, however much of it has already run.
        DeviceClock.Advance(Day);
        Until(() => !Offer.IsOfferOnSale);
        Stage.Run(2);
        // The end of the offer must not disturb the screen that covers its window.
        Assert.Equal("Settings", Top);

        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
        // The offer window lay below the settings. Had it stayed open, it would be on top now
        // instead of the map.
        Assert.Equal(ScreenNames.Map, Top);
    }

    [Fact]
    public void What_begins_during_a_level_is_told_after_it()
    {
        OpenMap(level: 12);
        Stage.Run(3);
        StartLevel();
        // Granted in the middle of a level, so the announcement has to wait until the player has
        // left the result of the level.
        CloudOffer.Grant(TwoProducts);

        Lose();
        Tap("btn-close");
        Until(() => Top == "LevelFail");
        Tap("btn-close");
        Until(() => Top == "PreviousOfferScreen");
        Stage.Run(1);
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
        Assert.NotEmpty(Text("SafeArea/offer-container/btn-offer/txt-sale"));

        // Most evenings it begins to be sold during one of the next levels.
        StartLevel();
        // One minute more than the countdown of six, so the sale begins while the level is being
        // played.
        DeviceClock.Advance(7 * Minute);
        Stage.Run(2);
        Assert.Equal((ScreenNames.Level, true), (Top, Offer.IsOfferOnSale));
        Win(stars: 2, score: 100);
        ScreenStack.Instance.RequestCloseTop();
        Until(() => Top == "OfferScreen");
    }

    [Fact]
    public void The_shop_has_it_and_closes_with_it()
    {
        OpenMapDuringOffer();
        ShopScreen.Open(ScreenNames.Map);
        Stage.Run(1);
        var shop = Window;
        // An offer with two products uses a panel for each of them, and the panel for a single
        // product stays hidden.
        Assert.False(shop.Require("Window/Content-Single").ActiveSelf);
        Assert.True(shop.Require("Window/Content-Bundle").ActiveSelf);
        Assert.True(shop.Require("Window/Content-Coin").ActiveSelf);

        Online.Switches.ForcedPurchaseResult = PurchaseResult.Bought;
        // This purchase is the last one that the player may make.
        Offer.SetPurchaseCount(OfferController.MaxOfferPurchaseCount - 1);
        // The handler is given the button of the coin panel, which makes this a purchase of the
        // coins and not of the box.
        shop.Require<OfferShopScreen>()
            .OnPurchaseButtonPressed(shop.Require("Window/Content-Coin/btn-buy").Require<Button>());
        Until(() => Top == ScreenNames.PurchaseSuccess);
        Stage.Run(1);
        const int coinsOfPack = 510;
        Assert.Equal(CoinsAtStart + coinsOfPack, Wallet.Balance);
        Assert.False(Offer.IsOfferOnSale);
        // The variable still holds its reference. Only the object's own == operator tells that it
        // has been destroyed, which Assert.Null would not notice.
        Assert.True(shop == null);
        // The total is 1 although the purchase count was raised before: SetPurchaseCount does not
        // touch the counter in the cloud.
        Assert.Equal("CoinsPurchasedFromShop 1, PopupViewed 1, ShopVisit 1, TotalSalePurchases 1", Counts);

        ScreenStack.Instance.RequestCloseTop();
        Until(() => Top == ScreenNames.Map);
        ShopScreen.Open(ScreenNames.Map);
        // The limit is reached, so the shop opens without the offer's component.
        Assert.Null(Window.Get<OfferShopScreen>());
    }

    [Fact]
    public void It_stands_below_the_result_of_a_lost_level_until_it_is_over()
    {
        OpenMapDuringOffer();
        StartLevel();
        Lose();
        Tap("btn-close");
        Until(() => Top == "LevelFail");
        Stage.Run(1);

        var strip = Window.Require<LevelFail>().OfferWindow!;
        var friends = Window.Require("friends");
        Assert.False(friends.ActiveSelf);

        Online.Switches.ForcedPurchaseResult = PurchaseResult.Bought;
        Tap("btn-buy");
        Until(() => Top == "PurchaseSuccess");
        Stage.Run(1);
        // The pattern leaves the start open, since the counter begins with the kind of product
        // that was bought.
        Assert.Matches("PurchasedFromLFBanner 1, PopupViewed 1, TotalSalePurchases 1$", Counts);
        // One purchase is below the limit, so the strip stays in place. Only the end of the phase
        // below removes it and brings the friends back.
        Assert.NotNull(strip.Parent);

        OfferPhases.EndPhase();
        Stage.Run(0.1f);
        Assert.True(strip == null);
        Assert.True(friends.ActiveSelf);
    }

    [Fact]
    public void Friends_lend_it_their_place_on_a_lost_level_only_while_it_lasts()
    {
        OpenMapDuringOffer();
        // The first round is played during the sale. The day that passes at its end puts the
        // second round after it.
        foreach (var isOffered in new[] { true, false })
        {
            StartLevel();
            Screen.Loss.GiveUp(0);
            Until(() => Top == "LevelFail");
            Stage.Run(0.5f);
            Assert.Equal(!isOffered, Window.Require("friends").ActiveSelf);

            Tap("btn-close");
            Until(() => Top == "EpisodeScreen");
            ToMap();
            DeviceClock.Advance(Day);
            Stage.Run(2);
            ToMap();
        }
    }

    private static string Text(string path) => Window.Require(path).Require<TextView>().Text;

    /// <summary>The offer is given, and its announcement is open.</summary>
    private void Announce()
    {
        OpenMap(level: 12);
        Stage.Run(3);
        CloudOffer.Grant(TwoProducts);
        Until(() => Top == "PreviousOfferScreen");
        Stage.Run(1);
    }

    /// <summary>The sale begins six minutes after the announcement, and lasts a day. Two hours later it runs.</summary>
    private void WaitForSale()
    {
        DeviceClock.Advance(2 * Hour);
        // Moving the clock does not change the phase by itself: the stage has to run until the
        // controller has noticed.
        Until(() => Offer.IsOfferOnSale);
    }

    /// <summary>The offer can be bought, its window has been closed, and the player stands on the map.</summary>
    private void OpenMapDuringOffer()
    {
        Announce();
        ScreenStack.Instance.RequestCloseTop();
        WaitForSale();
        // The sale window opens by itself on the map. It is awaited and closed here, or it would
        // cover the map later in the test.
        Until(() => Top == "OfferScreen");
        Stage.Run(1);
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
    }
}
