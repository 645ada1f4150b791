using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Chooses the picture of a product that is sold for money: a box or a heap of coins, which is the larger the more
/// coins there are.
/// </summary>
internal static class ProductPictures
{
    /// <summary>The ids of the shop's six packs of coins are this with a number from 1 to 6.</summary>
    private const string CoinPack = "com.talmesh.pelloria.coins";

    /// <summary>The pictures of these packs, from 1 to 6.</summary>
    private static readonly string[] CoinPackPictures =
    [
        "coins",
        "coins-many",
        "coins-jar",
        "coins-sack",
        "chest-open",
        "coins-hoard",
    ];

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
        if (product.Sku.StartsWith(CoinPack, StringComparison.Ordinal))
            return OfCoinPack(product.Sku);
        return product.IsBundle ? OfBundle(product.Coins) : OfCoins(product.Coins);
    }

    private static string OfCoinPack(string sku)
    {
        var number = sku[^1] - '0';
        return CoinPackPictures[number - 1];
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
