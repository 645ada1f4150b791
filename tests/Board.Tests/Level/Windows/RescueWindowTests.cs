/*
 * Plays a level until it is lost and checks the offer that then opens: what it charges, what it
 * gives, and where its buttons lead. Each test opens the map, starts a level and calls Lose(), in
 * that order, then reads the window through Offer and Price. Taps only begin something, so time
 * has to be moved on with Stage.Run, Stage.Step or Until before the result can be checked. Results
 * are read from the wallet, the moves on the level's screen, the stored settings and the stack of
 * open screens.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>The offer to play on when a level is lost: moves for coins, and a turn of a wheel.</summary>
public sealed class RescueWindowTests : WindowPlayTest
{
    /// <summary>Of the first rescue in a level.</summary>
    private const int FirstPrice = RescuePrice.FirstPrice;

    /// <summary>
    /// Looked up on each read and not kept, since a test may leave the offer and come back to it.
    /// </summary>
    private static RescueScreen Offer => Window.Require<RescueScreen>();

    private static string Price => Offer.Block!.Price.Text;

    [Fact]
    public void Each_rescue_of_a_level_costs_more_up_to_a_highest_price()
    {
        // With a first price of 10, a step of 5 and a highest price of 20, say, the loop adds 10
        // and 15, and the list ends as 10, 15, 20, 20. The second 20 shows that the price has
        // stopped rising.
        List<int> expected = [];
        for (var price = FirstPrice; price < RescuePrice.HighestPrice; price += RescuePrice.Step)
            expected.Add(price);
        expected.AddRange([RescuePrice.HighestPrice, RescuePrice.HighestPrice]);
        const int coinsLeft = 7;
        var coins = expected.Sum() + coinsLeft;
        OpenMap(12, coins);
        StartLevel();
        List<string> prices = [];
        for (var i = 0; i < expected.Count; i++)
        {
            Lose();
            // The price has to be read before the tap, because the offer is gone once the level is
            // on top again.
            prices.Add(Price);
            Tap("btn-playon");
            Until(() => Top == ScreenNames.Level);
            Stage.Run(2);
        }

        Assert.Equal(expected.Select(price => $"{price}"), prices);
        Assert.Equal(expected.Count, Settings.GetInt("TotalRescueCount"));
        Assert.Equal(expected.Count, Record.Rescues);
        // The coins left prove that the prices shown were the prices paid. Only one life is
        // missing, however often the level was lost.
        Assert.Equal(new Purse(Coins: coinsLeft, Lives: LifeController.MaxLivesCount - 1), PurseNow);
    }

    [Fact]
    public void Coins_are_taken_only_with_the_moves_they_buy()
    {
        OpenMap(12, coins: FirstPrice);
        StartLevel();
        var moves = Screen.MovesLeft;
        Lose();
        Tap("btn-playon");
        for (var i = 0; i < 60; i++)
        {
            Stage.Step();
            // Both sides change in the same frame or not at all. The checks after the loop make
            // sure that the change did come within these 60 steps.
            Assert.Equal(Wallet.Balance == FirstPrice, Screen.MovesLeft == moves);
        }

        Assert.Equal(0, Wallet.Balance);
        Assert.Equal(moves + RescueMoves.ForCoins, Screen.MovesLeft);
        Assert.Equal(ScreenNames.Level, Top);
    }

    /// <summary>The coins are due half a second after the tap. The window is still fading then.</summary>
    [Fact]
    public void An_offer_that_closes_right_after_the_tap_takes_no_coins()
    {
        OpenMap(12, coins: FirstPrice);
        StartLevel();
        Lose();
        Tap("btn-playon");
        // This stops a tenth of a second before the coins are due, so the payment is still pending
        // when the window closes.
        Stage.Run(0.4f);
        ScreenStack.Instance.Close(Window);
        Until(() => Top == ScreenNames.LevelFail);
        Assert.Equal(FirstPrice, Wallet.Balance);
    }

    [Fact]
    public void With_too_few_coins_the_shop_opens_and_leads_back_to_the_offer()
    {
        OpenMap(12, coins: FirstPrice - 1);
        StartLevel();
        var moves = Screen.MovesLeft;
        Lose();
        Tap("btn-playon");
        Stage.Run(1);
        Assert.Equal((FirstPrice - 1, moves), (Wallet.Balance, Screen.MovesLeft));
        Assert.Equal(ScreenNames.ShopScreen, Top);
        Assert.Equal(ScreenNames.RescueScreen, ScreenStack.Instance.PeekScreen()!.Require<ShopScreen>().OpenedFrom);

        // One coin was missing, so five more leave four after the purchase.
        Wallet.Add(5);
        ScreenStack.Instance.RequestCloseTop();
        Until(() => Top.StartsWith(ScreenNames.RescueScreen, StringComparison.Ordinal), 5);
        Stage.Run(2);
        // The whole stack is compared: the shop must be gone, and the offer must be there only
        // once.
        Assert.Equal(
            [ScreenNames.Map, ScreenNames.BoostScreen, ScreenNames.Level, ScreenNames.RescueScreen],
            ScreenStack.Instance.OpenScreens.Select(screen => screen.Name)
        );
        // The attempt that failed for lack of coins does not count as a rescue, so the price has
        // not risen.
        Assert.Equal($"{FirstPrice}", Price);
        Tap("btn-playon");
        Until(() => Top == ScreenNames.Level, 5);
        Assert.Equal(4, Wallet.Balance);
        Assert.Equal(moves + RescueMoves.ForCoins, Screen.MovesLeft);
    }

    [Fact]
    public void A_look_at_the_board_changes_nothing()
    {
        OpenMap(12);
        StartLevel();
        Lose();
        Tap("btn-look");
        Until(() => Top == "RescueMinimize", 3);
        // The extra time would reveal an offer that comes back by itself.
        Stage.Run(3);
        Assert.Equal("RescueMinimize", Top);
        Assert.True(Screen.IsGamePaused && Board.Instance != null && Screen.Music!.IsPlaying);
        Tap("area");
        Until(() => Top == ScreenNames.RescueScreen, 3);
        Stage.Run(2);
        Assert.False(Screen.Music!.IsPlaying);
        Assert.Equal(ScreenNames.RescueScreen, Top);
        Assert.Equal($"{FirstPrice}", Price);
        // Giving the level up would have counted a retry.
        Assert.Equal(0, Record.LevelRetry);
    }

    [Fact]
    public void A_player_who_asks_about_the_wheel_has_the_offer_back_afterwards()
    {
        OpenMap(12);
        StartLevel();
        Lose();
        Tap("btn-help");
        Until(() => Top == "Spin_Help", 3);
        Stage.Run(1);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.RescueScreen, 3);
        Stage.Run(2);
        Assert.Equal(ScreenNames.RescueScreen, Top);
        Assert.Equal($"{FirstPrice}", Price);
        Assert.Equal(0, Record.LevelRetry);
    }

    /// <param name="storedHours">Until turns are free again, as stored. 100 would be the work of a wrong clock.</param>
    /// <param name="hours">The hours that count.</param>
    [Theory]
    [InlineData(100, true, 48)]
    [InlineData(5, true, 5)]
    [InlineData(-1, false, 0)]
    public void A_turn_of_the_wheel_is_free_again_after_two_days(int storedHours, bool isPaid, double hours)
    {
        OpenMap(12);
        StartLevel();
        // Stored before the loss, so that the offer finds it when it opens. 100 hours are cut to
        // 48, 5 stay as they are, and a time that has passed is removed.
        Settings.SetText("PaidSpinEndTime", DateText.Write(Clock.TrustedUtcNow.AddHours(storedHours)));
        Lose();
        Assert.Equal(isPaid, !Offer.IsSpinFree);
        Assert.Equal(isPaid, Settings.Has("PaidSpinEndTime"));
        // The button of the wheel is only made smaller to stand beside that of a clip.
        Assert.Equal(1, Offer.Block!.Content.Require("Spin").LocalScale.X);
        if (!isPaid)
            return;
        var end = DateText.Read(Settings.GetText("PaidSpinEndTime"));
        // Rounding to a tenth of an hour hides the moments that pass during the test.
        Assert.Equal(hours, Math.Round((end - Clock.TrustedUtcNow).TotalHours, 1));
    }

    /// <summary>
    /// The two cases lie on either side of the limit: with two sweets left the goals are shown,
    /// with three they are not.
    /// </summary>
    [Theory]
    [InlineData(2, "txt_soclose", "Content")]
    [InlineData(3, "txt_outmoves", "Content-withOutObj")]
    public void The_goals_are_shown_only_if_little_is_left_of_them(int sweetsLeft, string titleId, string block)
    {
        OpenMap(12);
        StartLevel(SmallLevel.WithFirstGoal(sweetsLeft));
        Lose();
        Assert.Equal(Words.Of(titleId), Offer.TitleBar!.Require("Text-title").Require<TextView>().Text);
        Assert.Equal(block, Offer.Block!.Content.Name);
    }
}
