namespace Pelloria.Game;

/// <summary>
/// A first look at the rows that name what lies on each cell: which cells have a fixed colour, and how many things of
/// each kind there are. So the lists with a number for each thing can be read before there is a board.
/// </summary>
public partial class LevelReader
{
    // Cells are numbered row by row here, from 0.

    /// <summary>Cells whose colour the level fixes: a list for each colour, from 1 to 7.</summary>
    private readonly List<int>[] cellsByColour = MakeLists(ColourBag.ColourCount);

    /// <summary>Three groups of cells. Those of a group get the same colour, which chance decides.</summary>
    private readonly List<int>[] sameColourGroups = MakeLists(SameColourIds.Length);

    /// <summary>The ids that stand for these groups in the rows.</summary>
    private static readonly int[] SameColourIds = [LevelId.SameColour1, LevelId.SameColour2, LevelId.SameColour3];

    /// <summary>
    /// Cells for things that have a colour of their own. They are only put there when the first sweets lie, but the
    /// sweet has that colour already.
    /// </summary>
    private readonly List<(int Cell, int Colour)> coloursOfLaterThings = [];

    /// <summary>How often each id stands in the rows.</summary>
    private readonly Dictionary<int, int> idCounts = [];

    /// <summary>How many cells have each code. Empty until <see cref="BuildGrid"/> makes the cells.</summary>
    private readonly Dictionary<int, int> codeCounts = [];

    /// <summary>What has been counted so far.</summary>
    private LevelContents Contents => new(document, codeCounts, idCounts);

    private static List<int>[] MakeLists(int count) => [.. Enumerable.Range(0, count).Select(_ => new List<int>())];

    private void ScanPieceRows()
    {
        idCounts.Clear();
        codeCounts.Clear();
        coloursOfLaterThings.Clear();
        for (var row = 0; row < pieceRows.Count; row++)
        {
            var ids = LevelDocument.Ints("CandyTag", pieceRows[row].Value);
            for (var column = 0; column < ids.Count; column++)
            {
                var id = ids[column];
                idCounts[id] = idCounts.GetValueOrDefault(id) + 1;
                NoteFixedColour(row * Board.Grid.ColumnCount + column, id);
            }
        }
    }

    private void NoteFixedColour(int cell, int id)
    {
        var group = Array.IndexOf(SameColourIds, id);
        if (group >= 0)
            sameColourGroups[group].Add(cell);

        if (ThingForm.Of(id) is not { } form)
            return;
        if (form.CellColour == CellColour.BeforeFirstSweets)
            cellsByColour[form.ColourOf(id) - 1].Add(cell);
        else if (form.CellColour == CellColour.AfterFirstSweets)
            coloursOfLaterThings.Add((cell, form.ColourOf(id)));
    }

    private void CountCode(int code) => codeCounts[code] = codeCounts.GetValueOrDefault(code) + 1;

    /// <summary>
    /// Reads the numbers that some things carry, such as the moves of a bomb: one for each thing that was found above.
    /// </summary>
    private void ReadObjectCounts()
    {
        foreach (var form in ThingForm.All)
        {
            if (form.Counts is not { } counts)
                continue;
            var placed = Contents.CountThings(form.Id);
            var numbers = counts.MayBeFewer
                ? document.Powers(counts.Element, placed)
                : document.Counts(counts.Element, placed, counts.RepeatsLast);
            var list = counts.ListOn(Board);
            list.Clear();
            list.AddRange(numbers);
        }
    }
}
