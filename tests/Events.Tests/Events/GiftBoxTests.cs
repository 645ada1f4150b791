using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>Three boxes on coming levels: who wins their levels gets what they hold, once.</summary>
public sealed class GiftBoxTests : WindowPlayTest
{
    private static LevelGiftEventController Gifts => LevelGiftEventController.Instance;

    private static string Powers =>
        string.Join(' ', Enumerable.Range(1, 10).Select(UserProfile.Instance.GetPowerCount));

    private static void Begin(
        double hours = 96,
        string rewards = "Rainbow_1,InfiniteLife_2;Rainbow_1;Rocket_1,Coin_5,Swap_3",
        string gold = "15_18"
    ) =>
        Gifts.PlaceBoxes(
            new LevelGiftEventRow
            {
                WoodLevels = "1_2",
                SilverLevels = "7_10",
                GoldLevels = gold,
                Rewards = rewards,
                EndDate = DateText.Write(CloudSession.GetUtcNow().AddHours(hours)),
            }
        );

    private void OpenWithoutPowers(int level)
    {
        OpenMap(level);
        foreach (var power in Enumerable.Range(1, 10))
            UserProfile.Instance.SetPowerCount(power, 0);
    }

    /// <summary>From the won level on to the map, past whatever asks on the way.</summary>
    private void LeaveFor(string window)
    {
        for (var tries = 0; Top != window && tries < 6; tries++)
        {
            if (Top == ScreenNames.LevelComplete)
                Tap("btn-next");
            else if (Top != ScreenNames.Map)
                ScreenStack.Instance.GoBack();
            Stage.Run(2);
        }

        Assert.Equal(window, Top);
    }

    /// <summary>The level was won, here or on another device.</summary>
    private static void Reach(int level) => UserProfile.SetLastUnlockedLevel(level);

    [Fact]
    public void The_first_win_of_level_ten_brings_three_boxes_and_level_eleven_opens_the_first()
    {
        OpenWithoutPowers(10);
        StartLevel();
        Win(stars: 3, score: 1000);
        Assert.StartsWith("11,", Settings.GetText("GiftEventLevels"));
        LeaveFor(nameof(LevelGiftEventStart));
        Assert.Equal("Level 12", Window.Require<LevelGiftEventStart>().WoodLevelText!.Text);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.BoostScreen);
        Assert.Equal(3, Stage.FindAll<LevelGiftButton>().Count);
        StartLevel();
        Win(stars: 3, score: 1000);
        Assert.Equal("0 0 0 0 0 0 0 0 0 0", Powers);
        LeaveFor(nameof(LevelGiftEventWinner));
        Assert.Equal("0 0 0 0 0 0 1 0 0 0", Powers);
        Assert.StartsWith("0,", Settings.GetText("GiftEventLevels"));
        // The game is closed while the box still shakes: it has been paid, and does not come again.
        StartAgain();
        Stage.Run(5);
        Assert.Equal("0 0 0 0 0 0 1 0 0 0", Powers);
        Assert.False(Gifts.ShouldShowRewardScreen);
    }

    [Fact]
    public void Boxes_stand_once_however_often_the_map_is_put_in_order()
    {
        OpenMap(10);
        Begin();
        Tap("btn-ok");
        Until(() =>
            Top == ScreenNames.Map && Stage.FindAll<LevelGiftButton>().Count > 0 && InputController.IsInputEnabled
        );
        MapController.Instance!.PlaceGiftBoxes(0.6f, false);
        Stage.Run(0.2f);
        MapController.Instance.PlaceGiftBoxes(0.5f, false);
        Stage.Run(2);
        Assert.Equal(3, Stage.FindAll<LevelGiftButton>().Count);
        Assert.True(InputController.IsInputEnabled);
    }

    /// <summary>Back on the map, where the stars of the level still fly to their tournament.</summary>
    private void WinNextBox()
    {
        UserProfile.SetLastUnlockedLevel(Gifts.GiftBoxes[0].Level);
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        StartLevel();
        Win(stars: 3, score: 1000);
        StarTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(9999));
        MapController.Instance!.Return(
            new MapReturn
            {
                Win = new WonLevel(new LevelRecord(), "", IsFirst: false, 0, 0, 0, 0, 0) { ShowsStars = true },
            }
        );
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
    }

    [Fact]
    public void Whoever_hurries_from_level_to_level_gets_every_box()
    {
        OpenWithoutPowers(10);
        Begin(rewards: "Rainbow_1;Rocket_1;HammerPower_1");
        ToMap();
        for (var box = 1; box <= 3; box++)
        {
            WinNextBox();
            Until(() => InputController.IsInputEnabled);
            Tap("btn-play");
            Until(() => Top == nameof(LevelGiftEventWinner), 5);
            Assert.Equal(nameof(LevelGiftEventWinner), Top);
            Assert.Equal(3 - box, Gifts.GiftBoxes.Count);
            Until(() =>
                Window.GetAllBelow<Button>().Any(one => one.Object is { Name: "btn-claim", ActiveInTree: true })
            );
            Tap("btn-claim");
            // The level that was tapped, after whatever else there is to tell.
            Until(() => Top is not (nameof(LevelGiftEventWinner) or ScreenNames.Map));
            for (var tries = 0; Top != ScreenNames.BoostScreen && tries < 5; tries++)
            {
                ScreenStack.Instance.GoBack();
                Until(() => Top != ScreenNames.Map, 3);
            }

            Assert.Equal(ScreenNames.BoostScreen, Top);
            ToMap();
        }

        Assert.Equal("0 1 0 0 0 0 1 0 1 0", Powers);
    }

    [Theory]
    [InlineData(0.5f)]
    [InlineData(2)]
    [InlineData(3.5f)]
    public void A_box_won_just_in_time_is_opened_before_the_end_is_told(float moment)
    {
        OpenWithoutPowers(41);
        Begin(rewards: "Rainbow_1;Rocket_1;HammerPower_1");
        ToMap();
        WinNextBox();
        Stage.Run(moment);
        LevelGiftEventClock.Instance.MoveEnd(TimeSpan.FromSeconds(0));
        Until(() => Top == nameof(LevelGiftEventWinner), 15);
        Assert.Equal(nameof(LevelGiftEventWinner), Top);
        Assert.Equal("0 0 0 0 0 0 1 0 0 0", Powers);
        Stage.Run(4);
        Tap("btn-claim");
        Until(() => Top == nameof(LevelGiftEventClose), 15);
        Assert.Equal(nameof(LevelGiftEventClose), Top);
    }

    [Fact]
    public void What_has_been_won_or_has_ended_while_the_game_was_closed_is_told_at_its_start()
    {
        OpenWithoutPowers(10);
        Begin();
        ToMap();
        StartLevel();
        // The level of the first box: the game is closed in its result.
        UserProfile.SetLastUnlockedLevel(Gifts.GiftBoxes[0].Level);
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        Win(stars: 3, score: 1000);
        StartAgain();
        Until(() => Top == nameof(LevelGiftEventWinner));
        Assert.Equal("0 0 0 0 0 0 1 0 0 0", Powers);
        Stage.Run(5);

        // Its title is that of the open box only.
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

        ((SteppedClock)Stage.DeviceClock).Advance(100 * 3600);
        StartAgain();
        Until(() => Top == nameof(LevelGiftEventClose), 15);
        Assert.Equal(nameof(LevelGiftEventClose), Top);
        Tap("btn-ok");
        Stage.Run(3);
        Assert.False(MapController.Instance!.GiftEventContainer!.ActiveSelf);
    }

    [Fact]
    public void A_box_won_before_the_game_was_closed_is_opened_after_the_end_and_the_end_is_told()
    {
        OpenWithoutPowers(41);
        Begin(3, "Rainbow_1;Rocket_1;HammerPower_1");
        ToMap();
        UserProfile.SetLastUnlockedLevel(Gifts.GiftBoxes[0].Level);
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        StartLevel();
        Win(stars: 3, score: 1000);
        ((SteppedClock)Stage.DeviceClock).Advance(3 * 3600);
        StartAgain();
        Until(() => Top == nameof(LevelGiftEventWinner), 15);
        Assert.Equal(nameof(LevelGiftEventWinner), Top);
        Assert.Equal("0 0 0 0 0 0 1 0 0 0", Powers);
        Stage.Run(4);
        Tap("btn-claim");
        Until(() => Top == nameof(LevelGiftEventClose), 15);
        Assert.Equal(nameof(LevelGiftEventClose), Top);
        ToMap();
        Assert.Equal("", Settings.GetText("GiftEventLevels"));
        Assert.Empty(Stage.FindAll<LevelGiftButton>());
    }

    [Fact]
    public void Boxes_that_could_not_be_told_of_before_the_game_was_closed_are_announced_at_its_next_start()
    {
        OpenWithoutPowers(12);
        ScreenStack.Instance.OpenScreen("ComingSoon");
        Begin();
        StartAgain();
        Until(() => Top == nameof(LevelGiftEventStart), 15);
        Assert.Equal(nameof(LevelGiftEventStart), Top);
        StartAgain();
        Stage.Run(6);
        Assert.NotEqual(nameof(LevelGiftEventStart), Top);
    }

    [Theory]
    [InlineData("btn-ok")]
    [InlineData("btn-close")]
    public void Boxes_that_come_while_another_event_is_announced_wait_for_the_road(string answer)
    {
        OpenMap(40);
        BeginFiveLevels(20);
        Until(() => Top == "LevelTournament_5_Start");
        Begin();
        Stage.Run(1);
        Tap(answer);
        if (answer == "btn-ok")
        {
            Until(() =>
                Top == ScreenNames.Map && MapController.Instance is { ShowsTournament: true, IsReturning: false }
            );
            Tap("btn-leave");
        }

        Until(() => Top == nameof(LevelGiftEventStart), 15);
        Assert.Equal(nameof(LevelGiftEventStart), Top);
        Tap("btn-ok");
        Until(() =>
            Top == ScreenNames.Map && Stage.FindAll<LevelGiftButton>().Count > 0 && InputController.IsInputEnabled
        );
        Assert.True(MapController.Instance!.GiftEventContainer!.ActiveInTree);
    }

    [Fact]
    public void After_months_away_boxes_come_again_though_nobody_knows_the_old_event_any_more()
    {
        HasEvents = true;
        OpenMap(40);
        Settings.SetText("GiftEventId", "9999");
        Settings.SetInt("CompletedGifts", 2);
        Settings.SetText("GiftEventLevels", "");
        Settings.Delete("GiftEventCompleteTime");
        StartAgain();
        Until(() => Settings.GetInt("CompletedGifts") == 0 && Settings.GetText("GiftEventLevels").Length > 0);
    }

    [Theory]
    [InlineData(1.9, "1_2", "")]
    [InlineData(2.1, "15_18", "11,17,25")]
    // No such level.
    [InlineData(96, "9000_9001", "")]
    public void Boxes_come_only_with_enough_time_and_levels(double hours, string gold, string levels)
    {
        OpenMap(10);
        Begin(hours, gold: gold);
        Assert.Equal(levels.Length > 0, Settings.GetText("GiftEventLevels").Length > 0);
        Assert.Equal(levels.Length > 0 ? 3 : 0, Gifts.GiftBoxes.Count);
    }

    [Fact]
    public void What_a_box_shows_is_what_it_pays_and_a_broken_row_changes_nothing()
    {
        OpenWithoutPowers(10);
        Begin(rewards: "Rainbow_1");
        Assert.Equal("", Settings.GetText("GiftEventLevels"));
        Begin();
        Assert.Equal("Rocket Coin", string.Join(' ', Gifts.GiftBoxes[2].Rewards.Select(one => one.Kind)));
        var gold = Gifts.GiftBoxes[2].Level;
        Reach(gold + 1);
        Gifts.ResumeEvent();
        // All three levels lie behind the player: the best box is given.
        Assert.Equal(gold, Assert.Single(Gifts.GiftBoxes).Level);
        Gifts.ClaimLevelGift();
        Gifts.ClaimLevelGift();
        Assert.Equal("0 0 0 0 0 0 0 0 1 0", Powers);
        Assert.Equal(25, UserProfile.CoinBalance);
        Assert.Equal("", Settings.GetText("GiftEventLevels"));
    }

    [Fact]
    public void The_map_tells_of_the_next_box_and_level_in_a_newly_chosen_language()
    {
        OpenMap(10);
        Begin();
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map && InputController.IsInputEnabled);
        Stage.Run(2);
        var next = MapController.Instance!.GiftEventContainer!.Require("img-bg/txt-unlockAt").Require<TextView>();
        Assert.Equal("Opens at level 12", next.Text);
        LocaleManager.Instance.ChangeLocale("French");
        for (var tries = 0; tries < 500 && LocaleManager.Instance.GetText("txt_level") != "Niveau ###"; tries++)
        {
            Thread.Sleep(10);
            Stage.Step();
        }

        Assert.Equal("Niveau 10", MapScreen.Instance!.PlayButton!.Require("txt-level").Require<TextView>().Text);
        Assert.Equal("S'ouvre au niveau 12", next.Text);
    }

    [Theory]
    [InlineData(nameof(LevelGiftEventWinner), "btn-claim")]
    [InlineData(nameof(LevelGiftEventWinnerTheme), "btn-claim")]
    [InlineData("League_EntryRewards", "btn-ok")]
    [InlineData("LevelTournament_5_Complete", "btn-ok")]
    public void Whoever_presses_the_button_has_seen_what_was_in_the_box(string window, string button)
    {
        OpenMap(12);
        Begin();
        ToMap();
        Gifts.NoteWonLevel(Gifts.GiftBoxes[0].Level);
        ScreenStack.Instance.OpenScreen(window);
        Stage.Run(2);
        Assert.False(Window.Require($"Window/{button}").ActiveSelf);
        Assert.True(Window.Require("Window/btn-close").ActiveSelf);
        Stage.Run(2);
        Tap(button);
        Stage.Run(1);
        Assert.NotEqual(window, Top);
    }

    [Theory]
    [InlineData(640, 1136)]
    [InlineData(1136, 640)]
    public void The_sign_for_the_next_box_opens_what_the_box_does(int width, int height)
    {
        View = (width, height);
        OpenMap(10);
        Begin();
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map && InputController.IsInputEnabled);
        Stage.Run(1);
        new SimplePlayer(Stage, Stage.Random).Tap(MapController.Instance!.GiftEventContainer!.Position);
        Until(() => Top == nameof(LevelGiftEventScreen), 3);
        Assert.Equal(Gifts.GiftBoxes[0].Level, Window.Require<LevelGiftEventScreen>().TappedLevel);
    }

    [Fact]
    public void Many_rewards_stay_within_their_row()
    {
        OpenMap(10);
        Begin(rewards: "Rainbow_1;Rainbow_1;Rainbow_1,Rocket_1,BombPower_1,HammerPower_1,InfiniteLife_8,Coin_5");
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map && InputController.IsInputEnabled);
        LevelGiftEventScreen.Open(Gifts.GiftBoxes[2].Level);
        Stage.Run(2);
        var row = Window.Require("Window/rewards");
        var icons = row.Children.Where(icon => icon.ActiveSelf).ToList();
        Assert.Equal(6, icons.Count);
        Assert.All(icons, icon =>
            Assert.True(
                Math.Abs(icon.LocalPosition.X) + icon.Rect!.Size.X * icon.LocalScale.X / 2 <= row.Rect!.Size.X / 2 + 1
            )
        );
    }

    [Fact]
    public void When_the_time_is_over_one_window_says_so_unless_all_boxes_are_open()
    {
        OpenMap(12);
        Begin(3);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map && InputController.IsInputEnabled);
        var clock = (SteppedClock)Stage.DeviceClock;
        clock.Advance(3 * 3600);
        Until(() => Top == nameof(LevelGiftEventClose));
        Tap("btn-ok");
        Stage.Run(4);
        Assert.Equal(ScreenNames.Map, Top);
        Assert.Equal("", Settings.GetText("GiftEventLevels"));
        Assert.Empty(Stage.FindAll<LevelGiftButton>());

        Begin(3);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map && InputController.IsInputEnabled);
        Reach(40);
        Gifts.ResumeEvent();
        Gifts.ClaimLevelGift();
        clock.Advance(3 * 3600);
        Stage.Run(4);
        Assert.Equal(ScreenNames.Map, Top);
        Assert.False(Gifts.ShouldShowCloseScreen);
    }

    [Fact]
    public void An_end_that_was_stored_by_a_wrong_clock_is_no_further_than_four_days()
    {
        OpenMap(10);
        Begin();
        Settings.SetText("GiftEventCompleteUnbiased", DateText.Write(Clock.TrustedUtc.AddHours(1000)));
        Gifts.ResumeEvent();
        Assert.Equal(96, LevelGiftEventClock.Instance.RemainingTime / 3600, 1);
    }
}
