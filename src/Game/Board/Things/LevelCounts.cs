namespace Pelloria.Game;

/// <summary>
/// Says where levels have the number that each thing of a <see cref="ThingForm"/> begins with, such as the moves of a
/// bomb. The numbers stand in the order of the cells.
/// </summary>
/// <param name="Element">The element of the level document.</param>
/// <param name="ListOn">The list in which a board keeps the numbers until the things are made.</param>
public sealed record LevelCounts(string Element, Func<Board, List<int>> ListOn)
{
    /// <summary>Things beyond the end of the document's list get its last number, not the usual one.</summary>
    public bool RepeatsLast { get; init; }

    /// <summary>The things that the document leaves out choose for themselves.</summary>
    public bool MayBeFewer { get; init; }
}
