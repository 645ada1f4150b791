/*
 * Moves the clock past the end of a tournament at different points of play, and checks which
 * window, map, lives and rewards the player is left with. Announce has to come first, as the
 * inherited window and button names are built from the level count it stores. Three tests then
 * jump over the end at once, while two stop just short of it with AwaitLastMoment and tap.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>The time of a tournament over levels of its own runs out while the player takes part.</summary>
public sealed class RoundsEndTests : RoundsPlayTest
{
    [Fact]
    public void Time_that_runs_out_before_a_level_closes_its_window_and_takes_no_life()
    {
        Announce(5, hours: ShortestTime);
        EnterAndOpenFirstLevel();
        // The end was set this far ahead in Announce, so advancing by the full span passes it.
        Time.Advance(ShortestTime * Hour);
        WaitForWindow(ClosedWindow);
        Assert.Equal(LifeController.MaxLivesCount, Lives.LivesCount);
        ReturnToRoad();
    }

    [Fact]
    public void Time_that_runs_out_in_a_level_lets_no_other_one_begin()
    {
        Announce(5, hours: ShortestTime);
        EnterAndOpenFirstLevel();
        BeginLevel();
        Time.Advance(ShortestTime * Hour);
        SettleWin(stars: 3, score: 4200);
        Until(() => Top == ScreenNames.Map);

        // The player taps the next level as early as the map takes it.
        Until(() =>
        {
            // Repeated until any window covers the map, so the check below sees the first one that
            // opens.
            MapScreen.Instance!.LevelOpener.OpenWindow();
            return Top != ScreenNames.Map;
        });
        Assert.Equal(ClosedWindow, Top);
    }

    [Fact]
    public void Time_that_runs_out_on_its_map_closes_it_and_the_road_returns()
    {
        Announce(10, hours: ShortestTime);
        Enter();
        TapOnMap("RewardButton");
        WaitForWindow("LevelTournament_10_Rewards");
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map);
        Time.Advance(ShortestTime * Hour);
        WaitForWindow(ClosedWindow);
        ReturnToRoad();
        Assert.False(TimedEvents.Instance.IsLevelTournamentRunning());
        Assert.False(Settings.Has("LevelTournamentDetails"));
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void The_button_of_a_tournament_tapped_in_its_last_moment_leaves_the_road_to_the_player(int levels)
    {
        Announce(levels);
        Tap("btn-close");
        ToMap();
        AwaitLastMoment();
        Tap(MapButton);
        Stage.Run(5);
        UserProfile.SetCurrentLevel(NewestOnRoad);
        StartLevel();
        Win(stars: 3, score: 1000);
        Assert.Equal(ScreenNames.LevelComplete, Top);
        // Level 40 won on the road unlocks 41, so the win counted there.
        Assert.Equal(NewestOnRoad + 1, UserProfile.LastUnlockedLevel);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void The_last_level_tapped_just_in_time_brings_the_treasure(int levels)
    {
        Announce(levels);
        Tap("btn-close");
        OpenLast();
        AwaitLastMoment();
        Tap("btn-play");
        WaitForBoard();
        Assert.Equal(ScreenNames.Level, Top);
        // The life is spent, so the level did begin.
        Assert.Equal(LifeController.MaxLivesCount - 1, Lives.LivesCount);
        SettleWin(stars: 3, score: 4200);
        WaitForWindow(TreasureWindow);
        // 20 coins and the treasure's 25 make 45, and its hammer is the first.
        Assert.Equal(AfterTreasure, CoinsAndHammers);
    }

    /// <summary>The tournament ends so soon that whatever is tapped now happens after its end.</summary>
    private void AwaitLastMoment()
    {
        // Jumps to 3 seconds before the end, then waits until less than 0.15 is left.
        Time.Advance(LevelTournamentClock.Instance.RemainingTime - 3);
        Until(() => LevelTournamentClock.Instance.RemainingTime < 0.15);
    }
}
