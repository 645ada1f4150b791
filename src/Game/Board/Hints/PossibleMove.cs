namespace Pelloria.Game;

/// <summary>A possible move.</summary>
public sealed class PossibleMove(Cell from, Cell? to, List<Cell>? matchedCells)
{
    /// <summary>Its object moves; of two specials the first.</summary>
    public Cell From = from;

    /// <summary>None for a special that is tapped.</summary>
    public Cell? To = to;

    /// <summary>What it then matches with; none when two specials are swapped.</summary>
    public List<Cell>? MatchedCells = matchedCells;
}

/// <summary>The lines (places in <see cref="MovePattern.Lines"/>) that a cell's object can complete.</summary>
public sealed class CompletableLines(Cell cell, List<int> lines)
{
    public Cell Cell = cell;
    public List<int> Lines = lines;
}
