namespace Pelloria.Game;

/// <summary>
/// Remembers the cells over which blasts along rows and columns have gone. A stick between two of them breaks, one at
/// the rim of the blast does not (<see cref="StickHits"/>).
/// </summary>
public sealed class BlastTrail : BoardPart
{
    /// <summary>Empty until such a blast begins. Its cells stay until the next step, or until Clear.</summary>
    [PerStep]
    private List<Cell> passedCells = [];

    internal void StartAt(Cell cell) => passedCells.AddOnce(cell);

    /// <summary>
    /// A blast has reached the cell. One that takes a square leaves no trail by itself, and so hits the sticks at its
    /// rim, too.
    /// </summary>
    internal void ExtendTo(Cell cell)
    {
        var isAnyUnderWay = passedCells.Count > 0;
        if (isAnyUnderWay)
            passedCells.AddOnce(cell);
    }

    internal bool Contains(Cell cell) => passedCells.Contains(cell);

    /// <summary>The blast is over: what is hit next has nothing to do with it.</summary>
    internal void Clear() => passedCells.Clear();
}
