using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Reads the boxes of a level, and puts them on the board once its cells are laid out.</summary>
public sealed partial class Rings
{
    /// <summary>What the slots of all cakes or all bombs of a level ask for.</summary>
    /// <param name="Colours">A list for each cake or bomb, with a colour for each of its slots.</param>
    /// <param name="Counts">How many sweets the slots take, in the same order.</param>
    internal sealed record SlotsOfLevel(List<List<int>> Colours, List<List<int>> Counts)
    {
        /// <param name="prefix">Levels begin the names of both lists with this.</param>
        internal static SlotsOfLevel Read(LevelDocument document, string prefix) =>
            new(document.IntGroups(prefix + "Id"), document.IntGroups(prefix + "Count"));

        /// <returns>Null if the level lacks some of them.</returns>
        internal List<WantedSweets>? Of(int ring)
        {
            if (ring >= Colours.Count || ring >= Counts.Count || Counts[ring].Count < Colours[ring].Count)
                return null;
            return [.. Colours[ring].Zip(Counts[ring], (colour, count) => new WantedSweets(colour, count))];
        }
    }

    private SlotsOfLevel slotsOfLevel = new([], []);

    /// <summary>The cells that boxes will cover, for the reader of the level, which lays no sweets there.</summary>
    internal Footprints RingFootprints { get; private set; } = new();

    /// <summary>
    /// A size below 100 is a number of rows, to which the width gives the columns. 101 stands for two by two cells, 102
    /// for three by three.
    /// </summary>
    internal void ReadPlaces(LevelDocument document)
    {
        slotsOfLevel = SlotsOfLevel.Read(document, "RingColour");
        AddNew(ColoursInRings, slotsOfLevel.Colours);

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

    internal void PlaceAll() => PlaceAll("RingBlockX", RingFootprints, slotsOfLevel, Place);

    /// <summary>Places all cakes or all bombs of a level.</summary>
    /// <param name="name">The element of the level that is named when something is wrong with them.</param>
    internal void PlaceAll(
        string name,
        Footprints places,
        SlotsOfLevel slotsOfLevel,
        Action<List<Cell>, List<WantedSweets>> place
    )
    {
        for (var ring = 0; ring < places.Count; ring++)
        {
            var cells = Footprints.CellsOf(places, ring);
            if (!HasRingSize(cells))
                throw new LevelException(name, "a ring is 2 x 2 or 3 x 3 cells large");
            var slots = slotsOfLevel.Of(ring) ?? throw new LevelException(name, "a ring lacks colours or counts");
            place(cells, slots);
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
