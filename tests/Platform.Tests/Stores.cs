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
    /// <param name="page">Most rows on a page; 0 for as many as usual.</param>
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
        world = new World(
            new WorldOptions
            {
                File = folder is null ? null : Path.Combine(folder, "world.db"),
                Content = Path.Combine(Path.GetTempPath(), "no-content"),
                PageSize = () => page,
            }
        );
        Tables = world.Tables;
        if (kind != "server")
            return;
        server = new DataServer(world.Tables);
        Tables = new CheckedTables(new DataApiTables(new DataApiConnection(server.Settings, folder: null), () => page));
    }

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
