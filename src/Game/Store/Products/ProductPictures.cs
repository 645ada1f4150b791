using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Chooses the picture of a product that is sold for money: a box or a heap of coins, which is the larger the more
/// coins there are.
/// </summary>
internal static class ProductPictures
{
    /// <summary>The pictures of the shop's packs of coins, by the last word of their ids.</summary>
    private static readonly Dictionary<string, string> CoinPackPictures = new()
    {
        ["coins1"] = "coins",
        ["coins2"] = "coins-many",
        ["coins3"] = "coins-jar",
        ["coins4"] = "coins-sack",
        ["coins5"] = "chest-open",
        ["coins6"] = "coins-hoard",
    };

    /// <summary>
    /// From how many coins on a bundle has the next larger picture: "bundle-1" below 50 coins, "bundle-2" from 50 on,
    /// and "bundle-7" from 1001 on.
    /// </summary>
    private static readonly int[] CoinsOfLargerBundles = [50, 100, 301, 401, 501, 1001];

    /// <returns>The picture's name.</returns>
    internal static string Of(CatalogueProduct product)
    {
        if (product.Sku == AdRemoval.Sku)
            return "no-ads";
        if (CoinPackPictures.TryGetValue(product.Sku.Split('.')[^1], out var picture))
            return picture;
        return product.IsBundle ? OfBundle(product.Coins) : OfCoins(product.Coins);
    }

    private static string OfBundle(int coins)
    {
        var size = 1 + CoinsOfLargerBundles.Count(least => coins >= least);
        return string.Create(CultureInfo.InvariantCulture, $"bundle-{size}");
    }

    private static string OfCoins(int coins) =>
        coins switch
        {
            >= 200 => "coins-heap",
            >= 100 => "coins-many",
            _ => "coins",
        };
}
