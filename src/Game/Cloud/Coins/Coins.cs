using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// How many coins a player has, and how many they ever got as gifts, bought and spent. The same four numbers tell how
/// these have changed: then they may be below 0.
/// </summary>
/// <param name="Balance">What is there to be spent.</param>
/// <param name="Free">All gifts so far.</param>
/// <param name="Bought">All purchases so far.</param>
/// <param name="Spent">All that was paid so far.</param>
public readonly record struct Coins(int Balance, int Free, int Bought, int Spent)
{
    public static Coins None => default;

    public static Coins operator +(Coins one, Coins other) =>
        new(one.Balance + other.Balance, one.Free + other.Free, one.Bought + other.Bought, one.Spent + other.Spent);

    public static Coins operator -(Coins one, Coins other) =>
        new(one.Balance - other.Balance, one.Free - other.Free, one.Bought - other.Bought, one.Spent - other.Spent);

    // ---- Parts of them ----

    /// <summary>
    /// What is left of the bought coins. Their totals stay whole, and the balance is the difference of the two.
    /// </summary>
    /// <example>Of 50 bought coins 30 are spent: that gives a balance of 20, 50 bought and 30 spent.</example>
    public Coins OnlyUnspentPurchases()
    {
        // In a change of coins, Spent may be below 0. That alone gives nobody coins.
        var areAnyLeft = Bought >= 1 && Bought > Spent;
        return areAnyLeft ? new Coins(Balance: Bought - Spent, Free: 0, Bought, Spent) : None;
    }

    /// <summary>Two devices may have spent the same coins: nobody owes any.</summary>
    public Coins WithoutDebt() => this with { Balance = Math.Max(Balance, 0) };

    /// <summary>Of a change: each number that is below 0 becomes 0.</summary>
    public Coins OnlyGains() => new(Math.Max(Balance, 0), Math.Max(Free, 0), Math.Max(Bought, 0), Math.Max(Spent, 0));

    // ---- In the player's row of the cloud ----

    public static Coins Of(Row row) =>
        new(
            row.Number(ProfileColumn.Coins),
            row.Number(ProfileColumn.FreeCoins),
            row.Number(ProfileColumn.BoughtCoins),
            row.Number(ProfileColumn.SpentCoins)
        );

    public void WriteTo(Row row)
    {
        row[ProfileColumn.Coins] = Balance;
        row[ProfileColumn.FreeCoins] = Free;
        row[ProfileColumn.BoughtCoins] = Bought;
        row[ProfileColumn.SpentCoins] = Spent;
    }
}
