using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Ice cream machines and honey bees bring other things onto the board.</summary>
/// <remarks>
/// On the boards a number is a sweet of that colour, "2:Key" a key of colour 2 and "2:Key:5" one with a 5 on it.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class MachineTests : BoardTest
{
    /// <summary>
    /// One machine brings a cup with every third move, the other with every second. So after the second move a cup is
    /// filled, and a light announces that of the third.
    /// </summary>
    [Fact]
    public void A_light_announces_a_cup_also_while_another_one_is_filled()
    {
        var board = Build("0:IceCreamMachine:3 1 2 3 / 0:IceCreamMachine:2 2 3 4 / 1 2 3 4");
        LevelScreen.Instance!.Moves.UseMove();
        LevelScreen.Instance.Moves.UseMove();
        board.StartRoutine(board.IceCreamMachines.FillCups());
        Assert.Single(board.Grid, HasLight);

        static bool HasLight(Cell cell) =>
            Board.HoldsKind(cell, PieceKind.IceCreamMachine)
            && cell.Piece!.Require("IceCreamFillerMachine/img-red-light").ActiveSelf;
    }

    /// <summary>A bee throws honey jars onto the board. Makers of levels divide its columns as they please.</summary>
    [Theory]
    [InlineData("1/4")]
    [InlineData("1,4")]
    public void A_bee_flies_to_the_columns_of_its_jar(string columns)
    {
        var board = Build("1 2 1 3 5 4 / 3 1 3 2 4 5 / 4 5 3:HoneyBee:1 3 1 2 / 5 3 4 4 3 1\ncolours 5");
        const int hits = 1,
            newJars = 2,
            usualSize = 0;
        At("2,2").Piece!.Require<HoneyBee>().Throws = HoneyBeePlan
            .Parse($"{hits}_{newJars}_{usualSize}_{columns}")
            .Throws;
        StartAction("hit 2,2");

        HashSet<int> columnsWithJar = [];
        for (var end = Stage.Time + 6; Stage.Time < end; Stage.Step())
        {
            var jars = board.Grid.Where(cell => Board.HoldsKind(cell, PieceKind.CollectorJar));
            columnsWithJar.UnionWith(jars.Select(jar => jar.Column));
        }

        Assert.Equal([1, 4], columnsWithJar.Order());
    }
}
