using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>
/// The player moves the road with the wheel, with fingers and with buttons, and lands come into view.
/// </summary>
public sealed class RoadScrollTests : RoadTest
{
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
            Assert.True(land.IsShown && land.Pictures[0].ActiveInTree, $"No land at {place}");
        }

        Assert.False(Road.Lands[0].IsShown);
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
        Stage.Run(6);
        var level = Road.LevelButtonRoot!.Require($"Level-{UserProfile.LastUnlockedLevel}");
        var heightOfLevel = level.Position.Y;

        // Two fingers come together, and both wander upward. The road follows neither of them.
        const int firstDistance = 200;
        foreach (var distance in new[] { firstDistance, 180, 160 })
        {
            for (var finger = 1; finger <= 2; finger++)
            {
                var x = finger == 1 ? distance : -distance;
                // This grows as the distance shrinks.
                var height = 300 - distance;
                var place = middle + new System.Numerics.Vector2(x, height);
                if (distance == firstDistance)
                    input.Press(finger, place);
                else
                    input.Move(finger, place);
            }

            Stage.Step();
        }

        var zoom = Road.Ground!.Require<PinchZoom>();
        Assert.Equal(zoom.MaxZoomSize, zoom.Size);
        Assert.Equal(heightOfLevel, level.Position.Y, 0.02f);

        input.Release(1, middle);
        Stage.Run(0.1f);
        Assert.True(road.Enabled);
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
        Road.Object.Require<MapMemoryCleaner>().Release();
        Assert.Equal(1, times);

        // Not while the wheel turns.
        for (var notch = 0; notch < 10; notch++)
        {
            input.Wheel(middle, 1);
            Stage.Run(0.1f);
            if (notch == 0)
                Road.Object.Require<MapMemoryCleaner>().Release();
        }

        Assert.Equal(1, times);
        Until(() => times == 2, 3);

        // Not while a finger is on the road.
        input.Press(1, middle);
        Stage.Run(0.5f);
        Road.Object.Require<MapMemoryCleaner>().Release();
        Stage.Run(1);
        Assert.Equal(2, times);
        input.Release(1, middle);
        Until(() => times == 3, 3);
    }
}
