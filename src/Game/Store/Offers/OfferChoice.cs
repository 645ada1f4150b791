namespace Pelloria.Game;

/// <summary>
/// Chooses an offer for one player by the prices that they have paid so far. Whoever has paid their highest price
/// lately is offered something dearer, others something at that price.
/// </summary>
public sealed record OfferChoice
{
    /// <summary>Up to this price, players with few purchases are always offered something dearer.</summary>
    private const float LowPrice = 9.99f;

    private const int ManyPurchases = 3;

    /// <summary>The offers of the makers, from the cheapest to the dearest.</summary>
    private static readonly (float Price, int Id)[] Offers =
    [
        (1.99f, 13),
        (4.99f, 14),
        (9.99f, 15),
        (14.99f, 11),
        (24.99f, 4),
        (34.99f, 5),
        (49.99f, 6),
        (74.99f, 7),
        (84.99f, 12),
    ];

    /// <summary>
    /// Stands for "nothing": whoever has paid more than the dearest offer costs gets none, as none has this price.
    /// </summary>
    private const float PriceAboveOffers = 99.99f;

    /// <summary>The rule that chose the offer, as reports name it: from "1-1" to "2-2-5".</summary>
    public required string Condition { get; init; }

    /// <summary>How many purchases there were.</summary>
    public required int Count { get; init; }

    /// <summary>The highest price so far, in dollars.</summary>
    public required float Highest { get; init; }

    /// <summary>The player has paid their highest price lately.</summary>
    public required bool IsHighestAmongLatest { get; init; }

    /// <summary>What the offer costs, in dollars.</summary>
    public required float Price { get; init; }

    /// <summary>
    /// The share of the purchases that counts as the latest ones. 0 if only the last one or two count.
    /// </summary>
    public int Percentage { get; init; }

    /// <summary>How many purchases that share is; all of them if <see cref="Percentage"/> is 0.</summary>
    public required int LatestCount { get; init; }

    /// <summary>-1 if the makers have no offer at this price.</summary>
    public int OfferId => IdOf(Price);

    /// <param name="prices">Of all purchases, the oldest first.</param>
    /// <returns>Null for a player who has never bought anything.</returns>
    public static OfferChoice? From(IReadOnlyList<float> prices)
    {
        if (prices.Count == 0)
            return null;
        var hasMany = prices.Count >= ManyPurchases;
        var highest = prices.Max();
        if (highest > LowPrice)
            return hasMany ? ByLatestShare(prices) : ByLatest(prices, latestCount: 1, "1-2-1", "1-2-2");
        if (hasMany)
            return ByLatest(prices, latestCount: 2, "2-1-1", "2-1-2");
        return ByLatest(prices, latestCount: 1, "1-1", "1-1") with { Price = NextAbove(highest) };
    }

    /// <param name="prices">Of all purchases, the oldest first.</param>
    /// <param name="latestCount">How many of the last purchases count as the latest ones.</param>
    /// <param name="ruleIfHighest">The rule's name if the highest price is among the latest ones.</param>
    /// <param name="ruleIfNot">Its name if not.</param>
    private static OfferChoice ByLatest(
        IReadOnlyList<float> prices,
        int latestCount,
        string ruleIfHighest,
        string ruleIfNot
    )
    {
        var highest = prices.Max();
        var isHighestAmongLatest = prices.TakeLast(latestCount).Contains(highest);
        return new OfferChoice
        {
            Condition = isHighestAmongLatest ? ruleIfHighest : ruleIfNot,
            Count = prices.Count,
            Highest = highest,
            IsHighestAmongLatest = isHighestAmongLatest,
            Price = isHighestAmongLatest ? NextAbove(highest) : highest,
            LatestCount = prices.Count,
        };
    }

    /// <summary>
    /// The more purchases there were, the smaller is the share of them that counts as the latest ones.
    /// </summary>
    private static OfferChoice ByLatestShare(IReadOnlyList<float> prices)
    {
        var (rule, percentage) = prices.Count switch
        {
            > 30 => ("2-2-1", 15),
            >= 16 => ("2-2-2", 25),
            >= 7 => ("2-2-3", 33),
            _ => ("2-2-4", 50),
        };
        var latestCount = (int)MathF.Round(percentage * prices.Count / 100f, MidpointRounding.ToEven);
        return ByLatest(prices, latestCount, rule, "2-2-5") with { Percentage = percentage, LatestCount = latestCount };
    }

    /// <summary>
    /// The price of the next dearer offer, or of the dearest one for players who have paid exactly its price.
    /// </summary>
    private static float NextAbove(float price)
    {
        var dearest = Offers[^1].Price;
        if (price > dearest)
            return PriceAboveOffers;
        foreach (var offer in Offers)
            if (offer.Price > price)
                return offer.Price;
        return dearest;
    }

    /// <returns>The cheapest offer that costs at least this much; -1 if there is none.</returns>
    public static int IdOf(float price)
    {
        foreach (var offer in Offers)
            if (offer.Price >= price)
                return offer.Id;
        return -1;
    }
}
