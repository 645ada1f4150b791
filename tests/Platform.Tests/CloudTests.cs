using System.Globalization;
using Amazon.S3;
using Amazon.S3.Model;
using Pelloria.Testing;
using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>The cloud's own services, and what happens when they are out of reach.</summary>
public sealed class CloudTests
{
    private const string Page = """{"Items":[{"Unique_Id":{"S":"a"},"Gold":{"N":"5"}}],"Count":1}""";

    [CloudFact]
    public async Task The_clouds_own_tables_and_files_answer()
    {
        using (var store = new Store("cloud"))
        {
            await store.Tables.Save("PL_UserProfile", new Row { ["Unique_Id"] = store.Key, ["Gold"] = 7 });
            Assert.Equal(
                7,
                (await store.Tables.Load("PL_UserProfile", new Row { ["Unique_Id"] = store.Key }))!.Number("Gold")
            );
        }

        using (
            var client = new AmazonS3Client(
                Emulators.Keys,
                new AmazonS3Config
                {
                    ServiceURL = Emulators.Objects,
                    ForcePathStyle = true,
                    AuthenticationRegion = Emulators.Region,
                }
            )
        )
        {
            await client.PutBucketAsync("pllevels");
            foreach (var name in new[] { "Levels/1.txt", "Levels/2.txt", "Other/3.txt" })
                await client.PutObjectAsync(
                    new PutObjectRequest
                    {
                        BucketName = "pllevels",
                        Key = name,
                        ContentBody = name,
                        UseChunkEncoding = false,
                    }
                );
        }

        using var bucket = new BucketObjectStore(Emulators.Settings, Emulators.Keys);
        var objects = new CheckedObjectStore(bucket);
        Assert.Equal("Levels/2.txt"u8.ToArray(), await objects.Read("pllevels", "Levels/2.txt"));
        Assert.Equal("Levels/2.txt"u8.ToArray(), await objects.Read("pllevels/Levels", "2.txt"));
        Assert.Null(await objects.Read("pllevels", "Levels/4.txt"));
        Assert.Equal(["Levels/1.txt", "Levels/2.txt"], await objects.List("pllevels", "Levels/"));
    }

    [Theory]
    [InlineData("pllevels", "../secret")]
    [InlineData("pllevels", "a/../../secret")]
    [InlineData("pllevels/..", "secret")]
    [InlineData("pllevels", "/etc/passwd")]
    [InlineData("pllevels", "a\\..\\secret")]
    [InlineData("pllevels", "a\nb")]
    [InlineData("pllevels", "")]
    [InlineData("elsewhere", "a")]
    [InlineData("..", "a")]
    public async Task Names_that_lead_elsewhere_are_refused(string bucket, string name) =>
        await Requests.Fail(Outcome.Refused, () =>
            new CheckedObjectStore(new FolderObjectStore(Path.GetTempPath())).Read(bucket, name)
        );

    /// <summary>Enciphered, as players keep them, longer names are too long for a disk.</summary>
    [Fact]
    public async Task Names_have_150_letters_at_most()
    {
        var objects = new CheckedObjectStore(new FolderObjectStore(Path.GetTempPath()));
        Assert.Null(await objects.Read("pllevels", new string('a', 150)));
        await Requests.Fail(Outcome.Refused, () => objects.Read("pllevels", new string('a', 151)));
    }

    [Fact]
    public async Task A_service_that_fails_in_any_way_is_unreachable_and_then_works_again()
    {
        using var server = new BareServer();
        using var cloud = new DynamoTables(
            new CloudSettings(Emulators.Region, "", TablesAddress: server.Address),
            Emulators.Keys,
            () => 0
        );
        var tables = new CheckedTables(cloud);
        const string brokeOff = "The answer broke off";
        foreach (
            var (fault, why) in new[]
            {
                ("", brokeOff),
                ("HTTP/1.1 200", brokeOff),
                (BareServer.Json(Page)[..^20], brokeOff),
                (BareServer.Json("{}", 503), "503"),
                (BareServer.Json("""{"__type":"x#ThrottlingException"}""", 400), "ThrottlingException"),
            }
        )
        {
            server.Answer = _ => fault;
            var end = await Assert.ThrowsAsync<NotDoneException>(() => tables.Scan("PL_UserProfile"));
            Assert.Equal(Outcome.Unreachable, end.Outcome);
            Assert.Equal($"PL_UserProfile: {why}", end.Message);
        }

        server.Answer = _ => BareServer.Json("""{"__type":"x#AccessDeniedException"}""", 400);
        await Requests.Fail(Outcome.Refused, () => tables.Scan("PL_UserProfile"));
        // A gateway in front of the cloud refuses without the cloud's own codes.
        server.Answer = _ => BareServer.Json("", 403);
        Assert.Equal(
            "PL_UserProfile: 403",
            (await Assert.ThrowsAsync<NotDoneException>(() => tables.Scan("PL_UserProfile"))).Message
        );
        server.Answer = _ => BareServer.Json(Page);
        Assert.Equal(5, Assert.Single((await tables.Scan("PL_UserProfile")).Rows).Number("Gold"));
        server.Dispose();
        await Requests.Fail(Outcome.Unreachable, () => tables.Scan("PL_UserProfile"));
    }

    [Fact]
    public async Task The_pool_gives_an_id_once_and_keys_that_stay_in_memory()
    {
        const string id = "us-west-2:11111111-2222-3333-4444-555555555555";
        var folder = Directory.CreateTempSubdirectory("pelloria-pool-").FullName;
        var asked = new List<string>();
        var end = DateTimeOffset.UtcNow.AddHours(1).ToUnixTimeSeconds();
        using var server = new BareServer();
        server.Answer = request =>
        {
            asked.Add(
                request.Contains("AWSCognitoIdentityService.GetId\r\n") && request.Contains("the-pool") ? "id"
                : request.Contains(id) ? "keys"
                : "?"
            );
            return BareServer.Json(
                asked[^1] == "id"
                    ? $$"""{"IdentityId":"{{id}}"}"""
                    : $$"""{ "Credentials": { "AccessKeyId": "KEY", "SecretKey": "SECRET", "SessionToken": "TOKEN", "Expiration": {{end}}.5 } }"""
            );
        };
        var settings = new CloudSettings(Emulators.Region, "the-pool", server.Address);
        var identity = new PoolIdentity(settings, folder);
        Assert.Equal(id, await identity.Get());
        var keys = await identity.Keys().GetCredentialsAsync();
        Assert.Equal("KEY", keys.AccessKey);
        Assert.Equal("SECRET", keys.SecretKey);
        Assert.Equal("TOKEN", keys.Token);
        Assert.Equal(id, await new PoolIdentity(settings, folder).Get());
        Assert.Equal(["id", "keys"], asked);
        Assert.Equal(id, File.ReadAllText(Assert.Single(Directory.GetFiles(folder))));
        identity.Forget();
        Assert.Empty(Directory.GetFiles(folder));
        server.Answer = _ => BareServer.Json($$"""{"message":"{{id}}"}""", 400);
        var fault = await Assert.ThrowsAsync<NotDoneException>(identity.Get);
        Assert.Equal(Outcome.Refused, fault.Outcome);
        Assert.DoesNotContain(id, fault.Message);
        Directory.Delete(folder, true);
    }

    /// <summary>The service refuses whatever was signed more than five minutes off its own time.</summary>
    [Theory]
    [InlineData(-3)]
    [InlineData(1)]
    public async Task A_machine_whose_clock_is_hours_off_is_answered(int hoursAhead)
    {
        using var server = new BareServer();
        server.Answer = request =>
        {
            var now = DateTime.UtcNow.AddHours(-hoursAhead);
            if (request.Contains("GetCredentialsForIdentity"))
                return BareServer.Json(
                    $$"""{ "Credentials": { "AccessKeyId": "KEY", "SecretKey": "SECRET", "SessionToken": "TOKEN", "Expiration": {{new DateTimeOffset(now.AddHours(1)).ToUnixTimeSeconds()}} } }"""
                );
            if (request.Contains("GetId"))
                return BareServer.Json("""{"IdentityId":"us-west-2:11111111-2222-3333-4444-555555555555"}""");
            var signed = request
                .Split("\r\n")
                .First(line => line.StartsWith("X-Amz-Date:", StringComparison.OrdinalIgnoreCase))
                .Split(' ')[1];
            var off =
                DateTime.ParseExact(
                    signed,
                    "yyyyMMdd'T'HHmmss'Z'",
                    CultureInfo.InvariantCulture,
                    DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal
                ) - now;
            if (off.Duration() < TimeSpan.FromMinutes(5))
                return BareServer.Json(Page);
            return BareServer
                .Json(
                    $$"""{"__type":"com.amazon.coral.service#InvalidSignatureException","message":"Signature {{(off < TimeSpan.Zero ? "expired" : "not yet current")}}: {{signed}} is now {{(off < TimeSpan.Zero ? "earlier" : "later")}} than {{now.AddMinutes(off < TimeSpan.Zero ? -5 : 5):yyyyMMdd'T'HHmmss'Z'}} ({{now:yyyyMMdd'T'HHmmss'Z'}} {{(off < TimeSpan.Zero ? '-' : '+')}} 5 min.)"}""",
                    400
                )
                .Replace("Connection:", $"Date: {now:R}\r\nConnection:");
        };
        var settings = new CloudSettings(Emulators.Region, "the-pool", server.Address, server.Address);
        using var cloud = new DynamoTables(settings, new PoolIdentity(settings, null).Keys(), () => 0);
        for (var time = 0; time < 3; time++)
            Assert.Single((await cloud.Scan("PL_UserProfile")).Rows);
    }
}
