using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>A random history on several devices in one world, played by the game itself in folders of its own.</summary>
public abstract class Devices(int seed) : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("pelloria-history-").FullName;
    private DateTime now = new(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);
    private Stage? stage;

    protected Random Chance { get; } = new(seed);

    /// <summary>What happened, for those who look for a fault.</summary>
    public List<string> Told { get; } = [];

    /// <summary>The one that is played on.</summary>
    protected string Device { get; private set; } = "";

    protected string WorldFolder => PathOf("world");

    protected string DeviceFolder => PathOf(Device);

    protected string PathOf(string name) => Path.Combine(folder, name);

    /// <returns>What is wrong at the end.</returns>
    public abstract IReadOnlyList<string> Play();

    protected void Open(string name)
    {
        Close();
        Device = name;
        Told.Add($"-- device {name}");
        stage = new Stage(StageOptions.Test with { Seed = Chance.Next(), DataFolder = DeviceFolder, Clock = new SteppedClock(now) });
        Online.Current.WorldFile = Path.Combine(WorldFolder, "world.db");
        new SceneObject("UserProfile").Add<UserProfile>();
        Frames(40);
        // A login that was cut off goes on with the start.
        if (FacebookManager.instance.isUserLoggedIn()) FacebookManager.instance.TakeAccount();
        Frames(30);
    }

    protected void Close()
    {
        if (stage is null) return;
        now = stage.DeviceClock.UtcNow.AddHours(1);
        stage.Dispose();
        stage = null;
    }

    /// <summary>Nobody plays for so long.</summary>
    protected void Rest(int days)
    {
        Close();
        now = now.AddDays(days);
        Told.Add($"-- {days} days later");
    }

    /// <summary>The program ends at once: what it has sent may arrive, but it hears no answer.</summary>
    protected void Kill()
    {
        Told.Add("is killed");
        PlayerFiles.Current.Flush();
        var kept = PathOf("killed");
        CopyFolder(DeviceFolder, kept);
        Close();
        Directory.Delete(DeviceFolder, true);
        Directory.Move(kept, DeviceFolder);
        Open(Device);
    }

    protected virtual void Frames(int count)
    {
        for (; count > 0; count--) stage!.Step();
    }

    protected static void CopyFolder(string from, string to)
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
