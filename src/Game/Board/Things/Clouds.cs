using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Clouds ("parachutes") over cells.</summary>
public sealed class Clouds : ThingOnBoard
{
    internal static Thing Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.Parachute, "parachute", board => ref board.Clouds.parachuteCounter, board => ref board.Clouds.parachuteTxt)
            {
                KeepsIconPlace = true,
                RocketsSeekCells = CellCode.IsCloud,
                HintsFind = board => board.Grid.FirstCell(cell => CellCode.IsCloud(cell._BlockType)) is { _BlockOuterSprite: { } cloud } ? cloud.Object : null,
                Placed = level => level.CountCells(CellCode.IsCloud),
            },
        ],
    };

    /// <summary>In this move.</summary>
    private int popsicleLayersBroken;

    private int parachuteCounter;
    private TextView? parachuteTxt;

    internal void Hit(BlockManager cell)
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

    private void CollectParachute(BlockManager block)
    {
        if (SendSmall(block, OrderId.Parachute, "parachuteCollect", 1, destroyCollectParachute, alwaysFlies: true) is { } cloud) GrowInFlight(cloud);
    }

    private void destroyCollectParachute(collectCandyComplete ccc) => EndFlight(ccc);

    /// <summary>For the layers of one move.</summary>
    internal int TakeBonus()
    {
        const int eachLayer = 750;
        var points = eachLayer * popsicleLayersBroken;
        popsicleLayersBroken = 0;
        return points;
    }

    internal static void AddCloud(BlockManager cell, int size)
    {
        var holder = cell._BlockOuterSprite!.Object;
        holder.SetActive(true);
        var cloud = CellMaker.AddObject(CellMaker.CellTemplates + "cloudLayer", holder, "cloudLayer", new Vector3(0, 0, -0.001f));
        if (cloud != null) cloud.Require<sp2dSprite>().SetSprite("cloud" + Digits(size));
    }
}
