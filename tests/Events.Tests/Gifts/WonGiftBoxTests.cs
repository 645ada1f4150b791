using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>A gift box is opened as soon as its level is won. It pays once, whatever else happens meanwhile.</summary>
public sealed class WonGiftBoxTests : GiftBoxTest
{
    /// <summary>Stored in place of the level of a box.</summary>
    private const int OpenedBox = 0;

    [Fact]
    public void The_first_win_of_a_certain_level_brings_three_boxes_and_the_next_win_opens_one()
    {
        OpenMapWithoutPowers(FirstGiftBoxes.Level);
        Settings.Delete(FirstGiftBoxes.PlacedKey);
        // The next level might begin with a gift of another kind.
        FirebaseController.Instance.Config.FirstReviewLevel = 0;
        StartLevel();
        Win(stars: 3, score: 1000);
        Assert.Equal(FirstGiftBoxes.Level + 1, StoredGiftEvent.Levels[0]);
        GoOnUntil(nameof(LevelGiftEventStart));
        // The box stands on the next level, and so players read that one's number.
        Assert.Equal(Words.Of("txt_level", FirstGiftBoxes.Level + 2), Window.Require<LevelGiftEventStart>().WoodLevelText!.Text);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.BoostScreen);
        Assert.Equal(3, Stage.FindAll<LevelGiftButton>().Count);
        StartLevel();
        Win(stars: 3, score: 1000);
        Assert.Equal("", Powers);
        GoOnUntil(nameof(LevelGiftEventWinner));
        Assert.Equal(PowerOfWood, Powers);
        Assert.Equal(OpenedBox, StoredGiftEvent.Levels[0]);

        // The game is closed while the box still shakes: it has been paid, and does not come again.
        StartAgain();
        Stage.Run(5);
        Assert.Equal(PowerOfWood, Powers);
        Assert.False(Gifts.ShouldShowRewardScreen);
    }

    /// <summary>After another player has taken over the device, both can have a box on the same level.</summary>
    [Fact]
    public void A_box_that_was_won_in_one_event_does_not_open_that_of_the_next()
    {
        OpenMap(12);
        Begin();
        var level = Gifts.GiftBoxes[0].Level;
        Gifts.MarkLevelWon(level);
        Assert.True(Gifts.ShouldShowRewardScreen);
        Gifts.ClearEvent();
        Gifts.ShowSample(level);
        Assert.False(Gifts.ShouldShowRewardScreen);
    }

    [Fact]
    public void A_player_who_hurries_from_level_to_level_gets_every_box()
    {
        OpenMapWithoutPowers(10);
        Begin(rewards: OnePowerEach);
        ToMap();
        for (var box = 1; box <= 3; box++)
        {
            WinNextBox();

            // The player taps "play" at once, and gets the box first.
            Until(() => InputController.IsInputEnabled);
            Tap("btn-play");
            Until(() => Top == nameof(LevelGiftEventWinner), 5);
            Assert.Equal(nameof(LevelGiftEventWinner), Top);
            Assert.Equal(3 - box, Gifts.GiftBoxes.Count);
            Until(() =>
                Window.GetAllInChildren<Button>().Any(one => one.Object is { Name: "btn-claim", ActiveInTree: true })
            );
            Tap("btn-claim");

            // Then comes the level that was tapped, after whatever else the map has to tell.
            Until(() => Top is not (nameof(LevelGiftEventWinner) or ScreenNames.Map));
            for (var tries = 0; Top != ScreenNames.BoostScreen && tries < 5; tries++)
            {
                ScreenStack.Instance.RequestCloseTop();
                Until(() => Top != ScreenNames.Map, 3);
            }

            Assert.Equal(ScreenNames.BoostScreen, Top);
            ToMap();
        }

        Assert.Equal("Hammer 1, ColourBomb 1, RocketPop 1", Powers);
    }

    [Theory]
    [InlineData(0.5f)]
    [InlineData(2)]
    [InlineData(3.5f)]
    public void A_box_won_just_in_time_is_opened_before_the_end_is_told(float secondsToTheEnd)
    {
        OpenMapWithoutPowers(41);
        Begin(rewards: OnePowerEach);
        ToMap();
        WinNextBox();
        Stage.Run(secondsToTheEnd);
        LevelGiftEventClock.Instance.MoveEnd(TimeSpan.FromSeconds(0));
        Until(() => Top == nameof(LevelGiftEventWinner), 15);
        Assert.Equal(nameof(LevelGiftEventWinner), Top);
        Assert.Equal(PowerOfWood, Powers);
        Stage.Run(4);
        Tap("btn-claim");
        Until(() => Top == nameof(LevelGiftEventClose), 15);
        Assert.Equal(nameof(LevelGiftEventClose), Top);
    }

    [Fact]
    public void What_has_been_won_or_has_ended_while_the_game_was_closed_is_told_at_its_start()
    {
        OpenMapWithoutPowers(10);
        Begin();
        ToMap();
        StartLevel();

        // The level of the first box is won, and the game is closed while its result is shown.
        ReachNextBox();
        Win(stars: 3, score: 1000);
        StartAgain();
        Until(() => Top == nameof(LevelGiftEventWinner));
        Assert.Equal(PowerOfWood, Powers);
        Stage.Run(5);

        // The window has a page for each box. Only that of the open one has its title.
        var title = Window.Require("Window/Top-Panel/Image-Header/Text").Require<TextView>();
        var won = title.Text;
        Tap("btn-right");
        Stage.Run(1);
        Assert.NotEqual(won, title.Text);
        Tap("btn-left");
        Stage.Run(1);
        Assert.Equal(won, title.Text);
        Tap("btn-claim");
        Until(() => Top == ScreenNames.Map);

        // The event ends while the game is closed.
        DeviceClock.Advance((Duration + 4) * Hour);
        StartAgain();
        Until(() => Top == nameof(LevelGiftEventClose), 15);
        Assert.Equal(nameof(LevelGiftEventClose), Top);
        Tap("btn-ok");
        Stage.Run(3);
        Assert.False(MapController.Instance!.NextGift.Sign!.ActiveSelf);
    }

    [Fact]
    public void A_box_won_before_the_game_was_closed_is_opened_after_the_end_and_the_end_is_told()
    {
        OpenMapWithoutPowers(41);
        Begin(hours: ShortTime, OnePowerEach);
        ToMap();
        ReachNextBox();
        StartLevel();
        Win(stars: 3, score: 1000);
        DeviceClock.Advance(ShortTime * Hour);
        StartAgain();
        Until(() => Top == nameof(LevelGiftEventWinner), 15);
        Assert.Equal(nameof(LevelGiftEventWinner), Top);
        Assert.Equal(PowerOfWood, Powers);
        Stage.Run(4);
        Tap("btn-claim");
        Until(() => Top == nameof(LevelGiftEventClose), 15);
        Assert.Equal(nameof(LevelGiftEventClose), Top);
        ToMap();
        Assert.False(StoredGiftEvent.HasBoxes);
        Assert.Empty(Stage.FindAll<LevelGiftButton>());
    }

    [Fact]
    public void An_event_whose_row_lacks_the_rewards_of_two_boxes_does_not_begin()
    {
        OpenMapWithoutPowers(10);
        Begin(rewards: "Rainbow_1");
        Assert.False(StoredGiftEvent.HasBoxes);
    }

    [Fact]
    public void Whoever_has_passed_all_three_levels_on_another_device_gets_the_best_box_once()
    {
        OpenMapWithoutPowers(10);
        // A swap is no reward of this version: the box neither shows nor pays it.
        Begin(rewards: "Rainbow_1;Rainbow_1;Rocket_1,Coin_5,Swap_3");
        var gold = Gifts.GiftBoxes[2];
        Assert.Equal([GameRewardType.Rocket, GameRewardType.Coin], gold.Rewards.Select(one => one.Kind));

        UserProfile.SetLastUnlockedLevel(gold.Level + 1);
        Gifts.ResumeEvent();
        Assert.Equal(gold.Level, Assert.Single(Gifts.GiftBoxes).Level);
        var coins = Wallet.Balance;
        Gifts.ClaimLevelGift();
        Gifts.ClaimLevelGift();
        Assert.Equal("RocketPop 1", Powers);
        Assert.Equal(coins + 5, Wallet.Balance);
        Assert.False(StoredGiftEvent.HasBoxes);
    }

    /// <summary>
    /// The end of the event shows the wood box as opened if silver has overtaken it, and no other one.
    /// </summary>
    /// <param name="won">The place of the best box that the player has passed on another device.</param>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(2, true)]
    public void Only_a_wood_box_that_silver_has_overtaken_counts_as_opened(int won, bool isWoodOpened)
    {
        OpenMap(10);
        Begin();
        var expected = StoredGiftEvent.Levels;
        UserProfile.SetLastUnlockedLevel(Gifts.GiftBoxes[won].Level + 1);
        Gifts.ResumeEvent();

        if (isWoodOpened)
            expected[0] = OpenedBox;
        Assert.Equal(expected, StoredGiftEvent.Levels);
    }

    /// <summary>Goes on from the won level until this window opens, and closes all others on the way.</summary>
    private void GoOnUntil(string window)
    {
        for (var tries = 0; Top != window && tries < 6; tries++)
        {
            if (Top == ScreenNames.LevelComplete)
                Tap("btn-next");
            else if (Top != ScreenNames.Map)
                ScreenStack.Instance.RequestCloseTop();
            Stage.Run(2);
        }

        Assert.Equal(window, Top);
    }

    /// <summary>Wins the next box. On the map the level's stars still fly to their tournament.</summary>
    private void WinNextBox()
    {
        ReachNextBox();
        StartLevel();
        Win(stars: 3, score: 1000);
        StarTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(9999));
        MapController.Instance!.OnLevelEnded(
            new FinishedLevel { Win = WonLevels.Of(level: 0) with { IsFirst = false, ShowsStars = true } }
        );
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
    }
}
