using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>What the store sells. Products that were bought for good on this device have a receipt.</summary>
/// <param name="Products">Empty if the store has not answered.</param>
/// <param name="IsRequestedByPlayer">The player waits for the answer; otherwise the game has asked by itself.</param>
public sealed record StoreAnswer(IReadOnlyList<Product> Products, bool IsRequestedByPlayer);

/// <summary>
/// The player has not got a product: the store has refused it, they have changed their mind, or the receipt is not
/// genuine.
/// </summary>
/// <param name="Reason">As the store names it; "SignatureInvalid" for a receipt that is not genuine.</param>
public sealed record PurchaseFailure(string ProductId, string Reason);
