/*
 * Runs tweens for set times and reads what they have made of an object, on the way and at the end.
 * The ease formulas are read directly, without an object. A typical test makes an object, starts
 * one or more tweens on it, lets the stage run and then compares. Positions and scales at rest are
 * compared exactly, so an end value that is only nearly reached fails.
 */
using System.Numerics;
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>
/// The values that a tween runs through: with eases, the shortest way round, again and again, or shaking.
/// </summary>
public sealed class TweenValueTests : TweenTest
{
    [Fact]
    public void Eases_begin_and_end_in_place_and_run_their_way()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            // Just inside both ends, a jump at the start or the finish would show. The enum itself
            // is walked, so an ease added to it is covered too.
            Assert.Equal(0, Eases.At(ease, 0.00001f), 0.01f);
            Assert.Equal(1, Eases.At(ease, 0.99999f), 0.01f);
        }

        // OutExpo has covered 1 - 2^-3 = 0.875 of the way at 0.3, InCubic only 0.5 * 0.5 * 0.5 =
        // 0.125 at half time, and InBack first swings below its start.
        Assert.True(Eases.At(Ease.OutExpo, 0.3f) > 0.8f);
        Assert.True(Eases.At(Ease.InCubic, 0.5f) < 0.2f);
        Assert.True(Eases.At(Ease.InBack, 0.3f) < 0);
        Assert.True(Eases.TryParse("easeInBack", out var parsed) && parsed == Ease.InBack);
        Assert.False(Eases.TryParse("easeSideways", out _));
    }

    /// <param name="whole">Through the whole difference, not the shortest way.</param>
    /// <param name="half">The angle after half the time.</param>
    [Theory]
    [InlineData(350, 10, false, 0)]
    [InlineData(350, 10, true, 180)]
    [InlineData(0, 720, true, 0)]
    [InlineData(90, 0, false, 45)]
    public void Angles_turn_the_shortest_way_or_through_the_whole_difference(
        float from,
        float to,
        bool whole,
        float half
    )
    {
        var wheel = Make();
        wheel.Angle = from;
        var turned = 0f;
        var last = from;
        wheel
            .DoRotate(to, 1, whole)
            .SetEase(Ease.Linear)
            .OnStep(() =>
            {
                // Adds up the size of the turn in each step. This holds only while a step turns
                // less than 180 degrees, since Shortest would take a larger one for a turn the
                // other way.
                turned += Math.Abs(Angles.Shortest(last, wheel.Angle));
                last = wheel.Angle;
            });
        RunTo(0.5f);
        // Compared as a turn, not as a number, so that 360 counts as 0: from 350 to 10 the
        // shortest way is +20, which is 360 at half time.
        Assert.Equal(0, Angles.Shortest(half, wheel.Angle), 0.1f);
        Stage.Run(0.5f);
        Assert.Equal(0, Angles.Shortest(to, wheel.Angle), 0.01f);
        // Only the sum tells two full turns from none, as 720 and 0 point the same way. The cases
        // expect 20, 340, 720 and 90 degrees.
        Assert.Equal(whole ? Math.Abs(to - from) : Math.Abs(Angles.Shortest(from, to)), turned, 0.1f);
    }

    [Fact]
    public void Punches_and_shakes_end_on_the_resting_value_whatever_meets_them()
    {
        var sweet = Make();
        sweet.DoPunchScale(new Vector3(0.3f), 0.4f);
        Stage.Run(0.1f);
        // Begins while the first punch still has the scale displaced. If it took that scale for
        // the resting one, the object would not come back to exactly one.
        Tween.PunchScale(
            sweet,
            new TweenArgs
            {
                X = 0.2f,
                Y = 0.2f,
                Time = 0.5f,
            }
        );
        Tween.ShakePosition(
            sweet,
            new TweenArgs
            {
                X = 0.1f,
                Y = 0.1f,
                Speed = 2,
            }
        );
        // Moves the object while it shakes, so the place where the shake ends has to be the goal
        // of the move.
        sweet.DoMove(There, 0.3f);
        Stage.Run(0.1f);
        Assert.NotEqual(1, sweet.LocalScale.X);
        Stage.Run(0.6f);
        Assert.Equal(There, sweet.Position);
        Assert.Equal(Vector3.One, sweet.LocalScale);

        // Stopped in the middle, they leave the object where it rests.
        sweet.DoShakePosition(1, new Vector3(0.2f, 0.2f, 0));
        Stage.Run(0.2f);
        Assert.NotEqual(There, sweet.Position);
        Tween.Stop(sweet);
        Assert.Equal(There, sweet.Position);
    }

    [Fact]
    public void A_relative_move_can_be_started_again()
    {
        var sweet = Make();
        var tween = sweet.DoMove(new Vector3(1, 0, 0), 0.1f).SetRelative();
        Stage.Run(0.1f);
        Assert.Equal(Here.X + 1, sweet.Position.X);
        Assert.False(tween.IsActive);
        // Restarting works on a tween that has ended, and puts the object back at once, before
        // another frame runs.
        tween.Restart();
        Assert.Equal(Here, sweet.Position);
    }

    [Fact]
    public void A_move_can_go_there_and_back()
    {
        var sweet = Make();
        // The two loops take 0.1 seconds each: one there, one back.
        sweet.DoMove(There, 0.1f).SetLoops(2, LoopKind.PingPong);
        RunTo(0.1f);
        Assert.Equal(There.X, sweet.Position.X, 0.1f);
        Stage.Run(0.1f);
        Assert.Equal(Here, sweet.Position);
    }

    [Fact]
    public void A_tween_can_begin_elsewhere_and_end_where_the_object_is()
    {
        var sweet = Make();
        Tween.ScaleFrom(
            sweet,
            new TweenArgs
            {
                Scale = Vector3.Zero,
                Time = 0.2f,
                Delay = 0.1f,
            }
        );
        // The start value is set in the call itself, although the delay holds back the motion.
        // Delay and time together make the 0.3 seconds below.
        Assert.Equal(Vector3.Zero, sweet.LocalScale);
        Stage.Run(0.3f);
        Assert.Equal(Vector3.One, sweet.LocalScale);
    }

    [Fact]
    public void Values_are_handed_to_methods_by_name_and_may_ignore_the_time_scale()
    {
        Clock.TimeScale = 0;
        var bar = new SceneObject("bar");
        var listener = bar.Add<Listener>();
        Tween.ValueTo(
            bar,
            new TweenArgs
            {
                From = 1,
                To = 4,
                Time = 3 / 60f,
                Ease = Ease.Linear,
                OnUpdate = "Moved",
                IgnoreTimeScale = true,
            }
        );
        // Keeps to the time scale, which is 0, so it does not move even after twice its time. The
        // value above gains 1 per frame, and its 2.0 is the one that is not told.
        bar.DoMove(There, 0.1f);
        Stage.Run(0.2f);
        // It runs for three frames. The one in which it was made counts, but is not told.
        Assert.Equal(["at 3.0", "at 4.0"], listener.Heard);
        Assert.Equal(Vector3.Zero, bar.Position);
    }
}
