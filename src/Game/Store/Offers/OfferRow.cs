namespace Pelloria.Game;

/// <summary>
/// An offer for single players, as the makers have written it into the cloud: what it sells, and for how long.
/// <see cref="OfferChoice"/> says who gets it. The fields are named like the row's columns.
/// </summary>
public sealed class OfferRow
{
    /// <summary>The products that are sold, with commas between them.</summary>
    public string Sku = "";

    /// <summary>"Both", "Bundle", or anything else for coins alone; see <see cref="Shown"/>.</summary>
    public string Type = "";

    public string Title = "";

    /// <summary>The name by which the cloud counts the offer.</summary>
    public string DynamoDBName = "";

    /// <summary>Percent that is taken off the bundle, and off the coins alone.</summary>
    public int DiscountValue,
        CoinDiscountValue;

    /// <summary>Coins of the product that brings nothing else, and coins of the bundle.</summary>
    public int Coins,
        BundleCoins;

    /// <summary>How many of each power the bundle brings.</summary>
    public int BombPower,
        HammerPower,
        FillTray,
        RocketBoxPower,
        RainbowPower,
        PlusThreeMoves,
        RocketPop,
        BombPlusStripe;

    /// <summary>Hours for which the bundle keeps the player from losing lives.</summary>
    public int InfiniteLife;

    /// <summary>For how many hours the offer is sold.</summary>
    public float Hours;

    /// <summary>For how many hours the offer is announced before that.</summary>
    public float CountdownHours;

    /// <summary>
    /// Which products a window shows. With the type "Both" the first one is the bundle, and the second one brings
    /// coins.
    /// </summary>
    public static (string? Bundle, string? Coins) Shown(string type, string[] products) =>
        type switch
        {
            "Both" => (products.FirstOrDefault(), products.ElementAtOrDefault(1)),
            "Bundle" => (products.FirstOrDefault(), null),
            _ => (null, products.FirstOrDefault()),
        };

    /// <summary>
    /// Looks for mistakes of the makers with which nobody could buy the offer, or would get nothing for their money. A
    /// mistyped number is 0 here.
    /// </summary>
    /// <returns>Null if all is well.</returns>
    public string? FindFault()
    {
        if (Hours <= 0)
            return $"{nameof(Hours)} is no number above 0";
        var products = Sku.Split(',');
        if (Type == "Both" && products.Length < 2)
            return $"{nameof(Sku)} names one product, and {nameof(Type)} shows two";
        var (bundle, coins) = Shown(Type, products);
        foreach (var product in new[] { bundle, coins }.OfType<string>())
        {
            if (PurchaseManager.Instance.FindProduct(product) is null)
                return $"there is no product \"{product}\"";
            if (RewardsOf(product).Count == 0)
                return $"\"{product}\" brings nothing";
        }

        return null;
    }

    /// <summary>What one purchase of a product brings.</summary>
    public List<PurchaseReward> RewardsOf(string product)
    {
        var all = CatalogueProduct.IsBundleSku(product) ? RewardsOfBundle : [(PurchaseReward.Coins, Coins)];
        return
        [
            .. all.Where(one => one.Count > 0).Select(one => new PurchaseReward { Kind = one.Kind, Count = one.Count }),
        ];
    }

    private (string Kind, int Count)[] RewardsOfBundle =>
    [
        (PurchaseReward.Coins, BundleCoins),
        ("power-1", BombPower),
        ("power-2", HammerPower),
        ("power-4", FillTray),
        ("power-6", RocketBoxPower),
        ("power-7", RainbowPower),
        ("power-8", PlusThreeMoves),
        ("power-9", RocketPop),
        ("power-10", BombPlusStripe),
        (PurchaseReward.HoursOfLives, InfiniteLife),
    ];

    /// <returns>Percent.</returns>
    public int DiscountOf(string product) =>
        CatalogueProduct.IsBundleSku(product) ? DiscountValue
        : Coins > 0 ? CoinDiscountValue
        : 0;
}

/// <summary>The player's own row of an offer in the cloud.</summary>
public sealed class OwnOfferRow
{
    /// <summary>Columns that are 0 in a new row.</summary>
    public static readonly string[] Counters =
    [
        "CoinsPurchasedFromShop", "BundlesPurchasedFromShop", "CoinsPurchasedFromLFBanner", "BundlesPurchasedFromLFBanner", "CoinsPurchasedFromPopup", "BundlesPurchasedFromPopup",
        "PopupViewed", "PopupClicked", nameof(TotalSalePurchases), "CountDownButtonClick", "ShopVisit",
    ];

    /// <summary>The time at which selling begins. Empty or "0" as long as the offer has not been announced.</summary>
    public string OfferStartDate = "";

    /// <summary>How often the player has bought in this offer.</summary>
    public int TotalSalePurchases;

    public bool HasStart => OfferStartDate is not ("" or "0");
}
