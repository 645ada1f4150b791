/*
 * Starts several tweens on one object, runs the stage to a chosen age and compares values,
 * callbacks and their order. RunTo is used for the first stretch, since the step in which tweens
 * are made already counts towards their age, and Stage.Run for what follows. Tweens of different
 * kinds do not touch each other, while two of the same kind share one value, and the one that
 * started moving last has it.
 */
using System.Numerics;
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>
/// Several tweens of one object run side by side or take turns, and each tells when it is done.
/// </summary>
public sealed class TweenTests : TweenTest
{
    [Fact]
    public void Both_ways_to_start_a_tween_have_their_own_default_ease()
    {
        // From x = 1 to x = 5.
        var named = Make();
        var chained = Make();
        Tween.MoveTo(named, There, 1);
        chained.DoMove(There, 1);
        RunTo(0.5f);
        // A start by name eases with OutExpo and a start by method with OutQuad. Only the way
        // between differs, as both arrive at the same place.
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
        IEnumerator<Wait> Move()
        {
            sweet.DoMove(There, 0.2f);
            // The wait and the tween run out in the same step. The tween has to be moved before
            // the routine goes on, or the place seen would be just short of the goal.
            yield return Wait.Seconds(0.2f);
            seen = sweet.Position;
        }

        sweet.Add<Listener>().StartRoutine(Move());
        Stage.Run(0.3f);
        Assert.Equal(There, seen);
    }

    [Fact]
    public void Completion_reaches_every_component_that_has_the_method_and_starts_routines()
    {
        var board = new SceneObject("board");
        var first = board.Add<Listener>();
        var second = board.Add<Listener>();
        // This component has neither of the methods called below. It must be passed over without
        // an error.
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
        // Both tweens end at 0.1 seconds, the move first as it was started first. LandedSlowly is
        // run as a routine, so "then" follows 0.1 seconds later.
        Assert.Equal(["landed 7", "first", "then"], first.Heard);
        Assert.Equal(first.Heard, second.Heard);
        // Only X was given, so the other two keep their scale of 1.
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
        // From 2, it has moved up towards 9 until now.
        Assert.True(sweet.Position.Y > 3);
        Stage.Run(0.1f);
        Assert.Equal(There, sweet.Position);
        // The older move still has 0.2 seconds to go, but no longer counts as moving because it
        // has lost the position.
        Assert.False(Tween.IsMoving(sweet));
        Stage.Run(0.3f);
        Assert.Equal(There, sweet.Position);
        // The newer ends at 0.3 seconds and the older at 0.5, so the older completes last without
        // pulling the object back.
        Assert.Equal(["side", "fall"], done);
    }

    [Fact]
    public void Moving_turning_and_scaling_run_side_by_side_and_two_of_a_kind_in_turn()
    {
        var sweet = Make();
        Tween.MoveTo(sweet, There, 0.2f);
        Tween.ScaleTo(sweet, new Vector3(1.5f), 0.15f);
        // The delay equals the length of the first scaling, so this one takes over just as the
        // other arrives: 1.5 at 0.15 seconds, and back to 1 at 0.25.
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
        Stage.Run(0.1f);
        Assert.Equal(There, sweet.Position);
        Assert.Equal(Vector3.One, sweet.LocalScale);
        Assert.Equal(90, sweet.Angle);
    }

    [Fact]
    public void A_window_that_opens_as_the_program_loses_the_focus_is_open_at_once()
    {
        var panel = Make();
        panel.Add<OpensWhenLeft>();
        var sweet = Make();
        sweet.DoMove(There, 1);
        Stage.SetFocus(false);
        // No step was run by the test. The scaling begun in OnPause jumps to its end, while the
        // move that was already under way stays where it was.
        Assert.Equal(2, panel.LocalScale.X);
        Assert.Equal(Here, sweet.LocalPosition);
        Stage.SetFocus(true);
        // Coming back starts a scaling to 1 that takes its usual 0.3 seconds, so nothing has
        // changed yet.
        Assert.Equal(2, panel.LocalScale.X);
        Stage.Run(0.4f);
        Assert.Equal(1, panel.LocalScale.X);
    }

    [Fact]
    public void Running_tweens_allocate_nothing()
    {
        for (var i = 0; i < 100; i++)
            Make().DoMove(There, 100).SetLoops(-1, LoopKind.PingPong);
        Make().DoPunchScale(Vector3.One, 100);
        // Lets the tweens start before the measuring begins, as starting may allocate. They loop
        // without end or last 100 seconds, so none ends while it is measured.
        Stage.Run(0.1f);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Stage.Run(0.5f);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    private sealed class OpensWhenLeft : Component
    {
        protected internal override void OnPause(bool paused) => Object.DoScale(paused ? 2 : 1, 0.3f);
    }
}
