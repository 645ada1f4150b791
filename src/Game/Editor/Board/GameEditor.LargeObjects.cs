using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the objects of several cells with the game's own templates: all of them on the board, and beside the window of
/// a kind that kind alone, on the inner grid. Slots that say too little, or lie outside the board, are not shown.
/// </summary>
public sealed partial class GameEditor
{
    /// <summary>The side of a cell in the game, for which the templates are made.</summary>
    private const float GameCell = 0.79f;

    public SceneObject LargeThingContainer { get; set; } = null!;

    /// <summary>
    /// For each kind the windows with an inner grid that show it, and what shows the object of a slot with its upper
    /// left cell at a place.
    /// </summary>
    private (SlotGroup Group, EditorScreen[] Windows, Action<int, Vector2> Show)[] Kinds =>
    [
        (SlotGroup.Birds, [EditorScreen.Birds], ShowBird),
        (SlotGroup.BigBombs, [EditorScreen.BigBombs], ShowBigBomb),
        (SlotGroup.Rings, [], ShowIceCake),
        (SlotGroup.BigBombRings, [], ShowBombRing),
        (SlotGroup.Cones, [], ShowCone),
        (SlotGroup.Honeycombs, [], ShowHoneycomb),
        (SlotGroup.Bears, [EditorScreen.FirstBoss, EditorScreen.SecondBoss, EditorScreen.Worms], ShowBear),
        (SlotGroup.Worms, [EditorScreen.FirstBoss, EditorScreen.SecondBoss, EditorScreen.Worms], ShowWorm),
        (SlotGroup.HiddenObjects, [EditorScreen.HiddenObjects], ShowHidden),
        (SlotGroup.JamSlices, [], (_, at) => Stand("jamSliceObject", at, [(0, 0)])),
        (SlotGroup.PositiveAreas, [EditorScreen.PositiveAreas], ShowArea),
        (SlotGroup.BigWorms, [], ShowBigWorm),
        (SlotGroup.Popsicles, [], ShowPopsicle),
    ];

    /// <summary>Draws all of them anew, from what the windows say now.</summary>
    private void ShowLargeThings()
    {
        Empty(LargeThingContainer);
        var isBoardSeen = screen is EditorScreen.Panel or EditorScreen.Pieces;
        var firstCell = isBoardSeen ? BoardPosition : InnerGridPosition;
        foreach (var (group, windows, show) in Kinds)
        {
            if (!group.IsOn(this) || !(isBoardSeen || windows.Contains(screen)))
                continue;
            foreach (var slot in group.Complete(this))
            {
                var (row, column) = group.Place(this, slot);
                if (row < RowsOnBoard && column < ColumnsOnBoard)
                    show(slot, firstCell + new Vector2(column, -row) * CellStep);
            }
        }
    }

    /// <summary>Puts a template into the middle of its cells.</summary>
    /// <param name="template">Its name in the folder of the board.</param>
    /// <param name="at">The upper left cell.</param>
    /// <param name="cells">The cells of the object.</param>
    private SceneObject? Stand(string template, Vector2 at, (int Row, int Column)[] cells)
    {
        if (cells.Length == 0)
            return null;
        var middle = new Vector2(cells.Max(cell => cell.Column), -cells.Max(cell => cell.Row)) / 2 * CellStep;
        // Some templates are animated and count their places from what holds them. It lies in front of what stands on
        // the cells, or nothing would be seen.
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
        return group
            .Cells(this, slot)
            .Where(cell => row + cell.Row < RowsOnBoard && column + cell.Column < ColumnsOnBoard);
    }
}
