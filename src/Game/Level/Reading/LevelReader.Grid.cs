using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Makes the cells from the rows of codes, each with its first sweet, and counts what they hold.</summary>
public partial class LevelReader
{
    /// <summary>What lies under birds: two layers of stone, or the glass of one layer.</summary>
    public const int DoubleGlass = 29, SingleGlass = 35;

    private const int CoveredCell = 32;

    /// <summary>How often each code stands in the rows.</summary>
    private readonly Dictionary<int, int> codeCounts = [];

    private void BuildGrid()
    {
        codeCounts.Clear();
        for (var row = 0; row < cellRows.Count; row++)
        {
            var texts = cellRows[row].Value.Split(',');
            if (texts.Length != Board.Grid.ColumnCount)
                throw new LevelException("BlockTag", $"row {row} has {texts.Length} cells, the first row {Board.Grid.ColumnCount}");
            List<Cell> cells = [];
            for (var column = 0; column < texts.Length; column++) cells.Add(MakeCell(row, column, texts[column]));
            Board.Grid.AddRow(cells);
            Board.CellMaker.StartNextRow();
        }
    }

    private Cell MakeCell(int row, int column, string text)
    {
        var isUnderBird = Board.Birds.BirdFootprints.Covers(row, column);
        var code = isUnderBird ? Board.Birds.IsGlassDouble ? DoubleGlass : SingleGlass : LevelDocument.Int("BlockTag", text);
        if (!isUnderBird && Board.HiddenObjects.PictureCells.Contains((row, column))) code = CellCode.Plain;
        var isCovered = true;
        if (Board.BigBombs.BigBombFootprints.Covers(row, column)) code = CoveredCell;
        else if (Board.Worms.WormFootprints.Covers(row, column)) (code, isCovered) = (CellCode.StrongJelly, false);
        else if (IsUnderLargeObject(row, column)) code = CoveredCell;
        else isCovered = isUnderBird;

        if (!CellCode.CanBeWritten(code))
        {
            Log.Error(string.Create(CultureInfo.InvariantCulture, $"{Screen.LevelName}: no cell has the code {code}, so {row},{column} is a hole"));
            code = CellCode.Hole;
        }

        // The glass of a bird is none of the things that an order may ask for.
        if (!isUnderBird) codeCounts[code] = codeCounts.GetValueOrDefault(code) + 1;
        var colour = FirstColours[row * Board.Grid.ColumnCount + column];
        var hasSweet = !isCovered && CellLook.HasSweet(code);
        if (!hasSweet || code == CellCode.LastVacantLayerStack) AddSpare(colour);
        var piece = hasSweet ? Board.CellMaker.MakeSweetForCell(colour, Vector3.One, CellCode.IsWired(code)) : null;
        return Board.CellMaker.PlaceCell(row, column, code, piece, isCovered);
    }

    private bool IsUnderLargeObject(int row, int column) =>
        Array.Exists([Board.BigWorms.BigWormFootprints, Board.Rings.RingFootprints, Board.BigBombRings.BigBombRingFootprints, Board.Cones.ConeFootprints, Board.Popsicles.PopsicleFootprints], cells => cells.Covers(row, column));

    private LevelContents Contents => new(document, codeCounts, idCounts);

    private void CountCells()
    {
        var board = Board;
        board.Grid.Complete();
        board.Jelly.Begin();
        board.Stones.Begin();
    }
}
