using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Lets everything fall.</summary>
public sealed partial class Gravity : PartOfBoard
{
    [PerStep]
    internal List<int> columnWithUpdate = [];

    internal bool NoteColumnsToFall()
    {
        var any = false;
        foreach (var column in affectedColumns)
        {
            if (!ColumnHaveUpdate(column)) continue;
            columnWithUpdate.Add(column);
            any = true;
        }

        return any;
    }

    /// <summary>All columns, not only those that were touched. Chains go first: what lies below an exit is theirs.</summary>
    internal void LetEverythingFall()
    {
        List<int> chains = [.. Enumerable.Range(0, Board.Teleports.teleportColumns.Count)];
        ShuffleGenericList(chains);
        foreach (var chain in chains) UpdateThisColumn(FirstChainId + chain);
        List<int> columns = [.. Enumerable.Range(0, Grid.ColumnCount)];
        ShuffleGenericList(columns);
        foreach (var column in columns) UpdateThisColumn(column);
    }
}
