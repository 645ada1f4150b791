namespace Pelloria.Game;

/// <summary>
/// A product that is sold for money. <see cref="ProductCatalogue"/> reads it from a file. Later the store may name
/// another price for it, and a personal offer may sell other goods under its name.
/// </summary>
public sealed class CatalogueProduct
{
    /// <summary>The product's name in the store, such as "com.talmesh.pelloria.coins1".</summary>
    public string Sku { get; init; } = "";

    /// <summary>The price in dollars, whatever the store asks for: "1.99".</summary>
    public string BasePriceText { get; init; } = "";

    /// <summary>The product can be bought again and again.</summary>
    public bool IsConsumable { get; init; }

    /// <summary>12 to 23 for the products that <see cref="PayingPlayers"/> chooses from, 0 for all others.</summary>
    public int Id { get; init; }

    /// <summary>The name under which the cloud records purchases of this product. It must never change.</summary>
    public string CloudName { get; init; } = "";

    /// <summary>The product brings powers, too.</summary>
    public bool IsBundle => IsBundleSku(Sku);

    public float BasePrice => BasePriceText.ToFloatOrDefault(0);

    public static bool IsBundleSku(string sku) => sku.Contains("bundle", StringComparison.Ordinal);

    /// <summary>What the counters of sales and offers call a purchase of this product.</summary>
    internal static PurchaseType TypeOf(string sku) => IsBundleSku(sku) ? PurchaseType.Bundle : PurchaseType.Coins;

    // ---- The price, which the store may name anew in the player's own currency ----

    /// <summary>Null until the store has answered.</summary>
    private (string Price, string Currency)? storePrice;

    /// <summary>The price as players read it, such as "$1.99".</summary>
    public string Price
    {
        get => storePrice?.Price ?? field;
        init;
    } = "";

    /// <summary>Three letters, such as "USD".</summary>
    public string CurrencyCode
    {
        get => storePrice?.Currency ?? field;
        init;
    } = "";

    public void SetStorePrice(string price, string currency) => storePrice = (price, currency);

    // ---- What the product brings, unless a personal offer sells it with other goods ----

    /// <summary>The personal offer that sells this product; null if there is none.</summary>
    private OfferRow? offer;

    public List<PurchaseReward> Rewards
    {
        get => offer?.RewardsOf(Sku) ?? field;
        init;
    } = [];

    /// <summary>Percent that is taken off; 0 if nothing is.</summary>
    public int Discount
    {
        get => offer?.DiscountOf(Sku) ?? field;
        init;
    }

    /// <summary>
    /// What the same goods cost without a discount. An offer does not name that: then it is the price itself, and
    /// windows leave it out.
    /// </summary>
    public string FullPrice
    {
        get => offer is null ? field : Price;
        init;
    } = "";

    /// <summary>
    /// All coins that the product brings: those that come with the game without advertising are counted separately in
    /// the file.
    /// </summary>
    public int Coins => CountOf(PurchaseReward.Coins) + CountOf(PurchaseReward.NoAds);

    public int CountOf(string reward) => Rewards.Find(one => one.Kind == reward)?.Count ?? 0;

    public void SetOffer(OfferRow offer) => this.offer = offer;
}
