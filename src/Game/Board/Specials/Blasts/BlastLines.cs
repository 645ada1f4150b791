namespace Pelloria.Game;

/// <summary>The lines of cells that a blast takes, seen from the cell where it begins.</summary>
internal enum BlastLines
{
    Column,
    Row,
    RowAndColumn,

    /// <summary>The column and its two neighbours.</summary>
    ThreeColumns,

    /// <summary>The row and its two neighbours.</summary>
    ThreeRows,

    /// <summary>Both that go through the cell.</summary>
    Diagonals,
}
