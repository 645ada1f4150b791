namespace Pelloria.Game;

/// <summary>
/// Writes and reads the ends of teleports in a level's document. "2_0;5_5" is a teleport from row 2, column 0 to row 5,
/// column 5.
/// </summary>
internal static class TeleportDocument
{
    private const string Ends = "teleportBlocks";

    /// <summary>
    /// Stands for an end that can't be read. With the next save, the designer is told that it sticks out of the board.
    /// </summary>
    private static readonly (int Row, int Column) OffBoard = (-1, -1);

    internal static void Write(LevelDocumentBuilder document, EditorLevel level, SavedBoard board)
    {
        var ends = level.FindTeleportPairs(board).Where(pair => pair.Fault is null).SelectMany(pair => pair.Ends);
        var texts = ends.Select(end => $"{TypedText.Text(end.Row)}_{TypedText.Text(end.Column)}");
        document.AddIfNotEmpty(Ends, string.Join(';', texts));
    }

    internal static void Read(LevelDocument document, EditorLevel level)
    {
        // Behind a ';' at the end of the list there is no entry.
        foreach (var end in document.GetTexts(Ends, [], ';').Where(end => end.Length > 0))
        {
            var cell = end.Split('_') is [var row, var column]
                ? (row.ToIntOrDefault(OffBoard.Row), column.ToIntOrDefault(OffBoard.Column))
                : OffBoard;
            level.TeleportEnds.Add(cell);
        }
    }
}
