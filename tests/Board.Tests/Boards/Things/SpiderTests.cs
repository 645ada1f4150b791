using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Spiders jump to other cells, and stay where there is no room.</summary>
/// <remarks>
/// On the boards a number is a sweet of that colour, "2:Key" a key of colour 2 and "2:Key:5" one with a 5 on it.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class SpiderTests : BoardTest
{
    /// <summary>The number behind the kind says which creature it is (<see cref="Creatures.SpiderBug"/>).</summary>
    private const string Spider = "0:Creature:2";

    /// <summary>The level wants spiders in the first column, where only one cell has room.</summary>
    [Fact]
    public void Spiders_jump_elsewhere_if_their_columns_are_full()
    {
        var board = Build(
            $"""
            1 2 {Spider} 3 4
            0:Licorice 1 2 4 3
            0:Licorice 4 1 3 2
            0:Licorice 2 4 1 {Spider}
            set spiderInterval 1
            set spiderColumns 0
            colours 4
            """
        );
        board.StartRoutine(board.Spiders.Move());
        Stage.Run(4);

        var spiders = board.Grid.Where(cell => Board.HoldsKind(cell, PieceKind.Creature));
        // One has taken the free cell of that column. The other got the first cell of all others.
        Assert.Equal([At("0,0"), At("0,1")], spiders);
    }

    [Fact]
    public void Spiders_stay_if_there_is_no_cell_for_each_of_them()
    {
        var board = Build(
            $"""
            {Spider} 0:Licorice 0:Licorice 0:Licorice
            0:Licorice 0:Licorice {Spider} 0:Licorice
            0:Licorice 0:Licorice 0:Licorice 0:Licorice
            1 0:Licorice 0:Licorice 0:Licorice
            set spiderInterval 1
            colours 4
            """
        );
        board.StartRoutine(board.Spiders.Move());
        Stage.Run(4);

        var spiders = board.Grid.Where(cell => Board.HoldsKind(cell, PieceKind.Creature));
        Assert.Equal([At("0,0"), At("1,2")], spiders);
    }
}
