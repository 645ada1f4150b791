/*
 * Changes a Draft step by step: each public method puts one kind of thing onto it and tells by its
 * result whether that worked. Things of one cell are written as ids into the draft's cells. Larger
 * ones look for room through Features.Find, often by way of Places, and their corners, sizes and
 * colours become elements with one entry per thing, in the same order. An element's entries
 * therefore have to come from the same unsorted list. The methods hold no state of their own; what
 * they share is the draft and the Random handed in.
 */
using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Things that appear after level 200: what falls, what collects, what several cells hide, the boss and his helpers.
/// </summary>
internal static class LaterFeatures
{
    /// <summary>
    /// Honeycombs and hidden sweets stand when they come in pairs and lie when single, so they use
    /// both shapes. Bears and healers only use the lying one, and the size that they write has to
    /// fit it.
    /// </summary>
    private static readonly (int Row, int Column)[] ThreeAcross = Features.Block(1, 3),
        ThreeDown = Features.Block(3, 1);

    /// <summary>
    /// They stand in columns without gaps, and leave at the foot of any column: swaps may take them aside.
    /// </summary>
    public static bool Ingredients(Draft draft, int count, Random random)
    {
        // At least two columns are asked for, even if count is 0 or 1.
        foreach (var cells in Features.Columns(draft, Math.Max(2, count), random, isOpenBelow: true))
            draft.Ids[cells[0]] = LevelId.Ingredient;
        // Counted on the board and not taken from count, as fewer columns may have been found. The
        // element below then asks for as many as there are.
        var fruit = draft.CountOf(LevelId.Ingredient, LevelId.Ingredient);
        if (fruit == 0)
            return false;
        draft.Ask(Objective.Ingredients);
        draft.AddElement("Ingredient", fruit);
        // With nine columns this is "0,1,2,3,4,5,6,7,8": each column is an exit.
        draft.AddElement("IngredientExitCol", string.Join(',', Enumerable.Range(0, draft.Outline.Columns)));
        return true;
    }

    /// <summary>They go down one cell with each move, and must not get to their saucers.</summary>
    public static bool Monsters(Draft draft, int count, Random random)
    {
        // Here the place itself says where they start, so neither count nor chance plays a part.
        if (draft.Place.Kind == "balloons")
        {
            // Two rise from below the lid, and more are a mess.
            var starts = draft.Place.Of(Place.Room);
            // The first two colours of the palette take turns. Colours count from 1 and the ids
            // from the first monster on, hence the 1 taken off: colour 3 becomes JellyMonsters +
            // 2.
            foreach (var (i, cell) in starts.Index())
                draft.Ids[cell] = LevelId.JellyMonsters + draft.Palette[i % 2] - 1;
            return true;
        }

        // One to three columns are wanted: a count of 0 still asks for one, and a count of 5 for
        // three.
        foreach (var (i, cells) in Features.Columns(draft, Math.Clamp(count, 1, 3), random, isOpenBelow: true).Index())
            draft.Ids[cells[0]] = LevelId.JellyMonsters + draft.Palette[i % 2] - 1;
        // No objective is added for them. The result comes from the ids on the board, over the
        // whole range of monster colours.
        return draft.CountOf(LevelId.JellyMonsters, LevelId.JellyMonsters + 6) > 0;
    }

    /// <summary>They want a run of their colour for each cell that they sink, and one more for the exit.</summary>
    public static bool IceBags(Draft draft, int count, Random random)
    {
        // A bag in a shaft starts at the first cell of its column, elsewhere at the last but one.
        // So a column must have two cells at least, or the index from the end throws.
        const int run = 3,
            runInShaft = 5,
            cellsAbove = 2;
        var isShaft = draft.Place.Kind == "shafts";
        var bags = Features
            .Columns(draft, Math.Clamp(count, 2, 4), random)
            .ConvertAll(cells => isShaft ? cells[0] : cells[^cellsAbove]);
        if (bags.Count == 0)
            return false;
        foreach (var (i, bag) in bags.Index())
            draft.Ids[bag] = LevelId.IceBags + draft.Palette[i % 2] - 1;
        draft.Order(OrderId.IceBag, () => bags.Count);
        // The list of runs below names no cells, so only its order ties an entry to a bag: by row,
        // then by column. The colours are already on the board and are not touched by the sorting.
        bags.Sort((one, next) => (one.Row, one.Column).CompareTo((next.Row, next.Column)));
        // A bag gets one number for each cell of the outline from its own down to the foot of its
        // column. With one cell below it that is "3@3": one run to sink, one to leave. In a shaft
        // of five cells it is "5@5@5@5@5".
        draft.AddElement(
            "ColorDiamond",
            string.Join(
                ',',
                bags.Select(bag =>
                    string.Join(
                        '@',
                        Enumerable.Repeat(
                            isShaft ? runInShaft : run,
                            draft.Outline.Cells.Count(cell => cell.Column == bag.Column && cell.Row >= bag.Row)
                        )
                    )
                )
            )
        );
        // Sorted by column alone, so this list does not run parallel to the one above: bags at row
        // 3, column 5 and row 4, column 2 give "2,5" here, though the bag of column 5 comes first
        // there.
        draft.AddElement("ColorDiamondExitCol", string.Join(',', bags.Select(bag => bag.Column).Order()));
        return true;
    }

    /// <summary>
    /// Three wanted honeycombs become a standing pair and a lying single one. The search ends at
    /// the first shape without room: if a pair doesn't fit, no single one is tried instead. Returns
    /// false if none was placed.
    /// </summary>
    public static bool Honeycombs(Draft draft, int count, Random random)
    {
        const int standing = 106,
            lying = 105,
            sweets = 9;
        List<(Cell Corner, int Shape)> combs = [];
        while (combs.Count < count)
        {
            // Looked at anew in each round, as it depends on how many are still missing. Find has
            // to give at least one corner or null, or the loop would not end.
            var isPair = count - combs.Count >= 2;
            if (Features.Find(draft, isPair ? ThreeDown : ThreeAcross, isPair, random) is not { } corners)
                break;
            combs.AddRange(corners.Select(corner => (corner, isPair ? standing : lying)));
        }

        if (combs.Count == 0)
            return false;
        draft.Order(OrderId.Honeycomb, () => combs.Count);
        Features.Say(draft, "ShapedHCBlockX", combs, comb => comb.Corner.Row);
        Features.Say(draft, "ShapedHCBlockY", combs, comb => comb.Corner.Column);
        Features.Say(draft, "ShapedHCSizeRow", combs, comb => comb.Shape);
        Features.Say(draft, "ShapedHCSizeCol", combs, _ => 0);
        // Both of a pair get the same colour: combs 0 and 1 the first of the palette, 2 and 3 the
        // second, 4 and 5 the first again.
        draft.AddElement("ShapedHCColor", string.Join(',', combs.Select((_, i) => draft.Palette[i / 2 % 2])));
        Features.Say(draft, "ShapedHCCount", combs, _ => sweets);
        return true;
    }

    /// <summary>Cakes in boxes; some take three cells each way.</summary>
    public static bool Cakes(Draft draft, int count, Random random) =>
        Rings(draft, count, random, "Ring", OrderId.CakeBox);

    public static bool BombRings(Draft draft, int count, Random random) =>
        Rings(draft, count, random, "newRing", OrderId.SlottedBomb);

    /// <summary>
    /// Shared by cakes and slotted bombs, which differ in the name that begins their elements and
    /// in the order they add.
    /// </summary>
    private static bool Rings(Draft draft, int count, Random random, string name, int order)
    {
        const int small = 1,
            large = 2,
            sweets = 6;
        // Only a single one on a board with an odd number of columns is large. What counts is how
        // many are wanted, not how many find room: if two are wanted and one fits, it stays small.
        var isLarge = count == 1 && draft.Outline.Columns % 2 == 1;
        if (Places(draft, CellShapes.Square(isLarge ? large : small), count, random) is not { Count: > 0 } rings)
            return false;
        var colours = isLarge ? 4 : 2;
        draft.Order(order, () => rings.Count);
        Features.Say(draft, name + "BlockX", rings, ring => ring.Row);
        Features.Say(draft, name + "BlockY", rings, ring => ring.Column);
        Features.Say(draft, name + "SizeRow", rings, _ => 100 + (isLarge ? large : small));
        Features.Say(draft, name + "SizeCol", rings, _ => 0);
        // Semicolons part the things, commas the colours of one. With five colours, things 0 and 1
        // take the palette's entries 1 and 2, things 2 and 3 entries 2 and 3. The remainder leads
        // back to entry 0 at the palette's end, so a large one with four colours in the palette
        // takes 1, 2, 3 and 0.
        draft.AddElement(
            name + "ColourId",
            string.Join(
                ';',
                rings.Select(
                    (_, i) =>
                        string.Join(
                            ',',
                            Enumerable
                                .Range(0, colours)
                                .Select(colour => draft.Palette[(colour + 1 + i / 2) % draft.Palette.Length])
                        )
                )
            )
        );
        // Must have as many numbers for each thing as the element above has colours: two small
        // ones give "6,6;6,6", a large one "6,6,6,6".
        draft.AddElement(
            name + "ColourCount",
            string.Join(';', rings.Select(_ => string.Join(',', Enumerable.Repeat(sweets, colours))))
        );
        return true;
    }

    public static bool Popsicles(Draft draft, int count, Random random)
    {
        const int looks = 5,
            hits = 3;
        // Runs of shapes: two by two, three high, three wide.
        var run = random.Next(3);
        // Run 0 gives shapes 1 to 5, run 1 gives 6 to 10, and run 2 gives 11 to 15. It is drawn
        // once, so all popsicles of a call look the same.
        var shape = run * looks + 1 + random.Next(looks);
        if (Places(draft, PopsicleShapes.CellsOf(shape), count, random) is not { Count: > 0 } popsicles)
            return false;
        draft.Order(OrderId.Popsicle, () => popsicles.Count);
        Features.Say(draft, "IceCreamBlockX", popsicles, one => one.Row);
        Features.Say(draft, "IceCreamBlockY", popsicles, one => one.Column);
        Features.Say(draft, "IceCreamShape", popsicles, _ => shape);
        Features.Say(draft, "IceCreamBlockHealth", popsicles, _ => hits);
        return true;
    }

    /// <summary>
    /// The shape is written here as the plain number, without the 100 that cones and cakes add.
    /// </summary>
    public static bool BigBombs(Draft draft, int count, Random random)
    {
        const int small = 1,
            anyColumn = -1;
        if (Places(draft, CellShapes.Square(small), count, random) is not { Count: > 0 } bombs)
            return false;
        draft.Order(OrderId.BigBomb, () => bombs.Count);
        Features.Say(draft, "BigBombBlockX", bombs, bomb => bomb.Row);
        Features.Say(draft, "BigBombBlockY", bombs, bomb => bomb.Column);
        Features.Say(draft, "BigBombShape", bombs, _ => small);
        draft.AddElement("BigBombColumn", string.Join(';', bombs.Select(_ => anyColumn)));
        return true;
    }

    public static bool Cones(Draft draft, int count, Random random)
    {
        // The last digit of the shape has to stay the number given to ConeShape below, or the room
        // found would not fit what is written.
        const int shape = 103,
            firstFlavour = 101,
            flavours = 4;
        if (Places(draft, CellShapes.ConeShape(3), count, random) is not { Count: > 0 } cones)
            return false;
        draft.Order(OrderId.Cone, () => cones.Count);
        Features.Say(draft, "coneBlockX", cones, cone => cone.Row);
        Features.Say(draft, "coneBlockY", cones, cone => cone.Column);
        Features.Say(draft, "coneSizeRow", cones, _ => shape);
        Features.Say(draft, "coneSizeCol", cones, _ => 0);
        // The level's number picks the flavour, the same for all its cones: level 350 leaves 2,
        // which gives 103.
        Features.Say(draft, "coneVariationId", cones, _ => firstFlavour + draft.Number % flavours);
        return true;
    }

    public static bool CagedWorms(Draft draft, int count, Random random)
    {
        // This has to come first: it adds the line that is searched for below. Without that line
        // the search gives null and the count throws.
        if (!Features.BigWorms(draft, count, random))
            return false;
        // Every other cage begins open.
        var worms =
            draft
                .Lines.Find(line => line.StartsWith("<ringggWormX>", StringComparison.Ordinal))!
                .Count(mark => mark == ',') + 1;
        // Three worms give "1,0,1". A single one gives "0" and begins closed.
        draft.AddElement(
            "ringggIsOpen",
            string.Join(',', Enumerable.Range(0, worms).Select(i => worms > 1 && i % 2 == 0 ? 1 : 0))
        );
        return true;
    }

    /// <summary>Sweets under two layers of paper.</summary>
    public static bool HiddenSweets(Draft draft, int count, Random random)
    {
        // Filled as for the honeycombs, pairs first. Three sweets give the types "1,1,0": two that
        // stand and one that lies.
        List<(Cell Corner, int Standing)> found = [];
        while (found.Count < count)
        {
            var isPair = count - found.Count >= 2;
            if (Features.Find(draft, isPair ? ThreeDown : ThreeAcross, isPair, random) is not { } corners)
                break;
            found.AddRange(corners.Select(corner => (corner, isPair ? 1 : 0)));
        }

        if (found.Count == 0)
            return false;
        draft.Order(OrderId.HiddenObject, () => found.Count);
        Features.Say(draft, "hiddenObjBlockX", found, one => one.Corner.Row);
        Features.Say(draft, "hiddenObjBlockY", found, one => one.Corner.Column);
        Features.Say(draft, "hiddenObjBlockType", found, one => one.Standing);
        return true;
    }

    /// <summary>
    /// The boss asks for sweets of two colours, and beaten he wins the level: nothing else is asked for beside him.
    /// </summary>
    /// <param name="interval">Moves from one throw of snow to the next; 0 is none.</param>
    public static bool Boss(Draft draft, int count, int interval)
    {
        // The two chances of 50 below belong to these two colours, so another number of colours
        // needs another list of chances. The colours are sorted by number: a palette that begins
        // with 4 and 2 gives "2,4".
        const int colours = 2;
        // The boss takes no cells here, so there is no search for room that could fail.
        draft.IsBossLevel = true;
        draft.Ask(Objective.BossHealth);
        draft.AddElement("BossAttackInterval2", interval);
        draft.AddElement("bossHealthCount2", count);
        draft.AddElement(
            "ColorToDisplayForBoss2",
            $"<ColorNoForBoss2>{string.Join(',', draft.Palette.Take(colours).Order())}</ColorNoForBoss2><ColorProbForBoss2>50,50</ColorProbForBoss2>"
        );
        return true;
    }

    /// <summary>Bears under paper, which fly at the boss once they are free.</summary>
    public static bool Bears(Draft draft, int count, Random random)
    {
        const int lying = 103;
        if (Places(draft, ThreeAcross, count, random) is not { Count: > 0 } bears)
            return false;
        draft.Ask(Objective.Bears);
        Features.Say(draft, "bearsBlockX", bears, bear => bear.Row);
        Features.Say(draft, "bearsBlockY", bears, bear => bear.Column);
        Features.Say(draft, "bearsSizeRow", bears, _ => lying);
        Features.Say(draft, "bearsFlip", bears, _ => "False");
        return true;
    }

    /// <summary>Worms in tubes: one that leaves makes the boss well again.</summary>
    public static bool Healers(Draft draft, int count, Random random)
    {
        const int lying = 103;
        if (Places(draft, ThreeAcross, count, random) is not { Count: > 0 } worms)
            return false;
        // Stays 1 however many worms there are; their number shows in the lists of corners.
        draft.AddElement("wormsAdded", "1");
        Features.Say(draft, "wormsBlockX", worms, worm => worm.Row);
        Features.Say(draft, "wormsBlockY", worms, worm => worm.Column);
        Features.Say(draft, "wormsSizeRow", worms, _ => lying);
        Features.Say(draft, "wormsSizeCol", worms, _ => 0);
        return true;
    }

    /// <summary>A full row of the field moves on by itself: the lowest.</summary>
    public static bool Belts(Draft draft, int count, Random random)
    {
        // The place has brought its own lanes, so no further row is looked for.
        if (draft.Place.Lanes.Count > 0)
            return true;
        var board = draft.Outline;
        // Row 0 is left out, and one cell that isn't free rules out a whole row. So it matters
        // what was put on the board before. The rows ascend, which makes the last one found the
        // lowest.
        var rows = Enumerable
            .Range(1, board.Rows - 1)
            .Where(row => Enumerable.Range(0, board.Columns).All(column => draft.IsFree(new Cell(row, column))))
            .ToList();
        if (rows.Count == 0)
            return false;
        // Chance picks direction 0 or 1, while the interval is fixed.
        draft.AddElement(
            "SwipeRow",
            $"<RowId>{rows[^1]}</RowId><Direction>{random.Next(2)}</Direction><Interval>2</Interval>"
        );
        draft.AddElement("SwipeMode", 0);
        return count > 0;
    }

    /// <summary>
    /// Looks for pairs as long as two or more are missing, then for a single one, and stops at the
    /// first that finds no room. The list may thus be shorter than count, or empty, which callers
    /// have to check. Pairs stay next to each other in it, and Rings relies on that for its
    /// colours.
    /// </summary>
    private static List<Cell> Places(Draft draft, (int Row, int Column)[] shape, int count, Random random)
    {
        List<Cell> found = [];
        while (found.Count < count && Features.Find(draft, shape, count - found.Count >= 2, random) is { } corners)
            found.AddRange(corners);
        return found;
    }
}
