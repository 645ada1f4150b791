using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>The shop, as a player comes to it, and back to where they were.</summary>
public sealed class ShopTests : WindowPlayTest
{
    private static string Prices =>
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

    private void OpenShop()
    {
        Tap("btn-coins");
        Until(() => Top == "ShopScreen");
        Stage.Run(2);
    }

    private void Choose(string card)
    {
        Until(() => InputController.IsInputEnabled);
        Window
            .Require<ShopScreen>()
            .OnPurchaseButtonPressed(Window.Require($"Window/{card}/btn-buy").Require<Button>());
    }

    [Fact]
    public void Coins_are_bought_and_the_larger_packs_come_first_from_then_on()
    {
        Open();
        StarterPackController.Instance.Withdraw();
        OpenShop();
        Assert.Equal(
            "removeads=$4.99 coins1=$1.99 coins2=$4.99 coins3=$9.99 coins4=$19.99 coins5=$49.99 coins6=$99.99",
            Prices
        );
        Choose("shelf/Coin-1");
        Until(() => Top == "PurchaseSuccess");
        Stage.Run(4);
        Assert.Equal((100, "100"), (UserProfile.CoinBalance, Window.Require("purse/value").Require<TextView>().Text));
        Tap("btn-ok");
        Until(() => Top == "ShopScreen");
        Tap("btn-close");
        Until(() => Top == "EpisodeScreen");
        OpenShop();
        Assert.Equal(
            "removeads coins5 coins4 coins2 coins1 coins3 coins6",
            string.Join(' ', Prices.Split(' ').Select(one => one.Split('=')[0]))
        );
    }

    [Fact]
    public void The_game_free_of_advertising_leaves_the_shop()
    {
        Open();
        StarterPackController.Instance.Withdraw();
        OpenShop();
        Choose("Remove-ads");
        Until(() => Top == "RemoveAdsInfoPopup");
        var offer = Window;
        Tap("btn-buy");
        Until(() => AdRemoval.IsOwned);
        // A second tap in the till meets it while it closes.
        InputController.Instance.EnableInput();
        offer.Require<AdRemovalWindow>().OnOkButtonPressed(offer.Require("Window/btn-buy").Require<Button>());
        Until(() => Top == "PurchaseSuccess");
        Assert.True(AdRemoval.IsOwned);
        Assert.Equal(45, UserProfile.CoinBalance);
        Tap("btn-ok");
        Until(() => Top == "ShopScreen");
        Assert.False(Window.Require("Window/Remove-ads").ActiveSelf);
    }

    [Theory]
    [InlineData("coins2", "PowerPurchase")]
    [InlineData("startupofferbundle1", "EpisodeScreen")]
    public void A_power_that_was_too_dear_is_offered_again_unless_a_box_brought_some(string product, string expected)
    {
        Open();
        StarterPackController.Instance.Withdraw();
        PowerPurchase.Open(PowerIds.ColourBomb);
        Stage.Run(1);
        Tap("btn-buy");
        Until(() => Top == "ShopScreen");
        Stage.Run(1);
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
        Assert.Equal((65, 3), (UserProfile.CoinBalance, UserProfile.Instance.GetPowerCount(PowerIds.ColourBomb)));
    }

    [Fact]
    public void A_newcomer_is_shown_the_starter_packs_in_turn_and_a_buyer_none()
    {
        Open();
        var starter = StarterPackController.Instance;
        foreach (
            var (count, expected) in new[]
            {
                (1, "startupoffercoin1"),
                (2, "startupoffercoin2"),
                (3, "startupofferbundle1"),
            }
        )
        {
            starter.Begin(session: 1);
            OpenShop();
            Until(() => Top == "StartupScreen");
            Assert.Equal(
                (count, expected),
                (
                    StarterPackController.GetShowCount(),
                    Window.Require("Window/btn-buy").Require<StoreSku>().Sku.Split('.')[^1]
                )
            );
            if (count == 3)
                break;
            Tap("btn-close");
            Until(() => Top == "ShopScreen");
            ScreenStack.Instance.GoBack();
            Stage.Run(1);
        }

        Tap("btn-buy");
        Until(() => Top == "PurchaseSuccess");
        Assert.Equal((90, false), (UserProfile.CoinBalance, starter.IsAvailable));
        Tap("btn-ok");
        // The starter pack has closed itself, and only itself.
        Until(() => Top == "ShopScreen");
        starter.UpdateAvailability();
        Assert.False(starter.IsAvailable);
    }

    [Fact]
    public void A_pack_that_is_being_bought_is_not_covered_by_the_starter_pack()
    {
        Open();
        StarterPackController.Instance.Begin(session: 1);
        ShopScreen.Open(ScreenNames.Map);
        Stage.Run(0.1f);
        Choose("shelf/Coin-1");
        Until(() => Top != "ShopScreen");
        Assert.Equal("PurchaseSuccess", Top);
    }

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
    public void The_starter_pack_is_for_some_levels(int level, int session, bool isMade) =>
        Assert.Equal(isMade, StarterPackController.IsOfferedAt(level, session));
}
