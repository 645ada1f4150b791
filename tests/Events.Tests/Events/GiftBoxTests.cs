/*
 * Takes the event of the gift boxes through its whole course: boxes are placed, announced, won,
 * paid and ended, also across restarts of the game and jumps of the clock. Begin hands a row of
 * the event to the controller, which keeps the levels of the boxes in the settings as three
 * numbers with commas. The list GiftBoxes holds the boxes still to be opened, nearest first, and
 * shrinks as they are paid. Most tests open the map, begin the event, close its announcement,
 * reach or pass a box and then wait for the window that should follow. Powers and the wallet show
 * what was really paid.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// An event puts boxes of wood, silver and gold on three of the levels ahead. Whoever wins such a level gets what its
/// box holds, once.
/// </summary>
public sealed class GiftBoxTests : WindowPlayTest
{
    private static LevelGiftEventController Gifts => LevelGiftEventController.Instance;

    /// <summary>
    /// Read anew at each use, so that it belongs to the stage that is current at that moment.
    /// </summary>
    private static SteppedClock DeviceClock => (SteppedClock)Stage.Current.DeviceClock;

    /// <summary>Ids of all powers that boxes may hold.</summary>
    private static readonly int[] PowersOfBoxes = [.. Enumerable.Range(1, 10)];

    /// <summary>The powers that the player has, such as "Hammer 1, RocketPop 2".</summary>
    private static string Powers
    {
        get
        {
            // The names come from the constants of PowerIds, not from the rewards: Rainbow_1 shows
            // up as "ColourBomb 1" and Rocket_1 as "RocketPop 1". The order is that of the fields,
            // not of winning. Powers with a count of 0 are left out, so a player without any gives
            // an empty text. Each field there has to be a constant, or reading its raw value
            // throws.
            var held =
                from power in typeof(PowerIds).GetFields()
                let id = (int)power.GetRawConstantValue()!
                let count = OwnedPowers.CountOf(id)
                where PowersOfBoxes.Contains(id) && count != 0
                select $"{power.Name} {count}";
            return string.Join(", ", held);
        }
    }

    /// <summary>What the three boxes hold in most tests: a colour bomb, a rocket, a hammer.</summary>
    private const string OnePowerEach = "Rainbow_1;Rocket_1;HammerPower_1";

    /// <summary>The event begins.</summary>
    /// <param name="hours">Until it ends.</param>
    /// <param name="rewards">What the boxes of wood, silver and gold hold.</param>
    /// <param name="gold">
    /// How many levels ahead the box of gold may stand: "15_18" means 15, 16 or 17. That of wood is on the next level.
    /// </param>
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
                EndDate = DateText.Write(Clock.Utc.AddHours(hours)),
            }
        );

    /// <summary>
    /// The counts are cleared after the map has opened, so that Powers afterwards lists what the
    /// boxes paid and nothing from the start of the game.
    /// </summary>
    private void OpenMapWithoutPowers(int level)
    {
        OpenMap(level);
        foreach (var power in PowersOfBoxes)
            OwnedPowers.SetCount(power, 0);
    }

    /// <summary>Goes on from the won level until this window opens, and closes all others on the way.</summary>
    private void GoOnUntil(string window)
    {
        // At most six rounds of two seconds. On the map a round only waits, as the next window may
        // still come by itself. The check after the loop names the window that is there instead.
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

    /// <summary>Closes the window that announces the boxes.</summary>
    private void CloseAnnouncement()
    {
        Tap("btn-ok");
        // The map on top is not enough, since input can still be disabled there and a tap that
        // follows would be lost.
        Until(() => Top == ScreenNames.Map && InputController.IsInputEnabled);
    }

    /// <summary>The newest level is the one with the next box.</summary>
    private static void ReachNextBox()
    {
        // Index 0 is the nearest box still to be opened, so repeated calls move on from wood to
        // silver to gold. At least one box has to be left.
        UserProfile.SetLastUnlockedLevel(Gifts.GiftBoxes[0].Level);
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
    }

    [Fact]
    public void The_first_win_of_level_ten_brings_three_boxes_and_level_eleven_opens_the_first()
    {
        OpenMapWithoutPowers(10);
        StartLevel();
        Win(stars: 3, score: 1000);
        // The setting keeps level 11, the one to win, while the window below names level 12, which
        // that win leads to.
        Assert.StartsWith("11,", Settings.GetText("GiftEventLevels"));
        GoOnUntil(nameof(LevelGiftEventStart));
        Assert.Equal("Level 12", Window.Require<LevelGiftEventStart>().WoodLevelText!.Text);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.BoostScreen);
        Assert.Equal(3, Stage.FindAll<LevelGiftButton>().Count);
        StartLevel();
        Win(stars: 3, score: 1000);
        // Winning alone pays nothing yet. The power arrives when the winner's window opens, before
        // its button is tapped.
        Assert.Equal("", Powers);
        GoOnUntil(nameof(LevelGiftEventWinner));
        Assert.Equal("ColourBomb 1", Powers);
        // An opened box leaves a 0 in its place, and the other two keep their numbers.
        Assert.StartsWith("0,", Settings.GetText("GiftEventLevels"));
        // The game is closed while the box still shakes: it has been paid, and does not come again.
        StartAgain();
        Stage.Run(5);
        Assert.Equal("ColourBomb 1", Powers);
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
        // The boxes are placed again 0.2 seconds after this call, while the first placing may
        // still be under way. Neither call may add a second set of buttons or leave input
        // disabled.
        MapController.Instance!.GiftBoxes.Place(0.6f, areNew: false);
        Stage.Run(0.2f);
        MapController.Instance.GiftBoxes.Place(0.5f, areNew: false);
        Stage.Run(2);
        Assert.Equal(3, Stage.FindAll<LevelGiftButton>().Count);
        Assert.True(InputController.IsInputEnabled);
    }

    /// <summary>Wins the next box. On the map the level's stars still fly to their tournament.</summary>
    private void WinNextBox()
    {
        ReachNextBox();
        StartLevel();
        Win(stars: 3, score: 1000);
        StarTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(9999));
        // The return to the map is noted before the result is closed, as the map acts on it when
        // it opens. The running star tournament above gives the stars somewhere to fly.
        MapController.Instance!.NoteLevelEnd(
            new MapReturn { Win = WonLevels.Of(level: 0) with { IsFirst = false, ShowsStars = true } }
        );
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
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
            // The box leaves the list when its window opens, not when it is claimed: 2 boxes
            // remain after the first, then 1, then 0.
            Assert.Equal(3 - box, Gifts.GiftBoxes.Count);
            // The button comes some time after the window. Only one that is visible counts, since
            // a hidden button of the same name may lie below the window too.
            Until(() =>
                Window.GetAllBelow<Button>().Any(one => one.Object is { Name: "btn-claim", ActiveInTree: true })
            );
            Tap("btn-claim");

            // Then comes the level that was tapped, after whatever else the map has to tell.
            Until(() => Top is not (nameof(LevelGiftEventWinner) or ScreenNames.Map));
            // Up to five other windows are closed one by one. After each, up to three seconds are
            // left for the next to cover the map.
            for (var tries = 0; Top != ScreenNames.BoostScreen && tries < 5; tries++)
            {
                ScreenStack.Instance.GoBack();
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
        // The end is moved to this very moment, 0.5, 2 or 3.5 seconds after the return to the map.
        // Wherever it falls in the opening of the box, the winner's window has to come first and
        // the closing one after the claim.
        LevelGiftEventClock.Instance.MoveEnd(TimeSpan.FromSeconds(0));
        Until(() => Top == nameof(LevelGiftEventWinner), 15);
        Assert.Equal(nameof(LevelGiftEventWinner), Top);
        Assert.Equal("ColourBomb 1", Powers);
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
        Assert.Equal("ColourBomb 1", Powers);
        Stage.Run(5);

        // The window has a page for each box. Only that of the open one has its title.
        var title = Window.Require("Window/Top-Panel/Image-Header/Text").Require<TextView>();
        // The title of the open box is kept for comparison: one page to the right it has to
        // differ, and back on the left it has to be the same again.
        var won = title.Text;
        Tap("btn-right");
        Stage.Run(1);
        Assert.NotEqual(won, title.Text);
        Tap("btn-left");
        Stage.Run(1);
        Assert.Equal(won, title.Text);
        Tap("btn-claim");
        Until(() => Top == ScreenNames.Map);

        // The event lasts 96 hours by default, so 100 hours carry the clock past its end before
        // the game starts again.
        DeviceClock.Advance(100 * 3600);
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
        Begin(hours: 3, OnePowerEach);
        ToMap();
        ReachNextBox();
        StartLevel();
        Win(stars: 3, score: 1000);
        // The event was begun with three hours, so this brings the clock to its end. The box was
        // won before that and is still paid at the next start, ahead of the news that the event is
        // over.
        DeviceClock.Advance(3 * 3600);
        StartAgain();
        Until(() => Top == nameof(LevelGiftEventWinner), 15);
        Assert.Equal(nameof(LevelGiftEventWinner), Top);
        Assert.Equal("ColourBomb 1", Powers);
        Stage.Run(4);
        Tap("btn-claim");
        Until(() => Top == nameof(LevelGiftEventClose), 15);
        Assert.Equal(nameof(LevelGiftEventClose), Top);
        ToMap();
        Assert.Equal("", Settings.GetText("GiftEventLevels"));
        Assert.Empty(Stage.FindAll<LevelGiftButton>());
    }

    [Fact]
    public void Boxes_that_could_not_be_announced_before_the_game_was_closed_are_at_its_next_start()
    {
        OpenMapWithoutPowers(12);
        // An open window keeps the announcement from coming before the restart.
        ScreenStack.Instance.OpenScreen("ComingSoon");
        Begin();
        StartAgain();
        Until(() => Top == nameof(LevelGiftEventStart), 15);
        Assert.Equal(nameof(LevelGiftEventStart), Top);
        // The announcement was not answered, only shown. That is enough for it not to come again.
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
        // "btn-ok" leads to the map of the other tournament, which has to be left before the boxes
        // can be announced. "btn-close" stays on the road, so nothing more is to be done.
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
        Assert.True(MapController.Instance!.NextGift.Sign!.ActiveInTree);
    }

    [Fact]
    public void After_months_away_boxes_come_again_though_nobody_knows_the_old_event_any_more()
    {
        HasEvents = true;
        OpenMap(40);
        // What is left of an event long ago: an id that is not known, two completed gifts, no
        // levels and no time of completion. The restart has to set the count back to 0 and store
        // new levels.
        Settings.SetText("GiftEventId", "9999");
        Settings.SetInt("CompletedGifts", 2);
        Settings.SetText("GiftEventLevels", "");
        Settings.Delete("GiftEventCompleteTime");
        StartAgain();
        Until(() => Settings.GetInt("CompletedGifts") == 0 && Settings.GetText("GiftEventLevels").Length > 0);
    }

    /// <summary>
    /// The first two rows enclose the least time that an event needs: 1.9 hours are too few and 2.1
    /// are enough. In the third, a gold box without a level keeps back those of wood and silver as
    /// well.
    /// </summary>
    [Theory]
    [InlineData(1.9, "15_18", 0)]
    [InlineData(2.1, "15_18", 3)]
    [InlineData(96, "9000_9001", 0)] // there is no such level
    public void Boxes_come_only_with_enough_time_and_levels(double hours, string gold, int boxes)
    {
        OpenMap(10);
        Begin(hours, gold: gold);
        Assert.Equal(boxes > 0, Settings.GetText("GiftEventLevels").Length > 0);
        Assert.Equal(boxes, Gifts.GiftBoxes.Count);
    }

    [Fact]
    public void What_a_box_shows_is_what_it_pays_and_a_broken_row_changes_nothing()
    {
        OpenMapWithoutPowers(10);
        // The row lacks the rewards of two boxes.
        Begin(rewards: "Rainbow_1");
        Assert.Equal("", Settings.GetText("GiftEventLevels"));

        // A swap is no reward of this version, and is left out.
        Begin();
        Assert.Equal("Rocket Coin", string.Join(' ', Gifts.GiftBoxes[2].Rewards.Select(one => one.Kind)));
        var gold = Gifts.GiftBoxes[2].Level;
        // One past the gold level means that the player has passed all three boxes. Resuming the
        // event then leaves only the best one in the list, so wood and silver are not paid.
        UserProfile.SetLastUnlockedLevel(gold + 1);
        Gifts.ResumeEvent();
        // The player has passed all three levels on another device, and gets the best box.
        Assert.Equal(gold, Assert.Single(Gifts.GiftBoxes).Level);
        Gifts.ClaimLevelGift();
        // The second claim finds no box left and must not pay again: there is still one rocket.
        Gifts.ClaimLevelGift();
        Assert.Equal("RocketPop 1", Powers);
        Assert.Equal(25, Wallet.Balance);
        Assert.Equal("", Settings.GetText("GiftEventLevels"));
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
        // From level 10 the stored levels may be "11,18,26". Passing only the wood box leaves them
        // as they are. Passing silver or gold gives "0,18,26", so silver keeps its number even
        // when gold has overtaken it.
        OpenMap(10);
        Begin();
        var levels = Settings.GetText("GiftEventLevels").Split(',');
        UserProfile.SetLastUnlockedLevel(Gifts.GiftBoxes[won].Level + 1);
        Gifts.ResumeEvent();

        if (isWoodOpened)
            levels[0] = "0";
        Assert.Equal(levels, Settings.GetText("GiftEventLevels").Split(','));
    }

    [Fact]
    public void The_map_tells_of_the_next_box_and_level_in_a_newly_chosen_language()
    {
        OpenMap(10);
        Begin();
        CloseAnnouncement();
        Stage.Run(2);
        var next = MapController.Instance!.NextGift.Sign!.Require("img-bg/txt-unlockAt").Require<TextView>();
        Assert.Equal("Opens at level 12", next.Text);
        LocaleManager.Instance.ChangeLocale("French");
        // Sleeping lets real time pass, and each step lets the stage take in what has come. Up to
        // 500 rounds of 10 milliseconds give the French texts about five seconds or a little more
        // to arrive.
        for (var tries = 0; tries < 500 && LocaleManager.Instance.GetText("txt_level") != "Niveau ###"; tries++)
        {
            Thread.Sleep(10);
            Stage.Step();
        }

        // Both texts were already on the map in the old language, and have to change without the
        // map being opened again.
        Assert.Equal("Niveau 10", MapScreen.Instance!.PlayButton.Button!.Require("txt-level").Require<TextView>().Text);
        Assert.Equal("S'ouvre au niveau 12", next.Text);
    }

    [Theory]
    [InlineData(nameof(LevelGiftEventWinner), "btn-claim")]
    [InlineData(nameof(LevelGiftEventWinnerTheme), "btn-claim")]
    [InlineData("League_EntryRewards", "btn-ok")]
    [InlineData("LevelTournament_5_Complete", "btn-ok")]
    public void The_button_comes_only_when_the_player_has_seen_what_was_in_the_box(string window, string button)
    {
        OpenMap(12);
        Begin();
        ToMap();
        // The win is noted without playing the level, so that a window opened by hand has a box to
        // show.
        Gifts.NoteWonLevel(Gifts.GiftBoxes[0].Level);
        ScreenStack.Instance.OpenScreen(window);
        // Two seconds after opening, the button is still hidden but the window can be closed.
        // After four seconds the button has to be there.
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
        // The view is set before the map opens, so that the map is laid out for it, once upright
        // and once wide.
        View = (width, height);
        OpenMap(10);
        Begin();
        CloseAnnouncement();
        Stage.Run(1);
        // The tap goes to the sign's position on the screen and not to the sign by name, so that
        // anything lying over it would show up as a failure.
        new SimplePlayer(Stage, Stage.Random).Tap(MapController.Instance!.NextGift.Sign!.Position);
        Until(() => Top == nameof(LevelGiftEventScreen), 3);
        Assert.Equal(Gifts.GiftBoxes[0].Level, Window.Require<LevelGiftEventScreen>().TappedLevel);
    }

    [Fact]
    public void Many_rewards_stay_within_their_row()
    {
        OpenMap(10);
        Begin(rewards: "Rainbow_1;Rainbow_1;Rainbow_1,Rocket_1,BombPower_1,HammerPower_1,InfiniteLife_8,Coin_5");
        CloseAnnouncement();
        // The third box is that of gold, the one with six rewards in this event.
        LevelGiftEventScreen.Open(Gifts.GiftBoxes[2].Level);
        Stage.Run(2);
        var row = Window.Require("Window/rewards");
        var icons = row.Children.Where(icon => icon.ActiveSelf).ToList();
        Assert.Equal(6, icons.Count);
        // The distance of an icon from the middle of the row plus half its scaled width must not
        // pass half the row's width, with 1 to spare. In a row 600 wide, an icon 100 wide at x =
        // 250 with scale 0.8 reaches 290, and 301 is the limit.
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
        Begin(hours: 3);
        CloseAnnouncement();
        DeviceClock.Advance(3 * 3600);
        Until(() => Top == nameof(LevelGiftEventClose));
        Tap("btn-ok");
        Stage.Run(4);
        Assert.Equal(ScreenNames.Map, Top);
        Assert.Equal("", Settings.GetText("GiftEventLevels"));
        Assert.Empty(Stage.FindAll<LevelGiftButton>());

        // This time all boxes are opened in time.
        Begin(hours: 3);
        CloseAnnouncement();
        // The gold box stands at most 17 levels ahead of level 12, which is level 29, so level 40
        // lies past all three. One claim then completes the event, and its end is not announced.
        UserProfile.SetLastUnlockedLevel(40);
        Gifts.ResumeEvent();
        Gifts.ClaimLevelGift();
        DeviceClock.Advance(3 * 3600);
        Stage.Run(4);
        Assert.Equal(ScreenNames.Map, Top);
        Assert.False(Gifts.ShouldShowCloseScreen);
    }

    [Fact]
    public void An_end_that_was_stored_by_a_wrong_clock_is_no_further_than_four_days()
    {
        OpenMap(10);
        Begin();
        // The stored end lies 1000 hours ahead. Resuming the event has to cut the remaining time
        // to 96 hours, compared here to one decimal.
        Settings.SetText("GiftEventCompleteUnbiased", DateText.Write(Clock.TrustedUtc.AddHours(1000)));
        Gifts.ResumeEvent();
        Assert.Equal(96, LevelGiftEventClock.Instance.RemainingTime / 3600, 1);
    }

    [Fact]
    public void An_event_without_a_stored_end_is_over_even_if_the_device_is_days_ahead()
    {
        ((SteppedClock)Stage.DeviceClock).SetDevice(Clock.Utc.AddDays(2));
        // Nothing is stored under this name. The time left has to be exactly zero, and the two
        // days by which the device is ahead must not appear in it.
        Assert.Equal(TimeSpan.Zero, EventEnd.FindTimeLeft("none"));
    }
}
