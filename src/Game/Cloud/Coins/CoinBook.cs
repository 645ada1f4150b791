namespace Pelloria.Game;

/// <summary>
/// Says where a player's coins have come from, so that several devices can add to them without counting any twice. Each
/// device, and each row of the cloud, has one <see cref="CoinEntry"/>, and the player's balance is the sum of all. The
/// player's row holds a book, and so does each device. When two books meet, each takes the newer state of every entry.
/// So it does no harm if something is sent late or twice, and a row that was lost learns from any device what that
/// device knew.
/// </summary>
public sealed class CoinBook
{
    /// <summary>Older versions of the game wrote what the makers granted under this name, in every row.</summary>
    private const string Gifts = "gifts";

    /// <summary>By the names of devices and rows.</summary>
    private readonly SortedDictionary<string, CoinEntry> entries = new(StringComparer.Ordinal);

    /// <summary>
    /// The sum of the entries' versions in the text that was read; 0 for an empty text. Every change that is written
    /// makes it higher.
    /// </summary>
    public int Version { get; private set; }

    public Coins Sum => entries.Values.Aggregate(default(Coins), (sum, one) => sum + one.Sum);

    /// <param name="text">Entries with blanks between them, as <see cref="ToString"/> writes them.</param>
    public static CoinBook Read(string text)
    {
        var book = new CoinBook();
        foreach (var part in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (CoinEntry.Read(part) is var (name, entry))
                book.entries[name] = entry;
        }

        book.Version = book.entries.Values.Sum(one => one.Version);
        return book;
    }

    public override string ToString() => string.Join(' ', entries.Select(one => one.Value.Write(one.Key)));

    public bool Has(string name) => entries.ContainsKey(name);

    /// <summary>Adds coins that have come to a device or row, or have gone.</summary>
    public void Add(string name, Coins change)
    {
        var known = entries.GetValueOrDefault(name);
        entries[name] = known with { Version = known.Version + 1, Sum = known.Sum + change };
    }

    // ---- Two books meet ----

    /// <summary>The coins that the other book does not know of.</summary>
    public Coins MissingFrom(CoinBook other) =>
        NewerThan(other).Aggregate(default(Coins), (sum, one) => sum + one.Value.Sum - other.SumOf(one.Key));

    /// <summary>Learns what is newer in the other book.</summary>
    public void Take(CoinBook other)
    {
        foreach (var (name, theirs) in other.NewerThan(this).ToArray())
            entries[name] = theirs;
    }

    private IEnumerable<KeyValuePair<string, CoinEntry>> NewerThan(CoinBook other) =>
        entries.Where(one => one.Value.Version > other.entries.GetValueOrDefault(one.Key).Version);

    private Coins SumOf(string name) => entries.GetValueOrDefault(name).Sum;

    // ---- Two rows are merged ----

    /// <summary>Whether this book has had all that the book of a row which has ended can give.</summary>
    /// <param name="endedName">The name of the row that has ended.</param>
    /// <param name="ended">Its book.</param>
    public bool HasInherited(string endedName, CoinBook ended) =>
        entries.GetValueOrDefault(endedName).Version > ended.Version;

    /// <summary>
    /// A row has ended, and this is the book of its heir. Of the coins that are new here, only those come along that
    /// were bought and are not spent. But the entries of devices must be taken whole, or they would come again with the
    /// next report of those devices. So the entry of the ended row takes off what is too much.
    /// </summary>
    /// <example> A phone got 100 coins as gifts, and bought 50, of which it has spent 30. Its entry brings 120 coins,
    /// of which 20 are to come along: the entry of the ended row gets -100. </example>
    /// <param name="endedName">The name of the row that has ended.</param>
    /// <param name="ended">Its book.</param>
    /// <param name="heirName">The name of this book's own row. What the other one ever got from it is here
    /// already.</param>
    /// <param name="granted">Comes along in any case.</param>
    public void Inherit(string endedName, CoinBook ended, string heirName, Coins granted)
    {
        string[] namesOfRows = [endedName, heirName, Gifts];
        var devices = ended.entries.Where(one => !namesOfRows.Contains(one.Key)).ToArray();
        // If the cloud was restored from a backup, a row may end a second time: then its own coins are here already,
        // and its entry takes off what it did before, and more. But where an older version of the game has merged the
        // rows, it has left no entries of devices, only one sum for the row: that is replaced, as if the row ended
        // first now.
        var hasEndedBefore = Has(endedName) && devices.Any(one => Has(one.Key));
        var takenOffBefore = hasEndedBefore ? SumOf(endedName) : default;
        var ownCoinsOfRow = hasEndedBefore ? default : ended.SumOf(endedName) + ended.SumOf(Gifts);

        // With the numbers of the example: 120 have come, 20 are to come, so -100 is the correction.
        var haveCome = TakeNewer(devices);
        var areToCome = (ownCoinsOfRow + haveCome).Unspent() + granted;
        var correction = areToCome - haveCome;
        // HasInherited knows by this version that all of the ended book has come.
        entries[endedName] = new CoinEntry(ended.Version + 1, takenOffBefore + correction, More: "");
    }

    /// <summary>Takes those entries that are newer than the ones here.</summary>
    /// <returns>The coins that were not known here.</returns>
    private Coins TakeNewer(KeyValuePair<string, CoinEntry>[] devices)
    {
        var added = default(Coins);
        foreach (var (name, theirs) in devices)
        {
            var known = entries.GetValueOrDefault(name);
            if (theirs.Version <= known.Version)
                continue;
            added += theirs.Sum - known.Sum;
            entries[name] = theirs;
        }

        return added;
    }
}
