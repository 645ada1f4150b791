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

    private readonly CoinBook endedBook = RowCoins.BookOf(ended),
        heirBook = RowCoins.BookOf(heir);

    /// <summary>The heir has had all coins of the ended row.</summary>
    internal bool IsDone => heirBook[endedName].Version > endedBook.Version;

    /// <returns>The heir's book with the coins that come along.</returns>
    internal CoinBook PassOn()
    {
        // What the ended row ever got from the heir is there already.
        var devices = endedBook.Without(endedName, RowCoins.NameOf(heir), Gifts);
        var earlierCorrection = FindEarlierCorrection(devices);
        // If the row ends for the second time, these came the first time.
        var coinsOfRow = earlierCorrection is null ? endedBook[endedName].Sum + endedBook[Gifts].Sum : default;

        // In the example 120.
        var coinsOfDevices = devices.MissingFrom(heirBook);
        heirBook.Take(devices);
        // In the example 20. What the makers have granted, and no device has taken yet, cannot have been spent.
        var comeAlong = (coinsOfRow + coinsOfDevices).Unspent() + RowCoins.GrantedIn(ended);
        // In the example -100.
        var correction = comeAlong - coinsOfDevices;

        // By this version IsDone knows that all has come.
        var version = endedBook.Version + 1;
        heirBook[endedName] = new CoinEntry(version, (earlierCorrection ?? default) + correction, More: "");
        return heirBook;
    }

    /// <summary>
    /// The correction from the first time that the row ended; none if it has not ended before. Only in a cloud that was
    /// restored from a backup does a row end twice.
    /// </summary>
    private Coins? FindEarlierCorrection(CoinBook devices)
    {
        // Older versions of the game merged rows without the entries of devices. Their entry for the ended row is no
        // correction, but the sum of all its coins: it is replaced.
        var isCorrection = heirBook.Has(endedName) && devices.SharesEntriesWith(heirBook);
        return isCorrection ? heirBook[endedName].Sum : null;
    }
}
