namespace Pelloria.Game;

/// <summary>A row of the cloud for one <see cref="LevelLoadCondition"/>: how many players have met it.</summary>
public sealed class LevelConditionRow
{
    /// <summary>The name of the condition.</summary>
    public string ConditionTitle = "";

    /// <summary>Players who have reached a new level since.</summary>
    public int AffectedUsers;

    /// <summary>Players who are still at the level at which they met the condition.</summary>
    public int NonAffectedUsers;
}
