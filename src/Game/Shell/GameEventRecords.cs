namespace Pelloria.Game;

// The records that GameEvents hands to its listeners. Those of won and of unlocked levels are in WonLevel.cs and
// LevelRecord.cs.

/// <summary>A level that is being played, or has just been lost.</summary>
/// <param name="Level">Its number.</param>
/// <param name="EventName">The event or season to which it belongs; empty for a level of the road.</param>
public sealed record StartedLevel(int Level, string EventName);

/// <summary>
/// Something that was bought for money, on its way from the store to the player and to all who hear of it.
/// </summary>
/// <param name="Product">What was bought, from the catalogue.</param>
/// <param name="Order">The number that the store has given this purchase.</param>
/// <param name="IsAwaited">The player has pressed the button in this run of the game. A purchase left open by an
/// earlier run comes by itself, and nobody waits for it.</param>
public sealed record BoughtProduct(CatalogueProduct Product, string Order, bool IsAwaited)
{
    /// <summary>All coins that the purchase has brought.</summary>
    public int Coins { get; set; }
}

/// <summary>Coins that the player has received or spent.</summary>
/// <param name="Balance">What the player has now.</param>
/// <param name="Count">How many; below 0 if they were spent.</param>
/// <param name="Source">How they came; null when they were spent.</param>
public sealed record CoinChange(int Balance, int Count, CoinSource? Source);
