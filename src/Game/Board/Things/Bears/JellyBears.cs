using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Bears that lie under jelly, and are free once all of it is cleared. They are for other editions of the game: levels
/// of this one have <see cref="Bears"/> under paper.
/// </summary>
public sealed class JellyBears : BoardThing
{
    private readonly List<JellyBear> jellyBearsOnBoard = [];

    public void Add(JellyBear bear) => jellyBearsOnBoard.Add(bear);

    internal bool AnyOn(Cell cell) => jellyBearsOnBoard.Exists(bear => bear.Cells.Contains(cell));

    internal bool HasJellyOn(Cell cell) => jellyBearsOnBoard.Exists(bear => bear.CellsWithJelly.Contains(cell));

    internal IEnumerable<List<Cell>> CellsWithJelly => jellyBearsOnBoard.Select(bear => bear.CellsWithJelly);

    /// <summary>A cell has lost its jelly.</summary>
    internal void OnJellyCleared(Cell cell)
    {
        foreach (var bear in jellyBearsOnBoard)
            bear.CellsWithJelly.Remove(cell);
    }

    /// <summary>Jelly has come back onto a cell: if it is one of a bear, rockets may strike there again.</summary>
    internal void OnJellyAdded(Cell cell)
    {
        foreach (var bear in jellyBearsOnBoard.Where(bear => bear.Cells.Contains(cell)))
            bear.CellsWithJelly.AddOnce(cell);
    }
}

/// <summary>One of these bears.</summary>
public sealed class JellyBear(IReadOnlyCollection<Cell> cells)
{
    public List<Cell> Cells { get; } = [.. cells];

    public List<Cell> CellsWithJelly { get; } = [.. cells];
}
