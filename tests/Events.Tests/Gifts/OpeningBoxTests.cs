/*
 * Compares what the player already owns with what the screen and the sounds give away while a box
 * or card opens. Rewards are booked at once, but the labels in the map's header keep their old
 * values until the contents have been seen or the window is closed. The checks come at set times
 * after opening, so the waits here and the pace of the windows depend on each other.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// A box with gifts opens in a window, or a card turns. What the map's header counts must not tell beforehand what is
/// in it.
/// </summary>
public sealed class OpeningBoxTests : WindowPlayTest
{
    [Theory]
    [InlineData("coinCollectAnimation", "chest")]
    [InlineData("League_EntryRewards", "box")]
    [InlineData(nameof(LevelGiftEventWinnerTheme), "box-gold")]
    public void A_box_is_heard_once_and_as_it_opens(string window, string box)
    {
        OpenMap(41);
        List<string> heard = [];
        // The listener has to be in place before the window opens, or the shaking could be missed.
        Stage.Service<SoundService>().Output = new Listener(heard);
        ScreenStack.Instance.OpenScreen(window);
        Until(() => Window.Require($"Window/{box}/open").ActiveInTree);
        // The wait ends as the open box appears, so its sound must have come by then, exactly
        // once. The later check finds a second one that comes late.
        Assert.Single(heard, "giftShake");
        Assert.Single(heard, "giftOpen");
        Stage.Run(3);
        Assert.Single(heard, "giftOpen");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_header_counts_what_a_box_held_once_it_has_been_seen(bool isClosedEarly)
    {
        const int coinsBefore = 20,
            coinsInBox = 30,
            livesBefore = 3,
            allLives = LifeController.MaxLivesCount;
        OpenMap(41, coinsBefore, livesBefore);
        var header = Stage.Find("EpisodeScreen/SafeArea/Top-Panel")!;
        var coins = header.GetAllInChildren<CoinLabel>()[0].CoinsText!;
        var lives = header.GetAllInChildren<LifePanel>()[0].LivesText!;
        var endless = header.GetAllInChildren<InfiniteLifeTimer>()[0].RemainingTimeText!;

        // The box holds thirty coins and an hour of endless lives, which are the player's at once.
        Seasons.Gift = $"Coin_{coinsInBox},InfiniteLife_1";
        ScreenStack.Instance.OpenScreen(nameof(LevelGiftEventWinnerTheme));
        Stage.Run(2);
        Assert.Equal(coinsBefore + coinsInBox, Wallet.Balance);
        Assert.Equal(allLives, Lives.LivesCount);
        // The wallet holds 20 + 30 = 50 by now, while the label still says 20. Lives are full in
        // the same way, though the label says 3.
        Assert.Equal($"{coinsBefore}", coins.Text);
        Assert.Equal($"{livesBefore}", lives.Text);
        Assert.False(endless.Object.ActiveInTree);
        // Closing early skips the rest of the opening, and the header must catch up all the same.
        if (isClosedEarly)
            ScreenStack.Instance.RequestCloseTop();
        Stage.Run(isClosedEarly ? 1 : 3);
        Assert.Equal($"{coinsBefore + coinsInBox}", coins.Text);
        Assert.Equal($"{allLives}", lives.Text);
        Assert.True(endless.Object.ActiveInTree);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_header_shows_an_endless_hour_once_its_card_has_turned(bool isClosedEarly)
    {
        OpenMap(40);
        var endless = Stage
            .Find("EpisodeScreen/SafeArea/Top-Panel")!
            .GetAllInChildren<InfiniteLifeTimer>()[0]
            .RemainingTimeText!.Object;
        ScreenStack.Instance.OpenScreen(nameof(DailyRewards));
        Stage.Run(1);
        var window = Window.Require<DailyRewards>();
        // The search has used up numbers from its last Random, so a fresh one with the same seed
        // is set. It comes directly before the press, as any other draw in between would change
        // the card.
        Stage.Random = new Random(FindSeedOfEndlessHour());
        window.OnCardPressed(Window.Require("Window/cards/Card-1").Require<Button>());
        Stage.Run(0.5f);
        Assert.True(InfiniteLives.CheckTimeLeft() > 0);
        Assert.False(endless.ActiveInTree);
        if (isClosedEarly)
            ScreenStack.Instance.Close(Window);
        else
            Until(() => window.ShownCard!.ActiveSelf, 1);
        Stage.Run(0.5f);
        Assert.True(endless.ActiveInTree);
    }

    /// <summary>With this seed the next card holds an hour of endless lives.</summary>
    private int FindSeedOfEndlessHour()
    {
        const int endlessHour = 1;
        // The search ends only with a fitting seed, so PickReward must be able to return this
        // reward.
        for (var seed = 0; ; seed++)
        {
            // Each try starts a new sequence, so that the seed alone decides the first pick.
            Stage.Random = new Random(seed);
            if (DailyCardRewards.PickReward() == endlessHour)
                return seed;
        }
    }
}
