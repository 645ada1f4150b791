namespace Pelloria.Game;

/// <summary>
/// Joins the teleports of a level into chains: where the exit of one lies above the entry of another, things fall
/// through both as if it were one long column.
/// </summary>
/// <param name="ends">Entry, exit, entry, exit.</param>
internal sealed class TeleportLayout(Grid grid, List<Cell> ends)
{
    /// <summary>
    /// Where levels write their teleports: "row_column;row_column;...", an entry, its exit, and so on.
    /// </summary>
    internal const string Element = "teleportBlocks";

    private sealed record Teleport(Cell Entry, Cell Exit)
    {
        internal bool IsOn(Cell cell) => cell == Entry || cell == Exit;
    }

    private readonly List<Teleport> teleports = [.. ends.Chunk(2).Select(pair => new Teleport(pair[0], pair[1]))];

    internal static List<Cell> ReadEnds(LevelDocument level)
    {
        var ends = level.Texts(Element, ';').FindAll(end => end.Length > 0);
        var lacksLastExit = ends.Count % 2 == 1;
        if (lacksLastExit)
            ends.RemoveAt(ends.Count - 1);
        return ends.ConvertAll(ReadEnd);
    }

    private static Cell ReadEnd(string end)
    {
        if (end.Split('_') is not [var row, var column, ..])
            throw new LevelException(Element, $"\"{end}\" is no cell");
        return LevelChecks.CellAt(Element, LevelText.Int(Element, row), LevelText.Int(Element, column));
    }

    internal IEnumerable<TeleportChain> FindChains()
    {
        List<List<Teleport>> chains = [];
        foreach (var teleport in teleports)
        {
            chains.Add(ChainThatEndsWith(teleport));
            chains.Add(ChainThatBeginsWith(teleport));
        }

        return LongestOf(chains).Select(chain => new TeleportChain(EndsOf(chain), PathOf(chain)));
    }

    /// <summary>Goes up from a teleport, as long as there is the exit of another one above the entry.</summary>
    private List<Teleport> ChainThatEndsWith(Teleport last)
    {
        List<Teleport> chain = [last];
        while (NextEnd(chain[0].Entry, rowStep: -1) is { } end && TeleportOn(end) is { } above && end == above.Exit)
        {
            // A layout that leads back into itself would go on for ever.
            if (IsAnyOn(chain, end))
                break;
            chain.Insert(0, above);
        }

        return chain;
    }

    /// <summary>Goes down from a teleport, as long as there is the entry of another one below the exit.</summary>
    private List<Teleport> ChainThatBeginsWith(Teleport first)
    {
        List<Teleport> chain = [first];
        while (NextEnd(chain[^1].Exit, rowStep: 1) is { } end && TeleportOn(end) is { } below && end == below.Entry)
        {
            if (IsAnyOn(chain, end))
                break;
            chain.Add(below);
        }

        return chain;
    }

    /// <summary>Every teleport stays in one chain only: the longest.</summary>
    private static IEnumerable<List<Teleport>> LongestOf(List<List<Teleport>> chains)
    {
        List<List<Teleport>> kept = [];
        foreach (var chain in chains.OrderByDescending(chain => chain.Count))
            if (!kept.Exists(other => EndsOf(other).Exists(cell => IsAnyOn(chain, cell))))
                kept.Add(chain);
        return Enumerable.Reverse(kept);
    }

    private static bool IsAnyOn(List<Teleport> chain, Cell cell) => chain.Exists(teleport => teleport.IsOn(cell));

    private static List<Cell> EndsOf(List<Teleport> chain) =>
        [.. chain.SelectMany(teleport => (Cell[])[teleport.Entry, teleport.Exit])];

    /// <summary>The cells that a sweet passes, from the top of the first column to the bottom of the last.</summary>
    private List<Cell> PathOf(List<Teleport> chain)
    {
        List<Cell> path = [.. UpToNextTeleport(chain[0].Entry, rowStep: -1).Reverse(), chain[0].Entry];
        foreach (var (teleport, next) in chain.Zip(chain.Skip(1)))
        {
            path.Add(teleport.Exit);
            path.AddRange(CellsBeyond(teleport.Exit, rowStep: 1).TakeWhile(cell => cell != next.Entry));
            path.Add(next.Entry);
        }

        path.Add(chain[^1].Exit);
        path.AddRange(UpToNextTeleport(chain[^1].Exit, rowStep: 1));
        // A chain that leads back into itself passes every cell once.
        return [.. path.Distinct()];
    }

    private IEnumerable<Cell> UpToNextTeleport(Cell from, int rowStep) =>
        CellsBeyond(from, rowStep).TakeWhile(cell => TeleportOn(cell) is null);

    /// <summary>The next cell above or below that has one end of a teleport; null for none.</summary>
    private Cell? NextEnd(Cell from, int rowStep) =>
        CellsBeyond(from, rowStep).FirstOrDefault(cell => TeleportOn(cell) is not null);

    /// <summary>All cells above or below this one, the nearest first.</summary>
    private IEnumerable<Cell> CellsBeyond(Cell from, int rowStep)
    {
        for (var row = from.Row + rowStep; grid.CellAt(row, from.Column) is { } cell; row += rowStep)
            yield return cell;
    }

    /// <summary>The teleport that has one of its ends on this cell; null for none.</summary>
    private Teleport? TeleportOn(Cell cell) => teleports.Find(teleport => teleport.IsOn(cell));
}
