using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>News that became untrue while they waited on the map are left out, and the others come.</summary>
public sealed class OutdatedNewsTests : MapQueueTest
{
    [Fact]
    public void News_that_became_untrue_behind_a_window_do_not_hold_up_the_others()
    {
        OpenMap(level: 5);
        Add("first");
        Until(() => Top == "first");
        Add("Tournament", PopupPriority.League);
        // Behind the first window the tournament ends, of which the next one would tell.
        LeagueManager.Instance.ResetCurrentTournament();
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
        Add("news");
        Assert.Equal("news", Top);
    }

    /// <summary>
    /// Four events begin while a window is open. Then the machine sleeps, and wakes up days later, when they are over.
    /// </summary>
    [Fact]
    public void Events_that_ended_behind_a_window_are_not_announced_any_more()
    {
        OpenMap(level: 40);
        Add("first");
        Until(() => Top == "first");
        BeginFourEvents();
        Assert.Equal(
            ["League_Entry_Blast", "TrophyTournament", nameof(LevelGiftEventStart), "LevelTournament_10_Start"],
            MapQueue.Entries.Select(one => one.Name)
        );
        ((SteppedClock)Stage.DeviceClock).Advance(TimeSpan.FromHours(100).TotalSeconds);
        Stage.Run(2);
        ScreenStack.Instance.RequestCloseTop();
        // Only the event with gifts tells its end, also to who has not heard of its beginning.
        Assert.Equal([nameof(LevelGiftEventClose)], CloseAll());
    }

    [Fact]
    public void News_that_became_untrue_between_two_windows_let_the_others_pass()
    {
        OpenMap(level: 5);
        Add("first");
        Until(() => Top == "first");
        Add("over");
        Add("news");
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(0.2f);
        MapQueue.RemoveAll(entry => entry.Name == "over");
        Assert.Equal(["news"], CloseAll());
    }

    /// <summary>They have begun an hour ago, and end two days later.</summary>
    private void BeginFourEvents()
    {
        var now = ((SteppedClock)Stage.DeviceClock).UtcNow;
        var start = DateText.WriteForTables(now.AddHours(-1));
        var end = DateText.WriteForTables(now.AddHours(50));
        TrophyTournamentManager.Instance.StartTrophyTournament(
            new()
            {
                Id = 3,
                StartDate = start,
                EndDate = end,
                Rewards = "Stripe_1;Bomb_1;Rainbow_1",
            }
        );
        LevelTournamentManager.Instance.StartLevelTournament(
            new()
            {
                Id = 7,
                EventType = "Level_10",
                StartDate = start,
                EndDate = end,
                Rewards = "Coin_25",
            }
        );
        LevelGiftEventController.Instance.PlaceBoxes(
            new LevelGiftEventRow
            {
                WoodLevels = "1_2",
                SilverLevels = "7_10",
                GoldLevels = "15_18",
                Rewards = "Rainbow_1;Rainbow_1;Rainbow_1",
                EndDate = end,
            }
        );
        Settings.SetInt(NewcomerWindows.IntroKey, 2);
        LeagueManager.Instance.Entry.Open(
            new()
            {
                Id = 9,
                TournamentName = "Blast",
                MinimumScore = 20,
                StartDate = start,
                EndDate = end,
            }
        );
    }
}
