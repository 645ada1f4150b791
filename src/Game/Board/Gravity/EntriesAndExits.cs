namespace Pelloria.Game;

/// <summary>Reads from a level where things enter the board from the top, and where they leave it.</summary>
public sealed class EntriesAndExits : BoardPart
{
    /// <summary>
    /// Columns where something enters; without any in the document, all of them. One outside the board does no harm.
    /// </summary>
    internal List<int> EntryColumns(LevelDocument document, string name) =>
        document.HasValue(name) ? document.GetInts(name) : [.. Enumerable.Range(0, Grid.ColumnCount)];

    /// <summary>
    /// The lowest cell of each column where something leaves the board; none if the level names no column.
    /// </summary>
    internal List<Cell> ExitCells(LevelDocument document, string name)
    {
        if (!document.HasValue(name))
            return [];
        var columns = document.GetInts(name);
        if (columns.Exists(column => column < 0 || column >= Grid.ColumnCount))
            throw new LevelException(name, "names a column outside the board");
        return [.. columns.Select(column => Grid.EndCell(column, fromTop: false)).OfType<Cell>()];
    }
}
