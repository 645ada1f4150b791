using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Purchases. Whoever sells something calls <see cref="PurchaseProduct"/> and listens to <see cref="OnPurchaseCompleted"/>. What was
/// bought is granted here, whether anybody waits for it or not: with the record of the order in one write, and only then the
/// store hears that it is done.
/// </summary>
public sealed partial class PurchaseManager : Singleton<PurchaseManager>
{
    private const string ProductKey = "ProductId";
    private const float StartDelay = 2, LongestWait = 30, UnknownAfter = 15, LongestOpening = 10, ConsolationDelay = 1, SuccessDelay = 1, FailureDelay = 2;

    /// <summary>Asked for in this run, and not yet answered.</summary>
    private readonly List<string> asked = [];

    private StoreConnection store = null!;

    /// <summary>What was asked for last. The store does not sell it.</summary>
    private bool isProductMissing;

    /// <summary>The order of the last purchase; empty after one that failed.</summary>
    public string OrderReceiptId { get; private set; } = "";

    public string CurrencyCode { get; private set; } = "USD";

    /// <summary>What was asked for or granted last.</summary>
    internal CatalogueProduct? LastProduct => FindProduct(Settings.GetText(ProductKey));

    /// <summary>The catalogue, in the order of the shop's rows.</summary>
    public List<CatalogueProduct> Products { get; private set; } = [];

    /// <summary>For development: everything is bought at once, and no store is asked.</summary>
    public bool BuysWithoutStore { get; private set; }

    /// <summary>A purchase has ended, and whoever sold it is about to hear so. Until then nothing else can be bought.</summary>
    public bool IsAnswering { get; private set; }

    /// <summary>Speaks to the store as soon as there is a player.</summary>
    public bool StartsByItself { get; set; }

    /// <summary>A purchase that was asked for in this run has ended: the product, and whether it went through. Every open screen hears it.</summary>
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
        if (StartsByItself) CallLater(nameof(ConnectStore), StartDelay);
    }

    public void ConnectStore()
    {
        // What comes from an earlier run is granted at once, which takes a profile that has been read.
        if (UserProfile.LastUnlockedLevel > 0) store.Init();
        else CallLater(nameof(ConnectStore), StartDelay);
    }

    // ---- The catalogue ----

    /// <summary>A shop opens. A store that did not answer when the game began gets another chance.</summary>
    public void ReconnectStore()
    {
        if (StartsByItself) ConnectStore();
    }

    public CatalogueProduct? FindProduct(string sku) => Products.Find(one => one.Sku == sku);

    /// <summary>By the name that kinds of purchases have in the cloud. Older rows have one word more in front.</summary>
    public CatalogueProduct? FindByDescription(string description)
    {
        if (Products.Find(one => one.Description == description) is { } known) return known;
        var rest = string.Join(' ', description.Split(' ', StringSplitOptions.RemoveEmptyEntries).Skip(1));
        if (rest.Length == 0) return null;
        var found = Products.FindAll(one => one.Description.Contains(rest, StringComparison.Ordinal));
        return found.Count == 1 ? found[0] : null;
    }

    /// <summary>Offers are sold at the price of the store: nothing is taken off it.</summary>
    public string GetActualPriceFromDiscount(string storePrice) => storePrice;

    // ---- Buying ----

    public void SwitchStore() => BuysWithoutStore = !BuysWithoutStore;

    /// <summary>Shuts the input until there is a result.</summary>
    public void PurchaseProduct(string productId)
    {
        Settings.SetText(ProductKey, productId);
        asked.Add(productId);
        CloudGateway.Instance.BeginWait(nameof(PurchaseProduct), true, LongestWait);
        if (BuysWithoutStore && FindProduct(productId) is { } product)
        {
            Grant(product, $"{UserProfile.Instance.GetOwnShortId()}-{Random.Shared.Next(200000, 500000)}");
            return;
        }

        isProductMissing = false;
        CancelCalls(nameof(HandleMissingProduct));
        CallLater(nameof(HandleMissingProduct), UnknownAfter);
        if (StartsByItself && !store.IsInitialized()) StartRoutine(BuyOnceOpen(productId));
        else Buy(productId);
    }

    /// <summary>There was no network when the game began, and the store has not been asked since.</summary>
    private IEnumerator<Wait> BuyOnceOpen(string productId)
    {
        ReconnectStore();
        for (var end = Clock.Now + LongestOpening; !store.IsInitialized() && Clock.Now < end;) yield return Wait.Frame;
        // With its first answer the store delivers what is still open: the product may be among it, and is not paid twice.
        yield return Wait.Frame;
        if (asked.Contains(productId)) Buy(productId);
    }

    private void Buy(string productId)
    {
        isProductMissing = !store.Purchase(productId);
        if (isProductMissing) asked.Remove(productId);
    }

    /// <summary>The store has not said anything, because it was never asked.</summary>
    public void HandleMissingProduct()
    {
        if (!isProductMissing) return;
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
            // It stays open, and is granted by a game that knows it.
            Log.Error($"{receipt.productId} was bought, and the catalogue does not have it");
            return;
        }

        // The game was closed after the grant, before the store heard of it.
        if (!UserProfile.Instance.HasOrder(receipt.orderId)) Grant(product, receipt.orderId);
        Finish(receipt.orderId);
    }

    private void Finish(string order)
    {
        var saved = PlayerFiles.Current.WhenSaved();
        var online = Online.Current;
        saved.ContinueWith(isSaved =>
        {
            if (isSaved.Result) online.Call(() => store.Finish(order));
        }, TaskScheduler.Default);
    }

    /// <summary>All in one call, so that it is on disk together.</summary>
    private void Grant(CatalogueProduct product, string order)
    {
        var purchase = new BoughtProduct(product, order, asked.Remove(product.Sku));
        OrderReceiptId = order;
        Settings.SetText(ProductKey, product.Sku);
        UserProfile.Instance.CountPurchase();
        // This opens the input. The grant shuts it again until whoever sold the product has been told.
        CloudGateway.Instance.EndWait(nameof(PurchaseProduct), false);
        UserProfile.GiveBoughtCoins(purchase);
        if (purchase.IsAwaited) StartRoutine(Tell(product.Sku, true, SuccessDelay));
        else UserProfile.Instance.ReportPurchase(product.Sku, 10);
    }

    private void OnFailure(string product, string reason)
    {
        OrderReceiptId = "";
        // After a success, or from an earlier run.
        if (!asked.Remove(product)) return;
        if (product == AdRemoval.Product && reason == "DuplicateTransaction")
        {
            CloudGateway.Instance.EndWait(nameof(PurchaseProduct), false);
            AdRemoval.Grant();
            ScreenStack.Instance.ShowMessage("txt_congratulations", "txt_restoreSucess", true);
            return;
        }

        Darkness.StayFor(FailureDelay);
        StartRoutine(Tell(product, false, FailureDelay));
    }

    private IEnumerator<Wait> Tell(string product, bool isDone, float delay)
    {
        IsAnswering = true;
        yield return Wait.Seconds(delay);
        IsAnswering = false;
        // First, as it opens the input: what the listeners show has to be seen before it takes a click.
        if (!isDone) CloudGateway.Instance.EndWait(nameof(PurchaseProduct), false);
        Listeners.Call(OnPurchaseCompleted, product, isDone);
    }

    // ---- What the store knows ----

    /// <summary>What the player owns for good comes back. They are always told how it went.</summary>
    public void RestorePurchase()
    {
        CloudGateway.Instance.BeginWait(nameof(RestorePurchase), true, LongestWait);
        store.Restore();
    }

    private void OnProducts(IReadOnlyList<Product> products, bool automated)
    {
        foreach (var product in products)
        {
            if (FindProduct(product.Id) is not { } entry) continue;
            CurrencyCode = product.Currency.Length > 0 ? product.Currency : "USD";
            entry.TakeStorePrice(product.Price, CurrencyCode);
        }

        // Dollars are also what a store without a country asks for; then the device's own currency still counts.
        if (products.Count > 0 && CurrencyCode != "USD") ConsentController.SetRegionByCurrency(CurrencyCode);
        var ownsAdRemoval = products.Any(product => product.Id == AdRemoval.Product && product.Receipt is not null);
        if (!automated) ShowRestored(products.Count > 0, ownsAdRemoval);
        else if (ownsAdRemoval) AdRemoval.Grant();
    }

    private static void ShowRestored(bool hasAnswered, bool ownsAdRemoval)
    {
        CloudGateway.Instance.EndWait(nameof(RestorePurchase), false);
        var isNews = ownsAdRemoval && !AdRemoval.IsOwned;
        if (isNews) AdRemoval.Grant();
        if (isNews) ScreenStack.Instance.ShowMessage("txt_congratulations", "txt_restoreSucess", true);
        else ScreenStack.Instance.ShowMessage("txt_note", hasAnswered ? "txt_noInappToRestore" : "txt_restoreError", true);
    }
}
