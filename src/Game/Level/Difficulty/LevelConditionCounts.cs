using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Counts in the cloud how many players have met a <see cref="LevelLoadCondition"/>. A player counts as "not affected"
/// at first, and as "affected" from the next new level on.
/// </summary>
internal static class LevelConditionCounts
{
    /// <summary>
    /// Settings key: the name of the condition that the player has met, until the next new level; then empty.
    /// </summary>
    internal const string PendingKey = "OfflineLevelCondition";

    private const string Table = "PL_LevelConditionsData";

    /// <summary>The player has met a condition. Nothing in this edition calls it.</summary>
    /// <param name="condition">Name of a <see cref="LevelLoadCondition"/>.</param>
    internal static void CountAsNotAffected(string condition)
    {
        if (CloudAccess.WaitsForSession(() => CountAsNotAffected(condition)))
            return;
        SharedCounters.CountOrMake(
            Table,
            FirstPlayerOf(condition),
            [Change.Raise(nameof(LevelConditionRow.NonAffectedUsers))],
            _ => Settings.SetText(PendingKey, condition)
        );
    }

    /// <summary>The player has met a condition earlier, and has now reached a new level.</summary>
    /// <param name="condition">Name of a <see cref="LevelLoadCondition"/>.</param>
    internal static void MoveToAffected(string condition)
    {
        if (CloudAccess.WaitsForSession(() => MoveToAffected(condition)))
            return;
        const string affected = nameof(LevelConditionRow.AffectedUsers),
            notAffected = nameof(LevelConditionRow.NonAffectedUsers);
        SharedCounters.CountOrMake(
            Table,
            FirstPlayerOf(condition),
            [Change.Raise(affected), Change.Raise(notAffected, -1)],
            OnDone,
            new Test(notAffected, Comparison.AtLeast, 0)
        );

        void OnDone(bool isNewRow)
        {
            // A new row counts the player as not affected, so the move is still to come with the next new level.
            var stillPending = isNewRow ? condition : "";
            Settings.SetText(PendingKey, stillPending);
        }
    }

    /// <summary>The row for a condition that nobody has met before.</summary>
    private static Row FirstPlayerOf(string condition) =>
        RowMapper.ToRow(new LevelConditionRow { ConditionTitle = condition, NonAffectedUsers = 1 });
}
