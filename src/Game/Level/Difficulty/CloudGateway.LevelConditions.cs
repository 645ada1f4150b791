using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Counts in the cloud how many players have met a condition under which the game would load other levels for them.
/// They count as "not affected" at first, and as "affected" when they reach their next new level.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>
    /// Settings key: the name of the condition that the player has met, until the next new level; then empty.
    /// </summary>
    internal const string PendingCondition = "OfflineLevelCondition";

    private const string LevelConditionTable = "PL_LevelConditionsData";

    /// <summary>The names that the conditions have in the cloud.</summary>
    public enum LevelLoadCondition
    {
        Paying_Level_LQ_50 = 1,
        Level_23 = 2,
        Non_Paying_Level_GT_50 = 3,
        Non_Paying_Level_Retry_GQ_70 = 4,
    }

    /// <summary>The player has met a condition. Nothing in this edition calls it.</summary>
    /// <param name="condition">Name of a <see cref="LevelLoadCondition"/>.</param>
    public void CountAsNotAffected(string condition)
    {
        if (WaitsForUser(() => CountAsNotAffected(condition)))
            return;
        CountOrMake(
            LevelConditionTable,
            FirstPlayerOf(condition),
            [Change.Raise(nameof(LevelConditionRow.NonAffectedUsers))],
            _ => Settings.SetText(PendingCondition, condition)
        );
    }

    /// <summary>The player has met a condition earlier, and has now reached a new level.</summary>
    /// <param name="condition">Name of a <see cref="LevelLoadCondition"/>.</param>
    public void MoveToAffected(string condition)
    {
        if (WaitsForUser(() => MoveToAffected(condition)))
            return;
        const string affected = nameof(LevelConditionRow.AffectedUsers),
            notAffected = nameof(LevelConditionRow.NonAffectedUsers);
        CountOrMake(
            LevelConditionTable,
            FirstPlayerOf(condition),
            [Change.Raise(affected), Change.Raise(notAffected, -1)],
            OnDone,
            new Test(notAffected, Comparison.AtLeast, 0)
        );

        void OnDone(bool isNewRow)
        {
            // A new row counts the player as not affected, so the move is still to come with the next new level.
            var stillPending = isNewRow ? condition : "";
            Settings.SetText(PendingCondition, stillPending);
        }
    }

    /// <summary>The row for a condition that nobody has met before.</summary>
    private static Row FirstPlayerOf(string condition) =>
        RowMapper.ToRow(new LevelConditionRow { ConditionTitle = condition, NonAffectedUsers = 1 });
}
