using System.Globalization;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// How a player's coins stand in their cloud row: a <see cref="CoinBook"/> says where they came from, and four numbers
/// beside it repeat the sum.
/// </summary>
internal static class RowCoins
{
    internal const string BookColumn = "CoinBook";

    /// <summary>
    /// All coins of a row. If the balance says more or less than the book, the difference counts as come to the row
    /// itself: the coins are from before there was a book, the row has dropped a debt, or somebody has written a
    /// balance by hand. A balance that is no number is ignored.
    /// </summary>
    internal static CoinBook FullBookOf(Row row)
    {
        var book = CoinBook.Read(row.Text(BookColumn));
        var isReadable =
            row.TryGetValue(ProfileColumn.Coins, out var balance)
            && int.TryParse(balance.Text, CultureInfo.InvariantCulture, out _);
        if (!isReadable)
            return book;
        var difference = Coins.Of(row) - book.Sum;
        return difference == Coins.None ? book : book.WithChange(EntryNameOf(row), difference);
    }

    internal static void Write(CoinBook book, Row row)
    {
        row[BookColumn] = book.ToString();
        book.Sum.WithoutDebt().WriteTo(row);
    }

    /// <summary>
    /// The name of a row's own entry in a book, such as "row-0123456789ab". Devices have entries with names of their
    /// own.
    /// </summary>
    internal static string EntryNameOf(Row row)
    {
        const int letters = 12;
        var id = row.Text(ProfileColumn.PlayerId);
        return "row-" + id[^Math.Min(letters, id.Length)..];
    }

    /// <summary>
    /// What the makers have granted, by writing a number into the row by hand. It counts as bought. The next device
    /// that asks adds it to the book, and writes 0 in its place.
    /// </summary>
    internal static Coins GrantedIn(Row row)
    {
        var granted = row.Number(ProfileColumn.GrantedCoins);
        return new Coins(Balance: granted, Free: 0, Bought: granted, Spent: 0);
    }
}
