using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Snow over whole lines of the board. What lies under it takes no part in play. It has four layers: one thaws after each
/// move, others break under hits. Pieces side by side look like one.
/// </summary>
public sealed class SnowOnBoard : ThingOnBoard
{
    /// <summary>Edges of a piece, as one number.</summary>
    private const int TopEdge = 1, RightEdge = 2, BottomEdge = 4, LeftEdge = 8;

    private const int LayerCount = 4;
    private const string PatchName = "SnowObject";

    /// <summary>By the set of their edges.</summary>
    private static readonly string[] Pictures =
    [
        "snow0Layer", "snow1LayerT", "snow1LayerR", "snow2LayerTR", "snow1LayerB", "snow2LayerH", "snow2LayerBR", "snow3LayerR",
        "snow1LayerL", "snow2LayerTL", "snow2LayerV", "snow3LayerT", "snow2LayerBL", "snow3LayerL", "snow3LayerB", "snow",
    ];

    /// <summary>How a piece breaks when so many layers are left, and how white a hit leaves it.</summary>
    private static readonly Dictionary<int, (string Effect, string Sound, float Alpha, string? Crack)> Layers = new()
    {
        [3] = ("ice_blast_1_layer", "SnowFirstLayerCrackSound", 0.9f, null),
        [2] = ("ice_blast_1_layer", "SnowSecondLayerCrackSound", 0.8f, "crack-2"),
        [1] = ("ice_blast_2_layer", "SnowThirdLayerCrackSound", 0.7f, "crack-3"),
        [0] = ("ice_blast_3_layer", "SnowFourthLayerCrackSound", 0, null),
    };

    /// <summary>Snow cracks once in a cascade step.</summary>
    [PerStep]
    private bool shouldPlayLayerBreakSound = true;

    internal static SceneObject? On(Cell cell) => cell.Tile.Find("root/" + PatchName);

    /// <summary>Covers cells that stand in one line, or in two that cross.</summary>
    internal void Freeze(List<Cell> cells, int direction = 0)
    {
        foreach (var cell in cells)
        {
            var isCrossing = false;
            if (On(cell) is { } older && older != null)
            {
                cell.Code = older.Require<SnowPatch>().FormerCode;
                Destroy(older);
                isCrossing = true;
            }

            var snow = AddPart(cell.Tile.Require("root"), "Prefabs/GamePlay/SnowObject", PatchName, new Vector3(0, 0, -2));
            if (snow == null) continue;
            var info = snow.GetOrAdd<SnowPatch>();
            (info.FormerCode, info.LayersLeft) = (cell.Code, LayerCount);
            info.Direction = isCrossing ? SnowPatch.AllSides : direction;
            SetPicture(snow, Pictures[isCrossing ? 0 : EdgesAmong(cells, cell)]);
            if (cell.Piece != null) Board.HoneyJars.Unregister(cell.Piece);

            cell.Code = CellCode.Snow;
        }
    }

    /// <summary>A frozen row is one strip.</summary>
    private static int EdgesAmong(List<Cell> frozen, Cell cell)
    {
        var edges = TopEdge | BottomEdge;
        if (cell.Left is not { } left || !frozen.Contains(left)) edges |= LeftEdge;
        if (cell.Right is not { } right || !frozen.Contains(right)) edges |= RightEdge;
        return edges;
    }

    internal void Hit(Cell cell)
    {
        var (hasLayers, isFree) = (false, false);
        BreakLayer(cell, ref hasLayers, ref isFree);
        var snow = On(cell);
        var picture = snow == null ? null : snow.Get<BoardSprite>();
        if (hasLayers && picture != null) picture.Color = Color.White.WithAlpha(Layers[snow!.Require<SnowPatch>().LayersLeft].Alpha);
    }

    /// <summary>Takes one layer away.</summary>
    /// <param name="hasLayers">Set when some are left; never cleared, so that one answers for many cells.</param>
    /// <param name="isFree">Set when it was the last one.</param>
    private void BreakLayer(Cell cell, ref bool hasLayers, ref bool isFree)
    {
        var snow = On(cell);
        var info = snow == null ? null : snow.Get<SnowPatch>();
        if (snow == null || info == null) return;
        info.LayersLeft--;
        if (info.LayersLeft >= LayerCount) return;
        var look = Layers[Math.Max(info.LayersLeft, 0)];
        EffectAt(cell, look.Effect);
        Crack(look.Sound);
        if (info.LayersLeft >= 1)
        {
            hasLayers = true;
            snow.ShowPart("crack", true);
            if (look.Crack is not null) SetPicture(snow.Find("crack"), look.Crack);
            return;
        }

        isFree = true;
        cell.Code = info.FormerCode;
        RemovePatch(cell, snow, info);
        Board.NoteOpenCell(cell);
        NoteChanged(cell);
    }

    private void Crack(string clip)
    {
        if (shouldPlayLayerBreakSound) StartClip(clip);
        shouldPlayLayerBreakSound = false;
    }

    /// <summary>Takes a piece of snow away; its neighbours get an edge where it was.</summary>
    private void RemovePatch(Cell cell, SceneObject snow, SnowPatch info)
    {
        const int top = 1, right = 2, bottom = 3, left = 4;
        if (info.Direction is SnowPatch.Column or SnowPatch.AllSides)
        {
            if (cell.Up is { } above) ShowEdge(above, bottom);
            if (cell.Down is { } below) ShowEdge(below, top);
        }

        if (info.Direction is SnowPatch.Row or SnowPatch.AllSides)
        {
            if (cell.Right is { } after) ShowEdge(after, left);
            if (cell.Left is { } before) ShowEdge(before, right);
        }

        Destroy(snow);
    }

    /// <param name="side">1 to 4: top, right, bottom, left.</param>
    private void ShowEdge(Cell cell, int side)
    {
        var snow = On(cell);
        if (snow == null || side is < 1 or > 4) return;
        var edges = Array.IndexOf(Pictures, snow.Require<BoardSprite>().Sprite);
        if (edges >= 0) SetPicture(snow, Pictures[edges | 1 << (side - 1)]);
    }

    internal bool IsFrozen => Board.Boss.HasFrozenLines && !IsWon && IsOpen(Objective.BossHealth);

    /// <summary>After a move one layer of every frozen line thaws.</summary>
    internal IEnumerator<Wait> ThawOneLayer()
    {
        if (!IsFrozen) yield break;
        HashSet<Cell> thawed = [];
        var hasFreed = false;
        Board.Boss.ThawLines(Thaw);
        if (!hasFreed) yield break;
        yield return StartRoutine(Settle(finishMove: false));

        bool Thaw(IEnumerable<Cell> line)
        {
            var hasLayers = false;
            foreach (var cell in line)
                if (cell.Code == CellCode.Snow && thawed.Add(cell)) BreakLayer(cell, ref hasLayers, ref hasFreed);
            return hasLayers;
        }
    }
}
