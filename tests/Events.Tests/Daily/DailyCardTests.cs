using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>The card that the player turns every day.</summary>
public sealed class DailyCardTests : DailyGiftTest
{
    [Fact]
    public void A_player_who_comes_every_evening_has_a_card_every_evening()
    {
        OpenMap(40);
        ToMap();
        DailyCard.Instance.MarkTurned();
        var evening = DeviceClock.UtcNow.Date.AddHours(20);
        int[] minutesLate = [40, -35, 0, 50, -50, 20, -10, 55, -45, 5, 30, -30, 15, -55];
        for (var day = 0; day < minutesLate.Length; day++)
        {
            DeviceClock.SetDeviceTime(evening.AddDays(day + 1).AddMinutes(minutesLate[day]));
            DailyCard.Instance.AnnounceIfDue();
            Assert.True(DailyCard.Instance.IsWaiting, $"No card on evening {day + 1}: DailyCard.Interval is too long");
            DailyCard.Instance.MarkTurned();
        }
    }

    [Fact]
    public void A_card_waits_until_it_is_turned_and_pays_once()
    {
        OpenMap(40);
        DeviceClock.Advance(Day);
        DailyCard.Instance.AnnounceIfDue();
        Until(() => Top == nameof(DailyRewards));
        ScreenStack.Instance.RequestCloseTop();

        // The window does not come back with each return to the map, but it does with a new card, and after a restart.
        MapController.Instance!.RestartReturn();
        Stage.Run(6);
        Assert.Equal(ScreenNames.Map, Top);
        DeviceClock.Advance(Day);
        DailyCard.Instance.AnnounceIfDue();
        Until(() => Top == nameof(DailyRewards));
        ScreenStack.Instance.RequestCloseTop();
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
    public void Cards_follow_their_weights_among_the_powers_that_the_player_can_use()
    {
        OpenMap(5);
        // Cards have a number for each gift. Without any power there is only 1, an hour of endless lives.
        Assert.All(Enumerable.Range(0, 50), _ => Assert.Equal(1, DailyCardRewards.PickReward()));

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
            var drawn = Enumerable.Range(0, 500).Select(_ => DailyCardRewards.PickReward()).ToHashSet();
            Assert.Equal(missing, string.Join(' ', Enumerable.Range(1, 9).Except(drawn)));
        }

        // The weights of cards 1 to 9, as DailyCardRewards has them. There is no card 0.
        int[] percents = [0, 10, 13, 15, 14, 10, 5, 9, 13, 11];

        // Of ten thousand cards, a hundred for each percent.
        var counts = new int[10];
        for (var i = 0; i < 10000; i++)
            counts[DailyCardRewards.PickReward()]++;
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

    /// <summary>All that a card may change: the player's powers and the end of endless lives.</summary>
    private static string Stock() =>
        string.Join(' ', Enumerable.Range(1, 10).Select(OwnedPowers.CountOf)) + Settings.GetText(InfiniteLives.EndKey);
}
