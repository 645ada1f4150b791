/*
 * Follows the gift event from its placing to its end: whether boxes come at all, how their
 * announcement waits behind other windows, and how the end is told. Hours pass by moving the
 * device clock, while Stage.Run and Until let the windows and the map react. Boxes are checked
 * both in the live list of the controller and in StoredGiftEvent, which has to outlast StartAgain.
 */
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>When gift boxes come onto the road, and how long they stay.</summary>
public sealed class GiftBoxTests : GiftBoxTest
{
    /// <param name="spareHours">How much more time is left than boxes need at least.</param>
    [Theory]
    [InlineData(-0.1, "15_18", 0)]
    [InlineData(0.1, "15_18", 3)]
    // There is no such level for the box of gold.
    [InlineData(50, "9000_9001", 0)]
    public void Boxes_come_only_with_enough_time_and_levels(double spareHours, string gold, int boxes)
    {
        OpenMap(10);
        // A spare of 0.1 hours is six minutes. In the last case time is plentiful, but gold would
        // need level 9010, and then wood and silver must stay away too.
        Begin(EventTime.MinTimeLeft.TotalHours + spareHours, gold: gold);
        Assert.Equal(boxes > 0, StoredGiftEvent.HasBoxes);
        Assert.Equal(boxes, Gifts.GiftBoxes.Count);
    }

    [Fact]
    public void Boxes_whose_ranges_overlap_come_one_after_the_other()
    {
        OpenMap(10);
        // That of silver comes on one of the same levels, or behind them.
        Begin(gold: "7_8");
        var levels = Gifts.GiftBoxes.Select(box => box.Level).ToList();
        // Distinct drops a shared level and Order sorts, so the list equals the result only if its
        // levels strictly rise. 11, 17, 18 passes, while 11, 17, 17 would be compared with 11, 17.
        Assert.Equal(levels.Distinct().Order(), levels);
    }

    [Fact]
    public void A_season_that_is_shown_twice_in_a_row_has_one_box()
    {
        OpenMap(40);
        var map = MapController.Instance!;
        SeasonOnMap.Show();
        Until(() => map is { State.IsSeason: true, IsReturning: false });
        // No frame passes between the two calls, so the second meets whatever the first has only
        // begun.
        map.Object.Require<SeasonGiftOnMap>().Refresh();
        map.Object.Require<SeasonGiftOnMap>().Refresh();
        Stage.Run(1);
        Assert.Single(Stage.FindAll<LevelGiftButtonTheme>());
    }

    [Fact]
    public void Boxes_that_could_not_be_announced_before_the_game_was_closed_are_at_its_next_start()
    {
        OpenMapWithoutPowers(12);
        ScreenStack.Instance.OpenScreen("ComingSoon");
        Begin();
        StartAgain();
        Until(() => Top == nameof(LevelGiftEventStart), 15);
        Assert.Equal(nameof(LevelGiftEventStart), Top);
        // The announcement has been shown now, even though nobody answered it, and a further start
        // must not repeat it.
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
        // Only "btn-ok" leads to the tournament's map, which must be left again before the boxes
        // can be announced on the road. The wait for IsReturning keeps the tap from coming while
        // the map still changes.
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
        // Leaves the traces of an old event: its id and two unreported entries remain, but neither
        // boxes nor an end. The next start has to clear the count and still place new boxes.
        Settings.SetText("GiftEventId", "9999");
        StoredGiftEvent.UnreportedCount = 2;
        StoredGiftEvent.ClearBoxes();
        Settings.Delete("GiftEventCompleteTime");
        StartAgain();
        Until(() => StoredGiftEvent.UnreportedCount == 0 && StoredGiftEvent.HasBoxes);
    }

    [Fact]
    public void When_the_time_is_over_one_window_says_so()
    {
        OpenMap(12);
        Begin(hours: ShortTime);
        CloseAnnouncement();
        // Advance takes seconds. The event was given ShortTime hours, so this jump uses up all of
        // them.
        DeviceClock.Advance(ShortTime * Hour);
        Until(() => Top == nameof(LevelGiftEventClose));
        Tap("btn-ok");
        Stage.Run(4);
        Assert.Equal(ScreenNames.Map, Top);
        Assert.False(StoredGiftEvent.HasBoxes);
        Assert.Empty(Stage.FindAll<LevelGiftButton>());
    }

    [Fact]
    public void Boxes_whose_end_is_still_to_be_told_take_no_taps_away()
    {
        OpenMap(12);
        Begin(hours: ShortTime);
        CloseAnnouncement();
        // The settings on top hold back the window that tells of the end. While it waits the input
        // must stay open, or the player could not close the settings and reach it.
        ScreenStack.Instance.OpenScreen("SettingsScreen");
        DeviceClock.Advance(ShortTime * Hour);
        Stage.Run(3);
        // Each look for events comes to this.
        Gifts.ResumeEvent();
        Stage.Step();
        Assert.True(InputController.IsInputEnabled);
        Tap("btn-close");
        Until(() => Top == nameof(LevelGiftEventClose));
    }

    [Fact]
    public void No_window_says_that_the_time_is_over_if_all_boxes_are_open()
    {
        OpenMap(12);
        Begin(hours: ShortTime);
        CloseAnnouncement();
        // The player has passed all three levels on another device: the best box counts, and the others are gone.
        UserProfile.SetLastUnlockedLevel(40);
        // Gold stands at most 17 levels ahead, here on level 29, so level 40 is past all three
        // boxes. ResumeEvent leaves only the best one, and the claim takes that, so nothing
        // remains for a closing window to tell.
        Gifts.ResumeEvent();
        Gifts.ClaimLevelGift();
        DeviceClock.Advance(ShortTime * Hour);
        Stage.Run(4);
        Assert.Equal(ScreenNames.Map, Top);
        Assert.False(Gifts.ShouldShowCloseScreen);
    }

    [Fact]
    public void An_end_that_was_stored_by_a_wrong_clock_is_no_further_than_events_last()
    {
        const string endKey = "GiftEventCompleteUnbiased";
        OpenMap(10);
        Begin();
        Settings.SetText(endKey, DateText.Write(Clock.TrustedUtcNow.AddHours(1000)));
        Gifts.ResumeEvent();
        // ResumeEvent must cut the stored 1000 hours down to the longest time an event may last.
        // Hours are compared to one decimal place, which leaves room for the moments that pass
        // meanwhile.
        Assert.Equal(SeasonPlans.MaxHours, LevelGiftEventClock.Instance.RemainingTime / Hour, 1);
    }

    [Fact]
    public void An_event_without_a_stored_end_is_over_even_if_the_device_is_days_ahead()
    {
        ((SteppedClock)Stage.DeviceClock).SetDeviceTime(Clock.UtcNow.AddDays(2));
        // Nothing is stored under this key, and that must read as no time left, whatever the
        // device clock says.
        Assert.Equal(TimeSpan.Zero, EventEnd.ReadAndCorrectTimeLeft("none"));
    }
}
