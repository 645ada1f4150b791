using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The cloud's row about a player who has bought something, and how they play. A property has the name of its column,
/// unless an attribute gives that. The makers write one more column themselves: "OfferId".
/// </summary>
public sealed class PayingPlayerRow
{
    [Column("Unique_Id")]
    public string? PlayerId { get; set; }

    public int LastUnlockedLevel { get; set; }

    [Column("LastLevelRetry")]
    public int LastLevelRetries { get; set; }

    [Column("TotalRescueCount")]
    public int Rescues { get; set; }

    [Column("TotalMultiRescueCount")]
    public int MultiRescues { get; set; }

    /// <summary>
    /// What kind of buyer the player is, such as "Whale": see <see cref="PurchaseHistory.BuyerKind"/>.
    /// </summary>
    public string? UserType { get; set; }

    [Column("FB_Id")]
    public string? FacebookId { get; set; }

    public int PlayingDay { get; set; }

    [Column("ShopOpenCount")]
    public int ShopVisits { get; set; }

    public string? LastPlayedDate { get; set; }

    /// <summary>
    /// The device's number for advertising, in a column for each of two kinds of phones. A desktop has none.
    /// </summary>
    [Column("GAID")]
    public string? AndroidAdvertisingId { get; set; }

    [Column("IDFA")]
    public string? AppleAdvertisingId { get; set; }

    public string? Version { get; set; }

    [Column("Session")]
    public int SessionCount { get; set; }

    public string? DeviceInfo { get; set; }

    public string? Platform { get; set; }

    public string? LastLevelStartDate { get; set; }

    public int MaxRetriesForAnyLevel { get; set; }

    public int MaxSessionsForAnyLevel { get; set; }

    [Column("LevelShopCount")]
    public int ShopVisitsDuringLevels { get; set; }

    [Column("LevelPurchaseCount")]
    public int PurchasesDuringLevels { get; set; }

    [Column("TotalInAppCount")]
    public int Purchases { get; set; }

    /// <summary>Sessions since the player first started their newest level.</summary>
    [Column("LastLevelSession")]
    public int SessionsAtLastLevel { get; set; }
}
