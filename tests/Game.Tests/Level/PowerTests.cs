/*
 * Checks the stock of powers against what the board, the buttons and the purse show. Play opens a
 * level and waits for the first move, Tap presses the button of a power, and Shown and Count read
 * the button's number and the pieces on the board. Screen, Board and GameProcess belong to the
 * running level, so Play must come first in each test.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>What the player pays for is seen on the board, and what was not used is not lost.</summary>
public sealed class PowerTests : StageTest
{
    private static GamePlayUI Screen => GamePlayUI.instance!;

    private static GamePlay Board => GamePlay.instance!;

    private static UserProfile Profile => UserProfile.instance;

    private void Play(int level, List<PowerDetails>? boosts = null, List<PowerDetails>? crown = null)
    {
        Online.Switches.NoClips = true;
        GameStart.OpenLevel(level.ToString(System.Globalization.CultureInfo.InvariantCulture));
        while (GamePlayUI.instance == null || GameProcess.instance == null) Stage.Step();
        // Added as soon as the level's process exists and before the stage runs on, because the
        // powers have to be known when the opening puts them on the board.
        GameProcess.instance.powerDetails.AddRange(boosts ?? []);
        GameProcess.instance.TrophyPowerDetails.AddRange(crown ?? []);
        Stage.Run(9);
        // The opening takes longer with more powers, so after the fixed run it waits up to 100
        // times 0.2 more for the touches.
        for (var wait = 0; wait < 100 && !Screen.TakesTouches; wait++) Stage.Run(0.2f);
    }

    private void Tap(int power)
    {
        Screen.OnPowerSelected(Screen.ButtonOf(power)!.Require<Button>());
        Stage.Run(0.7f);
    }

    private static string Shown(int power) => Screen.ButtonOf(power)!.Require("power-count-bg/count").Require<TextView>().Text;

    private static int Count(int kind) => Board._BlockList.SelectMany(row => row).Count(cell => GamePlay.HoldsKind(cell, kind));

    [Fact]
    public void A_power_leaves_the_stock_when_it_is_used_and_costs_no_move()
    {
        Play(10);
        var (stock, moves) = (Profile.GetPowerCount(PowerIds.Hammer), Screen.moveCount);
        Tap(PowerIds.Hammer);
        // An armed power is still in the stock; just the number on its button is already one
        // lower.
        Assert.Equal((PowerIds.Hammer, stock, $"{stock - 1}"), (GameProcess.instance!.ArmedPower, Profile.GetPowerCount(PowerIds.Hammer), Shown(PowerIds.Hammer)));
        Tap(PowerIds.Bomb);
        // Another power cannot take the place of the armed one. A second press on the same button
        // lays it down, and the number returns.
        Assert.Equal(PowerIds.Hammer, GameProcess.instance.ArmedPower);
        Tap(PowerIds.Hammer);
        Assert.Equal((0, $"{stock}", false), (GameProcess.instance.ArmedPower, Shown(PowerIds.Hammer), Screen.isPowerInUse));

        Tap(PowerIds.Hammer);
        GameProcess.instance.UseArmedPower(Board.GetNormalBlocks()[5]);
        // The use takes the hammer from the stock, not the press that armed it.
        Assert.Equal(stock - 1, Profile.GetPowerCount(PowerIds.Hammer));
        Stage.Run(8);
        Assert.Equal((moves, true, false), (Screen.moveCount, Screen.TakesTouches, Screen.isPowerInUse));
    }

    [Fact]
    public void With_none_left_a_power_is_sold_once_a_press()
    {
        Play(10);
        Profile.SetPowerCount(PowerIds.Hammer, 0, false);
        // Enough for more than one sale at 30 coins, so a second one cannot fail just for want of
        // money.
        UserProfile.AddCurrency(100, false, null, null);
        var coins = UserProfile.CurrencyBalance;
        Tap(PowerIds.Hammer);
        Stage.Run(1);
        Assert.Equal(PowerPurchase_Gameplay.ScreenName, StackManager.instance.PeekScreenName());
        var window = StackManager.instance.PeekScreen()!;
        var offer = window.Require<PowerPurchase_Gameplay>();
        var buy = offer.PowerContainer!.Require("layer-1/btn-buy").Require<Button>();
        offer.OnBuyButtonClick(buy);
        // The second press, with no time between, must change nothing: one sale gives 3 hammers
        // for 30 coins.
        offer.OnBuyButtonClick(buy);
        Assert.Equal((3, coins - 30), (Profile.GetPowerCount(PowerIds.Hammer), UserProfile.CurrencyBalance));
        Stage.Run(3);
        Assert.True(Screen.TakesTouches);
        Assert.Equal("3", Shown(PowerIds.Hammer));
    }

    [Fact]
    public void Boosts_and_a_crown_stand_on_the_board_before_the_first_move()
    {
        // The rainbow alone also carries a free one, so it should give two pieces and still take
        // just one from the stock.
        List<PowerDetails> boosts = [.. new[] { PowerIds.Rainbow, PowerIds.PlusThreeMoves, PowerIds.RocketPop, PowerIds.BombPlusStripe }
            .Select(id => new PowerDetails(id, 2, false, 0, true, id == PowerIds.Rainbow, id == PowerIds.Rainbow ? 1 : 0, false))];
        Play(10, boosts, [new((int)GameRewardType.Bomb, 0, false, 0, false, true, 1, false), new((int)GameRewardType.FiveMove, 0, false, 0, false, true, 1, false)]);
        // Two colour bombs come from the rainbow and its free one. One wrapper comes from the
        // crown and one from the boost that also brings the stripe.
        Assert.Equal((2, 2, 1), (Count(ObjectKind.ColourBomb), Count(ObjectKind.Wrapper), Count(ObjectKind.StripeUp)));
        // Includes three moves from the boost and five from the crown.
        Assert.Equal(38, Screen.moveCount);
        // Without a boss the rocket is kept.
        Assert.Equal([1, 1, 2, 1], boosts.Select(boost => Profile.GetPowerCount(boost.power_id)));
        // Marks that stayed set would carry a spent boost or free power over to a later level.
        Assert.DoesNotContain(boosts, boost => boost.isUsed || boost.isGetFreePower);
    }
}
