namespace Pelloria.Game;

/// <summary>
/// Says where levels have the number that each thing of a <see cref="ThingForm"/> begins with, such as the moves of a
/// bomb. The numbers stand in the order of the cells.
/// </summary>
/// <param name="Element">The element of the level document.</param>
/// <param name="List">Where the board keeps the numbers until the things are made.</param>
public sealed record LevelCounts(string Element, BoardList List)
{
    /// <summary>Things beyond the end of the document's list get its last number, not the usual one.</summary>
    public bool RepeatsLast { get; init; }

    /// <summary>The things that the document leaves out choose for themselves.</summary>
    public bool MayBeFewer { get; init; }
}

/// <summary>Gives access to a list that a thing keeps on its board.</summary>
public delegate ref List<int> BoardList(Board board);
