/*
 * Runs flights in short steps of stage time and looks at positions on the way, because the end
 * point alone would not show a swing or a trip past the edge. The bounds come from the view: half
 * its height, and that times the aspect for half its width. The rocket on a wick is judged by the
 * scales of its two wick parts and by which object is its top.
 */
using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// What flies over the board in a curve swings out, but never out of the window. Rockets on a wick fly straight up.
/// </summary>
public sealed class CurvedFlightTests : BoardTest
{
    [Fact]
    public void What_flies_at_the_boss_goes_aside_but_stays_in_the_window()
    {
        Build("1 2 / 3 4");
        var edge = Stage.View.HalfHeight * Stage.View.Aspect;
        for (var flight = 0; flight < 20; flight++)
        {
            // They begin near the edge and in the middle by turns.
            var start = flight % 2 == 0 ? edge * 0.8f : 0;
            var sweet = ParticleSpawner.ParticlePool.Spawn("Candy_1")!;
            sweet.Add<PortraitBossHitFlight>().StartAnimation(new Vector3(start, 0, -1), new Vector3(0, 2, -1));
            var farthest = start;
            for (var step = 0; step < 20; step++)
            {
                Stage.Run(0.04f);
                farthest = MathF.Max(farthest, sweet.Position.X);
            }

            // The flight ends at X 0, so a straight one would never pass its start on the right.
            // Going beyond it proves the swing.
            Assert.InRange(farthest, start + 0.01f, edge);
            ParticleSpawner.ParticlePool.Despawn(sweet);
        }
    }

    [Theory]
    [InlineData(640, 1136)]
    [InlineData(1136, 640)]
    public void Rockets_and_trails_swing_out_but_not_out_of_the_window(int width, int height)
    {
        // The size must be set first, since the corner is worked out from the view.
        Stage.View.Resize(width, height);
        // From near one corner to near the two beside it.
        var corner = new Vector3(Stage.View.HalfHeight * Stage.View.Aspect, Stage.View.HalfHeight, 0);
        var start = corner * 0.8f;
        // Each end mirrors one coordinate: with a corner at (3, 5), the start is (2.4, 4) and the
        // ends are (2.4, -4) and (-2.4, 4).
        Vector3[] ends = [start with { Y = -start.Y }, start with { X = -start.X }];
        List<SceneObject> flying = [];
        for (var round = 0; round < 10; round++)
            foreach (var end in ends)
            {
                Fly<RocketFlight>(end);
                Fly<ColourBombTrail>(end);
            }

        var landing = Stage.Time + 1;
        while (Stage.Time < landing)
        {
            Stage.Step();
            Assert.All(flying, one => Assert.True(IsInWindow(one.Position), $"{one.Position}"));
        }

        bool IsInWindow(Vector3 place) => MathF.Abs(place.X) < corner.X && MathF.Abs(place.Y) < corner.Y;

        void Fly<T>(Vector3 end)
            where T : CurvedFlight, new()
        {
            var one = new SceneObject("flying");
            new SceneObject("img", one).Add<SpriteView>();
            one.Add<T>().StartAnimation(start, end);
            flying.Add(one);
        }
    }

    [Fact]
    public void The_wick_of_a_colour_rocket_burns_down_and_the_next_one_has_its_own_count()
    {
        var rocket = Templates.Load("GamePlay/colorRocket")!.Spawn().Require<ColourRocket>();
        rocket.ShowCount(2);
        // A count of 2 leaves only the part that lies across; the 4 below shows both.
        Assert.Equal((0, 1), WickLeft());
        rocket.Burn();
        Stage.Run(0.25f);
        Assert.InRange(WickLeft().Across, 0.4f, 0.6f);
        Stage.Run(0.3f);
        Assert.Equal((0, 0), WickLeft());

        // Kept from before the launch, because afterwards the same name finds the top of the next
        // rocket.
        var top = rocket.Object.Require("top");
        Assert.True(top.Require("flame").ActiveSelf);
        rocket.Launch(Vector2.UnitY, nextCount: 4, nextColour: 2);
        Stage.Run(0.5f);
        Assert.True(top.Position.Y > 2);
        Assert.NotSame(top, rocket.Object.Require("top"));
        Assert.Equal((1, 1), WickLeft());
        Assert.Equal(4, rocket.Count);

        // The one that has flown away is destroyed.
        Stage.Run(1.1f);
        // The variable still holds its reference, so this relies on the engine's own comparison
        // with null.
        Assert.True(top == null);

        (float Upright, float Across) WickLeft() =>
            (rocket.Object.Require("upright").LocalScale.Y, rocket.Object.Require("across").LocalScale.X);
    }
}
