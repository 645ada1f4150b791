using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Reads the boxes of a level, and puts them on the board once its cells are laid out.</summary>
public sealed partial class Rings
{
    /// <summary>For each box, the colours that its slots ask for, and how many sweets each slot takes.</summary>
    private List<List<int>> ringColours = [],
        ringCounts = [];

    /// <summary>The cells that boxes will cover, for the reader of the level, which lays no sweets there.</summary>
    internal Footprints RingFootprints { get; private set; } = new();

    /// <summary>
    /// A size below 100 is a number of rows, to which the width gives the columns. 101 stands for two by two cells, 102
    /// for three by three.
    /// </summary>
    internal void ReadPlaces(LevelDocument document)
    {
        ringColours = document.IntGroups("RingColourId");
        ringCounts = document.IntGroups("RingColourCount");
        AddNew(ColoursInRings, ringColours);

        var sizes = document.Ints("RingSizeRow", []);
        RingFootprints = Footprints.FindSized(
            "RingBlockX",
            rows: document.Ints("RingBlockX", []),
            columns: document.Ints("RingBlockY", []),
            ref sizes,
            widths: document.Ints("RingSizeCol", []),
            CellShapes.Square
        );
    }

    internal void PlaceAll() => PlaceAll("RingBlockX", RingFootprints, ringColours, ringCounts, Place);

    /// <summary>Places all cakes or all bombs of a level.</summary>
    /// <param name="name">The element of the level that is named when something is wrong with them.</param>
    internal void PlaceAll(
        string name,
        Footprints places,
        List<List<int>> colours,
        List<List<int>> counts,
        Action<List<Cell>, List<WantedSweets>> place
    )
    {
        for (var ring = 0; ring < places.Count; ring++)
        {
            var cells = Footprints.CellsOf(places, ring);
            if (!HasRingSize(cells))
                throw new LevelException(name, "a ring is 2 x 2 or 3 x 3 cells large");
            if (ring >= colours.Count || ring >= counts.Count || counts[ring].Count < colours[ring].Count)
                throw new LevelException(name, "a ring lacks colours or counts");
            var slots = colours[ring].Zip(counts[ring], (colour, count) => new WantedSweets(colour, count));
            place(cells, [.. slots]);
        }
    }

    /// <summary>Rings at the last row or column may be cut off there.</summary>
    private bool HasRingSize(List<Cell> cells)
    {
        var (rows, columns) = SidesOf(cells);
        if (Math.Max(rows, columns) > 3)
            return false;
        var last = cells[^1];
        var isCut = last.Row == Grid.RowCount - 1 || last.Column == Grid.ColumnCount - 1;
        return isCut || (rows == columns && rows >= 2);
    }

    /// <summary>Adds the colours that the list doesn't have yet.</summary>
    internal static void AddNew(List<int> colours, List<List<int>> groups)
    {
        foreach (var colour in groups.SelectMany(group => group))
            if (!colours.Contains(colour))
                colours.Add(colour);
    }
}
