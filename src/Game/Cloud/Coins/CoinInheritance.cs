using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Passes coins from a player's row that has ended to its heir. Of those that are new to the heir, only the ones come
/// along that were bought and are not spent.
/// </summary>
/// <example>
/// On a phone the player has got 100 coins as gifts, and bought 50, of which 30 are spent. So 20 are to come along. But
/// the heir's book takes the phone's whole entry, of 120 coins: a part of it would be made up to 120 again by the next
/// report of the phone. So the ended row gets an entry there, too, which corrects the sum by -100.
/// </example>
internal sealed class CoinInheritance(Row ended, Row heir)
{
    /// <summary>Older versions of the game wrote what the makers granted under this name, in every row.</summary>
    private const string Gifts = "gifts";

    private readonly string endedName = RowCoins.NameOf(ended);

    private readonly CoinBook endedBook = RowCoins.FullBookOf(ended),
        heirBook = RowCoins.FullBookOf(heir);

    /// <summary>
    /// Whether the heir has had all coins of the ended row. <see cref="PassOn"/> then has given that row an entry in
    /// the heir's book, with a higher version than the row's own book has.
    /// </summary>
    internal bool IsDone => heirBook[endedName].Version > endedBook.TextVersion;

    /// <summary>
    /// What the player's devices have reported to the ended row. What that row got from the heir is there already.
    /// </summary>
    private CoinBook Devices => endedBook.Without(endedName, RowCoins.NameOf(heir), Gifts);

    /// <returns>The heir's book with the coins that come along.</returns>
    internal CoinBook PassOn()
    {
        // The entries of the devices add 120 coins to the heir's book in the example. Only 20 are to come along, so the
        // entry of the ended row takes 100 away again.
        var added = Devices.MissingFrom(heirBook);
        var earlierCorrection = FindEarlierCorrection();
        var wanted = CoinsToPassOn(added, isFirstTime: earlierCorrection is null);
        var correction = wanted - added + (earlierCorrection ?? Coins.None);

        var entry = new CoinEntry(endedBook.TextVersion + 1, correction, More: "");
        return heirBook.WithNewsOf(Devices).With(endedName, entry);
    }

    /// <summary>
    /// What was bought and is not spent. What the makers have granted counts as bought; as no device has taken it yet,
    /// it cannot have been spent.
    /// </summary>
    /// <param name="newFromDevices">Coins that devices have reported to the ended row alone.</param>
    /// <param name="isFirstTime">If the row has ended before, its own coins came along then.</param>
    private Coins CoinsToPassOn(Coins newFromDevices, bool isFirstTime)
    {
        var ownCoinsOfRow = isFirstTime ? endedBook[endedName].Sum + endedBook[Gifts].Sum : Coins.None;
        return (ownCoinsOfRow + newFromDevices).OnlyUnspentPurchases() + RowCoins.GrantedIn(ended);
    }

    /// <summary>
    /// The correction from the first time that the row ended; none if it has not ended before. Only in a cloud that was
    /// restored from a backup does a row end twice.
    /// </summary>
    private Coins? FindEarlierCorrection()
    {
        // Older versions of the game merged rows without the entries of devices. Their entry for the ended row is no
        // correction, but the sum of all its coins: it is replaced.
        var isCorrection = heirBook.Has(endedName) && Devices.SharesEntriesWith(heirBook);
        return isCorrection ? heirBook[endedName].Sum : null;
    }
}
