using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The coins that a player has on this device, and how many of them were counted, to be told to the cloud. Works out
/// how both change; <see cref="CoinSync"/> then writes them down.
/// </summary>
/// <param name="Current">All coins that the player has.</param>
/// <param name="Count">Those of them that were counted.</param>
internal sealed record DeviceCoins(Coins Current, CoinSyncState Count)
{
    /// <summary>Coins that have come since the last count; below 0 if more have gone.</summary>
    private Coins Uncounted => Current - Count.Known;

    /// <summary>Counts all coins that have come and gone until now.</summary>
    internal CoinSyncState CountChanges()
    {
        var isFirstCount = Count.Device.Length == 0;
        if (isFirstCount)
            return Count with { Device = NewName(), FirstCoinsName = NewName(), Known = Current };
        var book = Uncounted == Coins.None ? Count.Book : Count.Book.WithChange(Count.Device, Uncounted);
        return Count with { Known = Current, Book = book };
    }

    /// <summary>A name for a device in a <see cref="CoinBook"/>, such as "3f9a01bc".</summary>
    internal static string NewName() => Guid.NewGuid().ToString("N")[..8];

    // ---- The cloud has answered ----

    /// <summary>
    /// The player's row has answered: from now on they have its coins, and those that it does not know of yet.
    /// </summary>
    /// <example>
    /// The row has 130 coins. It has not heard of 20 that this device had counted, and 10 have come since. So the
    /// player has 160, and 150 of them are counted.
    /// </example>
    internal DeviceCoins UpdateFromRow(Row row)
    {
        var rowBook = BookIn(row);
        var unheard = Count.Book.MissingFrom(rowBook);
        // The row drops a debt. If this device kept it, the difference would look like new coins.
        var counted = (Coins.Of(row) + unheard).WithoutDebt();
        var present = (counted + Uncounted).WithoutDebt();

        var newCount = Count with { Known = counted, Book = Count.Book.WithUpdatesFrom(rowBook), FirstCoinsName = "" };
        return new DeviceCoins(present, newCount);
    }

    /// <summary>
    /// The player's row has ended, and another one is its heir: from now on they have the coins of the heir, and those
    /// of which neither row has heard.
    /// </summary>
    /// <example>
    /// The player has 110 coins, of which 100 stood in the row that has ended. The heir has 300, with what it has
    /// inherited. So the player has 310, and 300 of them are counted.
    /// </example>
    internal DeviceCoins MoveToHeir(Row ended, Row heir)
    {
        var (endedBook, heirBook) = (BookIn(ended), BookIn(heir));
        var hasOnlyReportedToHeir = heirBook.Has(Count.Device) && !endedBook.Has(Count.Device);
        if (hasOnlyReportedToHeir)
            return UpdateFromRow(heir);

        // Both books are asked, for older versions of the game did not write into the heir's what it had inherited.
        var unheard = Count.Book.MissingFrom(endedBook.WithUpdatesFrom(heirBook));
        // If more coins have gone than come, none are taken from those of the heir.
        var newCoins = (unheard + Uncounted).OnlyGains();
        var counted = Coins.Of(heir);
        return new DeviceCoins(counted + newCoins, new CoinSyncState(NewName(), FirstCoinsName: "", counted, heirBook));
    }

    private static CoinBook BookIn(Row row) => CoinBook.Read(row.Text(RowCoins.BookColumn));
}
