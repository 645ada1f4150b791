/*
 * Tells tests whether emulators of the cloud run and where, and makes the tables there. The
 * addresses come from environment variables, and the one for tables alone decides whether the
 * emulators count as running. AwaitTables needs that address, so callers ask AreRunning first, as
 * DataServer does. The first call goes through CloudTables.All, turns each table into a request
 * and sends it; later calls in the same process find the work done.
 */
using Amazon.DynamoDBv2;
using Amazon.DynamoDBv2.Model;
using Amazon.Runtime;
using Pelloria.Platform;

namespace Pelloria.Testing;

/// <summary>Stand-ins for the cloud, where <c>tests/with-emulators</c> has started them.</summary>
public static class Emulators
{
    public const string Region = "us-west-2";

    /// <summary>
    /// Lazy lets one thread run MakeTables while others that ask for the value wait. If it throws,
    /// the same exception comes again at each later call. The value itself means nothing.
    /// </summary>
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
        using var client = new AmazonDynamoDBClient(
            Keys,
            new AmazonDynamoDBConfig { ServiceURL = Tables, AuthenticationRegion = Region }
        );
        foreach (var table in CloudTables.All.Values)
            Make(client, RequestFor(table));
        return true;
    }

    /// <summary>
    /// Only attributes that are part of a key are declared; DynamoDB takes other attributes without
    /// a declaration.
    /// </summary>
    private static CreateTableRequest RequestFor(CloudTable table)
    {
        // An attribute may be a key of the table and of an index as well. DistinctBy below leaves
        // one definition for each name, as the service demands.
        var keys = table.Indexes.SelectMany(index => Parts(index.Key, index.Range)).Concat(table.Keys);
        var indexes = table.Indexes.Select(index => new GlobalSecondaryIndex
        {
            IndexName = index.Name,
            KeySchema = Schema(index.Key, index.Range),
            Projection = new Projection { ProjectionType = ProjectionType.ALL },
            ProvisionedThroughput = new ProvisionedThroughput(100, 100),
        });
        return new CreateTableRequest
        {
            TableName = table.Name,
            KeySchema = Schema(table.Key, table.Range),
            AttributeDefinitions =
            [
                .. keys.DistinctBy(part => part.Name)
                    .Select(part => new AttributeDefinition(
                        part.Name,
                        part.IsNumber ? ScalarAttributeType.N : ScalarAttributeType.S
                    )),
            ],
            // The service refuses an empty list.
            GlobalSecondaryIndexes = table.Indexes.Count == 0 ? null : [.. indexes],
            ProvisionedThroughput = new ProvisionedThroughput(100, 100),
        };
    }

    /// <summary>
    /// May be called for a table that exists already, which is then left as it is. Other failures
    /// reach the caller of AwaitTables.
    /// </summary>
    private static void Make(AmazonDynamoDBClient client, CreateTableRequest table)
    {
        try
        {
            client.CreateTableAsync(table).GetAwaiter().GetResult();
        }
        catch (ResourceInUseException)
        {
            // The tests of the game have been here before those of the platform, or the other way round.
        }
    }

    private static IEnumerable<KeyPart> Parts(KeyPart key, KeyPart? range) => range is null ? [key] : [key, range];

    /// <summary>
    /// The position decides the role: the first part becomes the hash key, a second one the range
    /// key. Without a range the list has one element.
    /// </summary>
    private static List<KeySchemaElement> Schema(KeyPart key, KeyPart? range) =>
        [
            .. Parts(key, range)
                .Select((part, number) => new KeySchemaElement(part.Name, number == 0 ? KeyType.HASH : KeyType.RANGE)),
        ];
}
