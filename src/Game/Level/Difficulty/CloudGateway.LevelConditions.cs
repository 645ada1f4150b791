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

    /// <param name="condition">Name of a <see cref="LevelLoadCondition"/>.</param>
    /// <param name="shouldUpdateAffectedUsers">True to move the player from "not affected" to "affected"; false to
    /// count a new one.</param>
    public void UpdateLevelLoadConditionsTable(string condition, bool shouldUpdateAffectedUsers)
    {
        if (WaitsForUser(() => UpdateLevelLoadConditionsTable(condition, shouldUpdateAffectedUsers)))
            return;
        const string affected = nameof(LevelConditionRow.AffectedUsers),
            others = nameof(LevelConditionRow.NonAffectedUsers);
        var fresh = RowMapper.ToRow(new LevelConditionRow { ConditionTitle = condition, NonAffectedUsers = 1 });
        if (shouldUpdateAffectedUsers)
            CountOrMake(
                LevelConditionTable,
                fresh,
                [Change.Raise(affected), Change.Raise(others, -1)],
                Remember,
                new Test(others, Comparison.AtLeast, 0)
            );
        else
            CountOrMake(LevelConditionTable, fresh, [Change.Raise(others)], Remember);

        void Remember(bool isMade) =>
            Settings.SetText(PendingCondition, shouldUpdateAffectedUsers && !isMade ? "" : condition);
    }
}
