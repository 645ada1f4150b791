using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Checks the store's receipts: a purchase without a genuine one brings nothing.</summary>
internal static class ReceiptCheck
{
    /// <summary>
    /// Build value: the public key that shows whether a receipt is genuine. If the makers have set none, the store that
    /// runs on this machine knows its own.
    /// </summary>
    private const string KeyName = "GOOGLEBASE64ENCODEDKEY";

    /// <param name="purchase">What the store says was bought.</param>
    /// <param name="storeKey">The store's own public key.</param>
    /// <returns>Null if the receipt is forged, unpaid or for another product.</returns>
    internal static PurchaseReceipt? Read(Purchase purchase, string storeKey)
    {
        var buildKey = CloudBuild.Value(KeyName);
        var publicKey = buildKey.Length > 0 ? buildKey : storeKey;
        var receipt = PurchaseReceipt.Read(purchase.Receipt, publicKey);
        var isValid = receipt is { IsPaid: true } && receipt.ProductId == purchase.Product;
        return isValid ? receipt : null;
    }
}
