namespace Pelloria.Game;

/// <summary>
/// Teleports in the level editor: what falls into the cell of one end goes on from that of the other.
/// </summary>
public sealed partial class EditorLevel
{
    /// <summary>
    /// The cells of the ends. The first two are a pair, then the next two. null stands for an end that was taken away,
    /// until the next one gets its place.
    /// </summary>
    public readonly List<(int Row, int Column)?> TeleportEnds = [];

    /// <summary>
    /// Marks a cell as an end, or takes its mark away. The number of one that was taken away is given to the next.
    /// </summary>
    internal void ToggleTeleport((int Row, int Column) cell)
    {
        var (end, free) = (TeleportEnds.IndexOf(cell), TeleportEnds.IndexOf(null));
        if (end >= 0)
            TeleportEnds[end] = null;
        else if (free >= 0)
            TeleportEnds[free] = cell;
        else
            TeleportEnds.Add(cell);
    }

    /// <summary>Each pair as far as it is there. The last may still wait for its second end.</summary>
    internal List<TeleportPair> TeleportPairs(SavedBoard board)
    {
        var pairs = TeleportEnds.Chunk(2).Select(pair => pair.OfType<(int, int)>().ToArray()).ToList();
        pairs.RemoveAll(pair => pair.Length == 0);
        return pairs.ConvertAll(pair => new TeleportPair(pair, FaultOf(pair)));

        string? FaultOf((int, int)[] pair)
        {
            if (!Array.TrueForAll(pair, board.IsInside))
                return "sticks out of the board";
            // In the document a single end would be joined to the next pair.
            return pair.Length == 1 && pair != pairs[^1] ? "has lost its other end" : null;
        }
    }
}

/// <param name="Ends">One or two cells.</param>
/// <param name="Fault">Why it can't be saved; null if it can.</param>
internal sealed record TeleportPair((int Row, int Column)[] Ends, string? Fault);
