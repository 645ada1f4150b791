using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Joins teleports into chains: where the exit of one lies above the entry of another, things fall through both as if it
/// were one long column.
/// </summary>
public sealed partial class Teleports
{
    /// <summary>Both ends of a teleport have the same colour, so that players see where things come out.</summary>
    private static readonly Color[] Lamps = [.. "#ff5a5a #ffe14d #4d9dff #5fd94a #ff7ac8 #ff9a2e #35d6c9 #b07bff #ffffff".Split(' ').Select(Color.Parse)];

    /// <summary>Entry, exit, entry, exit, as the level names them.</summary>
    private List<BlockManager> teleportObjectsPair = [];

    /// <param name="ends">Entry, exit, entry, exit.</param>
    internal void Join(List<BlockManager> ends)
    {
        if (ends.Count == 0) return;
        teleportObjectsPair = ends;
        teleportSetUp();
    }

    internal bool IsEnd(BlockManager cell, bool isExit) => teleportObjectsPair.IndexOf(cell) is var end and >= 0 && end % 2 == (isExit ? 1 : 0);

    private void teleportSetUp()
    {
        var chains = teleportObjectsList;
        for (var entry = 0; entry + 1 < teleportObjectsPair.Count; entry += 2)
        {
            List<BlockManager> up = [teleportObjectsPair[entry], teleportObjectsPair[entry + 1]];
            List<BlockManager> down = [.. up];
            findForTeleportInRecursively(up, entry);
            findForTeleportOutRecursively(down, entry + 1);
            chains.Add(up);
            chains.Add(down);
        }

        KeepLongest(chains);
        foreach (var (number, chain) in chains.Index())
        {
            for (var i = 0; i < chain.Count; i++) AddMarker(chain[i], isEntry: i % 2 == 0, Lamps[number % Lamps.Length]);
            teleportColumns.Add(PathOf(chain));
        }
    }

    /// <summary>Puts the teleports in front whose exits lie above the chain's first entry.</summary>
    private void findForTeleportInRecursively(List<BlockManager> line, int i)
    {
        while (NextInColumn(teleportObjectsPair[i], -1) is var exit and >= 0 && exit % 2 == 1)
        {
            // A layout that leads back into itself would go on for ever.
            if (line.Contains(teleportObjectsPair[exit])) return;
            line.InsertRange(0, [teleportObjectsPair[exit - 1], teleportObjectsPair[exit]]);
            i = exit - 1;
        }
    }

    /// <summary>Appends the teleports whose entries lie below the chain's last exit.</summary>
    private void findForTeleportOutRecursively(List<BlockManager> line, int i)
    {
        while (NextInColumn(teleportObjectsPair[i], 1) is var entry and >= 0 && entry % 2 == 0)
        {
            if (entry + 1 >= teleportObjectsPair.Count || line.Contains(teleportObjectsPair[entry])) return;
            line.AddRange([teleportObjectsPair[entry], teleportObjectsPair[entry + 1]]);
            i = entry + 1;
        }
    }

    /// <summary>Place in the pairs of the next teleport cell above or below; -1 for none.</summary>
    private int NextInColumn(BlockManager from, int step)
    {
        for (var cell = Grid.CellAt(from._RowID + step, from._ColumnID); cell is not null;
             cell = Grid.CellAt(cell._RowID + step, cell._ColumnID))
        {
            var at = teleportObjectsPair.IndexOf(cell);
            if (at >= 0) return at;
        }

        return -1;
    }

    /// <summary>Every teleport stays in one chain only: the longest.</summary>
    private static void KeepLongest(List<List<BlockManager>> chains)
    {
        List<List<BlockManager>> kept = [];
        foreach (var chain in chains.OrderByDescending(chain => chain.Count))
            if (!kept.Exists(other => other.Exists(chain.Contains))) kept.Add(chain);
        chains.Clear();
        chains.AddRange(Enumerable.Reverse(kept));
    }

    private static void AddMarker(BlockManager cell, bool isEntry, Color lamp)
    {
        var template = isEntry ? "Prefabs/GamePlay/TeleportIn" : "Prefabs/GamePlay/TeleportOut";
        var marker = Templates.Load(template)?.Spawn(cell._Block);
        if (marker == null) return;
        marker.Name = "teleport";
        marker.LocalScale = Vector3.One;
        marker.LocalPosition = new Vector3(0, isEntry ? -0.45f : 0.45f, -0.075f);
        marker.Require("lamp").Require<SpriteView>().Color = lamp;
    }

    /// <summary>The cells that a candy passes, from the top of the first column to the bottom of the last.</summary>
    private List<BlockManager> PathOf(List<BlockManager> chain)
    {
        List<BlockManager> path = [.. Stretch(chain[0], -1, end: null)];
        path.Reverse();
        path.Add(chain[0]);
        for (var i = 1; i < chain.Count; i++)
        {
            path.Add(chain[i]);
            if (i % 2 == 1) path.AddRange(Stretch(chain[i], 1, i + 1 < chain.Count ? chain[i + 1] : null));
        }

        // A chain that leads back into itself passes every cell once.
        return [.. path.Distinct()];
    }

    /// <summary>The cells next in a column up to the end given, or else up to the next teleport.</summary>
    private IEnumerable<BlockManager> Stretch(BlockManager from, int step, BlockManager? end)
    {
        for (var cell = Grid.CellAt(from._RowID + step, from._ColumnID); cell is not null && cell != end;
             cell = Grid.CellAt(cell._RowID + step, cell._ColumnID))
        {
            if (end is null && teleportObjectsPair.Contains(cell)) yield break;
            yield return cell;
        }
    }

    /// <summary>Written "row_column;row_column;...": an entry, its exit, and so on.</summary>
    internal void Read(LevelDocument level)
    {
        if (!level.Has("teleportBlocks")) return;
        var ends = level.Texts("teleportBlocks", ';').FindAll(end => end.Length > 0);
        // An entry without an exit.
        if (ends.Count % 2 == 1) ends.RemoveAt(ends.Count - 1);
        Join(ends.ConvertAll(end => end.Split('_') is [var row, var column, ..]
            ? LevelReader.Cell("teleportBlocks", LevelDocument.Int("teleportBlocks", row), LevelDocument.Int("teleportBlocks", column))
            : throw new LevelException("teleportBlocks", $"\"{end}\" is no cell")));
    }
}
