using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Objects of several cells on a written board, a line each: "large popsicle 1,2 shape=6 health=3", seen from their
/// upper left cell. They are placed by the same methods as those of a level.
/// </summary>
internal sealed class CaseLargeThings(IEnumerable<CaseLine> lines)
{
    private readonly List<LargeThing> things = [.. lines.Select(line => new LargeThing(line))];

    /// <summary>The code of a cell that one of them covers; none for a cell that keeps its own.</summary>
    public int? CodeAt(int row, int column)
    {
        var thing = things.Find(thing => thing.Cells.Contains((row, column)));
        return thing?.Kind.CodeOfCells(thing);
    }

    public void Place(Board board)
    {
        foreach (var thing in things)
        {
            var cells = thing.Cells.Select(cell => board.Grid.CellAt(cell.Row, cell.Column)).OfType<Cell>();
            thing.Kind.Place(board, thing, [.. cells]);
        }
    }

    // ---- What can be written ----

    /// <param name="CellsOfShape">The cells that a shape covers, counted from the upper left one.</param>
    private sealed record LargeKind(
        Func<int, (int Row, int Column)[]> CellsOfShape,
        Action<Board, LargeThing, List<Cell>> Place
    )
    {
        /// <summary>None for things that lie over sweets.</summary>
        public Func<LargeThing, int?> CodeOfCells { get; init; } = _ => CellCode.UnderLargeThing;
    }

    private static readonly Dictionary<string, LargeKind> Kinds = new()
    {
        ["bird"] = new(BirdShapes.CellsOf, PlaceBird) { CodeOfCells = CodeOfGlass },
        ["popsicle"] = new(PopsicleShapes.CellsOf, PlacePopsicle),
        ["bomb"] = new(CellShapes.Square, PlaceBomb),
        ["ring"] = new(CellShapes.Square, PlaceRing),
        ["bombring"] = new(CellShapes.Square, PlaceBombRing),
        ["worm"] = new(CellShapes.Square, PlaceWorm),
        ["cone"] = new(CellShapes.ConeShape, PlaceCone),
        ["jam"] = new(_ => CellShapes.TwoByTwo, PlaceJam) { CodeOfCells = _ => null },
        ["honeycomb"] = new(_ => CellShapes.RectangleShape(1, 1), PlaceHoneycomb) { CodeOfCells = _ => null },
    };

    private static void PlaceBird(Board board, LargeThing bird, List<Cell> cells) =>
        board.BirdPlaces.Place(cells, new(bird.Corner, bird.Shape, IsMirrored: bird.Number("mirrored", 0) == 1));

    private static int? CodeOfGlass(LargeThing bird) =>
        bird.Number("glass", 1) == 2 ? BirdGlass.TwoPanes : BirdGlass.OnePane;

    private static void PlacePopsicle(Board board, LargeThing popsicle, List<Cell> cells) =>
        board.Popsicles.Place(cells, popsicle.Shape, popsicle.Number("health", 5));

    private static void PlaceBomb(Board board, LargeThing bomb, List<Cell> cells) =>
        board.BigBombPlaces.Place(cells, new(bomb.Shape, bomb.Text("columns")));

    private static void PlaceRing(Board board, LargeThing ring, List<Cell> cells) =>
        board.Rings.Place(cells, SlotsOf(ring));

    private static void PlaceBombRing(Board board, LargeThing ring, List<Cell> cells) =>
        board.BigBombRings.Place(cells, SlotsOf(ring));

    private static List<WantedSweets> SlotsOf(LargeThing ring) =>
        [.. ring.Numbers("colours").Zip(ring.Numbers("counts"), (colour, count) => new WantedSweets(colour, count))];

    private static void PlaceWorm(Board board, LargeThing worm, List<Cell> cells) =>
        board.BigWormPlaces.Place(cells, worm.Number("health", 4), isOpen: null);

    private static void PlaceCone(Board board, LargeThing cone, List<Cell> cells) =>
        board.ConePlaces.Place(cells, new ConeLook(cone.Shape, cone.Number("look", 1)));

    private static void PlaceJam(Board board, LargeThing jam, List<Cell> cells)
    {
        var colours = jam.Text("colours");
        var count = colours.Split(',').Length;
        board.JamSlices.LayJamPlate(jam.Corner.Row, jam.Corner.Column, count, colours);
    }

    private static void PlaceHoneycomb(Board board, LargeThing comb, List<Cell> _)
    {
        const int firstShape = 101;
        var shape = comb.Number("shape", firstShape);
        var cells = HoneycombShapes.CellsOnBoard(shape, comb.Corner.Row, comb.Corner.Column);
        board.HoneycombPlaces.Place(shape, new Honeycomb(comb.Number("colour", 1), comb.Number("count", 5), cells));
    }

    // ---- A line ----

    /// <summary>One object, as its line says: a kind, a cell, and any number of entries "name=value".</summary>
    private sealed class LargeThing
    {
        private readonly Dictionary<string, string> values;

        public LargeThing(CaseLine line)
        {
            var (kind, place, entries) = (line.Arguments[0], line.Arguments[1], line.Arguments[2..]);
            Kind = Kinds.GetValueOrDefault(kind) ?? throw new FormatException($"there is no large {kind}");
            var corner = Array.ConvertAll(place.Split(','), ParseNumber);
            Corner = (corner[0], corner[1]);
            values = entries
                .Select(entry => entry.Split('='))
                .ToDictionary(pair => pair[0], pair => pair.ElementAtOrDefault(1) ?? "");
            var cells = Kind.CellsOfShape(Shape);
            Cells = [.. cells.Select(cell => (Corner.Row + cell.Row, Corner.Column + cell.Column))];
        }

        public LargeKind Kind { get; }

        /// <summary>The upper left cell.</summary>
        public (int Row, int Column) Corner { get; }

        public (int Row, int Column)[] Cells { get; }

        public int Shape => Number("shape", 1);

        /// <summary>Empty when the line does not say it.</summary>
        public string Text(string name) => values.GetValueOrDefault(name, "");

        public int Number(string name, int usual) =>
            values.TryGetValue(name, out var value) ? ParseNumber(value) : usual;

        public List<int> Numbers(string name) => [.. Text(name).Split(',').Select(ParseNumber)];

        private static int ParseNumber(string text) => int.Parse(text, CultureInfo.InvariantCulture);
    }
}
