namespace Pelloria.Game;

/// <summary>An offer as its row in the cloud tells it. Who gets it and when is written elsewhere.</summary>
public sealed class OfferRow
{
    /// <summary>What is sold, with commas between the products.</summary>
    public string Sku = "";

    public string Type = "", Title = "", DynamoDBName = "";

    /// <summary>Percent; of the bundle, and of the coins alone.</summary>
    public int DiscountValue, CoinDiscountValue;

    public int Coins, BundleCoins;

    /// <summary>Powers of the bundle, and hours without losing lives.</summary>
    public int BombPower, HammerPower, FillTray, RocketBoxPower, RainbowPower, PlusThreeMoves, RocketPop, BombPlusStripe, InfiniteLife;

    /// <summary>How long it is sold, and before that announced.</summary>
    public float Hours, CountdownHours;

    /// <summary>What a window has room for. "Both": the first product is the bundle, the second one coins. "Bundle", or anything else for coins alone.</summary>
    public static (string? Bundle, string? Coins) Shown(string type, string[] products) => type switch
    {
        "Both" => (products.FirstOrDefault(), products.ElementAtOrDefault(1)),
        "Bundle" => (products.FirstOrDefault(), null),
        _ => (null, products.FirstOrDefault()),
    };

    /// <summary>Why nobody could buy it, or would get nothing for their money; null if all is well. A mistyped number counts as 0.</summary>
    public string? FindFault()
    {
        if (Hours <= 0) return $"{nameof(Hours)} is no number above 0";
        var products = Sku.Split(',');
        if (Type == "Both" && products.Length < 2) return $"{nameof(Sku)} names one product, and {nameof(Type)} shows two";
        var (bundle, coins) = Shown(Type, products);
        foreach (var product in new[] { bundle, coins }.OfType<string>())
        {
            if (PurchaseManager.Instance.FindProduct(product) is null) return $"there is no product \"{product}\"";
            if (RewardsOf(product).Count == 0) return $"\"{product}\" brings nothing";
        }

        return null;
    }

    /// <summary>What one purchase of a product brings, without what there is none of.</summary>
    public List<PurchaseReward> RewardsOf(string product)
    {
        (string Type, int Count)[] all = CatalogueProduct.IsBundleSku(product)
            ?
            [
                (PurchaseReward.Coins, BundleCoins), ("power-1", BombPower), ("power-2", HammerPower), ("power-4", FillTray), ("power-6", RocketBoxPower), ("power-7", RainbowPower),
                ("power-8", PlusThreeMoves), ("power-9", RocketPop), ("power-10", BombPlusStripe), (PurchaseReward.HoursOfLives, InfiniteLife),
            ]
            : [(PurchaseReward.Coins, Coins)];
        return [.. all.Where(one => one.Count > 0).Select(one => new PurchaseReward { Kind = one.Type, Count = one.Count })];
    }

    public int DiscountOf(string product) => CatalogueProduct.IsBundleSku(product) ? DiscountValue : Coins > 0 ? CoinDiscountValue : 0;
}

/// <summary>The player's own row of an offer.</summary>
public sealed class OwnOfferRow
{
    public static readonly string[] Counters =
    [
        "CoinsPurchasedFromShop", "BundlesPurchasedFromShop", "CoinsPurchasedFromLFBanner", "BundlesPurchasedFromLFBanner", "CoinsPurchasedFromPopup", "BundlesPurchasedFromPopup",
        "PopupViewed", "PopupClicked", nameof(TotalSalePurchases), "CountDownButtonClick", "ShopVisit",
    ];

    /// <summary>When it begins to be sold; none, or "0", if that is still to be set.</summary>
    public string OfferStartDate = "";

    public int TotalSalePurchases;
}
