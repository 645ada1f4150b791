using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Which services stand behind the door: the world on this machine, unless build values name a real cloud.</summary>
public sealed partial class Online
{
    private readonly List<IDisposable> owned = [];

    /// <summary>The file of the world; without one it lives in memory. To be set before the first request.</summary>
    public string? WorldFile { get; set; }

    /// <summary>The world on this machine answers, not a real cloud.</summary>
    public bool IsEmbedded => !CloudBuild.Cloud.IsSet;

    /// <summary>The world itself, for the developer panel and tests.</summary>
    public World World { get; private set; } = null!;

    private Services MakeServices()
    {
        var (clock, content) = (Stage.DeviceClock, ContentFolder.At("online"));
        World = Own(new World(new WorldOptions
        {
            File = WorldFile,
            Content = content,
            Clock = () => clock.UtcNow,
            Log = Log.Warn,
            Levels = () => UserProfile.TotalLevels,
            PageSize = () => switches.PageSize,
        }));
        var made = new Services { Ads = new ClipAds(switches) };
        if (IsEmbedded)
        {
            made.Tables = World.Tables;
            made.Objects = new CheckedObjects(new FolderObjects(Path.Combine(content, "objects")));
            made.Identity = new FolderIdentity(Stage.DataFolder);
        }
        else
        {
            var identity = new PoolIdentity(CloudBuild.Cloud, Stage.DataFolder);
            made.Tables = new CheckedTables(Own(new DynamoTables(CloudBuild.Cloud, identity.Keys(), () => switches.PageSize)));
            made.Objects = new CheckedObjects(Own(new BucketObjects(CloudBuild.Cloud, identity.Keys())));
            made.Identity = identity;
        }

        return made;
    }

    private T Own<T>(T service) where T : IDisposable
    {
        owned.Add(service);
        return service;
    }

    private void CloseServices()
    {
        foreach (var service in owned) service.Dispose();
    }
}
