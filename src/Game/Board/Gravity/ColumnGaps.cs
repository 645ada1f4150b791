namespace Pelloria.Game;

/// <summary>The gaps that a scan has found so far, on its way up a column that falls.</summary>
internal sealed class ColumnGaps
{
    /// <summary>Those that can be reached from above, the lowest first.</summary>
    internal List<Cell> Reachable { get; } = [];

    /// <summary>Those below a cell that nothing passes.</summary>
    internal List<Cell> CutOff { get; } = [];

    internal bool HasReachable => Reachable.Count > 0;

    /// <summary>Only while any <see cref="HasReachable"/>.</summary>
    internal Cell Lowest => Reachable[0];

    /// <summary>The scan goes on to the next cell above.</summary>
    internal void Pass(Cell cell, Passage passage)
    {
        switch (passage)
        {
            case Passage.Falls:
                // What stood here has filled the lowest gap, and left a new one.
                Reachable.RemoveAt(0);
                Reachable.Add(cell);
                break;
            case Passage.Gap:
                Reachable.Add(cell);
                break;
            case Passage.GapWithFloor:
                CutOffAll();
                Reachable.Add(cell);
                break;
            case Passage.Closed:
                CutOffAll();
                break;
        }
    }

    private void CutOffAll()
    {
        CutOff.AddRange(Reachable);
        Reachable.Clear();
    }
}
