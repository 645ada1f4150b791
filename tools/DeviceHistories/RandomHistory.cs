namespace Pelloria.Tools.DeviceHistories;

/// <summary>
/// Plays random sessions on several devices that share one cloud, and then checks that no progress is lost. Each
/// session runs the real game, with its files in a temporary folder.
/// </summary>
/// <param name="seed">The same seed gives the same history.</param>
public abstract class RandomHistory(int seed) : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("pelloria-history-").FullName;

    /// <summary>What has happened so far, line by line, for whoever looks for the cause of a fault.</summary>
    public List<string> Story { get; } = [];

    protected Random Chance { get; set; } = new(seed);

    /// <summary>The name of the device that is played on, and of its folder.</summary>
    protected string Device { get; set; } = "";

    /// <summary>The date and time at which the next session begins.</summary>
    protected DateTime NextStart { get; set; } = new(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>The folder of the cloud: a world on this machine stands in for it.</summary>
    protected string WorldFolder => PathOf("world");

    protected string WorldFile => Path.Combine(WorldFolder, "world.db");

    protected string DeviceFolder => PathOf(Device);

    protected string PathOf(string name) => Path.Combine(folder, name);

    /// <returns>A sentence for each fault that was found.</returns>
    public abstract IReadOnlyList<string> Play();

    protected abstract void CloseAllGames();

    public void Dispose()
    {
        CloseAllGames();
        Directory.Delete(folder, recursive: true);
        GC.SuppressFinalize(this);
    }
}
