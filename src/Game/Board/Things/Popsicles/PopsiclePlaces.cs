using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reads from the level where its <see cref="Popsicles"/> lie, which cover several cells, and lays them there in their
/// ice.
/// </summary>
public sealed class PopsiclePlaces : BoardThing
{
    private PopsicleFigure PopsicleFigure => field ??= Create<PopsicleFigure>();

    /// <summary>The cells that popsicles will cover, for the reader of the level, which lays no sweets there.</summary>
    internal Footprints PopsicleFootprints { get; private set; } = new();

    /// <summary>
    /// For each popsicle of <see cref="PopsicleFootprints"/>, in the same order: one of <see cref="PopsicleShapes"/>,
    /// and the layers of its ice.
    /// </summary>
    private List<(int Shape, int Layers)> popsiclesToPlace = [];

    internal string Icon => PopsicleShapes.IconFor(popsiclesToPlace.FirstOrDefault().Shape);

    internal void Read(LevelDocument document)
    {
        // Levels write the row of a cell as X, and its column as Y.
        const string element = "IceCreamBlockX";
        if (!document.Has(element))
            return;
        var rows = document.GetInts(element);
        var shapes = document.GetInts("IceCreamShape");
        var layers = document.GetInts("IceCreamBlockHealth");
        LevelChecks.RequireOneEach(element, rows, shapes);
        LevelChecks.RequireOneEach(element, rows, layers);
        popsiclesToPlace = [.. shapes.Zip(layers)];
        PopsicleFootprints = FootprintReader.Find(
            element,
            rows,
            columns: document.GetInts("IceCreamBlockY"),
            popsicle => PopsicleShapes.CellsOf(shapes[popsicle])
        );
    }

    internal void PlaceAll()
    {
        foreach (var (cells, popsicle) in PopsicleFootprints.With(popsiclesToPlace))
            Place(cells, popsicle.Shape, popsicle.Layers);
    }

    /// <param name="shape">One of <see cref="PopsicleShapes"/>.</param>
    /// <param name="layers">Of ice.</param>
    internal void Place(List<Cell> cells, int shape, int layers)
    {
        var popsicle = new Popsicle(cells) { LayersAtStart = layers };
        Board.Popsicles.Add(popsicle);
        LoadSoundSet("PopsicleSounds");
        PopsicleFigure.Add(popsicle, shape);
    }
}
