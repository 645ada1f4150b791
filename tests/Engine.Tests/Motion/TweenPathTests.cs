using System.Numerics;
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>Objects fly along paths and curves.</summary>
public sealed class TweenPathTests : TweenTest
{
    [Fact]
    public void Paths_run_through_their_points_at_the_given_speed()
    {
        var bee = new SceneObject("bee");
        Tween.MoveTo(
            bee,
            new TweenArgs
            {
                Path = [new Vector3(2, 0, 0), new Vector3(4, 0, 0)],
                Speed = 4,
                Ease = Ease.Linear,
            }
        );
        RunTo(0.5f);
        Assert.Equal(2, bee.Position.X, 0.01f);
        Stage.Run(0.5f);
        Assert.Equal(new Vector3(4, 0, 0), bee.Position);
        Assert.False(Tween.IsMoving(bee));
    }

    /// <summary>
    /// Sweets that fly to a goal first go a little back. They must neither turn on the spot at full speed nor stand
    /// still in the air.
    /// </summary>
    /// <param name="x">Where the goal is.</param>
    [Theory]
    [InlineData(1.5f, 4)]
    [InlineData(-3, 4)]
    [InlineData(0, 6)]
    [InlineData(4, 2.5f)]
    [InlineData(3, 1)]
    public void A_path_turns_softly(float x, float y)
    {
        // How sharply it may turn for its speed, and how slow and fast it may be, in units for each step.
        const float sharpest = 0.03f,
            slowest = 0.015f,
            fastest = 0.3f;
        const int steps = 48;
        // The place where the sweets turn is there twice, a hair apart. That must not make them halt.
        var way = new Spline(
            Vector3.Zero,
            new Vector3(-0.5f, -0.3f, 0),
            new Vector3(-0.5f, -0.3f, 0.0004f),
            new Vector3(x, y, 0)
        );
        var places = Enumerable.Range(0, steps + 1).Select(step => way.At(step / (float)steps)).ToList();
        var moves = places.Zip(places.Skip(1), (from, to) => to - from).ToList();
        Assert.Equal(new Vector3(x, y, 0), places[^1]);
        Assert.All(moves.Zip(moves.Skip(1)), pair =>
        {
            var before = pair.First.Length();
            var after = pair.Second.Length();
            var turn = MathF.Acos(Math.Clamp(Vector3.Dot(pair.First, pair.Second) / before / after, -1, 1));
            Assert.InRange(turn * Math.Max(before, after), 0, sharpest);
            Assert.InRange(before, slowest, fastest);
        });
        // An ease may ask for more than the end: it goes straight on.
        Assert.InRange(Vector3.Distance(way.At(1.02f) - places[^1], moves[^1]), 0, 0.02f);
    }

    [Fact]
    public void A_chain_of_curves_runs_from_its_first_to_its_last_point()
    {
        var way = new SceneObject("way") { LocalPosition = new Vector3(10, 0, 0) }.Add<BezierSpline>();
        Assert.Equal(new Vector3(10, 0, 0), way.GetPoint(0.5f));
        way.Points = [new(0, 0, 0), new(0, 1, 0), new(1, 2, 0), new(2, 2, 0), new(3, 2, 0), new(4, 1, 0), new(4, 0, 0)];
        Assert.Equal(new Vector3(10, 0, 0), way.GetPoint(-1));
        Assert.Equal(new Vector3(12, 2, 0), way.GetPoint(0.5f));
        Assert.Equal(new Vector3(14, 0, 0), way.GetPoint(1));
        Assert.Equal(new Vector3(10.625f, 1.375f, 0), way.GetPoint(0.25f));
    }
}
