/*
 * Tests write rows straight into the cloud's tables, let the game fetch or report, and compare
 * what arrives. The helpers at the end save and load rows at once, while the game's own requests
 * need the stage to run before their answers count. The friend tests share one path: log in, save
 * rows under the friend's id, then add the friend, which starts the fetch of their level.
 */
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>Rows beside the profile: purchases, how those play who pay, and what friends have reached.</summary>
public sealed class PlayerRowTests : DevicesTest
{
    [Fact]
    public void Purchases_are_read_in_their_order_each_time_anew_and_go_to_the_heir()
    {
        Play("laptop");
        Sync();
        var id = UserProfile.PlayerId;
        string[] kinds = ["first", "second", "third"];
        // Saved out of order, so that the order of the names can only come from the dates.
        SavePurchase("second", "2026-01-02T00:00:00Z");
        SavePurchase("first", "2026-01-01T00:00:00Z");
        SavePurchase("third", "2026-01-03T00:00:00Z");

        // With two rows to a page, three purchases need a second page, both when they are fetched
        // and when they are moved.
        Online.Switches.PageSize = 2;
        // The second round shows that a fetch replaces the list: if it added to it, there would be
        // six names.
        for (var time = 0; time < 2; time++)
        {
            CloudPurchases.Fetch();
            Stage.Run(0.2f);
            Assert.Equal(kinds, CloudPurchases.ProductNames);
        }

        // Another row of the player goes on for this one.
        var heir = id + "-heir";
        Online.Send("move", services => PurchaseUpload.MoveAll(services.Tables, id, heir));
        Stage.Run(0.3f);
        foreach (var kind in kinds)
        {
            // The order's id is the key and still begins with the old player's id. Only the owner
            // in "Unique_Id" changes, and the other columns, such as the coins, stay.
            var row = Load("PL_PurchaseDetails", new Row { ["Order_Id"] = id + kind })!;
            Assert.Equal(heir, row.Text("Unique_Id"));
            Assert.Equal(5, row.Number("Gold"));
        }

        CloudPurchases.Fetch();
        Stage.Run(0.2f);
        Assert.Empty(CloudPurchases.ProductNames);

        void SavePurchase(string kind, string date) =>
            Save(
                "PL_PurchaseDetails",
                new Row
                {
                    ["Order_Id"] = id + kind,
                    ["Unique_Id"] = id,
                    ["InAppType"] = kind,
                    ["PurchaseDate"] = date,
                    ["Gold"] = 5,
                }
            );
    }

    [Fact]
    public void Only_those_who_pay_and_agreed_are_reported()
    {
        Play("laptop");
        Sync();

        // The player has bought the most expensive coins, and not agreed yet.
        const string dearest = "com.talmesh.pelloria.coins6",
            typeOfWhoBuysIt = "Whale";
        Profile.Purchases.Add(dearest, "", 0);
        // The reported total comes from this count and not from the list of purchases, which holds
        // only one.
        Settings.SetInt(ShopCounts.PurchasesKey, 2);
        PayingPlayerUpload.SendIfPaying();
        Stage.Run(0.1f);
        Assert.Null(ReportedRow());

        // Both this and the setting below are in place before the second attempt. Nothing else
        // that decides about the report changes, so the consent makes the difference.
        ConsentController.Consent = new ConsentData { HasAcceptedTerms = true };
        Settings.SetInt(ConsentController.AgreedToAllKey, 1);
        Settings.SetInt("LevelShopCount", 4);
        PayingPlayerUpload.SendIfPaying();
        Stage.Run(0.1f);
        var reported = ReportedRow()!;
        Assert.Equal(typeOfWhoBuysIt, reported.Text("UserType"));
        Assert.Equal(4, reported.Number("LevelShopCount"));
        Assert.Equal(2, reported.Number("TotalInAppCount"));

        static Row? ReportedRow() => Load("PL_Payinguserdetails", new Row { ["Unique_Id"] = UserProfile.PlayerId });
    }

    /// <summary>Mia has three rows. The highest level counts, and among equal ones the most coins.</summary>
    [Fact]
    public void The_best_row_of_a_friend_counts()
    {
        Play("laptop");
        LogInAsAnn();
        var mia = NewPerson("Mia", "neighbour-2");
        var best = mia.Id + "rich";
        // The most coins of all, 900, but level 40 loses to 55. Of the two rows with 55, the one
        // with 300 coins beats the one with 100.
        SaveProfile(mia, mia.Id + "low", level: 40, coins: 900);
        SaveProfile(mia, mia.Id + "poor", level: 55, coins: 100);
        SaveProfile(mia, best, level: 55, coins: 300);

        var answers = 0;
        // Listens before the friend is added, because adding is what starts the fetch. Three rows
        // of one friend still make one answer.
        FriendLevels.OnFetched += () => answers++;
        AddFriend(mia);
        Assert.Equal(1, answers);
        Assert.Equal(55, FacebookManager.Instance.Friends.Find(mia.Id)!.LastUnlockedLevel);
        Assert.Equal(best, FacebookManager.Instance.Friends.Find(mia.Id)!.PlayerId);
    }

    [Fact]
    public void Friends_scores_are_fetched_only_for_levels_that_one_of_them_has_reached()
    {
        const int won = 20,
            notReached = 60,
            score = 700;
        Play("laptop");
        LogInAsAnn();
        var mia = NewPerson("Mia", "neighbour-2");
        // Level 55 lies between the two levels asked for: 20 has been reached, 60 has not.
        SaveProfile(mia, mia.Id, level: 55, coins: 0);
        var result = new Row
        {
            ["Unique_Id"] = mia.Id,
            ["LevelNo"] = won,
            ["LevelScore"] = score,
        };
        Save("PL_LevelData", result);
        AddFriend(mia);

        var answers = 0;
        FriendScoreDownload.OnFetched += () => answers++;
        FriendScoreDownload.Fetch(won);
        Stage.Run(0.2f);
        Assert.Equal(1, answers);
        Assert.Equal(score, FacebookManager.Instance.FriendScores.Find(mia.Id, won));
        Assert.True(FacebookManager.Instance.FriendScores.HasAllScores(won));

        // The answer is known at once.
        FriendScoreDownload.Fetch(notReached);
        // The stage has not run since the call, so this answer came within it, without waiting for
        // the cloud.
        Assert.Equal(2, answers);
    }

    /// <summary>
    /// Waits until the row is stored, so the next line of a test can rely on it without running the
    /// stage.
    /// </summary>
    private static void Save(string table, Row row) => Online.Current.Services.Tables.Save(table, row).Wait();

    private static Row? Load(string table, Row key) =>
        Online.Current.Services.Tables.Load(table, key).GetAwaiter().GetResult();

    private void LogInAsAnn()
    {
        // Must be set before the login, which then takes this person.
        Online.Switches.ForcedLogin = new Person("", "Ann", "neighbour-1");
        FacebookManager.Instance.Login();
        Stage.Run(1);
    }

    private void AddFriend(Person friend)
    {
        // Adding starts the fetch of the friend's level, and the run below gives it time to
        // arrive. Rows of the friend must therefore be saved beforehand.
        FacebookManager.Instance.Friends.Add([friend]);
        Stage.Run(0.2f);
    }

    /// <summary>
    /// Rows of one person share "FB_Id" and differ in "Unique_Id", so a person can have several.
    /// Saving with an id already used would address the same row.
    /// </summary>
    private static void SaveProfile(Person who, string id, int level, int coins) =>
        Save(
            "PL_UserProfile",
            new Row
            {
                ["Unique_Id"] = id,
                ["FB_Id"] = who.Id,
                ["LastUnlockedLevel"] = level,
                ["Gold"] = coins,
            }
        );
}
