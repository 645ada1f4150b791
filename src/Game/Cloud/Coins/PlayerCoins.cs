namespace Pelloria.Game;

/// <summary>
/// The coins of whoever plays here, as this device counts them: the balance, and the totals of free, bought and spent
/// ones. They stand in the player's file.
/// </summary>
internal static class PlayerCoins
{
    internal static Coins Current =>
        new(
            Balance: Wallet.Balance,
            Free: CoinTotal.Free.Count,
            Bought: CoinTotal.Purchased.Count,
            Spent: CoinTotal.Spent.Count
        );

    /// <summary>Changes all four numbers, and leaves it to the caller to save the file.</summary>
    internal static void Replace(Coins coins)
    {
        CoinTotal.Free.Set(coins.Free);
        CoinTotal.Purchased.Set(coins.Bought);
        CoinTotal.Spent.Set(coins.Spent);
        Wallet.SetBalance(coins.Balance, savesNow: false);
    }
}
