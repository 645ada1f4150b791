using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Who has brought which coins to an account: for each device the sum of all that came and went there, under a number that grows
/// with every change. The account's row holds one, and so does each device. Of two entries for the same device the higher number
/// is the newer one. So nothing counts twice, however often or late it is sent, and a row that was lost or is older than it
/// should be learns from any device what that device knew.
/// </summary>
public sealed class CoinBook
{
    /// <summary>Coins that the makers have granted in the row itself.</summary>
    private const string Gifts = "gifts";

    private const int PartsOfEntry = 6;

    private readonly SortedDictionary<string, (int Number, Coins Sum)> entries = new(StringComparer.Ordinal);

    public bool IsEmpty => entries.Count == 0;

    public static CoinBook Read(string text)
    {
        var book = new CoinBook();
        foreach (var entry in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = entry.Split(':');
            if (parts.Length != PartsOfEntry) continue;
            var n = Array.ConvertAll(parts[1..], part => part.TryParseInt(0));
            book.entries[parts[0]] = (n[0], new Coins(n[1], n[2], n[3], n[4]));
        }

        return book;
    }

    public override string ToString() => string.Join(' ', entries.Select(one => string.Create(CultureInfo.InvariantCulture,
        $"{one.Key}:{one.Value.Number}:{one.Value.Sum.Balance}:{one.Value.Sum.Free}:{one.Value.Sum.Bought}:{one.Value.Sum.Spent}")));

    public bool Has(string device) => entries.ContainsKey(device);

    /// <summary>All that has come from there.</summary>
    public Coins From(string device) => entries.GetValueOrDefault(device).Sum;

    /// <summary>Grows with all that is added, also where books meet.</summary>
    public int Age => entries.Values.Sum(one => one.Number);

    /// <summary>All that a row which has ended can give is in here.</summary>
    public bool Has(string row, CoinBook ended) => entries.GetValueOrDefault(row).Number > ended.Age;

    /// <summary>
    /// A row has ended, and its heir gets these coins. It may have done so before: after the world was restored it went on, and has
    /// others now.
    /// </summary>
    /// <returns>What comes or goes thereby.</returns>
    public Coins Inherit(string row, CoinBook ended, Coins coins)
    {
        var before = entries.GetValueOrDefault(row).Sum;
        entries[row] = (ended.Age + 1, coins);
        return coins - before;
    }

    /// <summary>More has come or gone there.</summary>
    public void Add(string device, Coins change)
    {
        var (number, sum) = entries.GetValueOrDefault(device);
        entries[device] = (number + 1, sum + change);
    }

    public void AddGift(int coins) => Add(Gifts, new Coins(coins, 0, coins, 0));

    /// <summary>The coins that the other book does not know of.</summary>
    public Coins Beyond(CoinBook other)
    {
        var sum = default(Coins);
        foreach (var (device, mine) in entries)
        {
            var theirs = other.entries.GetValueOrDefault(device);
            if (mine.Number > theirs.Number) sum += mine.Sum - theirs.Sum;
        }

        return sum;
    }

    /// <summary>Learns what is newer in the other book.</summary>
    public void Take(CoinBook other)
    {
        foreach (var (device, theirs) in other.entries)
            if (theirs.Number > entries.GetValueOrDefault(device).Number) entries[device] = theirs;
    }
}
