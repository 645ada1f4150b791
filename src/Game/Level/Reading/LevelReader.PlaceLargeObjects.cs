/*
 * Collects the cells under each large object and hands them to the board with that object's
 * numbers. For hidden objects and bears, the start is read from the document here and Run counts
 * the cells out from it. Big worms, rings, cones, popsicles, big bombs, birds and worms take
 * theirs through CellsOf from footprints, which must be filled beforehand. Entry i of each
 * parallel list belongs to the same object, so no list may be sorted or filtered alone.
 */
namespace Pelloria.Game;

/// <summary>Puts the objects of several cells on the finished cells, which are known (<see cref="Footprints"/>) and look the part.</summary>
public partial class LevelReader
{
    /// <summary>First rows of the hidden objects.</summary>
    private List<int> hiddenRows = [];

    private void PlaceHiddenObjects()
    {
        // Type 1 stands and any other type lies. From row 4, column 2, a standing object covers
        // rows 4 to 6 of column 2, a lying one columns 2 to 4 of row 4.
        const int standing = 1, length = 3;
        if (document.Has("hiddenObjBlockX"))
        {
            hiddenRows = document.Ints("hiddenObjBlockX");
            var (columns, types) = (document.Ints("hiddenObjBlockY"), document.Ints("hiddenObjBlockType"));
            NeedOneEach("hiddenObjBlockX", hiddenRows, columns);
            NeedOneEach("hiddenObjBlockX", hiddenRows, types);
            for (var i = 0; i < hiddenRows.Count; i++)
                Board.PlaceHiddenObject(Run("hiddenObjBlockX", hiddenRows[i], columns[i], length, types[i] == standing), types[i] == standing);
        }

        // Bears depend on the objective alone, so they are placed even if the level has no hidden
        // objects.
        if (IsAsked(Objective.Bears)) PlaceBears();
    }

    private void PlaceBears()
    {
        var rows = Level.bearsX = document.Ints("bearsBlockX");
        var columns = Level.bearsY = document.Ints("bearsBlockY");
        var sizes = document.Ints("bearsSizeRow");
        var turns = document.Has("bearsFlip") ? document.Truths("bearsFlip") : [];
        NeedOneEach("bearsBlockX", rows, columns);
        NeedOneEach("bearsBlockX", rows, sizes);
        NeedOneEach("bearsBlockX", rows, turns);
        for (var i = 0; i < rows.Count; i++)
        {
            // The size from the document picks the shape, which decides how many cells Run takes
            // and in which direction.
            var shape = BearShape.Of(sizes[i]);
            Board.PlaceBear(Run("bearsBlockX", rows[i], columns[i], shape.Length, shape.IsStanding), shape, turns[i]);
        }
    }

    /// <summary>Cells in a row, down or to the right.</summary>
    private static List<BlockManager> Run(string name, int row, int column, int length, bool isDown) =>
        [.. Enumerable.Range(0, length).Select(i => isDown ? Cell(name, row + i, column) : Cell(name, row, column + i))];

    private void PlaceJamSlices()
    {
        // The first list alone decides whether there are jam slices; once it is there, the other
        // three are read without a check.
        if (document.Has("JamSliceBlockX"))
            setupJamSliceObj(document.Ints("JamSliceBlockX"), document.Ints("JamSliceBlockY"), document.Ints("JamSliceCount"), document.Texts("JamSliceColor", ';'));
    }

    private void PlaceBigWorms()
    {
        NeedOneEach("ringggWormX", Level.ringggWormX, Level.ringggWormHealth);
        // Only case mode uses the open flags, so only then must there be one for each worm.
        // Otherwise the board gets null.
        if (Level.isCaseMode) NeedOneEach("ringggWormX", Level.ringggWormX, Level.ringggWormIsOpen);
        for (var i = 0; i < bigWormCells.Count; i++)
        {
            var cells = CellsOf(bigWormCells, i);
            // A footprint can be empty, and a worm without cells can't be placed, so the level is
            // refused here.
            if (cells.Count == 0) throw new LevelFault("ringggWormX", "a big worm lies outside the board");
            Board.PlaceBigWorm(cells, Level.ringggWormHealth[i], Level.isCaseMode ? Level.ringggWormIsOpen[i] : null);
        }
    }

    private void PlaceShapedHoneycombs()
    {
        if (document.Has("ShapedHCBlockX"))
            setupShapedHC(document.Ints("ShapedHCBlockX"), document.Ints("ShapedHCBlockY"), document.Ints("ShapedHCSizeRow"), document.Ints("ShapedHCColor"), document.Ints("ShapedHCCount"));
    }

    private void PlaceRings() => PlaceRings("RingBlockX", ringCells, ringColours, ringCounts, Board.PlaceRing);

    private void PlaceNewRings() => PlaceRings("newRingBlockX", newRingCells, newRingColours, newRingCounts, Board.PlaceBigBombRing);

    /// <summary>
    /// Both kinds of ring share these checks; the name only tells the fault message which list is
    /// meant.
    /// </summary>
    private static void PlaceRings(string name, Footprints places, List<List<int>> colours, List<List<int>> counts, Action<List<BlockManager>, List<int>, List<int>> place)
    {
        for (var i = 0; i < places.Count; i++)
        {
            var cells = CellsOf(places, i);
            if (cells.Count is not (4 or 9)) throw new LevelFault(name, "a ring is 2 x 2 or 3 x 3 cells large and lies on the board");
            // Spare counts are accepted, missing ones are not: three colours pass with four counts
            // but fail with two.
            if (i >= colours.Count || i >= counts.Count || counts[i].Count < colours[i].Count) throw new LevelFault(name, "a ring lacks colours or counts");
            place(cells, colours[i], counts[i]);
        }
    }

    private void PlaceCones()
    {
        // Sizes and variations are not checked here, so both need an entry for each footprint.
        for (var i = 0; i < coneCells.Count; i++) Board.PlaceCone(CellsOf(coneCells, i), coneSizes[i], coneVariations[i]);
    }

    private void PlacePopsicles()
    {
        for (var i = 0; i < popsicleCells.Count; i++) Board.PlacePopsicle(CellsOf(popsicleCells, i), iceCreamShape[i], iceCreamHealth[i]);
    }

    private void PlaceBigBombs()
    {
        for (var i = 0; i < bigBombCells.Count; i++) Board.PlaceBigBomb(CellsOf(bigBombCells, i), bigBombShape[i], bigBombColumn[i]);
    }

    private void PlaceBirds()
    {
        // The bird's own start from the level goes along with its cells, as a pair of row and
        // column lists read at the same index.
        for (var i = 0; i < birdCells.Count; i++) Board.PlaceBird(CellsOf(birdCells, i), (Level.princessX[i], Level.princessY[i]), birdSizes[i], birdFlips[i]);
    }

    private void PlaceWorms()
    {
        for (var i = 0; i < wormCells.Count; i++) Board.PlaceWorm(CellsOf(wormCells, i), wormSizes[i]);
    }

    /// <summary>
    /// Pairs rows with columns in order: rows 2, 2, 3, 3 and columns 5, 6, 5, 6 give (2,5), (2,6),
    /// (3,5), (3,6). Zip stops at the shorter list.
    /// </summary>
    private static List<BlockManager> CellsOf(Footprints places, int i) =>
        [.. places.Rows[i].Zip(places.Columns[i], (row, column) => Cell("places of large objects", row, column))];
}
