using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>What a purchase brings, what is recorded of it, and which offer follows from it.</summary>
public sealed class PurchaseTests : ProfileTest
{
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
        var bought = products.Split(',', StringSplitOptions.RemoveEmptyEntries);
        foreach (var product in bought)
        {
            if (char.IsDigit(product[0]))
                ProductCatalogue.All.Add(new CatalogueProduct { Sku = product, BasePriceText = product });
            var sku = product == "coins3" ? "com.talmesh.pelloria.coins3" : product;
            Profile.Purchases.Add(sku, price: "", coinBalance: 0);
        }

        Assert.Equal(kind, Profile.Purchases.BuyerType);
        Restart();
        Assert.Equal(bought.Length, Profile.Purchases.File.Document!.Descendants("PurchasedProduct").Count());
    }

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

                // Some of these rewards do not exist. The game must not stumble over them.
                [
                    Reward("coin", 50),
                    Reward("power-1", 3),
                    Reward("", 9),
                    Reward("power-20", 2),
                    Reward("power-3", 9),
                    Reward("hat", 1),
                ],
        };
        const string order = "GPA.1";
        var purchase = new BoughtProduct(box, order, false);
        ProductDelivery.Give(purchase);
        Assert.Equal(50, purchase.Coins);

        Restart();
        Assert.Equal(coins + 50, Wallet.Balance);
        Assert.Equal(bombs + 3, OwnedPowers.CountOf(PowerIds.Bomb));
        Assert.Equal(1, Settings.GetInt("PurchaseStatus"));
        const int nearlyTwoHours = 7000;
        Assert.True(Settings.GetText(InfiniteLives.EndKey).ToLongOrDefault(0) >= UnixTime.Now + nearlyTwoHours);

        Assert.True(Profile.Purchases.HasOrder(order));
        var noted = Assert.Single(Profile.Purchases.File.Document!.Root!.Elements());
        Assert.Equal(
            ["1", "box", "$4.99", coins.ToString(CultureInfo.InvariantCulture), "-1"],
            new[] { "id", "sku", "price", "balance", "reason" }.Select(name => noted.Attribute(name)!.Value)
        );

        static PurchaseReward Reward(string type, int count) => new() { Kind = type, Count = count };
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
        Online.Current.Services.Telemetry = reports;
        CampaignManager.Instance.ReadReferrer(referrer);
        PurchaseTelemetry.Report("com.talmesh.pelloria.coins1", 1);
        Assert.Equal(source, reports.Events["purchase"]["CampaignSource"]);
        Assert.Equal(campaign, CampaignManager.Instance.CampaignName);
    }

    /// <param name="prices">What the player has paid so far, from the first to the last.</param>
    /// <param name="rule">The rule that applies: "1-..." up to two purchases, "2-..." for more.</param>
    /// <param name="price">Of the offer.</param>
    /// <param name="offer">The id of the offer with that price; -1 if there is none.</param>
    /// <param name="isLatest">The player has paid their highest price lately, so the offer is dearer.</param>
    [Theory]
    [InlineData("0.99,4.99", "1-1", 9.99, 15, true)]
    [InlineData("19.99,4.99", "1-2-2", 19.99, 4, false)]
    [InlineData("4.99,19.99", "1-2-1", 24.99, 4, true)]
    [InlineData("4.99,0.99,4.99,1.99", "2-1-1", 9.99, 15, true)]
    [InlineData("4.99,0.99,0.99", "2-1-2", 4.99, 14, false)]
    [InlineData("24.99,1.99,1.99,1.99,1.99", "2-2-5", 24.99, 4, false)]
    [InlineData("1.99,1.99,1.99,24.99,1.99", "2-2-4", 34.99, 5, true)]
    [InlineData("89.99", "1-2-1", 99.99, -1, true)]
    public void An_offer_follows_from_the_prices_that_were_paid(
        string prices,
        string rule,
        double price,
        int offer,
        bool isLatest
    )
    {
        var choice = OfferChoice.From([
            .. prices.Split(',').Select(one => float.Parse(one, CultureInfo.InvariantCulture)),
        ])!;
        Assert.Equal((rule, isLatest), (choice.Condition, choice.IsHighestAmongLatest));
        Assert.Equal(((float)price, offer), (choice.Price, choice.OfferId));
        Assert.Null(OfferChoice.From([]));
    }

    [Fact]
    public void The_makers_other_games_are_listed_in_their_order()
    {
        Start();
        LocalGameList.Replace([
            new LocalGameEntry
            {
                ID = 2,
                GameName = "B",
                IconName = "a,b",
                BannerName = "c",
            },
            new LocalGameEntry
            {
                ID = 1,
                GameName = "A",
                BannerName = "d,",
            },
        ]);
        // A damaged entry is skipped.
        Profile.Files.OtherGames.Document!.Root!.Add(new XElement("Games", new XAttribute("ID", "x")));

        Restart();
        Assert.Equal(["B", "A"], LocalGameList.Games.Select(game => game.GameName));
        Assert.Equal(4, GamePictureManager.Instance.ListedPictureCount);

        foreach (var game in new[] { "WL", "SO", "WL" })
            InstalledGames.Add(game);
        Assert.Equal("NA,WL,SO", InstalledGames.Codes);
    }

    [Fact]
    public void What_was_sent_to_a_friend_is_remembered_until_it_is_taken_away()
    {
        Start();
        const string kind = FriendRequestKind.Life;
        FriendRequestLog.Instance.InsertRequest("me", "friend", kind, 5);
        FriendRequestLog.Instance.InsertRequest("me", "friend", kind, 7);
        Restart();

        var sent = FriendRequestLog.Instance;
        Assert.Equal(5, sent.GetRequestTime("me", "friend", kind));
        Assert.Equal(0, sent.GetRequestTime("me", "other", kind));
        sent.RemoveRequest("me", "friend", kind);
        Assert.Equal(7, sent.GetRequestTime("me", "friend", kind));
    }
}
