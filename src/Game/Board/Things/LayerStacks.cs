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
    /// <summary>A stack with a certain number of layers.</summary>
    /// <param name="Code">The code of its cell.</param>
    /// <param name="Name">Of its template, and of the effect when it loses a layer.</param>
    /// <param name="Sound">Heard when it loses a layer; null for none.</param>
    private sealed record StackHeight(int Code, string Name, string? Sound);

    /// <summary>From one layer to six. Levels write them with two runs of three codes.</summary>
    private static readonly StackHeight[] Heights =
    [
        new(CellCode.FirstLayerStack, "oneLayer", "1-Layer"),
        new(CellCode.FirstLayerStack + 1, "twoLayer", "2-Layer"),
        new(CellCode.LastLayerStack, "threeLayer", "3-Layer"),
        new(CellCode.FirstHighLayerStack, "fourLayer", "4-Layer"),
        new(CellCode.FirstHighLayerStack + 1, "fiveLayer", Sound: null),
        new(CellCode.LastHighLayerStack, "sixLayer", Sound: null),
    ];

    private const int PointsForLayer = 100,
        PointsForLastLayer = 800;

    /// <summary>The figure of a stack, below the cover of its cell.</summary>
    private const string Look = "sixLayerObj";

    /// <summary>Below zero if more have come during the level than were cleared.</summary>
    private readonly OrderTally clearedStacks = new();

    /// <summary>A stack has come during the level. The order asks for all of them, so it needs one more.</summary>
    internal void AskForOneMore() => clearedStacks.Count--;

    private static StackHeight HeightOf(int layers) => Heights[layers - 1];

    internal static int CodeOf(int layers) => HeightOf(layers).Code;

    private static int LayersOf(int code) => Array.FindIndex(Heights, height => height.Code == code) + 1;

    /// <summary>Takes the top layer. Under the last one, the cell is what it was before.</summary>
    internal void Hit(Cell cell)
    {
        var layers = LayersOf(cell.Code);
        AddPoints(layers > 1 ? PointsForLayer : PointsForLastLayer);
        ShowHit(cell, HeightOf(layers));
        if (layers > 1)
        {
            ShowNextLayer(cell, layers);
            cell.Code = CodeOf(layers - 1);
            return;
        }

        RemoveFigure(cell);
        HideCover(cell);
        clearedStacks.Count++;
        LaidCovers.RestoreCode(cell);
    }

    private void ShowHit(Cell cell, StackHeight height)
    {
        EffectInFront(cell, height.Name);
        if (height.Sound is not null)
            StartClip(GetSound("4LayerSounds", height.Sound));
    }

    /// <param name="layers">Before the hit.</param>
    private static void ShowNextLayer(Cell cell, int layers)
    {
        if (FigureOn(cell) is not { } stack)
            return;
        stack.ShowPart(Top(layers), false);
        stack.ShowPart(Top(layers - 1), true);
    }

    private static void RemoveFigure(Cell cell)
    {
        if (FigureOn(cell) is not { } stack)
            return;
        // The cover no longer holds a stack, so it is a picture again, though a transparent one.
        var cover = cell.Cover!;
        cover.Color = cover.Color.WithAlpha(0);
        cover.Enabled = true;
        Destroy(stack);
    }

    private static SceneObject? FigureOn(Cell cell) => cell.Cover == null ? null : cell.Cover.Object.Find(Look);

    /// <summary>
    /// The part of the figure that is seen from above: "BalloonTop1" of six layers, "BalloonTop6" of the last one.
    /// </summary>
    private static string Top(int layers) => "BalloonTop" + Digits(Heights.Length + 1 - layers);

    /// <summary>Lays a stack over a cell, as many layers as the code says.</summary>
    internal static void AddStack(Cell cell, int code)
    {
        var layers = LayersOf(code);
        var holder = CellThings.UseCoverAsHolder(cell);
        var inFrontOfCell = new Vector3(0, 0, -0.01f);
        var stack = AddPart(holder, "Prefabs/GamePlay/" + HeightOf(layers).Name, Look, inFrontOfCell);
        var top = stack == null ? null : stack.Find(Top(layers));
        if (top != null)
            top.SetActive(true);
    }

    // ---- Their rules, for the board and its levels ----

    /// <summary>
    /// Stacks are covers of cells, not pieces. So they have no traits, only the order that asks for them.
    /// </summary>
    internal static ThingRules Rules => new(Trait.None)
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
}
