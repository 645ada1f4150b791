using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Where the coins of an account have come from: each stands in one entry, under the device or row where it came. An entry has the sum of
/// all that came and went there, and a number that grows with every change. The account's row holds a book, and so does each device. When
/// two meet, each takes the newer state of every entry, and the balance is the sum. So nothing counts twice, however often or late it is sent, and a
/// row that was lost or is older than it should be learns from any device what that device knew.
/// </summary>
public sealed class CoinBook
{
    /// <summary>Older versions of the game wrote what the makers granted under this name, in every row.</summary>
    private const string Gifts = "gifts";

    private const int PartsOfEntry = 6;

    /// <param name="Number">The higher one is the newer state.</param>
    /// <param name="Sum">All that came and went.</param>
    /// <param name="More">What later versions add.</param>
    private readonly record struct Entry(int Number, Coins Sum, string More);

    private readonly SortedDictionary<string, Entry> entries = new(StringComparer.Ordinal);

    /// <summary>The sum of the entries' numbers in the text that was read. Every change that is written makes it higher.</summary>
    public int Version { get; private set; }

    public Coins Sum => entries.Values.Aggregate(default(Coins), (sum, one) => sum + one.Sum);

    public static CoinBook Read(string text)
    {
        var book = new CoinBook();
        foreach (var entry in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = entry.Split(':', PartsOfEntry + 1);
            if (parts.Length < PartsOfEntry) continue;
            var n = Array.ConvertAll(parts[1..PartsOfEntry], part => part.ToIntOrDefault(0));
            book.entries[parts[0]] = new Entry(n[0], new Coins(n[1], n[2], n[3], n[4]), parts.Length > PartsOfEntry ? $":{parts[^1]}" : "");
        }

        book.Version = book.entries.Values.Sum(one => one.Number);
        return book;
    }

    public override string ToString() => string.Join(' ', entries.Select(one => string.Create(CultureInfo.InvariantCulture,
        $"{one.Key}:{one.Value.Number}:{one.Value.Sum.Balance}:{one.Value.Sum.Free}:{one.Value.Sum.Bought}:{one.Value.Sum.Spent}{one.Value.More}")));

    public bool Has(string name) => entries.ContainsKey(name);

    /// <summary>More has come or gone there.</summary>
    public void Add(string name, Coins change)
    {
        var known = entries.GetValueOrDefault(name);
        entries[name] = known with { Number = known.Number + 1, Sum = known.Sum + change };
    }

    /// <summary>The coins that the other book does not know of.</summary>
    public Coins MissingFrom(CoinBook other) => NewerThan(other).Aggregate(default(Coins), (sum, one) => sum + one.Value.Sum - other.entries.GetValueOrDefault(one.Key).Sum);

    /// <summary>Learns what is newer in the other book.</summary>
    public void Take(CoinBook other)
    {
        foreach (var (name, theirs) in other.NewerThan(this).ToArray()) entries[name] = theirs;
    }

    private IEnumerable<KeyValuePair<string, Entry>> NewerThan(CoinBook other) => entries.Where(one => one.Value.Number > other.entries.GetValueOrDefault(one.Key).Number);

    // ---- Two rows become one ----

    /// <summary>All that a row which has ended can give is in here.</summary>
    public bool Has(string row, CoinBook ended) => entries.GetValueOrDefault(row).Number > ended.Version;

    /// <summary>
    /// A row has ended, and this is the book of its heir. Of the coins that are new here only those come along that were bought and are not
    /// spent: the entry of the ended row takes off the rest.
    /// </summary>
    /// <param name="row">The name of the row that has ended.</param>
    /// <param name="ended">Its book.</param>
    /// <param name="heir">The name of this book's own row. What the other one ever got from it is here already.</param>
    /// <param name="granted">Comes along in any case.</param>
    public void Inherit(string row, CoinBook ended, string heir, Coins granted)
    {
        var own = ended.From(row) + ended.From(Gifts);
        var before = default(Coins);
        var devices = ended.entries.Where(one => one.Key != row && one.Key != heir && one.Key != Gifts).ToArray();
        // After the world was restored a row may end a second time. Then only what is newer comes, unless an older version of the game had added up all of it.
        if (Has(row) && devices.Any(one => Has(one.Key))) (own, before) = (default, From(row));
        var came = default(Coins);
        foreach (var (name, theirs) in devices)
        {
            var known = entries.GetValueOrDefault(name);
            if (theirs.Number <= known.Number) continue;
            came += theirs.Sum - known.Sum;
            entries[name] = theirs;
        }

        entries[row] = new Entry(ended.Version + 1, before + (own + came).Unspent() + granted - came, "");
    }

    private Coins From(string name) => entries.GetValueOrDefault(name).Sum;
}
