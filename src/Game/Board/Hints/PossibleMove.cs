namespace Pelloria.Game;

/// <summary>A move that the board offers to the player.</summary>
/// <param name="From">The piece on this cell is swapped, or tapped.</param>
/// <param name="To">The neighbour that it changes places with; none if it is a special that is tapped.</param>
/// <param name="MatchedCells">The cells that it then matches with, without the two above; none if the move sets off
/// specials instead.</param>
public sealed record PossibleMove(Cell From, Cell? To, List<Cell>? MatchedCells)
{
    /// <summary>The cells whose pieces take part, without the one that only makes way.</summary>
    internal IEnumerable<Cell> ActingCells
    {
        get
        {
            if (MatchedCells is { } others)
                return [From, .. others];
            return To is { } partner ? [From, partner] : [From];
        }
    }
}
