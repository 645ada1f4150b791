namespace Pelloria.Game;

/// <summary>
/// A first look at the piece rows: which cells have a fixed colour, and how many objects of each kind there are. The lists
/// of their counts are then made as long as that.
/// </summary>
public partial class LevelReader
{
    /// <summary>Cells whose colour is known before the first sweets are chosen, and that colour.</summary>
    private readonly List<(int Cell, int Colour)> laterColours = [];

    /// <summary>How many objects of each id the piece rows hold.</summary>
    private readonly Dictionary<int, int> idCounts = [];

    private List<int>[] CellsOfColours => [colour1Cells, colour2Cells, colour3Cells, colour4Cells, colour5Cells, colour6Cells, colour7Cells];

    private void ScanPieceRows()
    {
        var colourCells = CellsOfColours;
        idCounts.Clear();
        laterColours.Clear();
        for (var row = 0; row < pieceRows.Count; row++)
        {
            var ids = LevelDocument.Ints("CandyTag", pieceRows[row].Value);
            for (var column = 0; column < ids.Count; column++)
            {
                var (id, cell) = (ids[column], row * Board.Grid.ColumnCount + column);
                idCounts[id] = idCounts.GetValueOrDefault(id) + 1;
                if (id == LevelId.SameColour1) sameColour1Cells.Add(cell);
                else if (id == LevelId.SameColour2) sameColour2Cells.Add(cell);
                else if (id == LevelId.SameColour3) sameColour3Cells.Add(cell);
                if (Form.Of(id) is not { } form) continue;
                if (form.CellColour == CellColour.First) colourCells[form.ColourOf(id) - 1].Add(cell);
                else if (form.CellColour == CellColour.Later) laterColours.Add((cell, form.ColourOf(id)));
            }
        }
    }

    private void ReadObjectCounts()
    {
        var board = Board;
        foreach (var form in Form.All)
        {
            if (form.Counts is not { } counts) continue;
            var placed = Contents.CountThings(form.Id);
            counts.List(board) = counts.MayBeFewer ? document.Powers(counts.Element, placed) : document.Counts(counts.Element, placed, counts.RepeatsLast);
        }
    }
}
