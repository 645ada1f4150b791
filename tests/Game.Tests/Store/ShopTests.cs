/*
 * Plays the shop from the map: what its cards cost, what a purchase brings, and which window
 * follows when it closes. OpenShop taps the way in, and Choose calls the shop's handler for one
 * card. An offered starter pack opens its own window over the shop, so tests that need the shop
 * itself withdraw the pack first. The waits matter as much as the checks, since several tests act
 * in the short time between the payment and the thanks.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>The shop: what it offers, what it sells, and where it leads back to.</summary>
public sealed class ShopTests : SaleTest
{
    private void OpenShop()
    {
        Tap("btn-coins");
        Until(() => Top == "ShopScreen");
        Stage.Run(2);
    }

    /// <summary>Buys what is on a card of the shop.</summary>
    private void Choose(string card)
    {
        // The handler is called directly and not through a tap, so the wait for the end of a lock
        // on input has to be made here.
        Until(() => InputController.IsInputEnabled);
        Window
            .Require<ShopScreen>()
            .OnPurchaseButtonPressed(Window.Require($"Window/{card}/btn-buy").Require<Button>());
    }

    [Fact]
    public void Between_a_purchase_and_the_thanks_no_tap_acts()
    {
        OpenMap();
        OpenShop();
        Choose("shelf/Coin-1");
        Until(() => Wallet.Balance > CoinsAtStart);
        // Stops at the first moment at which taps act again. Were input freed too early, the shop
        // would still be on top in the next line.
        Until(() => InputController.IsInputEnabled);
        Assert.Equal("PurchaseSuccess", Top);
    }

    [Fact]
    public void Coins_are_bought_and_two_of_the_larger_packs_come_first_from_then_on()
    {
        OpenMap();
        StarterPackController.Instance.Withdraw();
        OpenShop();
        Assert.Equal(
            "removeads=$4.99 coins1=$1.99 coins2=$4.99 coins3=$9.99 coins4=$19.99 coins5=$49.99 coins6=$99.99",
            Sold
        );

        Choose("shelf/Coin-1");
        Until(() => Top == "PurchaseSuccess");
        Stage.Run(4);
        const int coinsOfCard = 80;
        // 20 coins and the 80 of the card make 100, which the purse in the window of thanks must
        // show as well.
        Assert.Equal(CoinsAtStart + coinsOfCard, Wallet.Balance);
        Assert.Equal("100", Window.Require("purse/value").Require<TextView>().Text);

        Tap("btn-ok");
        Until(() => Top == "ShopScreen");
        Tap("btn-close");
        Until(() => Top == "EpisodeScreen");
        // The new order is read in a shop that has been closed and opened again: coins5 and coins4
        // now stand before the smaller packs. Only the names are compared, as the prices are cut
        // off at the equals sign.
        OpenShop();
        Assert.Equal(
            "removeads coins5 coins4 coins2 coins1 coins3 coins6",
            string.Join(' ', Sold.Split(' ').Select(one => one.Split('=')[0]))
        );
    }

    [Fact]
    public void The_game_free_of_advertising_leaves_the_shop()
    {
        OpenMap();
        StarterPackController.Instance.Withdraw();
        OpenShop();
        Choose("Remove-ads");
        Until(() => Top == "RemoveAdsInfoPopup");
        // Kept because Window means whatever is on top, and the handler of this very window is
        // called again below.
        var offer = Window;
        Tap("btn-buy");
        // Waits for the ownership only, not for the thanks, to catch the window before it has
        // gone.
        Until(() => AdRemoval.IsOwned);

        // A second tap in the till meets it while it closes.
        InputController.Instance.EnableInput();
        offer.Require<AdRemovalWindow>().OnOkButtonPressed(offer.Require("Window/btn-buy").Require<Button>());
        Until(() => Top == "PurchaseSuccess");
        Assert.True(AdRemoval.IsOwned);
        // The coins that come with it are added once, although the button was pressed twice.
        Assert.Equal(CoinsAtStart + FirebaseController.Instance.Config.CoinsWithAdRemoval, Wallet.Balance);

        Tap("btn-ok");
        Until(() => Top == "ShopScreen");
        Assert.False(Window.Require("Window/Remove-ads").ActiveSelf);
    }

    /// <summary>Coins for the power lead back to its window, a box with powers to the map.</summary>
    [Theory]
    [InlineData("coins2", "PowerPurchase")]
    [InlineData("startupofferbundle1", "EpisodeScreen")]
    public void A_power_that_was_too_dear_is_offered_again_unless_a_box_brought_some(string product, string expected)
    {
        OpenMap();
        StarterPackController.Instance.Withdraw();
        // The player has too few coins for three colour bombs, which leads to the shop.
        PowerPurchase.Open(PowerIds.ColourBomb);
        Stage.Run(1);
        // Three bombs cost 35 coins and the player has 20, so this tap opens the shop instead of
        // buying.
        Tap("btn-buy");
        Until(() => Top == "ShopScreen");
        Stage.Run(1);

        // Bought by its id, without a card, so that both rows take the same path whatever the shop
        // shows.
        PurchaseManager.Instance.PurchaseProduct("com.talmesh.pelloria." + product);
        Until(() => Top == "PurchaseSuccess");
        Tap("btn-ok");
        Until(() => Top == "ShopScreen");
        Tap("btn-close");
        Stage.Run(3);
        Assert.Equal(expected, Top);

        if (expected != nameof(PowerPurchase))
            return;
        Tap("btn-buy");
        Until(() => Top == "EpisodeScreen");
        const int coinsOfPack = 80,
            priceOfPower = 35;
        // 20 + 80 - 35 leaves 65 coins.
        Assert.Equal(CoinsAtStart + coinsOfPack - priceOfPower, Wallet.Balance);
        Assert.Equal(3, OwnedPowers.CountOf(PowerIds.ColourBomb));
    }

    [Fact]
    public void A_newcomer_is_shown_the_starter_packs_in_turn_and_a_buyer_none()
    {
        OpenMap();
        var starter = StarterPackController.Instance;
        string[] packs = ["startupoffercoin1", "startupoffercoin2", "startupofferbundle1"];
        foreach (var pack in packs)
        {
            starter.StartOffer(session: 1);
            OpenShop();
            Until(() => Top == "StartupScreen");
            // The count starts at 1 with the first pack, hence the index plus one.
            Assert.Equal(Array.IndexOf(packs, pack) + 1, StarterPackRotation.ShowCount);
            Assert.Equal(pack, Window.Require("Window/btn-buy").Require<StoreSku>().Sku.Split('.')[^1]);
            // The last pack stays open, because it is the one bought after the loop.
            if (pack == packs[^1])
                break;

            Tap("btn-close");
            Until(() => Top == "ShopScreen");
            ScreenStack.Instance.RequestCloseTop();
            Stage.Run(1);
        }

        Tap("btn-buy");
        Until(() => Top == "PurchaseSuccess");
        const int coinsOfBox = 70;
        // 20 coins and the 70 in the box make 90.
        Assert.Equal(CoinsAtStart + coinsOfBox, Wallet.Balance);
        Assert.False(StarterPackController.IsAvailable);

        // The starter pack has closed itself, and only itself.
        Tap("btn-ok");
        Until(() => Top == "ShopScreen");
        // Asks for the offer to be worked out anew: a player who has bought must not get it back.
        starter.UpdateAvailability();
        Assert.False(StarterPackController.IsAvailable);
    }

    [Fact]
    public void A_pack_that_is_being_bought_is_not_covered_by_the_starter_pack()
    {
        OpenMap();
        StarterPackController.Instance.StartOffer(session: 1);
        ShopScreen.Open(ScreenNames.Map);
        // Just long enough for the shop to be there, but too short for the starter pack to have
        // come up over it.
        Stage.Run(0.1f);
        Choose("shelf/Coin-1");
        // Whatever first replaces the shop is checked, so a starter pack that slipped in before
        // the thanks would fail the test.
        Until(() => Top != "ShopScreen");
        Assert.Equal("PurchaseSuccess", Top);
    }

    /// <summary>
    /// It is offered from level 16 to 60, from 102 to 140 and so on. Who is still below level 16 in the fourth session
    /// gets it, too.
    /// </summary>
    [Theory]
    [InlineData(15, 1, false)]
    [InlineData(16, 1, true)]
    [InlineData(60, 1, true)]
    [InlineData(3, 4, true)]
    [InlineData(61, 10, false)]
    [InlineData(101, 10, false)]
    [InlineData(102, 1, true)]
    [InlineData(140, 1, true)]
    [InlineData(141, 1, false)]
    [InlineData(200, 1, true)]
    public void The_starter_pack_is_for_some_levels(int level, int session, bool isOffered) =>
        Assert.Equal(isOffered, StarterPackRules.IsOfferedAt(level, session));
}
