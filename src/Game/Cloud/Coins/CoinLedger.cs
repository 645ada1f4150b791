using System.Xml.Linq;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Keeps the player's coins the same on this device and in the cloud, though other devices of the player change them,
/// too. A <see cref="CoinCount"/> remembers how many coins were here when they were last counted: all that differs from
/// <see cref="PlayerCoins"/> has come or gone since.
/// </summary>
internal sealed class CoinLedger
{
    /// <summary>The root of the player's file.</summary>
    private readonly XElement file;

    private CoinCount count;

    private CoinLedger(XElement file) => (this.file, count) = (file, CoinCount.Read(file));

    /// <summary>
    /// Reads the file of whoever plays now. Ask for it each time: one that is kept would not see what others write.
    /// </summary>
    internal static CoinLedger Current => new(UserProfile.Instance.Files.User.Root!);

    /// <summary>Coins that have come since the last count; below 0 if more have gone.</summary>
    private Coins Uncounted => PlayerCoins.Present - count.Known;

    /// <summary>
    /// To be called when the file has just been read. If it was copied from another machine, this one counts under a
    /// name of its own from now on. Otherwise the cloud would take the coins of both machines for the same.
    /// </summary>
    internal void Open()
    {
        // Asked first, as CountChanges marks the file as this machine's.
        var isCopy = MachineMark.IsFromElsewhere(file.Element(CoinCount.Element));
        CountChanges();
        if (isCopy)
            Save(count with { Device = NewName() });
    }

    /// <summary>
    /// Notes all coins that have come and gone until now. The result must be on disk before it is sent.
    /// </summary>
    internal CoinCount CountChanges()
    {
        var newCount = count with { Known = PlayerCoins.Present };
        var isFirstCount = count.Device.Length == 0;
        if (isFirstCount)
            newCount = newCount with { Device = NewName(), FirstCoinsName = NewName() };
        else if (Uncounted != Coins.None)
            newCount = newCount with { Book = count.Book.WithChange(count.Device, Uncounted) };
        Save(newCount);
        return newCount;
    }

    // ---- The cloud has answered ----

    /// <summary>
    /// The player's row has answered: from now on they have its coins, and those that it does not know of yet.
    /// </summary>
    /// <example>
    /// The row says 130 coins. It has not heard of 20 that this device had counted, and 10 have come since. So the
    /// player has 160, and 150 of them are counted.
    /// </example>
    internal void TakeFromRow(Row row)
    {
        var rowBook = BookIn(row);
        // The row drops a debt. If this device kept it, the difference would look like new coins.
        var counted = (Coins.Of(row) + count.Book.MissingFrom(rowBook)).WithoutDebt();
        PlayerCoins.Replace((counted + Uncounted).WithoutDebt());
        Save(count with { Known = counted, Book = count.Book.WithNewsOf(rowBook), FirstCoinsName = "" });
    }

    /// <summary>
    /// The player's row has ended, and the one that takes its place is its heir. From now on they have the coins of the
    /// heir, and those of which neither row has heard.
    /// </summary>
    /// <example>
    /// The player has 110 coins, of which 100 stood in the row that has ended. The heir has 300, with what it has
    /// inherited. So the player has 310.
    /// </example>
    internal void MoveToHeir(Row ended, Row heir)
    {
        var (endedBook, heirBook) = (BookIn(ended), BookIn(heir));
        var hasOnlyReportedToHeir = heirBook.Has(count.Device) && !endedBook.Has(count.Device);
        if (hasOnlyReportedToHeir)
        {
            TakeFromRow(heir);
            return;
        }

        // Both books are asked, for older versions of the game did not write into the heir's what it had inherited.
        var missingFromBoth = count.Book.MissingFrom(endedBook.WithNewsOf(heirBook));
        // 10 in the example. If more coins have gone than come, none are taken from those of the heir.
        var newCoins = (missingFromBoth + Uncounted).OnlyGains();
        var heirCoins = Coins.Of(heir);
        PlayerCoins.Replace(heirCoins + newCoins);
        Save(new CoinCount(NewName(), FirstCoinsName: "", heirCoins, heirBook));
    }

    private static CoinBook BookIn(Row row) => CoinBook.Read(row.Text(RowCoins.BookColumn));

    private static string NewName() => Guid.NewGuid().ToString("N")[..8];

    private void Save(CoinCount newCount)
    {
        count = newCount;
        count.WriteTo(file);
        UserProfile.Instance.Files.User.Save();
    }
}
