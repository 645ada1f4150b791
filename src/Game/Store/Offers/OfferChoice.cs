namespace Pelloria.Game;

/// <summary>An offer for one player, by what they have paid so far.</summary>
/// <param name="Condition">The rule that chose it.</param>
/// <param name="Price">What it costs, in dollars.</param>
/// <param name="Percentage">Share of the purchases that counts as the latest ones.</param>
/// <param name="LatestCount">How many those are.</param>
/// <param name="IsHighestAmongLatest">The player has paid their highest price lately, so they are offered more.</param>
/// <param name="Highest">The highest price so far.</param>
/// <param name="Count">All purchases.</param>
public sealed record OfferChoice(string Condition, float Price, int Percentage, int LatestCount, bool IsHighestAmongLatest, float Highest, int Count)
{
    private const float LowPrice = 9.99f;

    private static readonly (float From, float Next)[] Ladder =
    [
        (74.99f, 84.99f), (49.99f, 74.99f), (34.99f, 49.99f), (24.99f, 34.99f), (14.99f, 24.99f), (9.99f, 14.99f), (4.99f, 9.99f), (1.99f, 4.99f),
    ];

    private static readonly (float UpTo, int Offer)[] Offers =
        [(1.99f, 13), (4.99f, 14), (9.99f, 15), (14.99f, 11), (24.99f, 4), (34.99f, 5), (49.99f, 6), (74.99f, 7), (84.99f, 12)];

    /// <summary>-1 if there is none at this price.</summary>
    public int OfferId => IdOf(Price);

    /// <param name="prices">Of all purchases, the oldest first. Without any there is no offer.</param>
    public static OfferChoice? From(IReadOnlyList<float> prices)
    {
        if (prices.Count == 0) return null;
        var (count, highest, last) = (prices.Count, prices.Max(), prices[^1]);
        if (count < 3)
        {
            if (highest <= LowPrice) return Choose("1-1", last == highest, NextAbove(highest));
            return last == highest ? Choose("1-2-1", true, NextAbove(highest)) : Choose("1-2-2", false, highest);
        }

        if (highest <= LowPrice) return last == highest || prices[^2] == highest ? Choose("2-1-1", true, NextAbove(highest)) : Choose("2-1-2", false, highest);
        var (condition, percentage) = count switch
        {
            > 30 => ("2-2-1", 15),
            >= 16 => ("2-2-2", 25),
            >= 7 => ("2-2-3", 33),
            _ => ("2-2-4", 50),
        };
        var latest = (int)MathF.Round(percentage * count / 100f, MidpointRounding.ToEven);
        var isAmongLatest = prices.TakeLast(latest).Contains(highest);
        return new OfferChoice(isAmongLatest ? condition : "2-2-5", isAmongLatest ? NextAbove(highest) : highest, percentage, latest, isAmongLatest, highest, count);

        OfferChoice Choose(string rule, bool isLast, float price) => new(rule, price, 0, count, isLast, highest, count);
    }

    /// <summary>The next price that a player may be ready for.</summary>
    public static float NextAbove(float price)
    {
        if (price > 84.99f) return 99.99f;
        foreach (var (from, next) in Ladder)
            if (price >= from) return next;
        return 1.99f;
    }

    public static int IdOf(float price)
    {
        foreach (var (upTo, offer) in Offers)
            if (price <= upTo) return offer;
        return -1;
    }
}
