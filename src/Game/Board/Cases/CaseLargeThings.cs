using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Objects of several cells on a written board, a line each: "large popsicle 1,2 shape=6 health=3", seen from their
/// upper left cell. They are placed by the same methods as those of a level.
/// </summary>
internal sealed class CaseLargeThings(IEnumerable<CaseLine> lines)
{
    private readonly List<Placed> all = [.. lines.Select(line => new Placed(line))];

    /// <param name="Cells">Those of a shape.</param>
    /// <param name="Place">Puts the object on its cells.</param>
    private sealed record Rule(Func<int, (int Row, int Column)[]> Cells, Action<Board, Placed, List<Cell>> Place)
    {
        /// <summary>The code of its cells; none for those that lie over sweets.</summary>
        public Func<Placed, int?> Code { get; init; } = _ => CellCode.LastVacantStone;
    }

    private static readonly Dictionary<string, Rule> Rules = new()
    {
        ["bird"] = new(Birds.BirdShape, (board, bird, cells) => board.Birds.Place(cells, bird.Corner, bird["shape", 1], bird["mirrored", 0] == 1))
        {
            Code = bird => bird["glass", 1] == 2 ? LevelReader.DoubleGlass : LevelReader.SingleGlass,
        },
        ["popsicle"] = new(Popsicles.PopsicleShape, (board, popsicle, cells) => board.Popsicles.Place(cells, popsicle["shape", 1], popsicle["health", 5])),
        ["bomb"] = new(CellShapes.Square, (board, bomb, cells) => board.BigBombs.Place(cells, bomb["shape", 1], bomb["columns"])),
        ["ring"] = new(CellShapes.Square, (board, ring, cells) => board.Rings.Place(cells, ring.Numbers("colours"), ring.Numbers("counts"))),
        ["bombring"] = new(CellShapes.Square, (board, ring, cells) => board.BigBombRings.Place(cells, ring.Numbers("colours"), ring.Numbers("counts"))),
        ["worm"] = new(CellShapes.Square, (board, worm, cells) => board.BigWorms.Place(cells, worm["health", 4], null)),
        ["cone"] = new(CellShapes.ConeShape, (board, cone, cells) => board.Cones.Place(cells, cone["shape", 1], cone["look", 1])),
        ["jam"] = new(_ => CellShapes.RectangleShape(2, 2), (board, jam, cells) =>
            board.JamSlices.LayJamPlates([cells[0].Row], [cells[0].Column], [jam["colours"].Split(',').Length], [jam["colours"]]))
        { Code = _ => null },
        ["honeycomb"] = new(_ => CellShapes.RectangleShape(1, 1), (board, comb, cells) =>
            board.Honeycombs.LayHoneycombs([cells[0].Row], [cells[0].Column], [comb["shape", 101]], [comb["colour", 1]], [comb["count", 5]]))
        { Code = _ => null },
    };

    /// <summary>The code of a cell that such an object covers.</summary>
    public int? CodeAt(int row, int column) =>
        all.Find(one => one.Covers(row, column)) is { } one ? one.Rule.Code(one) : null;

    public void Place(Board board)
    {
        foreach (var one in all)
            one.Rule.Place(
                board,
                one,
                [.. one.Cells.Select(cell => board.Grid.CellAt(cell.Row, cell.Column)).OfType<Cell>()]
            );
    }

    private sealed class Placed
    {
        private readonly Dictionary<string, string> values;

        public Placed(CaseLine line)
        {
            Rule = Rules.GetValueOrDefault(line.Arguments[0])
                ?? throw new FormatException($"there is no large {line.Arguments[0]}");
            var corner = Array.ConvertAll(line.Arguments[1].Split(','), Number);
            Corner = (corner[0], corner[1]);
            values = line.Arguments[2..]
                .Select(word => word.Split('='))
                .ToDictionary(pair => pair[0], pair => pair.ElementAtOrDefault(1) ?? "");
            Cells = [.. Rule.Cells(this["shape", 1]).Select(cell => (cell.Row + corner[0], cell.Column + corner[1]))];
        }

        public Rule Rule { get; }

        public (int Row, int Column) Corner { get; }

        public (int Row, int Column)[] Cells { get; }

        public string this[string name] => values.GetValueOrDefault(name, "");

        public int this[string name, int usual] => values.TryGetValue(name, out var value) ? Number(value) : usual;

        public List<int> Numbers(string name) => [.. this[name].Split(',').Select(Number)];

        public bool Covers(int row, int column) => Cells.Contains((row, column));

        private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
    }
}
