using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Buys products for money. A window that sells something calls <see cref="PurchaseProduct"/> and listens to
/// <see cref="OnPurchaseCompleted"/>. The player gets what they have bought here, even if that window has closed
/// meanwhile. Goods and order are saved together, and only then the store hears that the purchase is done. Otherwise it
/// sends the purchase again at the next start.
/// </summary>
public sealed partial class PurchaseManager : Singleton<PurchaseManager>
{
    /// <summary>Settings key of <see cref="LastProduct"/>.</summary>
    private const string ProductKey = "ProductId";

    private const float StartDelay = 2;

    /// <summary>Seconds after which the input opens again, even if the store has not answered.</summary>
    private const float LongestWait = 30;

    /// <summary>
    /// Seconds for which a purchase waits for a store that could not be reached when the game was started.
    /// </summary>
    private const float LongestConnecting = 10;

    /// <summary>Seconds until the player hears that the store does not have the product.</summary>
    private const float MissingProductDelay = 15,
        ConsolationDelay = 1;

    private const float SuccessDelay = 1,
        FailureDelay = 2;

    /// <summary>The number that reports have for a purchase which no window waited for, instead of a reason.</summary>
    private const int ReasonWithoutWindow = 10;

    /// <summary>
    /// Products that the player has asked for since the game was started, and that the store has not answered for yet.
    /// </summary>
    private readonly List<string> awaitedProducts = [];

    private StoreConnection store = null!;

    /// <summary>
    /// The store does not have the product that was asked for last, and the player has not been told yet.
    /// </summary>
    private bool isProductMissing;

    /// <summary>The store's number of the last purchase; empty after one that has failed.</summary>
    public string OrderReceiptId { get; private set; } = "";

    public string CurrencyCode { get; private set; } = "USD";

    /// <summary>The product that the player has asked for or received last, also in an earlier run.</summary>
    internal CatalogueProduct? LastProduct => FindProduct(Settings.GetText(ProductKey));

    /// <summary>
    /// All products. The first six are the packs of coins in the shop, and the last one is the game without
    /// advertising.
    /// </summary>
    public List<CatalogueProduct> Products { get; private set; } = [];

    /// <summary>For development: purchases go through at once, and the store is not asked.</summary>
    public bool BuysWithoutStore { get; private set; }

    /// <summary>
    /// A purchase has ended, and the windows hear so in a moment. Until then nothing else can be bought.
    /// </summary>
    public bool IsAnswering { get; private set; }

    /// <summary>
    /// Connects to the store as soon as there is a player. Set in the main scene; most tests do without.
    /// </summary>
    public bool StartsByItself { get; set; }

    /// <summary>
    /// A purchase that the player asked for in this run has ended: the product, and whether it has succeeded. Every
    /// open window hears this.
    /// </summary>
    public static event Action<string, bool>? OnPurchaseCompleted;

    protected override void OnCreate()
    {
        base.OnCreate();
        Products = ProductCatalogue.Read();
        store = StoreConnection.Instance;
    }

    protected override void OnEnable()
    {
        store.OnSuccess += OnSuccess;
        store.OnFailure += OnFailure;
        store.OnProducts += OnProducts;
    }

    protected override void OnDisable()
    {
        store.OnSuccess -= OnSuccess;
        store.OnFailure -= OnFailure;
        store.OnProducts -= OnProducts;
    }

    protected override void OnStart()
    {
        if (StartsByItself)
            CallLater(nameof(ConnectStore), StartDelay);
    }

    public void ConnectStore()
    {
        // The store sends purchases of an earlier run at once, and they can only be given to a player whose profile has
        // been read.
        if (UserProfile.LastUnlockedLevel > 0)
            store.Init();
        else
            CallLater(nameof(ConnectStore), StartDelay);
    }

    // ---- The catalogue ----

    /// <summary>
    /// Asks the store again if it did not answer when the game was started. Called when the shop opens.
    /// </summary>
    public void ReconnectStore()
    {
        if (StartsByItself)
            ConnectStore();
    }

    public CatalogueProduct? FindProduct(string sku) => Products.Find(one => one.Sku == sku);

    /// <summary>
    /// Finds a product by its name in the cloud's rows of purchases. Older rows have one more word in front.
    /// </summary>
    public CatalogueProduct? FindByDescription(string description)
    {
        if (Products.Find(one => one.Description == description) is { } known)
            return known;
        var rest = string.Join(' ', description.Split(' ', StringSplitOptions.RemoveEmptyEntries).Skip(1));
        if (rest.Length == 0)
            return null;
        var found = Products.FindAll(one => one.Description.Contains(rest, StringComparison.Ordinal));
        return found.Count == 1 ? found[0] : null;
    }

    /// <summary>Offers are sold at the price of the store: nothing is taken off it.</summary>
    public string GetActualPriceFromDiscount(string storePrice) => storePrice;

    // ---- Buying ----

    public void SwitchStore() => BuysWithoutStore = !BuysWithoutStore;

    /// <summary>Buys a product. The input stays shut until the store has answered.</summary>
    public void PurchaseProduct(string productId)
    {
        Settings.SetText(ProductKey, productId);
        awaitedProducts.Add(productId);
        CloudGateway.Instance.BeginWait(nameof(PurchaseProduct), true, LongestWait);
        if (BuysWithoutStore && FindProduct(productId) is { } product)
        {
            Grant(product, $"{UserProfile.Instance.GetOwnShortId()}-{Random.Shared.Next(200000, 500000)}");
            return;
        }

        isProductMissing = false;
        CancelCalls(nameof(HandleMissingProduct));
        CallLater(nameof(HandleMissingProduct), MissingProductDelay);
        if (StartsByItself && !store.IsInitialized())
            StartRoutine(BuyOnceConnected(productId));
        else
            Buy(productId);
    }

    /// <summary>
    /// The store could not be reached when the game was started: tries again for a while, and then buys.
    /// </summary>
    private IEnumerator<Wait> BuyOnceConnected(string productId)
    {
        ReconnectStore();
        var end = Clock.Now + LongestConnecting;
        while (!store.IsInitialized() && Clock.Now < end)
            yield return Wait.Frame;
        // With its first answer the store also sends unfinished purchases of earlier runs. If this product is among
        // them, the player must not pay twice.
        yield return Wait.Frame;
        if (awaitedProducts.Contains(productId))
            Buy(productId);
    }

    private void Buy(string productId)
    {
        isProductMissing = !store.Purchase(productId);
        if (isProductMissing)
            awaitedProducts.Remove(productId);
    }

    /// <summary>The store was never asked, as it does not have the product.</summary>
    public void HandleMissingProduct()
    {
        if (!isProductMissing)
            return;
        isProductMissing = false;
        CallLater(nameof(OfferConsolation), ConsolationDelay);
    }

    public void OfferConsolation()
    {
        CloudGateway.Instance.EndWait(nameof(PurchaseProduct), false);
        InputController.Instance.DisableInputFor(0.5f);
        ScreenStack.Instance.OpenScreen("InAppFailVideo");
    }

    private void OnSuccess(GooglePurchaseReceipt receipt)
    {
        if (FindProduct(receipt.productId) is not { } product)
        {
            // The store keeps this purchase open until a version of the game that knows the product takes it.
            Log.Error($"{receipt.productId} was bought, and the catalogue does not have it");
            return;
        }

        // The player has it already if the game was closed before the store heard that the purchase was done.
        if (!UserProfile.Instance.HasOrder(receipt.orderId))
            Grant(product, receipt.orderId);
        Finish(receipt.orderId);
    }

    /// <summary>Tells the store that a purchase is done, but not before the player's files have been written.</summary>
    private void Finish(string order)
    {
        var saved = PlayerFiles.Current.WhenSaved();
        var online = Online.Current;
        saved.ContinueWith(
            isSaved =>
            {
                if (isSaved.Result)
                    online.Call(() => store.Finish(order));
            },
            TaskScheduler.Default
        );
    }

    /// <summary>
    /// Gives the player what they have bought. All changes happen in one call, so that they are saved together.
    /// </summary>
    private void Grant(CatalogueProduct product, string order)
    {
        var purchase = new BoughtProduct(product, order, awaitedProducts.Remove(product.Sku));
        OrderReceiptId = order;
        Settings.SetText(ProductKey, product.Sku);
        UserProfile.Instance.CountPurchase();
        // This opens the input, and GiveBoughtCoins shuts it again until the windows have heard of the purchase.
        CloudGateway.Instance.EndWait(nameof(PurchaseProduct), false);
        UserProfile.GiveBoughtCoins(purchase);
        if (purchase.IsAwaited)
            StartRoutine(TellWindows(product.Sku, true, SuccessDelay));
        else
            UserProfile.Instance.ReportPurchase(product.Sku, ReasonWithoutWindow);
    }

    private void OnFailure(string product, string reason)
    {
        OrderReceiptId = "";
        // Nobody waits for a failure that comes after a success, or from an earlier run.
        if (!awaitedProducts.Remove(product))
            return;
        if (product == AdRemoval.Product && reason == "DuplicateTransaction")
        {
            CloudGateway.Instance.EndWait(nameof(PurchaseProduct), false);
            AdRemoval.Grant();
            ScreenStack.Instance.ShowMessage("txt_congratulations", "txt_restoreSucess", true);
            return;
        }

        Darkness.StayFor(FailureDelay);
        StartRoutine(TellWindows(product, false, FailureDelay));
    }

    /// <summary>Tells the windows how a purchase has ended.</summary>
    private IEnumerator<Wait> TellWindows(string product, bool isDone, float delay)
    {
        IsAnswering = true;
        yield return Wait.Seconds(delay);
        IsAnswering = false;
        // This opens the input, so it comes first: a window that opens now shuts the input until the player can see it.
        if (!isDone)
            CloudGateway.Instance.EndWait(nameof(PurchaseProduct), false);
        Listeners.Call(OnPurchaseCompleted, product, isDone);
    }

    // ---- What the store knows ----

    /// <summary>
    /// The player asks for what they have bought for good on another device. A message always tells them how that went.
    /// </summary>
    public void RestorePurchase()
    {
        CloudGateway.Instance.BeginWait(nameof(RestorePurchase), true, LongestWait);
        store.Restore();
    }

    /// <param name="automated">The game has asked the store by itself, and shows no message.</param>
    private void OnProducts(IReadOnlyList<Product> products, bool automated)
    {
        foreach (var product in products)
        {
            if (FindProduct(product.Id) is not { } entry)
                continue;
            CurrencyCode = product.Currency.Length > 0 ? product.Currency : "USD";
            entry.TakeStorePrice(product.Price, CurrencyCode);
        }

        // A store that does not know the country also asks for dollars. Then the device's own currency is the better
        // hint at the player's region.
        if (products.Count > 0 && CurrencyCode != "USD")
            ConsentController.SetRegionByCurrency(CurrencyCode);
        var ownsAdRemoval = products.Any(product => product.Id == AdRemoval.Product && product.Receipt is not null);
        if (!automated)
            ShowRestored(products.Count > 0, ownsAdRemoval);
        else if (ownsAdRemoval)
            AdRemoval.Grant();
    }

    private static void ShowRestored(bool hasAnswered, bool ownsAdRemoval)
    {
        CloudGateway.Instance.EndWait(nameof(RestorePurchase), false);
        var isNews = ownsAdRemoval && !AdRemoval.IsOwned;
        if (isNews)
            AdRemoval.Grant();
        if (isNews)
            ScreenStack.Instance.ShowMessage("txt_congratulations", "txt_restoreSucess", true);
        else
            ScreenStack.Instance.ShowMessage(
                "txt_note",
                hasAnswered ? "txt_noInappToRestore" : "txt_restoreError",
                true
            );
    }
}
