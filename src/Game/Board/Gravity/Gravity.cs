using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lets the objects of the board fall into the gaps below them, and new sweets come in from above.
/// <see cref="Board.LetPiecesFall"/> says when.
/// </summary>
public sealed partial class Gravity : PartOfBoard
{
    /// <summary>Columns that had gaps when a fall of this cascade step began.</summary>
    [PerStep]
    private List<int> columnsWithGaps = [];

    internal bool HadGaps(int column) => columnsWithGaps.Contains(column);

    /// <returns>Whether anything will fall or come in.</returns>
    internal bool NoteColumnsToFall()
    {
        var columns = Board.Unsettled.FallingColumns.Where(HasGaps).ToList();
        columnsWithGaps.AddRange(columns);
        return columns.Count > 0;
    }

    /// <summary>
    /// All columns, not only those that were touched. Chains go first: what lies below an exit is theirs.
    /// </summary>
    internal void LetEverythingFall()
    {
        List<TeleportChain> chains = [.. Board.Teleports.Chains];
        ShuffleList(chains);
        foreach (var chain in chains)
            LetChainFall(chain);
        List<int> columns = [.. Enumerable.Range(0, Grid.ColumnCount)];
        ShuffleList(columns);
        foreach (var column in columns)
            LetColumnFall(column);
    }
}
