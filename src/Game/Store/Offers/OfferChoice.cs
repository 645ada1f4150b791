namespace Pelloria.Game;

/// <summary>
/// Chooses an offer for one player by the prices that they have paid so far. As a rule, whoever has paid their highest
/// price lately is offered something dearer, and everybody else the cheapest offer at that price or above.
/// </summary>
public sealed record OfferChoice
{
    /// <summary>Up to this price, players with one or two purchases are always offered something dearer.</summary>
    private const float LowPrice = 9.99f;

    /// <summary>What the offer should cost at least, in dollars.</summary>
    public required float LeastPrice { get; init; }

    /// <summary>The cheapest offer at this price or above; -1 if there is none.</summary>
    public int OfferId => OfferPrices.FindOfferId(LeastPrice);

    // ---- Why it was chosen, for reports to the makers ----

    /// <summary>
    /// The name of the rule, such as "2-1-1". First 1 for up to two purchases and 2 for more, then 1 if none cost more
    /// than <see cref="LowPrice"/> and else 2. The rest tells the cases of one rule apart, in no order.
    /// </summary>
    public required string RuleName { get; init; }

    public required int PurchaseCount { get; init; }

    /// <summary>In dollars.</summary>
    public required float HighestPrice { get; init; }

    /// <summary>The player has paid their highest price in one of the latest purchases.</summary>
    public required bool IsHighestAmongLatest { get; init; }

    /// <summary>How many purchases count as the latest ones.</summary>
    public required int LatestCount { get; init; }

    /// <summary>
    /// Which share of all purchases <see cref="LatestCount"/> is. 0 if only the last one or two count, however many
    /// there were.
    /// </summary>
    public required int LatestPercentage { get; init; }

    // ---- The rules ----

    /// <param name="LatestCount">How many purchases count as the latest ones.</param>
    /// <param name="NameIfLately">The rule's name if the highest price was paid in one of them.</param>
    /// <param name="NameIfEarlier">Its name if it was not.</param>
    /// <param name="LatestPercentage">0 if the number of latest purchases is fixed.</param>
    /// <param name="IsAlwaysDearer">The player is offered something dearer in either case.</param>
    private readonly record struct Rule(
        int LatestCount,
        string NameIfLately,
        string NameIfEarlier,
        int LatestPercentage = 0,
        bool IsAlwaysDearer = false
    );

    /// <param name="prices">Of all purchases, the oldest first.</param>
    /// <returns>Null for a player who has never bought anything.</returns>
    public static OfferChoice? From(IReadOnlyList<float> prices)
    {
        if (prices.Count == 0)
            return null;
        var highest = prices.Max();
        var rule = RuleFor(prices.Count, isLow: highest <= LowPrice);
        var isPaidLately = prices.TakeLast(rule.LatestCount).Contains(highest);
        var isDearer = isPaidLately || rule.IsAlwaysDearer;
        return new OfferChoice
        {
            LeastPrice = isDearer ? OfferPrices.NextPriceAbove(highest) : highest,
            RuleName = isPaidLately ? rule.NameIfLately : rule.NameIfEarlier,
            PurchaseCount = prices.Count,
            HighestPrice = highest,
            IsHighestAmongLatest = isPaidLately,
            LatestCount = rule.LatestCount,
            LatestPercentage = rule.LatestPercentage,
        };
    }

    /// <param name="isLow">The player has never paid more than <see cref="LowPrice"/>.</param>
    private static Rule RuleFor(int purchases, bool isLow) =>
        purchases switch
        {
            <= 2 when isLow => new Rule(1, NameIfLately: "1-1", NameIfEarlier: "1-1", IsAlwaysDearer: true),
            <= 2 => new Rule(1, NameIfLately: "1-2-1", NameIfEarlier: "1-2-2"),
            _ when isLow => new Rule(2, NameIfLately: "2-1-1", NameIfEarlier: "2-1-2"),
            // The more purchases there were, the smaller is the share of them that counts.
            <= 6 => ShareRule(purchases, 50, "2-2-4"),
            <= 15 => ShareRule(purchases, 33, "2-2-3"),
            <= 30 => ShareRule(purchases, 25, "2-2-2"),
            _ => ShareRule(purchases, 15, "2-2-1"),
        };

    private static Rule ShareRule(int purchases, int percentage, string nameIfLately)
    {
        var latest = (int)MathF.Round(percentage * purchases / 100f, MidpointRounding.ToEven);
        return new Rule(latest, nameIfLately, NameIfEarlier: "2-2-5", percentage);
    }
}
