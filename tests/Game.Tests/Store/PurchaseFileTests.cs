using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>
/// The files with purchases may be locked, damaged, or only half written. Nothing that was paid gets lost or comes
/// twice.
/// </summary>
public sealed class PurchaseFileTests : BuyingTest
{
    /// <summary>A backup program, say, may read the list of purchases while the game starts.</summary>
    [Fact]
    public void Earlier_purchases_stay_when_another_program_has_them_locked()
    {
        OpenMap();
        Buy(AdRemoval.Sku, PurchaseResult.Bought);

        Restart();
        var path = Path.Combine(Stage.DataFolder!, PurchaseLedger.FileName);
        using (new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.None))
        {
            GameStart.Open();
            Until(() => UserProfile.Instance != null);
            Stage.Run(3);
        }

        Ended.Clear();
        Buy(SmallPack, PurchaseResult.Bought);
        Assert.Equal(["coins1 True"], Ended);
        var ledger = new PurchaseLedger(Stage.DataFolder, _ => { });
        Assert.All([AdRemoval.Sku, SmallPack], product => Assert.NotNull(ledger.LastOf(product)));
        Assert.False(File.Exists(path + ".damaged"));
    }

    [Fact]
    public void A_damaged_list_of_purchases_is_kept_aside_and_the_next_one_begins_anew()
    {
        OpenMap();
        Restart();
        const string damaged = "[{";
        var path = Path.Combine(Stage.DataFolder!, PurchaseLedger.FileName);
        File.WriteAllText(path, damaged);

        StartAgain();
        Stage.Run(3);
        Buy(SmallPack, PurchaseResult.Bought);
        Assert.Equal(CoinsAtStart + SmallPackCoins, Wallet.Balance);
        Assert.Equal(damaged, File.ReadAllText(path + ".damaged"));
        Assert.NotNull(new PurchaseLedger(Stage.DataFolder, _ => { }).LastOf(SmallPack));
    }

    /// <summary>
    /// The player's files are as they were right after the coins had been written, or right before it. Either way the
    /// store has not heard that the player has the coins.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_game_that_is_killed_while_it_grants_does_so_once(bool wereCoinsWritten)
    {
        OpenMap();
        var before = ReadFiles();
        Buy(SmallPack, PurchaseResult.Bought);
        Assert.Equal(CoinsAtStart + SmallPackCoins, Wallet.Balance);
        var after = ReadFiles();
        var ledger = Path.Combine(Stage.DataFolder!, PurchaseLedger.FileName);

        Restart();
        foreach (var (file, content) in wereCoinsWritten ? after : before)
            File.WriteAllBytes(file, content);
        const string finished = "\"IsFinished\": true",
            open = "\"IsFinished\": false";
        var orders = File.ReadAllText(ledger);
        Assert.Contains(finished, orders);
        File.WriteAllText(ledger, orders.Replace(finished, open));

        StartAgain();
        Stage.Run(4);
        Assert.Equal((CoinsAtStart + SmallPackCoins, 1, "coins1"), Owned);
        Assert.Empty(OpenOrders);

        Dictionary<string, byte[]> ReadFiles()
        {
            PlayerFiles.Current.Flush();
            return Directory
                .GetFiles(Stage.DataFolder!)
                .Where(file => Path.GetFileName(file) != PurchaseLedger.FileName)
                .ToDictionary(file => file, File.ReadAllBytes);
        }
    }
}
