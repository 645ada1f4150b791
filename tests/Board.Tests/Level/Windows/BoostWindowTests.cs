/*
 * Checks what the window before a level does to coins, owned boosts and locks, and which boosts it
 * hands to the level. A typical test opens the map with a known number of coins, opens the window,
 * taps the button of a power and compares PurseNow, which holds coins and boosts together, with
 * the expected purse. Other tests prepare settings, owned powers or the level document first,
 * because the window takes them up when it opens. Time passes only through helpers such as
 * Stage.Run and Until, so the pauses between a tap and its check matter.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>
/// The window that opens before a level. The player can buy boosts there, which go into the level.
/// </summary>
public sealed class BoostWindowTests : WindowPlayTest
{
    /// <summary>Buttons of boosts. Each has the id of its power.</summary>
    private const string ColourBomb = "power-7",
        PlusThreeMoves = "power-8",
        BombPlusStripe = "power-10";

    /// <summary>In coins.</summary>
    private const int ColourBombPrice = 12,
        PlusThreeMovesPrice = 8,
        RocketPopPrice = 10,
        BombPlusStripePrice = 10;

    [Fact]
    public void A_boost_is_bought_by_a_tap_and_given_back_by_the_next()
    {
        // The coins are exactly the price, so the purchase leaves 12 - 12 = 0 and giving the boost
        // back restores 12.
        OpenMap(12, coins: ColourBombPrice);
        OpenLevelWindow();
        Assert.Equal($"{ColourBombPrice} {PlusThreeMovesPrice} {RocketPopPrice} {BombPlusStripePrice}", BoostPrices);
        Tap(ColourBomb);
        Stage.Run(1);
        Assert.Equal(new Purse(Coins: 0, ColourBombs: 1), PurseNow);
        Assert.True(
            Window.Find("SafeArea/BoostScreen-Content/MainContent/power-panel/" + ColourBomb + "/checkmark")!.ActiveSelf
        );
        Tap(ColourBomb);
        Stage.Run(1);
        Assert.Equal(new Purse(Coins: ColourBombPrice), PurseNow);
        // A boost that is given back leaves no trace in the totals: its coins count neither as
        // spent nor as newly purchased.
        Assert.Equal(0, CoinTotal.Purchased.Count);
        Assert.Equal(0, CoinTotal.Spent.Count);

        // The first one leaves two coins, which are too few for the second: the shop opens.
        Tap(BombPlusStripe);
        Tap(PlusThreeMoves);
        Stage.Run(1);
        Assert.Equal(ScreenNames.ShopScreen, Top);
        // The shop remembers the screen it was opened from, joined with the id of the power that
        // was too expensive.
        Assert.Equal(
            $"{ScreenNames.BoostScreen}{PowerIds.PlusThreeMoves}",
            ScreenStack.Instance.PeekScreen()!.Require<ShopScreen>().OpenedFrom
        );
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
        Assert.Equal(ScreenNames.BoostScreen, Top);
        // Leaving the shop without buying keeps the first boost and the 12 - 10 = 2 coins.
        Assert.Equal(new Purse(Coins: 2, BombsPlusStripes: 1), PurseNow);
        // After a restart both numbers can only come from storage, so the purchase must have been
        // saved while the window was still open.
        StartAgain();
        Assert.Equal(2, Wallet.Balance);
        Assert.Equal(1, OwnedPowers.CountOf(PowerIds.BombPlusStripe));
    }

    /// <param name="bundle">The end of the product's name.</param>
    /// <param name="coins">What the bundle brings.</param>
    /// <param name="colourBombs">The same.</param>
    [Theory]
    [InlineData("salebundle", 25, 0)]
    [InlineData("startupofferbundle1", 70, 1)]
    public void After_a_purchase_in_the_shop_a_boost_can_still_be_given_back(string bundle, int coins, int colourBombs)
    {
        OpenMap(12, coins: ColourBombPrice);
        OpenLevelWindow();
        Tap(ColourBomb);
        Stage.Run(1);

        var product = ProductCatalogue.Find("com.talmesh.pelloria." + bundle)!;
        // The product is delivered directly, without the shop's buttons, while the window still
        // holds a boost that could be given back.
        ProductDelivery.Deliver(new BoughtProduct(product, "order", IsAwaited: false));
        Tap(ColourBomb);
        Stage.Run(1);
        // The price comes back on top of the bundle. With startupofferbundle1 the coins go 12, 0,
        // 70, 82, and the bombs go 1, 2, 1, so the one from the bundle stays.
        Assert.Equal((ColourBombPrice + coins, colourBombs), (PurseNow.Coins, PurseNow.ColourBombs));
    }

    /// <summary>
    /// The makers can let boosts stay chosen. By then the purchase is final. Whoever takes over the device has chosen
    /// none.
    /// </summary>
    [Fact]
    public void A_boost_that_stays_chosen_for_the_next_level_is_kept()
    {
        OpenMap(12, coins: ColourBombPrice);
        // This setting makes the choice outlast the window; it has to be in place before the
        // window opens.
        Settings.SetInt(BoostChoices.CarryKey, 1);
        OpenLevelWindow();
        Tap(ColourBomb);
        Stage.Run(1);
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);

        OpenLevelWindow();
        Assert.True(Boosts.OfferedBoosts.Single(boost => boost.IsSelected).PowerId == PowerIds.ColourBomb);
        Tap(ColourBomb);
        Stage.Run(1);
        // The tap only takes the choice away. In the visit in which it was bought, the same tap
        // would have returned the 12 coins.
        Assert.Equal(new Purse(Coins: 0, ColourBombs: 1), PurseNow);

        // Chosen once more from the bomb already owned, since no coins are left, so that the
        // handover has a choice to clear.
        Tap(ColourBomb);
        Stage.Run(1);
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
        DeviceHandover.Begin(hasReturned: true);
        OpenLevelWindow();
        Assert.DoesNotContain(Boosts.OfferedBoosts, boost => boost.IsSelected);
    }

    [Fact]
    public void A_double_click_on_the_map_only_opens_the_window_and_the_price_belongs_to_its_boost()
    {
        OpenMap(12);
        var player = new SimplePlayer(Stage, Stage.Random);
        Until(() => InputController.IsInputEnabled);
        // The level is selected directly on the map, and 0.1 seconds later the window exists but
        // does not take input yet.
        MapScreen.Instance!.LevelOpener.SelectLevel(12);
        Stage.Run(0.1f);
        var price = Window.Require(
            "SafeArea/BoostScreen-Content/MainContent/power-panel/" + PlusThreeMoves + "/add-button"
        );
        // The part that hangs out of the button.
        void TapPrice() => player.Tap(price.ToWorld(new(30, -20, 0)));
        for (var i = 0; i < 2; i++)
        {
            TapPrice();
            Stage.Run(0.1f);
        }

        // OpenMap is called without a number of coins here, and this is what the player then has.
        const int coins = 20;
        Assert.Equal(coins, Wallet.Balance);
        Until(() => InputController.IsInputEnabled);
        // The same spot as before, now with input enabled, buys the boost: 20 - 8 = 12 coins are
        // left.
        TapPrice();
        Stage.Run(1);
        Assert.Equal(new Purse(Coins: coins - PlusThreeMovesPrice, PlusThreeMoves: 1), PurseNow);
    }

    [Fact]
    public void Chosen_boosts_go_into_the_level_with_their_records()
    {
        OpenMap(12);
        // With two in stock the tap chooses one without a purchase.
        OwnedPowers.SetCount(PowerIds.PlusThreeMoves, 2);
        OpenLevelWindow();
        Tap(PlusThreeMoves);
        Stage.Run(1);
        var chosen = Boosts.OfferedBoosts.Single(power => power.IsSelected);
        Tap("btn-play");
        Until(() => LevelController.Instance != null);
        // Assert.Same compares references, so the level must hold the very record that the window
        // marked, and a copy with equal values would fail.
        Assert.Same(chosen, LevelController.Instance!.OfferedBoosts.Single(power => power.IsSelected));
        Stage.Run(0.1f);
        Assert.Equal(LifeController.MaxLivesCount - 1, Lives.LivesCount);
    }

    [Theory]
    [InlineData(6, true)]
    [InlineData(7, false)]
    public void Boosts_open_with_level_7(int level, bool isLocked)
    {
        OpenMap(level);
        OpenLevelWindow();
        Assert.All(Boosts.OfferedBoosts, power => Assert.Equal(isLocked, power.IsLocked));
        Assert.Equal(!isLocked, Boosts.IsHelpShown);
        if (isLocked)
            return;
        // A click closes the explanation. The first one comes too early: it was meant for the button below.
        new SimplePlayer(Stage, Stage.Random).Press("btn-play");
        Assert.True(Boosts.IsHelpShown);
        Tap("btn-play");
        Assert.False(Boosts.IsHelpShown);
        Assert.Equal(ScreenNames.BoostScreen, Top);
        Tap(PlusThreeMoves);
        Assert.True(Boosts.OfferedBoosts.Single(power => power.PowerId == PowerIds.PlusThreeMoves).IsSelected);
    }

    /// <summary>If the level began, nobody would have read what boosts are for.</summary>
    [Fact]
    public void After_level_6_the_play_button_waits_for_the_words_about_boosts()
    {
        OpenMap(7);
        // The window is opened by the map's own queue, as news, and not by the helper that the
        // other tests use.
        MapQueue.Enqueue(MapNews.LevelWindow);
        Until(() => Top == ScreenNames.BoostScreen);
        var player = new SimplePlayer(Stage, Stage.Random);
        // Presses go on until the explanation appears, at most 60 times so that the loop ends. Had
        // one of them started the level, the check of the top screen would fail.
        for (var presses = 0; presses < 60 && !Boosts.IsHelpShown; presses++)
            player.Press("btn-play");
        Stage.Run(1);
        Assert.Equal(ScreenNames.BoostScreen, Top);
        Assert.True(Boosts.IsHelpShown);
    }

    /// <summary>After a login on a new device, only the boosts that the player holds are open at first.</summary>
    [Fact]
    public void One_open_boost_does_not_keep_the_others_shut()
    {
        OpenMap(12);
        // The range covers the powers 7 to 10. Only number 8 is stored as open, and at level 12
        // opening the window has to unlock the other three.
        foreach (var power in Enumerable.Range(7, 4))
            Settings.SetInt(PowerStatus.Key(power), power == PowerIds.PlusThreeMoves ? 1 : 0);
        OpenLevelWindow();
        Assert.All(Boosts.OfferedBoosts, power => Assert.False(power.IsLocked));
    }

    [Fact]
    public void Words_about_boosts_that_were_still_fading_come_back_whole()
    {
        OpenMap(7);
        OpenLevelWindow();
        // This starts the fading of the words, and the window is closed 0.1 seconds later, in the
        // middle of it.
        Boosts.OnDarknessPressed();
        Stage.Run(0.1f);
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(2);
        OpenLevelWindow();
        Stage.Run(1);
        var darkness = Boosts.PowerContainer!.Require("blackbg");
        var words = darkness.Require<GroupAlpha>();
        Assert.True(Boosts.IsHelpShown);
        Assert.True(darkness.ActiveInTree);
        // Values left over from the broken-off fading would show pale words or let touches
        // through, so opening has to restore both.
        Assert.Equal(1, words.Alpha);
        Assert.True(words.TakesTouches);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Against_the_boss_a_rocket_takes_the_place_of_the_colour_bomb(bool isBoss)
    {
        OpenMap(12);
        // The last of the eleven goals is to beat the boss.
        const string otherGoals = "False,False,True,False,False,False,False,False,False,False";
        // The three goals in the document become eleven: ten fixed ones, of which the third stays
        // true, and the boss as the last.
        LevelSource.OverrideDocument = ("test", SmallLevel.Replace("False,False,True", $"{otherGoals},{isBoss}"));
        OpenLevelWindow();
        // Both powers are among the offered boosts, but only one has a button. The id follows the
        // six characters of the prefix, so power-10 gives 10, and the order has to match as well.
        Assert.Equal(
            Boosts
                .OfferedBoosts.Select(boost => boost.PowerId)
                .Except([isBoss ? PowerIds.ColourBomb : PowerIds.RocketPop]),
            Window
                .GetAllInChildren<Button>()
                .Where(button => button.Object.Name.StartsWith("power-", StringComparison.Ordinal))
                .Select(button => int.Parse(button.Object.Name[6..]))
        );
        Assert.Equal(isBoss, Boosts.IsBossLevel);
    }
}
