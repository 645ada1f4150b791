using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Lets everything fall.</summary>
public sealed partial class Gravity : PartOfBoard
{
    [PerStep]
    internal List<int> ColumnsWithGaps = [];

    internal bool NoteColumnsToFall()
    {
        var any = false;
        foreach (var column in Board.Unsettled.FallingColumns)
        {
            if (!HasGaps(column)) continue;
            ColumnsWithGaps.Add(column);
            any = true;
        }

        return any;
    }

    /// <summary>All columns, not only those that were touched. Chains go first: what lies below an exit is theirs.</summary>
    internal void LetEverythingFall()
    {
        List<int> chains = [.. Enumerable.Range(0, Board.Teleports.ChainPaths.Count)];
        ShuffleList(chains);
        foreach (var chain in chains) LetColumnFall(FirstChainId + chain);
        List<int> columns = [.. Enumerable.Range(0, Grid.ColumnCount)];
        ShuffleList(columns);
        foreach (var column in columns) LetColumnFall(column);
    }
}
