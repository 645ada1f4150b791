using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Counts players who meet a condition for loading other levels: first as not affected, from their next new level on as affected.</summary>
public sealed partial class CloudGateway
{
    /// <summary>Settings key: the condition that the player has met, until their next new level.</summary>
    internal const string PendingCondition = "OfflineLevelCondition";

    private const string LevelConditionTable = "PL_LevelConditionsData";

    public enum LevelLoadCondition
    {
        Paying_Level_LQ_50 = 1,
        Level_23 = 2,
        Non_Paying_Level_GT_50 = 3,
        Non_Paying_Level_Retry_GQ_70 = 4,
    }

    /// <param name="condition">Its name.</param>
    /// <param name="shouldUpdateAffectedUsers">The player is moved; if not, counted as not affected.</param>
    public void UpdateLevelLoadConditionsTable(string condition, bool shouldUpdateAffectedUsers)
    {
        if (WaitsForUser(() => UpdateLevelLoadConditionsTable(condition, shouldUpdateAffectedUsers))) return;
        const string affected = nameof(LevelConditionRow.AffectedUsers), others = nameof(LevelConditionRow.NonAffectedUsers);
        var fresh = RowMapper.ToRow(new LevelConditionRow { ConditionTitle = condition, NonAffectedUsers = 1 });
        if (shouldUpdateAffectedUsers)
            CountOrMake(LevelConditionTable, fresh, [Change.Raise(affected), Change.Raise(others, -1)], Remember, new Test(others, Comparison.AtLeast, 0));
        else
            CountOrMake(LevelConditionTable, fresh, [Change.Raise(others)], Remember);

        void Remember(bool isMade) => Settings.SetText(PendingCondition, shouldUpdateAffectedUsers && !isMade ? "" : condition);
    }
}
