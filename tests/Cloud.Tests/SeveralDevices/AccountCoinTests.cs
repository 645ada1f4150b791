using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// Coins that are won, bought, granted and spent on several devices of an account. Each counts once, in the player's
/// row and on each device.
/// </summary>
public sealed class AccountCoinTests : AccountTest
{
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
        Assert.Equal(NewPlayer.Coins + 100, Wallet.Balance);
        Assert.Equal(100, CoinTotal.Purchased.Count);

        // The desktop spends some, and gets some without a network. The laptop gets others.
        Wallet.Spend(30);
        Online.Switches.IsOffline = true;
        Wallet.Add(5, CoinSource.Free);
        Play("laptop");
        Wallet.Add(7, CoinSource.Free);
        Stage.Run(1);

        Play("desktop");
        Sync();
        Sync();
        var together = NewPlayer.Coins + 100 - 30 + 5 + 7;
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
    /// All coins are spent on the laptop. The desktop still shows them, and spends them while the answer that they are
    /// gone is on its way.
    /// </summary>
    [Fact]
    public void Coins_spent_on_both_devices_do_not_return()
    {
        Play("laptop");
        Sync();
        var all = NewPlayer.Coins + 115;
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

    /// <summary>
    /// Somebody copies the game's folder to another device, with coins that the cloud has not heard of. From then on
    /// both devices say that they are the same one.
    /// </summary>
    /// <param name="lostAnswers">To the first synchronisation: with 3 the cloud has never answered before.</param>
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

        const int bought = 50 + 4 * 1000;
        var together = NewPlayer.Coins + bought;
        Assert.Equal(together, Wallet.Balance);
        Assert.Equal(bought, CoinTotal.Purchased.Count);
        Play("desktop");
        Sync();
        Assert.Equal(together, Wallet.Balance);
        Assert.Equal(together, OwnRow.Number("Gold"));
    }

    [Fact]
    public void Coins_that_the_makers_grant_come_once()
    {
        Play("laptop");
        Sync();
        Change(UserProfile.PlayerId, Platform.Change.Set("GoldsToAdd", 50));
        Sync();
        Sync();
        Assert.Equal(NewPlayer.Coins + 50, Wallet.Balance);
        Assert.Equal(50, CoinTotal.Purchased.Count);
        Assert.Equal(1, ShopCounts.Purchases);
        Assert.Equal(0, OwnRow.Number("GoldsToAdd"));

        // They can also take some back. That is no purchase.
        Change(UserProfile.PlayerId, Platform.Change.Set("GoldsToAdd", -20));
        Sync();
        Assert.Equal(NewPlayer.Coins + 50 - 20, Wallet.Balance);
        Assert.Equal(1, ShopCounts.Purchases);
    }

    /// <summary>
    /// A column of the player's row and what is typed there, and the player's balance and level afterwards.
    /// </summary>
    public static TheoryData<string, string, int, int> TypedNumbers => new()
    {
        { "GoldsToAdd", "50", NewPlayer.Coins + 50, 1 },
        { "Gold", "90", 90, 1 },
        // Nobody can read this one: what the player had counts.
        { "Gold", "9O", NewPlayer.Coins, 1 },
        { "LastUnlockedLevel", "5", NewPlayer.Coins, 5 },
    };

    [Theory]
    [MemberData(nameof(TypedNumbers))]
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

    /// <summary>The developer panel has a button for that.</summary>
    [Fact]
    public void The_rows_balance_can_be_taken_over_at_once()
    {
        Play("laptop");
        Sync();
        Wallet.Add(100, CoinSource.Free);
        Stage.Run(0.5f);
        const int inRow = 80;
        Change(UserProfile.PlayerId, Platform.Change.Set("Gold", inRow));

        var answers = 0;
        CoinDownload.OnFetched += () => answers++;
        CoinDownload.Fetch();
        Stage.Run(0.1f);
        Assert.Equal(inRow, Wallet.Balance);
        Assert.Equal(1, answers);
        Assert.Equal($"{inRow}", StoredValue("Gold", "devices/laptop/UserData.xml"));

        // Without a network there is no answer.
        Online.Switches.IsOffline = true;
        CoinDownload.Fetch();
        Stage.Run(0.1f);
        Assert.Equal(1, answers);
    }
}
