namespace Pelloria.Game;

/// <summary>What falls into the entry comes out of the exit.</summary>
internal sealed record Teleport(Cell Entry, Cell Exit)
{
    internal bool IsOn(Cell cell) => cell == Entry || cell == Exit;
}

/// <summary>
/// Teleports that lead into each other: the exit of one lies above the entry of the next. Things fall through all of
/// them as if it were one long column.
/// </summary>
/// <param name="Path">All cells that an object passes, from the highest of the first column to the lowest of the last
/// one.</param>
internal sealed record TeleportChain(List<Teleport> Teleports, List<Cell> Path)
{
    /// <summary>The cells with teleports: entry, exit, entry, exit.</summary>
    internal List<Cell> Ends { get; } = [.. Teleports.SelectMany(teleport => (Cell[])[teleport.Entry, teleport.Exit])];

    /// <summary>The teleport that has one of its ends on the cell; null for none.</summary>
    internal Teleport? TeleportOn(Cell cell) => Teleports.Find(teleport => teleport.IsOn(cell));

    /// <summary>What enters the cell leaves its column through a teleport.</summary>
    internal bool HasEntry(Cell cell)
    {
        foreach (var teleport in Teleports)
            if (teleport.Entry == cell)
                return true;
        return false;
    }

    /// <summary>The entry that leads to an exit.</summary>
    internal Cell EntryTo(Cell exit) => Teleports.Find(teleport => teleport.Exit == exit)!.Entry;

    /// <summary>The exits that something passes when it falls from one cell of the path to another.</summary>
    internal List<Cell> ExitsBetween(Cell from, Cell to)
    {
        var way = Path.Take(Path.IndexOf(to) + 1).Skip(Path.IndexOf(from) + 1);
        return [.. way.Where(IsExit)];
    }

    private bool IsExit(Cell cell) => TeleportOn(cell)?.Exit == cell;

    internal bool HasExitBetween(Cell from, Cell to) => ExitsBetween(from, to).Count > 0;
}
