using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Synchronises a device with its player's row in the cloud: the row learns what has happened on the device, and the
/// device gets back what the row says then.
/// </summary>
internal sealed class AccountSync(ITables tables)
{
    private readonly AccountStore store = new(tables);
    private readonly AccountInheritance inheritance = new(tables);

    /// <summary>
    /// Writes a device's report into the player's row, and makes the row if there is none. If it has ended, nothing is
    /// written: the answer names its heir, which a later report is for.
    /// </summary>
    /// <returns>None if there is no row and none was to be made.</returns>
    internal async Task<AccountAnswer?> Sync(DeviceReport report)
    {
        for (var attempt = 0; ; attempt++)
        {
            var stored = await store.Load(report.Id).ConfigureAwait(false);
            if (stored is not null && AccountRow.HasEnded(stored))
            {
                var heir = await inheritance.PassOnToHeir(report.Id).ConfigureAwait(false);
                return new AccountAnswer(heir, FormerRow: stored);
            }

            var profile = AccountRow.IsProfile(stored) ? stored : null;
            var row = profile is null ? MakeRow(report) : AddReport(profile, report);
            if (row is null)
                return null;
            var gift = profile?.Number(ProfileColumn.GrantedCoins) ?? 0;
            if (await store.TryWrite(report.Id, stored, row, attempt).ConfigureAwait(false))
                return new AccountAnswer(row) { Gift = gift };
        }
    }

    /// <summary>
    /// The row as it is to be after the device's report. Coins that the makers have granted are now the player's.
    /// </summary>
    private static Row AddReport(Row stored, DeviceReport report)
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
        if (stored.Number(ProfileColumn.GrantedCoins) != 0)
        {
            book.Add(RowCoins.NameOf(stored), RowCoins.GrantedIn(stored));
            row[ProfileColumn.GrantedCoins] = 0;
        }

        RowCoins.Write(book, row);
        return row;
    }

    /// <summary>
    /// Adds the coins that were on the device before it first spoke to the row, unless the row has them.
    /// </summary>
    private static void AddFirstCoins(CoinBook book, DeviceReport report, Row stored)
    {
        var name = report.FirstCoinsName;
        if (name.Length > 0 && !report.DropsFirstCoins && !book.Has(name))
            book.Add(name, FindNewCoins(book, report, stored));
    }

    /// <summary>How many of the device's first coins are new to the row.</summary>
    /// <example> The row has 100 coins, and the device 130. If the 100 came from this device, 30 are new. Otherwise the
    /// player has gone on elsewhere, and only those of the 130 come along that were bought and are not spent.
    /// </example>
    private static Coins FindNewCoins(CoinBook book, DeviceReport report, Row stored)
    {
        // Rows without a book were written by old versions of the game, which knew one device only.
        var cameFromDevice = book.Version == 0 && report.Level >= stored.Number(AccountRow.LevelColumn);
        return cameFromDevice ? report.FirstCoins - book.Sum : report.FirstCoins.Unspent();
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
