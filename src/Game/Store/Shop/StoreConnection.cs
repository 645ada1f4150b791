using System.Text.Json;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>What the store says of one purchase.</summary>
public sealed record GooglePurchaseReceipt(string orderId, string packageName, string productId, long purchaseTime, int purchaseState, string purchaseToken);

/// <summary>
/// Speaks to the store: asks what it sells, buys, and reads its receipts. <see cref="PurchaseManager"/> decides what a purchase
/// brings, and says when it has been granted: until then it comes again at every start.
/// </summary>
public sealed class StoreConnection : Singleton<StoreConnection>
{
    private const int Paid = 0;

    private IPurchases? store;
    private IReadOnlyList<Product> products = [];
    private bool isAsking;

    /// <summary>A purchase whose receipt is genuine.</summary>
    public event Action<GooglePurchaseReceipt>? OnSuccess;

    /// <summary>Product and reason.</summary>
    public event Action<string, string>? OnFailure;

    /// <summary>What the store sells, and whether that was asked by the game itself, not by the player. None if it gives no answer.</summary>
    public event Action<IReadOnlyList<Product>, bool>? OnProducts;

    public bool IsInitialized() => products.Count > 0;

    /// <summary>Nothing happens if the store has answered already.</summary>
    public void Init()
    {
        if (!IsInitialized() && !isAsking) AskForProducts(true);
    }

    /// <summary>Somebody else plays: what they have paid for and never got comes now.</summary>
    internal void ReloadForPlayer()
    {
        if (IsInitialized()) AskForProducts(true);
    }

    /// <summary>What the player owns for good is told once more.</summary>
    public void Restore() => AskForProducts(false);

    /// <returns>False if the store does not sell it, or cannot be reached.</returns>
    public bool Purchase(string productId)
    {
        if (!products.Any(one => one.Id == productId)) return false;
        store!.Buy(productId);
        return true;
    }

    public void Finish(string order) => store?.Finish(order);

    protected override void OnDestroy()
    {
        if (store is null) return;
        store.Bought -= OnBought;
        store.Failed -= OnFailed;
    }

    private void AskForProducts(bool automated)
    {
        isAsking = true;
        if (store is null)
        {
            store = Online.Current.Services.Purchases;
            store.Bought += OnBought;
            store.Failed += OnFailed;
        }

        Online.Ask("products", services => services.Purchases.Products(), answer =>
        {
            if (this == null) return;
            isAsking = false;
            if (answer.Value is { Count: > 0 } known) products = known;
            Listeners.Call(OnProducts, answer.Value ?? [], automated);
        });
    }

    private void OnBought(Purchase purchase)
    {
        if (ReadReceipt(purchase.Receipt) is { purchaseState: Paid } receipt && receipt.productId == purchase.Product) Listeners.Call(OnSuccess, receipt);
        else OnFailed(purchase.Product, "SignatureInvalid");
    }

    private void OnFailed(string product, string reason) => Listeners.Call(OnFailure, product, reason);

    /// <summary>Nothing if it was not signed by the store, or lacks something.</summary>
    private GooglePurchaseReceipt? ReadReceipt(string purchaseReceipt)
    {
        var key = StoreData.Read<GoogleData>().GOOGLEBASE64ENCODEDKEY;
        if (Receipts.Verify(purchaseReceipt, key.Length > 0 ? key : store!.PublicKey) is not { } json) return null;
        try
        {
            return JsonSerializer.Deserialize<GooglePurchaseReceipt>(json, new JsonSerializerOptions { RespectRequiredConstructorParameters = true, RespectNullableAnnotations = true });
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
