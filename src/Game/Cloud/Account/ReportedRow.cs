using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Works out what a player's row in the cloud is to say when a device has reported to it. <see cref="AccountSync"/>
/// writes that.
/// </summary>
internal static class ReportedRow
{
    /// <summary>Makes the row of a player who has none.</summary>
    /// <returns>None if the report has no values for a new row.</returns>
    internal static Row? Make(DeviceReport report)
    {
        if (report.NewRow is not { } values)
            return null;
        var row = new Row(values);
        var hasFirstCoins = report.FirstCoinsName.Length > 0;
        var book = hasFirstCoins ? report.Book.WithChange(report.FirstCoinsName, report.FirstCoins) : report.Book;
        row[RowCoins.BookColumn] = book.ToString();
        report.Coins.WithoutDebt().WriteTo(row);
        return row;
    }

    /// <summary>Brings a row up to date.</summary>
    /// <param name="stored">The row as it is. It is not changed.</param>
    internal static Row Update(Row stored, DeviceReport report)
    {
        var row = new Row(stored);
        TakeValues(row, stored, report);
        TakeCoins(row, stored, report);
        return row;
    }

    private static void TakeValues(Row row, Row stored, DeviceReport report)
    {
        foreach (var (name, value) in report.Updates?.Invoke(stored) ?? [])
            row[name] = value;
        // The player may have come further on another device: the higher level stays.
        row[AccountRow.LevelColumn] = Math.Max(
            row.Number(AccountRow.LevelColumn),
            stored.Number(AccountRow.LevelColumn)
        );
    }

    private static void TakeCoins(Row row, Row stored, DeviceReport report)
    {
        var book = WithFirstCoins(RowCoins.FullBookOf(stored), stored, report).WithNewsOf(report.Book);
        // Coins that the makers have granted are the player's from now on.
        if (stored.Number(ProfileColumn.GrantedCoins) != 0)
        {
            book = book.WithChange(RowCoins.NameOf(stored), RowCoins.GrantedIn(stored));
            row[ProfileColumn.GrantedCoins] = 0;
        }

        RowCoins.Write(book, row);
    }

    // ---- First coins: those that were on the device before it first spoke to the row ----

    /// <summary>Adds the first coins to the row's book, unless it has them or is not to get any.</summary>
    private static CoinBook WithFirstCoins(CoinBook book, Row stored, DeviceReport report)
    {
        var name = report.FirstCoinsName;
        var areExpected = name.Length > 0 && !report.DropsFirstCoins;
        return areExpected && !book.Has(name) ? book.WithChange(name, FindNewCoins(book, stored, report)) : book;
    }

    /// <summary>How many of the first coins are new to the row.</summary>
    /// <example>
    /// The row has 100 coins, and the device 130. If the 100 came from this device, 30 are new. Otherwise the player
    /// has gone on elsewhere, and only those of the 130 come along that were bought and are not spent.
    /// </example>
    private static Coins FindNewCoins(CoinBook book, Row stored, DeviceReport report)
    {
        // Rows without a book were written by old versions of the game, which knew one device only.
        var isWithoutBook = book.TextVersion == 0;
        var cameFromDevice = isWithoutBook && report.Level >= stored.Number(AccountRow.LevelColumn);
        return cameFromDevice ? report.FirstCoins - book.Sum : report.FirstCoins.OnlyUnspentPurchases();
    }
}
