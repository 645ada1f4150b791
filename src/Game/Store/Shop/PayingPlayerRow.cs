namespace Pelloria.Game;

/// <summary>The cloud's row of how somebody plays who has bought something.</summary>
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

    public string? GAID { get; set; }

    public string? IDFA { get; set; }

    public string? Version { get; set; }

    /// <summary>Never written by the game.</summary>
    public string? OfferId { get; set; }

    public int Session { get; set; }

    public string? DeviceInfo { get; set; }

    public string? Platform { get; set; }

    public string? LastLevelStartDate { get; set; }

    public int MaxRetriesForAnyLevel { get; set; }

    public int MaxSessionsForAnyLevel { get; set; }

    public int LevelShopCount { get; set; }

    public int LevelPurchaseCount { get; set; }

    public int TotalInAppCount { get; set; }

    public int LastLevelSession { get; set; }
}
