using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// Purchases in the store that stands in for the real ones: a till opens, and what is paid for comes until the game has
/// granted it.
/// </summary>
public sealed class StoreTests : ProfileTest
{
    private const string Coins = "com.talmesh.pelloria.coins1",
        NoAds = "com.talmesh.pelloria.removeads";

    /// <summary>How a purchase has ended.</summary>
    /// <param name="End">"bought", or why it failed.</param>
    private sealed record Message(string Product, string End, string Order = "", bool IsGenuine = false);

    /// <summary>What the store has told the game.</summary>
    private readonly List<Message> messages = [];

    private IEnumerable<(string Product, string End)> Ends => messages.Select(one => (one.Product, one.End));

    private static IPurchases Store => Online.Current.Services.Purchases;

    /// <summary>Notes what the store says. Each start of the game makes another store.</summary>
    private void Listen()
    {
        var store = Store;
        store.Bought += one => messages.Add(new Message(one.Product, "bought", one.Order, IsGenuine(one.Receipt)));
        store.Failed += (product, reason) => messages.Add(new Message(product, $"{reason}"));
    }

    public StoreTests() => Listen();

    private static bool IsGenuine(string receipt) => Receipts.Verify(receipt, Receipts.PublicKey) is not null;

    /// <summary>The game asks for the products. The store then tells again of all that has not been granted.</summary>
    private IReadOnlyList<Product> FetchProducts()
    {
        IReadOnlyList<Product>? found = null;
        Online.Send("products", services => services.Purchases.GetProducts(), answer => found = answer.Value);
        Stage.Run(0.1f);
        return found!;
    }

    [Fact]
    public void What_is_bought_comes_again_until_it_is_granted()
    {
        Store.Buy(Coins);
        Stage.Step();
        var till = (LocalStoreWindow)ServiceWindow.Newest!;
        Assert.Contains("$1.99", till.Object.Require("Window/btn-pay/label").Require<TextView>().Text);
        till.OnPay();
        Stage.Step();
        var bought = messages.Single();
        Assert.True(bought.IsGenuine);

        // The game has ended before it granted the coins: it hears of them once at the next start.
        messages.Clear();
        Restart();
        Listen();
        FetchProducts();
        Assert.Equal([bought], messages);
        FetchProducts();
        Assert.Single(messages);

        Store.Finish(bought.Order);
        messages.Clear();
        Restart();
        Listen();
        FetchProducts();
        Assert.Empty(messages);
    }

    [Fact]
    public void An_impatient_click_does_not_pay_at_a_till_that_has_only_just_been_seen()
    {
        Store.Buy(Coins);
        Stage.Step();
        // A slow machine needs that long to make the till.
        Stage.AdvanceRealTime(0.8);
        Stage.Step();

        var player = new SimplePlayer(Stage, Stage.Random);
        var pay = ServiceWindow.Newest!.Object.Require("Window/btn-pay");
        player.Tap(pay.Position);
        Assert.NotNull(ServiceWindow.Newest);

        Stage.Run(0.6f);
        player.Tap(pay.Position);
        Stage.Step();
        Assert.Null(ServiceWindow.Newest);
    }

    /// <summary>
    /// A second click must reach nothing below, and the next window may hold the game's time already.
    /// </summary>
    /// <param name="isFollowed">Another window opens while this one fades.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_answered_window_stops_clicks_until_it_has_faded(bool isFollowed)
    {
        Store.Buy(Coins);
        Stage.Run(1);
        var till = (LocalStoreWindow)ServiceWindow.Newest!;
        var (window, pay) = (till.Object, till.Object.Require("Window/btn-pay"));
        var player = new SimplePlayer(Stage, Stage.Random);

        // It has its answer, and is still seen. The game's time runs.
        player.Tap(pay.Position);
        Assert.True(ServiceWindow.Newest == null && window != null && Clock.TimeScale > 0);
        player.Tap(pay.Position);
        Assert.Single(messages);

        if (isFollowed)
            Store.Buy(NoAds);
        Stage.Run(0.4f);
        Assert.True(window == null);
        Assert.Equal(isFollowed, ServiceWindow.Newest != null);
    }

    [Fact]
    public void Purchases_end_in_exactly_one_way()
    {
        const string unknown = "com.talmesh.pelloria.nothing";

        // The till is closed, and there is no such product.
        Store.Buy(Coins);
        Stage.Step();
        ServiceWindow.Newest!.OnClose();
        Store.Buy(unknown);

        // The store says later that the coins are paid for.
        Online.Switches.ForcedPurchaseResult = PurchaseResult.Later;
        Store.Buy(Coins);
        Stage.Step();

        // Advertising can be bought off only once.
        Online.Switches.ForcedPurchaseResult = PurchaseResult.Bought;
        Stage.Step();
        Store.Buy(NoAds);
        Stage.Step();
        Store.Buy(NoAds);
        Stage.Step();
        Assert.Equal(
            [
                (Coins, "UserCancelled"),
                (unknown, "ProductUnavailable"),
                (NoAds, "bought"),
                (NoAds, "DuplicateTransaction"),
            ],
            Ends
        );
        Assert.True(IsGenuine(FetchProducts().Single(one => one.Id == NoAds).Receipt!));

        messages.Clear();
        Restart();
        Listen();
        FetchProducts();
        Assert.Equal([(Coins, "bought"), (NoAds, "bought")], Ends.Order());
    }

    [Fact]
    public void A_receipt_that_was_changed_or_made_elsewhere_is_not_genuine()
    {
        var receipt = Receipts.Write(
            new StoreOrder
            {
                Id = "1",
                Product = Coins,
                Token = "t",
            },
            "game"
        );
        Assert.True(IsGenuine(receipt));
        string[] others = [receipt.Replace("coins1", "coins6"), receipt[..^9], "", "{}", """{"Payload":"{}"}"""];
        Assert.All(others, other => Assert.False(IsGenuine(other)));
    }
}
