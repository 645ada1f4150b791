/*
 * Wears snow off a cell one layer per hit and opens the cell with the last one. HitSnow finds the
 * snow under the cell's block and reads the layers left from its SnowObjectInfo. While layers
 * remain, SnowLayers gives the new look; otherwise the cell gets its former type back and
 * destroySnowObj removes the piece. Both ways sound through CrackSnow, which shares one flag
 * across all cells.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Snow grows together with its neighbours.</summary>
public partial class GamePlay
{
    /// <summary>Takes a piece of snow away; its neighbours get an edge where it was.</summary>
    public void destroySnowObj(BlockManager b, SceneObject snow, SnowObjectInfo info)
    {
        const int top = 1, right = 2, bottom = 3, left = 4;
        // Each side passed is the neighbour's own, facing the gap: the block above is told bottom.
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

    /// <summary>
    /// CrackSnow clears this on every call, so further cracks stay silent until it is set to true
    /// again.
    /// </summary>
    public bool shouldPlayLayerBreakSound = true;

    /// <summary>How snow looks once so many layers are left.</summary>
    private static readonly Dictionary<int, (string Effect, string Sound, float Alpha, string? Crack)> SnowLayers = new()
    {
        [3] = ("ice_blast_1_layer", "SnowFirstLayerCrackSound", 0.9f, null),
        [2] = ("ice_blast_1_layer", "SnowSecondLayerCrackSound", 0.8f, "crack-2"),
        [1] = ("ice_blast_2_layer", "SnowThirdLayerCrackSound", 0.7f, "crack-3"),
    };

    public void setSpriteForAdjecentSnow(BlockManager b, int sideDestroyed)
    {
    }

    private void HitSnow(BlockManager cell)
    {
        var snow = cell._Block.Find("root/SnowObject");
        var info = snow == null ? null : snow.Get<SnowObjectInfo>();
        if (snow == null || info == null) return;

        // A count of 1 or less means this hit takes the last layer.
        if (info.curruntLayer <= 1)
        {
            cell._BlockType = info.formarBlockType;
            EffectAt(cell, "ice_blast_3_layer");
            CrackSnow("SnowFourthLayerCrackSound");
            destroySnowObj(cell, snow, info);
            if (cell._Candy != null) RegisterJar(cell._Candy);
            NoteChanged(cell);
            return;
        }

        info.curruntLayer--;
        // The key is the count after the hit: going from 4 to 3 fades to 0.9 and keeps the crack
        // picture, from 3 to 2 sets crack-2. A count above 3 still drops, but shows and plays
        // nothing.
        if (!SnowLayers.TryGetValue(info.curruntLayer, out var look)) return;
        EffectAt(cell, look.Effect);
        CrackSnow(look.Sound);
        var picture = snow.Get<sp2dSprite>();
        if (picture != null) picture.Color = Color.White.WithAlpha(look.Alpha);
        snow.ShowPart("crack", true);
        if (look.Crack is not null) SetPicture(snow.Find("crack"), look.Crack);
    }

    private void CrackSnow(string clip)
    {
        if (shouldPlayLayerBreakSound) StartClip(clip);
        shouldPlayLayerBreakSound = false;
    }
}
