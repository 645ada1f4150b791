using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>What a purchase brings and leaves behind, and which offer follows from it.</summary>
public sealed class PurchaseTests : ProfileTest
{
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
        foreach (var product in products.Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            if (char.IsDigit(product[0]))
                PurchaseManager.Instance.Products.Add(new CatalogueProduct { Sku = product, BasePriceText = product });
            Profile.RecordPurchase(product == "coins3" ? "com.talmesh.pelloria.coins3" : product, "", 0, -1);
        }

        Assert.Equal(kind, Profile.PayingUserType);
        Restart();
        Assert.Equal(
            products.Split(',', StringSplitOptions.RemoveEmptyEntries).Length,
            Profile.PurchaseDocument!.Descendants("PurchasedProduct").Count()
        );
    }

    [Fact]
    public void A_product_gives_all_it_holds_and_is_noted_with_it()
    {
        Start();
        var (coins, bombs) = (UserProfile.CoinBalance, Profile.GetPowerCount(PowerIds.Bomb));
        var box = new CatalogueProduct
        {
            Sku = "box",
            Price = "$4.99",
            Rewards =
            [
                Reward("coin", 50),
                Reward("power-1", 3),
                Reward("", 9),
                Reward("power-20", 2),
                Reward("power-3", 9),
                Reward("hat", 1),
            ],
        };
        var purchase = new BoughtProduct(box, "GPA.1", false);
        UserProfile.GiveBoughtCoins(purchase);
        Assert.Equal(50, purchase.Coins);
        Restart();
        Assert.Equal(
            (coins + 50, bombs + 3, 1),
            (UserProfile.CoinBalance, Profile.GetPowerCount(PowerIds.Bomb), Settings.GetInt("PurchaseStatus"))
        );
        Assert.True(Profile.HasOrder("GPA.1"));
        var noted = Assert.Single(Profile.PurchaseDocument!.Root!.Elements());
        Assert.Equal(
            ["1", "box", "$4.99", coins.ToString(CultureInfo.InvariantCulture), "-1"],
            new[] { "id", "sku", "price", "balance", "reason" }.Select(name => noted.Attribute(name)!.Value)
        );
        Assert.True(Settings.GetText(InfiniteLives.EndKey).ToLongOrDefault(0) >= UnixTime.Now + 7000);

        static PurchaseReward Reward(string type, int count) => new() { Kind = type, Count = count };
    }

    /// <summary>As the store hands on what our own links to other games carry.</summary>
    [Theory]
    [InlineData("", "Google", "Organic")]
    [InlineData("utm_source=SA&utm_medium=x&utm_campaign=A%26B%3D1&odd&=", "SA", "A&B=1")]
    public void A_purchase_is_told_with_what_has_brought_the_player(string referrer, string source, string campaign)
    {
        Start();
        var reports = new NotedReports();
        Online.Current.Services.Telemetry = reports;
        CampaignManager.Instance.ReadReferrer(referrer);
        Profile.ReportPurchase("com.talmesh.pelloria.coins1", 1);
        Assert.Equal(
            (source, campaign),
            (reports.Events["purchase"]["CampaignSource"], CampaignManager.Instance.CampaignName)
        );
    }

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
        Assert.Equal(
            (rule, (float)price, offer, isLatest),
            (choice.Condition, choice.Price, choice.OfferId, choice.IsHighestAmongLatest)
        );
        Assert.Null(OfferChoice.From([]));
    }

    [Fact]
    public void The_makers_other_games_are_listed_in_their_order()
    {
        Start();
        Profile.ReplaceLocalGames([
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
        Profile.OtherGamesDocument!.Root!.Add(new XElement("Games", new XAttribute("ID", "x")));
        Restart();
        Assert.Equal(["B", "A"], UserProfile.LocalGames.Select(game => game.GameName));
        Assert.Equal(4, GamePictureManager.Instance.ListedPictureCount);
        foreach (var game in new[] { "WL", "SO", "WL" })
            Profile.AddInstalledGame(game);
        Assert.Equal("NA,WL,SO", Profile.OtherInstalledGames);
    }

    [Fact]
    public void What_was_sent_to_a_friend_is_remembered_until_it_is_taken_away()
    {
        Start();
        FriendRequestLog.Instance.InsertRequest("me", "friend", "send_life", "5");
        FriendRequestLog.Instance.InsertRequest("me", "friend", "send_life", "7");
        Restart();
        var sent = FriendRequestLog.Instance;
        Assert.Equal(
            (5, 0),
            (sent.GetRequestTime("me", "friend", "send_life"), sent.GetRequestTime("me", "other", "send_life"))
        );
        sent.RemoveRequest("me", "friend", "send_life");
        Assert.Equal(7, sent.GetRequestTime("me", "friend", "send_life"));
    }
}
