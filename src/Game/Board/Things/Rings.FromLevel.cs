using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Reads the boxes of a level, and puts them on the board once its cells are laid out.</summary>
public sealed partial class Rings
{
    /// <summary>What the level says of each box: its upper left cell.</summary>
    private List<int> ringRows = [],
        ringColumns = [];

    /// <summary>
    /// Its rows and columns. From 101 on, the size is a shape instead, and the width says nothing: 101 is two cells
    /// wide, 102 three.
    /// </summary>
    private List<int> ringSizes = [],
        ringWidths = [];

    /// <summary>The colour of each of its slots, and how many sweets the slot takes.</summary>
    private List<List<int>> ringColours = [],
        ringCounts = [];

    /// <summary>The cells that boxes will cover, for the reader of the level, which lays no sweets there.</summary>
    internal Footprints RingFootprints { get; private set; } = new();

    internal void ReadPlaces(LevelDocument document)
    {
        ringRows = document.Ints("RingBlockX", ringRows);
        ringColumns = document.Ints("RingBlockY", ringColumns);
        ringSizes = document.Ints("RingSizeRow", ringSizes);
        ringWidths = document.Ints("RingSizeCol", ringWidths);
        ringColours = document.IntGroups("RingColourId");
        AddNew(ColoursInRings, ringColours);
        ringCounts = document.IntGroups("RingColourCount");
    }

    internal void FindCells() =>
        RingFootprints = Footprints.FindSized(
            "RingBlockX",
            ringRows,
            ringColumns,
            ref ringSizes,
            ringWidths,
            CellShapes.Square
        );

    internal void PlaceAll() => PlaceAll("RingBlockX", RingFootprints, ringColours, ringCounts, Place);

    /// <summary>Places all cakes or all bombs of a level.</summary>
    /// <param name="name">The element of the level that is named when something is wrong with them.</param>
    internal void PlaceAll(
        string name,
        Footprints places,
        List<List<int>> colours,
        List<List<int>> counts,
        Action<List<Cell>, List<int>, List<int>> place
    )
    {
        for (var i = 0; i < places.Count; i++)
        {
            var cells = Footprints.CellsOf(places, i);
            if (!HasRingSize(cells))
                throw new LevelException(name, "a ring is 2 x 2 or 3 x 3 cells large");
            if (i >= colours.Count || i >= counts.Count || counts[i].Count < colours[i].Count)
                throw new LevelException(name, "a ring lacks colours or counts");
            place(cells, colours[i], counts[i]);
        }
    }

    /// <summary>Rings at the last row or column may be cut off there.</summary>
    private bool HasRingSize(List<Cell> cells)
    {
        var (sides, last) = (SidesOf(cells), cells[^1]);
        if (sides.Max() > 3)
            return false;
        var isCut = last.Row == Grid.RowCount - 1 || last.Column == Grid.ColumnCount - 1;
        return isCut || (sides[0] == sides[1] && sides[0] >= 2);
    }

    /// <summary>Adds the colours that the list doesn't have yet.</summary>
    internal static void AddNew(List<int> colours, List<List<int>> groups)
    {
        foreach (var colour in groups.SelectMany(group => group))
            if (!colours.Contains(colour))
                colours.Add(colour);
    }
}
