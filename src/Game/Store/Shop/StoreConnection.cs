using System.Text.Json;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The store's receipt for one purchase. The parameters are named like the parts of its text.</summary>
public sealed record GooglePurchaseReceipt(
    string orderId,
    string packageName,
    string productId,
    long purchaseTime,
    int purchaseState,
    string purchaseToken
);

/// <summary>
/// Speaks to the store: asks what it sells, buys, and checks its receipts. <see cref="PurchaseManager"/> gives the
/// player what they have bought, and then calls <see cref="Finish"/>. A purchase that was not finished is sent again by
/// the store at every start of the game.
/// </summary>
public sealed class StoreConnection : Singleton<StoreConnection>
{
    /// <summary>The state of a receipt whose purchase has been paid.</summary>
    private const int Paid = 0;

    /// <summary>Null until the store has been asked for the first time.</summary>
    private IPurchases? store;

    /// <summary>Empty until the store has answered.</summary>
    private IReadOnlyList<Product> products = [];
    private bool isAsking;

    /// <summary>The player has paid for a product, and the receipt is genuine.</summary>
    public event Action<GooglePurchaseReceipt>? OnSuccess;

    /// <summary>A purchase has failed: the product, and the reason.</summary>
    public event Action<string, string>? OnFailure;

    /// <summary>
    /// The store has said what it sells, or has not answered and the list is empty. True if the game has asked by
    /// itself, false if the player has.
    /// </summary>
    public event Action<IReadOnlyList<Product>, bool>? OnProducts;

    public bool IsInitialized() => products.Count > 0;

    /// <summary>Asks the store what it sells, unless it has answered already.</summary>
    public void Init()
    {
        if (!IsInitialized() && !isAsking)
            AskForProducts(automated: true);
    }

    /// <summary>
    /// Another player has logged in. If they have paid for something and have never got it, the store sends it now.
    /// </summary>
    internal void ReloadForPlayer()
    {
        if (IsInitialized())
            AskForProducts(automated: true);
    }

    /// <summary>
    /// The player wants to get back what they have bought for good: the store's answer has receipts for it.
    /// </summary>
    public void Restore() => AskForProducts(automated: false);

    /// <returns>False if the store does not sell it, or cannot be reached.</returns>
    public bool Purchase(string productId)
    {
        if (!products.Any(one => one.Id == productId))
            return false;
        store!.Buy(productId);
        return true;
    }

    public void Finish(string order) => store?.Finish(order);

    protected override void OnDestroy()
    {
        if (store is null)
            return;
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

        Online.Ask(
            "products",
            services => services.Purchases.Products(),
            answer =>
            {
                if (this == null)
                    return;
                isAsking = false;
                if (answer.Value is { Count: > 0 } known)
                    products = known;
                Listeners.Call(OnProducts, answer.Value ?? [], automated);
            }
        );
    }

    private void OnBought(Purchase purchase)
    {
        if (ReadReceipt(purchase.Receipt) is { purchaseState: Paid } receipt && receipt.productId == purchase.Product)
            Listeners.Call(OnSuccess, receipt);
        else
            OnFailed(purchase.Product, "SignatureInvalid");
    }

    private void OnFailed(string product, string reason) => Listeners.Call(OnFailure, product, reason);

    /// <returns>Null if the store has not signed the receipt, or if a part of it is missing.</returns>
    private GooglePurchaseReceipt? ReadReceipt(string purchaseReceipt)
    {
        var key = StoreData.Read<GoogleData>().GOOGLEBASE64ENCODEDKEY;
        if (Receipts.Verify(purchaseReceipt, key.Length > 0 ? key : store!.PublicKey) is not { } json)
            return null;
        try
        {
            return JsonSerializer.Deserialize<GooglePurchaseReceipt>(
                json,
                new JsonSerializerOptions
                {
                    RespectRequiredConstructorParameters = true,
                    RespectNullableAnnotations = true,
                }
            );
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
