using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Makes the cells of the board, each with its first sweet. The level has a code for each cell, see
/// <see cref="CellCode"/>.
/// </summary>
internal sealed class CellRows(Board board, LevelDocument document, FirstColours colours)
{
    /// <summary>Levels have an element of this name for each row of cells.</summary>
    internal const string Element = "BlockTag";

    private const int LongestSide = 20;

    /// <summary>
    /// What lies on several cells, and which code these get in place of the one that the level writes.
    /// </summary>
    /// <param name="HidesCells">No sweets lie there, and the cells show nothing themselves.</param>
    private sealed record LargeThings(Footprints Places, int Code, bool HidesCells = true);

    /// <summary>Where two of them overlap, the first one in this list decides.</summary>
    private readonly LargeThings[] largeThings =
    [
        new(board.BigBombPlaces.BigBombFootprints, CellCode.UnderLargeThing),
        new(board.Worms.WormFootprints, CellCode.StrongJelly, HidesCells: false),
        new(board.BigWormPlaces.BigWormFootprints, CellCode.UnderLargeThing),
        new(board.Rings.RingFootprints, CellCode.UnderLargeThing),
        new(board.BigBombRings.BombFootprints, CellCode.UnderLargeThing),
        new(board.ConePlaces.ConeFootprints, CellCode.UnderLargeThing),
        new(board.PopsiclePlaces.PopsicleFootprints, CellCode.UnderLargeThing),
        new(board.BirdPlaces.BirdFootprints, board.BirdPlaces.GlassCode),
    ];

    private readonly Dictionary<int, int> codeCounts = [];

    /// <summary>
    /// How many cells have each code. Cells behind birds are left out: no goal may count their glass.
    /// </summary>
    internal IReadOnlyDictionary<int, int> CodeCounts => codeCounts;

    internal static void ReadSize(Board board, LevelDocument document)
    {
        var rows = document.Rows(Element);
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
        foreach (var (row, text) in document.Rows(Element).Index())
        {
            var codes = text.Split(',');
            if (codes.Length != columns)
                throw new LevelException(Element, $"row {row} has {codes.Length} cells, the first row {columns}");
            board.Grid.AddRow([.. codes.Select((code, column) => MakeCell(row, column, code))]);
        }
    }

    private Cell MakeCell(int row, int column, string writtenCode)
    {
        var largeThing = Array.Find(largeThings, thing => thing.Places.Covers(row, column));
        var code = largeThing?.Code ?? CodeOfOpenCell(row, column, LevelText.Int(Element, writtenCode));
        if (!board.BirdPlaces.BirdFootprints.Covers(row, column))
            codeCounts[code] = codeCounts.GetValueOrDefault(code) + 1;

        var isHidden = largeThing is { HidesCells: true };
        var sweet = MakeFirstSweet(row, column, code, isHidden);
        return isHidden
            ? board.CellMaker.MakeBareCell(row, column, code)
            : board.CellMaker.MakeCell(row, column, code, sweet);
    }

    /// <summary>The code of a cell that no large thing covers.</summary>
    private int CodeOfOpenCell(int row, int column, int written)
    {
        var isUnderPicture = board.HiddenObjectPlaces.WillLieOn(row, column);
        if (isUnderPicture)
            return CellCode.Plain;
        if (CellCode.CanBeWritten(written))
            return written;
        var fault = FormattableString.Invariant($"no cell has the code {written}, so {row},{column} is a hole");
        Log.Error($"{LevelScreen.Instance!.LevelName}: {fault}");
        return CellCode.Hole;
    }

    /// <summary>Makes the sweet that lies on a cell. If none does, it waits among the spare ones.</summary>
    private SceneObject? MakeFirstSweet(int row, int column, int code, bool isHidden)
    {
        var colour = colours[row, column];
        var hasSweet = !isHidden && StartSweets.AreOn(code);
        // A stack of six layers brings one besides its own sweet. Without it, other sweets would fall in recorded
        // games.
        var bringsSpare = !hasSweet || code == CellCode.LastHighLayerStack;
        if (bringsSpare)
            board.SweetMaker.AddSpare(colour);
        return hasSweet ? board.CellMaker.MakeSweet(row, column, colour, CellCode.IsWired(code)) : null;
    }
}
