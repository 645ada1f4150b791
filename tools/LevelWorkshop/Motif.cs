/*
 * Turns a pattern name and a wanted cell count into concrete cells of one board. A table maps each
 * name to a function that, given the outline, yields cell tests in several sizes; Find runs them
 * over the board's cells, drops cells that are not free and keeps the result whose size fits best.
 * The small helpers measure a cell against the centre, the edge or the bottom, so the tests adapt
 * to the board's shape. Nothing is kept between calls, and chance comes only from the caller's
 * Random.
 */
namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Patterns of cells that follow an outline. Each comes in several sizes.</summary>
public static class Motif
{
    /// <summary>
    /// No form reads cell.Column itself; sideways position comes in through Aside or Depth. Find
    /// only checks that the mirrored cell is free and does not add it, so a form that treats the
    /// two halves differently would give a lopsided pattern. Example for "arrow" at size 3: the
    /// first test takes row 2 where Aside is 0 and row 3 where it is 1, the second takes rows 4 and
    /// 3 there.
    /// </summary>
    private static readonly Dictionary<string, Func<Outline, IEnumerable<Func<Cell, bool>>>> All = new()
    {
        ["rim"] = board => [cell => Depth(board, cell) == 0, cell => Depth(board, cell) <= 1,
            cell => Depth(board, cell) == 0 && cell.Row >= board.Rows / 2, cell => Depth(board, cell) == 0 && board.Aside(cell) > 1],
        ["ring"] = board => [cell => Depth(board, cell) == 1, cell => Depth(board, cell) == 2, cell => FromCentre(board, cell) == 2,
            cell => FromCentre(board, cell) == 1],
        ["core"] = board => Sizes(4, size => cell => FromCentre(board, cell) <= size),
        ["floor"] = board => Sizes(5, size => cell => IsOnFloor(board, cell, size)),
        ["pillars"] = board => [cell => board.Aside(cell) % 2 == 1, cell => board.Aside(cell) % 2 == 0,
            cell => board.Aside(cell) == 1, cell => board.Aside(cell) == 2, cell => board.Aside(cell) % 2 == 1 && cell.Row >= board.Rows / 2,
            cell => board.Aside(cell) == 3],
        ["cross"] = board => [cell => board.Aside(cell) < 1 || cell.Row == board.Rows / 2,
            cell => (board.Aside(cell) < 1 || cell.Row == board.Rows / 2) && FromCentre(board, cell) <= 2,
            cell => Math.Abs(Math.Abs(cell.Row - board.Rows / 2) - board.Aside(cell)) < 1,
            cell => Math.Abs(Math.Abs(cell.Row - board.Rows / 2) - board.Aside(cell)) < 1 && FromCentre(board, cell) <= 2],
        ["diamond"] = board => [.. Sizes(5, size => cell => Math.Abs(board.Aside(cell) + Math.Abs(cell.Row - board.Rows / 2) - size) < 1),
            .. Sizes(4, size => cell => board.Aside(cell) + Math.Abs(cell.Row - board.Rows / 2) <= size)],
        ["arrow"] = board => [.. Sizes(board.Rows, size => cell => cell.Row - board.Aside(cell) == size - 1),
            .. Sizes(board.Rows, size => cell => cell.Row + board.Aside(cell) == size + 1),
            .. Sizes(board.Rows, size => cell => cell.Row + board.Aside(cell) is var sum && (sum == size + 1 || sum == size + 3))],
        ["checkers"] = board => [cell => IsDark(board, cell), cell => IsDark(board, cell) && cell.Row >= board.Rows / 2,
            cell => IsDark(board, cell) && cell.Row >= board.Rows / 3, cell => IsDark(board, cell) && FromCentre(board, cell) <= 2,
            cell => IsDark(board, cell) && cell.Row % 2 == 0, cell => IsDark(board, cell) && cell.Row % 2 == 0 && cell.Row >= board.Rows / 2],
        ["corners"] = board => Sizes(3, size => cell => Math.Min(cell.Row, board.Rows - 1 - cell.Row) + board.Columns / 2 - board.Aside(cell) <= size),
        ["stripes"] = board => [cell => cell.Row % 2 == 1, cell => cell.Row % 2 == 0 && cell.Row > 0, cell => cell.Row % 3 == 2,
            cell => cell.Row == board.Rows / 2, cell => cell.Row % 2 == 1 && board.Aside(cell) <= 2, cell => cell.Row % 3 == 2 && board.Aside(cell) > 1],
        ["dots"] = board => [cell => cell.Row % 2 == 1 && IsEven(board, cell), cell => cell.Row % 3 == 1 && IsEven(board, cell),
            cell => cell.Row % 2 == 1 && IsEven(board, cell) && board.Aside(cell) > 1, cell => cell.Row % 3 == 2 && board.Aside(cell) % 3 == 1,
            cell => cell.Row % 4 == 2 && IsEven(board, cell), cell => cell.Row % 3 == 1 && board.Aside(cell) == 2, cell => cell.Row % 4 == 3 && board.Aside(cell) == 2],
    };

    /// <summary>
    /// Must stay below the table: static initialisers run in textual order, and above it the table
    /// would still be null.
    /// </summary>
    public static IReadOnlyList<string> Names { get; } = [.. All.Keys];

    /// <summary>The form of a motif on the free cells that comes closest to a number of cells; null when none comes near.</summary>
    /// <param name="tolerance">0.7: also one with half or twice as many.</param>
    public static List<Cell>? Find(string name, Outline board, Func<Cell, bool> isFree, int count, double tolerance, Random random)
    {
        // The miss is a logarithm, so too many and too few weigh alike by ratio: for 10 wanted, 12
        // cells miss by 0.18 and 8 by 0.22. The random part, below 0.1, lets such close forms
        // change places and also counts against the tolerance. The last ToList fixes these draws,
        // one per form that has cells.
        var forms = All[name](board).Select(form => board.Cells.Where(form).Where(cell => isFree(cell) && isFree(board.Mirrored(cell))).OrderBy(cell => cell.Row).ThenBy(cell => cell.Column).ToList())
            .Where(form => form.Count > 0)
            .Select(form => (form, miss: Math.Abs(Math.Log((double)form.Count / count)) + random.NextDouble() * 0.1)).ToList();
        // The count is tested first because MinBy throws on an empty list of tuples.
        return forms.Count == 0 || forms.MinBy(form => form.miss) is var best && best.miss > tolerance ? null : best.form;
    }

    /// <summary>
    /// Sizes run from 1 to count inclusive, which is why "arrow" subtracts 1 to begin at row 0.
    /// </summary>
    private static IEnumerable<Func<Cell, bool>> Sizes(int count, Func<int, Func<Cell, bool>> form) => Enumerable.Range(1, count).Select(form);

    /// <summary>
    /// The larger of the two distances, so equal values form square rings. With 8 rows the centre
    /// is row 4: row 0 is 4 away, row 7 only 3.
    /// </summary>
    private static int FromCentre(Outline board, Cell cell) => Math.Max(Math.Abs(cell.Row - board.Rows / 2), board.Aside(cell));

    /// <summary>
    /// Parity is taken from Aside because on 8 columns the outer columns 0 and 7 would differ in
    /// parity.
    /// </summary>
    private static bool IsDark(Outline board, Cell cell) => (cell.Row + board.Aside(cell)) % 2 == 0;

    private static bool IsEven(Outline board, Cell cell) => board.Aside(cell) % 2 == 0;

    /// <summary>Steps from the edge of the board, or of a hole in it.</summary>
    private static int Depth(Outline board, Cell cell)
    {
        // Widens a diamond around the cell until it touches a missing one; it ends because the
        // outline is finite. Depth 0 looks at the four direct neighbours, so a hole touching only
        // diagonally gives 1.
        for (var depth = 0; ; depth++)
            for (var down = -depth - 1; down <= depth + 1; down++)
                for (var right = -depth - 1; right <= depth + 1; right++)
                    if (Math.Abs(down) + Math.Abs(right) <= depth + 1 && !board.Cells.Contains(new Cell(cell.Row + down, cell.Column + right))) return depth;
    }

    /// <summary>Among the lowest cells of its column.</summary>
    private static bool IsOnFloor(Outline board, Cell cell, int height) =>
        board.Cells.Count(other => other.Column == cell.Column && other.Row > cell.Row) < height;
}
