using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Teleports in the level editor: what falls into the cell of one end goes on from that of the other.
/// <para>This file has their ends in a level, how these are saved, and how designers set them on the board. They have no window.</para>
/// </summary>
public abstract partial class EditorLevel
{
    /// <summary>
    /// Cells as "row_column", or <see cref="FreedTeleport"/>. The first two are a pair, then the next two.
    /// </summary>
    public readonly List<string> TeleportEnds = [];

    /// <summary>Stands for an end that was taken away, until the next one gets its place.</summary>
    public const string FreedTeleport = "cleared";

    /// <summary>
    /// Each pair as far as it is there, and why it can't be saved. The last may still wait for its second end.
    /// </summary>
    /// <returns>An empty fault for pairs that can be saved.</returns>
    internal List<(string[] Ends, string Fault)> TeleportPairs(SavedBoard board)
    {
        var pairs = TeleportEnds
            .Chunk(2)
            .Select(pair => Array.FindAll(pair, end => end != FreedTeleport))
            .Where(pair => pair.Length > 0)
            .ToList();
        return pairs.ConvertAll(pair => (pair, FaultOf(pair)));

        string FaultOf(string[] pair)
        {
            if (!Array.TrueForAll(pair, IsOnBoard))
                return "sticks out of the board";
            // In the document a single end would be joined to the next pair.
            return pair.Length == 1 && pair != pairs[^1] ? "has lost its other end" : "";
        }

        bool IsOnBoard(string end) =>
            end.Split('_') is [var row, var column]
            && row.ToIntOrDefault(board.Rows) < board.Rows
            && column.ToIntOrDefault(board.Columns) < board.Columns;
    }
}

internal sealed partial class DocumentWriter
{
    private void WriteTeleports()
    {
        var ends = level.TeleportPairs(board).Where(pair => pair.Fault.Length == 0).SelectMany(pair => pair.Ends);
        AddFilled("teleportBlocks", string.Join(';', ends));
    }
}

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
        var (end, free) = (TeleportAt(cell), TeleportEnds.IndexOf(FreedTeleport));
        if (end >= 0)
            TeleportEnds[end] = FreedTeleport;
        else if (free >= 0)
            TeleportEnds[free] = EndAt(cell);
        else
            TeleportEnds.Add(EndAt(cell));
        ShowTeleports();
    }

    /// <summary>Shows the numbers of the ends on their cells.</summary>
    private void ShowTeleports()
    {
        foreach (var cell in CellContainer.Children)
        {
            var end = TeleportAt(cell);
            cell.Require("Edge").SetActive(end >= 0);
            cell.Require("Edge/txt_Edge").Require<TextView>().Text = end < 0 ? "" : Text(end + 1);
        }
    }

    /// <summary>Which of the ends lies on a cell; -1 for none.</summary>
    private int TeleportAt(SceneObject cell) => TeleportEnds.IndexOf(EndAt(cell));

    private static string EndAt(SceneObject cell) => $"{Text(PlaceOf(cell).Row)}_{Text(PlaceOf(cell).Column)}";
}
