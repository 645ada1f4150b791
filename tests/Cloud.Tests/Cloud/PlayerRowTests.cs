/*
 * Puts rows straight into the cloud tables, lets the game's own upload and download code work on
 * them, and checks what that code reports or leaves behind. Save and Load block until the table
 * service has answered, so a test's rows are in place before the game asks for them. The game's
 * own requests are answered while the stage runs, which is why a fetch or upload is mostly
 * followed by a short Stage.Run before its outcome is asserted.
 */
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
        string[] kinds = ["first", "second", "third"];
        // Saved as second, first, third, so a list in the order of saving would fail; the dates
        // ascend as in kinds.
        SavePurchase("second", "2026-01-02T00:00:00Z");
        SavePurchase("first", "2026-01-01T00:00:00Z");
        SavePurchase("third", "2026-01-03T00:00:00Z");

        // Three rows at two to a page need a second page, so a fetch that stopped after the first
        // would miss "third".
        Online.Switches.PageSize = 2;
        // The second round shows that a fetch replaces the list: if it appended, there would be
        // six kinds.
        for (var time = 0; time < 2; time++)
        {
            CloudPurchases.Fetch();
            Stage.Run(0.2f);
            Assert.Equal(kinds, CloudPurchases.Kinds);
        }

        // Another row of the player goes on for this one.
        var heir = id + "-heir";
        PurchaseUpload.MoveAll(id, heir);
        Stage.Run(0.3f);
        foreach (var kind in kinds)
        {
            // The order keeps its Order_Id, which still begins with the old player's id; only the
            // owner in Unique_Id changes, and the gold stays.
            var row = Load("PL_PurchaseDetails", new Row { ["Order_Id"] = id + kind })!;
            Assert.Equal(heir, row.Text("Unique_Id"));
            Assert.Equal(5, row.Number("Gold"));
        }

        // The device still plays under the old id, which owns no rows any more, so the list has to
        // become empty and not keep its last content.
        CloudPurchases.Fetch();
        Stage.Run(0.2f);
        Assert.Empty(CloudPurchases.Kinds);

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

        // She has bought something, and not agreed yet.
        Profile.Purchases.Add("com.talmesh.pelloria.coins6", "", 0);
        Settings.SetInt("TotalInAppCount", 2);
        PayingPlayerUpload.SendIfPaying();
        Stage.Run(0.1f);
        Assert.Null(ReportedRow());

        ConsentController.Consent = new ConsentData { HasAcceptedTerms = true };
        Settings.SetInt(ConsentController.AgreedToAllKey, 1);
        Settings.SetInt("LevelShopCount", 4);
        PayingPlayerUpload.SendIfPaying();
        Stage.Run(0.1f);
        var reported = ReportedRow()!;
        Assert.Equal("Whale", reported.Text("UserType"));
        Assert.Equal(4, reported.Number("LevelShopCount"));
        // The count comes from the setting: it says 2, though only one purchase was added to the
        // profile.
        Assert.Equal(2, reported.Number("TotalInAppCount"));

        static Row? ReportedRow() => Load("PL_Payinguserdetails", new Row { ["Unique_Id"] = UserProfile.PlayerId });
    }

    [Fact]
    public void The_best_row_of_a_friend_counts_and_their_best_score()
    {
        Play("laptop");
        Online.Switches.LogsInAs = new Person("", "Ann", "neighbour-1");
        FacebookManager.Instance.Login();
        Stage.Run(1);
        var social = FacebookManager.Instance;

        // Mia has three rows. The highest level counts, and among equal ones the most coins.
        var mia = NewPerson("Mia", "neighbour-2");
        SaveProfile("low", level: 40, coins: 900);
        SaveProfile("poor", level: 55, coins: 100);
        SaveProfile("rich", level: 55, coins: 300);
        // The score hangs on the id of the "rich" row, so it is found through the row that won
        // above.
        var result = new Row
        {
            ["Unique_Id"] = mia.Id + "rich",
            ["LevelNo"] = 20,
            ["LevelScore"] = 700,
        };
        Save("PL_LevelData", result);

        var (levelAnswers, scoreAnswers) = (0, 0);
        FriendLevels.OnFetched += () => levelAnswers++;
        FriendScoreDownload.OnFetched += () => scoreAnswers++;
        // Adding a friend is enough to have the levels fetched; the test makes no call for that
        // itself.
        social.Friends.Add([mia]);
        Stage.Run(0.2f);
        Assert.Equal(1, levelAnswers);
        Assert.Equal(55, social.Friends.Find(mia.Id)!.LastUnlockedLevel);
        Assert.Equal(mia.Id + "rich", social.Friends.Find(mia.Id)!.PlayerId);

        FriendScoreDownload.Fetch(20);
        Stage.Run(0.2f);
        Assert.Equal(1, scoreAnswers);
        Assert.Equal(700, social.FriendScores.Of(mia.Id, 20));
        Assert.True(social.FriendScores.IsComplete(20));

        // Nobody has come as far as level 60: that is known at once.
        FriendScoreDownload.Fetch(60);
        // The stage has not run since the call, so the answer must come from within Fetch: Mia's
        // best level is 55, below 60.
        Assert.Equal(2, scoreAnswers);

        // Each name gives a row with its own Unique_Id but the same FB_Id, which makes them
        // several profiles of one friend.
        void SaveProfile(string name, int level, int coins) =>
            Save(
                "PL_UserProfile",
                new Row
                {
                    ["Unique_Id"] = mia.Id + name,
                    ["FB_Id"] = mia.Id,
                    ["LastUnlockedLevel"] = level,
                    ["Gold"] = coins,
                }
            );
    }
}
