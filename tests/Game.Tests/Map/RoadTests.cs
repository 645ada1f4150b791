using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>
/// The road with the buttons of all levels: ten lands at a time, which scroll. It shows the player's level, whatever
/// happened before, and a pin with the player's face walks there.
/// </summary>
public sealed class RoadTests : WindowPlayTest
{
    private const int LandSize = 40;

    /// <summary>Levels whose buttons are there at the same time.</summary>
    private const int BlockSize = 10 * LandSize;

    private static MapController Map => MapController.Instance!;

    private static MapRoad Road => MapRoad.Instance!;

    private static SceneObject? Button(int level) => Road.LevelButtonRoot!.Find($"Level-{level}");

    /// <summary>The picture of a level's button.</summary>
    private static string Look(int level) => Button(level)!.Require<ImageView>().Sprite;

    /// <summary>The button of a level is within the window.</summary>
    private static bool IsSeen(int level)
    {
        var button = Button(level)!;
        var place = Stage.Current.View.ToPixel(new System.Numerics.Vector2(button.Position.X, button.Position.Y));
        return button.ActiveInTree && place.Y > 0 && place.Y < Stage.Current.View.Pixels.Y;
    }

    private static int StartOfBlock(int level) => (level - 1) / BlockSize * BlockSize + 1;

    /// <summary>
    /// What stands at the two ends of the road: "Pre" and "Next" lead to the blocks before and after, and behind
    /// "Cloud" there will be new lands.
    /// </summary>
    private static string Ends =>
        string.Concat(
            ((string[])["Pre", "Next", "Cloud"]).Where(end =>
                Road.Ground!.Find("Background/ComingSoon-" + end)!.ActiveSelf
            )
        );

    /// <param name="level">The player's; 0 stands for the last one.</param>
    /// <param name="first">The first level that is shown.</param>
    /// <param name="ends">See <see cref="Ends"/>.</param>
    [Theory]
    [InlineData(1, 1, "Next")]
    [InlineData(400, 1, "Next")]
    [InlineData(401, 401, "PreNext")]
    [InlineData(0, 0, "PreCloud")]
    public void It_shows_the_four_hundred_levels_around_the_player(int level, int first, string ends)
    {
        const int landHeight = 4480,
            roomAtEnd = 225;
        var height = 44920;
        if (level == 0)
        {
            level = LastEpisode.Level;
            first = StartOfBlock(level);
            var lands = (level + 1 - first) / LandSize;
            height = lands * landHeight + roomAtEnd;
        }

        OpenMap(level);
        StartAgain();
        Until(() => Map.PlayerPin != null && Map.PlayerPin.StandsAt(Button(level)!));
        Assert.Equal((first, ends), (Road.Lands[0].StartLevel, Ends));
        Assert.Equal(height, (int)Road.GroundRect!.Size.Y);
        Assert.True(IsSeen(level));
        // Hard levels stand out also while the player is there.
        Assert.True(Look(level) is "map_current" or "map_hard_0", Look(level));
        // Lands out of view are switched off.
        Assert.InRange(Road.Lands.Count(land => land.IsActive), 2, 4);
    }

    [Fact]
    public void The_ring_around_the_players_level_stays_with_who_has_won_all()
    {
        OpenMap(LastEpisode.Level);
        Record.LevelScore = 1000;
        LevelRecords.Update(Record, savesNow: true, eventName: "");
        StartAgain();
        Until(() => Map.PlayerPin != null && Map.PlayerPin.StandsAt(Button(LastEpisode.Level)!));
        Assert.True(UserProfile.HasWonAll);
        var distance = (
            Road.Object.Require<RoadMark>().Ring!.LocalPosition - Button(LastEpisode.Level)!.LocalPosition
        ).Length();
        Assert.InRange(distance, 0, 100);
    }

    [Fact]
    public void The_play_button_is_grey_for_who_has_won_all_until_there_are_new_levels()
    {
        OpenMap(level: 41);
        Assert.Equal("button-green", PictureOfPlayButton());
        Settings.SetInt("gameComplete", UserProfile.TotalLevels);
        Assert.Equal("button-grey", PictureOfPlayButton());
        Settings.SetInt("gameComplete", UserProfile.TotalLevels - LandSize);
        Assert.Equal("button-green", PictureOfPlayButton());

        static string PictureOfPlayButton()
        {
            var screen = MapScreen.Instance!.PlayButton;
            screen.Refresh();
            // The map is hidden during a level.
            screen.Button!.SetActive(false);
            screen.Button.SetActive(true);
            return screen.Button.Require<ImageView>().Sprite;
        }
    }

    [Theory]
    [InlineData(4, "EpisodeScreen_Level-4")]
    [InlineData(6, "EpisodeScreen_Level-6")]
    public void A_tap_on_a_level_is_one_step_in_the_report_of_a_fault(int level, string step)
    {
        OpenMap(level: 5);
        var reports = new NotedReports();
        Online.Current.Services.Telemetry = reports;
        new SimplePlayer(Stage, Stage.Random).Tap(Button(level)!.Position);
        Assert.Equal([step], reports.Breadcrumbs);
    }

    [Fact]
    public void Clouds_beside_the_road_drift_up_and_sideways()
    {
        OpenMap(level: 20);
        var clouds = Stage
            .FindAll<FloatingDecor>()
            .Select(one => one.Object)
            .Where(one => one.Name == "clouds")
            .ToList();
        var before = clouds.ConvertAll(one => one.LocalPosition);
        Stage.Run(3);
        Assert.Contains(clouds.Zip(before), one =>
            Math.Abs(one.First.LocalPosition.X - one.Second.X) > 0.02f
            && Math.Abs(one.First.LocalPosition.Y - one.Second.Y) > 0.02f
        );
    }

    [Theory]
    [InlineData(768, 1024)]
    [InlineData(900, 1000)]
    [InlineData(480, 1100)]
    [InlineData(1280, 800)]
    public void The_player_is_in_view_in_every_shape_and_what_is_seen_stays_while_it_changes(int width, int height)
    {
        const int playersLevel = 1200,
            seenLevel = 1150;
        View = (width, height);
        OpenMap(playersLevel);
        StartAgain();
        Assert.True(IsSeen(playersLevel));
        // A wide window shows the road ahead, too.
        if (width > height)
            Assert.Equal(0, Button(playersLevel)!.Position.Y, 0.2f);

        ToMap();
        Road.Scroller.ScrollTo(seenLevel);
        Stage.Run(1);
        Assert.True(IsSeen(seenLevel));

        // The player drags the corner of the window.
        for (var more = 0; more < 200; more += 10)
        {
            Stage.View.Resize(width + more, height + more / 2);
            Stage.Step();
        }

        Stage.Run(1);
        Assert.True(IsSeen(seenLevel));
    }

    [Fact]
    public void A_treasure_that_waits_does_not_cover_the_players_pin_in_a_square_view()
    {
        View = (1000, 1000);
        OpenMap(level: 241);
        StartAgain();
        Assert.InRange(TopOfPin(), 0, Stage.View.HalfHeight);
    }

    [Fact]
    public void An_upright_window_that_is_dragged_to_a_square_keeps_the_players_pin()
    {
        OpenMap(level: 400);
        StartAgain();
        ToMap();
        for (var width = 640; width <= 1136; width += 31)
        {
            Stage.View.Resize(width, 1136);
            Stage.Step();
        }

        Assert.InRange(TopOfPin(), 0, Stage.View.HalfHeight);
    }

    /// <summary>0 is the middle of the window.</summary>
    private static float TopOfPin()
    {
        var pin = Map.PlayerPin!.Object.Require("Content");
        return pin.ToWorld(new(0, pin.Rect!.Max.Y, 0)).Y;
    }

    [Fact]
    public void The_way_back_to_the_last_lands_ends_at_the_player()
    {
        OpenMap(LastEpisode.Level);
        StartAgain();
        ToMap();

        Road.Object.Require<RoadEnds>().OnPreviousButtonPressed();
        Stage.Run(3);
        Assert.True(IsSeen(StartOfBlock(LastEpisode.Level) - 1));
        Road.Object.Require<RoadEnds>().OnNextButtonPressed();
        Stage.Run(3);
        Assert.True(IsSeen(LastEpisode.Level));
    }

    [Fact]
    public void A_won_level_leads_the_pin_on_also_into_new_land()
    {
        const int withinLand = 2;
        foreach (var level in new[] { withinLand, LandSize, BlockSize })
        {
            OpenMap(level);
            StartLevel();
            Win(stars: 2, score: 100);
            ScreenStack.Instance.GoBack();
            Until(() => Top != "LevelComplete");
            Stage.Run(4);
            Assert.True(Map.Ground!.ActiveInTree);
            Assert.Equal("map_current", Look(level + 1));
            Assert.True(IsSeen(level + 1));
            Assert.True(Map.PlayerPin!.StandsAt(Button(level + 1)!), $"The pin has not come to {level + 1}");
        }
    }

    /// <summary>The pin cannot walk there: the levels before are no longer shown.</summary>
    [Fact]
    public void In_a_new_block_of_levels_the_pin_is_there_while_stars_still_fly()
    {
        WinLevelWithPin(BlockSize);
        StarTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(500));
        var win = new WonLevel(
            new LevelRecord(),
            "",
            IsFirst: false,
            StarsBefore: 0,
            ScoreBefore: 0,
            MovesLeft: 0,
            Blasts: 0,
            Ghosts: 0
        )
        {
            ShowsStars = true,
        };
        Map.NoteLevelEnd(new MapReturn { Win = win });
        Tap("btn-close");
        Until(() => Top != "LevelComplete");
        Stage.Run(0.5f);
        Assert.True(Map.PlayerPin!.StandsAt(Button(BlockSize + 1)!));
    }

    /// <summary>Wins a level at which the pin stands.</summary>
    private void WinLevelWithPin(int level)
    {
        OpenMap(level);
        Map.RestartReturn();
        Until(() => Map.PlayerPin!.StandsAt(Button(level)!));
        StartLevel();
        Win(stars: 2, score: 100);
    }

    [Fact]
    public void After_a_win_the_pin_walks_and_then_the_news_come()
    {
        WinLevelWithPin(60);
        GameUpdateScreen.AskFor();
        ScreenStack.Instance.GoBack();
        Until(() => Top == ScreenNames.Map);

        var start = Stage.RealTime;
        Until(() => Map.PlayerPin!.StandsAt(Button(61)!));
        var arrival = Stage.RealTime;
        Until(() => Top != ScreenNames.Map);
        Assert.Equal("GameUpdateScreen", Top);
        Assert.True(arrival - start > 1.5f);
        Assert.True(Stage.RealTime - arrival > 0.9f);
    }

    [Fact]
    public void Next_opens_the_next_level_while_the_pin_still_walks()
    {
        WinLevelWithPin(60);
        Tap("btn-next");
        Until(() => Top == ScreenNames.BoostScreen);
        Assert.Equal((ScreenNames.BoostScreen, 61), (Top, UserProfile.CurrentLevel));
        Assert.False(Map.PlayerPin!.StandsAt(Button(61)!));
    }

    /// <summary>The land, its picture that is tapped, and the first level there.</summary>
    [Theory]
    [InlineData(1, "map", 1)]
    [InlineData(30, "land", 1161)]
    [InlineData(53, "map", 2081)]
    public void A_tap_on_a_land_in_the_list_leads_there(int land, string picture, int level)
    {
        OpenMap(level: 1200);
        Tap("btn-mapList");
        Until(() => Top == nameof(MapProgress));
        Stage.Run(1);
        var button = Window.Require($"Window/view/content/map/map-{land}/{picture}").Require<Button>();
        Window.Require<MapProgress>().OnMapButtonPressed(button);
        Until(() => Top == ScreenNames.Map);
        Stage.Run(3);
        Assert.True(IsSeen(level));
    }

    [Fact]
    public void After_a_look_at_the_end_all_numbers_are_there_again()
    {
        const int last = 520;
        OpenMap(level: 5);
        UserProfile.SetTotalLevels(last);
        Road.DrawBlockOf(last);
        Assert.False(Button(last + 1)!.Require<ImageView>().Enabled);
        Assert.False(Button(last + 1)!.Require("txt-level").Require<TextView>().Enabled);

        Until(() => InputController.IsInputEnabled);
        Road.Object.Require<RoadEnds>().OnPreviousButtonPressed();
        Stage.Run(2);
        Assert.Equal(1, Road.Lands[0].StartLevel);
        Assert.All(Road.Lands.SelectMany(land => land.LevelButtons), button =>
            Assert.True(button.Require("txt-level").Require<TextView>().Enabled)
        );

        Road.Scroller.ShowPlayersBlock();
        Stage.Run(2);
        Assert.True(IsSeen(5));
    }

    [Fact]
    public void Lands_come_and_go_however_the_road_is_moved()
    {
        OpenMap(level: 1);
        var input = Stage.Service<InputService>();
        for (var notch = 0; notch < 160; notch++)
        {
            // The wheel moves the road by a part of a land.
            input.Wheel(Stage.View.Pixels / 2, 1);
            Stage.Run(0.05f);
            var place = -Road.Ground!.AnchoredPosition.Y / Road.Ground.LocalScale.Y;
            var index = Math.Clamp((int)(place / RoadLands.LandHeight), 0, Road.Lands.Count - 1);
            var land = Road.Lands[index];
            Stage.Run(0.3f);
            Assert.True(land.IsActive && land.Pictures[0].ActiveInTree, $"No land at {place}");
        }

        Assert.False(Road.Lands[0].IsActive);
    }

    /// <summary>
    /// The pointer may also be over a button, but not over an open panel, which covers the whole map.
    /// </summary>
    [Theory]
    [InlineData(640, 1136)]
    [InlineData(1136, 640)]
    public void The_wheel_moves_the_road_wherever_the_pointer_is(int width, int height)
    {
        View = (width, height);
        OpenMap(level: 50);
        var input = Stage.Service<InputService>();
        Assert.Equal(0, RollEverywhere().Still);
        Tap("btn-settings-main");
        Stage.Run(1);
        Assert.Equal(0, RollEverywhere().Moved);

        // In how many places the wheel has moved the road, and in how many it has not.
        (int Moved, int Still) RollEverywhere()
        {
            const int distance = 40;
            var (moved, still) = (0, 0);
            for (var x = distance / 2; x < width; x += distance)
            {
                for (var y = distance / 2; y < height; y += distance)
                {
                    // Up and down by turns, so that the road does not reach its end.
                    var notches = (moved + still) % 2 == 0 ? 1 : -1;
                    var before = Road.Ground!.AnchoredPosition;
                    input.Wheel(new(x, y), notches);
                    Stage.Run(0.1f);
                    if (Road.Ground.AnchoredPosition == before)
                        still++;
                    else
                        moved++;
                }
            }

            return (moved, still);
        }
    }

    /// <summary>The game halts while it gives back memory, which would be seen on a road that moves.</summary>
    [Fact]
    public void Memory_is_given_back_while_nobody_moves_the_road()
    {
        OpenMap(level: 50);
        var input = Stage.Service<InputService>();
        var middle = Stage.View.Pixels / 2;
        var times = 0;
        Stage.Run(5);
        SpareMemory.GiveBack = () => times++;
        Road.Object.Require<RoadMemory>().Release();
        Assert.Equal(1, times);

        // Not while the wheel turns.
        for (var notch = 0; notch < 10; notch++)
        {
            input.Wheel(middle, 1);
            Stage.Run(0.1f);
            if (notch == 0)
                Road.Object.Require<RoadMemory>().Release();
        }

        Assert.Equal(1, times);
        Until(() => times == 2, 3);

        // Not while a finger is on the road.
        input.Press(1, middle);
        Stage.Run(0.5f);
        Road.Object.Require<RoadMemory>().Release();
        Stage.Run(1);
        Assert.Equal(2, times);
        input.Release(1, middle);
        Until(() => times == 3, 3);
    }

    [Fact]
    public void Two_fingers_show_more_of_the_road_also_after_a_level()
    {
        OpenMap(level: 5);
        StartLevel();
        Win(stars: 2, score: 100);
        ToMap();
        var input = Stage.Service<InputService>();
        var middle = Stage.View.Pixels / 2;
        var road = Road.Ground!.Parent!.Require<ScrollView>();
        Stage.Run(3);
        Stage.Run(3);
        var level = Road.LevelButtonRoot!.Require($"Level-{UserProfile.LastUnlockedLevel}");
        var height = level.Position.Y;

        // Two fingers come together, and both wander upward. The road follows neither of them.
        const int firstDistance = 200;
        foreach (var distance in new[] { firstDistance, 180, 160 })
        {
            for (var finger = 1; finger <= 2; finger++)
            {
                var x = finger == 1 ? distance : -distance;
                var place = middle + new System.Numerics.Vector2(x, 300 - distance);
                if (distance == firstDistance)
                    input.Press(finger, place);
                else
                    input.Move(finger, place);
            }

            Stage.Step();
        }

        var zoom = Road.Ground!.Require<PinchZoom>();
        Assert.Equal(zoom.MaxZoomSize, zoom.Size);
        Assert.Equal(height, level.Position.Y, 0.02f);

        input.Release(1, middle);
        Stage.Run(0.1f);
        Assert.True(road.Enabled);
    }

    [Fact]
    public void The_window_of_the_next_level_answers_at_once()
    {
        OpenMap(level: 12);
        Tap("btn-play");
        Until(() => Top == ScreenNames.BoostScreen);
        Stage.Run(0.2f);
        Assert.True(InputController.IsInputEnabled);
    }

    [Fact]
    public void Stars_won_on_another_device_are_seen_at_once()
    {
        OpenMap(level: 20);
        StartAgain();
        ToMap();
        // Two levels with as many stars look alike.
        Assert.Equal(Look(9), Look(8));
        LevelComparison.Compare([
            new LevelRecord
            {
                LevelNo = 8,
                LevelStar = 3,
                LevelScore = 9000,
            },
        ]);

        Stage.Run(1);
        Assert.NotEqual(Look(9), Look(8));
        Assert.True(IsSeen(20));
    }

    /// <summary>The newest level that was won there, and whether the loading screen hides the way to it.</summary>
    [Theory]
    [InlineData(24, false)]
    [InlineData(300, true)]
    public void Progress_from_another_device_leads_into_another_land_behind_the_loading_screen(
        int reached,
        bool isLoading
    )
    {
        OpenMap(level: 20);
        StartAgain();
        ToMap();
        LevelComparison.Compare([
            new LevelRecord
            {
                LevelNo = reached,
                LevelStar = 3,
                LevelScore = 9000,
            },
        ]);
        Assert.Equal(isLoading, TryWait(() => Stage.FindFirst<PlainLoadingScreen>() != null, 1));

        Stage.Run(2);
        Assert.Null(Stage.FindFirst<PlainLoadingScreen>());
        Assert.True(IsSeen(reached + 1));
        Assert.True(Map.PlayerPin!.StandsAt(Button(UserProfile.LastUnlockedLevel)!));
    }

    [Fact]
    public void An_event_gives_the_road_back()
    {
        OpenMap(level: 5);
        var road = Map.Ground;
        TimedEvents.Instance.Activate(TimedEventKind.Level_5);
        TimedEvents.Instance.Enter();
        LevelTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(3600));
        EventLevels.Begin(nameof(TimedEventKind.Level_5), 5);
        Map.RestartReturn();
        Stage.Run(5);
        Assert.Equal("EpisodeContainer-1-Level_5", Map.Ground!.Name);

        ScreenStack.Instance.GoBack();
        Stage.Run(5);
        Assert.Same(road, Map.Ground);
        Assert.True(road!.ActiveInTree && IsSeen(5));
    }

    [Fact]
    public void Without_friends_there_is_no_way_to_them()
    {
        OpenMap(level: 5);
        Settings.SetInt(MakersConstants.SocialSwitch, 0);
        Map.RestartReturn();
        Stage.Run(1);
        Assert.False(MapScreen.Instance!.Object.Require("SafeArea/btn-inbox").ActiveSelf);
    }

    [Theory]
    [InlineData("btn-mapList", "MapProgress")]
    [InlineData("btn-megaBonus", "MegaBonus")]
    [InlineData("btn-removeAds", "RemoveAdsInfoPopup")]
    public void Buttons_open_their_windows_and_leave_the_input_open(string button, string window)
    {
        OpenMap(level: 5);
        Tap(button);
        Until(() => Top == window);
        Assert.False(InputController.IsInputEnabled);
        Until(() => InputController.IsInputEnabled, 3);
        Assert.NotEqual(true, GameUIController.Instance.UICanvas!.Find("CommonSync")?.ActiveInTree);
    }

    [Fact]
    public void A_level_without_a_board_says_so_and_takes_no_life()
    {
        OpenMap(LastEpisode.Level);
        UserProfile.SetLastUnlockedLevel(LastEpisode.Level + 1);
        Tap("btn-play");
        Until(() => Top != ScreenNames.Map);
        Assert.Equal("CommonPopup", Top);
        Assert.Equal(5, Lives.LivesCount);
    }
}
