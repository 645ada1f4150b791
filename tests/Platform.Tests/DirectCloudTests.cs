/*
 * Checks DirectCloud from the outside: what it stores can be read back, and what it sends has the
 * form and the signature that the cloud's services expect. The tests pass the settings of a
 * DataServer, from which DirectCloud gets its keys, and the address of the service to talk to.
 * That is a running emulator in the first test, and in the others a BareServer whose answer
 * function sees the raw request. The test runner makes a new object of this class for each test,
 * so store and server are not shared between tests.
 */
using System.Security.Cryptography;
using System.Text;
using Pelloria.Testing;
using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>
/// The straight way to the cloud's tables, files and ids. The makers' own server only gives the keys for it.
/// </summary>
public sealed class DirectCloudTests : IDisposable
{
    private const string Table = "PL_UserProfile";

    /// <summary>The script of the makers' server that gives keys, as it notes its call.</summary>
    private const string KeysScript = "api_token.php";

    private readonly Store store = new("memory");

    /// <summary>The makers' server.</summary>
    private readonly DataServer server;

    /// <summary>
    /// A field's initializer cannot use another field of the object, so the server is made here,
    /// once the store exists.
    /// </summary>
    public DirectCloudTests() => server = new DataServer(store.Tables);

    public void Dispose()
    {
        // The server goes first, since it may still answer from the store's tables.
        server.Dispose();
        store.Dispose();
    }

    [CloudFact]
    public async Task The_servers_keys_open_the_clouds_tables_and_files()
    {
        using (var cloud = new DirectCloud(server.Settings, DirectCloudEnvironment.Live, Emulators.Tables))
        {
            var tables = cloud.Tables(() => 0);
            var key = new Row { ["Unique_Id"] = store.Key };
            await tables.Save(Table, new Row(key) { ["Gold"] = 7 });
            Assert.Equal(7, (await tables.Load(Table, key))!.Number("Gold"));
        }

        const string bucket = "spotadlive";
        using var files = new DirectCloud(server.Settings, DirectCloudEnvironment.Live, Emulators.Objects);
        // The bucket has to exist before anything is written to it, so a plain client makes it
        // first. With the path style the bucket's name stands in the path, and the emulator's host
        // name can stay as it is.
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
        // Slashes and a space in the name and a letter beyond ASCII in the text show whether both
        // survive escaping, signing and encoding.
        await files.Write(bucket, "x/y/k 1.csv", "sweets ü");
        Assert.Equal("sweets ü"u8.ToArray(), await files.Read(bucket, "x/y/k 1.csv"));
        Assert.Null(await files.Read(bucket, "k"));
        Assert.Equal(["x/y/k 1.csv"], await files.List(bucket, "x/"));
        using var web = new HttpClient();
        // This web client knows no keys, so the link itself has to carry the permission to read.
        Assert.Equal("sweets ü", await web.GetStringAsync(await files.MakeLink(bucket, "x/y/k 1.csv")));
        // DataServer notes the script followed by the request's "env". The bare script name
        // therefore also shows that the request for keys names no environment.
        Assert.Equal(KeysScript, server.Calls[^1]);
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
            // Only the request line is searched, so the token has to come back in the query.
            // Without it the first page would be given again, and "b" would never be found.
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
        using var files = new BareServer { Answer = request => BareServer.Json(sent = request) };
        using var cloud = new DirectCloud(server.Settings, DirectCloudEnvironment.Live, files.Address);
        await cloud.Write("spotadlive", "list.csv", "sweets", true);
        Assert.Contains("aws-chunked", sent);
        // Splitting gives one piece more than there are occurrences: a text that was sent once
        // gives two pieces, and 2 - 1 = 1.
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
        // The first line is the request line and no header. Splitting into two parts at most keeps
        // a value whole that has a colon and a space in it. Names become small because
        // SignedHeaders lists them so; a header sent twice would make ToDictionary throw.
        var headers = sent.Split("\r\n\r\n")[0]
            .Split("\r\n")
            .Skip(1)
            .Select(line => line.Split(": ", 2))
            .ToDictionary(line => line[0].ToLowerInvariant(), line => line[1]);
        // The session token that DataServer gives along with the keys.
        Assert.Equal("any", headers["x-amz-security-token"]);
        Assert.Equal("com.amazonaws.cognito.identity.model.AWSCognitoIdentityService.GetId", headers["x-amz-target"]);
        Assert.EndsWith("Signature=" + SignatureOf(headers, content), headers["authorization"]);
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
        // The order is that of SignedHeaders: "host;x-amz-date" gives a line for host, then one
        // for x-amz-date. Each ends with a line break, and the one that follows in the request
        // makes the empty line before the names.
        var signedHeaders = string.Concat(names.Split(';').Select(name => $"{name}:{headers[name]}\n"));
        var request = $"POST\n/\n\n{signedHeaders}\n{names}\n{Hash(content)}";

        // Then the key, which holds for a day, a region and a service.
        var date = headers["x-amz-date"];
        // The first eight characters of the time are the day.
        string[] scope = [date[..8], "us-west-2", "cognito-identity", "aws4_request"];
        // Each step's result is the key for the next one: the secret key with AWS4 before it signs
        // the day, that result signs the region, then come the service and the closing word.
        // Another order gives another key.
        var key = scope.Aggregate(Bytes("AWS4S3RVER"), (secret, part) => HMACSHA256.HashData(secret, Bytes(part)));
        var toSign = $"AWS4-HMAC-SHA256\n{date}\n{string.Join('/', scope)}\n{Hash(request)}";
        return Convert.ToHexStringLower(HMACSHA256.HashData(key, Bytes(toSign)));

        static byte[] Bytes(string text) => Encoding.UTF8.GetBytes(text);

        static string Hash(string text) => Convert.ToHexStringLower(SHA256.HashData(Bytes(text)));
    }
}
