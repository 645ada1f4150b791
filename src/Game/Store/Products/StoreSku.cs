using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells which product a button sells. It is set by whoever shows the product, and read when the button is tapped.
/// </summary>
public sealed class StoreSku : Component
{
    /// <summary>Empty until a product has been shown.</summary>
    public string Sku { get; private set; } = "";

    public void SetProduct(CatalogueProduct product) => Sku = product.Sku;
}
