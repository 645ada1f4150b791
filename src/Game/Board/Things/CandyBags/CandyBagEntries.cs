namespace Pelloria.Game;

/// <summary>Says where <see cref="CandyBags"/> enter from the top.</summary>
public sealed class CandyBagEntries : BoardThing
{
    /// <summary>The columns that the level opens to them.</summary>
    public readonly List<int> CandyBagEntryColumns = [];

    internal void SetColumns(List<int> columns) => CandyBagEntryColumns.AddRange(columns);

    internal bool AnyIn(int column) => CandyBagEntryColumns.Contains(column);

    /// <summary>
    /// Bags enter at the very top of their column, or of the chain of teleports through which it is filled.
    /// </summary>
    /// <param name="chain">Null for a column without one.</param>
    internal bool IsHighest(Cell cell, TeleportChain? chain)
    {
        var way = chain is null ? Grid.Column(cell.Column).Take(cell.Row + 1) : chain.Path;
        return way.FirstOrDefault(one => !one.IsHole, cell) == cell;
    }
}
