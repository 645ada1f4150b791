namespace Pelloria.Game;

/// <summary>
/// Puts the objects of several cells on the finished cells. Their cells are known (<see cref="Footprints"/>) and already
/// look the part; the objects themselves come where a routine here is still empty.
/// </summary>
public partial class LevelReader
{
    /// <summary>Hidden objects: first cell, and whether they stand or lie.</summary>
    private List<int> hiddenRows = [], hiddenColumns = [], hiddenTypes = [];

    private List<int> bearSizes = [];
    private List<bool> bearFlips = [];

    private void PlaceHiddenObjects()
    {
        if (document.Has("hiddenObjBlockX"))
        {
            hiddenRows = document.Ints("hiddenObjBlockX");
            hiddenColumns = document.Ints("hiddenObjBlockY");
            hiddenTypes = document.Ints("hiddenObjBlockType");
        }

        if (!IsAsked(Objective.Bears)) return;
        Level.bearsX = document.Ints("bearsBlockX");
        Level.bearsY = document.Ints("bearsBlockY");
        bearSizes = document.Ints("bearsSizeRow");
        if (document.Has("bearsFlip")) bearFlips = document.Truths("bearsFlip");
    }

    private void PlaceJamSlices()
    {
        if (document.Has("JamSliceBlockX"))
            setupJamSliceObj(document.Ints("JamSliceBlockX"), document.Ints("JamSliceBlockY"), document.Ints("JamSliceCount"), document.Texts("JamSliceColor", ';'));
    }

    /// <summary>The sounds of the worms stay on the screen also when there are none: other levels need them.</summary>
    private void PlaceBigWorms()
    {
    }

    private void PlaceShapedHoneycombs()
    {
        if (document.Has("ShapedHCBlockX"))
            setupShapedHC(document.Ints("ShapedHCBlockX"), document.Ints("ShapedHCBlockY"), document.Ints("ShapedHCSizeRow"), document.Ints("ShapedHCColor"), document.Ints("ShapedHCCount"));
    }

    private void PlaceRings() => PlaceRings("RingBlockX", ringCells, ringColours, ringCounts, Board.PlaceRing);

    private void PlaceNewRings() => PlaceRings("newRingBlockX", newRingCells, newRingColours, newRingCounts, Board.PlaceBigBombRing);

    private static void PlaceRings(string name, Footprints places, List<List<int>> colours, List<List<int>> counts, Action<List<BlockManager>, List<int>, List<int>> place)
    {
        for (var i = 0; i < places.Count; i++)
        {
            var cells = CellsOf(places, i);
            if (cells.Count is not (4 or 9)) throw new LevelFault(name, "a ring is 2 x 2 or 3 x 3 cells large and lies on the board");
            if (i >= colours.Count || i >= counts.Count || counts[i].Count < colours[i].Count) throw new LevelFault(name, "a ring lacks colours or counts");
            place(cells, colours[i], counts[i]);
        }
    }

    private void PlaceCones()
    {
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
        for (var i = 0; i < birdCells.Count; i++) Board.PlaceBird(CellsOf(birdCells, i), (Level.princessX[i], Level.princessY[i]), birdSizes[i], birdFlips[i]);
    }

    private void PlaceWorms()
    {
    }

    private static List<BlockManager> CellsOf(Footprints places, int i) =>
        [.. places.Rows[i].Zip(places.Columns[i], (row, column) => Cell("places of large objects", row, column))];
}
