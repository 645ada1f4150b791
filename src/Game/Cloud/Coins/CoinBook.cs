using System.Collections.Immutable;

namespace Pelloria.Game;

/// <summary>
/// Says where a player's coins have come from, so that several devices can add to them without counting any twice. Each
/// device, and each row of the cloud, has a <see cref="CoinEntry"/>, and a device a second one for coins from before
/// its first report. The player's balance is the sum of all. The player's row holds a book, and so does each device.
/// When two books meet, the newer state of every entry counts. So it does no harm if something is sent late or twice,
/// and a row that was lost learns from any device what that device knew.
/// <para>A book never changes: the methods that begin with "With" make a new one.</para>
/// </summary>
public sealed class CoinBook
{
    /// <summary>By the names of devices and rows.</summary>
    private readonly ImmutableSortedDictionary<string, CoinEntry> entries;

    /// <summary>A book without entries.</summary>
    public CoinBook()
        : this(ImmutableSortedDictionary.Create<string, CoinEntry>(StringComparer.Ordinal), textVersion: 0) { }

    private CoinBook(ImmutableSortedDictionary<string, CoinEntry> entries, int textVersion) =>
        (this.entries, TextVersion) = (entries, textVersion);

    /// <summary>
    /// Tells how new the text is from which the book was read: the sum of all versions in it, which only grow. 0 for an
    /// empty text. What was added to the book since does not count.
    /// </summary>
    internal int TextVersion { get; }

    public Coins Sum => entries.Values.Aggregate(Coins.None, (sum, one) => sum + one.Sum);

    /// <param name="text">Entries with blanks between them, as <see cref="ToString"/> writes them.</param>
    public static CoinBook Read(string text)
    {
        var entries = new CoinBook().entries.ToBuilder();
        foreach (var part in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (CoinEntry.Read(part) is var (name, entry))
                entries[name] = entry;
        }

        return new CoinBook(entries.ToImmutable(), textVersion: entries.Values.Sum(one => one.Version));
    }

    public override string ToString() => string.Join(' ', entries.Select(one => one.Value.Write(one.Key)));

    // ---- One entry ----

    public bool Has(string name) => entries.ContainsKey(name);

    /// <summary>An entry; one without coins, and of version 0, if the book has none of this name.</summary>
    internal CoinEntry this[string name] => entries.GetValueOrDefault(name);

    internal CoinBook With(string name, CoinEntry entry) => new(entries.SetItem(name, entry), TextVersion);

    /// <param name="name">The device or row to which coins have come.</param>
    /// <param name="change">Those coins. Numbers below 0 are coins that have gone.</param>
    public CoinBook WithChange(string name, Coins change)
    {
        var known = this[name];
        return With(name, known with { Version = known.Version + 1, Sum = known.Sum + change });
    }

    internal CoinBook Without(params IEnumerable<string> names) => new(entries.RemoveRange(names), TextVersion);

    // ---- Two books meet ----

    /// <summary>The coins that the other book does not know of.</summary>
    public Coins MissingFrom(CoinBook other) =>
        NewerThan(other).Aggregate(Coins.None, (sum, one) => sum + one.Value.Sum - other[one.Key].Sum);

    /// <summary>All entries of both books, each in its newer state.</summary>
    public CoinBook WithUpdatesFrom(CoinBook other) => new(entries.SetItems(other.NewerThan(this)), TextVersion);

    private IEnumerable<KeyValuePair<string, CoinEntry>> NewerThan(CoinBook other) =>
        entries.Where(one => one.Value.Version > other[one.Key].Version);

    internal bool SharesEntriesWith(CoinBook other) => entries.Keys.Any(other.Has);
}
