/*
 * Starts tweens on objects of a stage that is stepped by hand, lets an exact span of time pass,
 * and compares places, scales, angles and callbacks with the expected values. The base class gives
 * each test its own stage. RunTo is meant for tweens just made, as it takes off the step that
 * already counts; from there Stage.Run moves time on. Listener notes what reaches it when a tween
 * calls a method by its name. The later tests turn to prepared tweens, missing targets, failing
 * callbacks, memory and the loss of focus.
 */
using System.Numerics;
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>
/// Tweens, which move, turn, scale and fade objects over time. There are two ways to start them: by a method of the
/// object (DoMove), and by name with arguments (Tween.MoveTo).
/// </summary>
public sealed class TweenTests : StageTest
{
    /// <summary>Has methods that tweens call by their names.</summary>
    private sealed class Listener : Component
    {
        /// <summary>
        /// Holds the calls in the order in which they came, so tests can compare order as well as
        /// content.
        /// </summary>
        public List<string> Heard { get; } = [];

        /// <summary>
        /// Tweens find these methods through strings such as "Landed", private or not. The compiler
        /// does not check those strings, so a renamed method needs its strings changed too.
        /// </summary>
        private void Landed(int cell) => Heard.Add($"landed {cell}");

        private void Moved(float value) => Heard.Add($"at {value:0.0}");

        /// <summary>
        /// Calling an iterator method runs none of its body. "first" is heard only if the tween
        /// hands the result on as a routine, and "then" only if that routine goes on after its
        /// wait.
        /// </summary>
        private IEnumerator<Wait> LandedSlowly()
        {
            Heard.Add("first");
            yield return Wait.Seconds(0.1f);
            Heard.Add("then");
        }
    }

    /// <summary>
    /// The two places differ in X alone, 1 and 5, so X shows the progress, and a changed Y or Z
    /// shows that something else moved the object.
    /// </summary>
    private static readonly Vector3 Here = new(1, 2, 3);
    private static readonly Vector3 There = new(5, 2, 3);

    /// <summary>Runs until tweens just made are so many seconds old. The step in which they are made counts.</summary>
    private void RunTo(float age) => Stage.Run(age - Clock.FrameTime);

    /// <summary>Makes an object that stands <see cref="Here"/>.</summary>
    private SceneObject Make(string name = "sweet") => new(name) { LocalPosition = Here };

    [Fact]
    public void Eases_begin_and_end_in_place_and_run_their_way()
    {
        // The probes lie just inside the ends. An ease that merely snaps to 0 and 1 at the exact
        // ends, and jumps there, would fail.
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal(0, Eases.At(ease, 0.00001f), 0.01f);
            Assert.Equal(1, Eases.At(ease, 0.99999f), 0.01f);
        }

        // By the usual formulas these are about 0.875 for OutExpo, 0.125 for InCubic and -0.08 for
        // InBack, which first pulls back behind its start.
        Assert.True(Eases.At(Ease.OutExpo, 0.3f) > 0.8f);
        Assert.True(Eases.At(Ease.InCubic, 0.5f) < 0.2f);
        Assert.True(Eases.At(Ease.InBack, 0.3f) < 0);
        Assert.True(Eases.TryParse("easeInBack", out var parsed) && parsed == Ease.InBack);
        Assert.False(Eases.TryParse("easeSideways", out _));
    }

    [Fact]
    public void Both_ways_to_start_a_tween_have_their_own_default_ease()
    {
        // From x = 1 to x = 5.
        var named = Make();
        var chained = Make();
        Tween.MoveTo(named, There, 1);
        chained.DoMove(There, 1);
        RunTo(0.5f);
        // At half the time OutExpo has done about 0.97 of the way and OutQuad 0.75, so X is near
        // 4.88 and exactly 4. The gap is far wider than the tolerance, and swapped defaults would
        // show.
        Assert.Equal(1 + 4 * Eases.At(Ease.OutExpo, 0.5f), named.Position.X, 0.01f);
        Assert.Equal(1 + 4 * Eases.At(Ease.OutQuad, 0.5f), chained.Position.X, 0.01f);
        Stage.Run(0.5f);
        Assert.Equal(There, named.Position);
        Assert.Equal(There, chained.Position);
    }

    [Fact]
    public void A_wait_of_the_same_length_ends_after_the_tween()
    {
        var sweet = Make();
        var seen = Vector3.Zero;
        // The tween and the wait start in the same step with the same length. Code after such a
        // wait relies on the object having arrived, so the wait may not end before the tween's
        // last step.
        IEnumerator<Wait> Move()
        {
            sweet.DoMove(There, 0.2f);
            yield return Wait.Seconds(0.2f);
            seen = sweet.Position;
        }

        sweet.Add<Listener>().StartRoutine(Move());
        Stage.Run(0.3f);
        // An exact comparison: a read one step early would give a place just short of the goal,
        // and a routine that never came back would leave zero.
        Assert.Equal(There, seen);
    }

    [Fact]
    public void Completion_reaches_every_component_that_has_the_method_and_starts_routines()
    {
        var board = new SceneObject("board");
        var first = board.Add<Listener>();
        var second = board.Add<Listener>();
        // A component of another type on the same object, so the call by name has to pick out
        // those that can take it.
        board.Add<GroupAlpha>();
        var sweet = Make();
        Tween.MoveTo(
            sweet,
            new TweenArgs
            {
                X = 5,
                Time = 0.1f,
                OnComplete = "Landed",
                OnCompleteTarget = board,
                OnCompleteArgument = 7,
            }
        );
        // It ends in the same step as the move above. The routine it starts then waits 0.1 seconds
        // more, which fits into the 0.3 run below.
        Tween.ScaleTo(
            sweet,
            new TweenArgs
            {
                X = 2,
                Time = 0.1f,
                OnComplete = "LandedSlowly",
                OnCompleteTarget = board,
            }
        );
        Stage.Run(0.3f);
        // Tweens that end together complete in the order in which they were started.
        Assert.Equal(["landed 7", "first", "then"], first.Heard);
        Assert.Equal(first.Heard, second.Heard);
        // Only X was given; the other axes keep their scale of 1.
        Assert.Equal(new Vector3(2, 1, 1), sweet.LocalScale);
    }

    [Fact]
    public void A_newer_move_takes_over_when_it_starts_moving_and_the_older_still_completes()
    {
        var sweet = Make();
        var done = new List<string>();
        sweet.DoMove(new Vector3(9, 9, 0), 0.5f).OnComplete(() => done.Add("fall"));
        sweet.DoMove(There, 0.1f).SetDelay(0.2f).OnComplete(() => done.Add("side"));
        RunTo(0.2f);
        // The newer move is still in its delay, so the older one has carried Y from 2 towards 9.
        Assert.True(sweet.Position.Y > 3);
        Stage.Run(0.1f);
        // The newer move ran from 0.2 to 0.3. Y is back at 2, which shows that the older one no
        // longer writes the position.
        Assert.Equal(There, sweet.Position);
        // The older tween has 0.2 seconds left, but having lost the position it does not count as
        // moving.
        Assert.False(Tween.IsMoving(sweet));
        Stage.Run(0.3f);
        Assert.Equal(There, sweet.Position);
        // The older one completes at 0.5, after the newer, and code that waits for its callback is
        // not left hanging.
        Assert.Equal(["side", "fall"], done);
    }

    [Fact]
    public void Moving_turning_and_scaling_run_side_by_side_and_two_of_a_kind_in_turn()
    {
        var sweet = Make();
        Tween.MoveTo(sweet, There, 0.2f);
        Tween.ScaleTo(sweet, new Vector3(1.5f), 0.15f);
        // The delay equals the length of the first scaling, so this one begins where that ends and
        // must not take over earlier.
        Tween.ScaleTo(
            sweet,
            new TweenArgs
            {
                Scale = Vector3.One,
                Time = 0.1f,
                Delay = 0.15f,
            }
        );
        Tween.RotateTo(sweet, new TweenArgs { Angle = 90, Time = 0.2f });
        RunTo(0.15f);
        Assert.Equal(1.5f, sweet.LocalScale.X, 0.001f);
        // At an age of 0.25 the last of the four is over: the second scaling needs 0.15 + 0.1, the
        // move and the turn 0.2.
        Stage.Run(0.1f);
        Assert.Equal(There, sweet.Position);
        Assert.Equal(Vector3.One, sweet.LocalScale);
        Assert.Equal(90, sweet.Angle);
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
                // Adds up the way really turned, which the final angle cannot tell: 0 and 720 look
                // alike. Shortest gives the true part as long as one step turns less than 180
                // degrees.
                turned += Math.Abs(Angles.Shortest(last, wheel.Angle));
                last = wheel.Angle;
            });
        RunTo(0.5f);
        // Compared as a difference of angles, since 0 and 360 are the same place. From 350 to 10
        // the short way passes 0 after 10 degrees; the whole way goes back 340 and is at 350-170 =
        // 180.
        Assert.Equal(0, Angles.Shortest(half, wheel.Angle), 0.1f);
        Stage.Run(0.5f);
        Assert.Equal(0, Angles.Shortest(to, wheel.Angle), 0.01f);
        // For 350 to 10 that is 340 degrees in whole and 20 the short way.
        Assert.Equal(whole ? Math.Abs(to - from) : Math.Abs(Angles.Shortest(from, to)), turned, 0.1f);
    }

    [Fact]
    public void A_gone_target_ends_silently_and_zero_time_completes()
    {
        var sweet = Make();
        var board = new SceneObject("board");
        var listener = board.Add<Listener>();
        var picture = Make().Add<SpriteView>();
        var done = new List<string>();
        sweet.DoMove(There, 0.1f).OnComplete(() => done.Add("never"));
        // The board that should be told lives on, but the object being scaled will not. The
        // missing target alone has to silence the call.
        Tween.ScaleTo(
            sweet,
            new TweenArgs
            {
                X = 2,
                Time = 0.1f,
                OnComplete = "Landed",
                OnCompleteTarget = board,
                OnCompleteArgument = 1,
            }
        );
        // This tween's target is a component, which is destroyed below while its object stays.
        picture.DoFade(0, 0.1f).OnComplete(() => done.Add("never either"));
        // Lets the tweens run once, so that their targets vanish in the middle and not before the
        // start.
        Stage.Step();
        EngineObject.Destroy(sweet);
        EngineObject.Destroy(picture);
        var other = Make();
        // A length of zero still waits for the next step before it sets the end value and
        // completes.
        other.DoMove(There, 0).OnComplete(() => done.Add("at once"));
        Stage.Step();
        Assert.Equal(There, other.Position);
        Stage.Run(0.3f);
        Assert.Equal(["at once"], done);
        Assert.Empty(listener.Heard);
        // Ended tweens must also leave the service, or it would go on holding them.
        Assert.Equal(0, Stage.Service<TweenService>().Count);
    }

    [Fact]
    public void A_target_destroyed_in_the_last_step_hears_of_no_completion()
    {
        var thing = Make();
        var completed = false;
        // The step callback runs before completion and destroys the target between the two.
        // Whether the target still exists must therefore be asked again after OnStep, not only at
        // the start of the step.
        thing.DoMove(There, 0).OnStep(() => EngineObject.Destroy(thing)).OnComplete(() => completed = true);
        Stage.Step();
        Assert.False(completed);
    }

    [Fact]
    public void A_tween_may_stop_itself_and_stopping_reaches_children_and_both_ways()
    {
        var parent = Make();
        var child = Make();
        child.SetParent(parent);
        var count = 0;
        TweenHandle? self = null;
        // The callback uses the handle that this very call returns. By the third call it has been
        // assigned.
        self = parent.DoValue(0, 1, 1, _ =>
        {
            if (++count == 3)
                self!.Kill();
        });
        Stage.Run(0.2f);
        // 0.2 seconds hold many more steps than three, so no call came after Kill.
        Assert.Equal(3, count);

        // Stopping reaches the children only if it is asked to.
        parent.DoMove(There, 1);
        Tween.MoveTo(child, There, 1);
        // The child now has a tween started by name and one started by a method, the latter on a
        // component and not on the object itself.
        child.Add<SpriteView>().DoFade(0, 1);
        Tween.Stop(parent);
        Assert.False(Tween.IsMoving(parent));
        Assert.True(Tween.IsMoving(child));
        Tween.Stop(parent, withChildren: true);
        // IsRunning is asked here and not IsMoving, because the fade moves nothing and would go
        // unnoticed.
        Assert.False(Tween.IsRunning(child));
    }

    [Fact]
    public void Punches_and_shakes_end_on_the_resting_value_whatever_meets_them()
    {
        var sweet = Make();
        sweet.DoPunchScale(new Vector3(0.3f), 0.4f);
        Stage.Run(0.1f);
        // Starts while the first punch holds the scale away from 1. If it took the scale of that
        // moment as its rest, the object would stay deformed for good.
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
        // Moves the resting place while the shake is swinging around it. The shake must end at the
        // goal of the move, not where it began.
        sweet.DoMove(There, 0.3f);
        Stage.Run(0.1f);
        Assert.NotEqual(1, sweet.LocalScale.X);
        Stage.Run(0.6f);
        Assert.Equal(There, sweet.Position);
        Assert.Equal(Vector3.One, sweet.LocalScale);

        // Stopped in the middle, they leave the object where it rests.
        sweet.DoShakePosition(1, new Vector3(0.2f, 0.2f, 0));
        // Mind the order of arguments: the shake takes its length first, the punch its strength.
        sweet.DoPunchPosition(new Vector3(0.2f, 0, 0), 1);
        Stage.Run(0.2f);
        // Makes sure that the stop comes while the object is displaced; otherwise the next check
        // would prove nothing.
        Assert.NotEqual(There, sweet.Position);
        Tween.Stop(sweet);
        Assert.Equal(There, sweet.Position);
    }

    [Fact]
    public void Loops_relative_values_and_from_and_restart()
    {
        var sweet = Make();
        // With Incremental, each round begins where the last one ended: from 1 by three times 1 to
        // 4.
        var tween = sweet.DoMove(new Vector3(1, 0, 0), 0.1f).SetRelative().SetLoops(3, LoopKind.Incremental);
        Stage.Run(0.3f);
        Assert.Equal(4, sweet.Position.X);
        Assert.False(tween.IsActive);
        // The handle still works after its tween has ended. Restart puts the object back at once,
        // before any step.
        tween.Restart();
        Assert.Equal(Here, sweet.Position);
        Tween.Stop(sweet);

        // Two rounds there and back take 0.2 seconds: at 0.1 the object is at the goal, at 0.2
        // home again.
        sweet.DoMove(There, 0.1f).SetLoops(2, LoopKind.PingPong);
        RunTo(0.1f);
        Assert.True(sweet.Position.X > 4.9f);
        Stage.Run(0.1f);
        Assert.Equal(Here, sweet.Position);

        // A tween of this kind starts from the given scale and ends at the one the object has now,
        // which is 1.
        Tween.ScaleFrom(
            sweet,
            new TweenArgs
            {
                Scale = Vector3.Zero,
                Time = 0.2f,
                Delay = 0.1f,
            }
        );
        // The starting value holds during the delay as well. Without that the object would show at
        // full size for 0.1 seconds and then vanish.
        Assert.Equal(Vector3.Zero, sweet.LocalScale);
        Stage.Run(0.3f);
        Assert.Equal(Vector3.One, sweet.LocalScale);
    }

    [Fact]
    public void Paths_run_through_their_points_at_the_given_speed()
    {
        var bee = new SceneObject("bee");
        // No time is given, so it follows from the path: from 0 over 2 to 4 is a length of 4, at
        // speed 4 one second.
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
        const int steps = 48;
        // The middle points lie only 0.0004 apart. Such near doubles are where a curve is most
        // likely to stall or to swing round.
        var way = new Spline(
            Vector3.Zero,
            new Vector3(-0.5f, -0.3f, 0),
            new Vector3(-0.5f, -0.3f, 0.0004f),
            new Vector3(x, y, 0)
        );
        // 48 steps need 49 places, both ends included, and give 48 moves.
        var places = Enumerable.Range(0, steps + 1).Select(step => way.At(step / (float)steps)).ToList();
        var moves = places.Zip(places.Skip(1), (from, to) => to - from).ToList();
        Assert.Equal(new Vector3(x, y, 0), places[^1]);
        Assert.All(moves.Zip(moves.Skip(1)), pair =>
        {
            var before = pair.First.Length();
            var after = pair.Second.Length();
            // Rounding can lift the cosine of two nearly parallel moves slightly above 1, for
            // which Acos gives no number; hence the clamp.
            var turn = MathF.Acos(Math.Clamp(Vector3.Dot(pair.First, pair.Second) / before / after, -1, 1));
            // Weighs the turn in radians by the speed, so a sharp bend is allowed only when slow.
            // With moves of 0.1, the limit of 0.03 allows 0.3 radians, about 17 degrees.
            Assert.InRange(turn * Math.Max(before, after), 0, 0.03f);
            // The lower bound catches a standstill in the air, the upper one a leap.
            Assert.InRange(before, 0.015f, 0.3f);
        });
        // An ease may ask for more than the end: it goes straight on.
        Assert.InRange(Vector3.Distance(way.At(1.02f) - places[^1], moves[^1]), 0, 0.02f);
    }

    [Fact]
    public void A_chain_of_curves_runs_from_its_first_to_its_last_point()
    {
        var way = new SceneObject("way") { LocalPosition = new Vector3(10, 0, 0) }.Add<BezierSpline>();
        // Without points, the way is just the place of its object.
        Assert.Equal(new Vector3(10, 0, 0), way.GetPoint(0.5f));
        // Seven points make two cubic curves that share the fourth, (2, 2, 0). They count from the
        // object, so 10 is added to X below.
        way.Points = [new(0, 0, 0), new(0, 1, 0), new(1, 2, 0), new(2, 2, 0), new(3, 2, 0), new(4, 1, 0), new(4, 0, 0)];
        // Values below 0 are held at the first point.
        Assert.Equal(new Vector3(10, 0, 0), way.GetPoint(-1));
        Assert.Equal(new Vector3(12, 2, 0), way.GetPoint(0.5f));
        Assert.Equal(new Vector3(14, 0, 0), way.GetPoint(1));
        // A quarter of the chain is the middle of its first curve, where the points weigh 1, 3, 3
        // and 1 eighths: X = (3+2)/8 = 0.625 and Y = (3+6+2)/8 = 1.375.
        Assert.Equal(new Vector3(10.625f, 1.375f, 0), way.GetPoint(0.25f));
    }

    [Fact]
    public void Values_are_handed_to_methods_by_name_and_may_ignore_the_time_scale()
    {
        // Game time stands still from here on; only tweens that ignore the scale can go on.
        Clock.Scale = 0;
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
        bar.DoMove(There, 0.1f);
        Stage.Run(0.2f);
        // The tween lasts three steps of 1/60 second. The step in which it was made counts as the
        // first, so the first value heard is that of the second, 1 + 3*2/3 = 3.
        Assert.Equal(["at 3.0", "at 4.0"], listener.Heard);
        Assert.Equal(Vector3.Zero, bar.Position);
    }

    [Fact]
    public void A_box_that_is_prepared_to_shake_turns_as_far_as_it_says()
    {
        var box = new SceneObject("box");
        var shake = box.Add<PreparedTween>();
        shake.Id = "Shake";
        shake.Kind = TweenKind.PunchTurn;
        shake.To = new Vector3(0, 0, 14);
        shake.Time = 1;
        Tween.RestartAll(box, "Shake");
        var farthest = 0f;
        for (var step = 0; step < 50; step++)
        {
            Stage.Run(0.02f);
            // A turn to the other side reads as an angle just below 360: 355 means 5 degrees. The
            // smaller of both ways is the real swing.
            farthest = MathF.Max(farthest, MathF.Min(box.LocalAngle, 360 - box.LocalAngle));
        }

        // The swing must reach at least half of the 14 degrees asked for; the top leaves a little
        // for rounding.
        Assert.InRange(farthest, 7, 14.1f);
    }

    [Fact]
    public void Prepared_tweens_run_again_by_their_id()
    {
        var window = new SceneObject("window");
        var panel = new SceneObject("panel");
        panel.SetParent(window);
        var open = panel.Add<PreparedTween>();
        open.Id = "0";
        open.To = Vector3.Zero;
        // Turns the meaning of To round: the panel starts at zero and grows to the scale it had,
        // 1.
        open.IsFrom = true;
        open.Time = 0.2f;
        var close = panel.Add<PreparedTween>();
        close.Id = "1";
        close.To = new Vector3(0.5f);
        close.Time = 0.2f;
        // The second round matters: the panel then stands at 0.5 from closing, yet opening must
        // end at 1 again. The end value may not be read anew from the panel.
        for (var round = 0; round < 2; round++)
        {
            // The tweens sit on the panel, but the call names the window, so the search by id goes
            // down through the children.
            Assert.True(Tween.RestartAll(window, "0"));
            Assert.Equal(0, panel.LocalScale.X);
            Stage.Run(0.2f);
            Assert.Equal(1, panel.LocalScale.X);
            Tween.RestartAll(window, "1");
            Stage.Run(0.2f);
            Assert.Equal(0.5f, panel.LocalScale.X);
        }

        // A changed tween is built anew.
        close.To = new Vector3(3);
        close.Rebuild();
        Tween.RestartAll(window, "1");
        Stage.Run(0.2f);
        Assert.Equal(3, panel.LocalScale.X);
        // An id that no tween has is answered with false, not with an exception.
        Assert.False(Tween.RestartAll(window, "2"));
    }

    [Fact]
    public void A_callback_that_fails_ends_only_itself()
    {
        var sweet = Make();
        sweet.DoMove(There, 0.05f).OnStart(() => throw new InvalidOperationException("broken"));
        // The error reaches whoever steps the stage and is not swallowed. The tween must be left
        // in a state in which later steps can finish it.
        Assert.Throws<InvalidOperationException>(() => Stage.Step());
        Stage.Run(0.1f);
        Assert.Equal(There, sweet.Position);
    }

    [Fact]
    public void Running_tweens_allocate_nothing()
    {
        // A hundred seconds and endless rounds (-1) make sure that no tween ends while memory is
        // measured.
        for (var i = 0; i < 100; i++)
            Make().DoMove(There, 100).SetLoops(-1, LoopKind.PingPong);
        Make().DoPunchScale(Vector3.One, 100);
        // Run once before counting, so that what is allocated on first use does not enter the
        // result.
        Stage.Run(0.1f);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Stage.Run(0.5f);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void A_tween_without_a_target_ends_and_disturbs_no_other()
    {
        List<string> said = [];
        void Hear(LogLevel level, string text) => said.Add(text);
        Log.Written += Hear;
        var gone = Make();
        var there = Make();
        // The callbacks add different amounts: 1 where the target is missing or destroyed, 10 for
        // the living one. A sum of 10 proves that only the last completed.
        var done = 0;
        ((SceneObject)null!).DoMove(There, 0.2f).OnComplete(() => done++);
        ((SceneObject)null!).DoPunchScale(Here, 0.2f);
        gone.DoMove(There, 0.2f).OnComplete(() => done++);
        there.DoMove(There, 0.2f).OnComplete(() => done += 10);
        EngineObject.Destroy(gone);
        Stage.Run(0.5f);
        // Taken off before the checks, so that a failing one cannot leave it listening to the log.
        Log.Written -= Hear;
        Assert.Equal(There, there.LocalPosition);
        Assert.Equal(10, done);
        Assert.Equal(0, TweenService.Current.Count);
        // One line for each of the two tweens started on null. The object destroyed later ends its
        // tween without a word.
        Assert.Equal(2, said.Count);
        // The line names the class that made the call, so that the faulty caller can be found.
        Assert.All(said, line => Assert.Contains(nameof(TweenTests), line));
    }

    private sealed class OpensWhenLeft : Component
    {
        /// <summary>
        /// Starts a tween at the very moment of the pause, when no step may follow for a long time.
        /// </summary>
        protected internal override void OnPause(bool paused) => Object.DoScale(paused ? 2 : 1, 0.3f);
    }

    [Fact]
    public void A_window_that_opens_as_the_program_loses_the_focus_is_open_at_once()
    {
        var panel = Make();
        panel.Add<OpensWhenLeft>();
        var sweet = Make();
        sweet.DoMove(There, 1);
        Stage.SetFocus(false);
        // No step has run since the focus was lost, so the new tween was taken to its end right
        // away. The move made before the loss stays where it was and is not hurried along.
        Assert.Equal(2, panel.LocalScale.X);
        Assert.Equal(Here, sweet.LocalPosition);
        Stage.SetFocus(true);
        // On the return, the tween back to 1 has only been started and takes its usual 0.3
        // seconds.
        Assert.Equal(2, panel.LocalScale.X);
        Stage.Run(0.4f);
        Assert.Equal(1, panel.LocalScale.X);
    }
}
