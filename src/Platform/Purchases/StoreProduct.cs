namespace Pelloria.Platform;

/// <summary>A product of the store that runs on this machine.</summary>
/// <param name="Id">As the game's catalogue names it.</param>
/// <param name="Name">
/// The store's own name for it. Its window shows this only if the game has no text for the product.
/// </param>
/// <param name="Price">As the player reads it, with the sign of the currency.</param>
/// <param name="Currency">Its code of three letters.</param>
/// <param name="Picture">The name of one of the game's pictures.</param>
/// <param name="IsKept">Bought once and for all; other products are used up, and can be bought again.</param>
public sealed record StoreProduct(string Id, string Name, string Price, string Currency, string Picture, bool IsKept);
