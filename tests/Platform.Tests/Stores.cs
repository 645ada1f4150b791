using System.Reflection;
using Pelloria.Testing;
using Xunit;
using Xunit.Sdk;

namespace Pelloria.Platform.Tests;

/// <summary>
/// The stores that must all behave alike: memory, a file, the makers' server, and the cloud's packages where its
/// stand-ins run.
/// </summary>
public sealed class StoresAttribute : DataAttribute
{
    public override IEnumerable<object[]> GetData(MethodInfo testMethod) =>
        Emulators.AreRunning
            ?
            [
                ["memory"],
                ["file"],
                ["server"],
                ["cloud"],
            ]
            :
            [
                ["memory"],
                ["file"],
                ["server"],
            ];
}

/// <summary>A test that needs the stand-ins for the cloud; without them it says so.</summary>
public sealed class CloudFactAttribute : FactAttribute
{
    public CloudFactAttribute()
    {
        if (!Emulators.AreRunning)
            Skip = "No stand-ins for the cloud are running: tests/with-emulators dotnet test -c Release";
    }
}

/// <summary>One of the stores, empty.</summary>
internal sealed class Store : IDisposable
{
    private readonly string? folder;
    private readonly World? world;
    private readonly DynamoTables? cloud;
    private readonly DataServer? server;

    /// <param name="kind">One of those that <see cref="StoresAttribute"/> names.</param>
    /// <param name="pageSize">Most rows on a page; 0 for as many as usual.</param>
    internal Store(string kind, int pageSize = 0)
    {
        switch (kind)
        {
            case "memory":
                world = OpenWorld(file: null, pageSize);
                Tables = world.Tables;
                break;
            case "file":
                folder = Directory.CreateTempSubdirectory("pelloria-world-").FullName;
                world = OpenWorld(Path.Combine(folder, "world.db"), pageSize);
                Tables = world.Tables;
                break;
            case "server":
                // The server keeps its tables in a world.
                world = OpenWorld(file: null, pageSize);
                server = new DataServer(world.Tables);
                var connection = new DataApiConnection(server.Settings, folder: null);
                Tables = new CheckedTables(new DataApiTables(connection, () => pageSize));
                break;
            case "cloud":
                Emulators.AwaitTables();
                cloud = new DynamoTables(Emulators.Settings, Emulators.Keys, () => pageSize);
                Tables = new CheckedTables(cloud);
                break;
            default:
                throw new ArgumentException($"There is no store \"{kind}\"", nameof(kind));
        }
    }

    private static World OpenWorld(string? file, int pageSize) =>
        new(
            new WorldOptions
            {
                File = file,
                Content = Path.Combine(Path.GetTempPath(), "no-content"),
                PageSize = () => pageSize,
            }
        );

    internal ITables Tables { get; }

    /// <summary>Tests share the cloud's tables: each has keys of its own.</summary>
    internal string Key { get; } = Guid.NewGuid().ToString("N");

    public void Dispose()
    {
        server?.Dispose();
        world?.Dispose();
        cloud?.Dispose();
        if (folder is not null)
            Directory.Delete(folder, true);
    }
}
