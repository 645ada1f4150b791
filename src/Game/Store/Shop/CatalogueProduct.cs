namespace Pelloria.Game;

/// <summary>One thing that a purchase brings: "coin", "power-1" ... with its count, "power-20" with hours, or "AdRemove".</summary>
public sealed class PurchaseReward
{
    public const string Coins = "coin", HoursOfLives = "power-20", NoAds = "AdRemove";

    public string Kind { get; init; } = "";

    public int Count { get; init; }
}

/// <summary>A product of the catalogue. All windows share it: the store tells its own price, and an offer sells other goods under its name.</summary>
public sealed class CatalogueProduct
{
    /// <summary>What the store has answered; none before.</summary>
    private (string Price, string Currency)? store;

    /// <summary>The offer that sells it; none for what the catalogue itself describes.</summary>
    private OfferRow? offer;

    public string Sku { get; init; } = "";

    /// <summary>As players read it.</summary>
    public string Price { get => store?.Price ?? field; init; } = "";

    /// <summary>Three letters.</summary>
    public string CurrencyCode { get => store?.Currency ?? field; init; } = "";

    /// <summary>In dollars.</summary>
    public string BasePriceText { get; init; } = "";

    /// <summary>It can be bought again and again.</summary>
    public bool IsConsumable { get; init; }

    /// <summary>12 and 13 are on sale for everybody, 14 to 23 for buyers.</summary>
    public int Id { get; init; }

    /// <summary>What kind of purchase it is in the cloud.</summary>
    public string Description { get; init; } = "";

    public List<PurchaseReward> Rewards { get => offer?.RewardsOf(Sku) ?? field; init; } = [];

    /// <summary>Percent.</summary>
    public int Discount { get => offer?.DiscountOf(Sku) ?? field; init; }

    /// <summary>What the same goods cost by themselves. Those of an offer are sold nowhere else: there is no other price to cross out.</summary>
    public string FullPrice { get => offer is null ? field : Price; init; } = "";

    public bool IsBundle => IsBundleSku(Sku);

    public float BasePrice => BasePriceText.ToFloatOrDefault(0);

    /// <summary>The game free of advertising comes with coins, too.</summary>
    public int Coins => CountOf(PurchaseReward.Coins) + CountOf(PurchaseReward.NoAds);

    public static bool IsBundleSku(string sku) => sku.Contains("bundle", StringComparison.Ordinal);

    public int CountOf(string reward) => Rewards.Find(one => one.Kind == reward)?.Count ?? 0;

    public void TakeStorePrice(string price, string currency) => store = (price, currency);

    public void TakeOffer(OfferRow offer) => this.offer = offer;
}

/// <summary>On a button or row that sells something.</summary>
public sealed class StoreSku : Engine.Component
{
    public string Sku { get; private set; } = "";

    public void Take(CatalogueProduct product) => Sku = product.Sku;
}
