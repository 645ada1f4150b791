using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Works out which coins a player's row in the cloud has once a device has reported to it. The row keeps its own, and
/// three kinds may be new to it: those that the device had before its first report, those that it has counted since,
/// and those that the makers have granted.
/// </summary>
/// <param name="stored">The row as it is.</param>
internal sealed class ReportedCoins(Row stored, DeviceReport report)
{
    private readonly CoinBook rowBook = RowCoins.FullBookOf(stored);

    /// <summary>A new row gets all coins of the device.</summary>
    internal static void WriteToNewRow(Row row, DeviceReport report)
    {
        var hasFirstCoins = report.FirstCoinsName.Length > 0;
        var book = hasFirstCoins ? report.Book.WithChange(report.FirstCoinsName, report.FirstCoins) : report.Book;
        row[RowCoins.BookColumn] = book.ToString();
        report.Coins.WithoutDebt().WriteTo(row);
    }

    /// <param name="row">The row as it will be.</param>
    internal void WriteTo(Row row)
    {
        var book = AddFirstCoins().WithUpdatesFrom(report.Book);
        var hasGranted = stored.Number(ProfileColumn.GrantedCoins) != 0;
        if (hasGranted)
        {
            // They are the player's from now on, and must not be added again.
            book = book.WithChange(RowCoins.EntryNameOf(stored), RowCoins.GrantedIn(stored));
            row[ProfileColumn.GrantedCoins] = 0;
        }

        RowCoins.Write(book, row);
    }

    // ---- First coins: those that were on the device before its first report ----

    /// <returns>The row's book. It has the first coins as one entry, once the row has got them.</returns>
    private CoinBook AddFirstCoins()
    {
        var name = report.FirstCoinsName;
        var hasReportedBefore = name.Length == 0 || rowBook.Has(name);
        if (hasReportedBefore || report.DropsFirstCoins)
            return rowBook;
        return rowBook.WithChange(name, FindNewFirstCoins());
    }

    /// <summary>
    /// How many of the first coins are new to the row. Say, the row has 100 coins, and the device 130.
    /// </summary>
    private Coins FindNewFirstCoins()
    {
        // The 100 came from this device, and are among the 130: 30 are new.
        if (HasOnlyKnownThisDevice)
            return report.FirstCoins - rowBook.Sum;
        // The player has gone on elsewhere. Of the 130, only those are added that were bought and are not spent.
        return report.FirstCoins.OnlyUnspentPurchases();
    }

    /// <summary>
    /// Rows without a book were written by old versions of the game, which knew one device only: this one, if the row
    /// has come no further.
    /// </summary>
    private bool HasOnlyKnownThisDevice
    {
        get
        {
            var hasStoredBook = rowBook.TextVersion > 0;
            var isRowFurther = stored.Number(AccountRow.LevelColumn) > report.Level;
            return !hasStoredBook && !isRowFurther;
        }
    }
}
