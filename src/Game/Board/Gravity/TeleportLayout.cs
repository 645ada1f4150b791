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

    private readonly record struct Teleport(Cell Entry, Cell Exit);

    /// <summary>One of the two ends of a teleport.</summary>
    private sealed record TeleportEnd(Teleport Teleport, bool IsExit);

    /// <summary>Entry, exit, entry, exit, as the level names them. Sample levels know the list by its name.</summary>
    private List<Cell> teleportEnds = [];

    /// <summary>Sets up the teleports of a level.</summary>
    /// <param name="ends">Entry, exit, entry, exit.</param>
    internal void Join(List<Cell> ends)
    {
        teleportEnds = ends;
        List<List<Cell>> chains = [];
        foreach (var pair in ends.Chunk(2))
        {
            var teleport = new Teleport(pair[0], pair[1]);
            chains.Add(ChainThatEndsWith(teleport));
            chains.Add(ChainThatBeginsWith(teleport));
        }

        foreach (var chain in LongestOf(chains))
        {
            AddMarkers(chain, Lamps[Chains.Count % Lamps.Length]);
            Chains.Add(new TeleportChain(chain, PathOf(chain)));
        }
    }

    internal bool IsEnd(Cell cell, bool isExit) => EndOn(cell) is { } end && end.IsExit == isExit;

    /// <summary>The teleport that has an end on this cell; null for none.</summary>
    private TeleportEnd? EndOn(Cell cell)
    {
        var place = teleportEnds.IndexOf(cell);
        if (place < 0)
            return null;
        var isExit = TeleportChain.IsExitAt(place);
        var entry = isExit ? place - 1 : place;
        return new TeleportEnd(new Teleport(teleportEnds[entry], teleportEnds[entry + 1]), isExit);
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

    /// <summary>The next end of a teleport above or below a cell; null for none.</summary>
    private TeleportEnd? NextEnd(Cell from, int rowStep) =>
        CellsBeyond(from, rowStep).Select(EndOn).FirstOrDefault(end => end is not null);

    /// <summary>All cells above or below this one, the nearest first.</summary>
    private IEnumerable<Cell> CellsBeyond(Cell from, int rowStep)
    {
        for (var row = from.Row + rowStep; Grid.CellAt(row, from.Column) is { } cell; row += rowStep)
            yield return cell;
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

    private static void AddMarkers(List<Cell> chain, Color lamp)
    {
        for (var i = 0; i < chain.Count; i++)
            AddMarker(chain[i], isEntry: !TeleportChain.IsExitAt(i), lamp);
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
