using System.Text.Json;
using System.Text.Json.Nodes;
using Pelloria.Testing;
using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>The way to the cloud's tables by the makers' own server.</summary>
public sealed class DataApiTests : IDisposable
{
    private const string Table = "PL_UserProfile";

    /// <summary>The server's scripts that let new and known devices in, as it notes their calls.</summary>
    private const string NewDevice = "api_c.php",
        KnownDevice = "api_g.php";

    /// <summary>Those for the tables, with the game's code. Rows are deleted in a test environment only.</summary>
    private const string Query = "api2.php?game=PL3 live",
        Delete = "api5.php?game=PL3 local";

    /// <summary>How the server says that the token of a request is out of date.</summary>
    private const string OldToken = """{"error":{"status":"302"}}""";

    private readonly string folder = Directory.CreateTempSubdirectory("pelloria-api-").FullName;
    private readonly Store store = new("memory");
    private readonly DataServer server;

    /// <summary>That of the last client.</summary>
    private DataApiConnection connection = null!;

    public DataApiTests() => server = new DataServer(store.Tables);

    private Row Key => new() { ["Unique_Id"] = store.Key };

    public void Dispose()
    {
        server.Dispose();
        store.Dispose();
        Directory.Delete(folder, true);
    }

    [Fact]
    public async Task A_new_player_gets_an_id_once_and_a_token_at_each_start()
    {
        string id;
        using (var first = Client())
        {
            id = await connection.Get();
            await Task.WhenAll(first.Load(Table, Key), first.Load(Table, Key));
        }

        // The game is started again.
        using var second = Client();
        Assert.Null(await second.Load(Table, Key));
        Assert.Equal(id, await connection.Get());
        Assert.Equal([NewDevice, Query, Query, KnownDevice, Query], server.Calls);

        await second.Delete(Table, Key);
        Assert.Equal(Delete, server.Calls[^1]);
        Assert.Equal(id, File.ReadAllText(Assert.Single(Directory.GetFiles(folder))));
    }

    [Fact]
    public async Task Values_arrive_as_they_are()
    {
        using var client = Client();
        await client.Save(Table, new Row(Key) { ["UserName"] = "a+b %41 \"ü\" {}" });
        Assert.Equal("a+b %41 \"ü\" {}", (await client.Load(Table, Key))!.Text("UserName"));
        using var body = JsonDocument.Parse(server.Content);
        Assert.Equal(["data", "uid", "env"], body.RootElement.EnumerateObject().Select(member => member.Name));
    }

    /// <summary>Pages are short for slow lines. Not every server knows of that, or of the next page.</summary>
    /// <param name="endsPages">The server sends no more rows than it is asked for; otherwise all that there
    /// are.</param>
    /// <param name="tellsNext">It says where the next page begins.</param>
    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, false)]
    public async Task All_rows_of_a_player_come_in_pages(bool endsPages, bool tellsNext)
    {
        const int levels = 600;
        const string time = "1234",
            token = """{"response":{"result":{"token":"t","identity":"api:11111111-2222-3333-4444-555555555555"}}}""";
        using var bare = new BareServer();
        bare.Answer = request =>
            BareServer.Json(
                request.Contains(NewDevice) ? token
                : request.Contains("api2.php") ? PageOfLevels(request, levels, endsPages, tellsNext)
                : time
            );
        using var client = Client(bare.Address);
        var me = new Row { ["Unique_Id"] = "me" };
        var pages = await Requests.ReadPages(from => client.Query("PL_LevelData", null, me, from));
        var found = pages.SelectMany(page => page.Rows).Select(row => row.Number("LevelNo"));
        Assert.Equal(Enumerable.Range(1, levels).Reverse(), found);
    }

    [Fact]
    public async Task An_old_token_is_renewed_once_and_other_refusals_are_told()
    {
        using var client = Client();
        server.Faults.Enqueue(OldToken);
        await client.Scan(Table);
        server.Faults.Enqueue(OldToken);
        server.Faults.Enqueue(OldToken);
        await Requests.AssertFails(Outcome.Refused, () => client.Scan(Table));

        // The server has other levels of this player than the game.
        var differences = 0;
        connection.LevelsDiffer += () => differences++;
        server.Faults.Enqueue("""{"error":{"status":303}}""");
        await Requests.AssertFails(Outcome.Refused, () => client.Scan(Table));
        Assert.Equal(1, differences);

        server.Faults.Enqueue("<html>");
        await Requests.AssertFails(Outcome.Unreachable, () => client.Scan(Table));
        server.Faults.Enqueue("""{"response":{"result":"False"}}""");
        await Requests.AssertFails(Outcome.Refused, () => client.Save(Table, Key));

        // None of that lasts.
        await client.Scan(Table);
    }

    [Theory]
    [InlineData("http://example.org")]
    [InlineData("not a host")]
    public async Task Nothing_is_sent_over_an_open_line(string address)
    {
        using var client = Client(address);
        await Requests.AssertFails(Outcome.Refused, () => client.Scan(Table));
    }

    private DataApiTables Client(string? address = null)
    {
        var settings = address is null ? server.Settings : new DataApiSettings(address, "");
        connection = new DataApiConnection(settings, folder);
        return new DataApiTables(connection, () => 0);
    }

    /// <summary>Answers a query for a player's levels, the highest first.</summary>
    /// <param name="levels">How many the player has.</param>
    private static string PageOfLevels(string request, int levels, bool endsPages, bool tellsNext)
    {
        var query = JsonNode.Parse(BareServer.ContentOf(request))!["data"]!;
        var lastSent = query["ExclusiveStartKey"]?["LevelNo"]?["N"]?.GetValue<string>();
        var highest = lastSent is null ? levels : int.Parse(lastSent) - 1;
        var limit = endsPages && query["Limit"] is { } asked ? asked.GetValue<int>() : levels;
        var count = Math.Min(limit, highest);
        var rows = Enumerable
            .Range(highest - count + 1, count)
            .Reverse()
            .Select(level => $$"""{"Unique_Id":{"S":"me"},"LevelNo":{"N":"{{level}}"} }""")
            .ToArray();
        var next = tellsNext && highest > count ? $$""","LastEvaluatedKey":{{rows[^1]}}""" : "";
        return $$"""{"response":{"result":[{{string.Join(',', rows)}}]{{next}} } }""";
    }
}
