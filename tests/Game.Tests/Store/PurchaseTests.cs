/*
 * Checks what a purchase gives, what is noted of it, when unconfirmed coins go, how buyers are
 * classed and which campaign is told, by calling the game's classes directly instead of tapping
 * through a shop. Each test calls Start before it touches the wallet, the profile or the services.
 * Two of them call Restart before their last checks, so those cover what is still there in the
 * next session.
 */
using System.Globalization;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>What a purchase brings, and what is recorded of it.</summary>
public sealed class PurchaseTests : ProfileTest
{
    [Fact]
    public void A_product_gives_all_it_holds_and_is_noted_with_it()
    {
        Start();
        var coins = Wallet.Balance;
        var bombs = OwnedPowers.CountOf(PowerIds.Bomb);
        var box = new CatalogueProduct
        {
            Sku = "box",
            Price = "$4.99",
            Rewards =
            [
                Reward("coin", 50),
                Reward($"power-{PowerIds.Bomb}", 3),
                Reward(PurchaseReward.HoursOfLives, 2),
                // No product gives these. The game must not stumble over them.
                Reward("", 9),
                Reward("power-3", 9),
                Reward("hat", 1),
            ],
        };
        const string order = "GPA.1";
        var purchase = new BoughtProduct(box, order, false);
        ProductDelivery.Deliver(purchase);
        // Only the coin reward counts here; the bombs, the hours and the three unknown rewards add
        // nothing to the 50.
        Assert.Equal(50, purchase.Coins);

        Restart();
        Assert.Equal(coins + 50, Wallet.Balance);
        Assert.Equal(bombs + 3, OwnedPowers.CountOf(PowerIds.Bomb));
        Assert.Equal(1, Settings.GetInt("PurchaseStatus"));
        // Two hours are 7200 seconds. The 200 fewer leave room for the time that passes between
        // the delivery and this check.
        const int nearlyTwoHours = 7000;
        Assert.True(Settings.GetText(InfiniteLives.EndKey).ToLongOrDefault(0) >= UnixTime.Now + nearlyTwoHours);

        Assert.True(Profile.Purchases.HasOrder(order));
        var noted = Assert.Single(Profile.Purchases.File.Document!.Root!.Elements());
        // The noted balance is the one from before the delivery: the 50 new coins are not in it.
        Assert.Equal(
            ["1", "box", "$4.99", coins.ToString(CultureInfo.InvariantCulture), "-1"],
            new[] { "id", "sku", "price", "balance", "reason" }.Select(name => noted.Attribute(name)!.Value)
        );

        static PurchaseReward Reward(string type, int count) => new() { Kind = type, Count = count };
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Coins_that_the_store_does_not_confirm_in_time_are_taken_back(bool isConfirmed)
    {
        Start();
        var coins = Wallet.Balance;
        var product = ProductCatalogue.All.First(product => product.Sku.EndsWith("coins1", StringComparison.Ordinal));
        Wallet.Add(product.Coins, CoinSource.Purchased);
        Profile.StartRoutine(UnconfirmedCoins.TakeBack(product, () => isConfirmed));
        // The two runs enclose the time limit: after 9.9 seconds the coins are still there in both
        // cases, after 10.1 they are gone unless confirmed.
        Stage.Run(9.9f);
        Assert.Equal(coins + product.Coins, Wallet.Balance);
        Stage.Run(0.2f);
        Assert.Equal(isConfirmed ? coins + product.Coins : coins, Wallet.Balance);
    }

    /// <summary>
    /// Prices of what was bought, and how the game names such a player. One dear product makes a "Whale", many cheap
    /// ones make "Frequent". "gone" is no longer sold.
    /// </summary>
    [Theory]
    [InlineData("", "Normal")]
    [InlineData("19.99", "Whale")]
    [InlineData("0.99,0.99", "BabyFish")]
    [InlineData("0.99,0.99,0.99", "Frequent")]
    [InlineData("4.99,4.99,4.99", "Both")]
    [InlineData("coins3", "Whale")]
    [InlineData("gone", "BabyFish")]
    public void Players_are_known_by_what_they_have_bought(string products, string kind)
    {
        Start();
        // Without this option an empty text would give one empty name, and reading its first
        // character below would throw.
        var bought = products.Split(',', StringSplitOptions.RemoveEmptyEntries);
        foreach (var product in bought)
        {
            // A price serves as the name of its own product, so the catalogue can tell what it
            // cost. The purchase itself is noted with an empty price.
            if (char.IsDigit(product[0]))
                ProductCatalogue.All.Add(new CatalogueProduct { Sku = product, BasePriceText = product });
            var sku = product == "coins3" ? "com.talmesh.pelloria.coins3" : product;
            Profile.Purchases.Add(sku, price: "", coinBalance: 0);
        }

        Assert.Equal(kind, Profile.Purchases.BuyerKind);
        Restart();
        // Repeated purchases are kept one by one: "0.99,0.99,0.99" leaves three entries.
        Assert.Equal(bought.Length, Profile.Purchases.File.Document!.Descendants("PurchasedProduct").Count());
    }

    /// <summary>
    /// Links from our other games name their campaign. The store hands that on to the game as its "referrer".
    /// </summary>
    [Theory]
    [InlineData("", "Google", "Organic")]
    [InlineData("utm_source=SA&utm_medium=x&utm_campaign=A%26B%3D1&odd&=", "SA", "A&B=1")]
    public void A_purchase_is_told_with_what_has_brought_the_player(string referrer, string source, string campaign)
    {
        Start();
        var reports = new NotedReports();
        // This must come before the report, or the event would not land in the notes read below.
        Online.Current.Services.Telemetry = reports;
        // The text is split before it is decoded, so "A%26B%3D1" arrives whole as "A&B=1". "odd"
        // has no value and "=" has no name; neither may disturb the rest.
        CampaignManager.Instance.ReadReferrer(referrer);
        PurchaseTelemetry.Report("com.talmesh.pelloria.coins1", 1);
        Assert.Equal(source, reports.Events["purchase"]["CampaignSource"]);
        Assert.Equal(campaign, CampaignManager.Instance.CampaignName);
    }
}
