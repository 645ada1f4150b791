/*
 * Ends tweens in unusual ways, by destroying the target, stopping them, throwing from a callback
 * or giving no target, and checks which callbacks still run. Tweens advance only with the stage,
 * so whatever a test does between starting one and the next step happens before its first move.
 * The count of the TweenService shows that ended tweens are also let go.
 */
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>
/// Tweens that are stopped, fail or lose their object end without a word, and disturb no other.
/// </summary>
public sealed class TweenEndTests : TweenTest
{
    [Fact]
    public void A_gone_target_ends_silently_and_zero_time_completes()
    {
        var sweet = Make();
        var board = new SceneObject("board");
        var listener = board.Add<Listener>();
        var picture = Make().Add<SpriteView>();
        var done = new List<string>();
        sweet.DoMove(There, 0.1f).OnComplete(() => done.Add("never"));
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
        picture.DoFade(0, 0.1f).OnComplete(() => done.Add("never either"));
        Stage.Step();
        EngineObject.Destroy(sweet);
        EngineObject.Destroy(picture);
        var other = Make();
        other.DoMove(There, 0).OnComplete(() => done.Add("at once"));
        Stage.Step();
        Assert.Equal(There, other.Position);
        // This is longer than the 0.1 seconds of the tweens whose targets are gone, so their
        // callbacks would have come by now. Only the move with zero time completed, in its single
        // step.
        Stage.Run(0.3f);
        Assert.Equal(["at once"], done);
        Assert.Empty(listener.Heard);
        Assert.Equal(0, Stage.Service<TweenService>().Count);
    }

    [Fact]
    public void A_target_destroyed_in_the_last_step_hears_of_no_completion()
    {
        var thing = Make();
        var completed = false;
        // With zero time, the first step is also the last. The target is destroyed between the
        // move and the completion, so the target has to be checked again before completion is
        // told.
        thing.DoMove(There, 0).OnStep(() => EngineObject.Destroy(thing)).OnComplete(() => completed = true);
        Stage.Step();
        Assert.False(completed);
    }

    [Fact]
    public void A_tween_may_stop_itself()
    {
        var count = 0;
        // Declared apart from its value because the callback uses it. The value is set before the
        // third call, the first one that needs it.
        TweenHandle? self = null;
        self = Make()
            .DoValue(0, 1, 1, _ =>
            {
                if (++count == 3)
                    self!.Kill();
            });
        Stage.Run(0.2f);
        // More than three steps fit into the run, so a count of 3 means that no call follows the
        // stop.
        Assert.Equal(3, count);
    }

    [Fact]
    public void Stopping_reaches_the_children_only_if_it_is_asked_to()
    {
        var parent = Make();
        var child = Make();
        child.SetParent(parent);
        parent.DoMove(There, 1);
        Tween.MoveTo(child, There, 1);
        child.Add<SpriteView>().DoFade(0, 1);
        Tween.Stop(parent);
        Assert.False(Tween.IsMoving(parent));
        Assert.True(Tween.IsMoving(child));
        // The parent has nothing left to stop here, but the call must still go on to its child.
        Tween.Stop(parent, withChildren: true);
        Assert.False(Tween.IsRunning(child));
    }

    [Fact]
    public void A_callback_that_fails_ends_only_itself()
    {
        var sweet = Make();
        sweet.DoMove(There, 0.05f).OnStart(() => throw new InvalidOperationException("broken"));
        // The exception leaves the step and reaches the caller. The tween itself stays alive, and
        // the next run brings it to its goal.
        Assert.Throws<InvalidOperationException>(() => Stage.Step());
        Stage.Run(0.1f);
        Assert.Equal(There, sweet.Position);
    }

    [Fact]
    public void A_tween_without_a_target_ends_and_disturbs_no_other()
    {
        List<string> said = [];
        void Hear(LogLevel level, string text) => said.Add(text);
        Log.Written += Hear;
        var gone = Make();
        var there = Make();
        var done = 0;
        ((SceneObject)null!).DoMove(There, 0.2f).OnComplete(() => done++);
        ((SceneObject)null!).DoPunchScale(Here, 0.2f);
        gone.DoMove(There, 0.2f).OnComplete(() => done++);
        // Adds 10 instead of 1, so the sum tells which tweens completed: exactly 10 means this one
        // alone.
        there.DoMove(There, 0.2f).OnComplete(() => done += 10);
        EngineObject.Destroy(gone);
        Stage.Run(0.5f);
        // The log is shared by the whole program, so the handler has to be taken off again, or it
        // would go on listening during other tests.
        Log.Written -= Hear;
        Assert.Equal(There, there.LocalPosition);
        Assert.Equal(10, done);
        Assert.Equal(0, TweenService.Current.Count);
        // The two that never had a target are told, with the code that started them.
        Assert.Equal(2, said.Count);
        Assert.All(said, line => Assert.Contains(nameof(TweenEndTests), line));
    }
}
