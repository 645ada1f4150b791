namespace Pelloria.Game;

/// <summary>The cloud's row of a purchase.</summary>
public sealed class PurchaseRow
{
    public string? Order_Id { get; set; }

    public string? Unique_Id { get; set; }

    public string? Amount { get; set; }

    public string? CurrancyCode { get; set; }

    public string? PurchaseDate { get; set; }

    /// <summary>Coins that it brought.</summary>
    public int Gold { get; set; }

    public string? InAppType { get; set; }

    public string? Plateform { get; set; }

    public int PlayingDay { get; set; }

    public int ProcessComplete { get; set; } = 1;

    public string? ProcessType { get; set; } = "0";

    public int SessionCount { get; set; }

    public int ShopOpenCount { get; set; }

    public float USDAmount { get; set; }

    public int Verified { get; set; } = 1;

    public int LastUnlockedLevel { get; set; }

    /// <summary>The player had a social account.</summary>
    public int FBLogin { get; set; }

    public int LastLevelRetry { get; set; }

    public string? EventName { get; set; }

    public string? Sku { get; set; }
}
