using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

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
    private const string Piece = "SnowObject";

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

    internal static SceneObject? On(BlockManager cell) => cell._Block.Find("root/" + Piece);

    /// <summary>Covers cells that stand in one line, or in two that cross.</summary>
    internal void generateFreezeSnow(List<BlockManager> availableForAttack, int rowORcol = 0, BlockManager? yetiBlock = null)
    {
        foreach (var cell in availableForAttack)
        {
            var isCrossing = false;
            if (On(cell) is { } older && older != null)
            {
                cell._BlockType = older.Require<SnowObjectInfo>().formarBlockType;
                Destroy(older);
                isCrossing = true;
            }

            var snow = AddPart(cell._Block.Require("root"), "Prefabs/GamePlay/SnowObject", Piece, new Vector3(0, 0, -2));
            if (snow == null) continue;
            var info = snow.GetOrAdd<SnowObjectInfo>();
            (info.formarBlockType, info.curruntLayer) = (cell._BlockType, LayerCount);
            info.rowOrCol = isCrossing ? SnowObjectInfo.AllSides : rowORcol;
            SetPicture(snow, Pictures[isCrossing ? 0 : EdgesAmong(availableForAttack, cell)]);
            if (cell._Candy != null) Board.HoneyJars.Unregister(cell._Candy);

            cell._BlockType = CellCode.Snow;
        }
    }

    /// <summary>A frozen row is one strip.</summary>
    private static int EdgesAmong(List<BlockManager> frozen, BlockManager cell)
    {
        var edges = TopEdge | BottomEdge;
        if (cell._LeftAdjacentBlock is not { } left || !frozen.Contains(left)) edges |= LeftEdge;
        if (cell._RightAdjacentBlock is not { } right || !frozen.Contains(right)) edges |= RightEdge;
        return edges;
    }

    internal void Hit(BlockManager cell)
    {
        var (hasLayers, isFree) = (false, false);
        reduceSnowLayer(cell, ref hasLayers, ref isFree);
        var snow = On(cell);
        var picture = snow == null ? null : snow.Get<sp2dSprite>();
        if (hasLayers && picture != null) picture.Color = Color.White.WithAlpha(Layers[snow!.Require<SnowObjectInfo>().curruntLayer].Alpha);
    }

    /// <summary>Takes one layer away.</summary>
    /// <param name="stillHaveLayers">Set when some are left; never cleared, so that one answers for many cells.</param>
    /// <param name="destroyedSnow">Set when it was the last one.</param>
    private void reduceSnowLayer(BlockManager b, ref bool stillHaveLayers, ref bool destroyedSnow)
    {
        var snow = On(b);
        var info = snow == null ? null : snow.Get<SnowObjectInfo>();
        if (snow == null || info == null) return;
        info.curruntLayer--;
        if (info.curruntLayer >= LayerCount) return;
        var look = Layers[Math.Max(info.curruntLayer, 0)];
        EffectAt(b, look.Effect);
        Crack(look.Sound);
        if (info.curruntLayer >= 1)
        {
            stillHaveLayers = true;
            snow.ShowPart("crack", true);
            if (look.Crack is not null) SetPicture(snow.Find("crack"), look.Crack);
            return;
        }

        destroyedSnow = true;
        b._BlockType = info.formarBlockType;
        destroySnowObj(b, snow, info);
        Board.NoteOpenCell(b);
        NoteChanged(b);
    }

    private void Crack(string clip)
    {
        if (shouldPlayLayerBreakSound) StartClip(clip);
        shouldPlayLayerBreakSound = false;
    }

    /// <summary>Takes a piece of snow away; its neighbours get an edge where it was.</summary>
    private void destroySnowObj(BlockManager b, SceneObject snow, SnowObjectInfo info)
    {
        const int top = 1, right = 2, bottom = 3, left = 4;
        if (info.rowOrCol is SnowObjectInfo.Column or SnowObjectInfo.AllSides)
        {
            if (b._UpAdjacentBlock is { } above) setSpriteForAdjecentSnow(above, bottom);
            if (b._DownAdjacentBlock is { } below) setSpriteForAdjecentSnow(below, top);
        }

        if (info.rowOrCol is SnowObjectInfo.Row or SnowObjectInfo.AllSides)
        {
            if (b._RightAdjacentBlock is { } after) setSpriteForAdjecentSnow(after, left);
            if (b._LeftAdjacentBlock is { } before) setSpriteForAdjecentSnow(before, right);
        }

        Destroy(snow);
    }

    /// <param name="sideDestroyed">1 to 4: top, right, bottom, left.</param>
    private void setSpriteForAdjecentSnow(BlockManager b, int sideDestroyed)
    {
        var snow = On(b);
        if (snow == null || sideDestroyed is < 1 or > 4) return;
        var edges = Array.IndexOf(Pictures, snow.Require<sp2dSprite>().Sprite);
        if (edges >= 0) SetPicture(snow, Pictures[edges | 1 << (sideDestroyed - 1)]);
    }

    internal bool IsFrozen => Board.Boss.HasFrozenLines && !gameComplete && IsOpen(Objective.BossHealth);

    /// <summary>After a move one layer of every frozen line thaws.</summary>
    internal IEnumerator<Wait> checkForFreezedObject()
    {
        if (!IsFrozen) yield break;
        HashSet<BlockManager> thawed = [];
        var hasFreed = false;
        Board.Boss.ThawLines(Thaw);
        if (!hasFreed) yield break;
        yield return StartRoutine(Settle(finishMove: false));

        bool Thaw(IEnumerable<BlockManager> line)
        {
            var hasLayers = false;
            foreach (var cell in line)
                if (cell._BlockType == CellCode.Snow && thawed.Add(cell)) reduceSnowLayer(cell, ref hasLayers, ref hasFreed);
            return hasLayers;
        }
    }
}
