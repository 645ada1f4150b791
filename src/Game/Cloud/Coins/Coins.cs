using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// A player's coins: what they have, and the totals of those received as gifts, bought and spent. Also a change of
/// them.
/// </summary>
public readonly record struct Coins(int Balance, int Free, int Bought, int Spent)
{
    /// <summary>
    /// Bought coins that are still there, for an account that takes over from this one. The totals of bought and spent
    /// coins go along, so that the balance stays their difference.
    /// </summary>
    /// <example> Of 50 bought coins 30 are spent: that gives a balance of 20, 50 bought and 30 spent. </example>
    public Coins Unspent()
    {
        // In a change of coins, Spent may be below 0. That alone gives nobody coins.
        var areAnyLeft = Bought >= 1 && Bought > Spent;
        return areAnyLeft ? new Coins(Balance: Bought - Spent, Free: 0, Bought, Spent) : default;
    }

    public static Coins operator +(Coins one, Coins other) =>
        new(one.Balance + other.Balance, one.Free + other.Free, one.Bought + other.Bought, one.Spent + other.Spent);

    public static Coins operator -(Coins one, Coins other) =>
        new(one.Balance - other.Balance, one.Free - other.Free, one.Bought - other.Bought, one.Spent - other.Spent);

    public static Coins Of(Row row) =>
        new(
            row.Number(ProfileColumn.Coins),
            row.Number(ProfileColumn.FreeCoins),
            row.Number(ProfileColumn.BoughtCoins),
            row.Number(ProfileColumn.SpentCoins)
        );

    public void WriteTo(Row row) =>
        (
            row[ProfileColumn.Coins],
            row[ProfileColumn.FreeCoins],
            row[ProfileColumn.BoughtCoins],
            row[ProfileColumn.SpentCoins]
        ) = (Balance, Free, Bought, Spent);

    /// <summary>Two devices may have spent the same coins: nobody owes any.</summary>
    public Coins WithoutDebt() => this with { Balance = Math.Max(Balance, 0) };

    /// <summary>Of a change: each number that is below 0 becomes 0.</summary>
    public Coins OnlyGains() => new(Math.Max(Balance, 0), Math.Max(Free, 0), Math.Max(Bought, 0), Math.Max(Spent, 0));
}
