using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Where rockets strike.</summary>
public sealed class RocketTests : BoardTest
{
    private static string Targets(Board board, int count, params Cell[] without) =>
        string.Join(' ', board.Rockets.PickTargets(count, [.. without]).Select(cell => cell.ToString()).Order());

    [Theory]
    [InlineData("100,0,0,0", "1,0 1,2")] // jelly first, then candies, for nothing else is allowed
    [InlineData("0,100,0,0", "0,1 1,1")]
    [InlineData("0,0,100,0", "0,0 2,2")]
    public void The_weights_of_the_level_choose_the_group(string weights, string expected)
    {
        var board = Build(
            $"""
            1 2:StripeUp 3
            4 0:WrapperPlus 2
            3 1 2:Licorice
            codes
            Stone . .
            StrongJelly . StrongJelly
            . . .
            objectives jelly
            set targetChances {weights}
            """
        );
        Assert.Equal(expected, Targets(board, 2));
    }

    [Fact]
    public void Plain_candies_are_left_when_the_other_groups_are_used_up()
    {
        var board = Build("1 2:StripeUp 3\nset targetChances 0,100,0,0");
        Assert.Equal("0,0 0,1 0,2", Targets(board, 5));
    }

    [Fact]
    public void A_large_object_is_aimed_at_once_and_a_ring_never()
    {
        var board = Build("1 2 3 4 / 2 3 4 1\nobjectives orders\nset orderIds 27,26\nset targetChances 100,0,0,0");
        board.Popsicles.PopsicleCells.Add([At("0,0"), At("0,1"), At("1,0"), At("1,1")]);
        board.BigBombRings.BigBombRingCells.Add([At("0,2"), At("1,2")]);
        var drawn = board.Rockets.PickTargets(1, []);
        Assert.Contains(drawn[0], board.Popsicles.PopsicleCells[0]);
        Assert.DoesNotContain(board.Rockets.PickTargets(8, []), board.BigBombRings.BigBombRingCells[0].Contains);
    }

    [Fact]
    public void A_cone_is_aimed_at_only_where_it_has_ice()
    {
        var board = Build("1 2 3 / 2 3 4 / 3 4 1\norders Cone=1\nset targetChances 50,0,50,0\nlarge cone 0,0 shape=1");
        foreach (var cell in (string[])["0,0", "0,1", "1,0"])
            board.HitCell(At(cell));
        Assert.Equal("1,1", Targets(board, 1));
        board.HitCell(At("1,1"));
        Assert.DoesNotContain(board.Rockets.PickTargets(5, []), board.Cones.ConeCells[0].Contains);
    }

    [Fact]
    public void Launchers_share_one_list_of_targets()
    {
        var board = Build("1 2 3 4 / 3 4 1 2");
        List<Cell> targets = [At("0,1"), At("0,2"), At("0,3")];
        board.StartRoutine(board.Rockets.FireVolley(At("1,0"), 1, targets, Rockets.FromSquare));
        board.StartRoutine(board.Rockets.FireVolley(At("1,1"), 0, targets, Rockets.FromSquare));
        Assert.Empty(targets);
        Assert.Equal(150, board.Score.Points);
        Assert.Empty(board.Unsettled.CellsToClear);

        Stage.Run(1.1f);

        Assert.Equal("0,1 0,2 0,3", Write([board.Unsettled.CellsToClear]));
    }
}
