namespace Pelloria.Game;

/// <summary>Reads from a level where its teleports begin and end.</summary>
internal static class TeleportReader
{
    /// <summary>Holds "row_column;row_column;...": an entry, its exit, the next entry, and so on.</summary>
    private const string Element = "teleportBlocks";

    /// <returns>Entry, exit, entry, exit; null if the level has no teleports.</returns>
    internal static List<Cell>? Read(LevelDocument level)
    {
        if (!level.Has(Element))
            return null;
        var ends = level.GetTexts(Element, ';').FindAll(end => end.Length > 0);
        var lacksLastExit = ends.Count % 2 == 1;
        if (lacksLastExit)
            ends.RemoveAt(ends.Count - 1);
        return ends.ConvertAll(ReadEnd);
    }

    private static Cell ReadEnd(string end)
    {
        if (end.Split('_') is not [var row, var column, ..])
            throw new LevelException(Element, $"\"{end}\" is no cell");
        return LevelChecks.CellAt(Element, LevelText.ParseInt(Element, row), LevelText.ParseInt(Element, column));
    }
}
