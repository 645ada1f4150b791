using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Makes the cells of the board, each with its first sweet. The level has a code for each cell, see
/// <see cref="CellCode"/>.
/// </summary>
internal sealed class CellRows(Board board, LevelDocument document, FirstColours colours)
{
    /// <summary>Levels have an element of this name for each row of cells: "1,1,0,35".</summary>
    internal const string Element = "BlockTag";

    private const int LongestSide = 20;

    private readonly CellCovers covers = new(board);

    private readonly Dictionary<int, int> codeCounts = [];

    /// <summary>
    /// How many cells have each code. Cells behind birds are left out: no goal may count their glass.
    /// </summary>
    internal IReadOnlyDictionary<int, int> CodeCounts => codeCounts;

    internal static void ReadSize(Board board, LevelDocument document)
    {
        var rows = document.GetRows(Element);
        if (rows.Count == 0)
            throw new LevelException(Element, "is missing");
        var columns = rows[0].Split(',').Length;
        if (Math.Max(rows.Count, columns) > LongestSide)
            throw new LevelException(
                Element,
                $"{rows.Count} rows of {columns} cells are no board; {LongestSide} is the most"
            );
        board.Grid.SetSize(rows.Count, columns);
    }

    internal void MakeAll()
    {
        var columns = board.Grid.ColumnCount;
        board.CellMaker.PlaceMask();
        foreach (var (row, text) in document.GetRows(Element).Index())
        {
            var codes = text.Split(',');
            if (codes.Length != columns)
                throw new LevelException(Element, $"row {row} has {codes.Length} cells, the first row {columns}");
            board.Grid.AddRow([.. codes.Select((code, column) => MakeCell(row, column, code))]);
        }
    }

    private Cell MakeCell(int row, int column, string writtenCode)
    {
        var cover = covers.Find(row, column);
        var code = cover?.Code ?? CodeOfOpenCell(row, column, LevelText.ParseInt(Element, writtenCode));
        if (!board.BirdPlaces.BirdFootprints.Covers(row, column))
            codeCounts[code] = codeCounts.GetValueOrDefault(code) + 1;

        if (cover is { HidesCells: true })
        {
            board.SweetMaker.AddSpare(colours[row, column]);
            return board.CellMaker.MakeBareCell(row, column, code);
        }

        var sweet = MakeFirstSweet(row, column, code);
        return board.CellMaker.MakeCell(row, column, code, sweet);
    }

    /// <summary>The code of a cell that no large thing covers.</summary>
    private int CodeOfOpenCell(int row, int column, int written)
    {
        var isUnderPicture = board.HiddenObjectPlaces.WillCover(row, column);
        if (isUnderPicture)
            return CellCode.Plain;
        if (CellCode.CanBeWritten(written))
            return written;
        var fault = FormattableString.Invariant($"no cell has the code {written}, so {row},{column} is a hole");
        Log.Error($"{LevelScreen.Instance!.LevelName}: {fault}");
        return CellCode.Hole;
    }

    /// <summary>Makes the sweet that lies on a cell. If none does, it waits among the spare ones.</summary>
    private SceneObject? MakeFirstSweet(int row, int column, int code)
    {
        var colour = colours[row, column];
        var hasSweet = StartSweets.StartsWithSweet(code);
        // A stack of six layers has always brought a spare one, too. Without it, other sweets would fall later.
        if (!hasSweet || code == CellCode.LastHighLayerStack)
            board.SweetMaker.AddSpare(colour);
        return hasSweet ? board.CellMaker.MakeSweet(row, column, colour, CellCode.IsWired(code)) : null;
    }
}
