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

    public SceneObject ObjectContainer { get; set; } = null!;

    private (SlotGroup Group, EditorScreen[] Windows, Action<int, Vector2> Show)[] Kinds =>
    [
        (SlotGroup.Birds, [EditorScreen.princessScreen], ShowBird),
        (SlotGroup.BigBombs, [EditorScreen.BigBombScreen], ShowBigBomb),
        (SlotGroup.Rings, [], (slot, at) => ShowRing("ring", slot, at, ringggRow, ringggCandyId, ringggCandyCount, "balloon_")),
        (SlotGroup.BigBombRings, [], (slot, at) => ShowRing("bigBomb", slot, at, newringggRow, newringggCandyId, newringggCandyCount, "bomb_")),
        (SlotGroup.Cones, [], (slot, at) => Stand("cone" + ConeManager.LookOf(Number(coneRow, slot), Number(coneVariationId, slot)), at, GameProcess.ConeShape(Number(coneRow, slot)))),
        (SlotGroup.Honeycombs, [], ShowHoneycomb),
        (SlotGroup.Bears, [EditorScreen.bossScreen, EditorScreen.boss2Screen, EditorScreen.wormsScreen], ShowBear),
        (SlotGroup.Worms, [EditorScreen.bossScreen, EditorScreen.boss2Screen, EditorScreen.wormsScreen], ShowWorm),
        (SlotGroup.HiddenObjects, [EditorScreen.HiddenObjScreen], ShowHidden),
        (SlotGroup.JamSlices, [], (_, at) => Stand("jamSliceObject", at, [(0, 0)])),
        (SlotGroup.GoodAreas, [EditorScreen.positiveAreaScreen], ShowArea),
        (SlotGroup.BigWorms, [], (slot, at) => Stand(Number(ringggHealth, slot) > 4 ? "Pink_BigWorm_8" : "Pink_BigWorm_4", at, GameProcess.Square(1))),
        (SlotGroup.Popsicles, [], ShowPopsicle),
    ];

    /// <summary>Draws them anew, from what the windows say now.</summary>
    public void ShowObjects()
    {
        Empty(ObjectContainer);
        var isBoard = screen is EditorScreen.blockScreen or EditorScreen.candyScreen;
        foreach (var (group, places, show) in Kinds)
        {
            if (!isBoard && !places.Contains(screen) || (group.Used is { } used && !used(this))) continue;
            foreach (var slot in group.Complete(this))
            {
                var (row, column) = group.Place(this, slot);
                if (row < CurrentAddedRow && column < CurrentAddedColumn) show(slot, (isBoard ? BlockPosition : InnerBlockPosition) + new Vector2(column, -row) * CellStep);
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
        // In front of what stands on the cells, or it would not be seen.
        var made = Add("Prefabs/GamePlay/" + template, ObjectContainer, template, new Vector3(at + middle, -2));
        if (made != null) made.LocalScale *= new Vector3(CellStep / GameCell, CellStep / GameCell, 1);
        return made;
    }

    private static int Number(List<string> texts, int slot) => texts[slot].TryParseInt(0);

    /// <summary>These have no picture of their mirror image.</summary>
    private static readonly int[] OneSidedBirds = [8, 9, 10, 16, 17, 18, 20, 25];

    /// <summary>The cells of an object, without those that stick out of the board.</summary>
    private IEnumerable<(int Row, int Column)> OnBoard(SlotGroup group, int slot)
    {
        var (row, column) = group.Place(this, slot);
        return group.Cells(this, slot).Where(cell => row + cell.Row < CurrentAddedRow && column + cell.Column < CurrentAddedColumn);
    }

    private void ShowBird(int slot, Vector2 at)
    {
        var (shape, cells) = (Number(princessRow, slot), SlotGroup.Birds.Cells(this, slot));
        if (cells.Length == 0) return;
        flipShape[slot] &= !OneSidedBirds.Contains(shape);
        var drawing = new BirdDrawing(cells, shape);
        foreach (var (row, column) in OnBoard(SlotGroup.Birds, slot))
        {
            if (Stand("princess" + Text(drawing.Shape), at + new Vector2(column, -row) * CellStep, [(0, 0)]) is not { } piece) continue;
            var isMirrored = flipShape[slot] && drawing.IsSymmetrical;
            foreach (var picture in piece.GetAllBelow<SpriteView>(withInactive: true))
                (picture.Part, picture.Size, picture.FlipX) = (drawing.PartOf(row, column, isMirrored), new Vector2(GameCell), isMirrored);
        }
    }

    private void ShowBigBomb(int slot, Vector2 at)
    {
        if (Number(bigBombShape, slot) is (1 or 2) and var shape) Stand(shape == 1 ? "bigBomb2x2" : "bigBomb3x3", at, GameProcess.Square(shape));
    }

    private void ShowRing(string template, int slot, Vector2 at, List<string> shapes, List<string> colours, List<string> counts, string picture)
    {
        if (Number(shapes, slot) is not ((1 or 2) and var shape) || Stand(template + Text(shape), at, GameProcess.Square(shape)) is not { } ring) return;
        var (all, needs) = (colours[slot].Split(','), counts[slot].Split(','));
        GamePlay.LaySlots(ring, all.Length, shape + 1);
        for (var i = 0; i < Math.Min(all.Length, needs.Length); i++)
        {
            if (ring.Find("bomb" + Text(i + 1)) is not { } bomb || all[i].TryParseInt(0) is not (>= 1 and <= 7 and var colour)) continue;
            bomb.Require<SpriteView>().Sprite = picture + Text(colour);
            bomb.Require("counter").Require<TextView>().Text = needs[i];
            bomb.SetActive(true);
        }
    }

    /// <summary>Hung on its main cell.</summary>
    private void ShowHoneycomb(int slot, Vector2 at)
    {
        var shape = Number(shapedHCRow, slot);
        if (!LevelReader.Honeycombs.TryGetValue($"10{shape}".TryParseInt(0), out var cells)) return;
        var comb = Stand("shapedHC_" + Text(shape), at + new Vector2(cells[0].Column, -cells[0].Row) * CellStep, [(0, 0)]);
        if (comb != null && Number(shapedHCColor, slot) is >= 1 and <= 7 and var colour) comb.Require("shape").Require<SpriteView>().Sprite = $"pattern{colour}_{shape}";
    }

    private void ShowBear(int slot, Vector2 at)
    {
        var shape = BearShape.Of(100 + Number(bearsRow, slot));
        if (Stand(shape.IsSmall ? "HiddenObjBoss2" : "HiddenObjBoss1", at, [(0, 0)]) is not { } bear) return;
        var (place, angle) = flipShapeBears[slot] ? shape.Turned : shape.Straight;
        bear.LocalPosition += new Vector3(place * CellStep / GameCell, 0);
        bear.LocalAngle = angle;
    }

    private void ShowWorm(int slot, Vector2 at)
    {
        foreach (var (i, (row, column)) in OnBoard(SlotGroup.Worms, slot).Index())
            if (Stand("worm" + wormsRow[slot].Trim(), at + new Vector2(column, -row) * CellStep, [(0, 0)]) is { } piece) piece.Require<sp2dSprite>().spriteId = i;
    }

    private void ShowHidden(int slot, Vector2 at)
    {
        var isStanding = hiddenObjType[slot] == "1";
        if (Stand("HiddenObj", at, [(0, 0)]) is { } hidden && !isStanding) hidden.LocalAngle = 90;
    }

    private void ShowArea(int slot, Vector2 at)
    {
        foreach (var (row, column) in OnBoard(SlotGroup.GoodAreas, slot))
            if (Stand("positive_area", at + new Vector2(column, -row) * CellStep, [(0, 0)]) is { } area)
                // In the game it lies under the cells, which are clear there.
                foreach (var picture in area.GetAllBelow<SpriteView>(withInactive: true)) picture.SortingOrder = 0;
    }

    private void ShowPopsicle(int slot, Vector2 at)
    {
        var shape = Number(iceCreamShape, slot);
        var cells = GameProcess.PopsicleShape(shape);
        if (cells.Length == 0 || Stand("popsicle" + GamePlay.PopsicleTemplates[(shape - 1) / GamePlay.PopsicleLooks], at, cells) is not { } popsicle) return;
        var picture = popsicle.Require("root/popsicle");
        picture.Require<SpriteView>().Sprite = "pop_" + Text((shape - 1) % GamePlay.PopsicleLooks + 1);
        picture.LocalScale = new Vector3(new Vector2(cells.Max(cell => Math.Max(cell.Row, cell.Column)) + 1) / 4, 1);
    }
}
