using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>However a purchase ends, the player has what was paid for, once.</summary>
public sealed class BuyingTests : WindowPlayTest
{
    private const string Coins = "com.talmesh.pelloria.coins1",
        MoreCoins = "com.talmesh.pelloria.coins2",
        Box = "com.talmesh.pelloria.startupofferbundle1";

    private const int CoinsAtStart = 20;

    /// <summary>Coins that each product brings.</summary>
    private const int SmallPackCoins = 30,
        BigPackCoins = 80,
        BoxCoins = 70,
        AdRemovalCoins = 25;

    /// <summary>What the game has told of ended purchases: "coins1 True" for one that succeeded.</summary>
    private readonly List<string> ended = [];

    /// <summary>
    /// What the player has: coins, the number of purchases, and the products of those that are recorded, such as
    /// "coins1 coins2".
    /// </summary>
    private static (int Coins, int Count, string Recorded) Owned =>
        (
            Wallet.Balance,
            ShopCounts.Purchases,
            string.Join(' ', UserProfile.Instance.Purchases.Skus.Select(sku => sku.Split('.')[^1]))
        );

    private static IReadOnlyList<StoreOrder> OpenOrders =>
        new PurchaseLedger(Stage.Current.DataFolder, _ => { }).OpenOrders;

    private void Buy(string product, PurchaseEnd end, float wait = 3)
    {
        PurchaseManager.OnPurchaseCompleted -= Note;
        PurchaseManager.OnPurchaseCompleted += Note;
        Online.Switches.PurchaseEnds = end;
        PurchaseManager.Instance.PurchaseProduct(product);
        Stage.Run(wait);
    }

    private void Note(string product, bool isDone) => ended.Add($"{product.Split('.')[^1]} {isDone}");

    private void OpenMap()
    {
        OpenMap(level: 13);
        Stage.Run(3);
    }

    [Fact]
    public void What_is_paid_arrives_with_its_record_and_the_store_is_told()
    {
        OpenMap();
        var bombs = OwnedPowers.CountOf(PowerIds.Bomb);

        Buy(Box, PurchaseEnd.Bought);
        Assert.Equal(["startupofferbundle1 True"], ended);
        Assert.Equal((CoinsAtStart + BoxCoins, 1, "startupofferbundle1"), Owned);
        Assert.Equal(bombs + 2, OwnedPowers.CountOf(PowerIds.Bomb));
        Assert.Equal("PurchaseSuccess", Top);
        Assert.Empty(OpenOrders);
        Assert.Single(Online.Current.History, line =>
            line.StartsWith("tell PL_PurchaseDetails: Done", StringComparison.Ordinal)
        );

        StartAgain();
        Stage.Run(3);
        Assert.Equal((CoinsAtStart + BoxCoins, 1, "startupofferbundle1"), Owned);
    }

    /// <summary>
    /// Every counter of coins on the screen shows the same number, from the moment when the coins belong to the player.
    /// </summary>
    [Theory]
    [InlineData(MoreCoins, BigPackCoins)]
    [InlineData(Box, BoxCoins)]
    [InlineData(AdRemoval.Product, AdRemovalCoins)]
    [InlineData("a clip", 2)]
    public void Counters_climb_once_and_only_when_the_coins_fly(string product, int coins)
    {
        OpenMap();
        PrepareClip(isWatched: true);
        StarterPackController.Instance.Withdraw();
        ShopScreen.Open(ScreenNames.Map);
        Stage.Run(1);

        if (product == "a clip")
            Tap("btn-video");
        else
            Buy(product, PurchaseEnd.Bought, wait: 0.1f);
        Until(() => Wallet.Balance > CoinsAtStart);

        var shown = CoinsAtStart;
        var end = Stage.RealTime + 5;
        while (Stage.RealTime < end)
        {
            Stage.Step();
            var counts = Stage
                .FindAll<CoinLabel>()
                .Where(one => one.Object.ActiveInTree)
                .Select(one => int.Parse(one.CoinsText!.Text))
                .Distinct();
            var count = Assert.Single(counts);
            var most = Top == "PurchaseSuccess" ? CoinsAtStart + coins : CoinsAtStart;
            Assert.InRange(count, shown, most);
            shown = count;
        }

        Assert.Equal(CoinsAtStart + coins, shown);
        Assert.Equal(CoinsAtStart + coins, Wallet.Balance);
    }

    [Theory]
    [InlineData(PurchaseEnd.Cancelled)]
    [InlineData(PurchaseEnd.Owned)]
    public void What_is_not_paid_changes_nothing(PurchaseEnd end)
    {
        OpenMap();
        Buy(Coins, end);
        Assert.Equal(["coins1 False"], ended);
        Assert.Equal((CoinsAtStart, 0, ""), Owned);
        Assert.True(InputController.IsInputEnabled);
    }

    [Fact]
    public void What_the_store_does_not_sell_ends_in_a_consolation()
    {
        OpenMap();
        PurchaseManager.Instance.PurchaseProduct("com.talmesh.pelloria.hat");
        // A synchronisation that ends meanwhile gives nothing back.
        ProfileSync.Begin();

        Stage.Run(14);
        Assert.False(InputController.IsInputEnabled);
        Stage.Run(3);
        Assert.Equal(("InAppFailVideo", true), (Top, InputController.IsInputEnabled));
        Assert.Equal((CoinsAtStart, 0, ""), Owned);
    }

    /// <summary>
    /// The game starts without a network, so the store could not be asked for its products. The player buys in a sale
    /// when the network is back.
    /// </summary>
    /// <param name="delay">Seconds until the store answers.</param>
    /// <param name="fault">"fail 9 silent products": the next nine questions for products are never answered.</param>
    /// <param name="hasOpenOrder">The same product was ordered in an earlier run, and is not paid yet.</param>
    /// <param name="timeout">Seconds in which the player must know how it ended.</param>
    /// <param name="coins">What the player has in the end: 100 with the purchase, 20 without it.</param>
    [Theory]
    [InlineData(0, "", false, 5, 100)]
    [InlineData(4, "", false, 9, 100)]
    [InlineData(0, "fail 9 silent products", false, 17, 20)]
    [InlineData(0, "", true, 5, 100)]
    public void Who_buys_in_a_sale_when_the_network_has_come_gets_it_once_or_is_told_soon(
        double delay,
        string fault,
        bool hasOpenOrder,
        float timeout,
        int coins
    )
    {
        OpenMap();
        if (hasOpenOrder)
            Buy(OneTimeOfferManager.ProductForNew, PurchaseEnd.Later);

        // The next start has no network.
        Restart();
        Online.Switches.Offline = true;
        Online.Switches.PurchaseEnds = PurchaseEnd.Bought;
        GameStart.Open();
        Until(() => UserProfile.Instance != null);
        Stage.Run(10);
        ToMap();

        // The network is back, and the sale begins.
        Online.Switches.Offline = false;
        Stage.Run(1);
        CommonSaleClock.Instance.StartTimer(TimeSpan.FromHours(1));
        MapController.Instance!.CommonSaleButton.OpenSale();
        Stage.Run(1);

        // An impatient player presses the button twice.
        Online.Switches.Delay = delay;
        Online.Switches.Read(fault);
        Tap("btn-buy");
        Stage.Run(0.6f);
        new SimplePlayer(Stage, Stage.Random).Press("btn-buy");

        var lastWindow = coins > CoinsAtStart ? "PurchaseSuccess" : nameof(InAppFailVideo);
        Until(() => Top == lastWindow, timeout);
        Assert.Equal((lastWindow, coins), (Top, Wallet.Balance));

        // Nothing comes twice, and nothing stays open.
        Stage.Run(20);
        Assert.Equal(coins, Wallet.Balance);
        Assert.True(InputController.IsInputEnabled);
        Assert.Empty(OpenOrders);
    }

    [Fact]
    public void Who_restores_purchases_waits_for_the_store()
    {
        OpenMap();
        Online.Switches.Delay = 3;
        PurchaseRestoring.Begin();
        Stage.Run(2);
        Assert.False(InputController.IsInputEnabled);
        Stage.Run(2);
        Assert.True(InputController.IsInputEnabled);
    }

    [Fact]
    public void What_is_paid_later_arrives_with_the_next_start_all_of_it_and_once()
    {
        OpenMap();
        Buy(Coins, PurchaseEnd.Later);
        Buy(MoreCoins, PurchaseEnd.Later);
        Buy(Coins, PurchaseEnd.Bought);
        Assert.Equal((CoinsAtStart + SmallPackCoins, 1, "coins1"), Owned);

        ended.Clear();
        for (var start = 0; start < 2; start++)
        {
            StartAgain();
            Stage.Run(4);
            Assert.Equal((CoinsAtStart + 2 * SmallPackCoins + BigPackCoins, 3, "coins1 coins1 coins2"), Owned);
            Assert.Empty(OpenOrders);
        }

        // Nobody in this run has asked for them.
        Assert.Empty(ended);
        Assert.DoesNotContain("PurchaseSuccess", ScreenStack.Instance.OpenScreens.Select(window => window.Name));
    }

    /// <summary>A backup program, say, may read the list of purchases while the game starts.</summary>
    [Fact]
    public void Earlier_purchases_stay_when_another_program_has_them_locked()
    {
        OpenMap();
        Buy(AdRemoval.Product, PurchaseEnd.Bought);

        Restart();
        var path = Path.Combine(Stage.DataFolder!, PurchaseLedger.FileName);
        using (new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.None))
        {
            GameStart.Open();
            Until(() => UserProfile.Instance != null);
            Stage.Run(3);
        }

        ended.Clear();
        Buy(Coins, PurchaseEnd.Bought);
        Assert.Equal(["coins1 True"], ended);
        var ledger = new PurchaseLedger(Stage.DataFolder, _ => { });
        Assert.All([AdRemoval.Product, Coins], product => Assert.NotNull(ledger.LastOf(product)));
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
        Buy(Coins, PurchaseEnd.Bought);
        Assert.Equal(CoinsAtStart + SmallPackCoins, Wallet.Balance);
        Assert.Equal(damaged, File.ReadAllText(path + ".damaged"));
        Assert.NotNull(new PurchaseLedger(Stage.DataFolder, _ => { }).LastOf(Coins));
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
        Buy(Coins, PurchaseEnd.Bought);
        Assert.Equal(CoinsAtStart + SmallPackCoins, Wallet.Balance);
        var after = ReadFiles();
        var ledger = Path.Combine(Stage.DataFolder!, PurchaseLedger.FileName);

        Restart();
        foreach (var (file, content) in wereCoinsWritten ? after : before)
            File.WriteAllBytes(file, content);
        File.WriteAllText(ledger, File.ReadAllText(ledger).Replace("\"IsFinished\": true", "\"IsFinished\": false"));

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

    [Fact]
    public void A_game_free_of_advertising_is_so_at_once_and_stays_so()
    {
        OpenMap();
        BannerAdController.ExpectBanner();
        Assert.True(MapScreen.Instance!.Object.Require<OtherGamesOnMap>().Container!.ActiveSelf);
        Buy(AdRemoval.Product, PurchaseEnd.Bought);
        Assert.False(MapScreen.Instance.Object.Require<OtherGamesOnMap>().Container!.ActiveSelf);
        Assert.Equal((true, false), (AdRemoval.IsOwned, BannerAdController.IsBannerExpected));
        Assert.Equal((CoinsAtStart + AdRemovalCoins, 1, "removeads"), Owned);

        // The device forgets it, and the player buys it again. The store knows that it is owned: that is no failure.
        Settings.SetInt("removeAds", 0);
        ended.Clear();
        Buy(AdRemoval.Product, PurchaseEnd.Bought, wait: 0.5f);
        Assert.True(AdRemoval.IsOwned);
        Assert.Equal("CommonPopup", Top);
        Assert.Empty(ended);

        // The device forgets it, and the game starts again.
        Settings.SetInt("removeAds", 0);
        StartAgain();
        Stage.Run(4);
        Assert.True(AdRemoval.IsOwned);
        Assert.Equal(CoinsAtStart + AdRemovalCoins, Wallet.Balance);
        Assert.False(MapScreen.Instance!.Object.Require<OtherGamesOnMap>().Container!.ActiveSelf);
    }
}
