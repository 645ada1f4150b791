using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// The tournament over levels of its own as a player meets it: announced, entered, won, paid, and played again harder.
/// </summary>
public sealed class RoundsRoadTests : WindowPlayTest
{
    private const string EpisodeReward = "Coin_25,HammerPower_1,InfiniteLife_1";

    private static LevelTournamentManager Tournament => LevelTournamentManager.Instance;

    private SteppedClock Time => (SteppedClock)Stage.DeviceClock;

    private static string Purse40 =>
        $"{UserProfile.CoinBalance} coins, {UserProfile.Instance.GetPowerCount(PowerIds.Hammer)} hammers";

    private string In(double hours) => DateText.WriteForTables(Time.UtcNow.AddHours(hours));

    private void Announce(int levels, double hours = 60, int reached = 40)
    {
        OpenMap(reached);
        // Whatever else the map has to tell does not hold the tournament up.
        MapController.Enqueue(new MapQueueEntry("LeagueUnlockNotification", true, PopupPriority.RuntimeCondition));
        MapController.Enqueue(new MapQueueEntry("ComingSoon", true, PopupPriority.FrequencyPopups));
        UserProfile.Instance.SetPowerCount(PowerIds.Hammer, 0);
        Settings.SetText("LevelTournamentId", "7");
        Tournament.StartLevelTournament(
            new LevelTournamentRow
            {
                Id = 7,
                EventType = $"Level_{levels}",
                StartDate = In(-1),
                EndDate = In(hours),
                Rewards = EpisodeReward,
            }
        );
        Stage.Run(1);
        ScreenStack.Instance.GoBack();
        Await($"LevelTournament_{levels}_Start");
    }

    private void Await(string window)
    {
        Until(() => Top == window);
        Assert.Equal(window, Top);
        Stage.Run(1);
    }

    private void Enter(int levels)
    {
        Tap("btn-ok");
        Until(() =>
            Top == ScreenNames.Map
            && MapController.Instance!.Ground is { } ground
            && ground.Name.EndsWith($"Level_{levels}", StringComparison.Ordinal)
            && !MapController.Instance.IsReturning
        );
        Stage.Run(1);
    }

    /// <summary>Its levels lie behind the buttons of the map.</summary>
    private void TapOnMap(string name)
    {
        Until(() => InputController.IsInputEnabled);
        new SimplePlayer(Stage, Stage.Random).Tap(MapController.Instance!.LevelButtonRoot!.Require(name).Position);
    }

    private void Begin()
    {
        LevelReader.GivenDocument = ("test", SmallLevel);
        Tap("btn-play");
        Until(() =>
            Top == ScreenNames.Level && Board.Instance != null && InputController.IsInputEnabled && Screen.HasOpened
        );
    }

    private static void Succeed()
    {
        Play.Set("starsInLevel", 3);
        Play.Set("levelScore", 4200);
        Play.Set("hasClosingEnded", true);
        Play.Outcome.SettleWin();
    }

    private void WinLevel()
    {
        Begin();
        Succeed();
        Until(() => Top != ScreenNames.Level);
    }

    /// <summary>From the tournament's map to the window of its treasure.</summary>
    private void WinAll(int levels)
    {
        TapOnMap("Level-1");
        for (var level = 1; level <= levels; level++)
        {
            Await($"LevelTournament_{levels}_Boost");
            Assert.Equal(level, UserProfile.CurrentLevel);
            WinLevel();
            if (levels == 5 || level == levels)
                continue;
            Await("LevelTournament_10_LevelComplete");
            Tap("btn-next");
        }

        Await($"LevelTournament_{levels}_Complete");
    }

    private void ReturnToRoad()
    {
        // Until all has flown out of the treasure.
        Stage.Run(4);
        Tap("btn-ok");
        Until(() =>
            MapController.Instance!.Ground is { Name: MapContentLoader.RoadGroundName, ActiveInTree: true }
            && !MapController.Instance.IsReturning
        );
        Stage.Run(3);
        Assert.Equal(ScreenNames.Map, Top);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void It_is_announced_entered_won_and_paid_once_and_returns_harder(int levels)
    {
        Announce(levels);
        Enter(levels);
        WinAll(levels);
        Assert.Equal("45 coins, 1 hammers", Purse40);
        // Bursts belong to the window: elsewhere they would lie below it.
        var bursts = 0;
        for (var time = 0f; time < 6; time += Clock.Step)
        {
            Stage.Step();
            bursts = Math.Max(
                bursts,
                Window.GetAllBelow<ParticleView>().Count(view => view.Effect == "count increase gift event")
            );
        }

        Assert.InRange(bursts, 3, 20);
        ReturnToRoad();

        var button = MapScreen
            .Instance!.Object.GetAllBelow<NewsBadge>()
            .Single(one => one.Object.Name == $"btn-{levels}-levels")
            .Object;
        var (news, sign) = (
            button.Require("replay_icon"),
            button.Require("img-timer-bg/txt-EndsIn").Require<TextView>()
        );
        // So long it waits; afterwards, so long it is open.
        Assert.StartsWith("02:2", sign.Text);
        Tap($"btn-{levels}-levels");
        Await($"LevelTournament_{levels}_Rematch");
        Tap("btn-ok");
        Assert.False(news.ActiveSelf);
        Time.Advance(8940);
        Await($"LevelTournament_{levels}_Start");
        Assert.True(news.ActiveInTree);
        Assert.StartsWith("57:", sign.Text);
        Enter(levels);
        LevelReader.GivenDocument = null;
        Assert.True(TournamentManager.Instance.IsRepeat);
        WinAll(levels);
        Assert.Equal("70 coins, 2 hammers", Purse40);
        ReturnToRoad();
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void Won_levels_open_the_next_one_also_after_new_lives_and_once_a_land_has_joined_the_road(int levels)
    {
        Announce(levels);
        Enter(levels);
        TapOnMap("Level-1");
        for (var level = 1; level <= 3; level++)
        {
            Await($"LevelTournament_{levels}_Boost");
            Assert.Equal(level, UserProfile.CurrentLevel);
            if (level == 2)
            {
                Tap("btn-close");
                Until(() => Top == ScreenNames.Map);
                while (Lives.LivesCount > 0)
                    Lives.TakeLife();
                TapOnMap("Level-2");
                Await("Life-Refill");
                Tap("btn-reload");
                Await($"LevelTournament_{levels}_Boost");
            }

            if (level == 3)
                UserProfile.Instance.LoadLevelRecords();
            WinLevel();
            if (levels == 5)
                continue;
            Await("LevelTournament_10_LevelComplete");
            Tap("btn-next");
        }

        Await($"LevelTournament_{levels}_Boost");
        Assert.Equal(4, UserProfile.CurrentLevel);
        Assert.Equal(4, UserProfile.LastUnlockedEventLevel);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void A_won_level_gets_its_stars_one_after_the_other_and_a_burst_marks_the_next(int levels)
    {
        Announce(levels);
        Enter(levels);
        TapOnMap("Level-1");
        Await($"LevelTournament_{levels}_Boost");
        WinLevel();
        if (levels == 10)
        {
            Await("LevelTournament_10_LevelComplete");
            Tap("btn-close");
        }

        SceneObject Part(string name) => MapController.Instance!.LevelButtonRoot!.Require(name);
        float SizeOf(int star) =>
            Part($"Level-1/enable/star/star_{star}") is { ActiveInTree: true } shown ? shown.LocalScale.X : 0;
        Until(() => Top == ScreenNames.Map && SizeOf(1) > 0.5f);
        Assert.Equal(0, SizeOf(3));
        Until(() => SizeOf(3) > 0.99f, 2);
        var burst = Part("level_unlock_particle");
        Until(() => burst.ActiveInTree, 2);
        Assert.Equal(Part("Level-2").Position.Y, burst.Position.Y, 0.01f);
        Assert.Equal(MapController.Instance!.CurrentLevelPicture, Part("Level-2/enable").Require<ImageView>().Sprite);
    }

    [Fact]
    public void An_impatient_player_disturbs_neither_the_way_to_the_treasure_nor_the_road()
    {
        Announce(5);
        Enter(5);
        TapOnMap("Level-1");
        Await("LevelTournament_5_Boost");
        WinLevel();
        Await("LevelTournament_5_Boost");
        Begin();
        Screen.OnLevelFail();
        Await("LevelTournament_5_LevelFailed");
        Tap("btn-replay");
        Until(() => Top == ScreenNames.Map && InputController.IsInputEnabled);

        // The marker is still on its way back.
        Tap("btn-leave");
        Until(() => Levels == 0 && !MapController.Instance!.IsReturning);
        Stage.Run(8);
        Assert.DoesNotContain("Boost", Top);

        if (Top != ScreenNames.Map)
            ScreenStack.Instance.GoBack();
        WinLast(5);
        Succeed();
        Until(() => Top == ScreenNames.Map && Levels == 5 && InputController.IsInputEnabled);
        for (var tap = 0; tap < 5; tap++)
            TapOnMap(tap % 2 == 0 ? "Level-5" : "RewardButton");
        Await("LevelTournament_5_Complete");
        ReturnToRoad();
    }

    // ---- Closed and started again ----

    private static int Levels =>
        MapController.Instance!.Ground is { } ground && ground.Name.Contains("Level_", StringComparison.Ordinal)
            ? int.Parse(
                ground.Name[(ground.Name.LastIndexOf('_') + 1)..],
                System.Globalization.CultureInfo.InvariantCulture
            )
            : 0;

    private void OpenLast(int levels)
    {
        Until(() => Top == ScreenNames.Map);
        UserProfile.SetCurrentLevel(levels);
        for (var level = 1; level <= levels; level++)
            UserProfile.Instance.UpdateLevelRecord(
                new LevelRecord
                {
                    LevelNo = level,
                    LevelStar = 2,
                    LevelScore = level < levels ? 100 : 0,
                    Theme = $"Level_{levels}",
                },
                true,
                $"Level_{levels}"
            );
        LevelTournamentManager.NoteWonLevel(levels - 1);
        Tournament.EnterTournament();
        LevelReader.GivenDocument = ("test", SmallLevel);
        OpenLevelWindow();
    }

    /// <summary>The last level has been won, and nothing has been celebrated.</summary>
    private void WinLast(int levels)
    {
        OpenLast(levels);
        Begin();
        LevelController.Instance!.RecordWin();
        Stage.Step();
    }

    [Theory]
    [InlineData(5, 0)]
    [InlineData(10, 0)]
    [InlineData(10, 70)]
    public void A_treasure_that_is_owed_is_paid_at_the_next_start_and_never_again(int levels, double hoursClosed)
    {
        Announce(levels);
        Tap("btn-close");
        WinLast(levels);
        Assert.Equal("20 coins, 0 hammers", Purse40);
        Time.Advance(hoursClosed * 3600);
        StartAgain();
        Until(() => Levels == levels);
        // One map goes before the other one is there.
        Assert.True(GameUIController.Instance.LoadingScreen!.ActiveSelf);
        if (hoursClosed > 0)
        {
            // It does not open over what is being read.
            Await(nameof(DailyRewards));
            Stage.Run(8);
            Assert.Equal(nameof(DailyRewards), Top);
            ScreenStack.Instance.GoBack();
        }

        Await($"LevelTournament_{levels}_Complete");
        Assert.Equal("45 coins, 1 hammers", Purse40);

        // Closed while the treasure is still open.
        StartAgain();
        Stage.Run(12);
        Assert.Equal("45 coins, 1 hammers", Purse40);
        Assert.Equal(0, Levels);
        Assert.Equal(hoursClosed == 0, TournamentManager.Instance.IsLevelTournamentRunning());
        MapController.Instance!.RestartReturn();
        Stage.Run(12);
        Assert.Equal("45 coins, 1 hammers", Purse40);
        Assert.Equal(0, Levels);
    }

    private static void CheckPin(int level) =>
        Assert.InRange(
            Vector3.Distance(
                MapController.Instance!.LevelButtonRoot!.Require($"Level-{level}").Position,
                MapController.Instance.PlayerPin!.Object.Position
            ),
            0,
            0.01f
        );

    [Theory]
    [InlineData(5, 1)]
    [InlineData(10, 3)]
    public void A_level_that_was_left_with_the_game_costs_the_row_of_five_and_nothing_of_the_ten(int levels, int next)
    {
        Announce(levels);
        Enter(levels);
        TapOnMap("Level-1");
        for (var level = 1; level <= 2; level++)
        {
            Await($"LevelTournament_{levels}_Boost");
            WinLevel();
            if (levels == 5)
                continue;
            Await("LevelTournament_10_LevelComplete");
            Tap("btn-next");
        }

        Await($"LevelTournament_{levels}_Boost");
        LevelReader.GivenDocument = ("test", SmallLevel);
        Tap("btn-play");
        Until(() => Top == ScreenNames.Level && Board.Instance != null);
        Stage.Run(1);
        StartAgain();
        Until(() => Top == ScreenNames.Map && MapController.Instance is { IsReturning: false });
        Stage.Run(3);
        Tap($"btn-{levels}-levels");
        var map = MapController.Instance!;
        Until(() => Levels == levels && map.PlayerPin != null && map.StartsOverFrom == (levels == 5 ? 3 : 0));
        Stage.Run(0.7f);
        // What was reached is seen, and is lost before the player's eyes.
        var ground = map.LevelButtonRoot!;
        CheckPin(3);
        Assert.True(ground.Require("Level-2/enable/star/star_3").ActiveInTree);
        Assert.False(ground.Require("Level-4/enable").ActiveInTree);
        if (levels == 10)
            TapOnMap("Level-3");
        Await($"LevelTournament_{levels}_Boost");
        Assert.Equal(next, UserProfile.CurrentLevel);
        CheckPin(next);
        Assert.Equal(next == 3, ground.Require("Level-2/enable").ActiveInTree);
    }

    [Fact]
    public void A_clip_ends_the_wait_also_if_the_game_is_closed_at_once()
    {
        Announce(5);
        Tap("btn-close");
        WinLast(5);
        StartAgain();
        Await("LevelTournament_5_Complete");
        ReturnToRoad();
        PrepareClip(isWatched: true);
        Tap("btn-5-levels");
        Await("LevelTournament_5_Rematch");
        // One that was asked for elsewhere says nothing here.
        AdMobController.Instance.ShowRewardedVideo(AdMobController.AdPlacement.FreeCoins);
        Stage.Run(5);
        Assert.True(RepeatTournamentClock.Instance.RemainingTime > 8000);
        Tap("btn-video");
        Until(() => RepeatTournamentClock.Instance.RemainingTime < 2);
        StartAgain();
        Await("LevelTournament_5_Start");
        Assert.True(TournamentManager.Instance.IsRepeat);
    }

    [Fact]
    public void Time_that_runs_out_before_a_level_closes_its_window_and_takes_no_life()
    {
        Announce(5, hours: 2.01);
        Enter(5);
        TapOnMap("Level-1");
        Await("LevelTournament_5_Boost");
        Time.Advance(2.01 * 3600);
        Await("LevelTournament_Closed");
        Assert.Equal(5, Lives.LivesCount);
        ReturnToRoad();
    }

    /// <summary>What is tapped now acts after the end.</summary>
    private void AwaitLastMoment()
    {
        Time.Advance(LevelTournamentClock.Instance.RemainingTime - 3);
        Until(() => LevelTournamentClock.Instance.RemainingTime < 0.15);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void Its_button_tapped_in_the_last_moment_leaves_the_road_to_the_player(int levels)
    {
        Announce(levels);
        Tap("btn-close");
        ToMap();
        AwaitLastMoment();
        Tap($"btn-{levels}-levels");
        Stage.Run(5);
        UserProfile.SetCurrentLevel(40);
        StartLevel();
        Win(stars: 3, score: 1000);
        Assert.Equal(ScreenNames.LevelComplete, Top);
        Assert.Equal(41, UserProfile.LastUnlockedLevel);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void The_last_level_tapped_just_in_time_brings_the_treasure(int levels)
    {
        Announce(levels);
        Tap("btn-close");
        OpenLast(levels);
        AwaitLastMoment();
        Tap("btn-play");
        Until(() =>
            Top == ScreenNames.Level && Board.Instance != null && InputController.IsInputEnabled && Screen.HasOpened
        );
        Assert.Equal(ScreenNames.Level, Top);
        Assert.Equal(4, Lives.LivesCount);
        Succeed();
        Await($"LevelTournament_{levels}_Complete");
        Assert.Equal("45 coins, 1 hammers", Purse40);
    }

    [Fact]
    public void A_won_level_changes_neither_the_next_one_nor_the_road()
    {
        Announce(5);
        PrepareClip(isWatched: true);
        Enter(5);
        TapOnMap("Level-1");
        Await("LevelTournament_5_Boost");
        Begin();
        Lose();
        Tap("btn-watch");
        Stage.Run(6);
        Assert.Equal(1, LevelController.Instance!.RescueCount);
        Succeed();
        Await("LevelTournament_5_Boost");
        Assert.Equal(1000, UserProfile.Instance.GetLevelRecord(1, "")!.LevelScore);
        Begin();
        Assert.Equal(0, LevelController.Instance!.RescueCount);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void The_old_road_is_not_seen_again_on_the_way_in(int levels)
    {
        Announce(levels);
        Tap("btn-ok");
        var curtain = GameUIController.Instance.LoadingScreen!;
        Until(() => curtain.ActiveSelf);
        Until(() => curtain.Require<GroupAlpha>().Alpha < 1);
        Assert.Equal(levels, Levels);
    }

    [Fact]
    public void Time_that_runs_out_in_a_level_lets_no_other_one_begin()
    {
        Announce(5, hours: 2.01);
        Enter(5);
        TapOnMap("Level-1");
        Await("LevelTournament_5_Boost");
        Begin();
        Time.Advance(2.01 * 3600);
        Succeed();
        Until(() => Top == ScreenNames.Map);
        while (Top == ScreenNames.Map)
        {
            MapScreen.Instance!.OpenBoostScreen(2);
            Stage.Step();
        }

        Assert.Equal("LevelTournament_Closed", Top);
    }

    [Fact]
    public void Won_levels_keep_their_stars_and_the_current_one_its_ring_when_the_player_returns()
    {
        Announce(10);
        Enter(10);
        TapOnMap("Level-1");
        Await("LevelTournament_10_Boost");
        WinLevel();
        Await("LevelTournament_10_LevelComplete");
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map && MapController.Instance is { IsReturning: false });
        Stage.Run(3);
        for (var visit = 0; visit < 2; visit++)
        {
            var (ground, ring) = (
                MapController.Instance!.LevelButtonRoot!,
                MapController.Instance.LevelButtonRoot!.Require("selected level")
            );
            Assert.True(ground.Require("Level-1/enable/star/star_3").ActiveInTree);
            Assert.False(ground.Require("Level-2/enable/star/star_1").ActiveInTree);
            Assert.True(ring.ActiveInTree);
            Assert.Equal(ground.Require("Level-2/enable").Position.X, ring.Position.X, 0.01f);
            View = visit == 0 ? (1136, 640) : (640, 1136);
            Stage.View.Resize(View.Value.Width, View.Value.Height);
            Stage.Run(3);
            Assert.Equal(ground.Require("Level-2/enable").Position.Y, ring.Position.Y, 0.01f);
            if (visit > 0)
                break;
            Tap("btn-leave");
            Until(() => Levels == 0 && !MapController.Instance.IsReturning);
            Stage.Run(3);
            Tap("btn-10-levels");
            Until(() => Levels == 10 && !MapController.Instance.IsReturning);
            Stage.Run(2);
        }
    }

    [Theory]
    [InlineData(5, 1280, 800)]
    [InlineData(10, 640, 1136)]
    public void The_pin_leaves_the_next_number_to_be_read(int levels, int width, int height)
    {
        View = (width, height);
        Announce(levels);
        Enter(levels);
        var (ground, frame) = (MapController.Instance!.LevelButtonRoot!, MapController.Instance.PlayerPin!);
        for (var level = 1; level < levels; level++)
        {
            UserProfile.Instance.UpdateLevelRecord(
                new LevelRecord
                {
                    LevelNo = level,
                    LevelStar = 2,
                    LevelScore = 100,
                    Theme = $"Level_{levels}",
                },
                true,
                $"Level_{levels}"
            );
            frame.StartRoutine(frame.WalkOn(level));
            Stage.Run(5);
            var (pin, number) = (
                Corners(frame.Object.Require("Content")),
                Corners(ground.Require($"Level-{level + 1}/txt-level-{level + 1}"))
            );
            Assert.True(
                pin.Max.X < number.Min.X
                    || pin.Min.X > number.Max.X
                    || pin.Min.Y > number.Max.Y
                    || pin.Max.Y < number.Min.Y,
                $"The pin at {level} lies over the next number"
            );
            Assert.InRange(Math.Abs(frame.Object.Position.X - ground.Require($"Level-{level}").Position.X), 0, 0.01f);
        }

        static (Vector3 Min, Vector3 Max) Corners(SceneObject part) =>
            (part.ToWorld(new Vector3(part.Rect!.Min, 0)), part.ToWorld(new Vector3(part.Rect.Max, 0)));
    }

    /// <summary>The road still lies there when the window is turned first.</summary>
    [Theory]
    [InlineData(5, 0.5f, 1)]
    [InlineData(10, 0.5f, 1)]
    [InlineData(10, 4f, 5)]
    public void A_turned_window_shows_the_first_level_and_leaves_the_pin_of_the_road_alone(
        int levels,
        float seconds,
        int turns
    )
    {
        Announce(levels);
        Tap("btn-ok");
        Stage.Run(seconds);
        for (var turn = 0; turn < turns; turn++)
        {
            Stage.Run(0.3f);
            Stage.View.Resize(turn % 2 == 0 ? 1280 : 640, turn % 2 == 0 ? 800 : 1136);
        }

        Until(() => Levels == levels && !MapController.Instance!.IsReturning);
        Stage.Run(3);
        CheckPin(1);
        Assert.InRange(MapController.Instance!.PlayerPin!.Object.Position.Y, -2, 2);
        Tap("btn-leave");
        Until(() => Levels == 0 && !MapController.Instance.IsReturning);
        Assert.Equal(Vector3.One, MapController.Instance.PlayerPin.Object.LocalScale);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void After_a_win_on_the_road_the_pin_still_stands_at_the_first_level(int levels)
    {
        // Behind this one no treasure opens.
        Announce(levels, reached: 39);
        Tap("btn-close");
        ToMap();
        StartLevel();
        Win(stars: 3, score: 1000);
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
        ToMap();
        Tap($"btn-{levels}-levels");
        Until(() => Levels == levels && !MapController.Instance!.IsReturning);
        Stage.Run(3);
        CheckPin(1);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(2, false)]
    public void Whoever_leaves_before_the_pin_moves_finds_it_at_its_level_the_next_time(
        int startsOverFrom,
        bool walksOn
    )
    {
        Announce(5);
        Enter(5);
        MapController.Instance!.Return(new MapReturn { StartsOverFrom = startsOverFrom, WalksOn = walksOn });
        Tap("btn-leave");
        Until(() => Levels == 0 && !MapController.Instance.IsReturning);
        ToMap();
        Tap("btn-5-levels");
        Until(() => Levels == 5 && !MapController.Instance.IsReturning);
        Stage.Run(3);
        CheckPin(1);
    }

    [Fact]
    public void Time_that_runs_out_on_its_map_closes_it_and_the_road_returns()
    {
        Announce(10, hours: 2.01);
        Enter(10);
        TapOnMap("RewardButton");
        Await("LevelTournament_10_Rewards");
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map);
        Time.Advance(2.01 * 3600);
        Await("LevelTournament_Closed");
        ReturnToRoad();
        Assert.False(TournamentManager.Instance.IsLevelTournamentRunning());
        Assert.False(Settings.Has("LevelTournamentDetails"));
    }
}
