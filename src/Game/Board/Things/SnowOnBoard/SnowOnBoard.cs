using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Snow that the boss throws covers whole rows and columns. What lies under it takes no part in play. It has several
/// layers: one thaws after each move (<see cref="SnowThaw"/>), and hits break others. <see cref="SnowPatch"/> is the
/// snow on one cell.
/// </summary>
public sealed class SnowOnBoard : BoardThing
{
    /// <summary>The piece of snow below the part "root" of a tile.</summary>
    private const string PatchName = "SnowObject";

    /// <summary>How a piece of snow loses a layer.</summary>
    /// <param name="Crack">The new picture of the crack in it; null if that stays as it is.</param>
    /// <param name="Alpha">How white the rest is after a hit. Snow that only thaws keeps its white.</param>
    private sealed record LayerBreak(string Effect, string Sound, string? Crack = null, float Alpha = 0);

    /// <summary>By the layers that are left then.</summary>
    private static readonly Dictionary<int, LayerBreak> Breaks = new()
    {
        [3] = new("ice_blast_1_layer", "SnowFirstLayerCrackSound", Alpha: 0.9f),
        [2] = new("ice_blast_1_layer", "SnowSecondLayerCrackSound", "crack-2", Alpha: 0.8f),
        [1] = new("ice_blast_2_layer", "SnowThirdLayerCrackSound", "crack-3", Alpha: 0.7f),
        [0] = new("ice_blast_3_layer", "SnowFourthLayerCrackSound"),
    };

    internal static int AllLayers => Breaks.Count;

    /// <summary>Of several pieces that break in a step, only the first one is heard.</summary>
    [PerStep]
    private bool isCrackHeard;

    internal static SceneObject? FindSnow(Cell cell) => cell.Tile.Find("root/" + PatchName);

    /// <summary>Covers the cells of a row, a column, or both.</summary>
    internal void Freeze(List<Cell> cells)
    {
        foreach (var cell in cells)
        {
            var older = FindSnow(cell);
            var isCrossing = older != null;
            if (older != null)
            {
                // The new snow has to remember what lies below the older one.
                cell.Code = older.Require<SnowPatch>().OriginalCode;
                Destroy(older);
            }

            PlacePatch(cell, isCrossing, isCrossing ? SnowEdges.None : EdgesAmong(cells, cell));
        }
    }

    private void PlacePatch(Cell cell, bool isCrossing, SnowEdges edges)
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

    /// <summary>Pieces side by side grow together. Those above each other always show the edge between them.</summary>
    private static SnowEdges EdgesAmong(List<Cell> frozen, Cell cell)
    {
        var edges = SnowEdges.Top | SnowEdges.Bottom;
        if (cell.Left is not { } left || !frozen.Contains(left))
            edges |= SnowEdges.Left;
        if (cell.Right is not { } right || !frozen.Contains(right))
            edges |= SnowEdges.Right;
        return edges;
    }

    /// <summary>A hit breaks a layer, and the rest is less white.</summary>
    internal void Hit(Cell cell)
    {
        var layersLeft = BreakLayer(cell) ?? 0;
        if (layersLeft == 0 || FindSnow(cell) is not { } snow)
            return;
        var picture = snow.Get<BoardSprite>();
        if (picture != null)
            picture.Color = Color.White.WithAlpha(Breaks[layersLeft].Alpha);
    }

    /// <returns>The layers that are left. With the last one the cell is free. Null if there was no snow.</returns>
    internal int? BreakLayer(Cell cell)
    {
        var snow = FindSnow(cell);
        var patch = snow == null ? null : snow.Get<SnowPatch>();
        if (snow == null || patch == null)
            return null;
        patch.RemoveLayer();
        var layerBreak = Breaks[patch.LayersLeft];
        SpawnEffectInFront(cell, layerBreak.Effect);
        if (!isCrackHeard)
            PlaySound(layerBreak.Sound);
        isCrackHeard = true;

        if (patch.LayersLeft == 0)
        {
            FreeCell(cell, snow, patch);
            return 0;
        }

        snow.ShowPart("crack", true);
        if (layerBreak.Crack is not null)
            SetPicture(snow.Find("crack"), layerBreak.Crack);
        return patch.LayersLeft;
    }

    private void FreeCell(Cell cell, SceneObject snow, SnowPatch patch)
    {
        cell.Code = patch.OriginalCode;
        ShowEdgesAround(cell, patch.IsCrossing);
        Destroy(snow);
        Board.UpdateOpenedCell(cell);
        // Also if another cover, such as a stone, still lies there.
        MarkChanged(cell);
    }

    /// <summary>The neighbours of a piece that goes get an edge where it was.</summary>
    private void ShowEdgesAround(Cell cell, bool isCrossing)
    {
        // Those above and below a piece of a single line have this edge already, except where two lines cross: there it
        // stays away.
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
        if (cell is not null && FindSnow(cell) is { } snow)
            SnowPictures.Add(snow, edge);
    }
}
