namespace Pelloria.Game;

/// <summary>
/// Knows which <see cref="Mines"/> lay side by side as the level began. They go off together, whatever has come between
/// them since.
/// </summary>
public sealed class MineGroups : BoardThing
{
    /// <summary>All mines of the level.</summary>
    private readonly List<Cell> mineCells = [];

    private readonly List<List<Cell>> mineGroups = [];

    public IReadOnlyList<List<Cell>> All => mineGroups;

    internal List<Cell>? GroupOf(Cell mine) => mineGroups.Find(group => group.Contains(mine));

    /// <summary>Called once, when all things of the level lie on the board.</summary>
    internal void FindAll()
    {
        mineCells.AddRange(Grid.CellsWhere(cell => Board.HoldsKind(cell, PieceKind.Mine)));
        foreach (var mine in mineCells)
            if (GroupOf(mine) is null)
                mineGroups.Add(GroupAround(mine));
    }

    /// <summary>A mine, and after it all that can be reached from it over other mines.</summary>
    private List<Cell> GroupAround(Cell mine)
    {
        List<Cell> found = [];
        AddConnected(mine, found);
        found.Remove(mine);
        return [mine, .. found];
    }

    private void AddConnected(Cell mine, List<Cell> found)
    {
        foreach (var next in mine.Neighbours)
            if (mineCells.Contains(next) && found.AddOnce(next))
                AddConnected(next, found);
    }
}
