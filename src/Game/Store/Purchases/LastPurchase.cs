using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Remembers what the player has last wanted to buy for money, also in an earlier run. A letter to the support names
/// it.
/// </summary>
internal static class LastPurchase
{
    private const string ProductKey = "ProductId";

    internal static CatalogueProduct? Product => ProductCatalogue.Find(Settings.GetText(ProductKey));

    /// <summary>The store's number of the purchase. Null until the store has confirmed it, and in a later run.</summary>
    [field: PerPlayer]
    internal static string? OrderId { get; set; }

    internal static void SetProduct(string sku) => Settings.SetText(ProductKey, sku);
}
