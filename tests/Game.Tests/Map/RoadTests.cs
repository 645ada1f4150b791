using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>The road shows the player's level and the lands around it, in every shape of the window.</summary>
public sealed class RoadTests : RoadTest
{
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

    /// <param name="first">The first level that is shown.</param>
    /// <param name="ends">See <see cref="Ends"/>.</param>
    [Theory]
    [InlineData(1, 1, "Next")]
    [InlineData(BlockSize, 1, "Next")]
    [InlineData(BlockSize + 1, BlockSize + 1, "PreNext")]
    public void It_shows_the_four_hundred_levels_around_the_player(int level, int first, string ends)
    {
        // The road leaves this room above its last land.
        const int roomAbove = 120,
            landsOfBlock = BlockSize / LandSize;
        OpenRoadAndCheckPlayer(level);
        Assert.Equal((first, ends), (Road.Lands[0].StartLevel, Ends));
        Assert.Equal(landsOfBlock * RoadLands.LandHeight + roomAbove, (int)Road.GroundRect!.Size.Y);
    }

    [Fact]
    public void It_ends_with_a_cloud_above_the_last_land()
    {
        const int roomForCloud = 225;
        var first = StartOfBlock(LastEpisode.Level);
        var lands = (LastEpisode.Level + 1 - first) / LandSize;
        OpenRoadAndCheckPlayer(LastEpisode.Level);
        Assert.Equal((first, "PreCloud"), (Road.Lands[0].StartLevel, Ends));
        Assert.Equal(lands * RoadLands.LandHeight + roomForCloud, (int)Road.GroundRect!.Size.Y);
    }

    /// <summary>
    /// Starts the game for a player who has come so far. Everywhere on the road they are seen at their level, and lands
    /// out of view are switched off.
    /// </summary>
    private void OpenRoadAndCheckPlayer(int level)
    {
        OpenMap(level);
        StartAgain();
        Until(() => Map.PlayerPin != null && Map.PlayerPin.IsAt(Button(level)!));
        Assert.True(IsSeen(level));
        // Hard levels stand out also while the player is there.
        Assert.True(Look(level) is "map_current" or "map_hard_0", Look(level));
        Assert.InRange(Road.Lands.Count(land => land.IsShown), 2, 4);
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

    /// <summary>Half way the map begins to glide to the player, while the window still changes.</summary>
    [Fact]
    public void The_player_is_in_view_after_the_window_has_been_dragged_from_wide_to_upright()
    {
        const int playersLevel = 60,
            wide = 960,
            upright = 540;
        View = (wide, upright);
        OpenMap(playersLevel);
        ToMap();
        for (var way = 0; way <= wide - upright; way += 6)
        {
            Stage.View.Resize(wide - way, upright + way);
            Stage.Step();
        }

        Stage.Run(2);
        Assert.True(IsSeen(playersLevel));
    }

    [Fact]
    public void The_ring_around_the_players_level_stays_with_who_has_won_all()
    {
        OpenMap(LastEpisode.Level);
        Record.LevelScore = 1000;
        LevelRecords.Update(Record);
        StartAgain();
        Until(() => Map.PlayerPin != null && Map.PlayerPin.IsAt(Button(LastEpisode.Level)!));
        Assert.True(UserProfile.HasWonAll);
        var distance = (
            Road.Object.Require<RoadLevelRing>().Ring!.LocalPosition - Button(LastEpisode.Level)!.LocalPosition
        ).Length();
        Assert.InRange(distance, 0, 100);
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

    [Fact]
    public void An_event_gives_the_road_back()
    {
        OpenMap(level: 5);
        var road = Map.Ground;
        TimedEvents.Instance.Activate(TimedEventKind.Level_5);
        TimedEvents.Instance.EnterTournament();
        LevelTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(3600));
        EventLevels.StartEvent(nameof(TimedEventKind.Level_5), 5);
        Map.RestartReturn();
        Stage.Run(5);
        Assert.Equal("EpisodeContainer-1-Level_5", Map.Ground!.Name);

        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(5);
        Assert.Same(road, Map.Ground);
        Assert.True(road!.ActiveInTree && IsSeen(5));
    }
}
