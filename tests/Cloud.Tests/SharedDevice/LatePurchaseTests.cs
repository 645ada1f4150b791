using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// Somebody pays for coins which come later, when another player has taken over the device. They come to the buyer.
/// </summary>
public sealed class LatePurchaseTests : PlayersTest
{
    private const string Product = "com.talmesh.pelloria.coins2";

    /// <summary>Ann has paid, and Ben takes over before she gets anything.</summary>
    /// <param name="isGuest">She has paid as a guest, and logged in afterwards.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_somebody_has_paid_for_comes_to_them_alone(bool isGuest)
    {
        var (ann, ben) = (Social("ann"), Social("ben"));
        Play(Shared);
        if (isGuest)
            Sync();
        else
            Reach(ann, level: 2, hammers: 9);
        PayInAdvance();
        if (isGuest)
            LogIn(ann);

        LogIn(ben);
        PlayAgain();
        ConnectStore();
        Assert.Equal(0, CoinTotal.Purchased.Count);

        // She gets her coins once.
        LogIn(ann);
        var bought = CoinTotal.Purchased.Count;
        Assert.True(bought > 0);
        PlayAgain();
        ConnectStore();
        Assert.Equal(bought, CoinTotal.Purchased.Count);
    }

    /// <summary>
    /// A guest has paid, and logs in as Ann, whose progress has come further elsewhere. The settings, which say that she
    /// was that guest, are lost before the coins come.
    /// </summary>
    [Fact]
    public void Lost_settings_keep_nobody_from_what_they_have_paid_for_as_a_guest()
    {
        var ann = ByMail("ann");
        Play("other");
        Reach(ann, level: 3, hammers: 9);
        Play(Shared);
        Sync();
        PayInAdvance();
        LogIn(ann);
        SyncAll();

        LoseSettings();
        ConnectStore();
        Assert.Equal(3, State.Level);
        Assert.True(CoinTotal.Purchased.Count > 0);
    }

    /// <summary>
    /// Both Ann and Ben have paid for coins when Ben has himself erased: his order goes, and hers comes to her.
    /// </summary>
    [Fact]
    public void Whoever_is_erased_takes_no_order_of_others_along()
    {
        var (ann, ben) = (Social("ann"), Social("ben"));
        Play(Shared);
        foreach (var who in (Player[])[ann, ben])
        {
            Reach(who, level: 2, hammers: 9);
            PayInAdvance();
        }

        var bensId = UserProfile.PlayerId;
        var orders = Path.Combine(Stage.DataFolder!, PurchaseLedger.FileName);
        Assert.Contains(bensId, File.ReadAllText(orders));
        BecomeGuest();
        Assert.DoesNotContain(bensId, File.ReadAllText(orders));

        LogIn(ann);
        ConnectStore();
        Assert.True(CoinTotal.Purchased.Count > 0);
    }

    /// <summary>Pays for coins. The game gets them later.</summary>
    private void PayInAdvance()
    {
        ConnectStore(seconds: 1);
        Online.Switches.ForcedPurchaseResult = PurchaseResult.Later;
        PurchaseManager.Instance.PurchaseProduct(Product);
        Stage.Run(1);
    }

    /// <summary>What has been paid for comes as soon as the game is connected to the store.</summary>
    private void ConnectStore(float seconds = 5)
    {
        // Made by the first use: it has to listen before the store tells of anything.
        _ = PurchaseManager.Instance;
        StoreConnection.Instance.Connect();
        Stage.Run(seconds);
    }
}
