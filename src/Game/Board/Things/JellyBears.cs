using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Bears that lie under jelly, and are free once all of it is cleared. Rockets and the boss know of them, but no level
/// of today has any: their bears lie under paper, see <see cref="Bears"/>.
/// </summary>
public sealed class JellyBears : ThingOnBoard
{
    /// <summary>All cells of each bear.</summary>
    public readonly List<List<Cell>> BearCells = [];

    /// <summary>Those cells of each bear that still have jelly, in the same order.</summary>
    public readonly List<List<Cell>> BearCellsToHit = [];

    internal bool HaveJellyOn(Cell cell) => Holds(BearCellsToHit, cell);

    /// <summary>A cell has lost its jelly.</summary>
    internal void NoteJellyGone(Cell cell)
    {
        foreach (var bear in BearCellsToHit)
            bear.Remove(cell);
    }

    /// <summary>Jelly has come back onto a cell: if it is one of a bear, rockets may strike there again.</summary>
    internal void NoteJellyBack(Cell cell)
    {
        for (var bear = 0; bear < BearCells.Count && bear < BearCellsToHit.Count; bear++)
            if (BearCells[bear].Contains(cell))
                BearCellsToHit[bear].AddOnce(cell);
    }
}
