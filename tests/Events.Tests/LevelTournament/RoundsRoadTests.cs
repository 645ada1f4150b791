using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// A tournament over levels of its own, from its announcement on the map to its treasure, level by level.
/// </summary>
public sealed class RoundsRoadTests : RoundsPlayTest
{
    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void A_tournament_is_announced_entered_won_and_paid_once_and_returns_harder(int levels)
    {
        Announce(levels);
        Enter();
        WinAll();
        Assert.Equal(AfterTreasure, CoinsAndHammers);

        // What flies out of the treasure bursts in front of its window.
        var bursts = 0;
        for (var time = 0f; time < 6; time += Clock.StepTime)
        {
            Stage.Step();
            bursts = Math.Max(
                bursts,
                Window.GetAllInChildren<ParticleView>().Count(view => view.Effect == "count increase gift event")
            );
        }

        Assert.InRange(bursts, 3, 20);
        ReturnToRoad();

        var button = MapScreen
            .Instance!.Object.GetAllInChildren<NewsBadge>()
            .Single(one => one.Object.Name == MapButton)
            .Object;
        var replayMark = button.Require("replay_icon");
        var timeOnButton = button.Require("img-timer-bg/txt-EndsIn").Require<TextView>();

        // The player waits for the harder levels.
        var wait = TournamentRepeatTimes.WaitUntilReturn;
        var timeLeft = TimeSpan.Parse(timeOnButton.Text, CultureInfo.InvariantCulture);
        Assert.InRange(timeLeft, wait - TimeSpan.FromMinutes(1), wait);
        Tap(MapButton);
        WaitForWindow(WaitWindow);
        Tap("btn-ok");
        Assert.False(replayMark.ActiveSelf);
        Time.Advance(wait.TotalSeconds);

        // Then they are open until the tournament ends.
        WaitForWindow(StartWindow);
        Assert.True(replayMark.ActiveInTree);
        var untilEnd = TimeSpan.FromSeconds(LevelTournamentClock.Instance.RemainingTime);
        Assert.Equal(Countdown.Format(untilEnd), timeOnButton.Text);
        Enter();
        // The first round was played on a small board. Here the levels themselves have to open.
        LevelSource.OverrideDocument = null;
        Assert.True(TournamentRepeatCounter.AreLevelsHarder);
        WinAll();
        Assert.Equal(AfterSecondTreasure, CoinsAndHammers);
        ReturnToRoad();
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void Won_levels_open_the_next_one_also_after_new_lives_and_once_a_land_has_joined_the_road(int levels)
    {
        Announce(levels);
        EnterAndOpenFirstLevel();
        Assert.Equal(1, UserProfile.CurrentLevel);
        WinLevelAndGoOn();
        Assert.Equal(2, UserProfile.CurrentLevel);

        // The player has run out of lives, and buys new ones.
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
        while (Lives.LivesCount > 0)
            Lives.TakeLife();
        TapOnMap("Level-2");
        WaitForWindow("Life-Refill");
        Tap("btn-reload");
        WaitForWindow(LevelWindow);
        WinLevelAndGoOn();
        Assert.Equal(3, UserProfile.CurrentLevel);

        // As when the next land joins the road.
        LevelRecords.Load();
        WinLevelAndGoOn();
        Assert.Equal(4, UserProfile.CurrentLevel);
        Assert.Equal(4, EventLevels.LastUnlocked);
    }

    /// <summary>Ann is on the tournament's map when Ben logs in, and the cloud can't say how far he has come.</summary>
    [Fact]
    public void Whoever_takes_over_the_device_finds_the_road()
    {
        Announce(5);
        LogIn("Ann");
        Enter();
        Assert.Equal(5, LevelsOnMap);
        (Online.Switches.FailureFilter, Online.Switches.FailuresLeft) = ("load profile", int.MaxValue);
        LogIn("Ben");
        Assert.Equal(0, LevelsOnMap);
        Assert.True(MapController.Instance!.Ground!.ActiveInTree);

        void LogIn(string name)
        {
            FacebookManager.Instance.Logout();
            Online.Switches.ForcedLogin = new Person($"1000000000{name.Length}{(int)name[0]}", name, "neighbour-1");
            FacebookManager.Instance.Login();
            Stage.Run(5);
        }
    }

    [Fact]
    public void A_won_level_changes_neither_the_next_one_nor_the_road()
    {
        Announce(5);
        var scoreOnRoad = LevelRecords.Find(1, "")!.LevelScore;
        PrepareClip(isWatched: true);
        EnterAndOpenFirstLevel();

        // A clip rescues the level. That counts for this level, and not for the next.
        BeginLevel();
        Lose();
        Tap("btn-watch");
        Stage.Run(6);
        Assert.Equal(1, LevelController.Instance!.RescueCount);
        SettleWin(stars: 3, score: 4200);
        WaitForWindow(LevelWindow);
        Assert.Equal(scoreOnRoad, LevelRecords.Find(1, "")!.LevelScore);
        BeginLevel();
        Assert.Equal(0, LevelController.Instance!.RescueCount);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void Makers_hear_which_level_was_won(int levels)
    {
        Announce(levels);
        EnterAndOpenFirstLevel();
        WinLevel();
        var report = Analytics.Instance.Calls.Single(call => call.StartsWith($"a0_levelevent_{levels}_level_end"));
        Assert.Contains("Level_1_", report);
    }

    [Fact]
    public void No_level_opens_on_the_road_when_a_player_leaves_while_the_pin_goes_back()
    {
        Announce(5);
        EnterAndOpenFirstLevel();
        WinLevelAndGoOn();
        BeginLevel();
        Screen.Loss.Lose();
        WaitForWindow("LevelTournament_5_LevelFailed");

        // The pin is still on its way back to the first level when the player leaves.
        Tap("btn-replay");
        Until(() => Top == ScreenNames.Map && InputController.IsInputEnabled);
        Tap("btn-leave");
        WaitForRoad();
        Stage.Run(8);
        Assert.DoesNotContain("Boost", Top);
    }

    [Fact]
    public void A_player_who_taps_on_while_the_pin_goes_to_the_treasure_still_gets_it()
    {
        Announce(5);
        Tap("btn-close");
        WinLast();
        SettleWin(stars: 3, score: 4200);
        Until(() => Top == ScreenNames.Map && LevelsOnMap == 5 && InputController.IsInputEnabled);
        for (var tap = 0; tap < 5; tap++)
            TapOnMap(tap % 2 == 0 ? "Level-5" : "RewardButton");
        WaitForWindow(TreasureWindow);
        ReturnToRoad();
    }
}
