using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Speaks to the store: asks what it sells, buys, and checks its receipts. <see cref="PurchaseManager"/> gives the
/// player what they have bought, and then calls <see cref="FinishOnceSaved"/>. A purchase that was not finished is sent
/// again by the store at every start of the game.
/// </summary>
/// <remarks>
/// <see cref="ConnectSoon"/> asks the store what it sells, for the first time. If it does not answer, the shop and each
/// purchase ask again (<see cref="Connect"/>), one request at a time.
/// </remarks>
public sealed class StoreConnection : Singleton<StoreConnection>
{
    /// <summary>Seconds after the start until the store is asked, and between two looks for the profile.</summary>
    private const float ConnectDelay = 2;

    /// <summary>
    /// Seconds for which a purchase waits for a store that has not answered yet. PurchaseManager.MissingProductDelay
    /// has to be longer.
    /// </summary>
    private const float ConnectionTimeout = 10;

    /// <summary>Null until the store has been asked for the first time.</summary>
    private IPurchases? store;

    /// <summary>Empty until the store has answered.</summary>
    private IReadOnlyList<Product> products = [];

    /// <summary>The store has been asked what it sells, and has not answered yet.</summary>
    private bool isRequestPending;

    /// <summary><see cref="PurchaseManager"/> has called <see cref="ConnectSoon"/>. Most tests do without.</summary>
    private bool isStarted;

    /// <summary>The player has paid for a product, and the receipt is genuine.</summary>
    public event Action<PurchaseReceipt>? OnSuccess;

    public event Action<PurchaseFailure>? OnFailure;

    /// <summary>The store has said what it sells, or has not answered in time.</summary>
    public event Action<StoreAnswer>? OnAnswer;

    /// <summary>The store has said what it sells, so products can be bought.</summary>
    public bool IsConnected => products.Count > 0;

    /// <summary>The store has not said yet what it sells, and may be asked for it.</summary>
    internal bool CanReconnect => isStarted && !IsConnected;

    // ---- Connecting ----

    /// <summary>Called when the game starts.</summary>
    internal void ConnectSoon()
    {
        isStarted = true;
        CallLater(nameof(Connect), ConnectDelay);
    }

    /// <summary>
    /// Asks the store what it sells, as soon as the player's profile has been read. Does nothing if the store has
    /// answered already.
    /// </summary>
    public void Connect()
    {
        // The store sends purchases of an earlier run at once, and they can only be given to a player whose profile has
        // been read.
        var isProfileRead = UserProfile.LastUnlockedLevel > 0;
        if (!isProfileRead)
            CallLater(nameof(Connect), ConnectDelay);
        else if (!IsConnected && !isRequestPending)
            RequestProducts(isRequestedByPlayer: false);
    }

    /// <summary>Asks the store again, and waits a while for its answer.</summary>
    internal IEnumerator<Wait> WaitForConnection()
    {
        Connect();
        var end = Clock.GameTime + ConnectionTimeout;
        while (!IsConnected && Clock.GameTime < end)
            yield return Wait.Frame;
        // Unfinished purchases of earlier runs come just before the answer, or one frame after it.
        yield return Wait.Frame;
    }

    // ---- Buying ----

    /// <returns>False if the store does not sell the product, or cannot be reached.</returns>
    public bool TryBuy(string productId)
    {
        if (store is null || !products.Any(one => one.Id == productId))
            return false;
        store.Buy(productId);
        return true;
    }

    /// <summary>Tells the store that a purchase is done, but not before the player's files have been written.</summary>
    public void FinishOnceSaved(string order)
    {
        var saving = PlayerFiles.Current.WhenSaved();
        var online = Online.Current;
        // The files are written on another thread, and the store must be called on that of the game.
        saving.ContinueWith(
            saved =>
            {
                var isSaved = saved.Result;
                if (isSaved)
                    online.RunOnMainThread(() => store?.Finish(order));
            },
            TaskScheduler.Default
        );
    }

    // ---- Asking and listening ----

    /// <summary>
    /// Asks the store what it sells, and what this player has paid for. Purchases that they have never got come, too.
    /// </summary>
    /// <param name="isRequestedByPlayer">They want to get back what they have bought for good, and are told the
    /// result.</param>
    internal void RequestProducts(bool isRequestedByPlayer)
    {
        isRequestPending = true;
        ListenToStore();
        Online.Send(
            "products",
            services => services.Purchases.GetProducts(),
            answer => HandleAnswer(new StoreAnswer(answer.Value ?? [], isRequestedByPlayer))
        );
    }

    private void HandleAnswer(StoreAnswer answer)
    {
        isRequestPending = false;
        if (answer.Products.Count > 0)
            products = answer.Products;
        Listeners.Call(OnAnswer, answer);
    }

    private void ListenToStore()
    {
        if (store is not null)
            return;
        store = Online.Current.Services.Purchases;
        store.Bought += OnBought;
        store.Failed += OnFailed;
    }

    protected override void OnDestroy()
    {
        if (store is null)
            return;
        store.Bought -= OnBought;
        store.Failed -= OnFailed;
    }

    private void OnBought(Purchase purchase)
    {
        if (ReceiptCheck.Read(purchase, store!.PublicKey) is { } receipt)
            Listeners.Call(OnSuccess, receipt);
        else
            OnFailed(purchase.Product, "SignatureInvalid");
    }

    private void OnFailed(string productId, string reason) =>
        Listeners.Call(OnFailure, new PurchaseFailure(productId, reason));
}
