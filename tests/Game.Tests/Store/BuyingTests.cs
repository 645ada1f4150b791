using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>However a purchase ends, the player has what was paid for, once.</summary>
public sealed class BuyingTests : BuyingTest
{
    [Fact]
    public void What_is_paid_arrives_with_its_record_and_the_store_is_told()
    {
        OpenMap();
        var bombs = OwnedPowers.CountOf(PowerIds.Bomb);

        Buy(Box, PurchaseResult.Bought);
        Assert.Equal(["startupofferbundle1 True"], Ended);
        Assert.Equal((CoinsAtStart + BoxCoins, 1, "startupofferbundle1"), Owned);
        Assert.Equal(bombs + 2, OwnedPowers.CountOf(PowerIds.Bomb));
        Assert.Equal("PurchaseSuccess", Top);
        Assert.Empty(OpenOrders);
        Assert.Single(Online.Current.History, line =>
            line.StartsWith("tell PL_PurchaseDetails: Done", StringComparison.Ordinal)
        );

        StartAgain();
        Stage.Run(3);
        Assert.Equal((CoinsAtStart + BoxCoins, 1, "startupofferbundle1"), Owned);
    }

    [Theory]
    [InlineData(PurchaseResult.Cancelled)]
    [InlineData(PurchaseResult.Owned)]
    public void What_is_not_paid_changes_nothing(PurchaseResult end)
    {
        OpenMap();
        Buy(SmallPack, end);
        Assert.Equal(["coins1 False"], Ended);
        Assert.Equal((CoinsAtStart, 0, ""), Owned);
        Assert.True(InputController.IsInputEnabled);
    }

    [Fact]
    public void What_the_store_does_not_sell_ends_in_a_consolation()
    {
        OpenMap();
        PurchaseManager.Instance.PurchaseProduct("com.talmesh.pelloria.hat");
        // A synchronisation that ends meanwhile gives nothing back.
        ProfileSync.Begin();

        Stage.Run(14);
        Assert.False(InputController.IsInputEnabled);
        Stage.Run(3);
        Assert.Equal(("InAppFailVideo", true), (Top, InputController.IsInputEnabled));
        Assert.Equal((CoinsAtStart, 0, ""), Owned);
    }

    /// <summary>
    /// The game starts without a network, so the store could not be asked for its products. The player buys in a sale
    /// when the network is back.
    /// </summary>
    /// <param name="delay">Seconds until the store answers.</param>
    /// <param name="fault">"fail 9 silent products": the next nine questions for products are never answered.</param>
    /// <param name="hasOpenOrder">The same product was ordered in an earlier run, and is not paid yet.</param>
    /// <param name="timeout">Seconds in which the player must know how it ended.</param>
    /// <param name="coins">What the player has in the end.</param>
    [Theory]
    [InlineData(0, "", false, 5, CoinsAtStart + BigPackCoins)]
    [InlineData(4, "", false, 9, CoinsAtStart + BigPackCoins)]
    [InlineData(0, "fail 9 silent products", false, 17, CoinsAtStart)]
    [InlineData(0, "", true, 5, CoinsAtStart + BigPackCoins)]
    public void Who_buys_in_a_sale_when_the_network_has_come_gets_it_once_or_is_told_soon(
        double delay,
        string fault,
        bool hasOpenOrder,
        float timeout,
        int coins
    )
    {
        OpenMap();
        if (hasOpenOrder)
            Buy(OneTimeOfferManager.NonPayerSku, PurchaseResult.Later);

        // The next start has no network.
        Restart();
        Online.Switches.IsOffline = true;
        Online.Switches.ForcedPurchaseResult = PurchaseResult.Bought;
        GameStart.Open();
        Until(() => UserProfile.Instance != null);
        Stage.Run(10);
        ToMap();

        // The network is back, and the sale begins.
        Online.Switches.IsOffline = false;
        Stage.Run(1);
        CommonSaleClock.Instance.StartTimer(TimeSpan.FromHours(1));
        MapController.Instance!.CommonSaleButton.OpenSale();
        Stage.Run(1);

        // An impatient player presses the button twice.
        Online.Switches.Delay = delay;
        Online.Switches.Read(fault);
        Tap("btn-buy");
        Stage.Run(0.6f);
        new SimplePlayer(Stage, Stage.Random).Press("btn-buy");

        var lastWindow = coins > CoinsAtStart ? "PurchaseSuccess" : nameof(InAppFailVideo);
        Until(() => Top == lastWindow, timeout);
        Assert.Equal((lastWindow, coins), (Top, Wallet.Balance));

        // Nothing comes twice, and nothing stays open.
        Stage.Run(20);
        Assert.Equal(coins, Wallet.Balance);
        Assert.True(InputController.IsInputEnabled);
        Assert.Empty(OpenOrders);
    }

    [Fact]
    public void What_is_paid_later_arrives_with_the_next_start_all_of_it_and_once()
    {
        OpenMap();
        Buy(SmallPack, PurchaseResult.Later);
        Buy(BigPack, PurchaseResult.Later);
        Buy(SmallPack, PurchaseResult.Bought);
        Assert.Equal((CoinsAtStart + SmallPackCoins, 1, "coins1"), Owned);

        Ended.Clear();
        for (var start = 0; start < 2; start++)
        {
            StartAgain();
            Stage.Run(4);
            Assert.Equal((CoinsAtStart + 2 * SmallPackCoins + BigPackCoins, 3, "coins1 coins1 coins2"), Owned);
            Assert.Empty(OpenOrders);
        }

        // Nobody in this run has asked for them.
        Assert.Empty(Ended);
        Assert.DoesNotContain("PurchaseSuccess", ScreenStack.Instance.OpenScreens.Select(window => window.Name));
    }

    [Fact]
    public void Who_restores_purchases_waits_for_the_store()
    {
        OpenMap();
        Online.Switches.Delay = 3;
        PurchaseRestoring.Start();
        Stage.Run(2);
        Assert.False(InputController.IsInputEnabled);
        Stage.Run(2);
        Assert.True(InputController.IsInputEnabled);
    }

    [Fact]
    public void A_game_free_of_advertising_is_so_at_once_and_stays_so()
    {
        OpenMap();
        BannerAdController.ExpectBanner();
        Assert.True(MapScreen.Instance!.Object.Require<OtherGamesOnMap>().Container!.ActiveSelf);
        Buy(AdRemoval.Sku, PurchaseResult.Bought);
        Assert.False(MapScreen.Instance.Object.Require<OtherGamesOnMap>().Container!.ActiveSelf);
        Assert.Equal((true, false), (AdRemoval.IsOwned, BannerAdController.IsBannerExpected));
        Assert.Equal((CoinsAtStart + AdRemovalCoins, 1, "removeads"), Owned);

        // The device forgets it, and the player buys it again. The store knows that it is owned: that is no failure.
        Settings.SetInt("removeAds", 0);
        Ended.Clear();
        Buy(AdRemoval.Sku, PurchaseResult.Bought, wait: 0.5f);
        Assert.True(AdRemoval.IsOwned);
        Assert.Equal("CommonPopup", Top);
        Assert.Empty(Ended);

        // The device forgets it, and the game starts again.
        Settings.SetInt("removeAds", 0);
        StartAgain();
        Stage.Run(4);
        Assert.True(AdRemoval.IsOwned);
        Assert.Equal(CoinsAtStart + AdRemovalCoins, Wallet.Balance);
        Assert.False(MapScreen.Instance!.Object.Require<OtherGamesOnMap>().Container!.ActiveSelf);
    }
}
