using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Brings a device and the rows of its player in the cloud together. A player may have several rows for a while: each
/// device makes one before it knows the account. They become one: the row that has come further goes on, and the other
/// ends and names it. Runs beside the game. A write is only done if the row is still as it was read, and can be
/// repeated: an answer that got lost does no harm.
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

    /// <summary>Counts the writes of this class, so that each can see whether another one was faster.</summary>
    private const string WritesColumn = "CoinWrites";

    /// <summary>How often a write is tried while other devices are faster.</summary>
    private const int MostRetries = 12;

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
                .Query(Table, SocialIndex, new Row { ["FB_Id"] = report.SocialId }, from)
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

    // ---- Reading and writing a row ----

    private static Row KeyOf(Row row) => new() { [IdColumn] = row.Text(IdColumn) };

    private async Task<Row?> Load(string id) =>
        await tables.Load(Table, new Row { [IdColumn] = id }).ConfigureAwait(false);

    /// <summary>Writes what differs, if the row is still as it was read.</summary>
    /// <param name="id">The row's id.</param>
    /// <param name="stored">The row as it was read; none if there was none.</param>
    /// <param name="row">What it is to say. Afterwards this is what the row says.</param>
    /// <param name="attempt">How often this was tried before. After too many times the failure is thrown.</param>
    /// <returns>False if somebody else was faster: read it again.</returns>
    private async Task<bool> TryWrite(string id, Row? stored, Row row, int attempt)
    {
        row[IdColumn] = id;
        stored ??= [];

        var changes = row.Where(one =>
                one.Key is not (IdColumn or WritesColumn)
                && (!stored.TryGetValue(one.Key, out var old) || old != one.Value)
            )
            .Select(one => Change.Set(one.Key, one.Value))
            .ToList();
        if (changes.Count == 0)
            return true;
        var count = stored.Number(WritesColumn);
        row[WritesColumn] = count + 1;
        changes.Add(Change.Set(WritesColumn, count + 1));

        // The makers write coins or a level into a row by hand, and don't raise the count of writes: so these are
        // compared, too.
        string[] mustBeAsRead = [WritesColumn, "Gold", RowCoins.GrantColumn, LevelColumn];
        try
        {
            await tables
                .Update(
                    Table,
                    new Row { [IdColumn] = id },
                    [.. changes],
                    [.. mustBeAsRead.Select(name => AsRead(stored, name))]
                )
                .ConfigureAwait(false);
            foreach (var name in row.Where(one => one.Value.IsNone).Select(one => one.Key).ToArray())
                row.Remove(name);
            return true;
        }
        catch (NotDoneException e) when (e.Outcome == Outcome.ConditionFailed && attempt < MostRetries)
        {
            return false;
        }
    }

    /// <summary>
    /// Compares with the value itself, not with its number: whoever granted coins by hand may have written a text.
    /// </summary>
    private static Test AsRead(Row row, string name) =>
        new(name, Comparison.Is, row.TryGetValue(name, out var value) ? value : 0);
}
