namespace Pelloria.Platform;

/// <summary>What the store sells.</summary>
/// <param name="Id">As the game's catalogue names it.</param>
/// <param name="Name">What the till shows.</param>
/// <param name="Price">With its sign.</param>
/// <param name="Currency">Three letters.</param>
/// <param name="Picture">Of the game.</param>
/// <param name="IsKept">Bought once and for all.</param>
public sealed record StoreProduct(string Id, string Name, string Price, string Currency, string Picture, bool IsKept);
