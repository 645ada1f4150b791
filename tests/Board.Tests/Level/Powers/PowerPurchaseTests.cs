/*
 * Plays a level, empties the stock of hammers and taps their button, which puts the purchase
 * window over the board. One test then buys in that window, the other loses the level beneath it
 * before closing it. Play must come first, as the tap needs the level's screen.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>A tap on a power of which none is left opens a window that sells three.</summary>
public sealed class PowerPurchaseTests : PowerTest
{
    [Fact]
    public void With_none_left_three_are_sold_and_a_double_press_buys_only_once()
    {
        Play(JellyLevel);
        OwnedPowers.SetCount(PowerIds.Hammer, 0);
        Wallet.Add(100);
        var coins = Wallet.Balance;
        Tap(PowerIds.Hammer);
        Stage.Run(1);
        Assert.Equal(LevelPowerPurchase.ScreenName, Top);
        var window = ScreenStack.Instance.PeekScreen()!;
        var offer = window.Require<LevelPowerPurchase>();
        Assert.Equal($"{coins}", Purse());
        var buy = offer.PowerContainer!.Require("layer-1/btn-buy").Require<Button>();
        offer.OnBuyButtonClick(buy);
        // No step runs between the presses, so the second meets the window before any time has
        // passed; paid twice, it would leave six hammers.
        offer.OnBuyButtonClick(buy);
        Assert.Equal(3, OwnedPowers.CountOf(PowerIds.Hammer));
        var coinsLeft = coins - Power.Of(PowerIds.Hammer)!.PriceOfThree;
        Assert.Equal(coinsLeft, Wallet.Balance);
        Assert.Equal($"{coinsLeft}", Purse());
        Stage.Run(3);
        Assert.True(Screen.AcceptsTouches);
        Assert.Equal("3", Shown(PowerIds.Hammer));

        string Purse() => window.Require("Purse/value").Require<TextView>().Text;
    }

    [Fact]
    public void A_level_that_ends_below_an_open_window_waits_with_its_result()
    {
        Play(JellyLevel);
        OwnedPowers.SetCount(PowerIds.Hammer, 0);
        Tap(PowerIds.Hammer);
        Stage.Run(1);
        Board.Outcome.Lose();
        Stage.Run(5);
        Assert.Equal(LevelPowerPurchase.ScreenName, Top);
        ScreenStack.Instance.PeekScreen()!.Require<LevelPowerPurchase>().OnClose();
        Stage.Run(8);
        Assert.StartsWith("Rescue", Top, StringComparison.Ordinal);
        // Top names just the uppermost screen, so a purchase window left beneath the rescue would
        // go unnoticed without this.
        Assert.DoesNotContain(ScreenStack.Instance.OpenScreens, window => window.Name == LevelPowerPurchase.ScreenName);
    }
}
