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
    public int OfferId => OfferPrices.OfferFor(Price);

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
        return ByLatest(prices, latestCount: 1, "1-1", "1-1") with { Price = OfferPrices.NextAbove(highest) };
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
            Price = isHighestAmongLatest ? OfferPrices.NextAbove(highest) : highest,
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
}
