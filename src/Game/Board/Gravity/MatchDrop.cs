namespace Pelloria.Game;

/// <summary>Gives access to a yes or no that a thing keeps on its board.</summary>
public delegate ref bool BoardFlag(Board board);

/// <summary>Lets a thing enter from the top after so many matches of one move.</summary>
/// <param name="MatchesNeeded">Where the thing keeps how many matches it takes.</param>
/// <param name="DueFlag">Where it keeps whether there were so many in this move.</param>
public sealed record MatchDrop(BoardCounter MatchesNeeded, BoardFlag DueFlag)
{
    internal void SetMatchesNeeded(Board board, int matches) => MatchesNeeded(board) = matches;

    internal bool ComesAfter(Board board, int matches) => MatchesNeeded(board) == matches;

    internal void SetDue(Board board) => DueFlag(board) = true;

    internal bool IsDue(Board board) => DueFlag(board);
}
