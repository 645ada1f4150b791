using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Replaces the catalogue's prices by those that the store names, in the player's own currency. That also hints at the
/// player's region.
/// </summary>
public static class StorePrices
{
    private const string DefaultCurrency = "USD";

    /// <summary>The currency of the store's prices, such as "EUR".</summary>
    public static string Currency { get; private set; } = DefaultCurrency;

    /// <param name="sold">What the store sells. Empty if it has not answered.</param>
    internal static void UpdatePrices(IReadOnlyList<Product> sold)
    {
        // All prices of a store have the same currency.
        string? currency = null;
        foreach (var product in sold)
        {
            // The store may sell what this version of the game does not know yet.
            if (ProductCatalogue.Find(product.Id) is not { } entry)
                continue;
            currency = product.Currency.Length > 0 ? product.Currency : DefaultCurrency;
            entry.SetStorePrice(product.Price, currency);
        }

        if (currency is not null)
            SetCurrency(currency);
    }

    private static void SetCurrency(string currency)
    {
        Currency = currency;
        // A store that does not know the country also asks for dollars. Then the device's own currency is the better
        // hint at the player's region.
        if (currency != DefaultCurrency)
            ConsentRegion.SetByCurrency(currency);
    }
}
