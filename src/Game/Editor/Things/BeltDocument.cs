namespace Pelloria.Game;

/// <summary>
/// Writes and reads the conveyor belts of a level in its document. They move whole rows and columns of the board.
/// </summary>
internal static class BeltDocument
{
    private const string Rows = "SwipeRow",
        RowNumbers = "RowId",
        Columns = "SwipeCol",
        ColumnNumbers = "ColId",
        Mode = "SwipeMode";

    private const string ByMoves = "0",
        ByTime = "1";

    internal static void Write(WrittenDocument document, EditorLevel level, SavedBoard board)
    {
        if (level.HasMovingRows)
            WriteLines(document, Rows, RowNumbers, level.MovingRows, board.Rows);
        if (level.HasMovingColumns)
            WriteLines(document, Columns, ColumnNumbers, level.MovingColumns, board.Columns);
        if (level.HasMovingRows || level.HasMovingColumns)
            document.Add(Mode, level.IsMovingByMoves ? ByMoves : ByTime);
    }

    /// <param name="numbers">The element that names the rows or columns that move.</param>
    /// <param name="count">How many rows or columns the board has.</param>
    private static void WriteLines(
        WrittenDocument document,
        string name,
        string numbers,
        List<BeltSettings> lines,
        int count
    )
    {
        var moving = Option.ChosenIndices(lines).FindAll(line => line < count);
        document.AddTable(
            name,
            WrittenDocument.List(numbers, moving.Select(TypedText.Text)),
            WrittenDocument.List("Direction", moving.Select(line => lines[line].Direction)),
            WrittenDocument.List("Interval", moving.Select(line => lines[line].Interval))
        );
    }

    internal static void Read(LevelDocument document, EditorLevel level)
    {
        level.HasMovingRows = ReadLines(document, Rows, RowNumbers, level.MovingRows);
        level.HasMovingColumns = ReadLines(document, Columns, ColumnNumbers, level.MovingColumns);
        level.IsMovingByMoves = document.Text(Mode, ByMoves) != ByTime;
    }

    /// <returns>Whether the document has the element.</returns>
    private static bool ReadLines(LevelDocument document, string name, string numbers, List<BeltSettings> lines)
    {
        if (document.ElementOrNull(name) is not { } element)
            return false;
        foreach (var (i, number) in element.Ints(numbers).Index())
        {
            DocumentEntries.RequireKnownId(name, number, lines.Count);
            var line = lines[number];
            line.IsOn = true;
            line.Direction = DocumentEntries.Require(name, element.Texts("Direction"), i);
            line.Interval = DocumentEntries.Require(name, element.Texts("Interval"), i);
        }

        return true;
    }
}
