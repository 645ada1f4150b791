using System.Reflection;
using Amazon.DynamoDBv2;
using Amazon.DynamoDBv2.Model;
using Amazon.Runtime;
using Xunit;
using Xunit.Sdk;

namespace Pelloria.Platform.Tests;

/// <summary>The stores that must all behave alike: memory, a file, the makers' server, and the cloud's packages where its stand-ins run.</summary>
public sealed class StoresAttribute : DataAttribute
{
    public override IEnumerable<object[]> GetData(MethodInfo testMethod) =>
        Emulators.AreRunning ? [["memory"], ["file"], ["server"], ["cloud"]] : [["memory"], ["file"], ["server"]];
}

/// <summary>A test that needs the stand-ins for the cloud; without them it says so.</summary>
public sealed class CloudFactAttribute : FactAttribute
{
    public CloudFactAttribute()
    {
        if (!Emulators.AreRunning) Skip = "No stand-ins for the cloud are running: tests/with-emulators dotnet test -c Release";
    }
}

public static class Emulators
{
    public const string Region = "us-west-2";

    private static readonly Lazy<bool> TablesMade = new(MakeTables);

    public static string Tables => Environment.GetEnvironmentVariable("PELLORIA_TABLES") ?? "";

    public static string Objects => Environment.GetEnvironmentVariable("PELLORIA_OBJECTS") ?? "";

    public static bool AreRunning => Tables.Length > 0;

    /// <summary>What the stand-ins take for keys.</summary>
    public static AWSCredentials Keys => new SessionAWSCredentials("S3RVER", "S3RVER", "any");

    public static CloudSettings Settings => new(Region, "", "", Tables, Objects);

    /// <summary>Tests run side by side: nobody goes on before all tables stand.</summary>
    public static void AwaitTables() => _ = TablesMade.Value;

    /// <summary>From the same list as the world's own tables.</summary>
    private static bool MakeTables()
    {
        using var client = new AmazonDynamoDBClient(Keys, new AmazonDynamoDBConfig { ServiceURL = Tables, AuthenticationRegion = Region });
        foreach (var table in CloudTables.All.Values)
            client.CreateTableAsync(new CreateTableRequest
            {
                TableName = table.Name,
                KeySchema = Schema(table.Key, table.Range),
                AttributeDefinitions = [.. table.Indexes.SelectMany(index => Parts(index.Key, index.Range)).Concat(table.Keys).DistinctBy(part => part.Name)
                    .Select(part => new AttributeDefinition(part.Name, part.IsNumber ? ScalarAttributeType.N : ScalarAttributeType.S))],
                GlobalSecondaryIndexes = table.Indexes.Count == 0 ? null : [.. table.Indexes.Select(index => new GlobalSecondaryIndex
                {
                    IndexName = index.Name,
                    KeySchema = Schema(index.Key, index.Range),
                    Projection = new Projection { ProjectionType = ProjectionType.ALL },
                    ProvisionedThroughput = new ProvisionedThroughput(100, 100),
                })],
                ProvisionedThroughput = new ProvisionedThroughput(100, 100),
            }).GetAwaiter().GetResult();
        return true;
    }

    private static IEnumerable<KeyPart> Parts(KeyPart key, KeyPart? range) => range is null ? [key] : [key, range];

    private static List<KeySchemaElement> Schema(KeyPart key, KeyPart? range) =>
        [.. Parts(key, range).Select((part, number) => new KeySchemaElement(part.Name, number == 0 ? KeyType.HASH : KeyType.RANGE))];
}

/// <summary>One of the stores, empty.</summary>
internal sealed class Store : IDisposable
{
    private readonly string? folder;
    private readonly World? world;
    private readonly DynamoTables? cloud;
    private readonly DataServer? server;

    internal Store(string kind, int page = 0)
    {
        if (kind == "cloud")
        {
            Emulators.AwaitTables();
            cloud = new DynamoTables(Emulators.Settings, Emulators.Keys, () => page);
            Tables = new CheckedTables(cloud);
            return;
        }

        folder = kind == "file" ? Directory.CreateTempSubdirectory("pelloria-world-").FullName : null;
        world = new World(new WorldOptions { File = folder is null ? null : Path.Combine(folder, "world.db"), Content = Path.Combine(Path.GetTempPath(), "no-content"), PageSize = () => page });
        Tables = world.Tables;
        if (kind != "server") return;
        server = new DataServer(world.Tables);
        Tables = new CheckedTables(new AwsPhp(server.Settings, null, () => page));
    }

    internal ITables Tables { get; }

    /// <summary>Tests share the cloud's tables: each has keys of its own.</summary>
    internal string Key { get; } = Guid.NewGuid().ToString("N");

    public void Dispose()
    {
        server?.Dispose();
        world?.Dispose();
        cloud?.Dispose();
        if (folder is not null) Directory.Delete(folder, true);
    }
}
