using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Makes the cells of the board, each with its first sweet. The level has a code for each cell, see
/// <see cref="CellCode"/>.
/// </summary>
public partial class LevelReader
{
    /// <summary>
    /// The codes of cells on which a bird waits behind glass of two layers, or of one. Where no bird is, the same codes
    /// mean stones and stacks of layers.
    /// </summary>
    public const int DoubleGlass = CellCode.TwoVacantStones,
        SingleGlass = CellCode.LastVacantLayerStack;

    /// <summary>The code of cells under any other large thing.</summary>
    private const int UnderLargeThing = CellCode.LastVacantStone;

    /// <summary>
    /// What lies on several cells, and which code these get in place of the one that the level writes.
    /// </summary>
    /// <param name="HidesCells">No sweets lie there, and the cells show nothing themselves.</param>
    private sealed record CoveredCells(Footprints Places, int Code, bool HidesCells = true);

    /// <summary>Where two of them overlap, the first one in this list decides.</summary>
    private static CoveredCells[] FindLargeThings() =>
    [
        new(Board.BigBombPlaces.BigBombFootprints, UnderLargeThing),
        new(Board.Worms.WormFootprints, CellCode.StrongJelly, HidesCells: false),
        new(Board.BigWormPlaces.BigWormFootprints, UnderLargeThing),
        new(Board.Rings.RingFootprints, UnderLargeThing),
        new(Board.BigBombRings.BigBombRingFootprints, UnderLargeThing),
        new(Board.Cones.ConeFootprints, UnderLargeThing),
        new(Board.Popsicles.PopsicleFootprints, UnderLargeThing),
        new(Board.BirdPlaces.BirdFootprints, Board.BirdPlaces.IsGlassDouble ? DoubleGlass : SingleGlass),
    ];

    private void BuildGrid()
    {
        var largeThings = FindLargeThings();
        Board.CellMaker.StartFirstRow(Board.Grid.ColumnCount, Board.Grid.RowCount);
        for (var row = 0; row < cellRows.Count; row++)
        {
            var writtenCodes = cellRows[row].Value.Split(',');
            if (writtenCodes.Length != Board.Grid.ColumnCount)
                throw new LevelException(
                    "BlockTag",
                    $"row {row} has {writtenCodes.Length} cells, the first row {Board.Grid.ColumnCount}"
                );
            Board.Grid.AddRow([.. writtenCodes.Select((code, column) => MakeCell(row, column, code, largeThings))]);
            Board.CellMaker.StartNextRow();
        }
    }

    private Cell MakeCell(int row, int column, string writtenCode, CoveredCells[] largeThings)
    {
        var isUnderBird = Board.BirdPlaces.BirdFootprints.Covers(row, column);
        // Behind a bird, levels may write anything.
        var ownCode = isUnderBird ? CellCode.Hole : LevelDocument.Int("BlockTag", writtenCode);
        var thing = Array.Find(largeThings, thing => thing.Places.Covers(row, column));
        var code = thing?.Code ?? CodeOfOpenCell(row, column, ownCode);
        // No goal may count the glass of birds.
        if (!isUnderBird)
            CountCode(code);

        var isHidden = thing is { HidesCells: true };
        var piece = MakeFirstSweet(row, column, code, isHidden);
        return Board.CellMaker.PlaceCell(row, column, code, piece, isHidden);
    }

    /// <summary>The code of a cell that no large thing covers.</summary>
    private static int CodeOfOpenCell(int row, int column, int written)
    {
        var isUnderPicture = Board.HiddenObjects.WillLieOn(row, column);
        if (isUnderPicture)
            return CellCode.Plain;
        if (CellCode.CanBeWritten(written))
            return written;
        var fault = FormattableString.Invariant($"no cell has the code {written}, so {row},{column} is a hole");
        Log.Error($"{Screen.LevelName}: {fault}");
        return CellCode.Hole;
    }

    /// <summary>Makes the sweet that lies on a cell. If none does, it waits among the spare ones.</summary>
    private SceneObject? MakeFirstSweet(int row, int column, int code, bool isHidden)
    {
        const int stackOfSixLayers = CellCode.LastVacantLayerStack;
        var colour = FirstColours[row * Board.Grid.ColumnCount + column];
        var hasSweet = !isHidden && CellLook.HasSweet(code);
        // This stack brings a spare sweet besides its own. Without that, other sweets would fall in recorded games.
        if (!hasSweet || code == stackOfSixLayers)
            AddSpare(colour);
        return hasSweet ? Board.CellMaker.MakeSweetForCell(colour, CellCode.IsWired(code)) : null;
    }

    /// <summary>All cells are there: from now on the board knows how much jelly and how many stones it has.</summary>
    private void NoteTotals()
    {
        Board.Grid.Complete();
        Board.Jelly.Begin();
        Board.Stones.Begin();
    }
}
