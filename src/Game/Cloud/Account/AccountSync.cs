using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Brings what a device and the player's row in the cloud know of each other together.</summary>
internal sealed class AccountSync(ITables tables)
{
    private readonly AccountStore store = new(tables);
    private readonly AccountInheritance inheritance = new(tables);

    /// <summary>
    /// Tells the player's row what the device knows, and gives back what the row then says. If the row has ended,
    /// nothing is told: the answer has the one that goes on.
    /// </summary>
    /// <returns>None if there is no row and none was to be made.</returns>
    internal async Task<AccountAnswer?> Sync(DeviceReport report)
    {
        for (var attempt = 0; ; attempt++)
        {
            var stored = await store.Load(report.Id).ConfigureAwait(false);
            if (stored is not null && AccountRow.HasEnded(stored))
                return new AccountAnswer(
                    await inheritance.PassOnToHeir(report.Id).ConfigureAwait(false),
                    OwnEnded: stored
                );

            var row = AccountRow.IsProfile(stored) ? Merge(report, stored) : MakeRow(report);
            if (row is null)
                return null;
            var gift = AccountRow.IsProfile(stored) ? stored.Number(RowCoins.GrantColumn) : 0;
            if (await store.TryWrite(report.Id, stored, row, attempt).ConfigureAwait(false))
                return new AccountAnswer(row) { Gift = gift };
        }
    }

    /// <summary>
    /// The row as it is to be after the device's report. Coins that the makers have granted are taken.
    /// </summary>
    private static Row Merge(DeviceReport report, Row stored)
    {
        var row = new Row(stored);
        foreach (var (name, value) in report.Updates?.Invoke(stored) ?? [])
            row[name] = value;
        row[AccountRow.LevelColumn] = Math.Max(
            row.Number(AccountRow.LevelColumn),
            stored.Number(AccountRow.LevelColumn)
        );

        var book = RowCoins.BookOf(stored);
        AddFirstCoins(book, report, stored);
        book.Take(report.Book);
        if (stored.Number(RowCoins.GrantColumn) != 0)
        {
            book.Add(RowCoins.NameOf(stored), RowCoins.GrantedIn(stored));
            row[RowCoins.GrantColumn] = 0;
        }

        RowCoins.Write(book, row);
        return row;
    }

    /// <summary>
    /// Adds the coins that lay on the device before it met the row, unless the row has heard of them.
    /// </summary>
    private static void AddFirstCoins(CoinBook book, DeviceReport report, Row stored)
    {
        var name = report.FirstCoinsName;
        if (name.Length > 0 && !report.DropsFirstCoins && !book.Has(name))
            book.Add(name, FirstCoinsFor(book, report, stored));
    }

    /// <summary>How many of the coins that lay on the device before it met the row are new to the row.</summary>
    private static Coins FirstCoinsFor(CoinBook book, DeviceReport report, Row stored)
    {
        // The coins of a row without a book came from this device, unless the player has gone on elsewhere.
        var isRowOfDevice = book.Version == 0 && report.Level >= stored.Number(AccountRow.LevelColumn);
        return isRowOfDevice ? report.FirstCoins - book.Sum : report.FirstCoins.Unspent();
    }

    /// <returns>None if the report has no values for a new row.</returns>
    private static Row? MakeRow(DeviceReport report)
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
}
