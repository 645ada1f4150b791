using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// An offer for single players, as the makers have written it into the cloud: what it sells, and for how long.
/// <see cref="OfferChoice"/> says who gets it. Fields without [Column] are named like the row's columns.
/// </summary>
public sealed class OfferRow
{
    /// <summary>Values of <see cref="Type"/>.</summary>
    private const string BothProducts = "Both",
        BundleAlone = "Bundle";

    /// <summary>The products that are sold, with commas between them.</summary>
    [Column("Sku")]
    public string Skus = "";

    /// <summary>
    /// Which products are shown: "Both", "Bundle", or anything else for coins alone. With "Both" the first product is
    /// the bundle, and the second one brings coins.
    /// </summary>
    public string Type = "";

    public string Title = "";

    /// <summary>The name under which the cloud counts the offer.</summary>
    [Column("DynamoDBName")]
    public string CountName = "";

    /// <summary>Percent that is taken off the bundle.</summary>
    [Column("DiscountValue")]
    public int BundleDiscount;

    /// <summary>Percent that is taken off the product that brings only coins.</summary>
    [Column("CoinDiscountValue")]
    public int CoinDiscount;

    /// <summary>Coins of the product that brings nothing else.</summary>
    public int Coins;

    // What the bundle brings.
    public int BundleCoins,
        BombPower,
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

    internal string[] Products => Skus.Split(',');

    /// <summary>The box of coins and powers; null if the offer has none.</summary>
    internal string? BundleSku => Type is BothProducts or BundleAlone ? Products[0] : null;

    /// <summary>The product that brings only coins; null if the offer has none.</summary>
    internal string? CoinSku =>
        Type switch
        {
            BothProducts => Products.ElementAtOrDefault(1),
            BundleAlone => null,
            _ => Products[0],
        };

    /// <summary>
    /// Looks for mistakes of the makers with which nobody could buy the offer, or would get nothing for their money. A
    /// mistyped number is 0 here.
    /// </summary>
    /// <returns>Null if all is well.</returns>
    public string? FindError()
    {
        if (Hours <= 0)
            return "Hours is no number above 0";
        if (Type == BothProducts && Products.Length < 2)
            return "Sku names one product, and Type shows two";
        foreach (var sku in new[] { BundleSku, CoinSku }.OfType<string>())
        {
            if (ProductCatalogue.Find(sku) is null)
                return $"there is no product \"{sku}\"";
            if (RewardsOf(sku).Count == 0)
                return $"\"{sku}\" brings nothing";
        }

        return null;
    }

    /// <summary>What one purchase of a product brings.</summary>
    public List<PurchaseReward> RewardsOf(string sku)
    {
        List<PurchaseReward> all = CatalogueProduct.IsBundleSku(sku)
            ? RewardsOfBundle()
            : [Reward(PurchaseReward.Coins, Coins)];
        return all.FindAll(reward => reward.Count > 0);
    }

    private List<PurchaseReward> RewardsOfBundle() =>
        [
            Reward(PurchaseReward.Coins, BundleCoins),
            RewardOfPower(PowerIds.Bomb, BombPower),
            RewardOfPower(PowerIds.Hammer, HammerPower),
            RewardOfPower(PowerIds.FillTray, FillTray),
            RewardOfPower(PowerIds.RocketBox, RocketBoxPower),
            RewardOfPower(PowerIds.ColourBomb, RainbowPower),
            RewardOfPower(PowerIds.PlusThreeMoves, PlusThreeMoves),
            RewardOfPower(PowerIds.RocketPop, RocketPop),
            RewardOfPower(PowerIds.BombPlusStripe, BombPlusStripe),
            Reward(PurchaseReward.HoursOfLives, InfiniteLife),
        ];

    private static PurchaseReward RewardOfPower(int powerId, int count) =>
        Reward(PurchaseReward.KindOfPower(powerId), count);

    private static PurchaseReward Reward(string kind, int count) => new() { Kind = kind, Count = count };

    /// <returns>Percent.</returns>
    public int DiscountOf(string sku)
    {
        if (CatalogueProduct.IsBundleSku(sku))
            return BundleDiscount;
        var isSoldHere = Coins > 0;
        return isSoldHere ? CoinDiscount : 0;
    }
}
