using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lets the objects of the board fall into the gaps below them, and new sweets come in from above.
/// <see cref="Board.LetPiecesFall"/> says when.
/// </summary>
public sealed partial class Gravity : PartOfBoard
{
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
