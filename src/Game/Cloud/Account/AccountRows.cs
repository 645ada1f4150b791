using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Brings a device and the rows of its player in the cloud together. A player may have several rows for a while: each
/// device makes one before it knows the account. They become one: the row that has come further goes on, and the other
/// ends and names it. Runs beside the game.
/// </summary>
internal sealed partial class AccountRows(ITables tables)
{
    internal const string Table = "PL_UserProfile",
        SocialIndex = "FB_Id-index";

    private const string IdColumn = "Unique_Id",
        LevelColumn = "LastUnlockedLevel",
        LeagueColumn = "CurrentLeague";

    /// <summary>Names the row that goes on for this one, which has ended and takes nothing more.</summary>
    private const string SuccessorColumn = "GoesOnAs";

    /// <summary>
    /// Tells the player's row what the device knows, and gives back what the row then says. If the row has ended,
    /// nothing is told: the answer has the one that goes on.
    /// </summary>
    /// <returns>None if there is no row and none was to be made.</returns>
    internal async Task<AccountAnswer?> Sync(DeviceReport report)
    {
        for (var attempt = 0; ; attempt++)
        {
            var stored = await Load(report.Id).ConfigureAwait(false);
            if (stored is not null && HasEnded(stored))
                return new AccountAnswer(await PassOnToHeir(report.Id).ConfigureAwait(false), OwnEnded: stored);

            Row row;
            var gift = 0;
            if (IsProfile(stored))
                (row, gift) = Merge(report, stored);
            else if (report.NewRow is { } values)
                row = MakeRow(report, values);
            else
                return null;

            if (await TryWrite(report.Id, stored, row, attempt).ConfigureAwait(false))
                return new AccountAnswer(row) { Gift = gift };
        }
    }

    /// <summary>
    /// Does what <see cref="Sync"/> does, and joins another row with the same social account, if there is one: two
    /// devices may have come to an account at the same moment, or one was cut off before it had brought everything
    /// along. Only one row joins with each call.
    /// </summary>
    internal async Task<AccountAnswer?> SyncAll(DeviceReport report)
    {
        var own = await Sync(report).ConfigureAwait(false);
        if (own is null || own.OwnEnded is not null || report.SocialId.Length == 0)
            return own;
        if (await FindRowToJoin(report, own.Id).ConfigureAwait(false) is not { } other)
            return own;

        var joined = await Join(report, other).ConfigureAwait(false);
        return joined is null ? own : joined with { Gift = joined.Gift + own.Gift };
    }

    /// <summary>
    /// Another row of the player's social account that has not ended, or from which this device has still to bring
    /// levels and purchases along.
    /// </summary>
    private async Task<string?> FindRowToJoin(DeviceReport report, string ownId)
    {
        Row? from = null;
        do
        {
            var page = await tables
                .Query(Table, SocialIndex, new Row { [nameof(ProfileRow.FB_Id)] = report.SocialId }, from)
                .ConfigureAwait(false);
            if (page.Rows.FirstOrDefault(IsToJoin) is { } found)
                return found.Text(IdColumn);
            from = page.Next;
        } while (from is not null);

        return null;

        bool IsToJoin(Row row)
        {
            var id = row.Text(IdColumn);
            var isBroughtAlong = report.Inherited.Contains(id);
            var hasEndedForOwn = row.Text(SuccessorColumn) == ownId;
            return id != ownId && (!HasEnded(row) || (hasEndedForOwn && !isBroughtAlong));
        }
    }

    /// <summary>
    /// The row as it is to be after the device's report, and the coins that the makers had granted in it.
    /// </summary>
    private static (Row Row, int Gift) Merge(DeviceReport report, Row stored)
    {
        var row = new Row(stored);
        foreach (var (name, value) in report.Updates?.Invoke(stored) ?? [])
            row[name] = value;
        row[LevelColumn] = Math.Max(row.Number(LevelColumn), stored.Number(LevelColumn));

        var book = RowCoins.BookOf(stored);
        AddFirstCoins(book, report, stored);
        book.Take(report.Book);
        var gift = stored.Number(RowCoins.GrantColumn);
        if (gift != 0)
        {
            book.Add(RowCoins.NameOf(stored), RowCoins.GrantedIn(stored));
            row[RowCoins.GrantColumn] = 0;
        }

        RowCoins.Write(book, row);
        return (row, gift);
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
        var firstCoins = report.Coins - report.Book.Sum;
        // The coins of a row without a book came from this device, unless the player has gone on elsewhere.
        var isRowOfDevice = book.Version == 0 && report.Level >= stored.Number(LevelColumn);
        return isRowOfDevice ? firstCoins - book.Sum : firstCoins.Unspent();
    }

    private static Row MakeRow(DeviceReport report, Row values)
    {
        var row = new Row(values);
        // A copy, as the write may be tried several times.
        var book = CoinBook.Read(report.Book.ToString());
        if (report.FirstCoinsName.Length > 0)
            book.Add(report.FirstCoinsName, report.Coins - book.Sum);
        row[RowCoins.BookColumn] = book.ToString();
        report.Coins.WithoutDebt().WriteTo(row);
        return row;
    }
}
