namespace Pelloria.Game;

/// <summary>What a cell does when its column falls, seen by a scan from the lowest cell up.</summary>
internal enum Passage
{
    /// <summary>The cell's object goes to the lowest gap.</summary>
    Falls,

    /// <summary>Nothing moves here, but things fall past it, as past a hole in the board.</summary>
    Open,

    /// <summary>Nothing gets below it.</summary>
    Closed,

    /// <summary>The cell is empty and can be filled.</summary>
    Gap,

    /// <summary>A gap that can be filled, with a floor that nothing passes.</summary>
    GapWithFloor,
}
