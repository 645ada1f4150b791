namespace Pelloria.Game;

/// <summary>
/// The cloud's row of a purchase. The properties are named like the row's columns, misspelt ones too.
/// </summary>
public sealed class PurchaseRow
{
    public string? Order_Id { get; set; }

    public string? Unique_Id { get; set; }

    public string? Amount { get; set; }

    public string? CurrancyCode { get; set; }

    public string? PurchaseDate { get; set; }

    /// <summary>Coins that the purchase has brought.</summary>
    public int Gold { get; set; }

    /// <summary>The <see cref="CatalogueProduct.Description"/> of the product.</summary>
    public string? InAppType { get; set; }

    public string? Plateform { get; set; }

    public int PlayingDay { get; set; }

    /// <summary>
    /// Always the same, like <see cref="ProcessType"/> and <see cref="Verified"/>: the game saves a purchase only when
    /// the player has received it.
    /// </summary>
    public int ProcessComplete { get; set; } = 1;

    public string? ProcessType { get; set; } = "0";

    public int SessionCount { get; set; }

    public int ShopOpenCount { get; set; }

    public float USDAmount { get; set; }

    public int Verified { get; set; } = 1;

    public int LastUnlockedLevel { get; set; }

    /// <summary>1 if the player was logged in with a social account, 0 if not.</summary>
    public int FBLogin { get; set; }

    public int LastLevelRetry { get; set; }

    /// <summary>The event that was running.</summary>
    public string? EventName { get; set; }

    public string? Sku { get; set; }
}
