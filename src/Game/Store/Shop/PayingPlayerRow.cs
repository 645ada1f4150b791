namespace Pelloria.Game;

/// <summary>
/// The cloud's row about a player who has bought something, and how they play. The properties are named like the row's
/// columns.
/// </summary>
public sealed class PayingPlayerRow
{
    public string? Unique_Id { get; set; }

    public int LastUnlockedLevel { get; set; }

    public int LastLevelRetry { get; set; }

    public int TotalRescueCount { get; set; }

    public int TotalMultiRescueCount { get; set; }

    public string? UserType { get; set; }

    public string? FB_Id { get; set; }

    public int PlayingDay { get; set; }

    public int ShopOpenCount { get; set; }

    public string? LastPlayedDate { get; set; }

    /// <summary>The device's number for advertising, on one kind of phone and on the other.</summary>
    public string? GAID { get; set; }

    public string? IDFA { get; set; }

    public string? Version { get; set; }

    /// <summary>Only the makers write this column.</summary>
    public string? OfferId { get; set; }

    public int Session { get; set; }

    public string? DeviceInfo { get; set; }

    public string? Platform { get; set; }

    public string? LastLevelStartDate { get; set; }

    public int MaxRetriesForAnyLevel { get; set; }

    public int MaxSessionsForAnyLevel { get; set; }

    /// <summary>How often the player has opened the shop during a level.</summary>
    public int LevelShopCount { get; set; }

    public int LevelPurchaseCount { get; set; }

    public int TotalInAppCount { get; set; }

    /// <summary>Sessions since the player reached their newest level.</summary>
    public int LastLevelSession { get; set; }
}
