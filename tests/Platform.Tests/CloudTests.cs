/*
 * Checks table storage, file storage and player identity against two kinds of counterpart. The
 * tests marked CloudFact use the addresses in Emulators, while most others start a BareServer
 * whose Answer function plays the cloud, telling requests apart by the operation or id in their
 * text. The path and length tests need no server, only a folder. KeysAnswer, TimeOfSignature and
 * RefuseSignature build and read the cloud's side of the talk, so their formats must match what
 * the cloud's packages send and expect.
 */
using System.Globalization;
using Amazon.S3;
using Amazon.S3.Model;
using Pelloria.Testing;
using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>The cloud's own services, and what happens when they are out of reach.</summary>
public sealed class CloudTests
{
    private const string Profiles = "PL_UserProfile",
        Levels = "pllevels";

    /// <summary>How the cloud answers a scan: a page with one player, who has five coins.</summary>
    private const string Page = """{"Items":[{"Unique_Id":{"S":"a"},"Gold":{"N":"5"}}],"Count":1}""";

    /// <summary>An id of the pool that knows all players.</summary>
    private const string PlayerId = "us-west-2:11111111-2222-3333-4444-555555555555";

    /// <summary>How the pool answers those who ask for an id, and for keys to the tables.</summary>
    private const string IdAnswer = $$"""{"IdentityId":"{{PlayerId}}"}""";

    /// <summary>
    /// Serves both to read the time of a request and to write times into a refusal, for example
    /// 20260101T000000Z.
    /// </summary>
    private const string SignatureTime = "yyyyMMdd'T'HHmmss'Z'";

    [CloudFact]
    public async Task The_clouds_own_tables_answer()
    {
        using var store = new Store("cloud");
        var key = new Row { ["Unique_Id"] = store.Key };
        await store.Tables.Save(Profiles, new Row(key) { ["Gold"] = 7 });
        Assert.Equal(7, (await store.Tables.Load(Profiles, key))!.Number("Gold"));
    }

    [CloudFact]
    public async Task The_clouds_own_files_answer()
    {
        // The third file lies outside "Levels/", so the list at the end shows that the prefix is
        // respected.
        await MakeBucket("Levels/1.txt", "Levels/2.txt", "Other/3.txt");
        using var bucket = new BucketObjectStore(Emulators.Settings, Emulators.Keys);
        var objects = new CheckedObjectStore(bucket);
        Assert.Equal("Levels/2.txt"u8.ToArray(), await objects.Read(Levels, "Levels/2.txt"));
        // The bucket's name may carry a folder: "pllevels/Levels" with "2.txt" leads to the same
        // file as "pllevels" with "Levels/2.txt".
        Assert.Equal("Levels/2.txt"u8.ToArray(), await objects.Read($"{Levels}/Levels", "2.txt"));
        // A missing file is null, not a failure.
        Assert.Null(await objects.Read(Levels, "Levels/4.txt"));
        Assert.Equal(["Levels/1.txt", "Levels/2.txt"], await objects.List(Levels, "Levels/"));
    }

    /// <summary>
    /// The cases climb out of the folder, start at the root, use backslashes or a line break, leave
    /// the name empty, or name an unknown bucket. The outcome has to be Refused: a null would mean
    /// that the name was let through and merely no file was found.
    /// </summary>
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
        await Requests.AssertFails(Outcome.Refused, () =>
            new CheckedObjectStore(new FolderObjectStore(Path.GetTempPath())).Read(bucket, name)
        );

    /// <summary>Enciphered, as players keep them, longer names are too long for a disk.</summary>
    [Fact]
    public async Task Names_have_150_letters_at_most()
    {
        var objects = new CheckedObjectStore(new FolderObjectStore(Path.GetTempPath()));
        // With 150 letters the name passes the check and null says that there is no such file; one
        // letter more is refused.
        Assert.Null(await objects.Read(Levels, new string('a', 150)));
        await Requests.AssertFails(Outcome.Refused, () => objects.Read(Levels, new string('a', 151)));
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
        // Three answers break off: nothing at all, a bare status line, and a page that lacks its
        // last 20 characters although Content-Length announces them. The last case has status 400
        // but still counts as unreachable, because its type is ThrottlingException; the "x#"
        // before it is left out of the message.
        const string brokeOff = "The answer broke off";
        (string Answer, string Reason)[] faults =
        [
            ("", brokeOff),
            ("HTTP/1.1 200", brokeOff),
            (BareServer.Json(Page)[..^20], brokeOff),
            (BareServer.Json("{}", 503), "503"),
            (BareServer.Json("""{"__type":"x#ThrottlingException"}""", 400), "ThrottlingException"),
        ];
        foreach (var (answer, reason) in faults)
        {
            server.Answer = _ => answer;
            var failure = await Assert.ThrowsAsync<RequestFailedException>(() => tables.Scan(Profiles));
            Assert.Equal(Outcome.Unreachable, failure.Outcome);
            Assert.Equal($"{Profiles}: {reason}", failure.Message);
        }

        // The status is 400 as with throttling, so it is the type in the answer that makes this a
        // refusal.
        server.Answer = _ => BareServer.Json("""{"__type":"x#AccessDeniedException"}""", 400);
        await Requests.AssertFails(Outcome.Refused, () => tables.Scan(Profiles));

        // A gateway in front of the cloud refuses without the cloud's own codes.
        server.Answer = _ => BareServer.Json("", 403);
        // With no content there is no type to name, so the status becomes the reason.
        var refusal = await Assert.ThrowsAsync<RequestFailedException>(() => tables.Scan(Profiles));
        Assert.Equal($"{Profiles}: 403", refusal.Message);

        // The same tables object is used after all these failures, which shows that none of them
        // leaves it unusable.
        server.Answer = _ => BareServer.Json(Page);
        Assert.Equal(5, Assert.Single((await tables.Scan(Profiles)).Rows).Number("Gold"));

        // Nobody listens any more.
        server.Dispose();
        await Requests.AssertFails(Outcome.Unreachable, () => tables.Scan(Profiles));
    }

    /// <summary>After a new start the id comes from its file. That holds nothing else.</summary>
    [Fact]
    public async Task The_pool_gives_an_id_once_and_keys_that_stay_in_memory()
    {
        var folder = Directory.CreateTempSubdirectory("pelloria-pool-").FullName;
        var asked = new List<string>();
        using var server = new BareServer();
        // The line end after GetId ties the match to the end of a header. A request for keys is
        // known by the player's id in it; anything else is noted as "something else" and fails the
        // comparison of the calls below.
        server.Answer = request =>
        {
            if (request.Contains("AWSCognitoIdentityService.GetId\r\n") && request.Contains("the-pool"))
            {
                asked.Add("id");
                return BareServer.Json(IdAnswer);
            }

            asked.Add(request.Contains(PlayerId) ? "keys" : "something else");
            return BareServer.Json(KeysAnswer(DateTime.UtcNow.AddHours(1)));
        };
        var settings = new CloudSettings(Emulators.Region, "the-pool", server.Address);
        var identity = new PoolIdentity(settings, folder);
        Assert.Equal(PlayerId, await identity.Get());
        var keys = await identity.Keys.GetCredentialsAsync();
        Assert.Equal("KEY", keys.AccessKey);
        Assert.Equal("SECRET", keys.SecretKey);
        Assert.Equal("TOKEN", keys.Token);

        // A second identity with the same folder stands for the new start. The list of calls must
        // not grow, so its id can only have come from the file.
        Assert.Equal(PlayerId, await new PoolIdentity(settings, folder).Get());
        Assert.Equal(["id", "keys"], asked);
        // There is one file and its whole text is the id, so the keys were not written to the
        // folder.
        Assert.Equal(PlayerId, File.ReadAllText(Assert.Single(Directory.GetFiles(folder))));
        identity.Reset();
        Assert.Empty(Directory.GetFiles(folder));
        Directory.Delete(folder, true);
    }

    /// <summary>Another player takes over the device: requests are signed with their keys from then on.</summary>
    /// <param name="isLate">The last player's keys are still on their way then.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Each_player_signs_with_keys_of_their_own(bool isLate)
    {
        using var server = new BareServer();
        var identity = new PoolIdentity(new CloudSettings(Emulators.Region, "the-pool", server.Address), null);
        var players = 0;
        // Each request for an id makes a new player, so the number in an access key tells whose
        // keys they are.
        server.Answer = request =>
        {
            if (request.Contains("GetId\r\n"))
                return BareServer.Json(IdAnswer.Replace(PlayerId, $"player {++players}"));
            // Replace heeds case, so it changes the value "KEY" but not the names "AccessKeyId"
            // and "SecretKey".
            var keys = KeysAnswer(DateTime.UtcNow.AddHours(1)).Replace("KEY", $"key {players}");
            // Resets while the answer with the first player's keys is being made. Those keys then
            // arrive for a player who has already left, and must not be handed out.
            if (isLate && players == 1)
                identity.Reset();
            return BareServer.Json(keys);
        };
        // This one object is kept across the reset, as a client that signs with it would do; it
        // has to switch to the new player by itself.
        var keys = identity.Keys;
        if (!isLate)
        {
            Assert.Equal("key 1", (await keys.GetCredentialsAsync()).AccessKey);
            identity.Reset();
        }

        // If the keys are late, this is the first call: it has to drop "key 1" and ask again
        // within the same call.
        Assert.Equal("key 2", (await keys.GetCredentialsAsync()).AccessKey);
    }

    /// <summary>Players may see the message.</summary>
    [Fact]
    public async Task What_the_pool_says_itself_does_not_come_into_a_message()
    {
        using var server = new BareServer();
        // The refusal quotes the player's id, so a message that passed on the server's words would
        // contain it.
        server.Answer = _ => BareServer.Json($$"""{"message":"{{PlayerId}}"}""", 400);
        var identity = new PoolIdentity(new CloudSettings(Emulators.Region, "the-pool", server.Address), null);
        var fault = await Assert.ThrowsAsync<RequestFailedException>(identity.Get);
        Assert.Equal(Outcome.Refused, fault.Outcome);
        Assert.DoesNotContain(PlayerId, fault.Message);
    }

    /// <summary>The service refuses whatever was signed more than five minutes off its own time.</summary>
    /// <param name="hoursAhead">How far the machine's clock is ahead of the service's.</param>
    [Theory]
    [InlineData(-3)]
    [InlineData(1)]
    public async Task A_machine_whose_clock_is_hours_off_is_answered(int hoursAhead)
    {
        using var server = new BareServer();
        server.Answer = request =>
        {
            // This is the service's time. With 1 the machine is an hour ahead and its signatures
            // lie in the future; with -3 they are three hours old.
            var now = DateTime.UtcNow.AddHours(-hoursAhead);
            // The keys end by the service's clock. If the machine is an hour ahead, that end is
            // the machine's present moment, so keys judged by the uncorrected clock would seem to
            // have run out already.
            if (request.Contains("GetCredentialsForIdentity"))
                return BareServer.Json(KeysAnswer(now.AddHours(1)));
            if (request.Contains("GetId"))
                return BareServer.Json(IdAnswer);
            var signed = TimeOfSignature(request);
            // Duration drops the sign, so being early and being late are measured alike.
            return (signed - now).Duration() < TimeSpan.FromMinutes(5)
                ? BareServer.Json(Page)
                : RefuseSignature(signed, now);
        };
        // One server plays both the pool and the tables, which is why the answer looks for the
        // pool's operations first.
        var settings = new CloudSettings(Emulators.Region, "the-pool", server.Address, server.Address);
        using var cloud = new DynamoTables(settings, new PoolIdentity(settings, null).Keys, () => 0);
        // Later scans have to succeed as well as the first.
        for (var time = 0; time < 3; time++)
            Assert.Single((await cloud.Scan(Profiles)).Rows);
    }

    /// <summary>
    /// The end must be in UTC, as a DateTime of another kind would be taken for local time and
    /// shift the result. The ".5" makes the seconds a fraction, so reading them as a whole number
    /// would fail.
    /// </summary>
    private static string KeysAnswer(DateTime end) =>
        $$$"""
            {
              "Credentials": {
                "AccessKeyId": "KEY", "SecretKey": "SECRET", "SessionToken": "TOKEN",
                "Expiration": {{{new DateTimeOffset(end).ToUnixTimeSeconds()}}}.5
              }
            }
            """;

    /// <summary>Makes a bucket with files whose names are also what stands in them.</summary>
    private static async Task MakeBucket(params string[] files)
    {
        // ForcePathStyle puts the bucket's name into the path instead of the host name. The bucket
        // has to exist before files are put into it, and each file is sent plainly, without chunk
        // encoding.
        using var client = new AmazonS3Client(
            Emulators.Keys,
            new AmazonS3Config
            {
                ServiceURL = Emulators.Objects,
                ForcePathStyle = true,
                AuthenticationRegion = Emulators.Region,
            }
        );
        await client.PutBucketAsync(Levels);
        foreach (var name in files)
            await client.PutObjectAsync(
                new PutObjectRequest
                {
                    BucketName = Levels,
                    Key = name,
                    ContentBody = name,
                    UseChunkEncoding = false,
                }
            );
    }

    /// <summary>
    /// Expects a space after the header's colon, and throws if the header is missing. The Z is
    /// plain text in the format and tells the parser nothing, so AssumeUniversal declares the time
    /// as UTC and AdjustToUniversal keeps it from being turned into local time. Without them the
    /// difference from the service's time could be off by the machine's time zone.
    /// </summary>
    private static DateTime TimeOfSignature(string request)
    {
        var lines = request.Split("\r\n");
        var header = lines.First(line => line.StartsWith("X-Amz-Date:", StringComparison.OrdinalIgnoreCase));
        return DateTime.ParseExact(
            header.Split(' ')[1],
            SignatureTime,
            CultureInfo.InvariantCulture,
            DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal
        );
    }

    /// <summary>Answers in the service's own words, from which the cloud's packages learn its time.</summary>
    private static string RefuseSignature(DateTime signed, DateTime now)
    {
        // Picks the wording by direction. Signed at 09:00 when the service has 12:00, a request is
        // "expired" and earlier than 11:55; signed at 13:00, it is "not yet current" and later
        // than 12:05.
        var isLate = signed < now;
        var (signedText, nowText) = (Write(signed), Write(now));
        var message = isLate
            ? $"Signature expired: {signedText} is now earlier than {Write(now.AddMinutes(-5))} ({nowText} - 5 min.)"
            : $"Signature not yet current: {signedText} is now later than {Write(now.AddMinutes(5))} ({nowText} + 5 min.)";
        // BareServer.Json writes no Date header, so one with the service's time is slipped in
        // before "Connection:". Content-Length stays right, since it counts the content only.
        return BareServer
            .Json($$"""{"__type":"com.amazon.coral.service#InvalidSignatureException","message":"{{message}}"}""", 400)
            .Replace("Connection:", $"Date: {now:R}\r\nConnection:");

        static string Write(DateTime time) => time.ToString(SignatureTime, CultureInfo.InvariantCulture);
    }
}
