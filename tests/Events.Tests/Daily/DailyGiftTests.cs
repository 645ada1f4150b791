using System.Globalization;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>A card and a bonus of the daily gifts wait until the player takes them. No gift comes twice.</summary>
public sealed class DailyGiftTests : DailyGiftTest
{
    /// <summary>Seconds in which the mark on the calendar's button has looked for new gifts once more.</summary>
    private const float UntilNextLook = 6;

    /// <summary>A mark on the calendar's button tells of a card or a bonus.</summary>
    private static bool IsCalendarMarked =>
        Stage.Current.FindFirst<MegaBonusMark>()!.Object.Require<ImageView>().Enabled;

    [Fact]
    public void Thirty_days_bring_thirty_cards_and_four_bonuses_whatever_becomes_of_the_clock()
    {
        OpenMap(40);
        var (culture, other) = (CultureInfo.CurrentCulture, MakeOtherCulture());
        try
        {
            List<string> got = [];
            DailyCard.Instance.AnnounceIfDue();
            for (var day = 1; day <= 30; day++)
            {
                DeviceClock.Advance(Day);
                CultureInfo.CurrentCulture = day % 2 == 0 ? culture : other;
                var isEndOfWeek = day % 7 == 0;
                if (isEndOfWeek)
                    SetClockBackForAMoment();

                // Whoever looks twice has one card all the same.
                DailyCard.Instance.AnnounceIfDue();
                DailyCard.Instance.AnnounceIfDue();
                Assert.True(DailyCard.Instance.IsWaiting, $"No card on day {day}");
                DailyCard.Instance.MarkTurned();
                while (Bonus.DueBonusDay is > 0 and var due)
                {
                    got.Add($"{due} on {day}");
                    MegaBonusManager.MarkClaimed(due);
                }
            }

            Assert.Equal(Bonus.BoxDays.Select(day => $"{day} on {day}"), got);
            Assert.Equal(0, Bonus.SecondsToNextBonus());
        }
        finally
        {
            CultureInfo.CurrentCulture = culture;
        }
    }

    /// <summary>It appears while the player only looks at the map, and stays until the card has been taken.</summary>
    /// <param name="isClockSet">The day passes because the player sets the device's clock.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_calendar_is_marked_while_a_card_waits(bool isClockSet)
    {
        OpenMap(40);
        ToMap();
        DailyCard.Instance.MarkTurned();
        Stage.Run(UntilNextLook);
        Assert.False(IsCalendarMarked);

        // The next card is due.
        if (isClockSet)
            DeviceClock.SetDeviceTime(DeviceClock.UtcNow.AddSeconds(DailyCard.Interval));
        else
            DeviceClock.Advance(DailyCard.Interval);
        Stage.Run(UntilNextLook);
        Assert.True(IsCalendarMarked);
        Assert.Equal(ScreenNames.Map, Top);

        // The player does not turn it.
        DailyCard.Instance.AnnounceIfDue();
        Until(() => Top == nameof(DailyRewards));
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
        Assert.True(IsCalendarMarked);

        // The card is taken.
        OpenCalendar();
        ScreenStack.Instance.RequestCloseTop();
        Until(() => Top == nameof(DailyRewards));
        TurnCard();
        Stage.Run(1);
        Assert.False(IsCalendarMarked);
    }

    [Fact]
    public void The_calendar_is_marked_as_soon_as_a_day_with_a_bonus_begins()
    {
        const int secondsToBonus = 3;
        OpenMap(40);
        ToMap();
        DailyCard.Instance.MarkTurned();
        BeginCalendar(secondsAgo: FirstBonusDay * Day - secondsToBonus);
        Stage.Run(1);
        Assert.False(IsCalendarMarked);
        Stage.Run(secondsToBonus + UntilNextLook);
        Assert.True(IsCalendarMarked);
    }

    /// <param name="isNew">The card has just become due, and the map learns of it only as the player taps.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_the_last_bonus_the_calendar_leads_to_the_card_that_waits(bool isNew)
    {
        OpenMap(40);
        ToMap();
        MegaBonusManager.MarkClaimed(Bonus.BoxDays[^1]);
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
    public void The_calendar_and_the_map_do_not_both_hand_out_the_card()
    {
        OpenMap(40);
        ToMap();
        DeviceClock.Advance(Day);
        ScreenStack.Instance.OpenScreen(nameof(MegaBonus));
        Stage.Run(2);
        ScreenStack.Instance.RequestCloseTop();
        Until(() => Top == nameof(DailyRewards), 3);
        Stage.Run(1);
        TurnCard();
        Until(() => Top == ScreenNames.Map, 3);
        Stage.Run(3);
        Assert.Equal(ScreenNames.Map, Top);
    }

    /// <summary>As on devices that write numbers and dates in another way.</summary>
    private static CultureInfo MakeOtherCulture()
    {
        var other = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        other.NumberFormat.NegativeSign = "~";
        other.NumberFormat.NumberDecimalSeparator = ",";
        other.DateTimeFormat.DateSeparator = ".";
        return other;
    }

    private void SetClockBackForAMoment()
    {
        var now = DeviceClock.UtcNow;
        DeviceClock.SetDeviceTime(now.AddHours(-2));
        DailyCard.Instance.AnnounceIfDue();
        DeviceClock.SetDeviceTime(now);
    }
}
