namespace Pelloria.Game;

/// <summary>
/// Writes and reads the conveyor belts of a level in its document. They move whole rows and columns of the board.
/// </summary>
internal static class BeltDocument
{
    /// <summary>Names of elements.</summary>
    private const string Rows = "SwipeRow",
        RowNumbers = "RowId",
        Columns = "SwipeCol",
        ColumnNumbers = "ColId",
        Mode = "SwipeMode";

    private const string ByMoves = "0",
        ByTime = "1";

    internal static void Write(LevelDocumentBuilder document, EditorLevel level, SavedBoard board)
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
        LevelDocumentBuilder document,
        string name,
        string numbers,
        List<BeltSettings> lines,
        int count
    )
    {
        var moving = Option.ChosenIndices(lines).FindAll(line => line < count);
        document.AddTable(
            name,
            LevelDocumentBuilder.ListElement(numbers, moving.Select(TypedText.Text)),
            LevelDocumentBuilder.ListElement("Direction", moving.Select(line => lines[line].Direction)),
            LevelDocumentBuilder.ListElement("Interval", moving.Select(line => lines[line].Interval))
        );
    }

    internal static void Read(LevelDocument document, EditorLevel level)
    {
        level.HasMovingRows = ReadLines(document, Rows, RowNumbers, level.MovingRows);
        level.HasMovingColumns = ReadLines(document, Columns, ColumnNumbers, level.MovingColumns);
        level.IsMovingByMoves = document.GetText(Mode, ByMoves) != ByTime;
    }

    /// <returns>Whether the document has the element.</returns>
    private static bool ReadLines(LevelDocument document, string name, string numbers, List<BeltSettings> lines)
    {
        if (document.FindElement(name) is not { } element)
            return false;
        foreach (var (i, number) in element.GetInts(numbers).Index())
        {
            DocumentEntries.RequireKnownId(name, number, lines.Count);
            var line = lines[number];
            line.IsOn = true;
            line.Direction = DocumentEntries.Require(name, element.GetTexts("Direction"), i);
            line.Interval = DocumentEntries.Require(name, element.GetTexts("Interval"), i);
        }

        return true;
    }
}
