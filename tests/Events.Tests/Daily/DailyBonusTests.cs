/*
 * Plays the bonus calendar in a running game whose clock the tests move by hand. Most tests open
 * the map, shift time or mark bonuses as claimed, open the calendar window, and then compare what
 * it shows with what MegaBonusManager says is due. Days and amounts are mostly read from the
 * game's own tables, so they may change there without breaking a test. The calendar is opened from
 * the map, so a test that opens it again goes back there first.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>The bonuses of some days, and the calendar that shows and pays them.</summary>
public sealed class DailyBonusTests : DailyGiftTest
{
    /// <summary>What happens while the calendar with a bonus is open.</summary>
    public enum Interruption
    {
        WindowClosed,
        NextDay,

        /// <summary>The game ends without warning, and is started again.</summary>
        GameKilled,
    }

    /// <param name="before">What happens before the player claims the bonus.</param>
    [Theory]
    [InlineData]
    [InlineData(Interruption.WindowClosed)]
    [InlineData(Interruption.WindowClosed, Interruption.WindowClosed)]
    [InlineData(Interruption.WindowClosed, Interruption.GameKilled)]
    [InlineData(Interruption.GameKilled)]
    [InlineData(Interruption.WindowClosed, Interruption.NextDay, Interruption.GameKilled, Interruption.WindowClosed)]
    public void A_bonus_waits_until_it_is_claimed_and_pays_once(params Interruption[] before)
    {
        OpenMap(40);
        PowerStatus.UnlockForGifts();
        // Only a gift that is a power can be counted in OwnedPowers, so gifts of other kinds are
        // skipped. First throws if the day has no power at all.
        var gift = MegaBonusManager.RewardsOf(FirstBonusDay).First(one => RewardGiver.PowerOf(one.Kind) is not null);
        var power = RewardGiver.PowerOf(gift.Kind)!.Id;
        // From zero, a count above 0 in the loop means paid too early, and one other than the
        // gift's amount at the end means paid wrongly or twice.
        OwnedPowers.SetCount(power, 0);
        DailyCard.Instance.AnnounceIfDue();
        DeviceClock.Advance(FirstBonusDay * Day);
        ToMap();
        foreach (var one in before)
        {
            OpenCalendar();
            switch (one)
            {
                case Interruption.WindowClosed:
                    Tap("btn-close");
                    break;
                case Interruption.NextDay:
                    DeviceClock.Advance(Day);
                    break;
                default:
                    StartAgain();
                    break;
            }

            ToMap();
            // Holds after NextDay too: a bonus that is not claimed stays due beyond its own day.
            Assert.Equal(FirstBonusDay, Bonus.DueBonusDay);
            Assert.Equal(0, OwnedPowers.CountOf(power));
        }

        OpenCalendar();
        var claim = Window.Require("Window/btn-claim").Require<Button>();
        Tap("btn-claim");
        // In the frame of the tap: whoever closes the game now has it.
        Assert.Equal(0, Bonus.DueBonusDay);
        Assert.Equal(gift.Amount, OwnedPowers.CountOf(power));

        // Neither a second tap nor another start brings it again.
        Until(() => InputController.IsInputEnabled);
        // The handler is called directly, so the refusal can't come from the button's state. The
        // wait above rules out locked input as the cause.
        Window.Require<MegaBonus>().OnClaimClick(claim);
        StartAgain();
        ToMap();
        OpenCalendar();
        Assert.False(Window.Require("Window/btn-claim").ActiveSelf);
        Assert.Equal(0, Bonus.DueBonusDay);
        Assert.Equal(gift.Amount, OwnedPowers.CountOf(power));
    }

    [Fact]
    public void Bonuses_that_have_waited_come_one_after_the_other()
    {
        OpenMap(40);
        DailyCard.Instance.AnnounceIfDue();
        const int daysAway = 15;
        DeviceClock.Advance(daysAway * Day);
        ToMap();
        List<int> got = [];
        // Ends when no bonus is due, so each claim must clear its day. ToMap runs after each
        // claim, before the next due day is read.
        for (; Bonus.DueBonusDay is > 0 and var due; ToMap())
        {
            got.Add(due);
            OpenCalendar();
            Tap("btn-claim");
        }

        // Order counts as well as content. With boxes on days 3, 7, 14 and 28, fifteen days away
        // would give 3, 7, 14.
        Assert.Equal(Bonus.BoxDays.Where(day => day <= daysAway), got);
    }

    [Fact]
    public void The_calendar_shows_the_box_that_is_due_and_after_that_the_next_one_locked()
    {
        OpenMap(40);
        ToMap();
        DeviceClock.Advance(FirstBonusDay * Day);
        // The first pass sees the due box without a lock. The second sees the following box
        // locked, since its day has not come.
        foreach (var (isClaimed, box) in new[] { (false, "gift-wood"), (true, "gift-silver") })
        {
            if (isClaimed)
                MegaBonusManager.MarkClaimed(FirstBonusDay);
            ScreenStack.Instance.OpenScreen(nameof(MegaBonus));
            Stage.Run(2);
            Assert.Equal(box, PictureOf("closed"));
            Assert.Equal(box + "-open", PictureOf("open"));
            Assert.Equal(isClaimed, Window.Require("Window/box/gift-locked").ActiveSelf);
            ToMap();
        }

        static string PictureOf(string part) => Window.Require("Window/box/" + part).Require<ImageView>().Sprite;
    }

    [Fact]
    public void After_the_last_bonus_the_calendar_promises_none()
    {
        OpenMap(40);
        ToMap();
        const string nextBonus = "txt_megaNext",
            nextCard = "txrDRTomorrow1";
        AssertPromises(nextBonus);
        // Marking the last day is enough, though the earlier ones were never claimed.
        MegaBonusManager.MarkClaimed(Bonus.BoxDays[^1]);
        AssertPromises(nextCard);

        void AssertPromises(string textId)
        {
            ScreenStack.Instance.OpenScreen(nameof(MegaBonus));
            Stage.Run(2);
            Assert.Equal(LocaleManager.Instance.GetText(textId), Window.Require<MegaBonus>().MessageText!.Text);
            ToMap();
        }
    }

    /// <param name="hours">Until the next bonus, which is the last one.</param>
    /// <param name="days">Whole days are written so.</param>
    [Theory]
    [InlineData(70, 3)]
    [InlineData(49, 2)]
    [InlineData(47, 0, "47:00:00")]
    [InlineData(2, 0, "02:00:00")]
    public void The_time_to_the_next_bonus_is_never_written_as_one_days(int hours, int days, string time = "")
    {
        OpenMap(40);
        DailyCard.Instance.AnnounceIfDue();
        ToMap();
        MegaBonusManager.MarkClaimed(Bonus.BoxDays[^2]);
        // Leaves exactly the given hours. If the last box came on day 28, 70 hours would put the
        // start 672 - 70 = 602 hours ago.
        BeginCalendar(secondsAgo: Bonus.BoxDays[^1] * Day - hours * Hour);
        // No waiting: a countdown such as 47:00:00 would already have moved on.
        OpenCalendar(wait: 0);
        // Days are rounded to the nearest: 70 hours (2.9 days) give 3, and 49 give 2. At 47 hours
        // the text is already a clock time, so "1 days" can't appear.
        var expected = days > 0 ? Words.Of("txt_days", days) : time;
        Assert.Equal(expected, Window.Require("Window/time-left/txt-time").Require<TextView>().Text);
    }

    [Fact]
    public void The_drum_rolls_until_the_bonus_is_claimed()
    {
        OpenMap(40);
        ToMap();
        DailyCard.Instance.AnnounceIfDue();
        DeviceClock.Advance(FirstBonusDay * Day);
        DailyCard.Instance.AnnounceIfDue();
        // Takes the day's card out of the way, so that only the bonus is waiting.
        DailyCard.Instance.MarkTurned();
        ScreenStack.Instance.OpenScreen(nameof(MegaBonus));
        Stage.Run(8);
        Assert.True(Window.Require<SoundSource>().IsPlaying);
        Tap("btn-claim");
        Stage.Run(8);
        Assert.False(Window.Require<SoundSource>().IsPlaying);
    }
}
