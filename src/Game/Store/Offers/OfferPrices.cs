namespace Pelloria.Game;

/// <summary>What the makers' offers for single players cost, in dollars.</summary>
internal static class OfferPrices
{
    /// <summary>All offers, from the cheapest to the dearest. The ids are those in the makers' table.</summary>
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
    /// The price of the next dearer offer. Players who have paid the price of the dearest one get that again; whoever
    /// has paid more gets a price for which there is no offer.
    /// </summary>
    internal static float NextPriceAbove(float paidPrice)
    {
        const float priceWithoutOffer = 99.99f;
        var dearest = Offers[^1].Price;
        if (paidPrice > dearest)
            return priceWithoutOffer;
        if (paidPrice == dearest)
            return dearest;
        return Array.Find(Offers, offer => offer.Price > paidPrice).Price;
    }

    /// <returns>The cheapest offer that costs at least this much; -1 if there is none.</returns>
    internal static int FindOfferId(float price)
    {
        foreach (var offer in Offers)
            if (offer.Price >= price)
                return offer.Id;
        return -1;
    }
}
