using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Puts things of several cells onto a board, each kind with the elements that its document needs. They look for room
/// themselves. Each method is told how many there should be, and returns false when there is no room for any.
/// </summary>
internal static class LargeThings
{
    /// <summary>Documents write most shapes as "10" and their number: 103 for shape 3.</summary>
    private const int ShapeFactor = 100;

    /// <summary>Bears and worms that lie.</summary>
    private const int LyingStrip = ShapeFactor + 3;

    /// <summary>Adds the elements with the rows and the columns of some things.</summary>
    /// <param name="name">How they begin, see <see cref="LargeObjectName"/>.</param>
    private static void AddCorners(Draft draft, string name, List<Cell> corners)
    {
        // X is the row, and Y the column.
        draft.AddList(name + "X", corners, corner => corner.Row);
        draft.AddList(name + "Y", corners, corner => corner.Column);
    }

    // ---- Birds, whose shape chance decides ----

    /// <summary>Shapes for pairs, and shapes with a middle column for a single bird.</summary>
    private static readonly int[] ShapesOfPairs = [1, 7, 6],
        ShapesInMiddle = [2, 3, 4, 6, 12];

    /// <summary>As large as a quarter of a board.</summary>
    private static readonly int[] GiantShapes = [9, 11];

    internal static bool PutBirds(Draft draft, int count, RoomFinder finder)
    {
        List<(Cell Corner, int Shape)> birds = [];
        while (birds.Count < count)
        {
            var isPair = count - birds.Count >= 2;
            var shapes =
                draft.Place.Kind == PlaceKind.Giant ? GiantShapes
                : isPair ? ShapesOfPairs
                : ShapesInMiddle;
            var shape = shapes[finder.Random.Next(shapes.Length)];
            if (finder.TakeNext(BirdShapes.CellsOf(shape), isPair) is not { } corners)
                break;
            birds.AddRange(corners.Select(corner => (corner, shape)));
        }

        if (birds.Count == 0)
            return false;
        draft.AskFor(Objective.Birds);
        AddCorners(draft, LargeObjectName.Bird, birds.ConvertAll(bird => bird.Corner));
        // Shapes of birds have up to two digits: 1011 for shape 11.
        draft.AddList("PrincessSizeRow", birds, bird => $"10{bird.Shape}");
        draft.AddList("PrincessSizeCol", birds, _ => 0);
        // Sweets fill the open panes: those in the middle would be out of reach.
        draft.AddElement("FillPrincess", "True");
        draft.AddElement("DoubleLayer", "False");
        return true;
    }

    // ---- Squares ----

    internal static bool PutBigWorms(Draft draft, int count, RoomFinder finder) =>
        TryPutBigWorms(draft, count, finder) is not null;

    /// <returns>How many there are; null if there is no room.</returns>
    private static int? TryPutBigWorms(Draft draft, int count, RoomFinder finder)
    {
        var worms = finder.TakeFor(count, CellShapes.Square(1));
        if (worms.Count == 0)
            return null;
        draft.Order(OrderId.BigWorm, () => worms.Count);
        AddCorners(draft, LargeObjectName.BigWorm, worms);
        draft.AddList("RingBlockHealth", worms, _ => BigWorms.FewHearts);
        return worms.Count;
    }

    internal static bool PutCagedWorms(Draft draft, int count, RoomFinder finder)
    {
        if (TryPutBigWorms(draft, count, finder) is not { } worms)
            return false;
        // Every other cage begins open, but not that of a single worm.
        draft.AddList("ringggIsOpen", Enumerable.Range(0, worms), i => worms > 1 && i % 2 == 0 ? 1 : 0);
        return true;
    }

    internal static bool PutJamPlates(Draft draft, int count, RoomFinder finder)
    {
        const int jams = 3;
        var plates = finder.TakeFor(count, CellShapes.Square(1));
        if (plates.Count == 0)
            return false;
        draft.Order(OrderId.JamSlice, () => plates.Count * jams);
        AddCorners(draft, LargeObjectName.JamPlate, plates);
        draft.AddList("JamSliceCount", plates, _ => jams);
        var colours = string.Join(',', draft.Palette.Take(jams));
        draft.AddElement("JamSliceColor", string.Join(';', plates.Select(_ => colours)));
        return true;
    }

    internal static bool PutCakeBoxes(Draft draft, int count, RoomFinder finder) =>
        PutWithSlots(draft, count, finder, "Ring", OrderId.CakeBox);

    internal static bool PutSlottedBombs(Draft draft, int count, RoomFinder finder) =>
        PutWithSlots(draft, count, finder, "newRing", OrderId.SlottedBomb);

    /// <summary>
    /// Puts things that collect sweets of several colours. A single one on a board with a middle column takes three
    /// cells each way, the others two.
    /// </summary>
    /// <param name="name">How their elements begin.</param>
    private static bool PutWithSlots(Draft draft, int count, RoomFinder finder, string name, int order)
    {
        const int sweetsOfSlot = 6;
        var isLarge = count == 1 && draft.Outline.Columns % 2 == 1;
        var shape = isLarge ? 2 : 1;
        var things = finder.TakeFor(count, CellShapes.Square(shape));
        if (things.Count == 0)
            return false;
        var slots = isLarge ? 4 : 2;
        draft.Order(order, () => things.Count);
        AddCorners(draft, name + "Block", things);
        draft.AddList(name + "SizeRow", things, _ => ShapeFactor + shape);
        draft.AddList(name + "SizeCol", things, _ => 0);
        draft.AddElement(name + "ColourId", string.Join(';', things.Select((_, i) => ColoursOf(i))));
        var counts = string.Join(',', Enumerable.Repeat(sweetsOfSlot, slots));
        draft.AddElement(name + "ColourCount", string.Join(';', things.Select(_ => counts)));
        return true;

        // The two of a pair want the same colours.
        string ColoursOf(int thing) =>
            string.Join(
                ',',
                Enumerable.Range(0, slots).Select(slot => draft.Palette[(slot + 1 + thing / 2) % draft.Palette.Length])
            );
    }

    internal static bool PutBigBombs(Draft draft, int count, RoomFinder finder)
    {
        const int shape = 1,
            anyColumn = -1;
        var bombs = finder.TakeFor(count, CellShapes.Square(shape));
        if (bombs.Count == 0)
            return false;
        draft.Order(OrderId.BigBomb, () => bombs.Count);
        AddCorners(draft, LargeObjectName.BigBomb, bombs);
        draft.AddList("BigBombShape", bombs, _ => shape);
        draft.AddElement("BigBombColumn", string.Join(';', bombs.Select(_ => anyColumn)));
        return true;
    }

    // ---- Other shapes ----

    internal static bool PutPopsicles(Draft draft, int count, RoomFinder finder)
    {
        const int forms = 3,
            looks = 5,
            iceLayers = 3;
        // The numbers begin with five looks of two by two cells. Then come those that stand, and those that lie.
        var form = finder.Random.Next(forms);
        var shape = form * looks + 1 + finder.Random.Next(looks);
        var popsicles = finder.TakeFor(count, PopsicleShapes.CellsOf(shape));
        if (popsicles.Count == 0)
            return false;
        draft.Order(OrderId.Popsicle, () => popsicles.Count);
        AddCorners(draft, LargeObjectName.Popsicle, popsicles);
        draft.AddList("IceCreamShape", popsicles, _ => shape);
        draft.AddList("IceCreamBlockHealth", popsicles, _ => iceLayers);
        return true;
    }

    internal static bool PutCones(Draft draft, int count, RoomFinder finder)
    {
        const int shape = 3,
            flavours = 4;
        var cones = finder.TakeFor(count, CellShapes.ConeShape(shape));
        if (cones.Count == 0)
            return false;
        draft.Order(OrderId.Cone, () => cones.Count);
        AddCorners(draft, LargeObjectName.Cone, cones);
        draft.AddList("coneSizeRow", cones, _ => ShapeFactor + shape);
        draft.AddList("coneSizeCol", cones, _ => 0);
        draft.AddList("coneVariationId", cones, _ => ShapeFactor + 1 + draft.Number % flavours);
        return true;
    }

    internal static bool PutHoneycombs(Draft draft, int count, RoomFinder finder)
    {
        const int standing = ShapeFactor + 6,
            lying = ShapeFactor + 5,
            sweets = 9;
        var combs = finder.TakeForLines(count);
        if (combs.Count == 0)
            return false;
        draft.Order(OrderId.Honeycomb, () => combs.Count);
        AddCorners(draft, LargeObjectName.Honeycomb, combs.ConvertAll(comb => comb.Corner));
        draft.AddList("ShapedHCSizeRow", combs, comb => comb.IsStanding ? standing : lying);
        draft.AddList("ShapedHCSizeCol", combs, _ => 0);
        // The two of a pair want the same colour.
        draft.AddList("ShapedHCColor", Enumerable.Range(0, combs.Count), i => draft.Palette[i / 2 % 2]);
        draft.AddList("ShapedHCCount", combs, _ => sweets);
        return true;
    }

    /// <summary>Sweets under two layers of paper.</summary>
    internal static bool PutHiddenSweets(Draft draft, int count, RoomFinder finder)
    {
        var sweets = finder.TakeForLines(count);
        if (sweets.Count == 0)
            return false;
        draft.Order(OrderId.HiddenObject, () => sweets.Count);
        AddCorners(draft, LargeObjectName.HiddenObject, sweets.ConvertAll(sweet => sweet.Corner));
        draft.AddList("hiddenObjBlockType", sweets, sweet => sweet.IsStanding ? 1 : 0);
        return true;
    }

    // ---- Beside a boss ----

    /// <summary>Bears under paper, which fly at the boss once they are free.</summary>
    internal static bool PutBears(Draft draft, int count, RoomFinder finder)
    {
        var bears = finder.TakeFor(count, RoomFinder.ThreeAcross);
        if (bears.Count == 0)
            return false;
        draft.AskFor(Objective.Bears);
        AddCorners(draft, LargeObjectName.Bear, bears);
        draft.AddList("bearsSizeRow", bears, _ => LyingStrip);
        draft.AddList("bearsFlip", bears, _ => "False");
        return true;
    }

    /// <summary>Worms in tubes: one that leaves makes the boss well again.</summary>
    internal static bool PutHealingWorms(Draft draft, int count, RoomFinder finder)
    {
        var worms = finder.TakeFor(count, RoomFinder.ThreeAcross);
        if (worms.Count == 0)
            return false;
        draft.AddElement("wormsAdded", "1");
        AddCorners(draft, LargeObjectName.HealingWorm, worms);
        draft.AddList("wormsSizeRow", worms, _ => LyingStrip);
        draft.AddList("wormsSizeCol", worms, _ => 0);
        return true;
    }
}
