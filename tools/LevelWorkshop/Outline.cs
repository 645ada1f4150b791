namespace Pelloria.Tools.LevelWorkshop;

/// <summary>A cell by row and column, from 0 at the upper left.</summary>
public readonly record struct Cell(int Row, int Column);

/// <summary>The shape of a board: its cells. Those that the workshop draws are mirrored left and right.</summary>
public sealed class Outline
{
    private const int FewestCells = 42, ShortestSide = 7, LongestSide = 9;

    private Outline(int rows, int columns, IEnumerable<Cell> cells)
    {
        (Rows, Columns, Cells) = (rows, columns, [.. cells]);
        Name = string.Join('/', Enumerable.Range(0, rows).Select(row =>
            string.Concat(Enumerable.Range(0, columns).Select(column => Cells.Contains(new Cell(row, column)) ? '#' : '.'))));
    }

    public int Rows { get; }

    public int Columns { get; }

    public HashSet<Cell> Cells { get; }

    /// <summary>The rows as text; equal outlines have equal names.</summary>
    public string Name { get; }

    /// <summary>What a shape shows inside: the cells for a level's first thing under 1, for its second under 2.</summary>
    public ILookup<int, Cell> Drawn { get; private init; } = Array.Empty<Cell>().ToLookup(_ => 0);

    public Cell Mirrored(Cell cell) => cell with { Column = Columns - 1 - cell.Column };

    /// <summary>Columns from the middle. Where there is no middle column, its two neighbours are the first.</summary>
    public int Aside(Cell cell) => Math.Abs(2 * cell.Column - Columns + 1) / 2;

    /// <param name="rows">Rows of "." for holes and "#" for cells, or "1" to "9" where a thing of the level stands.</param>
    public static Outline Parse(IReadOnlyList<string> rows)
    {
        var cells = rows.SelectMany((row, r) => row.Select((mark, c) => (Mark: mark, Cell: new Cell(r, c)))).Where(cell => cell.Mark != '.').ToList();
        return new(rows.Count, rows[0].Length, cells.Select(cell => cell.Cell)) { Drawn = cells.Where(cell => char.IsAsciiDigit(cell.Mark)).ToLookup(cell => cell.Mark - '0', cell => cell.Cell) };
    }

    /// <summary>How far the edge lies inside at a column, counted from the middle, of a half that is so wide; at most so deep.</summary>
    private static readonly Func<int, int, int, int>[] Edges =
    [
        (_, _, _) => 0,
        (column, half, depth) => column * depth / half,
        (column, half, depth) => depth - column * depth / half,
        (column, half, depth) => Math.Max(0, column - half + depth),
        (column, _, _) => column % 2,
        (column, half, depth) => column >= half - 1 ? 0 : Math.Min(depth, 2),
        (column, _, depth) => Math.Min(depth, column / 2),
        (column, _, _) => (column + 1) / 2 % 2,
        (column, half, depth) => column == half ? depth : 0,
    ];

    public static Outline Draw(Random random)
    {
        while (true)
        {
            var (rows, columns) = (random.Next(ShortestSide, LongestSide + 1), random.Next(ShortestSide, LongestSide + 1));
            var (upper, lower) = (Edges[random.Next(Edges.Length)], Edges[random.Next(Edges.Length)]);
            var (above, below) = (random.Next(1, 4), random.Next(1, 4));
            var (half, middle) = (columns / 2, (columns - 1) / 2.0);
            var outline = new Outline(rows, columns, GridOf(rows, columns).Where(cell =>
            {
                var column = (int)Math.Abs(cell.Column - middle);
                return cell.Row >= upper(column, half, above) && cell.Row < rows - lower(column, half, below);
            }));
            if (random.Next(4) == 0) outline = Cut(outline, random);
            if (outline.IsPlayable) return outline;
        }
    }

    /// <summary>A hole in the middle, two eyes, or a waist.</summary>
    private static Outline Cut(Outline outline, Random random)
    {
        var (row, middle, what) = (outline.Rows / 2, (outline.Columns - 1) / 2.0, random.Next(3));
        return new Outline(outline.Rows, outline.Columns, outline.Cells.Where(cell =>
        {
            var (down, aside) = (cell.Row - row, Math.Abs(cell.Column - middle));
            return what switch
            {
                0 => down is < -1 or > 0 || aside > 1,
                1 => down is < -1 or > 0 || aside is < 1.5 or > 2.5,
                _ => down is < -1 or > 0 || aside < outline.Columns / 2,
            };
        }));
    }

    private static IEnumerable<Cell> GridOf(int rows, int columns) =>
        Enumerable.Range(0, rows * columns).Select(i => new Cell(i / columns, i % columns));

    /// <summary>Large enough, in one piece, and every sweet can be matched.</summary>
    public bool IsPlayable
    {
        get
        {
            if (Cells.Count < FewestCells || !Cells.All(cell => RowsOfThree(cell) > 0)) return false;
            HashSet<Cell> reached = [Cells.First()];
            Queue<Cell> open = new(reached);
            while (open.TryDequeue(out var cell))
                foreach (var next in Beside(cell))
                    if (Cells.Contains(next) && reached.Add(next)) open.Enqueue(next);
            return reached.Count == Cells.Count;
        }
    }

    public static IEnumerable<Cell> Beside(Cell cell) =>
        [new(cell.Row - 1, cell.Column), new(cell.Row + 1, cell.Column), new(cell.Row, cell.Column - 1), new(cell.Row, cell.Column + 1)];

    /// <summary>Rows of three that hold a cell: with a single one, a player waits long for the right sweets.</summary>
    public int RowsOfThree(Cell cell)
    {
        return Math.Max(Run(0, 1) + Run(0, -1) - 1, 0) + Math.Max(Run(1, 0) + Run(-1, 0) - 1, 0);

        int Run(int down, int right)
        {
            var length = 0;
            while (length < 2 && Cells.Contains(new Cell(cell.Row + (length + 1) * down, cell.Column + (length + 1) * right))) length++;
            return length;
        }
    }
}
