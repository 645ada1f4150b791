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

    private readonly List<string> told = [];

    /// <summary>Coins, purchases that were counted, and those that are noted.</summary>
    private static (int Coins, int Count, string Noted) Owned =>
        (
            UserProfile.CoinBalance,
            UserProfile.GetPurchaseCount(),
            string.Join(
                ' ',
                UserProfile
                    .Instance.PurchaseDocument!.Descendants("PurchasedProduct")
                    .Select(one => one.Attribute("sku")!.Value.Split('.')[^1])
            )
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

    private void Note(string product, bool isDone) => told.Add($"{product.Split('.')[^1]} {isDone}");

    private void Open()
    {
        OpenMap(13);
        Stage.Run(3);
    }

    [Fact]
    public void What_is_paid_arrives_with_its_record_and_the_store_is_told()
    {
        Open();
        var bombs = UserProfile.Instance.GetPowerCount(PowerIds.Bomb);
        Buy(Box, PurchaseEnd.Bought);
        Assert.Equal(["startupofferbundle1 True"], told);
        Assert.Equal((90, 1, "startupofferbundle1"), Owned);
        Assert.Equal(bombs + 2, UserProfile.Instance.GetPowerCount(PowerIds.Bomb));
        Assert.Equal("PurchaseSuccess", Top);
        Assert.Empty(OpenOrders);
        Assert.Single(Online.Current.History, line =>
            line.StartsWith("tell PL_PurchaseDetails: Done", StringComparison.Ordinal)
        );
        StartAgain();
        Stage.Run(3);
        Assert.Equal((90, 1, "startupofferbundle1"), Owned);
    }

    [Theory]
    [InlineData(MoreCoins, 80)]
    [InlineData(Box, 70)]
    [InlineData(AdRemoval.Product, 25)]
    [InlineData("a clip", 2)]
    public void Counters_climb_once_and_only_when_the_coins_fly(string product, int coins)
    {
        Open();
        PrepareClip(isWatched: true);
        StarterPackController.Instance.Withdraw();
        ShopScreen.Open(ScreenNames.Map);
        Stage.Run(1);
        if (product == "a clip")
            Tap("btn-video");
        else
            Buy(product, PurchaseEnd.Bought, 0.1f);
        Until(() => UserProfile.CoinBalance > 20);
        var (shown, end) = (20, Stage.RealTime + 5);
        while (Stage.RealTime < end)
        {
            Stage.Step();
            var counts = Stage
                .FindAll<CoinLabel>()
                .Where(one => one.Object.ActiveInTree)
                .Select(one => int.Parse(one.CoinsText!.Text))
                .Distinct();
            var count = Assert.Single(counts);
            Assert.InRange(count, shown, Top == "PurchaseSuccess" ? 20 + coins : 20);
            shown = count;
        }

        Assert.Equal((20 + coins, 20 + coins), (shown, UserProfile.CoinBalance));
    }

    [Theory]
    [InlineData(PurchaseEnd.Cancelled)]
    [InlineData(PurchaseEnd.Owned)]
    public void What_is_not_paid_changes_nothing(PurchaseEnd end)
    {
        Open();
        Buy(Coins, end);
        Assert.Equal(["coins1 False"], told);
        Assert.Equal((20, 0, ""), Owned);
        Assert.True(InputController.IsInputEnabled);
    }

    [Fact]
    public void What_the_store_does_not_sell_ends_in_a_consolation()
    {
        Open();
        PurchaseManager.Instance.PurchaseProduct("com.talmesh.pelloria.hat");
        // A synchronisation that ends meanwhile gives nothing back.
        CloudGateway.Instance.BeginSync(UserProfile.PlayerId);
        Stage.Run(14);
        Assert.False(InputController.IsInputEnabled);
        Stage.Run(3);
        Assert.Equal(("InAppFailVideo", true), (Top, InputController.IsInputEnabled));
        Assert.Equal((20, 0, ""), Owned);
    }

    /// <summary>
    /// The store could not be asked at the start. Its answers may be slow, or not come at all, and a purchase of an
    /// earlier run may still be open.
    /// </summary>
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
        Open();
        if (hasOpenOrder)
            Buy(OneTimeOfferManager.ProductForNew, PurchaseEnd.Later);
        Restart();
        (Online.Switches.Offline, Online.Switches.PurchaseEnds) = (true, PurchaseEnd.Bought);
        GameStart.Open();
        Until(() => UserProfile.Instance != null);
        Stage.Run(10);
        ToMap();
        Online.Switches.Offline = false;
        Stage.Run(1);
        CommonSaleClock.Instance.StartTimer(TimeSpan.FromHours(1));
        MapScreen.Instance!.OnCommonSale();
        Stage.Run(1);
        Online.Switches.Delay = delay;
        Online.Switches.Read(fault);
        Tap("btn-buy");
        Stage.Run(0.6f);
        new SimplePlayer(Stage, Stage.Random).Press("btn-buy");
        var end = coins > 20 ? "PurchaseSuccess" : nameof(InAppFailVideo);
        Until(() => Top == end, timeout);
        Assert.Equal((end, coins), (Top, UserProfile.CoinBalance));
        Stage.Run(20);
        Assert.Equal((coins, true, 0), (UserProfile.CoinBalance, InputController.IsInputEnabled, OpenOrders.Count));
    }

    [Fact]
    public void Who_restores_purchases_waits_for_the_store()
    {
        Open();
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
        Open();
        Buy(Coins, PurchaseEnd.Later);
        Buy(MoreCoins, PurchaseEnd.Later);
        Buy(Coins, PurchaseEnd.Bought);
        Assert.Equal((50, 1, "coins1"), Owned);
        told.Clear();
        for (var start = 0; start < 2; start++)
        {
            StartAgain();
            Stage.Run(4);
            Assert.Equal((160, 3, "coins1 coins1 coins2"), Owned);
            Assert.Empty(OpenOrders);
        }

        // Nobody in this run has asked for them.
        Assert.Empty(told);
        Assert.DoesNotContain("PurchaseSuccess", ScreenStack.Instance.OpenScreens.Select(window => window.Name));
    }

    /// <summary>A backup, say, reads them while the game starts.</summary>
    [Fact]
    public void Earlier_purchases_stay_when_another_program_has_them_locked()
    {
        Open();
        Buy(AdRemoval.Product, PurchaseEnd.Bought);
        Restart();
        var path = Path.Combine(Stage.DataFolder!, PurchaseLedger.FileName);
        using (new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.None))
        {
            GameStart.Open();
            Until(() => UserProfile.Instance != null);
            Stage.Run(3);
        }

        told.Clear();
        Buy(Coins, PurchaseEnd.Bought);
        Assert.Equal(["coins1 True"], told);
        var ledger = new PurchaseLedger(Stage.DataFolder, _ => { });
        Assert.All([AdRemoval.Product, Coins], product => Assert.NotNull(ledger.LastOf(product)));
        Assert.False(File.Exists(path + ".damaged"));
    }

    [Fact]
    public void A_damaged_list_of_purchases_is_kept_aside_and_the_next_one_begins_anew()
    {
        Open();
        Restart();
        var path = Path.Combine(Stage.DataFolder!, PurchaseLedger.FileName);
        File.WriteAllText(path, "[{");
        StartAgain();
        Stage.Run(3);
        Buy(Coins, PurchaseEnd.Bought);
        Assert.Equal((50, "[{"), (UserProfile.CoinBalance, File.ReadAllText(path + ".damaged")));
        Assert.NotNull(new PurchaseLedger(Stage.DataFolder, _ => { }).LastOf(Coins));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_game_that_is_killed_while_it_grants_does_so_once(bool isWritten)
    {
        Open();
        var before = Files();
        Buy(Coins, PurchaseEnd.Bought);
        Assert.Equal(50, UserProfile.CoinBalance);
        var folder = Stage.DataFolder!;
        PlayerFiles.Current.Flush();
        var (after, ledger) = (Files(), Path.Combine(folder, PurchaseLedger.FileName));
        Restart();
        // The disk as it was right after the write, or right before it: the store has not heard of the grant.
        foreach (var (file, content) in isWritten ? after : before)
            File.WriteAllBytes(file, content);
        File.WriteAllText(ledger, File.ReadAllText(ledger).Replace("\"IsFinished\": true", "\"IsFinished\": false"));
        StartAgain();
        Stage.Run(4);
        Assert.Equal((50, 1, "coins1"), Owned);
        Assert.Empty(OpenOrders);

        Dictionary<string, byte[]> Files()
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
        Open();
        BannerAdController.LeaveRoom();
        Assert.True(MapScreen.Instance!.OtherGamesContainer!.ActiveSelf);
        Buy(AdRemoval.Product, PurchaseEnd.Bought);
        Assert.False(MapScreen.Instance.OtherGamesContainer.ActiveSelf);
        Assert.Equal((true, false), (AdRemoval.IsOwned, BannerAdController.IsBannerExpected));
        Assert.Equal((45, 1, "removeads"), Owned);
        Settings.SetInt("removeAds", 0);
        told.Clear();
        // The store knows that it is owned: that is no failure.
        Buy(AdRemoval.Product, PurchaseEnd.Bought, 0.5f);
        Assert.Equal((true, "CommonPopup"), (AdRemoval.IsOwned, Top));
        Assert.Empty(told);
        Settings.SetInt("removeAds", 0);
        StartAgain();
        Stage.Run(4);
        Assert.Equal((true, 45), (AdRemoval.IsOwned, UserProfile.CoinBalance));
        Assert.False(MapScreen.Instance!.OtherGamesContainer!.ActiveSelf);
    }
}
