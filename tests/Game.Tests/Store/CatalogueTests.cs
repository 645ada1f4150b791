using System.Globalization;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>What is sold is worth what its badge says, and can be bought.</summary>
public sealed class CatalogueTests : StageTest
{
    private const double HourOfLives = 12;

    /// <summary>A third of what each costs in coins.</summary>
    private static readonly Dictionary<int, double> Powers =
        new Dictionary<int, double> { [1] = 42, [2] = 30, [4] = 44, [6] = 36, [7] = 35, [8] = 25, [9] = 30, [10] = 30 }.ToDictionary(power => power.Key, power => power.Value / 3);

    private static List<SkuData> All => InAppDataManager.Instance.InAppData;

    private static IEnumerable<SkuData> Packs => All.Take(6);

    [Fact]
    public void Every_badge_is_true()
    {
        Assert.Equal(42, All.Count);
        foreach (var product in All)
        {
            var full = Number(product.actualprice[1..]);
            Assert.True(Math.Round(100 * (1 - Dollars(product) / full)) == product.discount, $"{product.sku}: {product.discount} % under {full}");
            if (product.discount == 0) continue;
            // The same coins are in a pack, or as many as the full price would buy.
            var pack = Packs.FirstOrDefault(one => one.Coins == product.Coins && !product.IsBundle);
            var worth = Worth(product) / (product.Coins == pack?.Coins ? pack.Coins / Dollars(pack) : Rate(Dollars(product)));
            Assert.True(worth / full is > 0.995 and < 1.03, $"{product.sku} is worth ${worth:0.00}, not ${full}");
        }
    }

    [Fact]
    public void Products_can_be_told_apart_and_are_shown_as_they_are()
    {
        var manager = InAppDataManager.Instance;
        Assert.Equal(All.Count, All.Select(one => one.inappdescription).Distinct().Count());
        Assert.All(All, product =>
        {
            Assert.True(product.inappdescription.Contains(' ') && !product.inappdescription.Contains(';'), product.sku);
            Assert.Equal((product, "$" + product.baseprice, (float)Dollars(product)), (manager.GetSkuDataForDescriptions(product.inappdescription), product.price, product.priceamountmicros));
            if (product != All[^1]) Assert.Equal(product.Coins, product.CountOf("coin"));
            Assert.All(product.purchaserewardsdata, reward => Assert.True(reward.rewardvalue > 0));
            Assert.All(product.purchaserewardsdata, reward => Assert.True(Exists(reward.rewardtype), $"{product.sku}: there is no {reward.rewardtype}"));
            // Trays and the boss come late on the road: whoever buys earlier has no use for their powers.
            if (product.IsBundle) Assert.DoesNotContain(product.purchaserewardsdata, reward => reward.rewardtype is "power-4" or "power-5" or "power-9");
            // Of more than seven the shop says "8 powers".
            Assert.InRange(product.purchaserewardsdata.Count(reward => reward.rewardtype is not (PurchaseRewards.Coins or PurchaseRewards.HoursOfLives)), 0, 8);
        });
        Assert.Equal((AdRemoval.Product, 0, 25), (All[^1].sku, All[^1].isconsumable, All[^1].CountOf(PurchaseRewards.NoAds)));
        Assert.Equal(Enumerable.Range(12, 12), All.Select(one => one.id).Where(id => id > 0));
        Assert.Same(All[0], manager.GetSkuDataForDescriptions("Old handful of coins"));
        Assert.All(["coins", "", "A hat"], unknown => Assert.Null(manager.GetSkuDataForDescriptions(unknown)));
    }

    private static bool Exists(string reward) => reward is PurchaseRewards.Coins or PurchaseRewards.HoursOfLives or PurchaseRewards.NoAds
        || (reward.Split('-') is ["power", var id] && int.TryParse(id, CultureInfo.InvariantCulture, out var number) && Power.Of(number) is not null);

    private static double Dollars(SkuData product) => Number(product.baseprice);

    private static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>Coins for a dollar at such a price.</summary>
    private static double Rate(double price)
    {
        var pack = Packs.LastOrDefault(one => Dollars(one) <= price) ?? All[0];
        return pack.Coins / Dollars(pack);
    }

    private static double Worth(SkuData product) =>
        product.Coins + product.CountOf("power-20") * HourOfLives + Powers.Sum(power => product.CountOf($"power-{power.Key}") * power.Value);
}
