namespace Pelloria.Game;

/// <summary>
/// Counts coins that the makers have granted the player by hand. They are a purchase like any other, so the player's
/// row has to learn that one more was made.
/// </summary>
internal static class GrantedCoins
{
    /// <summary>Coins were granted or taken back, and the player's row has not been brought up to date since.</summary>
    [field: PerPlayer]
    internal static bool AreUnreported { get; private set; }

    /// <param name="coins">Below 0 if the makers took some back: that is no purchase.</param>
    internal static void Count(int coins)
    {
        if (coins == 0)
            return;
        AreUnreported = true;
        if (coins > 0)
            ShopCounts.CountPurchase();
    }

    internal static void MarkReported() => AreUnreported = false;
}
