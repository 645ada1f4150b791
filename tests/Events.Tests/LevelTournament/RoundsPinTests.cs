using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// The pin that marks the player's level, on the map of a tournament over levels of its own and back on the road.
/// </summary>
public sealed class RoundsPinTests : RoundsPlayTest
{
    [Theory]
    [InlineData(5, 1280, 800)]
    [InlineData(10, 640, 1136)]
    public void The_pin_leaves_the_next_number_to_be_read(int levels, int width, int height)
    {
        View = (width, height);
        Announce(levels);
        Enter();
        var (ground, frame) = (MapController.Instance!.LevelButtonRoot!, MapController.Instance.PlayerPin!);
        for (var level = 1; level < levels; level++)
        {
            WonLevels.StoreRecords($"Level_{levels}", reached: level, won: level);
            frame.StartRoutine(frame.InTournament.WalkToNextLevel(level));
            Stage.Run(5);
            var pin = Corners(frame.Object.Require("Content"));
            var number = Corners(ground.Require($"Level-{level + 1}/txt-level-{level + 1}"));
            var isBeside = pin.Max.X < number.Min.X || pin.Min.X > number.Max.X;
            var isAboveOrBelow = pin.Min.Y > number.Max.Y || pin.Max.Y < number.Min.Y;
            Assert.True(isBeside || isAboveOrBelow, $"The pin at {level} lies over the next number");
            Assert.InRange(Math.Abs(frame.Object.Position.X - ground.Require($"Level-{level}").Position.X), 0, 0.01f);
        }

        static (Vector3 Min, Vector3 Max) Corners(SceneObject part) =>
            (part.ToWorld(new Vector3(part.Rect!.Min, 0)), part.ToWorld(new Vector3(part.Rect.Max, 0)));
    }

    /// <param name="seconds">From the tap that leads to the tournament's map to the first turn.</param>
    /// <param name="turns">How often the window is turned then.</param>
    [Theory]
    // The road is still shown.
    [InlineData(5, 0.5f, 1)]
    [InlineData(10, 0.5f, 1)]
    // The maps have changed.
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
            var isWide = turn % 2 == 0;
            Stage.View.Resize(isWide ? 1280 : 640, isWide ? 800 : 1136);
        }

        WaitForMap();
        Stage.Run(3);
        AssertPinStandsAt(1);
        Assert.InRange(MapController.Instance!.PlayerPin!.Object.Position.Y, -2, 2);
        Tap("btn-leave");
        WaitForRoad();
        Assert.Equal(Vector3.One, MapController.Instance.PlayerPin.Object.LocalScale);
    }

    /// <summary>The player has won some levels so quickly that the map could never glide to the pin.</summary>
    [Fact]
    public void In_a_wide_window_the_pin_is_in_sight_before_it_walks_on()
    {
        View = (1280, 720);
        Announce(10);
        Enter();
        var map = MapController.Instance!;
        var pin = map.PlayerPin!.Object;
        pin.Position = map.FindLevelButton(8)!.Position;
        Assert.True(pin.Position.Y > Stage.View.HalfHeight);
        map.OnLevelEnded(new FinishedLevel { WalksToNextLevel = true });
        map.RestartReturn();
        Stage.Step();
        Assert.Equal(0, pin.Position.Y, 0.01f);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void After_a_win_on_the_road_the_pin_still_stands_at_the_first_level(int levels)
    {
        // The player wins level 39. After level 40, the last one of its land, a treasure would open.
        Announce(levels, newest: NewestOnRoad - 1);
        Tap("btn-close");
        ToMap();
        StartLevel();
        Win(stars: 3, score: 1000);
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
        ToMap();
        Tap(MapButton);
        WaitForMap();
        Stage.Run(3);
        AssertPinStandsAt(1);
    }

    /// <param name="startsOverFrom">The second level was lost, and the pin would go back from there; 0 if not.</param>
    /// <param name="walksOn">A level was won, and the pin would go on.</param>
    [Theory]
    [InlineData(0, true)]
    [InlineData(2, false)]
    public void A_player_who_leaves_before_the_pin_moves_finds_it_at_its_level_the_next_time(
        int startsOverFrom,
        bool walksOn
    )
    {
        Announce(5);
        Enter();
        MapController.Instance!.OnLevelEnded(
            new FinishedLevel { StartsOverFrom = startsOverFrom, WalksToNextLevel = walksOn }
        );
        Tap("btn-leave");
        WaitForRoad();
        ToMap();
        Tap(MapButton);
        WaitForMap();
        Stage.Run(3);
        AssertPinStandsAt(1);
    }
}
