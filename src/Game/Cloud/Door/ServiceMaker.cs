using System.Runtime.CompilerServices;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Makes the services that the game asks by way of <see cref="Online"/>, such as tables, the store and friends. An
/// invented world on this machine answers, unless build values name a real cloud. <see cref="Dispose"/> closes all of
/// them.
/// </summary>
/// <param name="switches">What testers do to the services.</param>
internal sealed class ServiceMaker(Online online, OnlineSwitches switches) : IDisposable
{
    /// <summary>What has to be closed with the game.</summary>
    private readonly List<IDisposable> owned = [];

    /// <summary>Answers in place of a cloud. There is none before <see cref="Make"/>.</summary>
    internal World World { get; private set; } = null!;

    /// <summary>Makes all services from the invented world. If there is a real cloud, it then replaces some.</summary>
    internal Services Make()
    {
        World = Own(InventedWorld.Make(online, switches));
        var made = MakeServicesOfWorld();
        // Made last, as the friends' desk asks the other services for the player's id.
        made.Friends = new FriendsDesk(World, made, online.Stage.DataFolder, switches);
        made.Mail.Arrived += letter => online.Call(() => LetterNotice.Show(letter));

        if (CloudBuild.DataApi.IsSet)
            UseDataApi(made);
        else if (!CloudBuild.IsEmbedded)
            UseCloud(made);
        return made;
    }

    /// <summary>All services but that for friends.</summary>
    private Services MakeServicesOfWorld()
    {
        var clock = online.Stage.DeviceClock;
        var folder = online.Stage.DataFolder;
        var content = ContentFolder.At("online");
        var filesBesideWorld = World.Folder is { } worldFolder ? Path.Combine(worldFolder, "objects") : null;
        var objectStore = new FolderObjectStore(Path.Combine(content, "objects"), filesBesideWorld);
        var ledger = new PurchaseLedger(folder, Log.Warn);
        var postOffice = new PostOffice(World);
        var makersWeb = new MakersWeb(host => CloudBuild.Value($"{host}Host"), new WorldWeb(World, postOffice));
        return new Services
        {
            Tables = World.Tables,
            ObjectStore = new CheckedObjectStore(objectStore),
            Identity = new FolderIdentity(folder),
            Ads = new ClipAds(switches),
            Purchases = new Till(online, switches, ledger, new(CatalogueFile.ForStore), CloudBuild.Value("AppId"), () =>
                clock.UtcNow
            ),
            Web = Own(makersWeb),
            Mail = new WorldMail(World, postOffice),
            Telemetry = Own(new EventLog(folder, () => clock.UtcNow, Log.Warn)),
            Review = new ReviewDesk(switches),
            RemoteValues = () => Task.FromResult(RemoteValues.Read(content, World.Folder, clock.UtcNow, Log.Warn)),
        };
    }

    // ---- A real cloud ----

    // These two methods are not inlined, so that the packages of a real cloud are only loaded for one.
    [MethodImpl(MethodImplOptions.NoInlining)]
    internal void UseCloud(Services made)
    {
        var identity = new PoolIdentity(CloudBuild.Cloud, online.Stage.DataFolder);
        made.Tables = new CheckedTables(
            Own(new DynamoTables(CloudBuild.Cloud, identity.Keys(), () => switches.PageSize))
        );
        made.ObjectStore = new CheckedObjectStore(Own(new BucketObjectStore(CloudBuild.Cloud, identity.Keys())));
        made.Identity = identity;
    }

    /// <summary>The makers' own server stands between the game and the cloud: it hands requests on, and gives keys for
    /// files.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    internal void UseDataApi(Services made)
    {
        var connection = new DataApiConnection(CloudBuild.DataApi, online.Stage.DataFolder)
        {
            Player = () => UserProfile.PlayerId,
        };
        connection.LevelsDiffer += () => online.Call(CompareLevelsOnce);
        made.Tables = new CheckedTables(Own(new DataApiTables(connection, () => switches.PageSize)));
        made.Identity = connection;
        made.Rest = Own(new RestCloud(CloudBuild.DataApi, RestEnvironment.Live, CloudBuild.Cloud.ObjectsAddress));
        made.ObjectStore = new CheckedObjectStore(made.Rest);
    }

    /// <summary>
    /// The makers' server has other levels of the player than this device. An empty list stands for an account without
    /// levels: so it gets all that are here.
    /// </summary>
    private static void CompareLevelsOnce()
    {
        var gateway = CloudGateway.Instance;
        if (gateway != null && !LevelComparison.HasRun)
            LevelComparison.Compare([]);
    }

    // ---- Closing ----

    /// <summary>Has a service closed with the game.</summary>
    private T Own<T>(T service)
        where T : IDisposable
    {
        owned.Add(service);
        return service;
    }

    public void Dispose()
    {
        foreach (var service in owned)
            service.Dispose();
    }
}
