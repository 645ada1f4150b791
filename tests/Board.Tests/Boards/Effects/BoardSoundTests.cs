using Pelloria.Engine;
using Xunit;
using static Pelloria.Game.Tests.Boards.CodeNames;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Which clips a player hears while the board moves, and when.</summary>
/// <remarks>On the boards a number is a sweet of that colour. "1,2" is a cell: row 1, column 2, both from 0.</remarks>
public sealed class BoardSoundTests : BoardTest
{
    /// <summary>The names of the clips, in their order. <see cref="Listen"/> begins anew.</summary>
    private readonly List<string> heard = [];

    [Fact]
    public void A_limited_clip_is_heard_once_in_a_cascade_step()
    {
        var board = Build("1 2 / 3 4");
        Listen();
        Play(board, "pop", limit: true);
        Play(board, "pop", limit: true);
        Play(board, "pop", limit: false);
        board.StartRoutine(board.BoardSounds.PlayClip("coin", delay: 0.5f));
        Assert.Equal(["pop"], heard);

        // In the next step it is heard again, and by then the delay of the other clip is over.
        board.Set("limitedClips", "");
        Play(board, "pop", limit: false);
        Stage.Run(0.6f);
        Assert.Equal(["pop", "pop", "coin"], heard);
    }

    [Fact]
    public void Sets_are_loaded_when_they_are_asked_for()
    {
        var board = Build("1 2 / 3 4");
        Assert.Equal("CakeBreak", board.ThingSounds.ClipOf("CakeDishSounds", "CakeBreak"));
        Assert.Null(board.ThingSounds.ClipOf("CakeDishSounds", "no such clip"));
        Assert.Null(board.ThingSounds.ClipOf("NoSuchSounds", "CakeBreak"));
        Assert.Equal(1, board.ThingSounds.Count);
    }

    [Fact]
    public void Each_step_of_a_cascade_sounds_higher_and_the_next_move_begins_anew()
    {
        // The swipe matches the three of colour 1, and three more of this colour fall in.
        var board = Build("4 3 4 / 3 2 3 / 1 1 4 / 4 2 1\ncolours 4\nrefill 1 1 1 2 4 3");
        Listen();
        StartAction("swipe 3,2 up");
        Stage.Run(6);
        Assert.Equal(
            ["MatchClip", "MatchClip2"],
            heard.Where(clip => clip.StartsWith("MatchClip", StringComparison.Ordinal))
        );

        board.StartMove();
        Assert.Equal(0, board.Cascade.ClearedSteps);
    }

    /// <summary>Players see stones as biscuits. These have four layers, over a sweet and over an empty cell.</summary>
    [Theory]
    [InlineData(StoneCode.Four + OverPlain)]
    [InlineData(StoneCode.VacantFour + OverPlain)]
    public void Each_layer_of_a_biscuit_answers_its_hit(int code)
    {
        Build($"1 2 3 / 2 3 1\ncodes / . . . / . {code} .");
        for (var layer = 4; layer > 0; layer--)
        {
            var before = At("1,1").Code;
            Listen();
            StartAction("hit 1,1");
            Stage.Run(1);
            Assert.NotEqual(before, At("1,1").Code);
            Assert.True(heard.Exists(IsCrack), string.Join(' ', heard));
        }

        static bool IsCrack(string clip) =>
            clip.StartsWith("Cake", StringComparison.Ordinal) || clip == BoardClips.Instance.ThreeLayerStoneBreak;
    }

    [Fact]
    public void Every_rocket_box_in_a_row_is_heard()
    {
        Build("1 2 3 4 / 2 3 4 1 / 3 4 1 2 / 4 1 2 3\ncolours 4");
        for (var box = 0; box < 5; box++)
        {
            Listen();
            StartAction($"power {PowerIds.RocketBox} at 1,1");
            Stage.Run(8);
            Assert.Contains(BoardClips.Instance.RocketFire, heard);
        }
    }

    [Fact]
    public void The_hammer_cracks_when_it_is_seen_to_hit()
    {
        const double longestWait = 2;
        Build("1 2 3 / 2 3 1 / 3 1 2\ncolours 4");
        Listen();
        Assert.True(Board.Instance!.PowerStrikes.TryUse(PowerIds.Hammer, At("1,1"), isLesson: false));
        Stage.Step();
        var hammer = ParticleSpawner
            .ParticlePoolRoot.GetAllInChildren<FrameAnimation>()
            .Single(one => one.Clip == "Strike")
            .Object;
        var end = Stage.Time + longestWait;
        while (Stage.Time < end && !heard.Contains(BoardClips.Instance.HammerBlow))
            Stage.Step();

        // At this angle the hammer is at its lowest place, from which it bounces back at once.
        Assert.InRange(hammer.LocalAngle, 40, 50);
    }

    private void Listen()
    {
        heard.Clear();
        Stage.Service<SoundService>().Output = new Listener(heard);
    }

    private void Play(Board board, string clip, bool limit)
    {
        board.StartRoutine(board.BoardSounds.PlayClip(clip, oncePerStep: limit));
        Stage.Step();
    }
}
