namespace Pelloria.Game;

/// <summary>A move that the board offers to the player.</summary>
/// <param name="From">The piece on this cell is swapped, or tapped.</param>
/// <param name="To">The neighbour that it changes places with; none if it is a special that is tapped.</param>
/// <param name="MatchedCells">The cells that it then matches with; none if the move sets off specials instead.</param>
public sealed record PossibleMove(Cell From, Cell? To, List<Cell>? MatchedCells);

/// <summary>The lines of three that the piece on a cell can complete.</summary>
/// <param name="Lines">Places in <see cref="MovePattern.Lines"/>.</param>
public sealed record CompletableLines(Cell Cell, List<int> Lines);
