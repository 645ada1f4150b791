using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the objects of several cells with the game's own templates: all of them on the board, and on the inner grid
/// beside the window of a kind that kind alone. Objects that say too little, or lie outside the board, are not shown.
/// </summary>
public sealed partial class GameEditor
{
    /// <summary>The side of a cell in the game, for which the templates are made.</summary>
    private const float GameCell = 0.79f;

    /// <summary>In front of what stands on the cells, or nothing of a large object would be seen.</summary>
    private const float LargeThingDepth = -2;

    public SceneObject LargeThingContainer { get; set; } = null!;

    /// <summary>Where they lie over each other, the last ones are seen.</summary>
    private static readonly LargeObjectKind[] BackToFront =
    [
        LargeObjectKind.Birds,
        LargeObjectKind.BigBombs,
        LargeObjectKind.IceCakes,
        LargeObjectKind.BigBombRings,
        LargeObjectKind.Cones,
        LargeObjectKind.Honeycombs,
        LargeObjectKind.BossRockets,
        LargeObjectKind.Worms,
        LargeObjectKind.HiddenObjects,
        LargeObjectKind.JamPlates,
        LargeObjectKind.PositiveAreas,
        LargeObjectKind.BigWorms,
        LargeObjectKind.Popsicles,
    ];

    /// <summary>Draws all of them anew, from what the windows say now.</summary>
    private void ShowLargeThings()
    {
        Empty(LargeThingContainer);
        var firstCell = IsBoardSeen ? BoardPosition : InnerGridPosition;
        foreach (var thing in BackToFront.Where(IsShown).SelectMany(kind => kind.Complete(this)))
            if (thing.Place.Row < RowsOnBoard && thing.Place.Column < ColumnsOnBoard)
                Show(thing, firstCell + new Vector2(thing.Place.Column, -thing.Place.Row) * CellStep);
    }

    private bool IsShown(LargeObjectKind kind) => kind.IsOn(this) && (IsBoardSeen || KindsOnInnerGrid.Contains(kind));

    private LargeObjectKind[] KindsOnInnerGrid =>
        Screen switch
        {
            EditorScreen.Birds => [LargeObjectKind.Birds],
            EditorScreen.BigBombs => [LargeObjectKind.BigBombs],
            EditorScreen.HiddenObjects => [LargeObjectKind.HiddenObjects],
            EditorScreen.PositiveAreas => [LargeObjectKind.PositiveAreas],
            EditorScreen.FirstBoss or EditorScreen.SecondBoss or EditorScreen.Worms =>
            [
                LargeObjectKind.BossRockets,
                LargeObjectKind.Worms,
            ],
            _ => [],
        };

    /// <param name="upperLeft">The place of the cell that its row and column name.</param>
    private void Show(LargeObject thing, Vector2 upperLeft)
    {
        switch (thing)
        {
            case BirdSettings bird:
                Show(bird, upperLeft);
                break;
            case BigBombSettings bomb:
                Show(bomb, upperLeft);
                break;
            case IceCakeSettings cake:
                Show(cake, upperLeft, "ring", "balloon_");
                break;
            case BigBombRingSettings ring:
                Show(ring, upperLeft, "bigBomb", "bomb_");
                break;
            case ConeSettings cone:
                Show(cone, upperLeft);
                break;
            case HoneycombSettings comb:
                Show(comb, upperLeft);
                break;
            case BossRocketSettings rocket:
                Show(rocket, upperLeft);
                break;
            case WormSettings worm:
                Show(worm, upperLeft);
                break;
            case HiddenObjectSettings hidden:
                Show(hidden, upperLeft);
                break;
            case JamPlateSettings:
                PutOnCell("jamSliceObject", upperLeft);
                break;
            case PositiveAreaSettings area:
                Show(area, upperLeft);
                break;
            case BigWormSettings worm:
                Show(worm, upperLeft);
                break;
            case PopsicleSettings popsicle:
                Show(popsicle, upperLeft);
                break;
        }
    }

    // ---- What they share ----

    /// <summary>Puts a template into the middle of its cells.</summary>
    /// <param name="template">Its name in the folder of the board.</param>
    /// <param name="cells">Counted from the upper left one.</param>
    /// <returns>null if there are no cells, or there is no such template.</returns>
    private SceneObject? PutOnCells(string template, Vector2 upperLeft, (int Row, int Column)[] cells)
    {
        if (cells.Length == 0)
            return null;
        var middle = new Vector2(cells.Max(cell => cell.Column), -cells.Max(cell => cell.Row)) / 2 * CellStep;
        // Some templates are animated and count their places from what holds them.
        var holder = new SceneObject(template, LargeThingContainer)
        {
            LocalPosition = new Vector3(upperLeft + middle, LargeThingDepth),
            LocalScale = new Vector3(CellStep / GameCell, CellStep / GameCell, 1),
        };
        return Add("Prefabs/GamePlay/" + template, holder, template, Vector3.Zero);
    }

    /// <summary>Puts a template on one cell, counted from the upper left one.</summary>
    private SceneObject? PutOnCell(string template, Vector2 upperLeft, int row = 0, int column = 0) =>
        PutOnCells(template, upperLeft + new Vector2(column, -row) * CellStep, [(0, 0)]);

    /// <summary>The cells of an object, without those that stick out of the board.</summary>
    private IEnumerable<(int Row, int Column)> CellsInside(LargeObject thing)
    {
        var (row, column) = thing.Place;
        return thing.Cells.Where(cell => row + cell.Row < RowsOnBoard && column + cell.Column < ColumnsOnBoard);
    }
}
