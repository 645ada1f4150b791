namespace Pelloria.Game;

/// <summary>
/// Joins the teleports of a level into chains: where the exit of one lies above the entry of another, things fall
/// through both as if it were one long column.
/// </summary>
/// <param name="ends">Entry, exit, entry, exit.</param>
internal sealed class TeleportLayout(Grid grid, List<Cell> ends)
{
    private readonly List<Teleport> teleports = [.. ends.Chunk(2).Select(pair => new Teleport(pair[0], pair[1]))];

    internal IEnumerable<TeleportChain> FindChains()
    {
        // Say A leads into B, and B into C. Each is tried as the last and as the first one of a chain. From B, that
        // finds only AB and BC. But A as the first one finds ABC, and so does C as the last one.
        List<List<Teleport>> chains = [];
        foreach (var teleport in teleports)
        {
            chains.Add(ChainThatEndsWith(teleport));
            chains.Add(ChainThatBeginsWith(teleport));
        }

        return LongestOf(chains).Select(chain => new TeleportChain(chain, PathOf(chain)));
    }

    private List<Teleport> ChainThatEndsWith(Teleport last)
    {
        List<Teleport> chain = [last];
        // A layout that leads back into itself would go on for ever.
        while (NextAbove(chain[0]) is { } above && !IsAnyOn(chain, above.Exit))
            chain.Insert(0, above);
        return chain;
    }

    private List<Teleport> ChainThatBeginsWith(Teleport first)
    {
        List<Teleport> chain = [first];
        while (NextBelow(chain[^1]) is { } below && !IsAnyOn(chain, below.Entry))
            chain.Add(below);
        return chain;
    }

    /// <summary>The teleport from which things fall into this one: its exit lies above the entry here.</summary>
    private Teleport? NextAbove(Teleport teleport)
    {
        var end = CellsBeyond(teleport.Entry, rowStep: -1).FirstOrDefault(IsEnd);
        var above = end is null ? null : TeleportOn(end);
        return above?.Exit == end ? above : null;
    }

    /// <summary>The teleport into which things fall from this one: its entry lies below the exit here.</summary>
    private Teleport? NextBelow(Teleport teleport)
    {
        var end = CellsBeyond(teleport.Exit, rowStep: 1).FirstOrDefault(IsEnd);
        var below = end is null ? null : TeleportOn(end);
        return below?.Entry == end ? below : null;
    }

    /// <summary>Every teleport stays in one chain only: the longest.</summary>
    private static IEnumerable<List<Teleport>> LongestOf(List<List<Teleport>> chains)
    {
        List<List<Teleport>> kept = [];
        foreach (var chain in chains.OrderByDescending(chain => chain.Count))
            if (!kept.Exists(longer => HaveCommonCell(longer, chain)))
                kept.Add(chain);

        // Rings are numbered in this order, so the shortest chain gets the first colour.
        return Enumerable.Reverse(kept);
    }

    private static bool HaveCommonCell(List<Teleport> one, List<Teleport> other) =>
        one.Exists(teleport => IsAnyOn(other, teleport.Entry) || IsAnyOn(other, teleport.Exit));

    private static bool IsAnyOn(List<Teleport> chain, Cell cell) => chain.Exists(teleport => teleport.IsOn(cell));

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
        CellsBeyond(from, rowStep).TakeWhile(cell => !IsEnd(cell));

    /// <summary>All cells above or below this one, the nearest first.</summary>
    private IEnumerable<Cell> CellsBeyond(Cell from, int rowStep)
    {
        for (var row = from.Row + rowStep; grid.CellAt(row, from.Column) is { } cell; row += rowStep)
            yield return cell;
    }

    private bool IsEnd(Cell cell) => TeleportOn(cell) is not null;

    /// <summary>The teleport that has one of its ends on this cell; null for none.</summary>
    private Teleport? TeleportOn(Cell cell) => teleports.Find(teleport => teleport.IsOn(cell));
}
