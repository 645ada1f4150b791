namespace Pelloria.Game;

/// <summary>
/// A rule of the level for one thing that enters from the top: how many come in all, after how many moves, and in which
/// columns.
/// </summary>
/// <param name="id">What comes, see <see cref="FromTopId"/>.</param>
public sealed class FromTopRule(int id)
{
    /// <summary>How levels write that a thing may enter in any column.</summary>
    internal const string AnyColumn = "-1";

    internal int Id => id;

    /// <summary>How many are still to come.</summary>
    internal int Left { get; set; }

    /// <summary>
    /// Moves from one to the next, as the level writes them: with "3/5" the first comes with move 3, and the others
    /// with the moves 5, 10, 15 and so on. Things that come by matches have the number of matches here.
    /// </summary>
    internal string Intervals { get; set; } = "1";

    /// <summary>
    /// Columns where the thing may enter, as the level writes them: "0/3", or <see cref="AnyColumn"/>.
    /// </summary>
    internal string Columns { get; set; } = AnyColumn;

    internal bool IsDueAtMove(int move) => MoveIntervals.IsDue(MoveIntervals.First(Intervals), move);

    /// <summary>From now on the next interval of the list holds. The last one stays.</summary>
    internal void AdvanceInterval() => Intervals = MoveIntervals.WithoutFirst(Intervals);

    internal bool AllowsColumn(int column) =>
        Columns.StartsWith(AnyColumn, StringComparison.Ordinal)
        || Columns.Split('/').Any(allowed => allowed.ToIntOrDefault(-1) == column);
}
