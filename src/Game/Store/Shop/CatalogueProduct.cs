namespace Pelloria.Game;

/// <summary>One thing that a purchase brings: "coin", "power-1" ... with its count, "power-20" with hours, or "AdRemove".</summary>
public sealed class PurchaseReward
{
    public const string Coins = "coin", HoursOfLives = "power-20", NoAds = "AdRemove";

    public string Kind = "";
    public int Count;
}

/// <summary>A product of the catalogue. Windows share it: the store writes its own price into it, an offer its own goods.</summary>
public sealed class CatalogueProduct
{
    public string Sku = "";

    /// <summary>Three letters, and the price as players read it: the store's own once it has answered.</summary>
    public string CurrencyCode = "", Price = "";

    /// <summary>In dollars, and the same as a number.</summary>
    public string BasePriceText = "";

    public float PriceInDollars;

    /// <summary>1: can be bought again and again.</summary>
    public int ConsumableFlag;

    /// <summary>12 and 13 are on sale for everybody, 14 to 23 for buyers.</summary>
    public int Id;

    /// <summary>Its coins.</summary>
    public string CoinsText = "";

    /// <summary>What kind of purchase it is in the cloud.</summary>
    public string Description = "";

    public List<PurchaseReward> Rewards = [];

    /// <summary>Percent.</summary>
    public int Discount;

    /// <summary>What the same goods cost by themselves.</summary>
    public string FullPrice = "";

    public bool IsBundle => IsBundleSku(Sku);

    public float BasePrice => BasePriceText.ToFloatOrDefault(0);

    public int Coins => CoinsText.ToIntOrDefault(0);

    public static bool IsBundleSku(string sku) => sku.Contains("bundle", StringComparison.Ordinal);

    public int CountOf(string reward) => Rewards.Find(one => one.Kind == reward)?.Count ?? 0;
}

/// <summary>On a button or row that sells something.</summary>
public sealed class StoreSku : Engine.Component
{
    public string Sku = "";
    public bool IsConsumable;

    public void Take(CatalogueProduct product) => (Sku, IsConsumable) = (product.Sku, product.ConsumableFlag == 1);
}
