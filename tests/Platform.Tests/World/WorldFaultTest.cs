using Microsoft.Data.Sqlite;

namespace Pelloria.Platform.Tests;

/// <summary>Base of tests in which something happens to the world's file while people play.</summary>
public abstract class WorldFaultTest : IDisposable
{
    protected const string Table = "PL_UserProfile";

    /// <summary>The row that most tests write, with a number of coins by which its states are told apart.</summary>
    protected static readonly Row Me = new() { ["Unique_Id"] = "me" };

    protected string Folder { get; } = Directory.CreateTempSubdirectory("pelloria-faults-").FullName;

    /// <summary>What the world has to say to whoever runs it.</summary>
    protected List<string> Log { get; } = [];

    protected string FilePath => Path.Combine(Folder, "world.db");

    protected WorldOptions Options =>
        new()
        {
            File = FilePath,
            Content = Path.Combine(Sources.Root, "content", "online"),
            Log = Log.Add,
        };

    public void Dispose()
    {
        Directory.Delete(Folder, true);
        GC.SuppressFinalize(this);
    }

    /// <param name="path">The world's file, if it is not the usual one.</param>
    protected World Open(string? path = null) => new(Options with { File = path ?? FilePath });

    /// <summary>Opens the world's file in another program, as it seems to the world.</summary>
    protected SqliteConnection ConnectDirectly()
    {
        var connection = new SqliteConnection($"Data Source={FilePath};Pooling=False;Default Timeout=1");
        connection.Open();
        return connection;
    }

    protected static void Run(SqliteConnection connection, string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

    protected static async Task SaveCoins(World world, int coins) =>
        await world.Tables.Save(Table, new Row(Me) { ["Gold"] = coins });

    protected static async Task<int?> LoadCoins(World world) => (await world.Tables.Load(Table, Me))?.Number("Gold");
}
