using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Replaces the catalogue's prices by those that the store names, in the player's own currency.</summary>
internal static class StorePrices
{
    internal const string UsualCurrency = "USD";

    /// <param name="sold">What the store sells. Empty if it has not answered.</param>
    /// <param name="catalogue">The game's own list. Products that are not in it are passed over.</param>
    /// <returns>The currency of the store; null if it has named no price.</returns>
    internal static string? Take(IReadOnlyList<Product> sold, List<CatalogueProduct> catalogue)
    {
        string? currency = null;
        foreach (var product in sold)
        {
            if (catalogue.Find(one => one.Sku == product.Id) is not { } entry)
                continue;
            currency = product.Currency.Length > 0 ? product.Currency : UsualCurrency;
            entry.TakeStorePrice(product.Price, currency);
        }

        // A store that does not know the country also asks for dollars. Then the device's own currency is the better
        // hint at the player's region.
        if (currency is not (null or UsualCurrency))
            ConsentRegion.SetByCurrency(currency);
        return currency;
    }
}
