namespace Pelloria.Tools.DeviceHistories;

/// <summary>
/// What the players buy in the store, and how many coins and bombs it brings, as in the game's catalogue.
/// </summary>
/// <param name="Name">The last part of the product's name in the store.</param>
internal readonly record struct Product(string Name, int Coins, int Bombs)
{
    internal static readonly Product[] All =
    [
        new("coins1", 30, 0),
        new("coins2", 80, 0),
        new("coins3", 170, 0),
        new("startupofferbundle1", 70, 2),
    ];
}
