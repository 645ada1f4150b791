using System.Xml.Linq;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Counts how many of the player's coins their row in the cloud has heard of. What has come or gone since the last
/// count is the difference between the coins that are here and those that were known then.
/// </summary>
internal sealed class CoinLedger
{
    /// <summary>The root of the player's file.</summary>
    private readonly XElement file;

    private CoinCount count;

    private CoinLedger(XElement file) => (this.file, count) = (file, CoinCount.Read(file));

    /// <summary>As the file says it now.</summary>
    internal static CoinLedger Current => new(UserProfile.Instance.Files.User.Root!);

    /// <summary>The coins that the player has at this moment.</summary>
    internal static Coins Present
    {
        get => new(Wallet.Balance, CoinTotal.Free.Count, CoinTotal.Purchased.Count, CoinTotal.Spent.Count);
        private set
        {
            CoinTotal.Free.Set(value.Free);
            CoinTotal.Purchased.Set(value.Bought);
            CoinTotal.Spent.Set(value.Spent);
            Wallet.SetBalance(value.Balance, false);
        }
    }

    /// <summary>
    /// The file has been read, and no coins have changed since. If it was copied to another machine, each of them
    /// counts on under a name of its own; what came before counts once.
    /// </summary>
    internal void Open()
    {
        // Asked now, for every count is saved with the mark of this machine.
        var isCopy = CoinCount.IsFromElsewhere(file);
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
    /// Counts all coins that have come and gone until now. The count must be on disk before it is sent.
    /// </summary>
    internal CoinCount CountChanges()
    {
        var isFirstCount = count.Device.Length == 0;
        if (isFirstCount)
            count = count with { Device = NewName(), FirstCoinsName = NewName() };
        else if (Present != count.Known)
            count.Book.Add(count.Device, Present - count.Known);
        Save(count with { Known = Present });
        return count;
    }

    /// <summary>
    /// The player's row has answered: from now on they have its coins, and those that it does not know of yet. If this
    /// device has told it of 100 coins and won 10 since, and the row says 130, as another device has won 30, the player
    /// has 140.
    /// </summary>
    internal void TakeFromRow(Row row)
    {
        var rowBook = BookIn(row);
        var wonSince = Present - count.Known;
        // The row drops a debt, too. If it were kept here, it would come back as coins.
        var known = (Coins.Of(row) + count.Book.MissingFrom(rowBook)).WithoutDebt();
        count.Book.Take(rowBook);
        Present = (known + wonSince).WithoutDebt();
        Save(count with { Known = known, FirstCoinsName = "" });
    }

    /// <summary>
    /// The row that this device counted for has ended. From now on the player has the coins of the one that goes on,
    /// and those of which neither row has heard.
    /// </summary>
    /// <param name="ended">The row that has ended.</param>
    /// <param name="heir">The one that goes on.</param>
    internal void MoveToHeir(Row ended, Row heir)
    {
        var (knownToRows, heirBook) = (BookIn(ended), BookIn(heir));
        var hasCountedForHeir = heirBook.Has(count.Device) && !knownToRows.Has(count.Device);
        if (hasCountedForHeir)
        {
            TakeFromRow(heir);
            return;
        }

        // A coin is new if neither book has it. The heir's alone is not enough: versions before this one did not write
        // into it where its coins had come from.
        knownToRows.Take(heirBook);
        var unsent = Present - count.Known + count.Book.MissingFrom(knownToRows);
        var heirCoins = Coins.Of(heir);
        // Where more has gone than come, nothing is taken from the heir.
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
