using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Pelloria.Testing;
using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>The way to the cloud's tables and files by the makers' own server.</summary>
public sealed class DataApiTests : IDisposable
{
    private const string Table = "PL_UserProfile";

    /// <summary>
    /// The server's scripts, as it notes their calls: they let new and known devices in, and give keys.
    /// </summary>
    private const string NewDevice = "api_c.php",
        KnownDevice = "api_g.php",
        Keys = "api_token.php";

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
        await Requests.Fail(Outcome.Refused, () => client.Scan(Table));

        // The server has other levels of this player than the game.
        var differences = 0;
        connection.LevelsDiffer += () => differences++;
        server.Faults.Enqueue("""{"error":{"status":303}}""");
        await Requests.Fail(Outcome.Refused, () => client.Scan(Table));
        Assert.Equal(1, differences);

        server.Faults.Enqueue("<html>");
        await Requests.Fail(Outcome.Unreachable, () => client.Scan(Table));
        server.Faults.Enqueue("""{"response":{"result":"False"}}""");
        await Requests.Fail(Outcome.Refused, () => client.Save(Table, Key));

        // None of that lasts.
        await client.Scan(Table);
    }

    [Theory]
    [InlineData("http://example.org")]
    [InlineData("not a host")]
    public async Task Nothing_is_sent_over_an_open_line(string address)
    {
        using var client = Client(address);
        await Requests.Fail(Outcome.Refused, () => client.Scan(Table));
    }

    [CloudFact]
    public async Task The_servers_keys_open_the_clouds_tables_and_files()
    {
        using (var cloud = new DirectCloud(server.Settings, DirectCloudEnvironment.Live, Emulators.Tables))
        {
            var tables = cloud.Tables(() => 0);
            await tables.Save(Table, new Row(Key) { ["Gold"] = 7 });
            Assert.Equal(7, (await tables.Load(Table, Key))!.Number("Gold"));
        }

        const string bucket = "spotadlive";
        using var files = new DirectCloud(server.Settings, DirectCloudEnvironment.Live, Emulators.Objects);
        using (
            var client = new Amazon.S3.AmazonS3Client(
                Emulators.Keys,
                new Amazon.S3.AmazonS3Config
                {
                    ServiceURL = Emulators.Objects,
                    ForcePathStyle = true,
                    AuthenticationRegion = Emulators.Region,
                }
            )
        )
            await client.PutBucketAsync(bucket);
        await files.Write(bucket, "x/y/k 1.csv", "sweets ü");
        Assert.Equal("sweets ü"u8.ToArray(), await files.Read(bucket, "x/y/k 1.csv"));
        Assert.Null(await files.Read(bucket, "k"));
        Assert.Equal(["x/y/k 1.csv"], await files.List(bucket, "x/"));
        using var web = new HttpClient();
        Assert.Equal("sweets ü", await web.GetStringAsync(await files.MakeLink(bucket, "x/y/k 1.csv")));
        Assert.Equal(Keys, server.Calls[^1]);
    }

    /// <summary>The service gives a thousand at once.</summary>
    [Fact]
    public async Task All_names_of_a_bucket_are_read_page_by_page()
    {
        const string first =
                "<ListBucketResult><IsTruncated>true</IsTruncated><NextContinuationToken>more</NextContinuationToken><Contents><Key>a</Key></Contents></ListBucketResult>",
            second =
                "<ListBucketResult><IsTruncated>false</IsTruncated><Contents><Key>b</Key></Contents></ListBucketResult>";
        using var files = new BareServer();
        files.Answer = request =>
        {
            var isNext = request.Split("\r\n")[0].Contains("continuation-token=more", StringComparison.Ordinal);
            return BareServer.Json(isNext ? second : first);
        };
        using var cloud = new DirectCloud(server.Settings, DirectCloudEnvironment.Live, files.Address);
        Assert.Equal(["a", "b"], await cloud.List("pllevels", ""));
    }

    [Fact]
    public async Task A_long_text_travels_in_pieces_and_once()
    {
        var sent = "";
        using var store = new BareServer { Answer = request => BareServer.Json(sent = request) };
        using var cloud = new DirectCloud(server.Settings, DirectCloudEnvironment.Live, store.Address);
        await cloud.Write("spotadlive", "list.csv", "sweets", true);
        Assert.Contains("aws-chunked", sent);
        var times = sent.Split("sweets").Length - 1;
        Assert.Equal(1, times);
    }

    [Fact]
    public async Task An_id_is_asked_for_with_the_servers_keys_and_their_signature()
    {
        var sent = "";
        using var pool = new BareServer
        {
            Answer = request =>
            {
                sent = request;
                return BareServer.Json("""{"IdentityId":"us-west-2:1"}""");
            },
        };
        using var cloud = new DirectCloud(server.Settings, DirectCloudEnvironment.Live, pool.Address);
        Assert.Equal("us-west-2:1", await cloud.AskForPoolId("us-west-2:pool"));
        var content = BareServer.ContentOf(sent);
        Assert.Equal("""{"IdentityPoolId":"us-west-2:pool"}""", content);
        var headers = sent.Split("\r\n\r\n")[0]
            .Split("\r\n")
            .Skip(1)
            .Select(line => line.Split(": ", 2))
            .ToDictionary(line => line[0].ToLowerInvariant(), line => line[1]);
        Assert.Equal("any", headers["x-amz-security-token"]);
        Assert.Equal("com.amazonaws.cognito.identity.model.AWSCognitoIdentityService.GetId", headers["x-amz-target"]);
        Assert.EndsWith("Signature=" + SignatureOf(headers, content), headers["authorization"]);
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

    /// <summary>
    /// Works out from what has arrived how the request has to be signed, as the cloud does it. A wrong key or one
    /// changed letter gives another signature.
    /// </summary>
    /// <param name="headers">By their names in small letters.</param>
    private static string SignatureOf(Dictionary<string, string> headers, string content)
    {
        // First the request in its plain form.
        var names = headers["authorization"].Split("SignedHeaders=")[1].Split(',')[0];
        var signedHeaders = string.Concat(names.Split(';').Select(name => $"{name}:{headers[name]}\n"));
        var request = $"POST\n/\n\n{signedHeaders}\n{names}\n{Hash(content)}";

        // Then the key, which holds for a day, a region and a service.
        var date = headers["x-amz-date"];
        string[] scope = [date[..8], "us-west-2", "cognito-identity", "aws4_request"];
        var key = scope.Aggregate(Bytes("AWS4S3RVER"), (secret, part) => HMACSHA256.HashData(secret, Bytes(part)));
        var toSign = $"AWS4-HMAC-SHA256\n{date}\n{string.Join('/', scope)}\n{Hash(request)}";
        return Convert.ToHexStringLower(HMACSHA256.HashData(key, Bytes(toSign)));

        static byte[] Bytes(string text) => Encoding.UTF8.GetBytes(text);

        static string Hash(string text) => Convert.ToHexStringLower(SHA256.HashData(Bytes(text)));
    }
}
