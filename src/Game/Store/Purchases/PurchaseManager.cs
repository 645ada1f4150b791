using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Buys products for money. A window that sells something calls <see cref="PurchaseProduct"/> and listens to
/// <see cref="OnPurchaseCompleted"/>. From the tap on, the game takes no input until one of these has happened, or
/// <see cref="PurchaseWait.Timeout"/> is over, which does not count the time at the till:
/// <list type="bullet">
/// <item>The store says that the player has paid: they get the goods at once, whether that window is still open or not,
/// and all windows hear of it a moment later.</item>
/// <item>The store says that it failed: the windows hear of that a moment later. Who already owns the game free of
/// advertising just gets it back.</item>
/// <item>The store does not have the product: the player may watch a clip for some coins instead.</item>
/// </list>
/// </summary>
/// <remarks>
/// Goods and order are saved together, and only then the store hears that the purchase is done. Otherwise it sends the
/// purchase again at the next start.
/// </remarks>
public sealed class PurchaseManager : Singleton<PurchaseManager>
{
    /// <summary>
    /// Seconds from the tap until the player hears that the store does not have the product. By then the store has had
    /// its time to answer: see <see cref="StoreConnection.WaitForConnection"/>.
    /// </summary>
    private const float MissingProductDelay = 16;

    /// <summary>Seconds without input when a clip is offered instead of a missing product.</summary>
    private const float PauseBeforeClip = 0.5f;

    /// <summary>Seconds until the windows hear how a purchase has ended.</summary>
    internal const float SuccessDelay = 1,
        FailureDelay = 2;

    /// <summary>What the store answers if the player already owns a product that can be bought only once.</summary>
    private const string AlreadyOwned = "DuplicateTransaction";

    private readonly PurchaseWait wait = new();

    private StoreConnection store = null!;

    /// <summary>
    /// A purchase has ended, and the windows hear so in a moment. Until then nothing else can be bought.
    /// </summary>
    public bool IsResultPending { get; private set; }

    /// <summary>
    /// Connects to the store as soon as there is a player. Set in the main scene; most tests do without.
    /// </summary>
    public bool StartsByItself { get; set; }

    /// <summary>
    /// A purchase that the player asked for in this run has ended: the product, and whether it has succeeded. The map
    /// hears this, and every open window that sells something.
    /// </summary>
    public static event Action<string, bool>? OnPurchaseCompleted;

    // ---- Listening to the store ----

    protected override void OnCreate()
    {
        base.OnCreate();
        store = StoreConnection.Instance;
    }

    protected override void OnEnable()
    {
        store.OnSuccess += OnPaid;
        store.OnFailure += OnFailed;
        store.OnAnswer += OnAnswer;
    }

    protected override void OnDisable()
    {
        store.OnSuccess -= OnPaid;
        store.OnFailure -= OnFailed;
        store.OnAnswer -= OnAnswer;
    }

    protected override void OnStart()
    {
        if (StartsByItself)
            store.ConnectSoon();
    }

    private void OnAnswer(StoreAnswer answer)
    {
        StorePrices.UpdatePrices(answer.Products);
        PurchaseRestoring.OnAnswer(answer);
    }

    // ---- Buying ----

    /// <summary>Buys a product.</summary>
    public void PurchaseProduct(string productId)
    {
        LastPurchase.OrderId = null;
        LastPurchase.SetProduct(productId);
        wait.Start(productId);
        if (TestPurchases.AreEnabled && ProductCatalogue.Find(productId) is { } product)
            DeliverProduct(product, TestPurchases.MakeOrderNumber());
        else
            StartRoutine(OrderFromStore(productId));
    }

    private IEnumerator<Wait> OrderFromStore(string productId)
    {
        // Only the product that was tapped last is replaced by a clip.
        CancelCalls(nameof(OfferClipInstead));
        var tapTime = Clock.GameTime;
        if (store.CanReconnect)
            yield return StartRoutine(store.WaitForConnection());

        // With its first answer the store also sends unfinished purchases of earlier runs. If this product was among
        // them, DeliverProduct has ended the wait for it: the player has it now, and must not pay twice.
        var hasItNow = !wait.IsWaitingFor(productId);
        if (hasItNow || store.TryBuy(productId))
            yield break;

        wait.GiveUp(productId);
        CallLater(nameof(OfferClipInstead), tapTime + MissingProductDelay - Clock.GameTime);
    }

    /// <summary>Players who cannot have a product may watch a clip for some coins instead.</summary>
    private void OfferClipInstead()
    {
        PurchaseWait.OpenInput();
        InputController.Instance.DisableInputFor(PauseBeforeClip);
        ScreenStack.Instance.OpenScreen(nameof(InAppFailVideo));
    }

    // ---- The store's answer ----

    private void OnPaid(PurchaseReceipt receipt)
    {
        if (ProductCatalogue.Find(receipt.ProductId) is not { } product)
        {
            // The store keeps this purchase open until a version of the game that knows the product takes it.
            Log.Error($"{receipt.ProductId} was bought, and the catalogue does not have it");
            return;
        }

        // The player has it already if the game was closed before the store heard that the purchase was done.
        if (!UserProfile.Instance.Purchases.HasOrder(receipt.OrderId))
            DeliverProduct(product, receipt.OrderId);
        store.FinishOnceSaved(receipt.OrderId);
    }

    /// <summary>
    /// Gives the player what they have bought. All changes happen in one call, so that they are saved together.
    /// </summary>
    private void DeliverProduct(CatalogueProduct product, string order)
    {
        var isAwaited = wait.TryComplete(product.Sku);
        LastPurchase.OrderId = order;
        LastPurchase.SetProduct(product.Sku);
        ShopCounts.CountPurchase();
        PurchaseWait.OpenInput();
        ProductDelivery.Deliver(new BoughtProduct(product, order, isAwaited));
        if (isAwaited)
            StartRoutine(NotifyWindows(product.Sku, hasSucceeded: true));
        else
            PurchaseTelemetry.Report(product.Sku, ShopOrigin.NoWindowReason);
    }

    private void OnFailed(PurchaseFailure failure)
    {
        LastPurchase.OrderId = null;
        // Nobody waits for a failure that comes after a success, or from an earlier run.
        if (!wait.TryComplete(failure.ProductId))
            return;
        if (failure is { ProductId: AdRemoval.Sku, Reason: AlreadyOwned })
        {
            PurchaseWait.OpenInput();
            AdRemoval.Grant();
            ScreenStack.Instance.ShowMessage("txt_congratulations", "txt_restoreSucess");
            return;
        }

        Darkness.StayFor(FailureDelay);
        StartRoutine(NotifyWindows(failure.ProductId, hasSucceeded: false));
    }

    /// <summary>Tells the windows a moment later how a purchase has ended.</summary>
    private IEnumerator<Wait> NotifyWindows(string productId, bool hasSucceeded)
    {
        IsResultPending = true;
        yield return Wait.Seconds(hasSucceeded ? SuccessDelay : FailureDelay);
        IsResultPending = false;
        // After a success the input opens by itself when the thanks can be seen.
        if (!hasSucceeded)
        {
            PurchaseWait.OpenInput();
            InputController.Instance.EnableInput();
        }

        Listeners.Call(OnPurchaseCompleted, productId, hasSucceeded);
    }
}
