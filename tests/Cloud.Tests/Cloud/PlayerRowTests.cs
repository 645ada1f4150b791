using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>Rows beside the profile: purchases, how those play who pay, and what friends have reached.</summary>
public sealed class PlayerRowTests : DevicesTest
{
    private static void Save(string table, Row row) => Online.Current.Services.Tables.Save(table, row).Wait();

    private static Row? Load(string table, Row key) =>
        Online.Current.Services.Tables.Load(table, key).GetAwaiter().GetResult();

    [Fact]
    public void Purchases_are_read_in_their_order_each_time_anew_and_go_to_the_heir()
    {
        Play("laptop");
        Sync();
        var id = UserProfile.PlayerId;
        foreach (
            var (order, day) in new[]
            {
                ("second", "2026-01-02T00:00:00Z"),
                ("first", "2026-01-01T00:00:00Z"),
                ("third", "2026-01-03T00:00:00Z"),
            }
        )
            Save(
                "PL_PurchaseDetails",
                new Row
                {
                    ["Order_Id"] = id + order,
                    ["Unique_Id"] = id,
                    ["InAppType"] = order,
                    ["PurchaseDate"] = day,
                    ["Gold"] = 5,
                }
            );
        Online.Switches.PageSize = 2;
        for (var time = 0; time < 2; time++)
        {
            Gateway.FetchPurchases();
            Stage.Run(0.2f);
            Assert.Equal(["first", "second", "third"], Gateway.PurchasedKinds);
        }

        Gateway.MovePurchases(id, id + "-heir");
        Stage.Run(0.3f);
        Assert.Equal(
            [5, 5, 5],
            new[] { "first", "second", "third" }
                .Select(order => Load("PL_PurchaseDetails", new Row { ["Order_Id"] = id + order }))
                .Where(row => row!.Text("Unique_Id") == id + "-heir")
                .Select(row => row!.Number("Gold"))
        );
        Gateway.FetchPurchases();
        Stage.Run(0.2f);
        Assert.Empty(Gateway.PurchasedKinds);
    }

    [Fact]
    public void Only_those_who_pay_and_agreed_are_reported()
    {
        Play("laptop");
        Sync();
        static Row? Paying() => Load("PL_Payinguserdetails", new Row { ["Unique_Id"] = UserProfile.PlayerId });
        Profile.RecordPurchase("com.talmesh.pelloria.coins6", "", 0, -1);
        Settings.SetInt("TotalInAppCount", 2);
        Gateway.UpdatePayingPlayer();
        Stage.Run(0.1f);
        Assert.Null(Paying());
        ConsentController.Consent = new ConsentData { HasAcceptedTerms = true };
        Settings.SetInt(ConsentController.AgreedToAllKey, 1);
        Settings.SetInt("LevelShopCount", 4);
        Gateway.UpdatePayingPlayer();
        Stage.Run(0.1f);
        Assert.Equal("Whale", Paying()!.Text("UserType"));
        Assert.Equal(4, Paying()!.Number("LevelShopCount"));
        Assert.Equal(2, Paying()!.Number("TotalInAppCount"));
    }

    [Fact]
    public void The_best_row_of_a_friend_counts_and_their_best_score()
    {
        Play("laptop");
        Online.Switches.LogsInAs = new Person("", "Ann", "neighbour-1");
        FacebookManager.Instance.Login();
        Stage.Run(1);
        var social = FacebookManager.Instance;
        var mia = Random
            .Shared.NextInt64(1_000_000_000_000, long.MaxValue)
            .ToString(System.Globalization.CultureInfo.InvariantCulture);
        foreach (var (row, level, gold) in new[] { ("low", 40, 900), ("poor", 55, 100), ("rich", 55, 300) })
            Save(
                "PL_UserProfile",
                new Row
                {
                    ["Unique_Id"] = mia + row,
                    ["FB_Id"] = mia,
                    ["LastUnlockedLevel"] = level,
                    ["Gold"] = gold,
                }
            );
        Save(
            "PL_LevelData",
            new Row
            {
                ["Unique_Id"] = mia + "rich",
                ["LevelNo"] = 20,
                ["LevelScore"] = 700,
            }
        );
        var (levels, scores) = (0, 0);
        CloudGateway.OnFriendLevelsFetched += () => levels++;
        CloudGateway.OnFriendScoresFetched += _ => scores++;
        social.TakeFriends([new Person(mia, "Mia", "neighbour-2")]);
        Stage.Run(0.2f);
        Assert.Equal(1, levels);
        Assert.Equal(55, social.Find(mia)!.LastUnlockedLevel);
        Assert.Equal(mia + "rich", social.Find(mia)!.PlayerId);
        Gateway.FetchFriendScores(20);
        Stage.Run(0.2f);
        Assert.Equal(1, scores);
        Assert.Equal(700, social.FriendScores.Of(mia, 20));
        Assert.True(social.FriendScores.IsComplete(20));
        // Nobody has come so far: that is known at once.
        Gateway.FetchFriendScores(60);
        Assert.Equal(2, scores);
    }
}
