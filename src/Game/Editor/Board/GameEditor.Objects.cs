using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the objects of several cells with the game's own templates: all of them on the board, and beside the window of a
/// kind that kind alone, on the empty grid. Slots that say too little, or lie outside the board, are not there.
/// </summary>
public sealed partial class GameEditor
{
    private const float GameCell = 0.79f;

    public SceneObject LargeThingContainer { get; set; } = null!;

    private (SlotGroup Group, EditorScreen[] Windows, Action<int, Vector2> Show)[] Kinds =>
    [
        (SlotGroup.Birds, [EditorScreen.Birds], ShowBird),
        (SlotGroup.BigBombs, [EditorScreen.BigBombs], ShowBigBomb),
        (SlotGroup.Rings, [], (slot, at) => ShowRing("ring", slot, at, RingShapes, RingBombColours, RingBombCounts, "balloon_")),
        (SlotGroup.BigBombRings, [], (slot, at) => ShowRing("bigBomb", slot, at, BigBombRingShapes, BigBombRingBombColours, BigBombRingBombCounts, "bomb_")),
        (SlotGroup.Cones, [], (slot, at) => Stand("cone" + Cone.LookOf(Number(ConeShapes, slot), Number(ConeVariations, slot)), at, CellShapes.ConeShape(Number(ConeShapes, slot)))),
        (SlotGroup.Honeycombs, [], ShowHoneycomb),
        (SlotGroup.Bears, [EditorScreen.FirstBoss, EditorScreen.SecondBoss, EditorScreen.Worms], ShowBear),
        (SlotGroup.Worms, [EditorScreen.FirstBoss, EditorScreen.SecondBoss, EditorScreen.Worms], ShowWorm),
        (SlotGroup.HiddenObjects, [EditorScreen.HiddenObjects], ShowHidden),
        (SlotGroup.JamSlices, [], (_, at) => Stand("jamSliceObject", at, [(0, 0)])),
        (SlotGroup.PositiveAreas, [EditorScreen.PositiveAreas], ShowArea),
        (SlotGroup.BigWorms, [], (slot, at) => Stand(Number(BigWormHealth, slot) > 4 ? "Pink_BigWorm_8" : "Pink_BigWorm_4", at, CellShapes.Square(1))),
        (SlotGroup.Popsicles, [], ShowPopsicle),
    ];

    /// <summary>Draws them anew, from what the windows say now.</summary>
    public void ShowLargeThings()
    {
        Empty(LargeThingContainer);
        var isBoard = screen is EditorScreen.Panel or EditorScreen.Pieces;
        foreach (var (group, places, show) in Kinds)
        {
            if (!isBoard && !places.Contains(screen) || (group.Used is { } used && !used(this))) continue;
            foreach (var slot in group.Complete(this))
            {
                var (row, column) = group.Place(this, slot);
                if (row < RowsOnBoard && column < ColumnsOnBoard) show(slot, (isBoard ? BoardPosition : InnerGridPosition) + new Vector2(column, -row) * CellStep);
            }
        }
    }

    /// <summary>Puts a template into the middle of its cells.</summary>
    /// <param name="template">Its name in the folder of the board.</param>
    /// <param name="at">The upper left cell.</param>
    /// <param name="cells">The cells of the object.</param>
    private SceneObject? Stand(string template, Vector2 at, (int Row, int Column)[] cells)
    {
        if (cells.Length == 0) return null;
        var middle = new Vector2(cells.Max(cell => cell.Column), -cells.Max(cell => cell.Row)) / 2 * CellStep;
        // Some move by themselves, and count their places from what holds them. In front of what stands on the cells, or it would not be seen.
        var holder = new SceneObject(template, LargeThingContainer)
        {
            LocalPosition = new Vector3(at + middle, -2),
            LocalScale = new Vector3(CellStep / GameCell, CellStep / GameCell, 1),
        };
        return Add("Prefabs/GamePlay/" + template, holder, template, Vector3.Zero);
    }

    private static int Number(List<string> texts, int slot) => texts[slot].ToIntOrDefault(0);

    /// <summary>The cells of an object, without those that stick out of the board.</summary>
    private IEnumerable<(int Row, int Column)> OnBoard(SlotGroup group, int slot)
    {
        var (row, column) = group.Place(this, slot);
        return group.Cells(this, slot).Where(cell => row + cell.Row < RowsOnBoard && column + cell.Column < ColumnsOnBoard);
    }
}
