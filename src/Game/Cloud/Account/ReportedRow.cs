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
        // A copy, as the write may be tried several times.
        var book = CoinBook.Read(report.Book.ToString());
        if (report.FirstCoinsName.Length > 0)
            book.Add(report.FirstCoinsName, report.FirstCoins);
        row[RowCoins.BookColumn] = book.ToString();
        report.Coins.WithoutDebt().WriteTo(row);
        return row;
    }

    /// <summary>Brings a row up to date.</summary>
    /// <param name="stored">The row as it is. It is not changed.</param>
    internal static Row Update(Row stored, DeviceReport report)
    {
        var row = new Row(stored);
        foreach (var (name, value) in report.Updates?.Invoke(stored) ?? [])
            row[name] = value;
        // The player may have come further on another device: the higher level stays.
        row[AccountRow.LevelColumn] = Math.Max(
            row.Number(AccountRow.LevelColumn),
            stored.Number(AccountRow.LevelColumn)
        );

        var book = RowCoins.BookOf(stored);
        AddFirstCoins(book, report, stored);
        book.Take(report.Book);
        // Coins that the makers have granted are the player's from now on.
        if (stored.Number(ProfileColumn.GrantedCoins) != 0)
        {
            book.Add(RowCoins.NameOf(stored), RowCoins.GrantedIn(stored));
            row[ProfileColumn.GrantedCoins] = 0;
        }

        RowCoins.Write(book, row);
        return row;
    }

    // ---- First coins: those that were on the device before it first spoke to the row ----

    private static void AddFirstCoins(CoinBook book, DeviceReport report, Row stored)
    {
        var name = report.FirstCoinsName;
        var areExpected = name.Length > 0 && !report.DropsFirstCoins;
        if (areExpected && !book.Has(name))
            book.Add(name, FindNewCoins(book, report, stored));
    }

    /// <summary>How many of the first coins are new to the row.</summary>
    /// <example>
    /// The row has 100 coins, and the device 130. If the 100 came from this device, 30 are new. Otherwise the player
    /// has gone on elsewhere, and only those of the 130 come along that were bought and are not spent.
    /// </example>
    private static Coins FindNewCoins(CoinBook book, DeviceReport report, Row stored)
    {
        // Rows without a book were written by old versions of the game, which knew one device only.
        var cameFromDevice = book.Version == 0 && report.Level >= stored.Number(AccountRow.LevelColumn);
        return cameFromDevice ? report.FirstCoins - book.Sum : report.FirstCoins.Unspent();
    }
}
