using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>A blast sends out a wave, which pushes the sweets beside it.</summary>
/// <remarks>
/// On the boards a number is a sweet of that colour and "2:Key" a key of colour 2.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class BlastWaveTests : BoardTest
{
    [Fact]
    public void The_wave_of_a_blast_leaves_a_creature_in_front()
    {
        var board = Build("1 2 3 4 5 / 3 4 2 1 2 / 5 1 4 3 1 / 2 3 5 4 2 / 4 5 1 2 3");
        const float inFront = -0.1f;
        // The wave of the first row pushes the sweets of the second one down.
        var pushed = At("1,2").Piece!;
        var place = pushed.LocalPosition;
        board.BlastWaves.RunBesideRow(At("0,2"));
        Stage.Run(0.1f);

        // While the wave pushes it, a creature comes to the front.
        pushed.LocalPosition = pushed.LocalPosition with { Z = inFront };
        Stage.Run(0.3f);
        Assert.Equal(inFront, pushed.LocalPosition.Z);
        Stage.Run(1);
        Assert.Equal(place with { Z = inFront }, pushed.LocalPosition);
    }

    /// <summary>By the wave of a blast, and by a mystery that a stripe with a wrapper has opened.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_sweet_that_is_wired_during_a_blast_fits_under_its_wire(bool isCombination)
    {
        // The number by which levels name wire (CoverNumbers).
        const int wire = 15;
        var board = Build(
            "1 2 3 4 5 / 3 4 2:Mystery 1 2 / 5 1 4 3 1 / 2 3 5 4 2 / 4 5 1 2 3 / 1 2 3:StripeUp 4:Wrapper 5\n"
                + $"set badMysterySurprises {wire}:100\nset badMysteryChance 100"
        );
        if (isCombination)
            StartAction("swipe 5,2 right");
        else
        {
            board.BlastWaves.RunBesideRow(At("0,2"));
            Stage.Run(0.3f);
            board.SurpriseCovers.LeaveAfterBugOrMystery(At("1,2"), wire);
        }

        Stage.Run(4);
        const float sizeUnderWire = 0.85f;
        Assert.Equal(CellCode.LastWired, At("1,2").Code);
        Assert.Equal(sizeUnderWire, At("1,2").Piece!.LocalScale.X);
    }
}
