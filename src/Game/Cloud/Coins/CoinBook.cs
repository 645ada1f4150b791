using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Says where a player's coins have come from, so that several devices can add to them without counting any twice. Each
/// device, and each row of the cloud, has one entry: the sum of all coins that came and went there, and a number that
/// grows with every change. The player's row holds a book, and so does each device. When two meet, each takes the newer
/// state of every entry, and the balance is the sum of all. So it does no harm if something is sent late or twice, and
/// a row that was lost learns from any device what that device knew.
/// </summary>
public sealed class CoinBook
{
    /// <summary>Older versions of the game wrote what the makers granted under this name, in every row.</summary>
    private const string Gifts = "gifts";

    /// <param name="Number">The higher one is the newer state.</param>
    /// <param name="Sum">All that came and went.</param>
    /// <param name="More">Parts that a later version of the game has added behind these. They are kept as they
    /// are.</param>
    private readonly record struct Entry(int Number, Coins Sum, string More)
    {
        /// <summary>
        /// An entry is written as "name:number:balance:free:bought:spent", with a blank between two entries.
        /// </summary>
        private const int PartsInText = 6;

        /// <summary>Adds the entry in a text to a book. One that lacks a part is left out.</summary>
        internal static void Read(string text, SortedDictionary<string, Entry> entries)
        {
            var parts = text.Split(':', PartsInText + 1);
            if (parts.Length < PartsInText)
                return;
            var sum = new Coins(Balance: Number(2), Free: Number(3), Bought: Number(4), Spent: Number(5));
            var more = parts.Length > PartsInText ? $":{parts[^1]}" : "";
            entries[parts[0]] = new Entry(Number(1), sum, more);

            int Number(int place) => parts[place].ToIntOrDefault(0);
        }

        internal string Write(string name) =>
            string.Create(
                CultureInfo.InvariantCulture,
                $"{name}:{Number}:{Sum.Balance}:{Sum.Free}:{Sum.Bought}:{Sum.Spent}{More}"
            );
    }

    /// <summary>By the names of devices and rows.</summary>
    private readonly SortedDictionary<string, Entry> entries = new(StringComparer.Ordinal);

    /// <summary>
    /// The sum of the entries' numbers in the text that was read. Every change that is written makes it higher.
    /// </summary>
    public int Version { get; private set; }

    public Coins Sum => entries.Values.Aggregate(default(Coins), (sum, one) => sum + one.Sum);

    public static CoinBook Read(string text)
    {
        var book = new CoinBook();
        foreach (var entry in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Entry.Read(entry, book.entries);
        book.Version = book.entries.Values.Sum(one => one.Number);
        return book;
    }

    public override string ToString() => string.Join(' ', entries.Select(one => one.Value.Write(one.Key)));

    public bool Has(string name) => entries.ContainsKey(name);

    /// <summary>Adds coins that have come to a device or row, or have gone.</summary>
    public void Add(string name, Coins change)
    {
        var known = entries.GetValueOrDefault(name);
        entries[name] = known with { Number = known.Number + 1, Sum = known.Sum + change };
    }

    /// <summary>The coins that the other book does not know of.</summary>
    public Coins MissingFrom(CoinBook other) =>
        NewerThan(other).Aggregate(default(Coins), (sum, one) => sum + one.Value.Sum - other.SumOf(one.Key));

    /// <summary>Learns what is newer in the other book.</summary>
    public void Take(CoinBook other)
    {
        foreach (var (name, theirs) in other.NewerThan(this).ToArray())
            entries[name] = theirs;
    }

    private IEnumerable<KeyValuePair<string, Entry>> NewerThan(CoinBook other) =>
        entries.Where(one => one.Value.Number > other.entries.GetValueOrDefault(one.Key).Number);

    // ---- Two rows become one ----

    /// <summary>Whether this book has had all that the book of a row which has ended can give.</summary>
    /// <param name="endedName">The name of the row that has ended.</param>
    /// <param name="ended">Its book.</param>
    public bool HasInherited(string endedName, CoinBook ended) =>
        entries.GetValueOrDefault(endedName).Number > ended.Version;

    /// <summary>
    /// A row has ended, and this is the book of its heir. Of the coins that are new here only those come along that
    /// were bought and are not spent. The entries of devices are taken as they are, with all their coins, so the entry
    /// of the ended row corrects the sum.
    /// </summary>
    /// <example>A phone got 100 coins as gifts, and 50 were bought there, of which 30 are spent.</example>
    /// <param name="endedName">The name of the row that has ended.</param>
    /// <param name="ended">Its book.</param>
    /// <param name="heirName">The name of this book's own row. What the other one ever got from it is here
    /// already.</param>
    /// <param name="granted">Comes along in any case.</param>
    public void Inherit(string endedName, CoinBook ended, string heirName, Coins granted)
    {
        string[] otherNames = [endedName, heirName, Gifts];
        var devices = ended.entries.Where(one => !otherNames.Contains(one.Key)).ToArray();
        // After the world was restored a row may end a second time. Then only what is newer comes. But an older version
        // of the game has left no entries of devices here, only one sum for the row: that is replaced.
        var hasEndedBefore = Has(endedName) && devices.Any(one => Has(one.Key));
        var correctionBefore = hasEndedBefore ? SumOf(endedName) : default;
        var newFromRow = hasEndedBefore ? default : ended.SumOf(endedName) + ended.SumOf(Gifts);

        // In the example: the phone's entry brings 120 coins, of which 20 come along. So the correction is -100.
        var newFromDevices = TakeNewer(devices);
        var comesAlong = (newFromRow + newFromDevices).Unspent() + granted;
        var correction = comesAlong - newFromDevices;
        entries[endedName] = new Entry(ended.Version + 1, correctionBefore + correction, More: "");
    }

    /// <summary>Takes those entries that are newer than the ones here.</summary>
    /// <returns>The coins that were not known here.</returns>
    private Coins TakeNewer(KeyValuePair<string, Entry>[] devices)
    {
        var added = default(Coins);
        foreach (var (name, theirs) in devices)
        {
            var known = entries.GetValueOrDefault(name);
            if (theirs.Number <= known.Number)
                continue;
            added += theirs.Sum - known.Sum;
            entries[name] = theirs;
        }

        return added;
    }

    private Coins SumOf(string name) => entries.GetValueOrDefault(name).Sum;
}
