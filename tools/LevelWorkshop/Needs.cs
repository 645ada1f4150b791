using Pelloria.Tools.LevelCheck;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// How many moves, or seconds, each of some plays took to win a level. They tell how many players would win with a
/// given limit.
/// </summary>
/// <param name="plays">With <see cref="TunedBoard.LongestLimit"/>. Those with a fault don't count.</param>
internal sealed class Needs(IEnumerable<PlayResult> plays)
{
    /// <summary>What a lost play took.</summary>
    internal const int Never = int.MaxValue;

    private readonly List<int> ascending =
    [
        .. plays.Where(play => play.Fault is null).Select(play => play.Won ? play.MovesTaken : Never).Order(),
    ];

    internal int Count => ascending.Count;

    internal int CountWithin(int limit) => ascending.Count(need => need <= limit);

    /// <returns>The share of plays that win with a limit, from 0 to 1.</returns>
    internal double ShareWithin(int limit) => CountWithin(limit) / (double)Count;

    /// <returns>
    /// The limit with which a share of the plays wins; <see cref="Never"/> if too many are lost anyway.
    /// </returns>
    internal int LimitFor(double share) =>
        ascending[Math.Clamp((int)Math.Ceiling(share * Count) - 1, 0, Count - 1)];
}
