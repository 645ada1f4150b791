using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Stacks of up to six layers over a cell.</summary>
public sealed class LayerStacks : ThingOnBoard
{
    internal static ThingRules Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.LayerStack, "objSixLayer", board => ref board.LayerStacks.layerStackCount, board => ref board.LayerStacks.layerStackText)
            {
                RocketsSeekCells = CellCode.IsLayerStack,
                Placed = level => level.CountCells(CellCode.IsLayerStack),
            },
        ],
    };

    /// <summary>By the number of the hit: points, effect and sound. The layers are children "BalloonTop1" to "BalloonTop6".</summary>
    private static readonly (int Points, string Effect, string? Sound)[] Hits =
    [
        (100, "sixLayer", null), (100, "fiveLayer", null), (100, "fourLayer", "4-Layer"), (100, "threeLayer", "3-Layer"),
        (100, "twoLayer", "2-Layer"), (800, "oneLayer", "1-Layer"),
    ];

    private int layerStackCount;
    private TextView? layerStackText;

    /// <summary>Stacks by code, from one layer to six.</summary>
    internal static readonly (int Code, string Template)[] Stacks =
        [(15, "oneLayer"), (16, "twoLayer"), (17, "threeLayer"), (33, "fourLayer"), (34, "fiveLayer"), (35, "sixLayer")];

    /// <summary>A new stack lies on the board.</summary>
    internal void AskForOneMore() => layerStackCount--;

    internal void Hit(Cell cell)
    {
        if (cell.Code == CellCode.LastVacantLayerStack && Board.Birds.BreakGlass(cell))
        {
            HideCover(cell);
            ShowJelly(cell, null);
            RestoreFormerCode(cell);
            return;
        }

        // The cover's tag counts the hits.
        var cover = cell.Cover;
        var hits = (cover == null ? 0 : cover.Object.TagNumber()) + 1;
        ShowHit(cell, hits);
        if (cell.Code == CellCode.FirstLayerStack)
        {
            if (cover != null) cover.Object.Tag = SceneObject.NoTag;
            HideCover(cell);
            layerStackCount++;
            RestoreFormerCode(cell);
            return;
        }

        cell.Code = cell.Code == CellCode.FirstVacantLayerStack ? CellCode.LastLayerStack : cell.Code - 1;
        if (cover != null) cover.Object.Tag = Digits(hits);
    }

    private void ShowHit(Cell cell, int hitCount)
    {
        if (hitCount < 1 || hitCount > Hits.Length) return;
        var (points, effect, sound) = Hits[hitCount - 1];
        AddPoints(points);
        EffectAt(cell, effect);
        if (sound is not null) StartClip(GetSound("4LayerSounds", sound));
        var cover = cell.Cover;
        var stack = cover == null ? null : cover.Object.Find("sixLayerObj");
        if (cover == null || stack == null) return;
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
    internal static void AddStack(Cell cell, int place)
    {
        var holder = CellMaker.UseCoverAsHolder(cell);
        holder.Tag = Digits(5 - place);
        var stack = CellMaker.AddObject(CellMaker.CellTemplates + Stacks[place].Template, holder, "sixLayerObj", new Vector3(0, 0, -0.01f));
        var top = stack == null ? null : stack.Find("BalloonTop" + Digits(6 - place));
        if (top != null) top.SetActive(true);
    }
}
