/*
 * Lays stacks of one to six layers over cells and takes them off hit by hit. A stack's state is
 * kept twice, as the cell's block type and as a tag on its cover, and the two must change
 * together. AddStack sets the first tag, and Hit then raises it while it lowers the block type.
 * The tag picks the points, effect and picture of each hit, and the block type decides when the
 * stack is gone.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Stacks of up to six layers over a cell.</summary>
public sealed class SixLayers : ThingOnBoard
{
    internal static Thing Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.SixLayer, "objSixLayer", board => ref board.SixLayers.sixLayerCounter, board => ref board.SixLayers.sixLayerTxt)
            {
                RocketsSeekCells = CellCode.IsSixLayer,
                Placed = level => level.CountCells(CellCode.IsSixLayer),
            },
        ],
    };

    /// <summary>By the number of the hit: points, effect and sound. The layers are children "BalloonTop1" to "BalloonTop6".</summary>
    private static readonly (int Points, string Effect, string? Sound)[] Hits =
    [
        (100, "sixLayer", null), (100, "fiveLayer", null), (100, "fourLayer", "4-Layer"), (100, "threeLayer", "3-Layer"),
        (100, "twoLayer", "2-Layer"), (800, "oneLayer", "1-Layer"),
    ];

    [PerMove]
    public List<BlockManager> sixLayerDowngraded = [];

    /// <summary>
    /// Goes down by one for each new stack and up by one when a last layer is cleared; the order in
    /// Row works on this field by reference.
    /// </summary>
    private int sixLayerCounter;
    private TextView? sixLayerTxt;

    /// <summary>Stacks by code, from one layer to six.</summary>
    internal static readonly (int Code, string Template)[] Stacks =
        [(15, "oneLayer"), (16, "twoLayer"), (17, "threeLayer"), (33, "fourLayer"), (34, "fiveLayer"), (35, "sixLayer")];

    /// <summary>A new stack lies on the board.</summary>
    internal void AskForOneMore() => sixLayerCounter--;

    internal void Hit(BlockManager cell)
    {
        if (cell._BlockType == CellCode.LastVacantSixLayer && Board.Birds.BreakGlass(cell))
        {
            HideCover(cell);
            ShowJelly(cell, null);
            SetBlockType(cell);
            return;
        }

        // The cover's tag counts the hits.
        var cover = cell._BlockOuterSprite;
        var hits = (cover == null ? 0 : cover.Object.TagNumber()) + 1;
        // Comes before the cover is hidden or its tag changed, as it looks for the stack below the
        // cover.
        sixLayerHitAnim(cell, hits);
        if (cell._BlockType == CellCode.FirstSixLayer)
        {
            if (cover != null) cover.Object.Tag = SceneObject.NoTag;
            HideCover(cell);
            sixLayerCounter++;
            SetBlockType(cell);
            return;
        }

        // Codes in Stacks run from 15 to 17 and from 33 to 35, so a layer less is a code less,
        // except across the gap, where four layers (33) become three (17).
        cell._BlockType = cell._BlockType == CellCode.FirstVacantSixLayer ? CellCode.LastSixLayer : cell._BlockType - 1;
        if (cover != null) cover.Object.Tag = Digits(hits);
    }

    private void sixLayerHitAnim(BlockManager b, int hitCount)
    {
        if (hitCount < 1 || hitCount > Hits.Length) return;
        var (points, effect, sound) = Hits[hitCount - 1];
        AddPoints(points, b);
        EffectAt(b, effect);
        if (sound is not null) StartClip(getSound("4LayerSounds", sound));
        var cover = b._BlockOuterSprite;
        var stack = cover == null ? null : cover.Object.Find("sixLayerObj");
        if (cover == null || stack == null) return;
        // Layers before the last only swap pictures: hit 3 hides BalloonTop3 and shows
        // BalloonTop4. The sixth has no successor, so the whole stack goes.
        if (hitCount < Hits.Length)
        {
            stack.ShowPart($"BalloonTop{hitCount}", false);
            stack.ShowPart($"BalloonTop{hitCount + 1}", true);
            return;
        }

        cover.Color = cover.Color.WithAlpha(0);
        cover.Enabled = true;
        Destroy(stack);
    }

    /// <summary>The tag tells how many of six layers are gone.</summary>
    internal static void AddStack(BlockManager cell, int place)
    {
        var holder = CellMaker.HideBehind(cell);
        // Counts the missing layers as hits already taken. Four layers are place 3: the tag is 2
        // and BalloonTop3 shows, so the first hit counts as the third.
        holder.Tag = Digits(5 - place);
        var stack = CellMaker.AddObject(CellMaker.CellTemplates + Stacks[place].Template, holder, "sixLayerObj", new Vector3(0, 0, -0.01f));
        var top = stack == null ? null : stack.Find("BalloonTop" + Digits(6 - place));
        if (top != null) top.SetActive(true);
    }
}
