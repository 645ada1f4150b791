using System.Diagnostics.CodeAnalysis;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Brings a device and the rows of its player in the cloud together. A player may have several rows for a while: each device makes one
/// before it knows the account. They become one: the row that has come further goes on, and the other ends and names it. Runs beside the
/// game. A write is only done if the row is still as it was read, and can be repeated: an answer that got lost does no harm.
/// </summary>
internal sealed class AccountRows(ITables tables)
{
    internal const string Table = "PL_UserProfile", SocialIndex = "FB_Id-index";

    /// <summary>Names the row that goes on for this one, which has ended and takes nothing more.</summary>
    private const string SuccessorColumn = "GoesOnAs";

    /// <summary>Counts the writes of this class, so that each can see whether another one was faster.</summary>
    private const string WritesColumn = "CoinWrites";

    private const string IdColumn = "Unique_Id", LevelColumn = "LastUnlockedLevel", LeagueColumn = "CurrentLeague";

    /// <summary>How often a write is tried while other devices are faster.</summary>
    private const int MostRetries = 12;

    // ---- Finding the row that goes on ----

    /// <summary>False also for a row that another feature has made, which says nothing of the player yet.</summary>
    internal static bool IsProfile([NotNullWhen(true)] Row? row) => row is not null && row.Number(LevelColumn) > 0;

    internal static bool HasEnded(Row row) => row.Text(SuccessorColumn).Length > 0;

    /// <summary>The id of the row that goes on for a player, whatever their id was when somebody wrote it down. None if they have never had a row.</summary>
    internal async Task<string?> Find(string id) => (await FindRow(id).ConfigureAwait(false))?.Text(IdColumn);

    /// <summary>The same, with all that stands in the row.</summary>
    internal async Task<Row?> FindRow(string id)
    {
        Dictionary<string, Row> passed = [];
        while (id.Length > 0 && !passed.ContainsKey(id))
        {
            var row = await Load(id).ConfigureAwait(false);
            if (!IsProfile(row)) return null;
            if (!HasEnded(row)) return row;
            passed[id] = row;
            id = row.Text(SuccessorColumn);
        }

        return passed.Count > 0 ? FirstById(passed.Values) : null;
    }

    /// <summary>Of rows that name each other as the one that goes on. By the order of their ids all devices choose the same.</summary>
    private static Row FirstById(IEnumerable<Row> circle) => circle.MinBy(row => row.Text(IdColumn), StringComparer.Ordinal)!;

    /// <summary>
    /// The ids of those rows that no other one of them goes on for. A social account may have many that have ended: looking up each would take
    /// too long.
    /// </summary>
    internal static string[] LastOf(IReadOnlyList<Row> rows)
    {
        var ids = rows.Select(row => row.Text(IdColumn)).ToArray();
        var last = rows.Where(row => !ids.Contains(row.Text(SuccessorColumn))).Select(row => row.Text(IdColumn)).ToArray();
        // None if two name each other.
        return last.Length > 0 ? last : ids;
    }

    /// <summary>Finds the player to whom an account's rows belong.</summary>
    /// <param name="players">Those who are known on this device, the last one first.</param>
    /// <param name="rows">Ids of the account's rows, the one that goes on first.</param>
    /// <returns>Their id on this device; none if it is somebody else.</returns>
    internal async Task<string?> FindAmong(IReadOnlyList<KnownRows> players, IReadOnlyCollection<string> rows)
    {
        // One player may have left two games here, and be known by other rows in each: the one of the row that goes on counts.
        foreach (var row in rows)
            if (players.FirstOrDefault(player => player.Has(row)) is { } known) return known.Own;
        // A player's row may have ended elsewhere, and this device not know yet which one goes on.
        foreach (var player in players)
            foreach (var id in player.Joining.Prepend(player.Own))
                if (await Find(id).ConfigureAwait(false) is { } end && rows.Contains(end)) return player.Own;
        return null;
    }

    // ---- A device meets its row ----

    /// <summary>Tells the row what the device knows, and gives back what the row then says. If the row has ended, nothing is told: the answer has the one that goes on.</summary>
    /// <returns>None if there is no row and none was to be made.</returns>
    internal async Task<AccountAnswer?> Sync(DeviceReport report)
    {
        for (var attempt = 0; ; attempt++)
        {
            var stored = await Load(report.Id).ConfigureAwait(false);
            if (stored is not null && HasEnded(stored)) return new AccountAnswer(await PassOnToHeir(report.Id).ConfigureAwait(false), OwnEnded: stored);
            if (!IsProfile(stored) && report.NewRow is null) return null;
            var (row, gift) = IsProfile(stored) ? Merge(report, stored) : (MakeRow(report, report.NewRow!), 0);
            if (await TryWrite(report.Id, stored, row, attempt).ConfigureAwait(false)) return new AccountAnswer(row) { Gift = gift };
        }
    }

    /// <summary>
    /// The same, and joins another row with the same social account, if there is one: two devices may have come to an account at the same
    /// moment, or one was cut off before it had brought everything along. Only one row joins with each call.
    /// </summary>
    internal async Task<AccountAnswer?> SyncAll(DeviceReport report)
    {
        var own = await Sync(report).ConfigureAwait(false);
        if (own is null || own.OwnEnded is not null || report.SocialId.Length == 0) return own;
        if (await FindRowToJoin(report, own.Id).ConfigureAwait(false) is not { } other) return own;
        return await Join(report, other).ConfigureAwait(false) is { } joined ? joined with { Gift = joined.Gift + own.Gift } : own;
    }

    /// <summary>Another row of the player's social account that has not ended, or from which this device has still to bring levels and purchases along.</summary>
    private async Task<string?> FindRowToJoin(DeviceReport report, string own)
    {
        Row? from = null;
        do
        {
            var page = await tables.Query(Table, SocialIndex, new Row { ["FB_Id"] = report.SocialId }, from).ConfigureAwait(false);
            foreach (var row in page.Rows)
            {
                var id = row.Text(IdColumn);
                var isDone = HasEnded(row) && (row.Text(SuccessorColumn) != own || report.Inherited.Contains(id));
                if (id != own && !isDone) return id;
            }

            from = page.Next;
        }
        while (from is not null);
        return null;
    }

    private static (Row Row, int Gift) Merge(DeviceReport report, Row stored)
    {
        var book = RowCoins.BookOf(stored);
        if (report.FirstCoins.Length > 0 && !report.DropsFirstCoins && !book.Has(report.FirstCoins)) book.Add(report.FirstCoins, FirstCoinsFor(book, report, stored));
        book.Take(report.Book);
        var gift = stored.Number(RowCoins.GrantColumn);
        if (gift != 0) book.Add(RowCoins.NameOf(stored), RowCoins.GrantedIn(stored));
        var row = new Row(stored);
        foreach (var (name, value) in report.Updates?.Invoke(stored) ?? []) row[name] = value;
        row[LevelColumn] = Math.Max(row.Number(LevelColumn), stored.Number(LevelColumn));
        if (gift != 0) row[RowCoins.GrantColumn] = 0;
        RowCoins.Write(book, row);
        return (row, gift);
    }

    /// <summary>How many of the coins that lay on the device before it met the row are new to the row.</summary>
    private static Coins FirstCoinsFor(CoinBook book, DeviceReport report, Row stored)
    {
        var first = report.Coins - report.Book.Sum;
        // The coins of a row without a book came from this device, unless the player has gone on elsewhere.
        var isRowOfDevice = book.Version == 0 && report.Level >= stored.Number(LevelColumn);
        return isRowOfDevice ? first - book.Sum : first.Unspent();
    }

    private static Row MakeRow(DeviceReport report, Row values)
    {
        var row = new Row(values);
        var book = CoinBook.Read(report.Book.ToString());
        if (report.FirstCoins.Length > 0) book.Add(report.FirstCoins, report.Coins - book.Sum);
        row[RowCoins.BookColumn] = book.ToString();
        report.Coins.WithoutDebt().WriteTo(row);
        return row;
    }

    // ---- Two rows become one ----

    /// <summary>Two rows belong to one player from now on. The one that has come further goes on; if neither has, this device's.</summary>
    /// <param name="report">Of this device.</param>
    /// <param name="other">The id of the other row.</param>
    /// <param name="isGuests">The other row was a guest's. If not, only this device's can have been.</param>
    internal async Task<AccountAnswer?> Join(DeviceReport report, string other, bool isGuests = false)
    {
        for (var attempt = 0; ; attempt++)
        {
            var own = await Sync(report).ConfigureAwait(false);
            if (own is null || own.OwnEnded is not null) return own;
            var theirs = await PassOnToHeir(other).ConfigureAwait(false);
            if (theirs.Text(IdColumn) == own.Id)
            {
                // They are one already: an earlier call was cut off after it had ended the other row, or another device was faster.
                var joined = own.Id == other ? null : await Load(other).ConfigureAwait(false);
                return new AccountAnswer(theirs, OtherEnded: joined) { Gift = own.Gift };
            }

            var ownEnds = theirs.Number(LevelColumn) > own.Row.Number(LevelColumn);
            var (ends, goesOn) = ownEnds ? (own.Row, theirs) : (theirs, own.Row);
            // A wish for erasure goes on with the account that it was made for; a guest's ends with their row.
            var keepsWish = ownEnds ? isGuests || report.HasReturned : !isGuests;
            var wish = keepsWish ? await tables.Load(ErasureList.Table, KeyOf(ends)).ConfigureAwait(false) : null;
            if (wish is not null) await tables.Save(ErasureList.Table, new Row(wish) { [IdColumn] = goesOn.Text(IdColumn) }).ConfigureAwait(false);
            var ended = new Row(ends) { [SuccessorColumn] = goesOn.Text(IdColumn) };
            if (!await TryWrite(ends.Text(IdColumn), ends, ended, attempt).ConfigureAwait(false)) continue;
            if (wish is not null) await tables.Delete(ErasureList.Table, KeyOf(ends)).ConfigureAwait(false);
            var heir = await PassOnToHeir(ends.Text(IdColumn)).ConfigureAwait(false);
            return ownEnds ? new AccountAnswer(heir, OwnEnded: ends) : new AccountAnswer(heir, OtherEnded: ends) { Gift = own.Gift };
        }
    }

    /// <summary>
    /// Follows a row that may have ended to the one that goes on, and gives that one the unspent bought coins and any higher league of those
    /// before it, unless it has had them.
    /// </summary>
    /// <returns>The row that goes on, as it stands then.</returns>
    private async Task<Row> PassOnToHeir(string id)
    {
        List<Row> ended = [];
        while (true)
        {
            var row = await Load(id).ConfigureAwait(false) ?? throw new NotDoneException(Outcome.Refused, $"{Table}: the row that goes on is missing");
            if (!HasEnded(row)) return await InheritAll(row, ended).ConfigureAwait(false);
            if (ended.Exists(one => one.Text(IdColumn) == id))
            {
                // Two devices have ended each other's row at once: one of the two begins again.
                var first = FirstById(ended);
                await TryWrite(first.Text(IdColumn), first, new Row(first) { [SuccessorColumn] = Value.None }, 0).ConfigureAwait(false);
                ended.Clear();
                id = first.Text(IdColumn);
                continue;
            }

            ended.Add(row);
            id = row.Text(SuccessorColumn);
        }
    }

    /// <param name="heir">The row that goes on.</param>
    /// <param name="ended">Those before it, in the order in which each names the next.</param>
    private async Task<Row> InheritAll(Row heir, List<Row> ended)
    {
        foreach (var (place, row) in ended.Index())
        {
            // What a later one of them had from this row comes with the later one.
            var isPassedOn = ended.Skip(place + 1).Any(later => RowCoins.BookOf(later).HasInherited(RowCoins.NameOf(row), RowCoins.BookOf(row)));
            if (!isPassedOn) heir = await Inherit(heir, row).ConfigureAwait(false);
        }

        return heir;
    }

    private async Task<Row> Inherit(Row heir, Row ended)
    {
        var (id, endedName) = (heir.Text(IdColumn), RowCoins.NameOf(ended));
        for (var attempt = 0; ; attempt++)
        {
            var (book, endedBook) = (RowCoins.BookOf(heir), RowCoins.BookOf(ended));
            if (book.HasInherited(endedName, endedBook)) return heir;
            // Coins that were granted and never taken cannot have been spent.
            book.Inherit(endedName, endedBook, RowCoins.NameOf(heir), RowCoins.GrantedIn(ended));
            var row = new Row(heir);
            RowCoins.Write(book, row);
            if (LeagueManager.ParseLeague(ended.Text(LeagueColumn)) > LeagueManager.ParseLeague(heir.Text(LeagueColumn))) row[LeagueColumn] = ended.Text(LeagueColumn);
            if (await TryWrite(id, heir, row, attempt).ConfigureAwait(false)) return row;
            heir = await Load(id).ConfigureAwait(false) ?? heir;
            if (HasEnded(heir)) return await PassOnToHeir(id).ConfigureAwait(false);
        }
    }

    // ---- Reading and writing a row ----

    private static Row KeyOf(Row row) => new() { [IdColumn] = row.Text(IdColumn) };

    private async Task<Row?> Load(string id) => await tables.Load(Table, new Row { [IdColumn] = id }).ConfigureAwait(false);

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
        var changes = row.Where(one => one.Key is not (IdColumn or WritesColumn) && (!stored.TryGetValue(one.Key, out var old) || old != one.Value))
            .Select(one => Change.Set(one.Key, one.Value)).ToList();
        if (changes.Count == 0) return true;
        var count = stored.Number(WritesColumn);
        row[WritesColumn] = count + 1;
        changes.Add(Change.Set(WritesColumn, count + 1));
        // Makers and older versions of the game write the last three without counting.
        string[] mustBeAsRead = [WritesColumn, "Gold", RowCoins.GrantColumn, LevelColumn];
        try
        {
            await tables.Update(Table, new Row { [IdColumn] = id }, [.. changes], [.. mustBeAsRead.Select(name => AsRead(stored, name))]).ConfigureAwait(false);
            foreach (var name in row.Where(one => one.Value.IsNone).Select(one => one.Key).ToArray()) row.Remove(name);
            return true;
        }
        catch (NotDoneException e) when (e.Outcome == Outcome.ConditionFailed && attempt < MostRetries)
        {
            return false;
        }
    }

    /// <summary>Compares with the value itself, not with its number: whoever granted coins by hand may have written a text.</summary>
    private static Test AsRead(Row row, string name) => new(name, Comparison.Is, row.TryGetValue(name, out var value) ? value : 0);
}
