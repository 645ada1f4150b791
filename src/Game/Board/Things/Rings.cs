using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Cakes in boxes. Levels call a box a ring, and so does the code, for bombs with slots are rings, too. A box covers
/// two by two or three by three cells. It opens when each slot on it has got the sweets that it asks for, which players
/// clear anywhere on the board. The cake then flies to its goal (<see cref="RingCakeFlight"/>), and the cells are free.
/// <see cref="Ring"/> keeps count of the slots of one box, Rings.Slots.cs lets the sweets fly into them.
/// </summary>
public sealed partial class Rings : ThingOnBoard
{
    internal static ThingRules Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.Ring, "objRinggg", board => board.Rings.fullBoxes)
            {
                IconIn = level => level.Lists("RingSizeRow", LargeSize) ? "objRinggg2" : null,
            },
        ],
    };

    /// <summary>
    /// The figure of a ring below the tile of its first cell, and its part that shows the cake or the bomb.
    /// </summary>
    internal const string Look = "ring",
        Cake = "cake";

    /// <summary>Tags of that part, which tell small cakes and bombs from large ones.</summary>
    internal const string SmallCake = "22",
        LargeCake = "33";

    /// <summary>How levels write the size of a box with three by three cells.</summary>
    private const int LargeSize = 102;

    /// <summary>
    /// The cells of each box that has not been opened yet, the upper left one first. No sweets lie there.
    /// </summary>
    public readonly List<List<Cell>> RingCells = [];

    /// <summary>All boxes of the level, also those that have been opened.</summary>
    public readonly List<Ring> AllRings = [];

    /// <summary>Each colour that a slot asks for, once.</summary>
    internal readonly List<int> ColoursInRings = [];

    private readonly OrderTally fullBoxes = new();

    /// <summary>The first slot of a box is a balloon, the others are sweets.</summary>
    internal void Place(List<Cell> cells, List<WantedSweets> slots)
    {
        RingCells.Add([.. cells]);
        AllRings.Add(Make("ring", cells, slots, slot => slot == 0 ? "balloon_" : PieceNames.NamePrefix));
        if (cells[0].Tile.Find(Look + "/" + Cake) is { Tag: LargeCake } cake)
            SetPicture(cake, "cake-2");
    }

    internal bool AreOn(Cell cell) => Holds(RingCells, cell);

    /// <summary>
    /// A sweet has been cleared, which may count for more than one. Each unit goes to the ring that needs the fewest of
    /// the colour.
    /// </summary>
    /// <param name="rings">Cakes, or bombs.</param>
    internal void Feed(SceneObject piece, List<Ring> rings)
    {
        if (rings.Count == 0)
            return;
        var colour = piece.Colour();
        for (var units = Sweets.UnitsOf(piece); units > 0; units--)
        {
            var next = rings.Where(ring => ring.CountNeeded(colour) > 0).MinBy(ring => ring.CountNeeded(colour));
            next?.FillSlot(colour, units: 1, piece);
        }
    }

    /// <summary>The last slot of a box is full.</summary>
    internal void CountFull() => fullBoxes.Count++;

    /// <summary>Full boxes open, one after the other, and free their cells.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var ring in AllRings)
        {
            // A box that has been opened has no cells any more.
            var cells = RingCells.Find(cells => cells[0] == ring.FirstCell);
            if (cells is null || !ring.IsCompleted)
                continue;

            FreeCells(cells, CellCode.Plain);
            var look = ring.FirstCell.Tile.Find(Look);
            if (look != null && look.Find(Cake) is { } cake)
                yield return StartRoutine(Board.RingCakeFlight.Unpack(look, cake));
            RingCells.Remove(cells);
            NoteCleared();
        }
    }
}
