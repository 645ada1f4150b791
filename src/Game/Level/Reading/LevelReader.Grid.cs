using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Makes the cells of the board, each with its first sweet. The level has a code for each cell, see
/// <see cref="CellCode"/>.
/// </summary>
public partial class LevelReader
{
    /// <summary>The codes of cells on which a bird waits behind glass of two layers, or of one.</summary>
    public const int DoubleGlass = 29,
        SingleGlass = 35;

    /// <summary>The code of cells under any other large thing.</summary>
    private const int CoveredCell = 32;

    /// <summary>
    /// How many cells have each code. Those under birds are left out, as no goal may count their glass.
    /// </summary>
    private readonly Dictionary<int, int> codeCounts = [];

    private void BuildGrid()
    {
        codeCounts.Clear();
        Board.CellMaker.StartFirstRow(Board.Grid.ColumnCount, Board.Grid.RowCount);
        for (var row = 0; row < cellRows.Count; row++)
        {
            var texts = cellRows[row].Value.Split(',');
            if (texts.Length != Board.Grid.ColumnCount)
                throw new LevelException(
                    "BlockTag",
                    $"row {row} has {texts.Length} cells, the first row {Board.Grid.ColumnCount}"
                );
            List<Cell> cells = [];
            for (var column = 0; column < texts.Length; column++)
                cells.Add(MakeCell(row, column, texts[column]));
            Board.Grid.AddRow(cells);
            Board.CellMaker.StartNextRow();
        }
    }

    private Cell MakeCell(int row, int column, string text)
    {
        var isUnderBird = Board.Birds.BirdFootprints.Covers(row, column);
        var (code, isCovered) = FindCode(row, column, text, isUnderBird);
        if (!CellCode.CanBeWritten(code))
        {
            Log.Error(
                FormattableString.Invariant(
                    $"{Screen.LevelName}: no cell has the code {code}, so {row},{column} is a hole"
                )
            );
            code = CellCode.Hole;
        }

        if (!isUnderBird)
            codeCounts[code] = codeCounts.GetValueOrDefault(code) + 1;

        var colour = FirstColours[row * Board.Grid.ColumnCount + column];
        var hasSweet = !isCovered && CellLook.HasSweet(code);
        // A sweet that doesn't lie here waits among the spare ones.
        if (!hasSweet || code == CellCode.LastVacantLayerStack)
            AddSpare(colour);
        var piece = hasSweet ? Board.CellMaker.MakeSweetForCell(colour, CellCode.IsWired(code)) : null;
        return Board.CellMaker.PlaceCell(row, column, code, piece, isCovered);
    }

    /// <summary>The code of a cell: what the level writes, unless a large thing lies there.</summary>
    /// <returns>The code, and whether the thing hides the cell. Then no sweet lies there.</returns>
    private static (int Code, bool IsCovered) FindCode(int row, int column, string text, bool isUnderBird)
    {
        // Behind a bird, levels may write anything.
        var written = isUnderBird ? CellCode.Hole : LevelDocument.Int("BlockTag", text);
        // Where two things overlap, the first one here decides.
        if (Board.BigBombs.BigBombFootprints.Covers(row, column))
            return (CoveredCell, IsCovered: true);
        if (Board.Worms.WormFootprints.Covers(row, column))
            return (CellCode.StrongJelly, IsCovered: false);
        if (IsUnderLargeObject(row, column))
            return (CoveredCell, IsCovered: true);
        if (isUnderBird)
            return (Board.Birds.IsGlassDouble ? DoubleGlass : SingleGlass, IsCovered: true);
        var isUnderPaper = Board.HiddenObjects.WillLieOn(row, column);
        return (isUnderPaper ? CellCode.Plain : written, IsCovered: false);
    }

    private static bool IsUnderLargeObject(int row, int column)
    {
        Footprints[] things =
        [
            Board.BigWorms.BigWormFootprints,
            Board.Rings.RingFootprints,
            Board.BigBombRings.BigBombRingFootprints,
            Board.Cones.ConeFootprints,
            Board.Popsicles.PopsicleFootprints,
        ];
        return Array.Exists(things, cells => cells.Covers(row, column));
    }

    /// <summary>
    /// What has been counted so far: things from the first look at the rows on, cells once they are made.
    /// </summary>
    private LevelContents Contents => new(document, codeCounts, idCounts);

    private void CountCells()
    {
        Board.Grid.Complete();
        Board.Jelly.Begin();
        Board.Stones.Begin();
    }
}
