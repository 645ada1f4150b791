namespace Pelloria.Game;

/// <summary>
/// Teleports that lead into each other: the exit of one lies above the entry of the next. Things fall through all of
/// them as if it were one long column.
/// </summary>
/// <param name="Ends">The cells with teleports: entry, exit, entry, exit.</param>
/// <param name="Path">All cells that an object passes, from the highest of the first column to the lowest of the last
/// one.</param>
internal sealed record TeleportChain(List<Cell> Ends, List<Cell> Path)
{
    /// <summary>Each entry is followed by its exit, so exits have the odd places.</summary>
    internal static bool IsExitAt(int place) => place % 2 == 1;

    /// <summary>What enters the cell leaves its column through a teleport.</summary>
    internal bool HasEntry(Cell cell)
    {
        for (var place = 0; place < Ends.Count; place++)
            if (Ends[place] == cell && !IsExitAt(place))
                return true;
        return false;
    }

    /// <summary>The entry that leads to an exit: the cell before it on the path.</summary>
    internal Cell EntryTo(Cell exit) => Path[Path.IndexOf(exit) - 1];

    /// <summary>The exits that something passes when it falls from one cell of the path to another.</summary>
    internal List<Cell> ExitsBetween(Cell from, Cell to)
    {
        var way = Path.Take(Path.IndexOf(to) + 1).Skip(Path.IndexOf(from) + 1);
        return [.. way.Where(IsExit)];
    }

    private bool IsExit(Cell cell) => IsExitAt(Ends.IndexOf(cell));

    internal bool HasExitBetween(Cell from, Cell to) => ExitsBetween(from, to).Count > 0;
}
