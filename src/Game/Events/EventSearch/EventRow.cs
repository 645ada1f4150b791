namespace Pelloria.Game;

/// <summary>
/// A row of the cloud's tables in which the makers of the game announce an event. The fields of all these classes are
/// called as the columns, unless an attribute names the column.
/// </summary>
public abstract class EventRow
{
    /// <summary>In UTC, such as 2026-05-01 18:30:00.</summary>
    public string StartDate = "",
        EndDate = "";

    /// <summary>
    /// Versions of the game that ignore the event, by the store they come from. This edition only looks at the first of
    /// these columns.
    /// </summary>
    public string GoogleExcludeVersions = "",
        IosExcludeVersions = "",
        AmazonExcludeVersions = "",
        SamsungExcludeVersions = "";
}

/// <summary>Base of the events that are known by a number and name their rewards.</summary>
public abstract class NumberedEventRow : EventRow
{
    /// <summary>From 1.</summary>
    public int Id;

    /// <summary>Players who have taken part.</summary>
    public int TotalUsers;

    /// <summary>
    /// Such as "Coin_50,HammerPower_1"; see <see cref="RewardTexts"/>. Where there are several prizes they are divided
    /// by ";".
    /// </summary>
    public string Rewards = "";
}
