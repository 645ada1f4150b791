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

    /// <summary>By the number of the hit: points, effect and sound. The top of six layers is the child "BalloonTop1", that of the last one "BalloonTop6".</summary>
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

        var layers = Array.FindIndex(Stacks, stack => stack.Code == cell.Code) + 1;
        ShowHit(cell, layers);
        if (layers > 1)
        {
            cell.Code = Stacks[layers - 2].Code;
            return;
        }

        HideCover(cell);
        layerStackCount++;
        RestoreFormerCode(cell);
    }

    /// <param name="layers">Those that the stack has had until now.</param>
    private void ShowHit(Cell cell, int layers)
    {
        var (points, effect, sound) = Hits[^layers];
        AddPoints(points);
        EffectAt(cell, effect);
        if (sound is not null) StartClip(GetSound("4LayerSounds", sound));
        var cover = cell.Cover;
        var stack = cover == null ? null : cover.Object.Find("sixLayerObj");
        if (cover == null || stack == null) return;
        if (layers > 1)
        {
            stack.ShowPart(Top(layers), false);
            stack.ShowPart(Top(layers - 1), true);
            return;
        }

        cover.Color = cover.Color.WithAlpha(0);
        cover.Enabled = true;
        Destroy(stack);
    }

    private static string Top(int layers) => "BalloonTop" + Digits(Stacks.Length + 1 - layers);

    /// <param name="place">In <see cref="Stacks"/>.</param>
    internal static void AddStack(Cell cell, int place)
    {
        var holder = CellMaker.UseCoverAsHolder(cell);
        var stack = CellMaker.AddObject(CellMaker.CellTemplates + Stacks[place].Template, holder, "sixLayerObj", new Vector3(0, 0, -0.01f));
        var top = stack == null ? null : stack.Find(Top(place + 1));
        if (top != null) top.SetActive(true);
    }
}
