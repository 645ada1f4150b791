using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The store in which players buy coins and other goods on this machine. It takes no money; all else goes as in a real
/// store, with orders, receipts and purchases that fail. An order is written down before the game hears of it, and
/// comes again until the game has given the goods.
/// </summary>
/// <param name="online">Carries all answers to the game.</param>
/// <param name="switches">The developer panel can say there how purchases end. Then no window asks.</param>
/// <param name="ledger">The orders of all who play on this device.</param>
/// <param name="products">All that is sold.</param>
/// <param name="package">This game's own id in the store, for the receipts.</param>
/// <param name="clock">The present time.</param>
public sealed class LocalStore(
    Online online,
    OnlineSwitches switches,
    PurchaseLedger ledger,
    Lazy<IReadOnlyList<StoreProduct>> products,
    string package,
    Func<DateTime> clock
) : IPurchases
{
    /// <summary>Reasons for a failure, by the names that real stores use.</summary>
    private const string CancelledByPlayer = "UserCancelled",
        NotSold = "ProductUnavailable",
        OwnedAlready = "DuplicateTransaction",
        NotWrittenDown = "PaymentDeclined";

    /// <summary>
    /// Ids of orders with which this run of the game is done: it has heard of them, or their purchase has ended with
    /// <see cref="PurchaseResult.Later"/>. The next run hears of those that are still open.
    /// </summary>
    private readonly HashSet<string> handledOrders = [];

    public string PublicKey => Receipts.PublicKey;

    public event Action<Purchase>? Bought;

    public event Action<string, string>? Failed;

    /// <summary>
    /// Lists what is sold. The game asks for that when it has started, when another player takes over the device, and
    /// when players want back what they own. So purchases whose goods were never given come again now.
    /// </summary>
    public Task<IReadOnlyList<Product>> GetProducts()
    {
        ReadOrders();
        IReadOnlyList<Product> list =
        [
            .. products.Value.Select(one => new Product(one.Id, one.Name, one.Price, one.Currency, ReceiptOf(one))),
        ];
        online.RunOnMainThread(DeliverOpenOrders);
        return Task.FromResult(list);
    }

    /// <summary>
    /// Throws while another program has the file with the orders locked: then nothing is sold, and the shop and each
    /// purchase ask again. A damaged file is set aside, and the list begins anew.
    /// </summary>
    private void ReadOrders() => SafeFile.RetryWhileLocked(ledger.Read);

    /// <summary>
    /// The proof that a product that can be bought only once was bought on this device, by whichever player; null if it
    /// was not, and for all other products.
    /// </summary>
    private string? ReceiptOf(StoreProduct product) =>
        product.IsKept && ledger.LastOf(product.Id) is { } order ? Receipts.Write(order, package) : null;

    private void DeliverOpenOrders()
    {
        var player = KnownRows.Current;
        foreach (var order in ledger.OpenOrders)
        {
            // Several players may use this machine.
            var isOwn = order.Player.Length == 0 || player.Has(order.Player);
            var isNew = isOwn && handledOrders.Add(order.Id);
            if (isNew)
                Deliver(order);
        }
    }

    public void Buy(string id) => online.RunOnMainThread(() => Sell(id));

    private void Sell(string id)
    {
        var product = products.Value.FirstOrDefault(one => one.Id == id);
        if (product is null)
            Failed?.Invoke(id, NotSold);
        else if (IsOwned(product))
            Failed?.Invoke(id, OwnedAlready);
        else if (switches.ForcedPurchaseResult is { } presetEnd)
            CompletePurchase(product, presetEnd);
        else
            LocalStoreWindow.Open(product, end => CompletePurchase(product, end));
    }

    /// <summary>Somebody has bought it on this device before, and it can be bought only once.</summary>
    private bool IsOwned(StoreProduct product) => product.IsKept && ledger.LastOf(product.Id) is not null;

    public void Finish(string order) => ledger.Finish(order);

    private void CompletePurchase(StoreProduct product, PurchaseResult end)
    {
        switch (end)
        {
            case PurchaseResult.Cancelled:
                Failed?.Invoke(product.Id, CancelledByPlayer);
                break;
            case PurchaseResult.Owned:
                Failed?.Invoke(product.Id, OwnedAlready);
                break;
            case PurchaseResult.Bought or PurchaseResult.Later:
                PlaceOrder(product, isDeliveredNow: end == PurchaseResult.Bought);
                break;
        }
    }

    private void PlaceOrder(StoreProduct product, bool isDeliveredNow)
    {
        if (TryWriteOrder(product) is not { } order)
        {
            Failed?.Invoke(product.Id, NotWrittenDown);
            return;
        }

        handledOrders.Add(order.Id);
        if (isDeliveredNow)
            Deliver(order);
    }

    /// <returns>The order, once it is written down; null if that fails.</returns>
    private StoreOrder? TryWriteOrder(StoreProduct product)
    {
        try
        {
            StoreOrder? order = null;
            SafeFile.RetryWhileLocked(() => order = ledger.Add(product.Id, UserProfile.PlayerId, clock()));
            return order;
        }
        catch (IOException)
        {
            return null;
        }
    }

    private void Deliver(StoreOrder order) =>
        Bought?.Invoke(new Purchase(order.Product, order.Id, Receipts.Write(order, package)));
}
