using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// Two rows of a player become one: the first has ended, and the other, its heir, goes on. Each coin of both counts
/// once.
/// </summary>
public sealed class RowMergeTests : DevicesTest
{
    private const string Profiles = "PL_UserProfile";

    /// <summary>Other tests may use the same tables: so the ids of all rows here end with this.</summary>
    private readonly string suffix = $"{Random.Shared.Next(1_000_000)}";

    /// <summary>What a later version of the game may write behind an entry.</summary>
    private const string OfLaterVersion = ":7:x";

    /// <summary>Stands in books for the name that the ended row has there, which is another one in each test.</summary>
    private const string EndedRowsName = "row-ended";

    private string Heir => "heir" + suffix;

    private string Ended => "ended" + suffix;

    /// <summary>
    /// The book and the balance of the heir, those of the ended row, and what the player has in the end.
    /// </summary>
    public static TheoryData<string, int, string, int, int> Rows => new()
    {
        // What the makers had granted stood under one name in all rows.
        {
            $"{Bought("laptop", 100)} {Bought("gifts", 50)}",
            150,
            $"{Bought("tablet", 200)} {Bought("gifts", 70, version: 3)}",
            270,
            150 + 270
        },
        // A device had lost its settings, and went on with the same coins in another row.
        { Bought("laptop", 1000), 1000, Bought("laptop", 1000), 1000, 1000 },
        { Bought("laptop", 1000, version: 2), 1000, Bought("laptop", 1300, version: 3), 1300, 1300 },
        // The heir has had all coins of the ended row in one sum.
        {
            $"{Bought("laptop", 100)} {Bought(EndedRowsName, 30, version: 5)}",
            130,
            Bought("tablet", 30, version: 4),
            30,
            130
        },
        // Nobody had kept a book yet.
        { "", 40, "", 30, 40 + 30 },
        // Somebody has written a balance by hand.
        { Bought("laptop", 100), 140, Bought("tablet", 10), 10, 140 + 10 },
        { Bought("laptop", 100) + OfLaterVersion, 100, Bought("tablet", 10), 10, 100 + 10 },
    };

    /// <summary>Rows as versions before this one have written them. The balance is the same, whoever looks.</summary>
    [Theory]
    [MemberData(nameof(Rows))]
    public async Task Two_rows_of_any_version_become_one(
        string heirsBook,
        int heirsCoins,
        string endedBook,
        int endedCoins,
        int expected
    )
    {
        Play("laptop");
        var endedName = RowCoins.EntryNameOf(new Row { ["Unique_Id"] = Ended });
        await Save(Heir, heirsCoins, heirsBook.Replace(EndedRowsName, endedName, StringComparison.Ordinal));
        await Save(Ended, endedCoins, endedBook, goesOnAs: Heir);

        for (var look = 0; look < 2; look++)
        {
            var row = (await AskForRow(Ended))!.Row;
            Assert.Equal(expected, row.Number("Gold"));
            Assert.Equal(expected, row.Number("PurchasedGold"));
            if (heirsBook.EndsWith(OfLaterVersion, StringComparison.Ordinal))
                Assert.Contains(heirsBook, row.Text("CoinBook"), StringComparison.Ordinal);
        }
    }

    /// <summary>While the heir inherits, another device merges it with a third row.</summary>
    [Fact]
    public async Task Coins_reach_the_present_row_if_the_heir_ends_meanwhile()
    {
        Play("laptop");
        var third = "third" + suffix;
        await Save(Ended, coins: 100, goesOnAs: Heir);
        await Save(Heir, coins: 50);
        await Save(third, coins: 30);

        // The other device is quicker by a moment.
        var tables = Online.Current.Services.Tables;
        var hasHeirEnded = false;
        InterceptedTables.Begin(request =>
        {
            var writesHeir =
                request.Method == nameof(ITables.Update) && ((Row)request.Arguments[1]!).Text("Unique_Id") == Heir;
            if (writesHeir && !hasHeirEnded)
            {
                hasHeirEnded = true;
                Platform.Change[] end = [Platform.Change.Set("GoesOnAs", third), Platform.Change.Set("CoinWrites", 1)];
                tables.Update(Profiles, new Row { ["Unique_Id"] = Heir }, end).Wait();
            }

            return request.PassOn();
        });

        var answer = await AskForRow(Ended);
        Assert.Equal(third, answer!.Id);
        Assert.Equal(100 + 50 + 30, answer.Row.Number("Gold"));
    }

    /// <summary>
    /// Two devices have merged the same two rows at once, and each row names the other as its heir. A third one leads
    /// to them. All devices must find the same row, with the coins of all three.
    /// </summary>
    [Fact]
    public async Task Rows_that_name_each_other_become_one_for_every_device()
    {
        Play("laptop");
        var (leading, first, second) = ("a" + suffix, "b" + suffix, "c" + suffix);
        await Save(leading, coins: 100, goesOnAs: second);
        await Save(first, coins: 50, goesOnAs: second);
        await Save(second, coins: 30, goesOnAs: first);

        foreach (var known in new[] { leading, second, first })
        {
            var answer = await AskForRow(known);
            Assert.Equal(first, answer!.Id);
            Assert.Equal(100 + 50 + 30, answer.Row.Number("Gold"));
        }
    }

    /// <summary>The makers have granted coins to a row that ends in the same request.</summary>
    [Fact]
    public async Task Granted_coins_count_as_a_purchase_though_their_row_ends()
    {
        const int granted = 20;
        Play("laptop");
        await Save(Ended, coins: 100, granted: granted);
        await Save(Heir, coins: 50, level: 9);

        var merge = new AccountMerge(Online.Current.Services.Tables);
        var answer = await merge.Merge(ReportWithoutCoins(Ended), Heir);
        Assert.Equal(Heir, answer!.Id);
        Assert.Equal(100 + 50 + granted, answer.Row.Number("Gold"));
        Assert.Equal(granted, answer.GrantedCoinCount);
    }

    /// <summary>
    /// Part of a row's book (see <see cref="CoinBook"/>), as it is stored: so many coins have been bought on a device,
    /// and none won or spent.
    /// </summary>
    /// <param name="version">Of two parts for the same device the one with the higher version counts.</param>
    private static string Bought(string device, int coins, int version = 1) =>
        $"{device}:{version}:{coins}:0:{coins}:0";

    /// <summary>
    /// A device that still plays with the ended row, and has no coins of its own, asks for the player's row.
    /// </summary>
    private static Task<AccountSyncResult?> AskForRow(string ended) =>
        new AccountSync(Online.Current.Services.Tables).Sync(ReportWithoutCoins(ended));

    /// <summary>What a device tells that has neither coins nor won levels.</summary>
    private static DeviceReport ReportWithoutCoins(string id) => new(id, Coins.None, new CoinBook(), Level: 1);

    /// <param name="coins">All of them were bought.</param>
    /// <param name="goesOnAs">The heir, if the row has ended.</param>
    /// <param name="granted">Coins of the makers that nobody has heard of yet.</param>
    private static Task Save(
        string id,
        int coins,
        string book = "",
        string goesOnAs = "",
        int level = 1,
        int granted = 0
    )
    {
        var row = new Row
        {
            ["Unique_Id"] = id,
            ["LastUnlockedLevel"] = level,
            ["Gold"] = coins,
            ["PurchasedGold"] = coins,
            ["GoldsToAdd"] = granted,
        };
        if (book.Length > 0)
            row["CoinBook"] = book;
        if (goesOnAs.Length > 0)
            row["GoesOnAs"] = goesOnAs;
        return Online.Current.Services.Tables.Save(Profiles, row);
    }
}
