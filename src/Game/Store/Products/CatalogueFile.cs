/*
 * Turns each "skudetail" element of the product file into a CatalogueProduct, with its attributes
 * as values and its "reward" children as goods. ForStore converts the same list into the form that
 * the local store takes. Nothing is cached here: each call reads the file again and makes new
 * products, so prices or offers set on the products of ProductCatalogue do not reach those of
 * ForStore.
 */
using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Reads all products that are sold for money from content/data/DataFiles/InAppData.xml. The parts of that file have
/// misspelt names, which stay as they are.
/// </summary>
internal static class CatalogueFile
{
    /// <summary>
    /// Keeps the order of the file, on which the places described at ProductCatalogue.All depend.
    /// Of two entries with the same sku the first wins, and the second is only logged.
    /// </summary>
    internal static List<CatalogueProduct> Read()
    {
        List<CatalogueProduct> products = [];
        var file = DocumentStorage.ReadContent("DataFiles/InAppData");
        // Without a file the list is empty.
        foreach (var entry in file?.Descendants("skudetail") ?? [])
        {
            var product = Read(entry);
            if (products.Exists(one => one.Sku == product.Sku))
                Log.Error($"The catalogue has {product.Sku} twice");
            else
                products.Add(product);
        }

        return products;
    }

    /// <summary>The same products for the store that runs on this machine.</summary>
    internal static IReadOnlyList<StoreProduct> ForStore() =>
        Read()
            .ConvertAll(product => new StoreProduct(
                product.Sku,
                product.CloudName,
                product.Price,
                product.CurrencyCode,
                ProductPictures.Of(product),
                IsKept: !product.IsConsumable
            ));

    /// <summary>
    /// A bad entry still becomes a product: an unreadable "baseprice" is logged, and BasePrice
    /// later gives 0 for it.
    /// </summary>
    private static CatalogueProduct Read(XElement entry)
    {
        var sku = Text(entry, "sku");
        var dollars = Text(entry, "baseprice");
        // The invariant culture reads "1.99" alike on machines that write a decimal comma. Only
        // the text is kept.
        if (!float.TryParse(dollars, NumberStyles.Float, CultureInfo.InvariantCulture, out _))
            Log.Error($"The catalogue has no price for {sku}");
        // Only "iscosumable" 1 makes a product consumable. If it is missing, Number gives 0, and
        // ForStore marks the product as kept.
        return new CatalogueProduct
        {
            Sku = sku,
            Price = Text(entry, "price"),
            BasePriceText = dollars,
            CurrencyCode = Text(entry, "currancyCode"),
            IsConsumable = Number(entry, "iscosumable") == 1,
            Id = Number(entry, "id"),
            CloudName = Text(entry, "description"),
            FullPrice = "$" + Text(entry, "actualprice"),
            Discount = Number(entry, "discount"),
            Rewards =
            [
                .. entry
                    .Elements("reward")
                    .Select(reward => new PurchaseReward
                    {
                        Kind = Text(reward, "rewardtype"),
                        Count = Number(reward, "reward"),
                    }),
            ],
        };
    }

    /// <summary>
    /// A missing attribute becomes an empty text, which Number turns into 0.
    /// </summary>
    private static string Text(XElement entry, string name) => entry.Attribute(name)?.Value ?? "";

    private static int Number(XElement entry, string name) => Text(entry, name).ToIntOrDefault(0);
}
