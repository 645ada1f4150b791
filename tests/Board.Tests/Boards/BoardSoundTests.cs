/*
 * Checks which clips the board plays, how often and when. Most tests put a listener in place of
 * the sound service's output, start an action or a sound routine, let the stage run and then
 * compare the clip names gathered in one shared list. The stage has to run in between, since
 * delayed clips and those of a cascade come only as time passes.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

public sealed class BoardSoundTests : BoardTest
{
    /// <summary>
    /// Starts empty for each test case, because xUnit makes a new instance of the class for each.
    /// </summary>
    private readonly List<string> heard = [];

    [Fact]
    public void A_limited_clip_is_heard_once_in_a_cascade_step()
    {
        var board = Build("1 2\n3 4");
        Stage.Service<SoundService>().Output = new Listener(heard);
        Play(board, "pop", limit: true);
        Play(board, "pop", limit: true);
        // Silent even without a limit, as the clip is still among the played ones; once that list
        // is cleared, the same call is heard.
        Play(board, "pop", limit: false);
        board.StartRoutine(board.BoardSounds.PlayClip("coin", 0.5f));
        Assert.Equal(["pop"], heard);
        board.BoardSounds.PlayedClips.Clear();
        Play(board, "pop", limit: false);
        Stage.Run(0.6f);
        Assert.Equal(["pop", "pop", "coin"], heard);
    }

    [Fact]
    public void Sets_are_loaded_when_they_are_asked_for()
    {
        var board = Build("1 2\n3 4");
        Assert.Equal("CakeBreak", board.BoardSounds.GetSound("CakeDishSounds", "CakeBreak"));
        Assert.Null(board.BoardSounds.GetSound("CakeDishSounds", "no such clip"));
        Assert.Null(board.BoardSounds.GetSound("NoSuchSounds", "CakeBreak"));
        // Two requests for one set leave a single entry, and the unknown set adds none.
        Assert.Single(board.BoardSounds.SoundSets);
    }

    [Fact]
    public void Each_step_of_a_cascade_sounds_higher_and_the_next_move_begins_anew()
    {
        // The swipe lifts the 1 into the third row, where 1 1 1 match. The first three refills are
        // 1 1 1 again and match in the top row, which makes the second step; 2 4 3 then end the
        // cascade.
        var board = Build("4 3 4\n3 2 3\n1 1 4\n4 2 1\ncolours 4\nrefill 1 1 1 2 4 3");
        Stage.Service<SoundService>().Output = new Listener(heard);
        StartAction("swipe 3,2 up");
        Stage.Run(6);
        Assert.Equal(
            ["MatchClip", "MatchClip2"],
            heard.Where(clip => clip.StartsWith("MatchClip", StringComparison.Ordinal))
        );
        board.BeginMove();
        Assert.Equal(0, board.Turn.ClearedSteps);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(23)]
    public void Each_layer_of_a_biscuit_answers_its_hit(int code)
    {
        var board = Build($"1 2 3\n2 3 1\ncodes\n. . .\n. {code} .");
        for (var layer = 4; layer > 0; layer--)
        {
            var before = At("1,1").Code;
            // Emptied before each hit, so that the sound of an earlier layer can't pass for this
            // one.
            heard.Clear();
            Stage.Service<SoundService>().Output = new Listener(heard);
            StartAction("hit 1,1");
            Stage.Run(1);
            Assert.True(
                At("1,1").Code != before
                    && heard.Exists(clip =>
                        clip.StartsWith("Cake", StringComparison.Ordinal)
                        || clip == BoardClips.Instance.ThreeLayerStoneBreak
                    ),
                string.Join(' ', heard)
            );
        }
    }

    [Fact]
    public void Every_rocket_box_in_a_row_is_heard()
    {
        var board = Build("1 2 3 4\n2 3 4 1\n3 4 1 2\n4 1 2 3\ncolours 4");
        for (var box = 0; box < 5; box++)
        {
            heard.Clear();
            Stage.Service<SoundService>().Output = new Listener(heard);
            StartAction("power 6 at 1,1");
            Stage.Run(8);
            Assert.Contains(BoardClips.Instance.RocketFire, heard);
        }
    }

    [Fact]
    public void The_hammer_cracks_when_it_is_seen_to_hit()
    {
        Build("1 2 3\n2 3 1\n3 1 2\ncolours 4");
        Stage.Service<SoundService>().Output = new Listener(heard);
        Assert.True(Board.Instance!.PowerUse.TryUsePower(PowerIds.Hammer, At("1,1"), false));
        Stage.Step();
        var hammer = ParticleSpawner
            .ParticlePoolRoot.GetAllBelow<FrameAnimation>()
            .Single(one => one.Clip == "Strike")
            .Object;
        // Stops in the frame in which the blow is first heard, so the angle below is the hammer's
        // at that moment. Two seconds limit the wait.
        for (var end = Stage.Time + 2; Stage.Time < end && !heard.Contains(BoardClips.Instance.HammerBlow); )
            Stage.Step();
        // Its lowest place, from which it bounces back at once.
        Assert.InRange(hammer.LocalAngle, 40, 50);
    }

    private void Play(Board board, string clip, bool limit)
    {
        board.StartRoutine(board.BoardSounds.PlayClip(clip, limit: limit));
        Stage.Step();
    }
}
