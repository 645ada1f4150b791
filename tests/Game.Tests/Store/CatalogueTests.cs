using System.Globalization;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>What is sold is worth what its badge says, and can be bought.</summary>
public sealed class CatalogueTests : StageTest
{
    private const double HourOfLives = 12;

    /// <summary>A third of what each costs in coins.</summary>
    private static readonly Dictionary<int, double> Powers = new Dictionary<int, double>
    {
        [1] = 42,
        [2] = 30,
        [4] = 44,
        [6] = 36,
        [7] = 35,
        [8] = 25,
        [9] = 30,
        [10] = 30,
    }.ToDictionary(power => power.Key, power => power.Value / 3);

    private static List<CatalogueProduct> All => PurchaseManager.Instance.Products;

    private static IEnumerable<CatalogueProduct> Packs => All.Take(6);

    [Fact]
    public void Every_badge_is_true()
    {
        Assert.Equal(42, All.Count);
        foreach (var product in All)
        {
            var full = Number(product.FullPrice[1..]);
            Assert.True(
                Math.Round(100 * (1 - Dollars(product) / full)) == product.Discount,
                $"{product.Sku}: {product.Discount} % under {full}"
            );
            if (product.Discount == 0)
                continue;
            // The same coins are in a pack, or as many as the full price would buy.
            var pack = Packs.FirstOrDefault(one => one.Coins == product.Coins && !product.IsBundle);
            var worth =
                Worth(product) / (product.Coins == pack?.Coins ? pack.Coins / Dollars(pack) : Rate(Dollars(product)));
            Assert.True(worth / full is > 0.995 and < 1.03, $"{product.Sku} is worth ${worth:0.00}, not ${full}");
        }
    }

    [Fact]
    public void Products_can_be_told_apart_and_are_shown_as_they_are()
    {
        var manager = PurchaseManager.Instance;
        Assert.Equal(All.Count, All.Select(one => one.Description).Distinct().Count());
        Assert.All(All, product =>
        {
            Assert.True(product.Description.Contains(' ') && !product.Description.Contains(';'), product.Sku);
            Assert.Equal(
                (product, "$" + product.BasePriceText, (float)Dollars(product)),
                (manager.FindByDescription(product.Description), product.Price, product.BasePrice)
            );
            Assert.All(product.Rewards, reward => Assert.True(reward.Count > 0));
            Assert.All(product.Rewards, reward =>
                Assert.True(Exists(reward.Kind), $"{product.Sku}: there is no {reward.Kind}")
            );
            // Trays and the boss come late on the road: whoever buys earlier has no use for their powers.
            if (product.IsBundle)
                Assert.DoesNotContain(product.Rewards, reward => reward.Kind is "power-4" or "power-5" or "power-9");
            // Of more than seven the shop says "8 powers".
            Assert.InRange(
                product.Rewards.Count(reward =>
                    reward.Kind is not (PurchaseReward.Coins or PurchaseReward.HoursOfLives)
                ),
                0,
                8
            );
        });
        Assert.Equal(
            (AdRemoval.Product, false, 25),
            (All[^1].Sku, All[^1].IsConsumable, All[^1].CountOf(PurchaseReward.NoAds))
        );
        Assert.Equal(Enumerable.Range(12, 12), All.Select(one => one.Id).Where(id => id > 0));
        Assert.Same(All[0], manager.FindByDescription("Old handful of coins"));
        Assert.All(["coins", "", "A hat"], unknown => Assert.Null(manager.FindByDescription(unknown)));
    }

    private static bool Exists(string reward) =>
        reward is PurchaseReward.Coins or PurchaseReward.HoursOfLives or PurchaseReward.NoAds
        || (
            reward.Split('-') is ["power", var id]
            && int.TryParse(id, CultureInfo.InvariantCulture, out var number)
            && Power.Of(number) is not null
        );

    private static double Dollars(CatalogueProduct product) => Number(product.BasePriceText);

    private static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>Coins for a dollar at such a price.</summary>
    private static double Rate(double price)
    {
        var pack = Packs.LastOrDefault(one => Dollars(one) <= price) ?? All[0];
        return pack.Coins / Dollars(pack);
    }

    private static double Worth(CatalogueProduct product) =>
        product.Coins
        + product.CountOf("power-20") * HourOfLives
        + Powers.Sum(power => product.CountOf($"power-{power.Key}") * power.Value);
}
