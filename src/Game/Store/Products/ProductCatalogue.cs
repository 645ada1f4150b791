namespace Pelloria.Game;

/// <summary>
/// All products that are sold for money. Their prices change when the store has answered, and their goods when a
/// personal offer sells them.
/// </summary>
public static class ProductCatalogue
{
    private static readonly List<CatalogueProduct> Products = [];

    private static bool isRead;

    /// <summary>
    /// The first six are the packs of coins in the shop, and the last one is the game without advertising.
    /// </summary>
    public static List<CatalogueProduct> All
    {
        get
        {
            if (!isRead)
            {
                isRead = true;
                Products.AddRange(CatalogueFile.Read());
            }

            return Products;
        }
    }

    public static CatalogueProduct? Find(string sku) => All.Find(one => one.Sku == sku);

    /// <summary>
    /// Finds a product by the <see cref="CatalogueProduct.CloudName"/> that the cloud has recorded for a purchase.
    /// </summary>
    public static CatalogueProduct? FindByCloudName(string cloudName) =>
        All.Find(one => one.CloudName == cloudName) ?? FindByOldCloudName(cloudName);

    /// <summary>
    /// Older rows have another first word: "Old handful of coins" for "A handful of coins".
    /// </summary>
    /// <returns>Null also if several products have the other words.</returns>
    private static CatalogueProduct? FindByOldCloudName(string cloudName)
    {
        var words = cloudName.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var withoutFirstWord = string.Join(' ', words.Skip(1));
        if (withoutFirstWord.Length == 0)
            return null;
        var found = All.FindAll(one => one.CloudName.Contains(withoutFirstWord, StringComparison.Ordinal));
        return found.Count == 1 ? found[0] : null;
    }
}
