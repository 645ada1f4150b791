using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Joins teleports into chains: where the exit of one lies above the entry of another, things fall through both as if
/// it were one long column.
/// </summary>
public sealed partial class Teleports
{
    /// <summary>
    /// Colours of the lamps at the ends of teleports. All those of one chain have the same, so that players see what
    /// belongs together.
    /// </summary>
    private static readonly Color[] Lamps =
    [
        .. "#ff5a5a #ffe14d #4d9dff #5fd94a #ff7ac8 #ff9a2e #35d6c9 #b07bff #ffffff".Split(' ').Select(Color.Parse),
    ];

    /// <summary>Entry, exit, entry, exit, as the level names them.</summary>
    private List<Cell> teleportEnds = [];

    /// <summary>Sets up the teleports of a level.</summary>
    /// <param name="ends">Entry, exit, entry, exit.</param>
    internal void Join(List<Cell> ends)
    {
        if (ends.Count == 0)
            return;
        teleportEnds = ends;
        BuildChains();
    }

    internal bool IsEnd(Cell cell, bool isExit) =>
        teleportEnds.IndexOf(cell) is var end and >= 0 && IsExitAt(end) == isExit;

    private void BuildChains()
    {
        for (var entry = 0; entry + 1 < teleportEnds.Count; entry += 2)
        {
            List<Cell> up = [teleportEnds[entry], teleportEnds[entry + 1]];
            List<Cell> down = [.. up];
            ExtendUp(up, entry);
            ExtendDown(down, entry + 1);
            Chains.Add(up);
            Chains.Add(down);
        }

        KeepLongest(Chains);
        foreach (var (number, chain) in Chains.Index())
        {
            for (var i = 0; i < chain.Count; i++)
                AddMarker(chain[i], isEntry: !IsExitAt(i), Lamps[number % Lamps.Length]);
            ChainPaths.Add(PathOf(chain));
        }
    }

    /// <summary>Puts the teleports in front whose exits lie above the chain's first entry.</summary>
    private void ExtendUp(List<Cell> line, int i)
    {
        while (NextInColumn(teleportEnds[i], -1) is var exit and >= 0 && IsExitAt(exit))
        {
            // A layout that leads back into itself would go on for ever.
            if (line.Contains(teleportEnds[exit]))
                return;
            line.InsertRange(0, [teleportEnds[exit - 1], teleportEnds[exit]]);
            i = exit - 1;
        }
    }

    /// <summary>Appends the teleports whose entries lie below the chain's last exit.</summary>
    private void ExtendDown(List<Cell> line, int i)
    {
        while (NextInColumn(teleportEnds[i], 1) is var entry and >= 0 && !IsExitAt(entry))
        {
            if (entry + 1 >= teleportEnds.Count || line.Contains(teleportEnds[entry]))
                return;
            line.AddRange([teleportEnds[entry], teleportEnds[entry + 1]]);
            i = entry + 1;
        }
    }

    /// <summary>Place in the pairs of the next teleport cell above or below; -1 for none.</summary>
    private int NextInColumn(Cell from, int step)
    {
        for (
            var cell = Grid.CellAt(from.Row + step, from.Column);
            cell is not null;
            cell = Grid.CellAt(cell.Row + step, cell.Column)
        )
        {
            var at = teleportEnds.IndexOf(cell);
            if (at >= 0)
                return at;
        }

        return -1;
    }

    /// <summary>Every teleport stays in one chain only: the longest.</summary>
    private static void KeepLongest(List<List<Cell>> chains)
    {
        List<List<Cell>> kept = [];
        foreach (var chain in chains.OrderByDescending(chain => chain.Count))
            if (!kept.Exists(other => other.Exists(chain.Contains)))
                kept.Add(chain);
        chains.Clear();
        chains.AddRange(Enumerable.Reverse(kept));
    }

    private static void AddMarker(Cell cell, bool isEntry, Color lamp)
    {
        var template = isEntry ? "Prefabs/GamePlay/TeleportIn" : "Prefabs/GamePlay/TeleportOut";
        var marker = Templates.Load(template)?.Spawn(cell.Tile);
        if (marker == null)
            return;
        marker.Name = "teleport";
        marker.LocalScale = Vector3.One;
        marker.LocalPosition = new Vector3(0, isEntry ? -0.45f : 0.45f, -0.075f);
        marker.Require("lamp").Require<SpriteView>().Color = lamp;
    }

    /// <summary>The cells that a sweet passes, from the top of the first column to the bottom of the last.</summary>
    private List<Cell> PathOf(List<Cell> chain)
    {
        List<Cell> path = [.. Stretch(chain[0], -1, end: null)];
        path.Reverse();
        path.Add(chain[0]);
        for (var i = 1; i < chain.Count; i++)
        {
            path.Add(chain[i]);
            if (IsExitAt(i))
                path.AddRange(Stretch(chain[i], 1, i + 1 < chain.Count ? chain[i + 1] : null));
        }

        // A chain that leads back into itself passes every cell once.
        return [.. path.Distinct()];
    }

    /// <summary>The cells next in a column up to the end given, or else up to the next teleport.</summary>
    private IEnumerable<Cell> Stretch(Cell from, int step, Cell? end)
    {
        for (
            var cell = Grid.CellAt(from.Row + step, from.Column);
            cell is not null && cell != end;
            cell = Grid.CellAt(cell.Row + step, cell.Column)
        )
        {
            if (end is null && teleportEnds.Contains(cell))
                yield break;
            yield return cell;
        }
    }

    /// <summary>Written "row_column;row_column;...": an entry, its exit, and so on.</summary>
    internal void Read(LevelDocument level)
    {
        if (!level.Has("teleportBlocks"))
            return;
        var ends = level.Texts("teleportBlocks", ';').FindAll(end => end.Length > 0);
        var lacksLastExit = ends.Count % 2 == 1;
        if (lacksLastExit)
            ends.RemoveAt(ends.Count - 1);
        Join(
            ends.ConvertAll(end =>
                end.Split('_') is [var row, var column, ..]
                    ? LevelReader.CellAt(
                        "teleportBlocks",
                        LevelDocument.Int("teleportBlocks", row),
                        LevelDocument.Int("teleportBlocks", column)
                    )
                    : throw new LevelException("teleportBlocks", $"\"{end}\" is no cell")
            )
        );
    }
}
