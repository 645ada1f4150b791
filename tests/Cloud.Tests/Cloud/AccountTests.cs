using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

public sealed class AccountTests : DevicesTest
{
    [Fact]
    public void A_new_player_gets_a_row()
    {
        Play("a");
        Sync();
        var row = ProfileRow.From(OwnRow);
        Assert.Equal(1, row.LastUnlockedLevel);
        Assert.Equal(20, row.Gold);
        Assert.Equal("NA", row.XmlName);
        Assert.Equal("NA", row.UserOfferStartDate);
        Assert.Equal(0, row.UserOfferId);
        Assert.Equal(0, row.GoldsToAdd);
        Assert.Equal(1, row.ShowAds);
        Assert.Equal("0", row.SellType);
        Assert.Equal("N", row.UserType);
        Assert.Equal(Time.UtcNow.ToString("yyyy-MM-dd"), row.FirstEntryDate);
        Assert.Equal(Profile.AppVersion, row.InstalledVersion);
        Assert.Equal("Guest User", row.UserName);
        Assert.Equal("Bronze", row.CurrentLeague);
        Assert.Equal(1, LevelOf(UserProfile.PlayerId, 1)!.Number("LevelNo"));
    }

    /// <summary>Another device comes to the account.</summary>
    private void Share(string device, string account)
    {
        Play(device);
        UserProfile.KeepId(account);
        Settings.SetText("UserUniqueId", account);
        Sync();
    }

    /// <summary>
    /// The other device still shows them, and spends them while the answer that they are gone is on its way.
    /// </summary>
    [Fact]
    public void Coins_spent_on_both_devices_do_not_return()
    {
        Play("a");
        Sync();
        UserProfile.AddCoins(115, source: "Purchased");
        Sync();
        Share("b", UserProfile.PlayerId);
        Play("a");
        UserProfile.SpendCoins(135, updatesCloud: true);
        Stage.Run(1);
        Play("b");
        Assert.Equal(135, UserProfile.CoinBalance);
        Gateway.BeginSync(UserProfile.PlayerId);
        UserProfile.SpendCoins(135, updatesCloud: true);
        Stage.Run(1);
        Sync();
        Assert.Equal(0, UserProfile.CoinBalance);
        Assert.Equal(0, OwnRow.Number("Gold"));
        // What comes now is theirs.
        UserProfile.AddCoins(50, source: "Free");
        Sync();
        Play("a");
        Sync();
        Assert.Equal(50, UserProfile.CoinBalance);
        Assert.Equal(50, OwnRow.Number("Gold"));
    }

    [Fact]
    public void Coins_of_two_devices_add_up()
    {
        Play("a");
        Sync();
        var account = UserProfile.PlayerId;
        UserProfile.AddCoins(100, source: "Purchased");
        Sync();
        Share("b", account);
        Assert.Equal(120, UserProfile.CoinBalance);
        Assert.Equal(100, UserProfile.GetPurchasedCoins());
        // Spends are not always sent, and an answer gets lost.
        UserProfile.SpendCoins(30);
        Online.Switches.Offline = true;
        UserProfile.AddCoins(5, source: "Free");
        Play("a");
        UserProfile.AddCoins(7, source: "Free");
        Stage.Run(1);
        Play("b");
        Sync();
        Sync();
        Assert.Equal(102, UserProfile.CoinBalance);
        Assert.Equal(12, UserProfile.GetFreeCoins());
        Assert.Equal(100, UserProfile.GetPurchasedCoins());
        Assert.Equal(30, UserProfile.GetSpentCoins());
        Play("a");
        Sync();
        Assert.Equal(102, UserProfile.CoinBalance);
        Assert.Equal(102, OwnRow.Number("Gold"));
    }

    /// <summary>With coins that the cloud has not heard of, before it has ever answered or later.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(0)]
    public void A_copied_folder_counts_its_coins_apart(int lostAnswers)
    {
        Play("a");
        (Online.Switches.FailNext, Online.Switches.FailOnly) = (lostAnswers, "load profile");
        Sync();
        UserProfile.AddCoins(50, source: "Purchased");
        Stage.Dispose();
        var devices = Path.Combine(Folder, "devices");
        Directory.CreateDirectory(Path.Combine(devices, "b"));
        foreach (var file in Directory.GetFiles(Path.Combine(devices, "a")))
            File.Copy(file, Path.Combine(devices, "b", Path.GetFileName(file)));
        foreach (var device in (string[])["b", "a", "b", "a"])
        {
            Play(device);
            UserProfile.AddCoins(1000, source: "Purchased");
            Sync();
        }

        Assert.Equal(4070, UserProfile.CoinBalance);
        Assert.Equal(4050, UserProfile.GetPurchasedCoins());
        Play("b");
        Sync();
        Assert.Equal(4070, UserProfile.CoinBalance);
        Assert.Equal(4070, OwnRow.Number("Gold"));
    }

    /// <summary>
    /// Rows as versions before this one have written them. One has ended, and the other goes on for it: each coin
    /// counts once, whoever looks.
    /// </summary>
    [Theory]
    // What was granted stood under one name in all rows.
    [InlineData("d1:1:100:0:100:0 gifts:1:50:0:50:0", 150, "d2:1:200:0:200:0 gifts:3:70:0:70:0", 270, 420)]
    // A device had lost its settings, and went on with the same coins under another id.
    [InlineData("d1:2:1000:0:1000:0", 1000, "d1:2:1000:0:1000:0", 1000, 1000)]
    [InlineData("d1:2:1000:0:1000:0", 1000, "d1:3:1300:0:1300:0", 1300, 1300)]
    // The heir has had all of it in one sum.
    [InlineData("d1:1:100:0:100:0 row-ended:5:30:0:30:0", 130, "d2:4:30:0:30:0", 30, 130)]
    // Nobody had counted yet, or somebody has written a balance by hand.
    [InlineData("", 40, "", 30, 70)]
    [InlineData("d1:1:100:0:100:0", 140, "d2:1:10:0:10:0", 10, 150)]
    // Of a later version: it has more to say.
    [InlineData("d1:1:100:0:100:0:7:x", 100, "d2:1:10:0:10:0", 10, 110)]
    public async Task Two_rows_of_any_version_become_one(
        string heirsBook,
        int heirsCoins,
        string endedBook,
        int endedCoins,
        int expected
    )
    {
        Play("a");
        var tables = Online.Current.Services.Tables;
        var suffix = $"{Random.Shared.Next(1_000_000)}";
        await Save("heir" + suffix, heirsBook, heirsCoins, "");
        await Save("ended" + suffix, endedBook, endedCoins, "heir" + suffix);
        for (var look = 0; look < 2; look++)
        {
            var row = (
                await new AccountRows(tables).Sync(new DeviceReport("ended" + suffix, default, new CoinBook(), 1))
            )!.Row;
            Assert.Equal(expected, row.Number("Gold"));
            Assert.Equal(expected, row.Number("PurchasedGold"));
            if (heirsBook.EndsWith('x'))
                Assert.Contains("d1:1:100:0:100:0:7:x", row.Text("CoinBook"), StringComparison.Ordinal);
        }

        async Task Save(string id, string book, int coins, string heir)
        {
            var row = new Row
            {
                ["Unique_Id"] = id,
                ["LastUnlockedLevel"] = 1,
                ["Gold"] = coins,
                ["PurchasedGold"] = coins,
                ["GoldsToAdd"] = 0,
            };
            if (book.Length > 0)
                row["CoinBook"] = book.Replace(
                    "row-ended",
                    "row-" + ("ended" + suffix)[^Math.Min(12, 5 + suffix.Length)..],
                    StringComparison.Ordinal
                );
            if (heir.Length > 0)
                row["GoesOnAs"] = heir;
            await tables.Save("PL_UserProfile", row);
        }
    }

    [Fact]
    public void Coins_that_the_makers_grant_come_once()
    {
        Play("a");
        Sync();
        Change(UserProfile.PlayerId, Platform.Change.Set("GoldsToAdd", 50));
        Sync();
        Sync();
        Assert.Equal(70, UserProfile.CoinBalance);
        Assert.Equal(50, UserProfile.GetPurchasedCoins());
        Assert.Equal(1, Settings.GetInt("TotalInAppCount"));
        Assert.Equal(0, OwnRow.Number("GoldsToAdd"));
        Change(UserProfile.PlayerId, Platform.Change.Set("GoldsToAdd", -20));
        Sync();
        Assert.Equal(50, UserProfile.CoinBalance);
        Assert.Equal(1, Settings.GetInt("TotalInAppCount"));
    }

    [Theory]
    [InlineData("GoldsToAdd", "50", 70, 1)]
    [InlineData("Gold", "90", 90, 1)]
    // Nobody can read this one: what the player had counts.
    [InlineData("Gold", "9O", 20, 1)]
    [InlineData("LastUnlockedLevel", "5", 20, 5)]
    public void A_number_that_the_makers_write_as_a_text_counts_and_becomes_one(
        string name,
        string typed,
        int coins,
        int level
    )
    {
        Play("a");
        Sync();
        Change(UserProfile.PlayerId, Platform.Change.Set(name, typed));
        Sync();
        UserProfile.AddCoins(1, source: "Free");
        Sync();
        Assert.Equal(coins + 1, OwnRow.Number("Gold"));
        Assert.Equal(level, OwnRow.Number("LastUnlockedLevel"));
        Assert.True(OwnRow[name].IsNumber);
        Assert.Equal(coins + 1, UserProfile.CoinBalance);
    }

    [Fact]
    public void Before_a_spend_the_rows_balance_counts()
    {
        Play("a");
        Sync();
        UserProfile.AddCoins(100, source: "Free");
        Stage.Run(0.5f);
        Change(UserProfile.PlayerId, Platform.Change.Set("Gold", 80));
        var told = 0;
        CloudGateway.OnCoinsFetched += _ => told++;
        Gateway.FetchCoins();
        Stage.Run(0.1f);
        Assert.Equal(80, UserProfile.CoinBalance);
        Assert.Equal(1, told);
        Assert.Equal("80", Gold("Gold", "devices/a/UserData.xml"));
        Online.Switches.Offline = true;
        Gateway.FetchCoins();
        Stage.Run(0.1f);
        Assert.Equal(1, told);
    }

    [Fact]
    public void An_update_keeps_what_was_first()
    {
        Play("a");
        Sync();
        Change(
            UserProfile.PlayerId,
            Platform.Change.Set("FirstEntryDate", "2020-01-01"),
            Platform.Change.Set("ConsentReceived", 1),
            Platform.Change.Set("UserName", "Guest User")
        );
        Profile.SetUserName("Ann");
        Gateway.OwnOffer.Restore(5, "2026-01-04");
        Gateway.OwnOffer.MarkAsOver();
        CloudSession.Instance.IpAddress = new string('1', 21);
        List<CloudGateway.RequestStatus> told = [];
        Gateway.UpdateProfile(callback: told.Add, opensNextLevel: true);
        Stage.Run(0.1f);
        var row = OwnRow;
        Assert.Equal("2020-01-01", row.Text("FirstEntryDate"));
        Assert.Equal(1, row.Number("ConsentReceived"));
        Assert.Equal("Ann", row.Text("UserName"));
        Assert.Equal(105, row.Number("UserOfferId"));
        Assert.Equal("Proxy", row.Text("IpAddress"));
        Assert.Equal(2, row.Number("LastUnlockedLevel"));
        Assert.Equal(1, UserProfile.LastUnlockedLevel);
        Online.Switches.Offline = true;
        Gateway.UpdateProfile(callback: told.Add);
        // Now the cloud is switched off.
        (Online.Switches.Offline, Constants.IsCloudEnabled) = (false, false);
        Gateway.UpdateProfile(callback: told.Add);
        Assert.Equal(
            [
                CloudGateway.RequestStatus.Success,
                CloudGateway.RequestStatus.Failure,
                CloudGateway.RequestStatus.Failure,
            ],
            told
        );
    }

    /// <summary>
    /// The row is written before it is read: after a start, or after somebody else has played with an offer of their
    /// own.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_running_offer_stays_the_players(bool hasOtherPlayed)
    {
        Play("a");
        Sync();
        var player = UserProfile.PlayerId;
        Change(player, Platform.Change.Set("UserOfferId", 5), Platform.Change.Set("UserOfferStartDate", "2026-01-04"));
        PlayAgain();
        if (hasOtherPlayed)
        {
            Gateway.LoadPlayer("", 0);
            Gateway.ForgetPlayerId();
            Sync();
            Gateway.GiveOffer(7);
            Gateway.LoadPlayer(player, 0);
        }

        Gateway.UpdateProfile();
        Stage.Run(0.1f);
        Assert.Equal(player, UserProfile.PlayerId);
        Assert.Equal(5, OwnRow.Number("UserOfferId"));
        Assert.Equal("2026-01-04", OwnRow.Text("UserOfferStartDate"));
    }

    [Theory]
    [InlineData("Gold", 1, 3)]
    [InlineData("NA", 7, 5)]
    [InlineData("Wood", 0, 1)]
    [InlineData("", 4, 4)]
    public void The_rows_league_counts_if_it_is_one(string name, int stored, int expected)
    {
        Play("a");
        Sync();
        Settings.SetInt("CurrentLeagueStatus", stored);
        Change(UserProfile.PlayerId, Platform.Change.Set("CurrentLeague", name));
        Sync();
        Assert.Equal(expected, Settings.GetInt("CurrentLeagueStatus"));
        Assert.Equal(((LeagueType)expected).ToString(), OwnRow.Text("CurrentLeague"));
    }

    [Fact]
    public void Each_device_gets_the_better_result_of_every_level()
    {
        Play("a");
        Sync();
        var account = UserProfile.PlayerId;
        Win(score: 500, stars: 3);
        Win(score: 100);
        Sync();
        Play("b");
        UserProfile.KeepId(account);
        Settings.SetText("UserUniqueId", account);
        Win(score: 400, stars: 1);
        Win(score: 900, stars: 2);
        Win(score: 70);
        Sync();
        Assert.Equal(4, UserProfile.LastUnlockedLevel);
        Assert.Equal(500, Profile.GetLevelRecord(1, "")!.LevelScore);
        Assert.Equal(3, Profile.GetLevelRecord(1, "")!.LevelStar);
        Assert.Equal(900, Profile.GetLevelRecord(2, "")!.LevelScore);
        Play("a");
        Sync();
        Assert.Equal(4, UserProfile.LastUnlockedLevel);
        Assert.Equal(900, Profile.GetLevelRecord(2, "")!.LevelScore);
        Assert.Equal(70, Profile.GetLevelRecord(3, "")!.LevelScore);
        Assert.Equal(500, LevelOf(account, 1)!.Number("LevelScore"));
        Assert.Equal(4, OwnRow.Number("LastUnlockedLevel"));
        PlayAgain();
        Assert.Equal(4, UserProfile.LastUnlockedLevel);
        Assert.Equal(900, Profile.GetLevelRecord(2, "")!.LevelScore);
    }
}
