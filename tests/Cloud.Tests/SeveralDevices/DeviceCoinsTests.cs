using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>What a player has once their row in the cloud has answered. All coins here were won as gifts.</summary>
public sealed class DeviceCoinsTests
{
    private const string Device = "laptop",
        OtherDevice = "phone";

    [Fact]
    public void Both_sides_add_what_the_other_has_not_heard_of()
    {
        // 100 coins were known to both. Then 20 were counted here, and 10 came after that; the phone won 30.
        var here = StateWith(Entry(Device, version: 2, coins: 120), known: 120);
        var row = RowWith(130, Entry(Device, version: 1, coins: 100), Entry(OtherDevice, version: 1, coins: 30));

        var coins = new DeviceCoins(Gifts(130), here).UpdateFromRow(row);

        Assert.Equal(160, coins.Current.Balance);
        Assert.Equal(150, coins.State.Known.Balance);
    }

    [Theory]
    // 100 coins stood in the row that has ended, and 10 have come since.
    [InlineData(110, 310)]
    // 40 were spent that the cloud has not heard of: the heir's coins stay as they are.
    [InlineData(60, 300)]
    public void An_heir_adds_only_coins_of_which_neither_row_has_heard(int present, int expected)
    {
        var entry = Entry(Device, version: 1, coins: 100);
        var (ended, heir) = (RowWith(100, entry), RowWith(300, Entry(OtherDevice, version: 1, coins: 300)));

        var coins = new DeviceCoins(Gifts(present), StateWith(entry, known: 100)).MoveToHeir(ended, heir);

        Assert.Equal(expected, coins.Current.Balance);
        Assert.Equal(300, coins.State.Known.Balance);
    }

    private static Coins Gifts(int coins) => new(Balance: coins, Free: coins, Bought: 0, Spent: 0);

    /// <summary>
    /// Part of a book (see <see cref="CoinBook"/>): the balance, free, bought and spent coins that a device has
    /// counted.
    /// </summary>
    private static string Entry(string device, int version, int coins) => $"{device}:{version}:{coins}:{coins}:0:0";

    /// <summary>What this device has told the cloud.</summary>
    private static CoinSyncState StateWith(string book, int known) =>
        new(Device, FirstCoinsName: "", Gifts(known), CoinBook.Read(book));

    private static Row RowWith(int coins, params string[] book)
    {
        var row = new Row { [RowCoins.BookColumn] = string.Join(' ', book) };
        Gifts(coins).WriteTo(row);
        return row;
    }
}
