using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Cells through which sweets fall on elsewhere. Two ends that follow each other are a pair.</summary>
public abstract partial class EditorLevel
{
    public readonly List<string> TeleportEnds = [];
}

internal sealed partial class DocumentWriter
{
    private void WriteTeleports()
    {
        List<string> ends = [];
        var pairs = level.TeleportEnds.Chunk(2).Select(pair => Array.FindAll(pair, end => end != GameEditor.FreedTeleport)).Where(pair => pair.Length > 0).ToArray();
        foreach (var pair in pairs)
        {
            // What is left of a pair would be joined to the next one.
            var fault = !Array.TrueForAll(pair, IsOnBoard) ? "sticks out of the board" : pair.Length == 1 && pair != pairs[^1] ? "has lost its other end" : "";
            if (fault.Length == 0) ends.AddRange(pair);
            else LeftOut.Add($"teleport {string.Join(" to ", pair).Replace('_', ',')} {fault}");
        }

        if (ends.Count > 0) Add("teleportBlocks", string.Join(';', ends));
    }

    private bool IsOnBoard(string end) => end.Split('_') is [var row, var column] && row.ToIntOrDefault(Rows) < Rows && column.ToIntOrDefault(Columns) < Columns;
}

public sealed partial class GameEditor
{
    public const string FreedTeleport = "cleared";

    /// <summary>Not a code of a cell: it marks one as the next end of a teleport.</summary>
    public const int TeleportCode = 60;

    /// <summary>Two ends that follow each other are a pair. A number that became free is given to the next mark.</summary>
    private void ToggleTeleport(SceneObject cell)
    {
        var key = cell.Name["Block_".Length..];
        var place = TeleportEnds.IndexOf(key);
        if (place >= 0) TeleportEnds[place] = FreedTeleport;
        else if (TeleportEnds.IndexOf(FreedTeleport) is var free and >= 0) TeleportEnds[free] = key;
        else TeleportEnds.Add(key);
        ShowTeleports();
    }

    private void ShowTeleports()
    {
        foreach (var cell in CellContainer.Children)
        {
            var place = TeleportEnds.IndexOf(cell.Name["Block_".Length..]);
            cell.Require("Edge").SetActive(place >= 0);
            cell.Require("Edge/txt_Edge").Require<TextView>().Text = place < 0 ? "" : Text(place + 1);
        }
    }
}
