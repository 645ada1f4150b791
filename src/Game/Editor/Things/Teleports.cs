using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Teleports in the level editor: what falls into the cell of one end goes on from that of the other.
/// </summary>
public abstract partial class EditorLevel
{
    /// <summary>
    /// The cells of the ends. The first two are a pair, then the next two. null stands for an end that was taken away,
    /// until the next one gets its place.
    /// </summary>
    public readonly List<(int Row, int Column)?> TeleportEnds = [];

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

// ---- In documents ----

internal sealed partial class DocumentWriter
{
    private void WriteTeleports()
    {
        var ends = level.TeleportPairs(board).Where(pair => pair.Fault is null).SelectMany(pair => pair.Ends);
        AddFilled("teleportBlocks", string.Join(';', ends.Select(end => $"{Text(end.Row)}_{Text(end.Column)}")));
    }
}

internal sealed partial class DocumentReader
{
    /// <summary>They are written "2_0;5_5". A mark may stand at the end, too.</summary>
    private void LoadTeleports()
    {
        foreach (var end in document.Texts("teleportBlocks", [], ';').Where(end => end.Length > 0))
        {
            // What is no cell is told like one outside the board.
            var cell = end.Split('_') is [var row, var column]
                ? (row.ToIntOrDefault(-1), column.ToIntOrDefault(-1))
                : (-1, -1);
            level.TeleportEnds.Add(cell);
        }
    }
}

// ---- In the editor ----

public sealed partial class GameEditor
{
    /// <summary>
    /// Stands among the codes of the palette for a teleport. It is no code of a cell: whoever paints it marks the cell
    /// as the next end.
    /// </summary>
    public const int TeleportCode = 60;

    /// <summary>
    /// Marks a cell as an end, or takes its mark away. The number of one that was taken away is given to the next.
    /// </summary>
    private void ToggleTeleport(SceneObject cell)
    {
        var (end, free) = (TeleportEnds.IndexOf(PlaceOf(cell)), TeleportEnds.IndexOf(null));
        if (end >= 0)
            TeleportEnds[end] = null;
        else if (free >= 0)
            TeleportEnds[free] = PlaceOf(cell);
        else
            TeleportEnds.Add(PlaceOf(cell));
        ShowTeleports();
    }

    /// <summary>Shows the numbers of the ends on their cells.</summary>
    private void ShowTeleports()
    {
        foreach (var cell in CellContainer.Children)
        {
            var end = TeleportEnds.IndexOf(PlaceOf(cell));
            cell.Require("Edge").SetActive(end >= 0);
            cell.Require("Edge/txt_Edge").Require<TextView>().Text = end < 0 ? "" : Text(end + 1);
        }
    }
}
