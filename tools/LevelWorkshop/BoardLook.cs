using System.Xml.Linq;
using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// What a player sees of a board at first glance. Neighbours on the road should not look alike, and this tells how much
/// two boards differ.
/// </summary>
public sealed class BoardLook
{
    /// <summary>Rows and columns of the largest board. Smaller ones lie in the middle.</summary>
    private const int Side = 9;

    /// <summary>Objects of several cells, each with one width in columns that is used for all its shapes.</summary>
    private static readonly (string Name, int Width)[] LargeObjects =
    [
        (LargeObjectName.Bird, 3),
        (LargeObjectName.BigWorm, 2),
        (LargeObjectName.JamPlate, 2),
        (LargeObjectName.CakeBox, 2),
        (LargeObjectName.SlottedBomb, 2),
        (LargeObjectName.Popsicle, 2),
        (LargeObjectName.BigBomb, 2),
        (LargeObjectName.Cone, 3),
        (LargeObjectName.HiddenObject, 2),
        (LargeObjectName.Bear, 3),
        (LargeObjectName.HealingWorm, 3),
        (LargeObjectName.Honeycomb, 3),
    ];

    /// <summary>
    /// A number for what players see on each cell; 0 for a gap. It only tells which cells look alike: those with the
    /// same number.
    /// </summary>
    private readonly int[,] cells = new int[Side, Side];

    /// <summary>Where the board itself begins and ends among the columns of the largest one.</summary>
    private readonly int firstColumn,
        lastColumn;

    /// <param name="document">The text of a level's file.</param>
    public BoardLook(string document)
    {
        var level = new LevelDocument(XDocument.Parse(document));
        var grid = new LevelGrid(level);
        firstColumn = (Side - grid.Columns) / 2;
        lastColumn = firstColumn + grid.Columns - 1;
        NoteCells(grid);
        NoteLargeObjects(level, grid);
        Kind = DraftDocument.FindPlaceKind(document);
        Moves = MoveEstimate.Of(Kind, level, grid);
        Goals = level.GetText("Objectives") + " " + level.FindElement("Orders")?.GetText("No");
        Wall = FindMostUsedCover(grid);
    }

    /// <summary>The <see cref="PlaceKind"/> of a board from the workshop; "" for boards made by hand.</summary>
    public string Kind { get; }

    /// <summary>A guess at the moves that the level takes.</summary>
    public double Moves { get; }

    /// <summary>What is asked for, without the numbers. Levels with the same goals have the same text.</summary>
    public string Goals { get; }

    /// <summary>The code of the cover that most cells have; 0 without any.</summary>
    public int Wall { get; }

    // ---- Looking at the document ----

    private void NoteCells(LevelGrid grid)
    {
        // Larger than any code of a cell, so that no two pairs of a thing and a code get the same number.
        const int thingFactor = 1000;
        for (var row = 0; row < grid.Rows; row++)
            for (var column = 0; column < grid.Codes[row].Length; column++)
            {
                var code = grid.Codes[row][column];
                var thing = ThingFamily.FirstIdOf(grid.ThingAt(row, column));
                if (!CellCode.IsHole(code))
                    Note(grid, row, column, code + thingFactor * thing);
            }
    }

    private void NoteLargeObjects(LevelDocument level, LevelGrid grid)
    {
        // Of higher ones only the first two rows are noted.
        const int rows = 2;
        foreach (var (i, (name, width)) in LargeObjects.Index())
        {
            // The numbers that NoteCells gives are above 0.
            var look = -1 - i;
            // X is the row, and Y the column.
            foreach (var (top, left) in level.GetInts(name + "X", []).Zip(level.GetInts(name + "Y", [])))
                for (var row = top; row < top + rows; row++)
                    for (var column = left; column < left + width; column++)
                        Note(grid, row, column, look);
        }
    }

    /// <summary>Does nothing beyond the edge of the board, over which large objects may reach.</summary>
    private void Note(LevelGrid grid, int row, int column, int look)
    {
        row += (Side - grid.Rows) / 2;
        column += firstColumn;
        if (row is >= 0 and < Side && column is >= 0 and < Side)
            cells[row, column] = look;
    }

    private static int FindMostUsedCover(LevelGrid grid) =>
        grid.Codes.SelectMany(row => row)
            .Where(code => !CellCode.IsHole(code) && !CellCode.IsPlayable(code))
            .GroupBy(code => code)
            .OrderByDescending(cover => cover.Count())
            .FirstOrDefault()
            ?.Key
        ?? 0;

    // ---- Comparing ----

    /// <summary>
    /// The share of cells that look otherwise: 0 for the same board, 1 for one that has nothing in common with it. A
    /// mirrored board is the same.
    /// </summary>
    public double DistanceTo(BoardLook other) =>
        Math.Min(DistanceTo(other, isMirrored: false), DistanceTo(other, isMirrored: true));

    private double DistanceTo(BoardLook other, bool isMirrored)
    {
        var (different, used) = (0, 0);
        for (var row = 0; row < Side; row++)
            for (var column = 0; column < Side; column++)
            {
                var look = isMirrored ? MirroredLook(row, column) : cells[row, column];
                var otherLook = other.cells[row, column];
                if (look != otherLook)
                    different++;
                if (look != 0 || otherLook != 0)
                    used++;
            }

        return (double)different / used;
    }

    /// <summary>Boards of eight columns lie left of the middle, and are mirrored there.</summary>
    private int MirroredLook(int row, int column)
    {
        var opposite = firstColumn + lastColumn - column;
        return opposite is >= 0 and < Side ? cells[row, opposite] : 0;
    }
}
