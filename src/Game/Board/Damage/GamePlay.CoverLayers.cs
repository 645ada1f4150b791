using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>One hit on jelly, wires, webs, layer stacks, spread jam, snow and clouds.</summary>
public partial class GamePlay
{
    /// <summary>How snow looks once so many layers are left.</summary>
    private static readonly Dictionary<int, (string Effect, string Sound, float Alpha, string? Crack)> SnowLayers = new()
    {
        [3] = ("ice_blast_1_layer", "SnowFirstLayerCrackSound", 0.9f, null),
        [2] = ("ice_blast_1_layer", "SnowSecondLayerCrackSound", 0.8f, "crack-2"),
        [1] = ("ice_blast_2_layer", "SnowThirdLayerCrackSound", 0.7f, "crack-3"),
    };

    private void HitJelly(BlockManager cell)
    {
        if (HiddenObjectCheck(cell)) return;
        var bears = GroupOf(bearBlocksList, cell);
        var worms = GroupOf(wormsBlocksList, cell);
        switch (cell._BlockType)
        {
            case CellCode.VacantStrongJelly when worms >= 0:
                cell._BlockType = CellCode.Jelly;
                UnwrapWorm(cell);
                return;
            case CellCode.StrongJelly or CellCode.VacantStrongJelly:
                cell._BlockType = CellCode.Jelly;
                ShowJelly(cell, OneJelly);
                CountJelly(cell, 2);
                return;
            case CellCode.Jelly or CellCode.VacantJelly:
                var isVacant = cell._BlockType == CellCode.VacantJelly;
                cell._BlockType = CellCode.Plain;
                ShowJelly(cell, null);
                if (bears >= 0) bearBlocksList[bears].Remove(cell);
                if (isVacant && bears >= 0) BringForward(cell, "bears");
                if (isVacant && worms >= 0) FreeWorm(cell, worms);
                if (bears < 0 && (worms < 0 || !isVacant)) CountJelly(cell, 1);
                return;
            default:
                cell._BlockType = CellCode.Plain;
                return;
        }
    }

    private void CountJelly(BlockManager cell, int layer)
    {
        SpiderWebDestroy(cell, layer);
        jellyCounter--;
        updateJellyTxt();
        AddPoints(500, cell);
    }

    private void CutWire(BlockManager cell)
    {
        HideCover(cell);
        AddPoints(1500, cell);
        var candy = cell._Candy;
        if (candy != null)
        {
            var picture = candy.Get<sp2dSprite>();
            if (picture != null)
            {
                if (candy.IsKind(ObjectKind.Candy)) picture.Enabled = true;
                picture.Color = picture.Color.WithAlpha(1);
            }

            candy.LocalPosition = candy.LocalPosition with { Z = 0 };
            candy.LocalScale = Vector3.One;
            StartClip(GamePlaySounds.instance.wireCandyBreak);
            SnapWires(cell);
        }

        switch (cell._BlockType)
        {
            case CellCode.FirstWired:
                cell._BlockType = CellCode.StrongJelly;
                ShowJelly(cell, StrongJelly);
                break;
            case CellCode.LastWired:
                SetBlockType(cell);
                break;
            default:
                cell._BlockType = CellCode.Jelly;
                ShowJelly(cell, OneJelly);
                break;
        }
    }

    private static void SnapWires(BlockManager cell)
    {
        var pieces = cell._Block.Find("WireCandyParticle");
        if (pieces == null) return;
        pieces.SetActive(true);
        Destroy(pieces, 2);
    }

    private void TearWeb(BlockManager cell)
    {
        if (flowerContainer.Contains(cell._Block)) return;
        HideCover(cell);
        var cover = cell._BlockOuterSprite;
        cell._BlockType = CellCode.Plain;
        if (cover == null || cover.Object.Name == "spider1") return;

        cover.FlipX = cover.FlipY = false;
        // The web remembers what it was spun over.
        cell._BlockType = cover.Object.Tag.TryParseInt(CellCode.Plain);
        cover.Object.Tag = SceneObject.NoTag;
        StartClip("webBreak");
        EffectOver(cell, "spider_web_break", 1.1f);
    }

    // ---- Six layers, spread jam, snow, clouds ----

    private void HitSixLayer(BlockManager cell)
    {
        var bird = GroupOf(princessBlocksList, cell);
        if (cell._BlockType == CellCode.LastVacantSixLayer && bird >= 0)
        {
            BreakBirdGlass(cell, bird);
            HideCover(cell);
            ShowJelly(cell, null);
            SetBlockType(cell);
            return;
        }

        // The cover's tag counts the hits.
        var cover = cell._BlockOuterSprite;
        var hits = (cover == null ? 0 : cover.Object.TagNumber()) + 1;
        sixLayerHitAnim(cell, hits);
        if (cell._BlockType == CellCode.FirstSixLayer)
        {
            if (cover != null) cover.Object.Tag = SceneObject.NoTag;
            HideCover(cell);
            sixLayerCounter++;
            SetBlockType(cell);
            return;
        }

        cell._BlockType = cell._BlockType == CellCode.FirstVacantSixLayer ? CellCode.LastSixLayer : cell._BlockType - 1;
        if (cover != null) cover.Object.Tag = hits.ToString(CultureInfo.InvariantCulture);
    }

    private void CleanSpreadJam(BlockManager cell)
    {
        var cover = cell._BlockOuterSprite;
        if (cover != null)
        {
            cover.Enabled = true;
            Destroy(cover.Object.Find("spreadJam"));
            cover.Object.SetActive(false);
        }

        InfectedBlocks.Remove(cell);
        spreadJamCounter++;
        collectedSpreadJamCounter++;
        infect = false;
        EffectAt(cell, "cloud_sperad_blast");
        if (!spreadjamDestroyCalled) StartClip(GamePlaySounds.instance.spreadJamDestroy);
        spreadjamDestroyCalled = true;

        var first = cell._BlockType < CellCode.FirstVacantSpreadJam ? CellCode.FirstSpreadJam : CellCode.FirstVacantSpreadJam;
        switch (cell._BlockType - first)
        {
            case 0:
                cell._BlockType = CellCode.StrongJelly;
                ShowJelly(cell, StrongJelly);
                break;
            case 1:
                cell._BlockType = CellCode.Jelly;
                ShowJelly(cell, OneJelly);
                break;
            default:
                SetBlockType(cell);
                ShowJelly(cell, null);
                break;
        }
    }

    private void HitSnow(BlockManager cell)
    {
        var snow = cell._Block.Find("root/SnowObject");
        var info = snow == null ? null : snow.Get<SnowObjectInfo>();
        if (snow == null || info == null) return;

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

    private void HitCloud(BlockManager cell)
    {
        var cover = cell._BlockOuterSprite;
        popsicleLayersBroken++;
        StartClip(getSound("3LayerSounds", "charry_layer_break"));
        if (cell._BlockType > CellCode.FirstCloud)
        {
            cell._BlockType--;
            EffectOver(cell, "3_layer_jelly", 1.1f);
            if (cover == null) return;
            SetPicture(cover.Object.Find("cloudLayer"), cell._BlockType == CellCode.FirstCloud ? "cloud1" : "cloud2");
            Shake(cover.Object, 0.5f, 50);
            return;
        }

        parachuteCounter++;
        EffectOver(cell, "3_layer_jelly_last", 1.1f);
        if (cover != null) Destroy(cover.Object.Find("cloudLayer"));
        HideCover(cell);
        if (gameComplete) return;
        CollectParachute(cell);
        SetBlockType(cell);
    }
}
