namespace Pelloria.Game;

/// <summary>The gaps that a scan has found so far, on its way up a column that falls.</summary>
internal sealed class ColumnGaps
{
    /// <summary>Those that can be reached from above, the lowest first.</summary>
    internal List<Cell> Reachable { get; } = [];

    /// <summary>Those below a cell that nothing passes.</summary>
    internal List<Cell> CutOff { get; } = [];

    internal bool AreReachable => Reachable.Count > 0;

    internal Cell Lowest => Reachable[0];

    /// <summary>The scan goes on to the next cell above.</summary>
    internal void Pass(Cell cell, Passage passage)
    {
        // What stood here has filled the lowest gap, and left a new one.
        if (passage == Passage.Falls)
            Reachable.RemoveAt(0);
        if (passage is Passage.Closed or Passage.GapWithFloor)
        {
            CutOff.AddRange(Reachable);
            Reachable.Clear();
        }

        if (passage is Passage.Falls or Passage.Gap or Passage.GapWithFloor)
            Reachable.Add(cell);
    }
}
