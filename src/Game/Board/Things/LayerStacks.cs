using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Stacks of up to six layers lie over a cell like a lid. Each hit takes the top layer. The code of the cell says how
/// many are left.
/// </summary>
public sealed class LayerStacks : ThingOnBoard
{
    internal static ThingRules Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.LayerStack, "objSixLayer", board => board.LayerStacks.clearedStacks)
            {
                RocketsSeekCells = CellCode.IsLayerStack,
                Placed = level => level.CountCells(CellCode.IsLayerStack),
            },
        ],
    };

    /// <summary>
    /// Stacks from one layer to six: the code of their cell, their template, which is also the name of the effect when
    /// they lose a layer, and what is heard then.
    /// </summary>
    private static readonly (int Code, string Name, string? Sound)[] Stacks =
    [
        (CellCode.FirstLayerStack, "oneLayer", "1-Layer"),
        (CellCode.FirstLayerStack + 1, "twoLayer", "2-Layer"),
        (CellCode.LastLayerStack, "threeLayer", "3-Layer"),
        (CellCode.FirstVacantLayerStack, "fourLayer", "4-Layer"),
        (CellCode.FirstVacantLayerStack + 1, "fiveLayer", null),
        (CellCode.LastVacantLayerStack, "sixLayer", null),
    ];

    private const int PointsForLayer = 100,
        PointsForLastLayer = 800;

    /// <summary>The figure of a stack, below the cover of its cell.</summary>
    private const string Look = "sixLayerObj";

    /// <summary>Below zero if more have come during the level than were cleared.</summary>
    private readonly OrderTally clearedStacks = new();

    /// <summary>A stack has come during the level. The order asks for all of them, so it needs one more.</summary>
    internal void AskForOneMore() => clearedStacks.Count--;

    internal static int CodeOf(int layers) => Stacks[layers - 1].Code;

    private static int LayersOf(int code) => Array.FindIndex(Stacks, stack => stack.Code == code) + 1;

    internal void Hit(Cell cell)
    {
        // Single glass over a bird has the code of six layers, but breaks at once.
        var wasGlassOfBird = cell.Code == LevelReader.SingleGlass && Board.Birds.BreakGlass(cell);
        if (wasGlassOfBird)
        {
            HideCover(cell);
            ShowJelly(cell, null);
            RestoreFormerCode(cell);
            return;
        }

        var layers = LayersOf(cell.Code);
        ShowHit(cell, layers);
        if (layers > 1)
        {
            cell.Code = CodeOf(layers - 1);
            return;
        }

        HideCover(cell);
        clearedStacks.Count++;
        RestoreFormerCode(cell);
    }

    /// <param name="layers">Before the hit.</param>
    private void ShowHit(Cell cell, int layers)
    {
        var (_, effect, sound) = Stacks[layers - 1];
        AddPoints(layers > 1 ? PointsForLayer : PointsForLastLayer);
        EffectAt(cell, effect);
        if (sound is not null)
            StartClip(GetSound("4LayerSounds", sound));
        var cover = cell.Cover;
        var stack = cover == null ? null : cover.Object.Find(Look);
        if (cover == null || stack == null)
            return;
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

    /// <summary>
    /// The part of the figure that is seen from above: "BalloonTop1" of six layers, "BalloonTop6" of the last one.
    /// </summary>
    private static string Top(int layers) => "BalloonTop" + Digits(Stacks.Length + 1 - layers);

    /// <summary>Lays a stack over a cell, as many layers as the code says.</summary>
    internal static void AddStack(Cell cell, int code)
    {
        var layers = LayersOf(code);
        var holder = CellMaker.UseCoverAsHolder(cell);
        var stack = AddPart(holder, "Prefabs/GamePlay/" + Stacks[layers - 1].Name, Look, new Vector3(0, 0, -0.01f));
        var top = stack == null ? null : stack.Find(Top(layers));
        if (top != null)
            top.SetActive(true);
    }
}
