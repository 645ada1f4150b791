using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Snow that the boss throws covers whole rows and columns. What lies under it takes no part in play. It has four
/// layers: one thaws after each move (<see cref="SnowThaw"/>), and hits break others. <see cref="SnowPatch"/> is the
/// snow on one cell.
/// </summary>
public sealed class SnowOnBoard : ThingOnBoard
{
    /// <summary>The piece of snow below the part "root" of a tile.</summary>
    private const string PatchName = "SnowObject";

    /// <summary>By the layers that are left after a hit: how the piece breaks, and how white it still is.</summary>
    private static readonly (string Effect, string Sound, float Alpha, string? Crack)[] Breaks =
    [
        ("ice_blast_3_layer", "SnowFourthLayerCrackSound", 0, null),
        ("ice_blast_2_layer", "SnowThirdLayerCrackSound", 0.7f, "crack-3"),
        ("ice_blast_1_layer", "SnowSecondLayerCrackSound", 0.8f, "crack-2"),
        ("ice_blast_1_layer", "SnowFirstLayerCrackSound", 0.9f, null),
    ];

    /// <summary>Of several pieces that break in a step, only the first one is heard.</summary>
    [PerStep]
    private bool isCrackHeard;

    internal static SceneObject? On(Cell cell) => cell.Tile.Find("root/" + PatchName);

    /// <summary>Covers the cells of a row, a column, or both.</summary>
    internal void Freeze(List<Cell> cells)
    {
        foreach (var cell in cells)
        {
            var older = On(cell);
            var isCrossing = older != null;
            if (older != null)
            {
                cell.Code = older.Require<SnowPatch>().FormerCode;
                Destroy(older);
            }

            LayPatch(cell, isCrossing, isCrossing ? SnowEdges.None : EdgesAmong(cells, cell));
        }
    }

    private void LayPatch(Cell cell, bool isCrossing, SnowEdges edges)
    {
        var root = cell.Tile.Require("root");
        var snow = AddPart(root, "Prefabs/GamePlay/SnowObject", PatchName, new Vector3(0, 0, -2));
        if (snow == null)
            return;
        snow.GetOrAdd<SnowPatch>().Cover(cell.Code, isCrossing);
        SnowPictures.Show(snow, edges);
        if (cell.Piece != null)
            Board.CollectorJars.Unregister(cell.Piece);
        cell.Code = CellCode.Snow;
    }

    /// <summary>Pieces side by side grow together. Those above each other keep their edges.</summary>
    private static SnowEdges EdgesAmong(List<Cell> frozen, Cell cell)
    {
        var edges = SnowEdges.Top | SnowEdges.Bottom;
        if (cell.Left is not { } left || !frozen.Contains(left))
            edges |= SnowEdges.Left;
        if (cell.Right is not { } right || !frozen.Contains(right))
            edges |= SnowEdges.Right;
        return edges;
    }

    /// <summary>A hit breaks a layer, and the rest is less white. Snow that thaws keeps its white.</summary>
    internal void Hit(Cell cell)
    {
        var left = BreakLayer(cell) ?? 0;
        if (left == 0)
            return;
        var snow = On(cell);
        var picture = snow == null ? null : snow.Get<BoardSprite>();
        if (picture != null)
            picture.Color = Color.White.WithAlpha(Breaks[left].Alpha);
    }

    /// <returns>The layers that are left. With the last one the cell is free. Null if there was no snow.</returns>
    internal int? BreakLayer(Cell cell)
    {
        var snow = On(cell);
        var patch = snow == null ? null : snow.Get<SnowPatch>();
        if (snow == null || patch == null)
            return null;
        patch.LoseLayer();
        var (effect, sound, _, crack) = Breaks[patch.LayersLeft];
        EffectInFront(cell, effect);
        if (!isCrackHeard)
            StartClip(sound);
        isCrackHeard = true;

        if (patch.LayersLeft == 0)
        {
            FreeCell(cell, snow, patch);
            return 0;
        }

        snow.ShowPart("crack", true);
        if (crack is not null)
            SetPicture(snow.Find("crack"), crack);
        return patch.LayersLeft;
    }

    private void FreeCell(Cell cell, SceneObject snow, SnowPatch patch)
    {
        cell.Code = patch.FormerCode;
        ShowEdgesAround(cell, patch.IsCrossing);
        Destroy(snow);
        Board.NoteOpenCell(cell);
        NoteChanged(cell);
    }

    /// <summary>The neighbours of a piece that goes get an edge where it was.</summary>
    private void ShowEdgesAround(Cell cell, bool isCrossing)
    {
        if (isCrossing)
        {
            ShowEdge(cell.Up, SnowEdges.Bottom);
            ShowEdge(cell.Down, SnowEdges.Top);
        }

        ShowEdge(cell.Right, SnowEdges.Left);
        ShowEdge(cell.Left, SnowEdges.Right);
    }

    private static void ShowEdge(Cell? cell, SnowEdges edge)
    {
        if (cell is not null && On(cell) is { } snow)
            SnowPictures.Add(snow, edge);
    }
}
