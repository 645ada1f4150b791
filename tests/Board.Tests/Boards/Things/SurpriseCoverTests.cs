using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// Bugs, counters and mysteries leave surprises behind. These must not lie over what a goal counts.
/// </summary>
/// <remarks>On the boards a number is a sweet of that colour. "1,2" is a cell: row 1, column 2, both from 0.</remarks>
public sealed class SurpriseCoverTests : BoardTest
{
    /// <summary>The numbers by which levels name what may be left behind (<see cref="CoverNumbers"/>).</summary>
    private const int DoubleStoneOverStrongJelly = 1,
        SingleStone = 6,
        Tray = 27;

    private const int StoneOverJelly = CellCode.LastStone - 1,
        WireOverJelly = CellCode.LastWired - 1,
        JamOverJelly = CellCode.LastSpreadJam - 1;

    /// <summary>A goal may count these covers, so the bug must not replace them.</summary>
    [Theory]
    [InlineData(StoneOverJelly)]
    [InlineData(WireOverJelly)]
    [InlineData(JamOverJelly)]
    public void A_bad_bug_leaves_the_cover_that_it_sat_under(int code)
    {
        var board = Build($"1 2 3 / 2 1 4\ncodes / . . . / . {code} .\nobjectives Jelly Stone");
        var (jelly, stones) = (board.Jelly.LayersLeft, board.Stones.HitsLeft);
        At("1,1").Piece = null;
        board.SurpriseCovers.LeaveAfterBugOrMystery(At("1,1"), SingleStone);
        Assert.Equal(code, At("1,1").Code);
        Assert.Equal(jelly, board.Jelly.LayersLeft);
        Assert.Equal(stones, board.Stones.HitsLeft);
        Assert.True(At("1,1").Piece!.IsKind(PieceKind.Sweet));
    }

    [Fact]
    public void Nothing_that_a_goal_counts_is_laid_over_a_hidden_picture()
    {
        var board = Build(
            $"1 2 3 / 2 1 4 / 3 4 1\nobjectives Jelly Stone\nset badBugSurprises {DoubleStoneOverStrongJelly}:100"
        );
        var (jelly, stones) = (board.Jelly.LayersLeft, board.Stones.HitsLeft);
        List<Cell> cells = [At("0,1"), At("1,1"), At("2,1")];
        board.HiddenObjectPlaces.Place(cells, isVertical: true);

        // A bug and two counters want to lay something there.
        board.SurpriseCovers.LeaveAfterBugOrMystery(cells[0], DoubleStoneOverStrongJelly);
        board.StartRoutine(board.CounterSteps.LeaveSurprise(cells[1]));
        board.StartRoutine(board.CounterStones.PlaceStone(cells[2]));
        Stage.Run(CounterSteps.TimeToSeeBurst + 0.6f);

        Assert.Equal(jelly, board.Jelly.LayersLeft);
        Assert.Equal(stones, board.Stones.HitsLeft);
        Assert.All(cells, cell =>
        {
            Assert.Equal(CellCode.StrongJelly, cell.Code);
            Assert.Equal(PieceKind.Sweet, cell.Piece!.Kind());
        });
    }

    /// <summary>
    /// Trays are emptied by drops, which only come while trays are asked for. Else a tray would lie over the jelly for
    /// good.
    /// </summary>
    [Theory]
    [InlineData("Jelly", CellCode.Jelly)]
    [InlineData("Jelly Tray", CellCode.TrayOrWeb)]
    public void A_tray_is_left_behind_only_while_trays_are_asked_for(string goals, int left)
    {
        var board = Build(
            $"1 2 3 / 2 1 4\ncodes / Jelly . Jelly / . . .\nobjectives {goals}\nset badBugSurprises {Tray}:100"
        );
        board.SurpriseCovers.LeaveAfterBugOrMystery(At("0,0"), Tray);
        board.StartRoutine(board.CounterSteps.LeaveSurprise(At("0,2")));
        Stage.Run(CounterSteps.TimeToSeeBurst + 0.1f);
        Assert.Equal(left, At("0,0").Code);
        Assert.Equal(left, At("0,2").Code);
    }

    /// <summary>
    /// A stack has a figure of its own and hides the picture of the cell's cover, which a stone needs.
    /// </summary>
    [Fact]
    public void A_stone_is_seen_where_a_stack_of_layers_has_been()
    {
        var board = Build($"1 2 3 / 2 1 4\ncodes / FirstLayerStack . . / . . .");
        var cell = At("0,0");
        board.HitCell(cell);
        board.SurpriseCovers.LeaveAfterBugOrMystery(cell, SingleStone);
        Assert.Equal(CellCode.LastStone, cell.Code);
        Assert.True(cell.Cover!.Enabled && cell.Cover.Object.ActiveSelf);
        Assert.Equal(Color.White, cell.Cover.Color);
    }
}
