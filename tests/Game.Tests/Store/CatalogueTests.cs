/*
 * Checks the product catalogue as data: prices and discounts against a worth counted in coins,
 * names against their lookup, rewards against the powers that exist, and ids against the rows of a
 * cloud table. The tests go by the order of ProductCatalogue.All: its first six entries serve as
 * the coin packs, by rising price, and its last as the removal of advertising. For the badges, the
 * helpers at the end turn price texts into dollars and rewards into coins, with the packs as the
 * rate of exchange.
 */
using System.Globalization;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>The products that are sold for money are worth what their badges say, and can be bought.</summary>
public sealed class CatalogueTests : StageTest
{
    private const double CoinsForHourOfLives = 12;

    private static List<CatalogueProduct> All => ProductCatalogue.All;

    /// <summary>Plain packs of coins, from the smallest to the biggest.</summary>
    private static IEnumerable<CatalogueProduct> Packs => All.Take(6);

    [Fact]
    public void Every_badge_is_true()
    {
        Assert.Equal(42, All.Count);
        List<string> untrue = [];
        foreach (var product in All)
        {
            var fullPrice = Number(product.FullPrice[1..]);
            // Rounded to whole percents: 4.99 instead of 9.99 saves 50.05 %, so the badge must say
            // 50.
            var discount = Math.Round(100 * (1 - Dollars(product) / fullPrice));
            if (discount != product.Discount)
                untrue.Add($"{product.Sku}: {product.Discount} % under {fullPrice}");
            if (product.Discount == 0)
                continue;

            // A dollar buys as many coins as in the pack with the same coins, or else in a pack of about this price.
            var pack = Packs.FirstOrDefault(one => one.Coins == product.Coins && !product.IsBundle);
            // With a matching pack the worth of the coins is simply that pack's price: if 100
            // coins cost $5, a dollar buys 20, and a cheaper offer of 100 coins is still worth $5.
            // Bundles are compared by price instead.
            var coinsForDollar = pack == null ? CoinsForDollar(Dollars(product)) : pack.Coins / Dollars(pack);
            var worth = WorthInCoins(product) / coinsForDollar;
            // For a full price of $10 the worth must lie between $9.95 and $10.30, both excluded.
            if (worth / fullPrice is not (> 0.995 and < 1.03))
                untrue.Add($"{product.Sku} is worth ${worth:0.00}, not ${fullPrice}");
        }

        Assert.True(untrue.Count == 0, string.Join("\n", untrue));
    }

    /// <summary>Players pay for one boost. The worth of bundles goes by what three cost.</summary>
    [Fact]
    public void Three_boosts_cost_about_three_times_as_much_as_one()
    {
        // A difference of exactly 1 passes: if one costs 10, three may cost 29 to 31.
        var faults =
            from boost in Power.Boosts
            let price = boost.Boost!.Price
            where Math.Abs(boost.PriceOfThree - 3 * price) > 1
            select $"{boost.Names.InFile}: Price is {price}, PriceOfThree {boost.PriceOfThree}";
        // Only a reminder in the message: the test does not read these templates, so their prices
        // must be compared by hand.
        const string others = "\nLevelTournament_5_Boost.tpl and LevelTournament_10_Boost.tpl have prices, too.";
        Assert.True(!faults.Any(), string.Join("\n", faults) + others);
    }

    [Fact]
    public void The_biggest_pack_has_the_most_coins_for_a_dollar()
    {
        // On a tie MaxBy keeps the earlier pack, so the last one has to be strictly better.
        var best = Packs.MaxBy(pack => pack.Coins / Dollars(pack))!;
        Assert.True(best == Packs.Last(), $"\"Best value\" (ShopScreen_0.tpl) is {best.Sku} now, not the last pack");
    }

    [Fact]
    public void Products_can_be_told_apart_by_their_names()
    {
        Assert.Equal(All.Count, All.Select(one => one.CloudName).Distinct().Count());
        Assert.All(All, product =>
        {
            Assert.True(product.CloudName.Contains(' ') && !product.CloudName.Contains(';'), product.Sku);
            Assert.Same(product, ProductCatalogue.FindByCloudName(product.CloudName));
        });

        // Purchases were recorded under other names before.
        Assert.Same(All[0], ProductCatalogue.FindByCloudName("Old handful of coins"));
        Assert.All(["coins", "", "A hat"], unknown => Assert.Null(ProductCatalogue.FindByCloudName(unknown)));
    }

    [Fact]
    public void Prices_are_shown_as_they_are() => Assert.All(All, product =>
        {
            Assert.Equal("$" + product.BasePriceText, product.Price);
            // The cast is needed: 1.99 as a double is not equal to the nearest float, which is
            // about 1.99000001.
            Assert.Equal((float)Dollars(product), product.BasePrice);
        });

    [Fact]
    public void Every_product_holds_only_what_the_game_can_give()
    {
        // The shop has pictures for seven powers. Of more it says "8 powers".
        const int mostPowers = 8;
        Assert.All(All, product =>
        {
            Assert.All(product.Rewards, reward => Assert.True(reward.Count > 0));
            Assert.All(product.Rewards, reward =>
                Assert.True(Exists(reward.Kind), $"{product.Sku}: there is no {reward.Kind}")
            );
            // Counts entries, not pieces: three of the same power in one reward are 1, which a
            // bundle may not have.
            var powers = product.Rewards.Count(reward =>
                reward.Kind is not (PurchaseReward.Coins or PurchaseReward.HoursOfLives)
            );
            Assert.InRange(powers, 0, mostPowers);
            Assert.True(powers != 1 || !product.IsBundle, $"{product.Sku}: txtPowers would say \"1 powers\"");
        });
    }

    /// <summary>Trays and the boss come late on the road: whoever buys earlier has no use for their powers.</summary>
    [Fact]
    public void No_bundle_has_powers_that_most_players_cannot_use_yet()
    {
        // Kinds are compared as text. If their spelling changed in the catalogue only, nothing
        // would match here and the test would pass without checking anything.
        string[] latePowers = [$"power-{PowerIds.FillTray}", $"power-{PowerIds.Rocket}", $"power-{PowerIds.RocketPop}"];
        Assert.All(All.Where(product => product.IsBundle), product =>
            Assert.DoesNotContain(product.Rewards, reward => latePowers.Contains(reward.Kind))
        );
    }

    [Fact]
    public void The_last_product_removes_advertising_for_good_and_brings_coins()
    {
        var last = All[^1];
        Assert.Equal((AdRemoval.Sku, false), (last.Sku, last.IsConsumable));
        // The count of the NoAds reward is the number of coins that come with it, so both places
        // must change together.
        Assert.True(
            last.CountOf(PurchaseReward.NoAds) == FirebaseController.Instance.Config.CoinsWithAdRemoval,
            "\"removeads\" in InAppData.xml and RemoteConfig.CoinsWithAdRemoval bring the same coins"
        );
    }

    [Fact]
    public void The_cloud_chooses_from_twelve_products_for_players_who_pay()
    {
        const int firstId = 12,
            count = 12;
        // Order matters, too: the ids 12 to 23 must follow each other in the catalogue without
        // gaps or repeats.
        Assert.Equal(Enumerable.Range(firstId, count), All.Select(one => one.Id).Where(id => id > 0));
    }

    /// <summary>Players who have paid before are counted by the price that the season's sale has for them.</summary>
    [Fact]
    public void The_cloud_has_a_row_for_each_price_of_the_sale()
    {
        const int firstIdForPayers = 14;
        // A price of 4.99 needs the row "Paying_4_99_2017". Products with the same price share
        // one.
        var needed = All.Where(one => one.Id >= firstIdForPayers)
            .Select(one => $"Paying_{one.BasePriceText.Replace('.', '_')}_2017");
        var missing = needed.Distinct().Except(SaleGroups()).ToList();
        Assert.True(missing.Count == 0, $"{SaleTable}.json needs a row {string.Join(", ", missing)}");
    }

    private const string SaleTable = "PL_ThemeSaleConditionsData";

    private static IEnumerable<string> SaleGroups() =>
        Online.Current.Services.Tables.Scan(SaleTable).Result.Rows.Select(row => row.Text("ConditionTitle"));

    private static bool Exists(string reward) =>
        reward is PurchaseReward.Coins or PurchaseReward.HoursOfLives or PurchaseReward.NoAds
        || (
            reward.Split('-') is ["power", var id]
            && int.TryParse(id, CultureInfo.InvariantCulture, out var number)
            && Power.Of(number) is not null
        );

    private static double Dollars(CatalogueProduct product) => Number(product.BasePriceText);

    private static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>Coins that a dollar buys in the biggest pack of at most this price.</summary>
    private static double CoinsForDollar(double price)
    {
        // Needs the packs by rising price: with packs at $2, $5 and $10, a price of $7 takes the
        // one at $5. Below the cheapest pack, the first product sets the rate.
        var pack = Packs.LastOrDefault(one => Dollars(one) <= price) ?? All[0];
        return pack.Coins / Dollars(pack);
    }

    /// <summary>
    /// 100 coins, 2 hours of lives and 3 of a power whose PriceOfThree is 30 make 100 + 24 + 30 =
    /// 154. Dividing by 3.0 keeps the fractions. Rewards of other kinds add nothing.
    /// </summary>
    private static double WorthInCoins(CatalogueProduct product) =>
        product.Coins
        + product.CountOf(PurchaseReward.HoursOfLives) * CoinsForHourOfLives
        + Power.All.Sum(power => product.CountOf($"power-{power.Id}") * power.PriceOfThree / 3.0);
}
