using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Counts in the cloud how many players have met a <see cref="LevelLoadCondition"/>, and how many of them have reached
/// a new level since.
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
    internal static void CountAsMet(string condition)
    {
        if (CloudAccess.WaitsForSession(() => CountAsMet(condition)))
            return;
        SharedCounters.CountOrMake(Table, FirstPlayerOf(condition), [Change.Raise(LevelConditionRow.StayedColumn)], _ =>
            Settings.SetText(PendingKey, condition)
        );
    }

    /// <summary>The player has met a condition earlier, and has now reached a new level.</summary>
    /// <param name="condition">Name of a <see cref="LevelLoadCondition"/>.</param>
    internal static void CountAsMovedOn(string condition)
    {
        if (CloudAccess.WaitsForSession(() => CountAsMovedOn(condition)))
            return;
        SharedCounters.CountOrMake(
            Table,
            FirstPlayerOf(condition),
            [Change.Raise(LevelConditionRow.MovedOnColumn), Change.Raise(LevelConditionRow.StayedColumn, -1)],
            OnDone,
            new Test(LevelConditionRow.StayedColumn, Comparison.AtLeast, 0)
        );

        void OnDone(bool isNewRow)
        {
            // A new row counts the player as one who has stayed. The next new level moves the player on.
            var stillPending = isNewRow ? condition : "";
            Settings.SetText(PendingKey, stillPending);
        }
    }

    /// <summary>The row for a condition that nobody has met before.</summary>
    private static Row FirstPlayerOf(string condition) =>
        RowMapper.ToRow(new LevelConditionRow { Condition = condition, Stayed = 1 });
}

/// <summary>The row of the cloud for one condition.</summary>
public sealed class LevelConditionRow
{
    /// <summary>The cloud calls those who have moved on "affected", and those who have stayed "not affected".</summary>
    internal const string MovedOnColumn = "AffectedUsers",
        StayedColumn = "NonAffectedUsers";

    /// <summary>Name of a <see cref="LevelLoadCondition"/>.</summary>
    [Column("ConditionTitle")]
    public string Condition = "";

    /// <summary>Players who have reached a new level since they met the condition.</summary>
    [Column(MovedOnColumn)]
    public int MovedOn;

    /// <summary>Players who are still at the level at which they met it.</summary>
    [Column(StayedColumn)]
    public int Stayed;
}

/// <summary>
/// Conditions under which other editions of the game give a player other forms of the levels: by what the player has
/// paid, the level that was reached, and the tries that were lost. The cloud stores these names. In them, LQ stands for
/// "at most", GT for "more than", and GQ for "at least".
/// </summary>
public enum LevelLoadCondition
{
    Paying_Level_LQ_50 = 1,
    Level_23 = 2,
    Non_Paying_Level_GT_50 = 3,
    Non_Paying_Level_Retry_GQ_70 = 4,
}
