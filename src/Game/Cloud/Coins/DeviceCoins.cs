using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The coins that a player has on this device, and what the cloud is told of them. Works out how both change;
/// <see cref="CoinSync"/> then writes them down.
/// </summary>
/// <param name="Current">All coins that the player has.</param>
/// <param name="State">Says which of them the cloud knows, or is being told of.</param>
internal sealed record DeviceCoins(Coins Current, CoinSyncState State)
{
    /// <summary>Coins that have come since the last count; below 0 if more have gone.</summary>
    private Coins Uncounted => Current - State.Known;

    /// <summary>Counts all coins that have come and gone until now.</summary>
    internal CoinSyncState CountChanges()
    {
        var isFirstCount = State.Device.Length == 0;
        if (isFirstCount)
            return State with { Device = NewName(), FirstCoinsName = NewName(), Known = Current };
        var book = Uncounted == Coins.None ? State.Book : State.Book.WithChange(State.Device, Uncounted);
        return State with { Known = Current, Book = book };
    }

    /// <summary>A name for a device in a <see cref="CoinBook"/>, such as "3f9a01bc".</summary>
    internal static string NewName() => Guid.NewGuid().ToString("N")[..8];

    // ---- The cloud has answered ----

    /// <summary>
    /// The player's row has answered: from now on they have its coins, and those that it does not know of yet.
    /// </summary>
    /// <example>
    /// The row has 130 coins. 20 that this device has counted are still on their way there, and 10 have come since the
    /// count. So the player has 160, and 150 of them are known.
    /// </example>
    internal DeviceCoins UpdateFromRow(Row row)
    {
        var rowBook = BookIn(row);
        var onTheirWay = State.Book.MissingFrom(rowBook);
        // The row drops a debt. If this device kept it, the difference would look like new coins.
        var known = (Coins.Of(row) + onTheirWay).WithoutDebt();
        var current = (known + Uncounted).WithoutDebt();

        var book = State.Book.WithUpdatesFrom(rowBook);
        return new DeviceCoins(current, State with { Known = known, Book = book, FirstCoinsName = "" });
    }

    /// <summary>
    /// The player's row has ended, and another one is its heir: from now on they have the coins of the heir, and those
    /// of which neither row has heard.
    /// </summary>
    /// <example>
    /// The player has 110 coins, of which 100 stood in the row that has ended. The heir has 300, with what it has
    /// inherited. So the player has 310, and 300 of them are known.
    /// </example>
    internal DeviceCoins MoveToHeir(Row ended, Row heir)
    {
        var (endedBook, heirBook) = (BookIn(ended), BookIn(heir));
        var hasOnlyReportedToHeir = heirBook.Has(State.Device) && !endedBook.Has(State.Device);
        if (hasOnlyReportedToHeir)
            return UpdateFromRow(heir);

        // Both books are asked, for older versions of the game did not write into the heir's what it had inherited.
        var onTheirWay = State.Book.MissingFrom(endedBook.WithUpdatesFrom(heirBook));
        // If more coins have gone than come, none are taken from those of the heir.
        var newCoins = (onTheirWay + Uncounted).OnlyGains();
        var known = Coins.Of(heir);
        return new DeviceCoins(known + newCoins, new CoinSyncState(NewName(), FirstCoinsName: "", known, heirBook));
    }

    private static CoinBook BookIn(Row row) => CoinBook.Read(row.Text(RowCoins.BookColumn));
}
