namespace Pelloria.Game;

/// <summary>
/// Objects of several cells on a written board, a line each: "large popsicle 1,2 shape=6 health=3", seen from their
/// upper left cell. They are placed by the same methods as those of a level.
/// </summary>
internal sealed class CaseLargeThings(IEnumerable<CaseLine> lines)
{
    private readonly List<CaseLargeThing> things = [.. lines.Select(line => new CaseLargeThing(line))];

    /// <summary>The code of a cell that one of them covers; none for a cell that keeps its own.</summary>
    public int? CodeAt(int row, int column)
    {
        var thing = things.Find(thing => CellsOf(thing).Contains((row, column)));
        return thing is null ? null : KindOf(thing).CodeOfCells(thing);
    }

    public void Place(Board board)
    {
        foreach (var thing in things)
        {
            var cells = CellsOf(thing).Select(cell => board.Grid.CellAt(cell.Row, cell.Column)).OfType<Cell>();
            KindOf(thing).Place(board, thing, [.. cells]);
        }
    }

    private static LargeThingDefinition KindOf(CaseLargeThing thing) =>
        Kinds.GetValueOrDefault(thing.Kind) ?? throw new FormatException($"there is no large {thing.Kind}");

    private static IEnumerable<(int Row, int Column)> CellsOf(CaseLargeThing thing) =>
        KindOf(thing)
            .CellsOfShape(thing.Shape)
            .Select(cell => (thing.Corner.Row + cell.Row, thing.Corner.Column + cell.Column));

    // ---- What can be written ----

    /// <param name="CellsOfShape">The cells that a shape covers, counted from the upper left one.</param>
    private sealed record LargeThingDefinition(
        Func<int, (int Row, int Column)[]> CellsOfShape,
        Action<Board, CaseLargeThing, List<Cell>> Place
    )
    {
        /// <summary>None for things that lie over sweets.</summary>
        public Func<CaseLargeThing, int?> CodeOfCells { get; init; } = _ => CellCode.UnderLargeThing;
    }

    private static readonly Dictionary<string, LargeThingDefinition> Kinds = new()
    {
        ["bird"] = new(BirdShapes.CellsOf, PlaceBird) { CodeOfCells = CodeOfGlass },
        ["popsicle"] = new(PopsicleShapes.CellsOf, PlacePopsicle),
        ["bomb"] = new(CellShapes.Square, PlaceBomb),
        ["ring"] = new(CellShapes.Square, PlaceCakeBox),
        ["bombring"] = new(CellShapes.Square, PlaceSlottedBomb),
        ["worm"] = new(CellShapes.Square, PlaceWorm),
        ["cone"] = new(CellShapes.ConeShape, PlaceCone),
        ["jam"] = new(_ => CellShapes.TwoByTwo, PlaceJam) { CodeOfCells = _ => null },
        ["honeycomb"] = new(_ => [], PlaceHoneycomb),
    };

    private static void PlaceBird(Board board, CaseLargeThing bird, List<Cell> cells) =>
        board.BirdPlaces.Place(
            cells,
            new(bird.Corner, bird.Shape, IsMirrored: bird.GetNumber("mirrored", defaultValue: 0) == 1)
        );

    private static int? CodeOfGlass(CaseLargeThing bird) =>
        bird.GetNumber("glass", defaultValue: 1) == 2 ? CellCode.TwoPanes : CellCode.OnePane;

    private static void PlacePopsicle(Board board, CaseLargeThing popsicle, List<Cell> cells) =>
        board.PopsiclePlaces.Place(cells, popsicle.Shape, popsicle.GetNumber("health", defaultValue: 5));

    private static void PlaceBomb(Board board, CaseLargeThing bomb, List<Cell> cells) =>
        board.BigBombPlaces.Place(cells, new(bomb.Shape, bomb.Text("columns")));

    private static void PlaceCakeBox(Board board, CaseLargeThing thing, List<Cell> cells) =>
        board.CakeBoxes.Place(cells, SlotsOf(thing));

    private static void PlaceSlottedBomb(Board board, CaseLargeThing thing, List<Cell> cells) =>
        board.SlottedBombs.Place(cells, SlotsOf(thing));

    private static List<WantedSweets> SlotsOf(CaseLargeThing thing) =>
        [
            .. thing
                .GetNumbers("colours")
                .Zip(thing.GetNumbers("counts"), (colour, count) => new WantedSweets(colour, count)),
        ];

    private static void PlaceWorm(Board board, CaseLargeThing worm, List<Cell> cells) =>
        board.BigWormPlaces.Place(cells, worm.GetNumber("health", defaultValue: 4), WormCage.None);

    private static void PlaceCone(Board board, CaseLargeThing cone, List<Cell> cells) =>
        board.ConePlaces.Place(cells, new ConeLook(cone.Shape, cone.GetNumber("look", defaultValue: 1)));

    private static void PlaceJam(Board board, CaseLargeThing jam, List<Cell> cells)
    {
        var colours = jam.Text("colours");
        var count = colours.Split(',').Length;
        board.JamSlices.PlaceJamPlate(jam.Corner.Row, jam.Corner.Column, count, colours);
    }

    /// <summary>
    /// Honeycombs have shapes of their own, which say what they cover. So the table has no cells for them.
    /// </summary>
    private static void PlaceHoneycomb(Board board, CaseLargeThing comb, List<Cell> _)
    {
        var shape = comb.GetNumber("shape", defaultValue: HoneycombShapes.Cells.Keys.Min());
        var cells = HoneycombShapes.CellsOnBoard(shape, comb.Corner.Row, comb.Corner.Column);
        board.HoneycombPlaces.Place(
            shape,
            new Honeycomb(comb.GetNumber("colour", defaultValue: 1), comb.GetNumber("count", defaultValue: 5), cells)
        );
    }
}
