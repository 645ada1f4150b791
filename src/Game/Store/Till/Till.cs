using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>How a visit to the till ends.</summary>
public enum PurchaseEnd
{
    Bought,
    Cancelled,

    /// <summary>What is kept can be bought only once.</summary>
    Owned,

    /// <summary>It will be paid later, and comes with another start of the game.</summary>
    Later,
}

/// <summary>The store of this machine. No money is taken; all else goes as in a real one.</summary>
public sealed class Till(Online door, OnlineSwitches switches, PurchaseLedger ledger, Lazy<IReadOnlyList<StoreProduct>> products, string package, Func<DateTime> clock) : IPurchases
{
    private const string Cancelled = "UserCancelled", Unavailable = "ProductUnavailable", Owned = "DuplicateTransaction", NotKept = "PaymentDeclined";

    private readonly HashSet<string> told = [];

    public string PublicKey => Receipts.PublicKey;

    public event Action<Purchase>? Bought;

    public event Action<string, string>? Failed;

    /// <summary>Whoever asks for the products has just started, or wants back what they own: purchases of theirs that were never granted come again.</summary>
    public Task<IReadOnlyList<Product>> Products()
    {
        // Reads the purchases. If that fails nothing is sold, and the game asks again.
        SafeFile.RetryWhileLocked(() => _ = ledger.OpenOrders);
        var list = products.Value.Select(one => new Product(one.Id, one.Name, one.Price, one.Currency,
            one.IsKept && ledger.LastOf(one.Id) is { } order ? Receipts.Write(order, package) : null)).ToList();
        door.Call(() =>
        {
            var player = KnownRows.Current;
            foreach (var order in ledger.OpenOrders)
                if ((order.Player.Length == 0 || player.Has(order.Player)) && told.Add(order.Id)) Deliver(order);
        });
        return Task.FromResult<IReadOnlyList<Product>>(list);
    }

    public void Buy(string id) => door.Call(() =>
    {
        if (products.Value.FirstOrDefault(one => one.Id == id) is not { } product) Failed?.Invoke(id, Unavailable);
        else if (product.IsKept && ledger.LastOf(id) is not null) Failed?.Invoke(id, Owned);
        else if (switches.PurchaseEnds is { } end) End(product, end);
        else TillWindow.Open(product, how => End(product, how));
    });

    public void Finish(string order) => ledger.Finish(order);

    private void End(StoreProduct product, PurchaseEnd end)
    {
        if (end == PurchaseEnd.Cancelled) Failed?.Invoke(product.Id, Cancelled);
        else if (end == PurchaseEnd.Owned) Failed?.Invoke(product.Id, Owned);
        else if (TryKeep(product) is not { } order) Failed?.Invoke(product.Id, NotKept);
        else if (end == PurchaseEnd.Bought && told.Add(order.Id)) Deliver(order);
        else told.Add(order.Id);
    }

    /// <summary>It is written down before the game hears of it.</summary>
    private StoreOrder? TryKeep(StoreProduct product)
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

    private void Deliver(StoreOrder order) => Bought?.Invoke(new Purchase(order.Product, order.Id, Receipts.Write(order, package)));
}
