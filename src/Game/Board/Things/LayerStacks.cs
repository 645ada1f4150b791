using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Stacks of up to six layers lie over a cell. Players see them as dice, with a dot for each layer. Each hit takes the
/// top layer. The code of the cell says how many are left.
/// </summary>
public sealed class LayerStacks : BoardThing
{
    /// <summary>A stack with a certain number of layers.</summary>
    /// <param name="Code">The code of its cell.</param>
    /// <param name="Name">Of its template, and of the effect when it loses a layer.</param>
    /// <param name="Top">The part of the figure that is seen: a die with so many dots.</param>
    /// <param name="Sound">Heard when it loses a layer; null for none.</param>
    private sealed record StackHeight(int Layers, int Code, string Name, string Top, string? Sound = null);

    /// <summary>Levels write the heights with two runs of three codes: low stacks, and high ones.</summary>
    private static readonly StackHeight[] Heights =
    [
        new(Layers: 1, CellCode.FirstLayerStack, "oneLayer", "BalloonTop6", "1-Layer"),
        new(Layers: 2, CellCode.FirstLayerStack + 1, "twoLayer", "BalloonTop5", "2-Layer"),
        new(Layers: 3, CellCode.FirstLayerStack + 2, "threeLayer", "BalloonTop4", "3-Layer"),
        new(Layers: 4, CellCode.FirstHighLayerStack, "fourLayer", "BalloonTop3", "4-Layer"),
        new(Layers: 5, CellCode.FirstHighLayerStack + 1, "fiveLayer", "BalloonTop2"),
        new(Layers: 6, CellCode.FirstHighLayerStack + 2, "sixLayer", "BalloonTop1"),
    ];

    private static StackHeight HeightOf(int layers) => Array.Find(Heights, height => height.Layers == layers)!;

    private static StackHeight HeightOn(Cell cell) => Array.Find(Heights, height => height.Code == cell.Code)!;

    internal static int CodeOf(int layers) => HeightOf(layers).Code;

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForLayer = 100,
        PointsForLastLayer = 800;

    /// <summary>The figure of a stack, below the cover of its cell.</summary>
    private const string FigureName = "sixLayerObj";

    /// <summary>
    /// The order asks for all stacks. One that comes during the level is one more to clear, so it counts as minus one:
    /// with 3 stacks and a fourth, 4 must be cleared until 3 are counted.
    /// </summary>
    private readonly OrderTally clearedStacks = new();

    internal void RequireOneMore() => clearedStacks.Count--;

    /// <summary>Takes the top layer. Under the last one, the cell is what it was before.</summary>
    internal void Hit(Cell cell)
    {
        var height = HeightOn(cell);
        var isLastLayer = height.Layers == 1;
        AddPoints(isLastLayer ? PointsForLastLayer : PointsForLayer);
        ShowHit(cell, height);
        if (isLastLayer)
        {
            RemoveFigure(cell);
            clearedStacks.Count++;
            CoverPlacer.RestoreCode(cell);
            return;
        }

        var next = HeightOf(height.Layers - 1);
        cell.Code = next.Code;
        if (FigureOn(cell) is not { } stack)
            return;
        stack.ShowPart(height.Top, false);
        stack.ShowPart(next.Top, true);
    }

    private void ShowHit(Cell cell, StackHeight height)
    {
        SpawnEffectInFront(cell, height.Name);
        if (height.Sound is not null)
            PlaySound(GetSound("4LayerSounds", height.Sound));
    }

    /// <summary>The cover of the cell is free for the picture of something else.</summary>
    private static void RemoveFigure(Cell cell)
    {
        if (FigureOn(cell) is { } stack)
        {
            cell.Cover!.Enabled = true;
            Destroy(stack);
        }

        HideCover(cell);
    }

    private static SceneObject? FigureOn(Cell cell) => cell.Cover == null ? null : cell.Cover.Object.Find(FigureName);

    /// <summary>Lays a stack over a cell, as many layers as its code says.</summary>
    internal static void AddStack(Cell cell)
    {
        var height = HeightOn(cell);
        var holder = CellThings.UseCoverAsHolder(cell);
        var inFrontOfCell = new Vector3(0, 0, -0.01f);
        var stack = AddPart(holder, "Prefabs/GamePlay/" + height.Name, FigureName, inFrontOfCell);
        if (stack != null)
            stack.ShowPart(height.Top, true);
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
                IsRocketTargetCode = CellCode.IsLayerStack,
                CountPlaced = level => level.CountCells(CellCode.IsLayerStack),
            },
        ],
    };
}
