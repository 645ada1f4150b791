using System.Globalization;

namespace Pelloria.Game.Tests.Level;

/// <summary>Writes random levels: jelly, stones, wires and orders on a board with holes, and few moves.</summary>
internal static class RandomLevel
{
    /// <summary>What a cell is made of if it is no plain one.</summary>
    private static readonly int[] OtherCells =
    [
        CellCode.Jelly,
        CellCode.Jelly,
        CellCode.StrongJelly,
        CellCode.LastStone,
        CellCode.TwoStones,
        CellCode.LastWired,
        CellCode.Hole,
    ];

    /// <summary>
    /// The text of a level. Many of these levels are lost. All ask for an order, and for their jelly and stones, but
    /// not for points.
    /// </summary>
    /// <remarks>Whoever changes the order of the draws gets other levels for the same seed.</remarks>
    internal static string Write(Random random)
    {
        var rowCount = random.Next(5, 10);
        var columns = random.Next(5, 10);
        var colours = random.Next(3, 7);
        var percentOfOthers = random.Next(0, 30);
        List<int[]> rows = [];
        for (var row = 0; row < rowCount; row++)
            rows.Add([.. Enumerable.Range(0, columns).Select(_ => AnyCell(random, percentOfOthers))]);

        var isTimed = random.Next(4) == 0;
        var moves = random.Next(4, 14);
        var seconds = random.Next(10, 40);
        var cells = rows.SelectMany(row => row).ToHashSet();
        var hasJelly = cells.Contains(CellCode.Jelly);
        var hasStones = cells.Contains(CellCode.LastStone) || cells.Contains(CellCode.TwoStones);
        var block = string.Concat(rows.Select(row => $"<BlockTag>{string.Join(',', row)}</BlockTag>"));
        return string.Create(
            CultureInfo.InvariantCulture,
            $"""
            <Level>
              <NoOfColors>{colours}</NoOfColors><Star>500,2000,5000</Star>
              <Mode>{(isTimed ? "Time" : "Moves")}</Mode><NoOfMoves>{moves}</NoOfMoves><TotalTime>{seconds}</TotalTime>
              <Objectives>False,{hasJelly},True,{hasStones},False</Objectives>
              <Orders><No>{random.Next(0, 3)}</No><Counts>{random.Next(6, 30)}</Counts></Orders>
              <ColorToDisplay><ColorNo>1,2,3,4,5,6</ColorNo><ColorProb>-1,-1,-1,-1,-1,-1</ColorProb></ColorToDisplay>
              <Block>{block}</Block>
            </Level>
            """
        );
    }

    private static int AnyCell(Random random, int percentOfOthers) =>
        random.Next(100) < percentOfOthers ? OtherCells[random.Next(OtherCells.Length)] : CellCode.Plain;
}
