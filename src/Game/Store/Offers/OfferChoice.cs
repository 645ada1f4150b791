namespace Pelloria.Game;

/// <summary>
/// Chooses an offer for one player by the prices that they have paid so far. A player who has paid their highest price
/// lately is offered something dearer, others something at that price.
/// </summary>
/// <param name="Condition">The rule that chose the offer, as reports name it: from "1-1" to "2-2-5".</param>
/// <param name="Price">What the offer costs, in dollars.</param>
/// <param name="Percentage">Share of the purchases that counts as the latest ones. 0 if only the last one or two
/// count.</param>
/// <param name="LatestCount">How many purchases that share is; all of them if <paramref name="Percentage"/> is
/// 0.</param>
/// <param name="IsHighestAmongLatest">The player has paid their highest price lately.</param>
/// <param name="Highest">The highest price so far, in dollars.</param>
/// <param name="Count">How many purchases there were.</param>
public sealed record OfferChoice(
    string Condition,
    float Price,
    int Percentage,
    int LatestCount,
    bool IsHighestAmongLatest,
    float Highest,
    int Count
)
{
    private const float LowPrice = 9.99f,
        TopPrice = 84.99f,
        PriceAboveTop = 99.99f,
        FirstPrice = 1.99f;

    private const int ManyPurchases = 3;

    /// <summary>From a price on, what the next dearer offer costs.</summary>
    private static readonly (float From, float Next)[] Ladder =
    [
        (74.99f, 84.99f), (49.99f, 74.99f), (34.99f, 49.99f), (24.99f, 34.99f), (14.99f, 24.99f), (9.99f, 14.99f), (4.99f, 9.99f), (1.99f, 4.99f),
    ];

    /// <summary>Up to a price, the id of the offer that the makers sell at it.</summary>
    private static readonly (float UpTo, int Offer)[] Offers =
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

    /// <summary>-1 if the makers have no offer at this price.</summary>
    public int OfferId => IdOf(Price);

    /// <param name="prices">Of all purchases, the oldest first.</param>
    /// <returns>Null for a player who has never bought anything.</returns>
    public static OfferChoice? From(IReadOnlyList<float> prices)
    {
        if (prices.Count == 0)
            return null;
        var highest = prices.Max();
        var isLast = prices[^1] == highest;
        if (prices.Count < ManyPurchases)
        {
            if (highest <= LowPrice)
                return Choose("1-1", isLast, NextAbove(highest));
            return isLast ? Choose("1-2-1", true, NextAbove(highest)) : Choose("1-2-2", false, highest);
        }

        if (highest > LowPrice)
            return FromLatestShare(prices, highest);
        var isAmongLastTwo = isLast || prices[^2] == highest;
        return isAmongLastTwo ? Choose("2-1-1", true, NextAbove(highest)) : Choose("2-1-2", false, highest);

        OfferChoice Choose(string rule, bool isLatest, float price) =>
            new(rule, price, Percentage: 0, prices.Count, isLatest, highest, prices.Count);
    }

    /// <summary>
    /// The more purchases there were, the smaller is the share of them that counts as the latest ones.
    /// </summary>
    private static OfferChoice FromLatestShare(IReadOnlyList<float> prices, float highest)
    {
        var (rule, percentage) = prices.Count switch
        {
            > 30 => ("2-2-1", 15),
            >= 16 => ("2-2-2", 25),
            >= 7 => ("2-2-3", 33),
            _ => ("2-2-4", 50),
        };
        var latestCount = (int)MathF.Round(percentage * prices.Count / 100f, MidpointRounding.ToEven);
        var isLatest = prices.TakeLast(latestCount).Contains(highest);
        return isLatest
            ? new OfferChoice(rule, NextAbove(highest), percentage, latestCount, isLatest, highest, prices.Count)
            : new OfferChoice("2-2-5", highest, percentage, latestCount, isLatest, highest, prices.Count);
    }

    /// <summary>The next price that a player may be ready for.</summary>
    public static float NextAbove(float price)
    {
        if (price > TopPrice)
            return PriceAboveTop;
        foreach (var (from, next) in Ladder)
            if (price >= from)
                return next;
        return FirstPrice;
    }

    /// <returns>-1 if the makers have no offer at this price.</returns>
    public static int IdOf(float price)
    {
        foreach (var (upTo, offer) in Offers)
            if (price <= upTo)
                return offer;
        return -1;
    }
}
