namespace Pelloria.Game;

/// <summary>Finds the cells that objects of several cells will cover, before the cells are made: they look different.</summary>
public partial class LevelReader
{
    private Footprints bigWormCells = new(0), ringCells = new(0), newRingCells = new(0),
        coneCells = new(0), popsicleCells = new(0), bigBombCells = new(0), birdCells = new(0),
        wormCells = new(0);

    private void FindFootprints()
    {
        var level = Level;
        bigWormCells = Places("ringggWormX", level.ringggWormX, level.ringggWormY, level.CustomRingggWorm);
        ringCells = SizedPlaces("RingBlockX", level.ringggX, level.ringggY, ringSizes, ringWidths, level.CustomRinggg);
        newRingCells = SizedPlaces("newRingBlockX", level.newringggX, level.newringggY, newRingSizes, newRingWidths, level.newCustomRinggg);
        coneCells = SizedPlaces("coneBlockX", level.coneX, level.coneY, coneSizes, coneWidths, CoverCone);
        NeedOneEach("IceCreamBlockX", iceCreamX, iceCreamShape);
        popsicleCells = Places("IceCreamBlockX", iceCreamX, iceCreamY, level.CustomIceCream);
        NeedOneEach("BigBombBlockX", bigBombX, bigBombShape);
        bigBombCells = Places("BigBombBlockX", bigBombX, bigBombY, CustomBigBomb);
        if (IsAsked(Objective.Princess))
            birdCells = SizedPlaces("PrincessBlockX", level.princessX, level.princessY, birdSizes, birdWidths, level.CustomPrincess);
        if (document.Has("wormsAdded"))
            wormCells = SizedPlaces("wormsBlockX", level.wormsX, level.wormsY, wormSizes, wormWidths, level.CustomWorms);
    }

    private void CoverCone(int shape, int i, List<List<int>> rows, List<List<int>> columns)
    {
        NeedOneEach("coneVariationId", Level.coneX, coneVariations);
        if (coneVariations[i] >= FirstShape) coneVariations[i] = ShapeNumber("coneVariationId", coneVariations[i]);
        Level.CustomCone(shape, coneVariations[i], i, rows, columns);
    }

    private static Footprints Places(string name, List<int> rows, List<int> columns, Action<int, List<List<int>>, List<List<int>>> cover)
    {
        NeedOneEach(name, rows, columns);
        var cells = new Footprints(rows.Count);
        for (var i = 0; i < rows.Count; i++) cover(i, cells.Rows, cells.Columns);
        return cells;
    }

    /// <summary>Rectangles, or shapes whose numbers then replace the sizes.</summary>
    private static Footprints SizedPlaces(string name, List<int> rows, List<int> columns, List<int> sizes, List<int> widths,
        Action<int, int, List<List<int>>, List<List<int>>> cover)
    {
        NeedOneEach(name, rows, sizes);
        return Places(name, rows, columns, (i, cellRows, cellColumns) =>
        {
            if (sizes[i] < FirstShape)
            {
                NeedOneEach(name, rows, widths);
                Level.Cover(GameProcess.Block(sizes[i], widths[i]), rows[i], columns[i], i, cellRows, cellColumns);
                return;
            }

            sizes[i] = ShapeNumber(name, sizes[i]);
            cover(sizes[i], i, cellRows, cellColumns);
        });
    }

    private static void NeedOneEach<T>(string name, List<int> objects, List<T> values)
    {
        if (values.Count < objects.Count) throw new LevelFault(name, "has more objects than one of the lists beside it");
    }
}
