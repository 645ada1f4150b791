using Pelloria.Platform;

namespace Pelloria.Game;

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
