using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// A player's row in the cloud, which all devices of the account share: coins, levels, league and offers.
/// </summary>
public sealed class AccountTests : DevicesTest
{
    /// <summary>Coins of a new player. They are neither free nor bought ones.</summary>
    private const int FirstCoins = 20;

    [Fact]
    public void A_new_player_gets_a_row()
    {
        Play("laptop");
        Sync();
        var row = ProfileRow.From(OwnRow);
        Assert.Equal(1, row.LastUnlockedLevel);
        Assert.Equal(FirstCoins, row.Coins);

        // What the makers may fill in later: levels and an offer of their own, coins, advertising.
        Assert.Equal("NA", row.OwnLevels);
        Assert.Equal("NA", row.OfferDate);
        Assert.Equal(0, row.OfferId);
        Assert.Equal(0, row.GrantedCoins);
        Assert.Equal(1, row.ShowsAds);
        Assert.Equal("0", row.SellType);
        Assert.Equal("N", row.UserType);

        Assert.Equal(Time.UtcNow.ToString("yyyy-MM-dd"), row.MadeOn);
        Assert.Equal(BuildInfo.Version, row.FirstVersion);
        Assert.Equal("Guest User", row.UserName);
        Assert.Equal("Bronze", row.League);
        Assert.Equal(1, LevelOf(UserProfile.PlayerId, 1)!.Number("LevelNo"));
    }

    /// <summary>Another device plays with the account from now on, and has not synchronised yet.</summary>
    private void Share(string device, string account)
    {
        Play(device);
        UserProfile.KeepId(account);
        Settings.SetText("UserUniqueId", account);
    }

    // ---- Coins ----

    /// <summary>
    /// All coins are spent on the laptop. The desktop still shows them, and spends them while the answer that they are
    /// gone is on its way.
    /// </summary>
    [Fact]
    public void Coins_spent_on_both_devices_do_not_return()
    {
        Play("laptop");
        Sync();
        const int all = FirstCoins + 115;
        Wallet.Add(115, CoinSource.Purchased);
        Sync();
        Share("desktop", UserProfile.PlayerId);
        Sync();

        Play("laptop");
        Wallet.Spend(all, updatesCloud: true);
        Stage.Run(1);

        Play("desktop");
        Assert.Equal(all, Wallet.Balance);
        ProfileSync.Begin();
        Wallet.Spend(all, updatesCloud: true);
        Stage.Run(1);
        Sync();
        Assert.Equal(0, Wallet.Balance);
        Assert.Equal(0, OwnRow.Number("Gold"));

        // The player owes nothing: what comes now is theirs.
        Wallet.Add(50, CoinSource.Free);
        Sync();
        Play("laptop");
        Sync();
        Assert.Equal(50, Wallet.Balance);
        Assert.Equal(50, OwnRow.Number("Gold"));
    }

    [Fact]
    public void Coins_of_two_devices_add_up()
    {
        Play("laptop");
        Sync();
        var account = UserProfile.PlayerId;
        Wallet.Add(100, CoinSource.Purchased);
        Sync();
        Share("desktop", account);
        Sync();
        Assert.Equal(FirstCoins + 100, Wallet.Balance);
        Assert.Equal(100, CoinTotal.Purchased.Count);

        // The desktop spends some, and gets some without a network. The laptop gets others.
        Wallet.Spend(30);
        Online.Switches.Offline = true;
        Wallet.Add(5, CoinSource.Free);
        Play("laptop");
        Wallet.Add(7, CoinSource.Free);
        Stage.Run(1);

        Play("desktop");
        Sync();
        Sync();
        const int together = FirstCoins + 100 - 30 + 5 + 7;
        Assert.Equal(together, Wallet.Balance);
        Assert.Equal(5 + 7, CoinTotal.Free.Count);
        Assert.Equal(100, CoinTotal.Purchased.Count);
        Assert.Equal(30, CoinTotal.Spent.Count);

        Play("laptop");
        Sync();
        Assert.Equal(together, Wallet.Balance);
        Assert.Equal(together, OwnRow.Number("Gold"));
    }

    /// <summary>
    /// Somebody copies the game's folder to another device, with coins that the cloud has not heard of. From then on
    /// both devices say that they are the same one.
    /// </summary>
    /// <param name="lostAnswers">3 if the cloud has never answered before.</param>
    [Theory]
    [InlineData(3)]
    [InlineData(0)]
    public void A_copied_folder_counts_its_coins_apart(int lostAnswers)
    {
        Play("laptop");
        Online.Switches.Read($"fail {lostAnswers} load profile");
        Sync();
        Wallet.Add(50, CoinSource.Purchased);

        Stage.Dispose();
        var devices = Path.Combine(Folder, "devices");
        Directory.CreateDirectory(Path.Combine(devices, "desktop"));
        foreach (var file in Directory.GetFiles(Path.Combine(devices, "laptop")))
            File.Copy(file, Path.Combine(devices, "desktop", Path.GetFileName(file)));

        foreach (var device in (string[])["desktop", "laptop", "desktop", "laptop"])
        {
            Play(device);
            Wallet.Add(1000, CoinSource.Purchased);
            Sync();
        }

        const int bought = 50 + 4 * 1000,
            together = FirstCoins + bought;
        Assert.Equal(together, Wallet.Balance);
        Assert.Equal(bought, CoinTotal.Purchased.Count);
        Play("desktop");
        Sync();
        Assert.Equal(together, Wallet.Balance);
        Assert.Equal(together, OwnRow.Number("Gold"));
    }

    /// <summary>
    /// Rows as versions before this one have written them. One has ended, and the other, its heir, goes on for it: each
    /// coin counts once, whoever looks. All coins were bought.
    /// </summary>
    /// <param name="heirsBook"> Where the coins of the heir have come from (see <see cref="CoinBook"/>).
    /// "d1:2:100:0:100:0" is a device named d1, after two changes, with a balance of 100, no free coins, 100 bought and
    /// none spent. </param>
    /// <param name="heirsCoins">The balance of its row.</param>
    /// <param name="expected">What the player has in the end.</param>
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
        Play("laptop");
        var tables = Online.Current.Services.Tables;
        // Other tests may use the same tables.
        var suffix = $"{Random.Shared.Next(1_000_000)}";
        var (heir, ended) = ("heir" + suffix, "ended" + suffix);
        var endedName = RowCoins.NameOf(new Row { ["Unique_Id"] = ended });
        await Save(heir, heirsBook, heirsCoins);
        await Save(ended, endedBook, endedCoins, goesOnAs: heir);

        for (var look = 0; look < 2; look++)
        {
            var report = new DeviceReport(ended, default, new CoinBook(), 1);
            var row = (await new AccountSync(tables).Sync(report))!.Row;
            Assert.Equal(expected, row.Number("Gold"));
            Assert.Equal(expected, row.Number("PurchasedGold"));
            if (heirsBook.EndsWith('x'))
                Assert.Contains("d1:1:100:0:100:0:7:x", row.Text("CoinBook"), StringComparison.Ordinal);
        }

        async Task Save(string id, string book, int coins, string goesOnAs = "")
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
                row["CoinBook"] = book.Replace("row-ended", endedName, StringComparison.Ordinal);
            if (goesOnAs.Length > 0)
                row["GoesOnAs"] = goesOnAs;
            await tables.Save("PL_UserProfile", row);
        }
    }

    /// <summary>
    /// A row has ended, and while its heir inherits, another device merges the heir with a third row.
    /// </summary>
    [Fact]
    public async Task Coins_reach_the_present_row_if_the_heir_ends_meanwhile()
    {
        Play("laptop");
        var tables = Online.Current.Services.Tables;
        var suffix = $"{Random.Shared.Next(1_000_000)}";
        var (ended, heir, third) = ("ended" + suffix, "heir" + suffix, "third" + suffix);
        await Save(ended, 100, goesOnAs: heir);
        await Save(heir, 50);
        await Save(third, 30);

        var report = new DeviceReport(ended, default, new CoinBook(), 1);
        var answer = await new AccountSync(new EndingRow(tables, heir, third)).Sync(report);
        Assert.Equal(third, answer!.Id);
        Assert.Equal(100 + 50 + 30, answer.Row.Number("Gold"));

        async Task Save(string id, int coins, string goesOnAs = "")
        {
            var row = new Row
            {
                ["Unique_Id"] = id,
                ["LastUnlockedLevel"] = 1,
                ["Gold"] = coins,
                ["PurchasedGold"] = coins,
                ["GoldsToAdd"] = 0,
            };
            if (goesOnAs.Length > 0)
                row["GoesOnAs"] = goesOnAs;
            await tables.Save("PL_UserProfile", row);
        }
    }

    /// <summary>Another device ends a row just before this one writes it.</summary>
    private sealed class EndingRow(ITables inner, string id, string heir) : ITables
    {
        private bool hasEnded;

        public Task<Row?> Load(string table, Row key) => inner.Load(table, key);

        public Task Save(string table, Row row, Must must = Must.Nothing) => inner.Save(table, row, must);

        public Task Put(string table, IReadOnlyList<Row> rows) => inner.Put(table, rows);

        public async Task Update(string table, Row key, Change[] changes, params Test[] only)
        {
            if (!hasEnded && key.Text("Unique_Id") == id)
            {
                hasEnded = true;
                await inner.Update(
                    table,
                    key,
                    [Platform.Change.Set("GoesOnAs", heir), Platform.Change.Set("CoinWrites", 1)]
                );
            }

            await inner.Update(table, key, changes, only);
        }

        public Task Delete(string table, Row key) => inner.Delete(table, key);

        public Task<Page> Query(string table, string? index, Row key, Row? from = null) =>
            inner.Query(table, index, key, from);

        public Task<Page> Scan(string table, Row? from = null, params Test[] only) => inner.Scan(table, from, only);
    }

    [Fact]
    public void Coins_that_the_makers_grant_come_once()
    {
        Play("laptop");
        Sync();
        Change(UserProfile.PlayerId, Platform.Change.Set("GoldsToAdd", 50));
        Sync();
        Sync();
        Assert.Equal(FirstCoins + 50, Wallet.Balance);
        Assert.Equal(50, CoinTotal.Purchased.Count);
        Assert.Equal(1, Settings.GetInt("TotalInAppCount"));
        Assert.Equal(0, OwnRow.Number("GoldsToAdd"));

        // They can also take some back. That is no purchase.
        Change(UserProfile.PlayerId, Platform.Change.Set("GoldsToAdd", -20));
        Sync();
        Assert.Equal(FirstCoins + 50 - 20, Wallet.Balance);
        Assert.Equal(1, Settings.GetInt("TotalInAppCount"));
    }

    /// <param name="column">Of the player's row.</param>
    /// <param name="coins">The player's balance afterwards.</param>
    /// <param name="level">The player's level afterwards.</param>
    [Theory]
    [InlineData("GoldsToAdd", "50", FirstCoins + 50, 1)]
    [InlineData("Gold", "90", 90, 1)]
    // Nobody can read this one: what the player had counts.
    [InlineData("Gold", "9O", FirstCoins, 1)]
    [InlineData("LastUnlockedLevel", "5", FirstCoins, 5)]
    public void A_number_that_the_makers_write_as_a_text_counts_and_becomes_one(
        string column,
        string typed,
        int coins,
        int level
    )
    {
        Play("laptop");
        Sync();
        Change(UserProfile.PlayerId, Platform.Change.Set(column, typed));
        Sync();
        Wallet.Add(1, CoinSource.Free);
        Sync();
        Assert.Equal(coins + 1, OwnRow.Number("Gold"));
        Assert.Equal(level, OwnRow.Number("LastUnlockedLevel"));
        Assert.True(OwnRow[column].IsNumber);
        Assert.Equal(coins + 1, Wallet.Balance);
    }

    [Fact]
    public void Before_a_spend_the_rows_balance_counts()
    {
        Play("laptop");
        Sync();
        Wallet.Add(100, CoinSource.Free);
        Stage.Run(0.5f);
        Change(UserProfile.PlayerId, Platform.Change.Set("Gold", 80));

        var answers = 0;
        CoinDownload.OnFetched += () => answers++;
        CoinDownload.Fetch();
        Stage.Run(0.1f);
        Assert.Equal(80, Wallet.Balance);
        Assert.Equal(1, answers);
        Assert.Equal("80", Gold("Gold", "devices/laptop/UserData.xml"));

        Online.Switches.Offline = true;
        CoinDownload.Fetch();
        Stage.Run(0.1f);
        Assert.Equal(1, answers);
    }

    // ---- What else the row holds ----

    [Fact]
    public void An_update_keeps_what_was_first()
    {
        Play("laptop");
        Sync();
        Change(
            UserProfile.PlayerId,
            Platform.Change.Set("FirstEntryDate", "2020-01-01"),
            Platform.Change.Set("ConsentReceived", 1),
            Platform.Change.Set("UserName", "Guest User")
        );

        const int offer = 5;
        PlayerName.TakeFromCloud("Ann");
        CloudOffer.Own.Restore(offer, "2026-01-04");
        CloudOffer.Own.MarkAsOver();
        ProfileUpload.Update(opensNextLevel: true);
        Stage.Run(0.1f);

        var row = OwnRow;
        Assert.Equal("2020-01-01", row.Text("FirstEntryDate"));
        Assert.Equal(1, row.Number("ConsentReceived"));
        Assert.Equal("Ann", row.Text("UserName"));
        // Offers that are over are stored with 100 more.
        Assert.Equal(100 + offer, row.Number("UserOfferId"));
        Assert.Equal(2, row.Number("LastUnlockedLevel"));
        Assert.Equal(1, UserProfile.LastUnlockedLevel);
        Assert.False(UnsentProgress.IsProfileUnsent);

        // Without a network nothing is written.
        Online.Switches.Offline = true;
        ProfileUpload.Update();
        Assert.True(UnsentProgress.IsProfileUnsent);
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
        Play("laptop");
        Sync();
        var player = UserProfile.PlayerId;
        Change(player, Platform.Change.Set("UserOfferId", 5), Platform.Change.Set("UserOfferStartDate", "2026-01-04"));
        PlayAgain();
        if (hasOtherPlayed)
        {
            PlayerLoading.Load("", 0);
            PlayerIdentity.Forget();
            Sync();
            CloudOffer.Give(7);
            PlayerLoading.Load(player, 0);
        }

        ProfileUpload.Update();
        Stage.Run(0.1f);
        Assert.Equal(player, UserProfile.PlayerId);
        Assert.Equal(5, OwnRow.Number("UserOfferId"));
        Assert.Equal("2026-01-04", OwnRow.Text("UserOfferStartDate"));
    }

    /// <param name="name">The league in the player's row.</param>
    /// <param name="stored">The number of the league that the device knows; there are 1 to 5.</param>
    [Theory]
    [InlineData("Gold", 1, LeagueType.Gold)]
    [InlineData("NA", 7, LeagueType.Ruby)]
    [InlineData("Wood", 0, LeagueType.Bronze)]
    [InlineData("", 4, LeagueType.Emerald)]
    public void The_rows_league_counts_if_it_is_one(string name, int stored, LeagueType expected)
    {
        Play("laptop");
        Sync();
        Settings.SetInt("CurrentLeagueStatus", stored);
        Change(UserProfile.PlayerId, Platform.Change.Set("CurrentLeague", name));
        Sync();
        Assert.Equal(expected, (LeagueType)Settings.GetInt("CurrentLeagueStatus"));
        Assert.Equal($"{expected}", OwnRow.Text("CurrentLeague"));
    }

    [Fact]
    public void Each_device_gets_the_better_result_of_every_level()
    {
        Play("laptop");
        Sync();
        var account = UserProfile.PlayerId;
        Win(score: 500, stars: 3);
        Win(score: 100);
        Sync();

        // The desktop has won one level more, and is better in the second.
        Share("desktop", account);
        Win(score: 400, stars: 1);
        Win(score: 900, stars: 2);
        Win(score: 70);
        Sync();
        Assert.Equal(4, UserProfile.LastUnlockedLevel);
        Assert.Equal(500, LevelRecords.Find(1, "")!.LevelScore);
        Assert.Equal(3, LevelRecords.Find(1, "")!.LevelStar);
        Assert.Equal(900, LevelRecords.Find(2, "")!.LevelScore);

        Play("laptop");
        Sync();
        Assert.Equal(4, UserProfile.LastUnlockedLevel);
        Assert.Equal(900, LevelRecords.Find(2, "")!.LevelScore);
        Assert.Equal(70, LevelRecords.Find(3, "")!.LevelScore);
        Assert.Equal(500, LevelOf(account, 1)!.Number("LevelScore"));
        Assert.Equal(4, OwnRow.Number("LastUnlockedLevel"));

        // All of that is stored.
        PlayAgain();
        Assert.Equal(4, UserProfile.LastUnlockedLevel);
        Assert.Equal(900, LevelRecords.Find(2, "")!.LevelScore);
    }
}
