namespace Pelloria.Game;

/// <summary>Counts the moves of a level: those that are left, and all that the player has had.</summary>
public sealed class LevelMoves
{
    /// <summary>
    /// Stands for "no count of moves": in a level against the clock, and until the first level is read.
    /// </summary>
    private const int None = -1;

    /// <summary>A move under way is still among them: it is only taken when the board has settled.</summary>
    public int Left { get; private set; } = None;

    /// <summary>
    /// All moves that the player has had in this level, used or not, except those won at the wheel. Reports tell it.
    /// </summary>
    public int Total { get; private set; } = None;

    internal bool AreCounted => Total >= 0;

    /// <summary>A level begins with so many moves.</summary>
    public void Start(int moves) => Left = Total = moves;

    /// <summary>A level against the clock begins: the moves of the level before must not end this one.</summary>
    public void StartWithoutLimit() => Left = Total = None;

    public void UseMove() => Left--;

    /// <summary>The player has won or bought moves.</summary>
    internal void Add(int moves)
    {
        Left += moves;
        Total += moves;
    }

    /// <summary>Reports leave out the moves that the player has won at the wheel, after the level was lost.</summary>
    internal void ExcludeFromTotal(int moves) => Total -= moves;

    /// <summary>
    /// The closing sequence of a won level takes away the moves for which there is no sweet to turn into a special.
    /// </summary>
    public void SetLeft(int moves) => Left = moves;
}
