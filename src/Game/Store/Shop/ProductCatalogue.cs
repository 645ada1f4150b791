/*
 * Turns the "skudetail" entries of the catalogue file into products. PurchaseManager fills its
 * list from Read, and ForStore converts the same entries for the store. Nothing is kept here
 * between calls, so each call builds new objects.
 */
using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Reads "DataFiles/InAppData", which has all that is sold. The store of this machine sells the same.</summary>
internal static class ProductCatalogue
{
    /// <summary>
    /// Keeps the order of the file, which matters because PurchaseManager.Products tells products
    /// apart by their position.
    /// </summary>
    internal static List<SkuData> Read()
    {
        List<SkuData> products = [];
        var file = XMLParser.ParseXML("DataFiles/InAppData", XMLParser.FileLocation.ApplicationResource, isEncrypted: false, FromDirectory: false, "None");
        // Without a file the list is empty.
        foreach (var entry in file?.Descendants("skudetail") ?? [])
        {
            var product = Read(entry);
            // The first entry with a sku wins; a later one is logged and left out.
            if (products.Exists(one => one.sku == product.sku)) Log.Error($"The catalogue has {product.sku} twice");
            else products.Add(product);
        }

        return products;
    }

    /// <summary>
    /// Any isconsumable but 1 passes true as the last argument, also a missing one, which Number
    /// reads as 0.
    /// </summary>
    internal static IReadOnlyList<StoreProduct> ForStore() =>
        Read().ConvertAll(product => new StoreProduct(product.sku, product.inappdescription, product.price, product.currencycode, Selling.PictureOf(product), product.isconsumable != 1));

    private static SkuData Read(XElement entry)
    {
        var dollars = Text("baseprice");
        // A price that can't be read is logged, but the product stays, with an amount of 0.
        if (!float.TryParse(dollars, NumberStyles.Float, CultureInfo.InvariantCulture, out var amount)) Log.Error($"The catalogue has no price for {Text("sku")}");
        return new SkuData
        {
            sku = Text("sku"),
            price = Text("price"),
            baseprice = dollars,
            priceamountmicros = amount,
            currencycode = Text("currancyCode"),
            isconsumable = Number(entry, "iscosumable"),
            id = Number(entry, "id"),
            rewardtext = Text("rewardtext"),
            inappdescription = Text("description"),
            actualprice = "$" + Text("actualprice"),
            discount = Number(entry, "discount"),
            purchaserewardsdata = [.. entry.Elements("reward").Select(reward => new PurchaseRewards { rewardtype = reward.Attribute("rewardtype")?.Value ?? "", rewardvalue = Number(reward, "reward") })],
        };

        // A missing attribute becomes empty text, so actualprice is then just "$".
        string Text(string name) => entry.Attribute(name)?.Value ?? "";
    }

    private static int Number(XElement entry, string name) => entry.Attribute(name)?.Value.TryParseInt(0) ?? 0;
}
