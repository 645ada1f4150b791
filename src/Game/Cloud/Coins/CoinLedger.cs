using System.Xml.Linq;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Keeps the player's coins the same on this device and in the cloud, though other devices of the player change them,
/// too. It remembers in a <see cref="CoinCount"/> which coins the cloud knows: all that differs from the coins that are
/// here has come or gone since.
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

    /// <summary>The coins that the player has at this moment, and that all windows show.</summary>
    internal static Coins Present
    {
        get => new(Wallet.Balance, CoinTotal.Free.Count, CoinTotal.Purchased.Count, CoinTotal.Spent.Count);
        private set
        {
            CoinTotal.Free.Set(value.Free);
            CoinTotal.Purchased.Set(value.Bought);
            CoinTotal.Spent.Set(value.Spent);
            Wallet.SetBalance(value.Balance, savesNow: false);
        }
    }

    /// <summary>Coins that have come or gone here since the last count: neither book nor cloud know of them.</summary>
    private Coins Uncounted => Present - count.Known;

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
    /// Logs the owner of this file in again, after the settings were lost, which usually say who plays here.
    /// </summary>
    internal void RestoreOwner()
    {
        if (file.Element(CoinCount.Element) is { } element)
            FileOwner.Restore(element);
    }

    /// <summary>
    /// Notes all coins that have come and gone until now. The result must be on disk before it is sent.
    /// </summary>
    internal CoinCount CountChanges()
    {
        var isFirstCount = count.Device.Length == 0;
        if (isFirstCount)
            count = count with { Device = NewName(), FirstCoinsName = NewName() };
        else if (Uncounted != default)
            count.Book.Add(count.Device, Uncounted);
        Save(count with { Known = Present });
        return count;
    }

    /// <summary>
    /// The player's row has answered: from now on they have its coins, and those that it does not know of yet.
    /// </summary>
    /// <example> This device has told the row of 100 coins, and won 10 since. The row says 130, as another device has
    /// won 30. So the player has 140. </example>
    internal void TakeFromRow(Row row)
    {
        var rowBook = BookIn(row);
        // In the example 10, and then 130.
        var wonSince = Uncounted;
        var known = Coins.Of(row) + count.Book.MissingFrom(rowBook);
        // The row drops a debt. If this device kept it, the difference would look like new coins.
        known = known.WithoutDebt();
        count.Book.Take(rowBook);
        Present = (known + wonSince).WithoutDebt();
        Save(count with { Known = known, FirstCoinsName = "" });
    }

    /// <summary>
    /// The player's row has ended. From now on they have the coins of its heir, and those of which neither row has
    /// heard.
    /// </summary>
    /// <example> The player has 110 coins, of which 100 stood in the row that has ended. The heir has 300, with what it
    /// has inherited. So the player has 310. </example>
    internal void MoveToHeir(Row ended, Row heir)
    {
        var heirBook = BookIn(heir);
        var knownToRows = BookIn(ended);
        // This device may have reported to the heir before, and never to the row that has ended.
        var hasCountedForHeir = heirBook.Has(count.Device) && !knownToRows.Has(count.Device);
        if (hasCountedForHeir)
        {
            TakeFromRow(heir);
            return;
        }

        // A coin is new if neither book has it. The heir's alone is not enough: older versions of the game did not
        // write there what it had inherited.
        knownToRows.Take(heirBook);
        var unsent = Uncounted + count.Book.MissingFrom(knownToRows);
        var heirCoins = Coins.Of(heir);
        // If more coins have gone than come, none are taken from those of the heir.
        Present = heirCoins + unsent.OnlyGains();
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
