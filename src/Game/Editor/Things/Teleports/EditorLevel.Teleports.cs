namespace Pelloria.Game;

/// <summary>
/// Teleports in the level editor: what falls into the cell of the first end goes on from that of the second.
/// </summary>
public sealed partial class EditorLevel
{
    /// <summary>
    /// The cells of the ends, which the editor numbers from 1 on: ends 1 and 2 are a pair, 3 and 4 the next one. null
    /// for a number whose end was taken away, until a new end gets the number.
    /// </summary>
    public readonly List<(int Row, int Column)?> TeleportEnds = [];

    /// <summary>Makes a cell an end, or an end a common cell again.</summary>
    internal void ToggleTeleport((int Row, int Column) cell)
    {
        var end = TeleportEnds.IndexOf(cell);
        if (end >= 0)
        {
            TeleportEnds[end] = null;
            return;
        }

        var freeNumber = TeleportEnds.IndexOf(null);
        if (freeNumber >= 0)
            TeleportEnds[freeNumber] = cell;
        else
            TeleportEnds.Add(cell);
    }

    /// <summary>Each pair as far as it is there. The last may still wait for its second end.</summary>
    internal List<TeleportPair> FindTeleportPairs(SavedBoard board)
    {
        // Without the ends that were taken away, a pair may have one end left, or none.
        var pairs = TeleportEnds.Chunk(2).Select(pair => pair.OfType<(int, int)>().ToArray());
        var shownPairs = pairs.Where(pair => pair.Length > 0).ToArray();
        var last = shownPairs.Length - 1;
        return [.. shownPairs.Select((pair, i) => new TeleportPair(pair, FaultOf(pair, isLast: i == last)))];

        string? FaultOf((int, int)[] ends, bool isLast)
        {
            if (!Array.TrueForAll(ends, board.IsInside))
                return "sticks out of the board";
            // The game takes the ends of a document two by two: a single one would get its partner from the next pair.
            var wouldTakeNextEnd = ends.Length == 1 && !isLast;
            return wouldTakeNextEnd ? "has lost its other end" : null;
        }
    }
}

/// <param name="Ends">One or two cells.</param>
/// <param name="Fault">Why it can't be saved; null if it can.</param>
internal sealed record TeleportPair((int Row, int Column)[] Ends, string? Fault);
