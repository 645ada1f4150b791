using System.Globalization;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// Every day the player turns a card with a gift, and the days 3, 7, 14 and 28 bring a bonus as well. A calendar shows
/// them. No gift comes twice, and none is lost.
/// </summary>
public sealed class DailyGiftTests : WindowPlayTest
{
    /// <summary>Seconds.</summary>
    private const int Day = 86400;

    private static MegaBonusManager Bonus => MegaBonusManager.Instance;

    private SteppedClock DeviceClock => (SteppedClock)Stage.DeviceClock;

    [Fact]
    public void Thirty_days_bring_thirty_cards_and_four_bonuses_whatever_becomes_of_the_clock()
    {
        OpenMap(40);

        // On every other day the device writes numbers and dates in another way.
        var culture = CultureInfo.CurrentCulture;
        var other = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        other.NumberFormat.NegativeSign = "~";
        other.NumberFormat.NumberDecimalSeparator = ",";
        other.DateTimeFormat.DateSeparator = ".";
        try
        {
            List<string> got = [];
            var cards = 0;
            DailyCard.Instance.AnnounceIfDue();
            for (var day = 1; day <= 30; day++)
            {
                DeviceClock.Advance(Day);
                CultureInfo.CurrentCulture = day % 2 == 0 ? culture : other;

                // Once a week the clock is set back for a moment.
                if (day % 7 == 0)
                {
                    var now = DeviceClock.UtcNow;
                    DeviceClock.SetDevice(now.AddHours(-2));
                    DailyCard.Instance.AnnounceIfDue();
                    DeviceClock.SetDevice(now);
                }

                // Whoever looks twice has one card all the same.
                DailyCard.Instance.AnnounceIfDue();
                DailyCard.Instance.AnnounceIfDue();
                if (DailyCard.Instance.IsWaiting)
                    cards++;
                DailyCard.Instance.NoteTurned();
                while (Bonus.DueBonusDay is > 0 and var due)
                {
                    got.Add($"{due} on {day}");
                    MegaBonusManager.NoteClaimed(due);
                }
            }

            Assert.Equal(30, cards);
            Assert.Equal("3 on 3, 7 on 7, 14 on 14, 28 on 28", string.Join(", ", got));
            Assert.Equal(0, Bonus.SecondsToNextBonus());
        }
        finally
        {
            CultureInfo.CurrentCulture = culture;
        }
    }

    [Fact]
    public void A_player_who_comes_every_evening_has_a_card_every_evening()
    {
        OpenMap(40);
        ToMap();
        DailyCard.Instance.NoteTurned();
        var evening = DeviceClock.UtcNow.Date.AddHours(20);
        int[] minutesLate = [40, -35, 0, 50, -50, 20, -10, 55, -45, 5, 30, -30, 15, -55];
        for (var day = 0; day < minutesLate.Length; day++)
        {
            DeviceClock.SetDevice(evening.AddDays(day + 1).AddMinutes(minutesLate[day]));
            DailyCard.Instance.AnnounceIfDue();
            Assert.True(DailyCard.Instance.IsWaiting, $"Evening {day + 1}");
            DailyCard.Instance.NoteTurned();
        }
    }

    [Fact]
    public void After_a_doubled_card_the_map_tells_what_else_has_waited()
    {
        OpenMap(40);
        DeviceClock.Advance(Day);
        DailyCard.Instance.AnnounceIfDue();
        Until(() => Top == nameof(DailyRewards));
        MapQueue.Enqueue("ComingSoon", PopupPriority.Sale);
        PrepareClip(isWatched: true);
        Tap("Card-2");
        Stage.Run(3);
        Tap("btn-doubleRewards");
        Until(() => Top == "DouobleDailyRewards");
        Stage.Run(1);
        Tap("btn-ok");
        Until(() => Top == "ComingSoon");
        Assert.Equal("ComingSoon", Top);
    }

    [Fact]
    public void The_drum_rolls_until_the_bonus_is_claimed()
    {
        OpenMap(40);
        ToMap();
        DailyCard.Instance.AnnounceIfDue();
        DeviceClock.Advance(3 * Day);
        DailyCard.Instance.AnnounceIfDue();
        DailyCard.Instance.NoteTurned();
        ScreenStack.Instance.OpenScreen(nameof(MegaBonus));
        Stage.Run(8);
        Assert.True(Window.Require<SoundSource>().IsPlaying);
        Tap("btn-claim");
        Stage.Run(8);
        Assert.False(Window.Require<SoundSource>().IsPlaying);
    }

    [Fact]
    public void The_calendar_shows_the_box_that_is_due_and_after_that_the_next_one_locked()
    {
        OpenMap(40);
        ToMap();
        DeviceClock.Advance(3 * Day);
        foreach (var (isClaimed, box) in new[] { (false, "gift-wood"), (true, "gift-silver") })
        {
            if (isClaimed)
                MegaBonusManager.NoteClaimed(3);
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
        foreach (var (isOver, text) in new[] { (false, "txt_megaNext"), (true, "txrDRTomorrow1") })
        {
            if (isOver)
                MegaBonusManager.NoteClaimed(Bonus.MegaBonusDays[^1]);
            ScreenStack.Instance.OpenScreen(nameof(MegaBonus));
            Stage.Run(2);
            Assert.Equal(LocaleManager.Instance.GetText(text), Window.Require<MegaBonus>().MessageText!.Text);
            ToMap();
        }
    }

    [Fact]
    public void A_card_waits_until_it_is_turned_and_pays_once()
    {
        OpenMap(40);
        DeviceClock.Advance(Day);
        DailyCard.Instance.AnnounceIfDue();
        Until(() => Top == nameof(DailyRewards));
        ScreenStack.Instance.GoBack();

        // The window does not come back with each return to the map, but it does with a new card, and after a restart.
        MapController.Instance!.RestartReturn();
        Stage.Run(6);
        Assert.Equal(ScreenNames.Map, Top);
        DeviceClock.Advance(Day);
        DailyCard.Instance.AnnounceIfDue();
        Until(() => Top == nameof(DailyRewards));
        ScreenStack.Instance.GoBack();
        StartAgain();
        Assert.True(DailyCard.Instance.IsWaiting);
        Until(() => Top == nameof(DailyRewards));

        // The gift is paid in the frame of the tap: whoever closes the game now has it, and the card is gone.
        var before = Stock();
        Tap("Card-2");
        Assert.False(DailyCard.Instance.IsWaiting);
        Assert.True(before != Stock());

        // Another card can't be turned.
        var after = Stock();
        Window.Require<DailyRewards>().OnCardPressed(Window.Require("Window/cards/Card-1").Require<Button>());
        Stage.Run(3);
        Assert.Equal(after, Stock());
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
        Stage.Run(3);
        Assert.Equal(ScreenNames.Map, Top);
    }

    [Fact]
    public void The_calendar_and_the_map_do_not_both_hand_out_the_card()
    {
        OpenMap(40);
        ToMap();
        DeviceClock.Advance(Day);
        ScreenStack.Instance.OpenScreen(nameof(MegaBonus));
        Stage.Run(2);
        ScreenStack.Instance.GoBack();
        Until(() => Top == nameof(DailyRewards), 3);
        Stage.Run(1);
        TurnCard();
        Until(() => Top == ScreenNames.Map, 3);
        Stage.Run(3);
        Assert.Equal(ScreenNames.Map, Top);
    }

    /// <summary>
    /// A mark on the calendar's button tells of a card or a bonus. It appears while the player only looks at the map,
    /// and stays until the gift has been taken.
    /// </summary>
    /// <param name="isClockSet">The day passes because the player sets the device's clock.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_calendar_is_marked_while_a_gift_waits(bool isClockSet)
    {
        OpenMap(40);
        ToMap();
        DailyCard.Instance.NoteTurned();
        Stage.Run(6);
        Assert.False(IsMarked());

        // The next card is due.
        if (isClockSet)
            DeviceClock.SetDevice(DeviceClock.UtcNow.AddSeconds(DailyCard.Interval));
        else
            DeviceClock.Advance(DailyCard.Interval);
        Stage.Run(6);
        Assert.True(IsMarked());
        Assert.Equal(ScreenNames.Map, Top);
        DailyCard.Instance.AnnounceIfDue();
        Until(() => Top == nameof(DailyRewards));
        ScreenStack.Instance.GoBack();
        Stage.Run(1);
        Assert.True(IsMarked());

        // The card is taken.
        OpenCalendar();
        ScreenStack.Instance.GoBack();
        Until(() => Top == nameof(DailyRewards));
        TurnCard();
        Stage.Run(1);
        Assert.False(IsMarked());

        // Three seconds later the third day begins, which brings a bonus.
        UnixTime.Store("MegaBonusLaunchTimeStamp", UnixTime.Now - 3 * Day + 3);
        Stage.Run(1);
        Assert.False(IsMarked());
        Stage.Run(7);
        Assert.True(IsMarked());

        static bool IsMarked() => Stage.Current.FindFirst<MegaBonusMark>()!.Object.Require<ImageView>().Enabled;
    }

    /// <param name="isNew">The card has just become due, and the map learns of it only as the player taps.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_the_last_bonus_the_calendar_leads_to_the_card_that_waits(bool isNew)
    {
        OpenMap(40);
        ToMap();
        MegaBonusManager.NoteClaimed(Bonus.MegaBonusDays[^1]);
        Settings.SetInt("DailyCardDue", isNew ? 0 : 1);
        if (isNew)
            DeviceClock.Advance(DailyCard.Interval);

        // The calendar's button opens the card, and once that is turned, the calendar.
        Tap("btn-megaBonus");
        Until(() => Top != ScreenNames.Map, 3);
        Assert.Equal(nameof(DailyRewards), Top);
        Stage.Run(1);
        Assert.Null(Stage.Current.FindFirst<MegaBonus>());
        TurnCard();
        Stage.Run(3);
        Assert.Equal(ScreenNames.Map, Top);
        Tap("btn-megaBonus");
        Until(() => Top != ScreenNames.Map, 3);
        Assert.Equal(nameof(MegaBonus), Top);
    }

    [Fact]
    public void Cards_follow_their_weights_among_the_powers_that_the_player_can_use()
    {
        OpenMap(5);
        // Cards have a number for each gift. Without any power there is only 1, an hour of endless lives.
        Assert.All(Enumerable.Range(0, 50), _ => Assert.Equal(1, DailyCards.Draw()));

        // The rocket (2) is for bosses, and 9 fills trays. Neither comes before the first level with such a goal.
        var tray = First(level => level.Goals.Exists(goal => goal.Row == ObjectiveRow.Trays));
        var boss = First(level => level.IsBossLevel);
        (int Newest, string Missing)[] steps =
        [
            (40, "2 9"),
            (tray - 1, "2 9"),
            (tray, "2"),
            (boss - 1, "2"),
            (boss, ""),
        ];
        foreach (var (newest, missing) in steps)
        {
            UserProfile.SetLastUnlockedLevel(newest);
            PowerStatus.UnlockForGifts();
            var drawn = Enumerable.Range(0, 500).Select(_ => DailyCards.Draw()).ToHashSet();
            Assert.Equal(missing, string.Join(' ', Enumerable.Range(1, 9).Except(drawn)));
        }

        // Of ten thousand cards, a hundred for each percent.
        var counts = new int[10];
        for (var i = 0; i < 10000; i++)
            counts[DailyCards.Draw()]++;
        int[] percents = [0, 10, 13, 15, 14, 10, 5, 9, 13, 11];
        const int tolerance = 180;
        for (var card = 1; card <= 9; card++)
            Assert.InRange(counts[card], percents[card] * 100 - tolerance, percents[card] * 100 + tolerance);

        static int First(Predicate<LevelPreview> isIt) =>
            Enumerable
                .Range(1, UserProfile.TotalLevels)
                .First(level =>
                {
                    UserProfile.SetCurrentLevel(level);
                    return isIt(LevelPreview.Read()!);
                });
    }

    /// <param name="before">What happens before the player claims it. "kill": the game ends without warning.</param>
    [Theory]
    [InlineData("")]
    [InlineData("close")]
    [InlineData("close, close")]
    [InlineData("close, kill")]
    [InlineData("kill")]
    [InlineData("close, next day, kill, close")]
    public void A_bonus_waits_until_it_is_claimed_and_pays_once(string before)
    {
        OpenMap(40);
        OwnedPowers.SetCount(PowerIds.Hammer, 0);
        DailyCard.Instance.AnnounceIfDue();
        DeviceClock.Advance(3 * Day);
        ToMap();
        foreach (var step in before.Split(", ", StringSplitOptions.RemoveEmptyEntries))
        {
            OpenCalendar();
            if (step == "close")
                Tap("btn-close");
            else if (step == "next day")
                DeviceClock.Advance(Day);
            if (step == "kill")
                StartAgain();
            ToMap();
            Assert.Equal(3, Bonus.DueBonusDay);
            Assert.Equal(0, OwnedPowers.CountOf(PowerIds.Hammer));
        }

        OpenCalendar();
        var claim = Window.Require("Window/btn-claim").Require<Button>();
        Tap("btn-claim");
        // In the frame of the tap: whoever closes the game now has it.
        Assert.Equal(0, Bonus.DueBonusDay);
        Assert.Equal(1, OwnedPowers.CountOf(PowerIds.Hammer));
        Until(() => InputController.IsInputEnabled);
        Window.Require<MegaBonus>().OnClaimClick(claim);
        StartAgain();
        ToMap();
        OpenCalendar();
        Assert.False(Window.Require("Window/btn-claim").ActiveSelf);
        Assert.Equal(0, Bonus.DueBonusDay);
        Assert.Equal(1, OwnedPowers.CountOf(PowerIds.Hammer));
    }

    [Fact]
    public void Bonuses_that_have_waited_come_one_after_the_other()
    {
        OpenMap(40);
        DailyCard.Instance.AnnounceIfDue();
        DeviceClock.Advance(15 * Day);
        ToMap();
        List<int> got = [];
        for (; Bonus.DueBonusDay is > 0 and var due; ToMap())
        {
            got.Add(due);
            OpenCalendar();
            Tap("btn-claim");
        }

        Assert.Equal([3, 7, 14], got);
    }

    [Theory]
    [InlineData(2, "3 days")]
    [InlineData(23, "2 days")]
    [InlineData(25, "47:00:00")]
    [InlineData(70, "02:00:00")]
    public void The_time_to_the_next_bonus_is_never_written_as_one_days(int hours, string expected)
    {
        OpenMap(40);
        DailyCard.Instance.AnnounceIfDue();
        ToMap();
        UnixTime.Store("MegaBonusLaunchTimeStamp", UnixTime.Now - hours * 3600);
        OpenCalendar(wait: 0);
        Assert.Equal(expected, Window.Require("Window/time-left/txt-time").Require<TextView>().Text);
    }

    /// <summary>Turns the second of the three cards in the open window, and closes it.</summary>
    private void TurnCard()
    {
        Tap("Card-2");
        Stage.Run(3);
        Tap("btn-close");
    }

    private void OpenCalendar(float wait = 1)
    {
        ScreenStack.Instance.OpenScreen(nameof(MegaBonus));
        Stage.Run(wait);
    }

    /// <summary>All that a card may change: the player's powers and the end of endless lives.</summary>
    private static string Stock() =>
        string.Join(' ', Enumerable.Range(1, 10).Select(OwnedPowers.CountOf)) + Settings.GetText(InfiniteLives.EndKey);
}
