namespace Pelloria.Platform;

/// <summary>
/// What the store knows of a product. Something that can be bought only once has a receipt after that.
/// </summary>
public sealed record Product(string Id, string Name, string Price, string Currency, string? Receipt = null);

/// <summary>A bought product. It comes again under the same order at every start until it is finished.</summary>
public sealed record Purchase(string Product, string Order, string Receipt);

/// <summary>The store in which players buy what the game sells.</summary>
public interface IPurchases
{
    /// <summary>All products; to ask again restores what is owned.</summary>
    Task<IReadOnlyList<Product>> GetProducts();

    void Buy(string id);

    /// <summary>Receipts are checked with it, unless the build has a key for that.</summary>
    string PublicKey { get; }

    /// <summary>The game has granted what was bought: the order does not come again.</summary>
    void Finish(string order);

    event Action<Purchase>? Bought;

    /// <summary>Product and reason: "UserCancelled", "DuplicateTransaction" ...</summary>
    event Action<string, string>? Failed;
}
