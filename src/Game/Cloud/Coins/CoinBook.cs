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

    // ---- One entry ----

    public bool Has(string name) => entries.ContainsKey(name);

    /// <summary>An entry; one without coins, and of version 0, if the book has none of this name.</summary>
    internal CoinEntry this[string name]
    {
        get => entries.GetValueOrDefault(name);
        set => entries[name] = value;
    }

    /// <summary>Adds coins that have come to a device or row, or have gone.</summary>
    public void Add(string name, Coins change)
    {
        var known = this[name];
        this[name] = known with { Version = known.Version + 1, Sum = known.Sum + change };
    }

    // ---- Two books meet ----

    /// <summary>The coins that the other book does not know of.</summary>
    public Coins MissingFrom(CoinBook other) =>
        NewerThan(other).Aggregate(default(Coins), (sum, one) => sum + one.Value.Sum - other[one.Key].Sum);

    /// <summary>Learns what is newer in the other book.</summary>
    public void Take(CoinBook other)
    {
        foreach (var (name, theirs) in other.NewerThan(this).ToArray())
            entries[name] = theirs;
    }

    private IEnumerable<KeyValuePair<string, CoinEntry>> NewerThan(CoinBook other) =>
        entries.Where(one => one.Value.Version > other[one.Key].Version);

    internal bool SharesEntriesWith(CoinBook other) => entries.Keys.Any(other.Has);

    /// <summary>A copy that lacks some entries.</summary>
    internal CoinBook Without(params string[] names)
    {
        var copy = new CoinBook();
        foreach (var (name, entry) in entries)
            if (!names.Contains(name))
                copy[name] = entry;
        return copy;
    }
}
