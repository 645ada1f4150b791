using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The cloud's row of a purchase, whose columns have names of their own, some of them misspelt.</summary>
public sealed class PurchaseRow
{
    internal const string OrderColumn = "Order_Id",
        PlayerColumn = "Unique_Id",
        DateColumn = "PurchaseDate",
        ProductColumn = "InAppType";

    [Column(OrderColumn)]
    public string? Order { get; set; }

    [Column(PlayerColumn)]
    public string? PlayerId { get; set; }

    /// <summary>As the player read it, such as "1,89 €".</summary>
    [Column("Amount")]
    public string? Price { get; set; }

    [Column("CurrancyCode")]
    public string? CurrencyCode { get; set; }

    [Column(DateColumn)]
    public string? Date { get; set; }

    /// <summary>The coins of the product by the catalogue.</summary>
    [Column("Gold")]
    public int Coins { get; set; }

    /// <summary>The <see cref="CatalogueProduct.CloudName"/> of the product.</summary>
    [Column(ProductColumn)]
    public string? Product { get; set; }

    [Column("Plateform")]
    public string? Platform { get; set; }

    public int PlayingDay { get; set; }

    /// <summary>
    /// Always the same, like <see cref="ProcessType"/> and <see cref="Verified"/>: the game saves a purchase only when
    /// the player has received it.
    /// </summary>
    public int ProcessComplete { get; set; } = 1;

    public string? ProcessType { get; set; } = "0";

    public int SessionCount { get; set; }

    [Column("ShopOpenCount")]
    public int ShopVisits { get; set; }

    [Column("USDAmount")]
    public float PriceInDollars { get; set; }

    public int Verified { get; set; } = 1;

    public int LastUnlockedLevel { get; set; }

    /// <summary>The player was logged in with a social account.</summary>
    [Column("FBLogin")]
    public bool IsLoggedIn { get; set; }

    [Column("LastLevelRetry")]
    public int LastLevelRetries { get; set; }

    /// <summary>The event that was running.</summary>
    public string? EventName { get; set; }

    public string? Sku { get; set; }
}
