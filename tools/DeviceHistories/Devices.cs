namespace Pelloria.Tools.DeviceHistories;

/// <summary>
/// A random history on several devices in one world, played by the game itself in folders of its own.
/// </summary>
public abstract class Devices(int seed) : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("pelloria-history-").FullName;

    protected Random Chance { get; set; } = new(seed);

    /// <summary>What happened, for those who look for a fault.</summary>
    public List<string> Told { get; } = [];

    /// <summary>The one that is played on.</summary>
    protected string Device { get; set; } = "";

    protected DateTime Now { get; set; } = new(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);

    protected string WorldFolder => PathOf("world");

    protected string WorldFile => Path.Combine(WorldFolder, "world.db");

    protected string DeviceFolder => PathOf(Device);

    protected string PathOf(string name) => Path.Combine(folder, name);

    /// <returns>What is wrong at the end.</returns>
    public abstract IReadOnlyList<string> Play();

    /// <summary>No game runs any more.</summary>
    protected abstract void Close();

    internal static void CopyFolder(string from, string to)
    {
        foreach (var file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            var target = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            try
            {
                File.Copy(file, target, true);
            }
            catch (FileNotFoundException)
            {
                // It has been renamed since it was listed.
            }
        }
    }

    public void Dispose()
    {
        Close();
        Directory.Delete(folder, true);
        GC.SuppressFinalize(this);
    }
}
