using System.Globalization;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>What a device tells the account's row.</summary>
/// <param name="Id">Whose row.</param>
/// <param name="Coins">Those that the device has counted.</param>
/// <param name="Book">Where they came from.</param>
/// <param name="Level">The last one that is open.</param>
internal sealed record DeviceReport(string Id, Coins Coins, CoinBook Book, int Level)
{
    /// <summary>The name of the coins that were here from the start and are in no book yet. Empty once the row has answered.</summary>
    public string FirstCoins { get; init; } = "";

    /// <summary>The coins on this device belong to nobody: only those of the row count.</summary>
    public bool TakesRow { get; init; }

    /// <summary>The player has come back to what they had left on this device, so the row is not a guest's.</summary>
    public bool HasReturned { get; init; }

    /// <summary>The player's social account; all rows with it are theirs. Empty if they have none.</summary>
    public string SocialId { get; init; } = "";

    /// <summary>Rows that have ended, and from which this device has had everything.</summary>
    public IReadOnlyCollection<string> Inherited { get; init; } = [];

    /// <summary>What is to stand in the row, given what stands there. Without it only coins are exchanged.</summary>
    public Func<Row, Row>? Write { get; init; }

    /// <summary>What a new row says; without it none is made.</summary>
    public Row? First { get; init; }
}

/// <summary>The account's row after it has heard a device.</summary>
/// <param name="Row">As it stands now.</param>
/// <param name="Left">The device's former row, if another one has taken over from it.</param>
/// <param name="Joined">A row that the device's own has taken over from.</param>
internal sealed record AccountAnswer(Row Row, Row? Left = null, Row? Joined = null)
{
    internal string Id => Row.Text("Unique_Id");

    /// <summary>Coins that the makers granted and that have just joined the balance.</summary>
    internal int Gift { get; init; }
}

/// <summary>
/// Exchanges between a device and the rows of its account. Runs beside the game. Every write depends on the row being as it was
/// read, and can be repeated: an answer that got lost does no harm.
/// </summary>
internal sealed class AccountRows(ITables tables)
{
    internal const string Table = "PL_UserProfile", SocialIndex = "FB_Id-index";

    /// <summary>Names the row that goes on for this one, which takes nothing more.</summary>
    internal const string Successor = "GoesOnAs";

    internal const string BookColumn = "CoinBook";

    /// <summary>Counts the writes that touch coins or end the row.</summary>
    private const string Writes = "CoinWrites";

    private const string Level = "LastUnlockedLevel", Grant = "GoldsToAdd", League = "CurrentLeague";
    private const int Attempts = 12;

    /// <summary>Other features may have made a row that says nothing of the player yet.</summary>
    internal static bool IsProfile(Row? row) => row is not null && row.Number(Level) > 0;

    internal static bool HasEnded(Row row) => row.Text(Successor).Length > 0;

    /// <summary>The row that goes on for a player, whatever its id was when somebody wrote it down. None if they have never had one.</summary>
    internal async Task<string?> Find(string id) => (await FindRow(id).ConfigureAwait(false))?.Text("Unique_Id");

    internal async Task<Row?> FindRow(string id)
    {
        Dictionary<string, Row> passed = [];
        while (id.Length > 0 && !passed.ContainsKey(id))
        {
            var row = await Load(id).ConfigureAwait(false);
            if (!IsProfile(row)) return null;
            if (!HasEnded(row!)) return row;
            passed[id] = row!;
            id = row!.Text(Successor);
        }

        // Two that name each other: all come to the same choice.
        return passed.OrderBy(one => one.Key, StringComparer.Ordinal).FirstOrDefault().Value;
    }

    /// <summary>Those to which all others lead. A social account may have many that have ended, and nobody waits for long.</summary>
    internal static string[] LastOf(IReadOnlyList<Row> rows)
    {
        var ids = rows.Select(row => row.Text("Unique_Id")).ToArray();
        var last = rows.Where(row => !ids.Contains(row.Text(Successor))).Select(row => row.Text("Unique_Id")).ToArray();
        // None if two name each other.
        return last.Length > 0 ? last : ids;
    }

    /// <summary>Finds the player to whom an account's rows belong: one who was known by such a row, or whose own or waiting row leads to one.</summary>
    /// <param name="players">The last one first.</param>
    /// <param name="rows">The one that goes on first.</param>
    internal async Task<string?> FindAmong(IReadOnlyList<KnownRows> players, IReadOnlyCollection<string> rows)
    {
        // Some have left two roads on a device.
        foreach (var row in rows)
            if (players.FirstOrDefault(one => one.Has(row)) is { } known) return known.Own;
        foreach (var one in players)
            foreach (var id in one.Joining.Prepend(one.Own))
                if (await Find(id).ConfigureAwait(false) is { } end && rows.Contains(end)) return one.Own;
        return null;
    }

    /// <returns>None if there is no row and none was to be made.</returns>
    internal async Task<AccountAnswer?> Sync(DeviceReport report)
    {
        for (var attempt = 0; ; attempt++)
        {
            var stored = await Load(report.Id).ConfigureAwait(false);
            if (stored is not null && HasEnded(stored)) return new AccountAnswer(await Head(report.Id).ConfigureAwait(false), stored);
            if (!IsProfile(stored) && report.First is null) return null;
            var (row, gift) = IsProfile(stored) ? Merge(report, stored!) : (FirstRow(report), 0);
            if (await Write(report.Id, stored, row, attempt).ConfigureAwait(false)) return new AccountAnswer(row) { Gift = gift };
        }
    }

    /// <summary>
    /// The same, and looks for other rows of the player: two devices may have come to an account at the same moment, or one was cut
    /// off before it had brought everything along. One of them joins with each call.
    /// </summary>
    internal async Task<AccountAnswer?> SyncAll(DeviceReport report)
    {
        var own = await Sync(report).ConfigureAwait(false);
        if (own is null || own.Left is not null || report.SocialId.Length == 0) return own;
        Row? from = null;
        do
        {
            var page = await tables.Query(Table, SocialIndex, new Row { ["FB_Id"] = report.SocialId }, from).ConfigureAwait(false);
            foreach (var row in page.Rows)
            {
                var id = row.Text("Unique_Id");
                if (id == own.Id || (HasEnded(row) && (row.Text(Successor) != own.Id || report.Inherited.Contains(id)))) continue;
                return await Join(report, id).ConfigureAwait(false) is { } joined ? joined with { Gift = joined.Gift + own.Gift } : own;
            }

            from = page.Next;
        }
        while (from is not null);
        return own;
    }

    /// <summary>Two rows belong to one player from now on. The one that has come further goes on; if neither has, this device's.</summary>
    /// <param name="report">Of this device.</param>
    /// <param name="other">The other row.</param>
    /// <param name="isGuests">The other row was a guest's. If not, only this device's can have been.</param>
    internal async Task<AccountAnswer?> Join(DeviceReport report, string other, bool isGuests = false)
    {
        for (var attempt = 0; ; attempt++)
        {
            var own = await Sync(report).ConfigureAwait(false);
            if (own is null || own.Left is not null) return own;
            var theirs = await Head(other).ConfigureAwait(false);
            if (theirs.Text("Unique_Id") == own.Id)
            {
                // It was cut off after the other row had been ended, or another device was faster.
                var joined = own.Id == other ? null : await Load(other).ConfigureAwait(false);
                return new AccountAnswer(theirs, null, joined) { Gift = own.Gift };
            }

            var isAhead = theirs.Number(Level) > own.Row.Number(Level);
            var (ends, goesOn) = isAhead ? (own.Row, theirs) : (theirs, own.Row);
            var wish = isGuests == isAhead || (isAhead && report.HasReturned) ? await FindWish(ends).ConfigureAwait(false) : null;
            if (wish is not null) await tables.Save(ErasureList.Table, new Row(wish) { ["Unique_Id"] = goesOn.Text("Unique_Id") }).ConfigureAwait(false);
            if (!await End(ends, goesOn.Text("Unique_Id"), attempt).ConfigureAwait(false)) continue;
            if (wish is not null) await tables.Delete(ErasureList.Table, KeyOf(ends)).ConfigureAwait(false);
            var head = await Head(ends.Text("Unique_Id")).ConfigureAwait(false);
            return isAhead ? new AccountAnswer(head, ends) : new AccountAnswer(head, null, ends) { Gift = own.Gift };
        }
    }

    /// <summary>A wish for erasure goes on with the account that it was made for; a guest's ends with their row.</summary>
    private Task<Row?> FindWish(Row row) => tables.Load(ErasureList.Table, KeyOf(row));

    private static Row KeyOf(Row row) => new() { ["Unique_Id"] = row.Text("Unique_Id") };

    /// <summary>The row that goes on for this one. It has received the unspent purchases and any higher league of the rows before it.</summary>
    private async Task<Row> Head(string id)
    {
        List<Row> ended = [];
        while (true)
        {
            var row = await Load(id).ConfigureAwait(false) ?? throw new NotDoneException(Outcome.Refused, $"{Table}: the row that goes on is missing");
            if (!HasEnded(row))
            {
                foreach (var (place, left) in ended.Index())
                    if (!ended.Skip(place + 1).Any(later => BookOf(later).Has(NameOf(left), BookOf(left)))) row = await Inherit(row, left).ConfigureAwait(false);
                return row;
            }

            if (ended.Find(one => one.Text("Unique_Id") == id) is not null)
            {
                // Two devices have ended each other's row at once. All come to the same choice.
                var first = ended.MinBy(one => one.Text("Unique_Id"), StringComparer.Ordinal)!;
                await Write(first.Text("Unique_Id"), first, new Row(first) { [Successor] = Value.None }, 0).ConfigureAwait(false);
                ended.Clear();
                id = first.Text("Unique_Id");
                continue;
            }

            ended.Add(row);
            id = row.Text(Successor);
        }
    }

    private async Task<Row> Inherit(Row heir, Row left)
    {
        var (id, name) = (heir.Text("Unique_Id"), NameOf(left));
        for (var attempt = 0; ; attempt++)
        {
            var (book, ended) = (BookOf(heir), BookOf(left));
            if (book.Has(name, ended)) return heir;
            // Coins that were granted and never taken cannot have been spent.
            book.Inherit(name, ended, NameOf(heir), Granted(left));
            var row = new Row(heir);
            Write(book, row);
            if (LeagueManager.ParseLeague(left.Text(League)) > LeagueManager.ParseLeague(heir.Text(League))) row[League] = left.Text(League);
            if (await Write(id, heir, row, attempt).ConfigureAwait(false)) return row;
            heir = await Load(id).ConfigureAwait(false) ?? heir;
            if (HasEnded(heir)) return await Head(id).ConfigureAwait(false);
        }
    }

    private Task<bool> End(Row row, string successor, int attempt) => Write(row.Text("Unique_Id"), row, new Row(row) { [Successor] = successor }, attempt);

    /// <summary>
    /// All of a row's coins. What no device has told stands under the row's own name: coins from before there was a book, or a balance that
    /// somebody has written by hand. A mistyped one says nothing.
    /// </summary>
    private static CoinBook BookOf(Row row)
    {
        var book = CoinBook.Read(row.Text(BookColumn));
        var isReadable = row.TryGetValue("Gold", out var typed) && int.TryParse(typed.Text, CultureInfo.InvariantCulture, out _);
        if (isReadable && Coins.Of(row) - book.Sum is var missing && missing != default) book.Add(NameOf(row), missing);
        return book;
    }

    private static void Write(CoinBook book, Row row)
    {
        row[BookColumn] = book.ToString();
        book.Sum.WithoutDebt().WriteTo(row);
    }

    /// <summary>In a book a row counts like a device.</summary>
    private static string NameOf(Row row) => "row-" + row.Text("Unique_Id")[^Math.Min(12, row.Text("Unique_Id").Length)..];

    private static (Row Row, int Gift) Merge(DeviceReport report, Row stored)
    {
        var book = BookOf(stored);
        if (report.FirstCoins.Length > 0 && !report.TakesRow && !book.Has(report.FirstCoins))
        {
            // The coins of a row without a book came from this device, unless the player has gone on elsewhere.
            var first = report.Coins - report.Book.Sum;
            book.Add(report.FirstCoins, book.Version == 0 && report.Level >= stored.Number(Level) ? first - book.Sum : first.Unspent());
        }

        book.Take(report.Book);
        var gift = stored.Number(Grant);
        if (gift != 0) book.Add(NameOf(stored), Granted(stored));
        var row = new Row(stored);
        foreach (var (name, value) in report.Write?.Invoke(stored) ?? []) row[name] = value;
        row[Level] = Math.Max(row.Number(Level), stored.Number(Level));
        if (gift != 0) row[Grant] = 0;
        Write(book, row);
        return (row, gift);
    }

    private static Coins Granted(Row row)
    {
        var gift = row.Number(Grant);
        return new Coins(gift, 0, gift, 0);
    }

    private static Row FirstRow(DeviceReport report)
    {
        var row = new Row(report.First!);
        var book = CoinBook.Read(report.Book.ToString());
        if (report.FirstCoins.Length > 0) book.Add(report.FirstCoins, report.Coins - book.Sum);
        row[BookColumn] = book.ToString();
        report.Coins.WithoutDebt().WriteTo(row);
        return row;
    }

    private async Task<Row?> Load(string id) => await tables.Load(Table, new Row { ["Unique_Id"] = id }).ConfigureAwait(false);

    /// <summary>Whoever granted coins by hand may have written the number as a text.</summary>
    private static Test AsRead(Row row, string name) => new(name, Comparison.Is, row.TryGetValue(name, out var value) ? value : 0);

    /// <summary>Writes what differs, if the row is still as it was read.</summary>
    /// <returns>False if somebody else was faster: read it again.</returns>
    private async Task<bool> Write(string id, Row? stored, Row row, int attempt)
    {
        row["Unique_Id"] = id;
        stored ??= [];
        var changes = row.Where(one => one.Key is not ("Unique_Id" or Writes) && (!stored.TryGetValue(one.Key, out var old) || old != one.Value))
            .Select(one => Change.Set(one.Key, one.Value)).ToList();
        if (changes.Count == 0) return true;
        var count = stored.Number(Writes);
        row[Writes] = count + 1;
        changes.Add(Change.Set(Writes, count + 1));
        try
        {
            await tables.Update(Table, new Row { ["Unique_Id"] = id }, [.. changes],
                [.. ((string[])[Writes, "Gold", Grant, Level]).Select(name => AsRead(stored, name))]).ConfigureAwait(false);
            foreach (var name in row.Where(one => one.Value.IsNone).Select(one => one.Key).ToArray()) row.Remove(name);
            return true;
        }
        catch (NotDoneException e) when (e.Outcome == Outcome.ConditionFailed && attempt < Attempts)
        {
            return false;
        }
    }
}
