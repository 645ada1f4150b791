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

    private readonly record struct Teleport(Cell Entry, Cell Exit);

    /// <summary>One of the two ends of a teleport.</summary>
    private sealed record TeleportEnd(Teleport Teleport, bool IsExit);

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
        List<List<Cell>> chains = [];
        foreach (var pair in ends.Chunk(2))
        {
            var teleport = new Teleport(pair[0], pair[1]);
            chains.Add(ChainThatEndsWith(teleport));
            chains.Add(ChainThatBeginsWith(teleport));
        }

        return LongestOf(chains).Select(chain => new TeleportChain(chain, PathOf(chain)));
    }

    /// <summary>Goes up from a teleport, as long as there is the exit of another one above the entry.</summary>
    private List<Cell> ChainThatEndsWith(Teleport last)
    {
        List<Cell> chain = [last.Entry, last.Exit];
        while (NextEnd(chain[0], rowStep: -1) is { IsExit: true, Teleport: var above })
        {
            // A layout that leads back into itself would go on for ever.
            if (chain.Contains(above.Exit))
                break;
            chain.InsertRange(0, [above.Entry, above.Exit]);
        }

        return chain;
    }

    /// <summary>Goes down from a teleport, as long as there is the entry of another one below the exit.</summary>
    private List<Cell> ChainThatBeginsWith(Teleport first)
    {
        List<Cell> chain = [first.Entry, first.Exit];
        while (NextEnd(chain[^1], rowStep: 1) is { IsExit: false, Teleport: var below })
        {
            if (chain.Contains(below.Entry))
                break;
            chain.AddRange([below.Entry, below.Exit]);
        }

        return chain;
    }

    /// <summary>Every teleport stays in one chain only: the longest.</summary>
    private static IEnumerable<List<Cell>> LongestOf(List<List<Cell>> chains)
    {
        List<List<Cell>> kept = [];
        foreach (var chain in chains.OrderByDescending(chain => chain.Count))
            if (!kept.Exists(other => other.Exists(chain.Contains)))
                kept.Add(chain);
        return Enumerable.Reverse(kept);
    }

    /// <summary>The cells that a sweet passes, from the top of the first column to the bottom of the last.</summary>
    private List<Cell> PathOf(List<Cell> chain)
    {
        List<Cell> path = [.. UpToNextTeleport(chain[0], rowStep: -1).Reverse(), chain[0]];
        for (var i = 1; i < chain.Count; i++)
        {
            path.Add(chain[i]);
            var isLast = i == chain.Count - 1;
            if (isLast)
                path.AddRange(UpToNextTeleport(chain[i], rowStep: 1));
            else if (TeleportChain.IsExitAt(i))
                path.AddRange(CellsBeyond(chain[i], rowStep: 1).TakeWhile(cell => cell != chain[i + 1]));
        }

        // A chain that leads back into itself passes every cell once.
        return [.. path.Distinct()];
    }

    private IEnumerable<Cell> UpToNextTeleport(Cell from, int rowStep) =>
        CellsBeyond(from, rowStep).TakeWhile(cell => EndOn(cell) is null);

    /// <summary>The next end of a teleport above or below a cell; null for none.</summary>
    private TeleportEnd? NextEnd(Cell from, int rowStep) =>
        CellsBeyond(from, rowStep).Select(EndOn).FirstOrDefault(end => end is not null);

    /// <summary>All cells above or below this one, the nearest first.</summary>
    private IEnumerable<Cell> CellsBeyond(Cell from, int rowStep)
    {
        for (var row = from.Row + rowStep; grid.CellAt(row, from.Column) is { } cell; row += rowStep)
            yield return cell;
    }

    /// <summary>The teleport that has an end on this cell; null for none.</summary>
    private TeleportEnd? EndOn(Cell cell)
    {
        var place = ends.IndexOf(cell);
        if (place < 0)
            return null;
        var isExit = TeleportChain.IsExitAt(place);
        var entry = isExit ? place - 1 : place;
        return new TeleportEnd(new Teleport(ends[entry], ends[entry + 1]), isExit);
    }
}
