using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Pelloria.Testing;
using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>The way to the tables by the makers' own server.</summary>
public sealed class DataApiTests : IDisposable
{
    private const string Table = "PL_UserProfile";

    private readonly string folder = Directory.CreateTempSubdirectory("pelloria-api-").FullName;
    private readonly Store store = new("memory");
    private readonly DataServer server;

    public DataApiTests() => server = new DataServer(store.Tables);

    private Row Key => new() { ["Unique_Id"] = store.Key };

    private DataApiTables Client(string? address = null) =>
        new(address is null ? server.Settings : new DataApiSettings(address, ""), folder, () => 0);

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
            id = await first.Get();
            await Task.WhenAll(first.Load(Table, Key), first.Load(Table, Key));
        }

        using var second = Client();
        Assert.Null(await second.Load(Table, Key));
        Assert.Equal(id, await second.Get());
        Assert.Equal(
            ["api_c.php", "api2.php?game=PL3 live", "api2.php?game=PL3 live", "api_g.php", "api2.php?game=PL3 live"],
            server.Calls
        );
        await second.Delete(Table, Key);
        Assert.Equal("api5.php?game=PL3 local", server.Calls[^1]);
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
    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, false)]
    public async Task All_rows_of_a_player_come_in_pages(bool endsPages, bool tellsNext)
    {
        const int levels = 600;
        using var bare = new BareServer();
        bare.Answer = request =>
        {
            if (request.Contains("api_c.php"))
                return BareServer.Json(
                    """{"response":{"result":{"token":"t","identity":"api:11111111-2222-3333-4444-555555555555"}}}"""
                );
            if (!request.Contains("api2.php"))
                return BareServer.Json("1234");
            var data = JsonNode.Parse(request[(request.IndexOf("\r\n\r\n", StringComparison.Ordinal) + 4)..])!["data"]!;
            var first = data["ExclusiveStartKey"]?["LevelNo"]?["N"]?.GetValue<string>() is { } last
                ? int.Parse(last) - 1
                : levels;
            var count = Math.Min(endsPages && data["Limit"] is { } limit ? limit.GetValue<int>() : levels, first);
            var rows = Enumerable
                .Range(first - count + 1, count)
                .Reverse()
                .Select(level => $$"""{"Unique_Id":{"S":"me"},"LevelNo":{"N":"{{level}}"} }""")
                .ToArray();
            var next = tellsNext && first > count ? $$""","LastEvaluatedKey":{{rows[^1]}}""" : "";
            return BareServer.Json($$"""{"response":{"result":[{{string.Join(',', rows)}}]{{next}} } }""");
        };
        using var client = Client(bare.Address);
        List<int> found = [];
        Row? from = null;
        do
        {
            var page = await client.Query("PL_LevelData", null, new Row { ["Unique_Id"] = "me" }, from);
            found.AddRange(page.Rows.Select(row => row.Number("LevelNo")));
            from = page.Next;
        } while (from is not null);
        Assert.Equal(Enumerable.Range(1, levels).Reverse(), found);
    }

    [Fact]
    public async Task An_old_token_is_renewed_once_and_other_refusals_are_told()
    {
        using var client = Client();
        var differ = 0;
        client.LevelsDiffer += () => differ++;
        server.Faults.Enqueue("""{"error":{"status":"302"}}""");
        await client.Scan(Table);
        foreach (var _ in Enumerable.Range(0, 2))
            server.Faults.Enqueue("""{"error":{"status":"302"}}""");
        await Ends(Outcome.Refused, () => client.Scan(Table));
        server.Faults.Enqueue("""{"error":{"status":303}}""");
        await Ends(Outcome.Refused, () => client.Scan(Table));
        Assert.Equal(1, differ);
        server.Faults.Enqueue("<html>");
        await Ends(Outcome.Unreachable, () => client.Scan(Table));
        server.Faults.Enqueue("""{"response":{"result":"False"}}""");
        await Ends(Outcome.Refused, () => client.Save(Table, Key));
        await client.Scan(Table);
    }

    [Theory]
    [InlineData("http://example.org")]
    [InlineData("not a host")]
    public async Task Nothing_is_sent_over_an_open_line(string address)
    {
        using var client = Client(address);
        await Ends(Outcome.Refused, () => client.Scan(Table));
    }

    [CloudFact]
    public async Task The_servers_keys_open_the_clouds_tables_and_files()
    {
        using (var cloud = new RestCloud(server.Settings, RestEnvironment.Live, Emulators.Tables))
        {
            var tables = cloud.Tables(() => 0);
            await tables.Save(Table, new Row(Key) { ["Gold"] = 7 });
            Assert.Equal(7, (await tables.Load(Table, Key))!.Number("Gold"));
        }

        using var files = new RestCloud(server.Settings, RestEnvironment.Live, Emulators.Objects);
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
            await client.PutBucketAsync("spotadlive");
        await files.PutS3Object("spotadlive", "x/y/k 1.csv", "sweets ü");
        Assert.Equal("sweets ü"u8.ToArray(), await files.GetS3Object("spotadlive/x/y", "k 1.csv", "us"));
        Assert.Null(await files.GetS3Object("spotadlive", "k", ""));
        Assert.Equal(["x/y/k 1.csv"], await files.List("spotadlive", "x/"));
        using var web = new HttpClient();
        Assert.Equal("sweets ü", await web.GetStringAsync(await files.PresignedUrl("spotadlive", "x/y/k 1.csv")));
        Assert.Equal("api_token.php", server.Calls[^1]);
    }

    /// <summary>The service gives a thousand at once.</summary>
    [Fact]
    public async Task All_names_of_a_bucket_are_read_page_by_page()
    {
        using var files = new BareServer
        {
            Answer = request =>
                BareServer.Json(
                    request.Split("\r\n")[0].Contains("continuation-token=more", StringComparison.Ordinal)
                        ? "<ListBucketResult><IsTruncated>false</IsTruncated><Contents><Key>b</Key></Contents></ListBucketResult>"
                        : "<ListBucketResult><IsTruncated>true</IsTruncated><NextContinuationToken>more</NextContinuationToken><Contents><Key>a</Key></Contents></ListBucketResult>"
                ),
        };
        using var cloud = new RestCloud(server.Settings, RestEnvironment.Live, files.Address);
        Assert.Equal(["a", "b"], await cloud.List("pllevels", ""));
    }

    [Fact]
    public async Task A_long_text_travels_in_pieces_and_once()
    {
        var sent = "";
        using var store = new BareServer { Answer = request => BareServer.Json(sent = request) };
        using var cloud = new RestCloud(server.Settings, RestEnvironment.Live, store.Address);
        await cloud.PutS3Object("spotadlive", "list.csv", "sweets", true);
        Assert.Contains("aws-chunked", sent);
        Assert.Equal(2, sent.Split("sweets").Length);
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
        using var cloud = new RestCloud(server.Settings, RestEnvironment.Live, pool.Address);
        Assert.Equal("us-west-2:1", await cloud.GetCognito("us-west-2:pool"));
        var (head, content) = (sent.Split("\r\n\r\n")[0].Split("\r\n"), sent.Split("\r\n\r\n")[1]);
        Assert.Equal("""{"IdentityPoolId":"us-west-2:pool"}""", content);
        var headers = head[1..]
            .Select(line => line.Split(": ", 2))
            .ToDictionary(line => line[0].ToLowerInvariant(), line => line[1]);
        Assert.Equal("any", headers["x-amz-security-token"]);
        Assert.Equal("com.amazonaws.cognito.identity.model.AWSCognitoIdentityService.GetId", headers["x-amz-target"]);

        // Worked out from what has arrived, as the cloud does it.
        var day = headers["x-amz-date"][..8];
        var names = headers["authorization"].Split("SignedHeaders=")[1].Split(',')[0];
        var request =
            $"POST\n/\n\n{string.Concat(names.Split(';').Select(name => $"{name}:{headers[name]}\n"))}\n{names}\n{Hex(SHA256.HashData(Bytes(content)))}";
        var key = new[] { day, "us-west-2", "cognito-identity", "aws4_request" }.Aggregate(
            Bytes("AWS4S3RVER"),
            (secret, part) => HMACSHA256.HashData(secret, Bytes(part))
        );
        var signature = HMACSHA256.HashData(
            key,
            Bytes(
                $"AWS4-HMAC-SHA256\n{headers["x-amz-date"]}\n{day}/us-west-2/cognito-identity/aws4_request\n{Hex(SHA256.HashData(Bytes(request)))}"
            )
        );
        Assert.EndsWith("Signature=" + Hex(signature), headers["authorization"]);

        static byte[] Bytes(string text) => Encoding.UTF8.GetBytes(text);
        static string Hex(byte[] bytes) => Convert.ToHexStringLower(bytes);
    }

    private static async Task Ends(Outcome expected, Func<Task> request) =>
        Assert.Equal(expected, (await Assert.ThrowsAsync<NotDoneException>(request)).Outcome);
}
