using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Counts in the cloud what other forms of the levels do for players: how many have got them, by meeting a
/// <see cref="LevelLoadCondition"/>, and how many of those have reached a new level since.
/// </summary>
internal static class LevelConditionCounts
{
    /// <summary>
    /// Settings key: the name of the condition that the player has met, until the next new level; then empty.
    /// </summary>
    internal const string PendingKey = "OfflineLevelCondition";

    private const string Table = "PL_LevelConditionsData";

    /// <summary>The player has met a condition. Only telephone editions call this.</summary>
    /// <param name="condition">Name of a <see cref="LevelLoadCondition"/>.</param>
    internal static void CountAsMet(string condition)
    {
        if (CloudAccess.DeferUntilSessionOpens(() => CountAsMet(condition)))
            return;
        SharedCounters.IncrementOrCreate(
            Table,
            FirstPlayerOf(condition),
            [Change.Increment(LevelConditionRow.StayedColumn)],
            _ => Settings.SetText(PendingKey, condition)
        );
    }

    /// <summary>The player has met a condition earlier, and has now reached a new level.</summary>
    /// <param name="condition">Name of a <see cref="LevelLoadCondition"/>.</param>
    internal static void CountAsMovedOn(string condition)
    {
        if (CloudAccess.DeferUntilSessionOpens(() => CountAsMovedOn(condition)))
            return;
        Change[] fromStayedToMovedOn =
        [
            Change.Increment(LevelConditionRow.MovedOnColumn),
            Change.Increment(LevelConditionRow.StayedColumn, by: -1),
        ];
        SharedCounters.IncrementOrCreate(
            Table,
            FirstPlayerOf(condition),
            fromStayedToMovedOn,
            // Where there was no row, the new one counts this player as one who has stayed: the next new level will
            // move them on.
            isNewRow => Settings.SetText(PendingKey, isNewRow ? condition : ""),
            new Test(LevelConditionRow.StayedColumn, Comparison.AtLeast, 0)
        );
    }

    /// <summary>The row for a condition that nobody has met before.</summary>
    private static Row FirstPlayerOf(string condition) =>
        RowMapper.ToRow(new LevelConditionRow { Condition = condition, Stayed = 1 });
}
