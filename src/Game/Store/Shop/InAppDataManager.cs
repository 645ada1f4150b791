using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Purchases. Whoever sells something calls <see cref="PurchaseProduct"/> and listens to <see cref="OnPurchaseCompleted"/>. What was
/// bought is granted here, whether anybody waits for it or not: with the record of the order in one write, and only then the
/// store hears that it is done.
/// </summary>
public sealed partial class InAppDataManager : Singleton<InAppDataManager>
{
    private const string ProductKey = "ProductId";
    private const float StartDelay = 2, LongestWait = 30, UnknownAfter = 15, LongestOpening = 10, ConsolationDelay = 1, SuccessDelay = 1, FailureDelay = 2;

    /// <summary>Asked for in this run, and not yet answered.</summary>
    private readonly List<string> asked = [];

    private StorePurchaseManager store = null!;

    /// <summary>The order of the last purchase, and the store's name for it.</summary>
    public string OrderReceiptId = "", PurchaseToken = "";

    public string CurrancyCode = "USD";

    /// <summary>What was asked for or granted last.</summary>
    internal SkuData? LastProduct => GetSkuDataForKey(Settings.GetText(ProductKey));

    /// <summary>The catalogue, in the order of the shop's rows.</summary>
    public List<SkuData> InAppData = [];

    /// <summary>The store does not sell what was asked for last.</summary>
    public bool ProductNotAvailable;

    /// <summary>For development: everything is bought at once, and no store is asked.</summary>
    public bool BuysWithoutStore;

    /// <summary>A purchase has ended, and whoever sold it is about to hear so. Until then nothing else can be bought.</summary>
    public bool IsAnswering { get; private set; }

    /// <summary>Speaks to the store as soon as there is a player.</summary>
    public bool StartsByItself { get; set; }

    public static InAppDataManager instance => Instance;

    /// <summary>A purchase that was asked for in this run has ended: the product, and whether it went through. Every open screen hears it.</summary>
    public static event Action<string, bool>? OnPurchaseCompleted;

    protected override void OnCreate()
    {
        base.OnCreate();
        InAppData = ProductCatalogue.Read();
        store = StorePurchaseManager.Instance;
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
        if (StartsByItself) CallLater(nameof(InitPurchase), StartDelay);
    }

    public void InitPurchase()
    {
        // What comes from an earlier run is granted at once, which takes a profile that has been read.
        if (UserProfile.LastUnlokedLevel > 0) store.Init();
        else CallLater(nameof(InitPurchase), StartDelay);
    }

    // ---- The catalogue ----

    /// <summary>A shop opens. A store that did not answer when the game began gets another chance.</summary>
    public void InitInAppProducts()
    {
        if (StartsByItself) InitPurchase();
    }

    public SkuData? GetSkuDataForKey(string sku) => InAppData.Find(one => one.sku == sku);

    /// <summary>By the name that kinds of purchases have in the cloud. Older rows have one word more in front.</summary>
    public SkuData? GetSkuDataForDescriptions(string description)
    {
        if (InAppData.Find(one => one.inappdescription == description) is { } known) return known;
        var rest = string.Join(' ', description.Split(' ', StringSplitOptions.RemoveEmptyEntries).Skip(1));
        if (rest.Length == 0) return null;
        var found = InAppData.FindAll(one => one.inappdescription.Contains(rest, StringComparison.Ordinal));
        return found.Count == 1 ? found[0] : null;
    }

    /// <summary>Offers are sold at the price of the store: nothing is taken off it.</summary>
    public string GetActualPriceFromDiscount(string inappPrice, string discountprice) => inappPrice;

    // ---- Buying ----

    /// <summary>Shuts the input until there is a result.</summary>
    public void PurchaseProduct(string productId)
    {
        Settings.SetText(ProductKey, productId);
        asked.Add(productId);
        DataBaseManager.instance.EnableCommonSync(nameof(PurchaseProduct), true, LongestWait);
        if (BuysWithoutStore && GetSkuDataForKey(productId) is { } product)
        {
            Grant(product, $"{UserProfile.instance.GetShortUniqueId()}-{Random.Shared.Next(200000, 500000)}", "");
            return;
        }

        ProductNotAvailable = false;
        CancelCalls(nameof(CheckForFailedOnLower));
        CallLater(nameof(CheckForFailedOnLower), UnknownAfter);
        if (StartsByItself && !store.IsInitialized()) StartRoutine(BuyOnceOpen(productId));
        else Buy(productId);
    }

    /// <summary>There was no network when the game began, and the store has not been asked since.</summary>
    private IEnumerator<Wait> BuyOnceOpen(string productId)
    {
        InitInAppProducts();
        for (var end = Clock.Now + LongestOpening; !store.IsInitialized() && Clock.Now < end;) yield return Wait.Frame;
        // With its first answer the store delivers what is still open: the product may be among it, and is not paid twice.
        yield return Wait.Frame;
        if (asked.Contains(productId)) Buy(productId);
    }

    private void Buy(string productId)
    {
        ProductNotAvailable = !store.Purchase(productId);
        if (ProductNotAvailable) asked.Remove(productId);
    }

    /// <summary>The store has not said anything, because it was never asked.</summary>
    public void CheckForFailedOnLower()
    {
        if (!ProductNotAvailable) return;
        ProductNotAvailable = false;
        CallLater(nameof(OfferConsolation), ConsolationDelay);
    }

    public void OfferConsolation()
    {
        DataBaseManager.instance.DisableCommonSync(nameof(PurchaseProduct), false);
        InputController.instance.DisableInputForDelay(0.5f);
        StackManager.instance.SpawnUIScreen("InAppFailVideo");
    }

    private void OnSuccess(GooglePurchaseReceipt receipt)
    {
        if (GetSkuDataForKey(receipt.productId) is not { } product)
        {
            // It stays open, and is granted by a game that knows it.
            Log.Error($"{receipt.productId} was bought, and the catalogue does not have it");
            return;
        }

        // The game was closed after the grant, before the store heard of it.
        if (!UserProfile.instance.HasOrder(receipt.orderId)) Grant(product, receipt.orderId, receipt.purchaseToken);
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
    private void Grant(SkuData product, string order, string token)
    {
        var purchase = new BoughtProduct(product, order, asked.Remove(product.sku));
        (OrderReceiptId, PurchaseToken) = (order, token);
        Settings.SetText(ProductKey, product.sku);
        UserProfile.instance.UpdateTotalInAppCount();
        // This opens the input. The grant shuts it again until whoever sold the product has been told.
        DataBaseManager.instance.DisableCommonSync(nameof(PurchaseProduct), false);
        UserProfile.ProcessInAppCoins(purchase);
        if (purchase.IsAwaited) StartRoutine(Tell(product.sku, true, SuccessDelay));
        else UserProfile.instance.FlurryForInapp(product.sku, "QueryInventory", 10);
    }

    private void OnFailure(string product, string reason)
    {
        (OrderReceiptId, PurchaseToken) = ("", "");
        // After a success, or from an earlier run.
        if (!asked.Remove(product)) return;
        if (product == AdRemoval.Product && reason == "DuplicateTransaction")
        {
            DataBaseManager.instance.DisableCommonSync(nameof(PurchaseProduct), false);
            AdRemoval.Grant();
            StackManager.instance.ShowMessage("txt_congratulations", "txt_restoreSucess", true);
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
        if (!isDone) DataBaseManager.instance.DisableCommonSync(nameof(PurchaseProduct), false);
        Listeners.Call(OnPurchaseCompleted, product, isDone);
    }

    // ---- What the store knows ----

    /// <summary>What the player owns for good comes back. They are always told how it went.</summary>
    public void RestorePurchase()
    {
        DataBaseManager.instance.EnableCommonSync(nameof(RestorePurchase), true, LongestWait);
        store.Restore();
    }

    private void OnProducts(IReadOnlyList<Product> products, bool automated)
    {
        foreach (var product in products)
        {
            if (GetSkuDataForKey(product.Id) is not { } entry) continue;
            entry.currencycode = CurrancyCode = product.Currency.Length > 0 ? product.Currency : "USD";
            entry.price = product.Price;
        }

        // Dollars are also what a store without a country asks for; then the device's own currency still counts.
        if (products.Count > 0 && CurrancyCode != "USD") GDPRController.checkCountry(CurrancyCode);
        var ownsAdRemoval = products.Any(product => product.Id == AdRemoval.Product && product.Receipt is not null);
        if (!automated) ShowRestored(products.Count > 0, ownsAdRemoval);
        else if (ownsAdRemoval) AdRemoval.Grant();
    }

    private static void ShowRestored(bool hasAnswered, bool ownsAdRemoval)
    {
        DataBaseManager.instance.DisableCommonSync(nameof(RestorePurchase), false);
        var isNews = ownsAdRemoval && !AdRemoval.IsOwned;
        if (isNews) AdRemoval.Grant();
        if (isNews) StackManager.instance.ShowMessage("txt_congratulations", "txt_restoreSucess", true);
        else StackManager.instance.ShowMessage("txt_note", hasAnswered ? "txt_noInappToRestore" : "txt_restoreError", true);
    }
}
