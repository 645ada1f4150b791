/*
 * Adds PreparedTween components, starts them through Tween.RestartAll with an id, and checks the
 * scale or angle after running the stage. The search begins at the given object and also reaches
 * its children, so a window can start the tweens of its panel.
 */
using System.Numerics;
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>Templates prepare tweens, which the game starts by their ids.</summary>
public sealed class PreparedTweenTests : TweenTest
{
    [Fact]
    public void Prepared_tweens_run_again_by_their_id()
    {
        var window = new SceneObject("window");
        var panel = new SceneObject("panel");
        panel.SetParent(window);
        var open = panel.Add<PreparedTween>();
        open.Id = "0";
        open.To = Vector3.Zero;
        // Turns the tween round: it starts at To and ends at the panel's own scale, so it goes
        // from 0 to 1.
        open.IsFrom = true;
        open.Time = 0.2f;
        var close = panel.Add<PreparedTween>();
        close.Id = "1";
        close.To = new Vector3(0.5f);
        close.Time = 0.2f;
        for (var round = 0; round < 2; round++)
        {
            Assert.True(Tween.RestartAll(window, "0"));
            // The starting scale is there without a step. In the second round the panel comes from
            // 0.5, yet opening must again end at 1.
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
        Assert.False(Tween.RestartAll(window, "2"));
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
            // An angle of 350 is a swing of 10 to the other side, so the smaller of the two
            // counts.
            farthest = MathF.Max(farthest, MathF.Min(box.LocalAngle, 360 - box.LocalAngle));
        }

        // Swings grow weaker from the start on, also the first one a little.
        Assert.InRange(farthest, 12, 14.1f);
    }
}
