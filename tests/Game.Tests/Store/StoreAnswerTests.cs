/*
 * Drives purchases from request to wallet with a private Store in place of the real one.
 * ConnectStore starts the game, puts that Store into the online services, listens for ended
 * purchases and connects. A test then calls Sell or Refuse to raise the store's events itself, and
 * Stage.Run gives the game time to handle them. The outcome is read from three places: the list of
 * ended purchases, the wallet, and the orders that the Store was told to finish.
 */
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>What the game makes of a store's answers, whatever they say and in whatever order they come.</summary>
public sealed class StoreAnswerTests : ProfileTest
{
    private const string Coins = "com.talmesh.pelloria.coins1";

    private readonly Store store = new();

    /// <summary>What the game has told of ended purchases: "coins1 True" for one that succeeded.</summary>
    private readonly List<string> ended = [];

    /// <summary>What the store signs when a product has been paid.</summary>
    private static string Receipt(string order, string product = Coins) =>
        Receipts.Write(
            new StoreOrder
            {
                Id = order,
                Product = product,
                Token = "t",
            },
            "game"
        );

    private void ConnectStore()
    {
        Start();
        // The Store has to be in place before Connect, and a test has to set its Price or Currency
        // before this method runs.
        Online.Current.Services.Purchases = store;
        // Only the last part of the product's id is kept, so "com.talmesh.pelloria.coins1" with
        // true is noted as "coins1 True".
        PurchaseManager.OnPurchaseCompleted += (product, isDone) => ended.Add($"{product.Split('.')[^1]} {isDone}");
        _ = PurchaseManager.Instance;
        StoreConnection.Instance.Connect();
        Stage.Run(0.1f);
    }

    [Fact]
    public void A_receipt_that_the_store_did_not_sign_brings_nothing()
    {
        ConnectStore();
        var before = Wallet.Balance;
        string[] receipts =
        [
            // Changed after it was signed.
            Receipt("1").Replace("coins1", "coins6"),
            // For another product.
            Receipt("2", "com.talmesh.pelloria.coins6"),
            "",
        ];
        foreach (var receipt in receipts)
        {
            PurchaseManager.Instance.PurchaseProduct(Coins);
            // The store names the product that was asked for each time, so the receipt alone gives
            // the game a reason to refuse.
            store.Sell(Coins, receipt);
            Stage.Run(3);
        }

        Assert.Equal(["coins1 False", "coins1 False", "coins1 False"], ended);
        Assert.Equal(before, Wallet.Balance);
        // A purchase with a bad receipt is not reported to the store as finished.
        Assert.Empty(store.Finished);
    }

    [Fact]
    public void The_first_answer_counts_and_an_order_only_once()
    {
        ConnectStore();
        var before = Wallet.Balance;
        PurchaseManager.Instance.PurchaseProduct(Coins);

        // One purchase gets three answers before the game runs on: paid, refused, and the same
        // order paid again.
        store.Sell(Coins, Receipt("1"));
        store.Refuse(Coins);
        store.Sell(Coins, Receipt("1"));
        Stage.Run(3);

        const int coinsOfPack = 30;
        Assert.Equal(["coins1 True"], ended);
        Assert.Equal((before + coinsOfPack, 1), (Wallet.Balance, ShopCounts.Purchases));
        // The repeated order brings no second 30 coins, yet it is finished again, hence "1" twice.
        Assert.Equal(["1", "1"], store.Finished);
    }

    [Fact]
    public void The_stores_own_prices_are_shown()
    {
        store.Price = "1,89 €";
        ConnectStore();
        var product = ProductCatalogue.Find(Coins)!;
        // Price and currency come from the store; the base price stays at 1.99 although the store
        // asks 1,89.
        Assert.Equal(("1,89 €", "EUR", "1.99"), (product.Price, product.CurrencyCode, product.BasePriceText));
        Assert.True(ConsentRegion.IsInEurope);
    }

    /// <summary>The currency of the store's prices, and the language that it stands for, if only one does.</summary>
    [Theory]
    [InlineData("DKK", "DA")]
    [InlineData("EUR", "")]
    [InlineData("CNY", "ZHsi")]
    public void A_currency_may_tell_the_language(string currency, string language)
    {
        store.Currency = currency;
        ConnectStore();
        Assert.Equal(language, LanguageGuess.FromCurrency(StorePrices.Currency));
        // Greece's country code GR gives the language code EL. Lower case and null give an empty
        // text, not an exception.
        Assert.Equal(["EL", "DE", "", ""], new[] { "GR", "DE", "gr", null }.Select(LanguageGuess.FromCountry));
    }

    /// <summary>A store in which the test plays the customer.</summary>
    private sealed class Store : IPurchases
    {
        public string Price { get; set; } = "$1";

        public string Currency { get; set; } = "EUR";

        public List<string> Finished { get; } = [];

        public string PublicKey => Receipts.PublicKey;

        public event Action<Purchase>? Bought;

        public event Action<string, string>? Failed;

        public Task<IReadOnlyList<Product>> GetProducts() =>
            Task.FromResult<IReadOnlyList<Product>>([new Product(Coins, "Coins", Price, Currency)]);

        /// <summary>
        /// Buying stays open until the test calls Sell or Refuse.
        /// </summary>
        public void Buy(string id) { }

        public void Finish(string order) => Finished.Add(order);

        /// <summary>
        /// Throws if nobody listens to Bought, so ConnectStore has to come first.
        /// </summary>
        public void Sell(string product, string receipt) => Bought!(new Purchase(product, "1", receipt));

        public void Refuse(string product) => Failed!(product, "UserCancelled");
    }
}
