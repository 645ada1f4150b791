using System.Runtime.CompilerServices;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Makes the services that the game can ask: those of the world on this machine, unless build values name a real cloud.
/// Disposing of it closes them.
/// </summary>
/// <param name="online">The door behind which they stand.</param>
/// <param name="switches">What testers do to them.</param>
internal sealed class ServiceMaker(Online online, OnlineSwitches switches) : IDisposable
{
    private readonly List<IDisposable> owned = [];

    /// <summary>The invented world that answers in place of a cloud. There is none before <see cref="Make"/>.</summary>
    internal World World { get; private set; } = null!;

    /// <summary>First those of the world on this machine; a real cloud then takes the place of some.</summary>
    internal Services Make()
    {
        World = Own(MakeWorld());
        var made = MakeServicesOfWorld();
        // Asks the other services for the player's id.
        made.Friends = new FriendsDesk(World, made, online.Stage.DataFolder, switches);
        made.Mail.Arrived += letter => online.Call(() => LetterNotice.Show(letter));

        if (CloudBuild.DataApi.IsSet)
            UseDataApi(made);
        else if (!CloudBuild.IsEmbedded)
            UseCloud(made);
        return made;
    }

    private World MakeWorld()
    {
        var (clock, texts) = (online.Stage.DeviceClock, LocaleManager.Instance);
        return new World(
            new WorldOptions
            {
                File = online.WorldFile,
                Content = ContentFolder.At("online"),
                Clock = () => clock.UtcNow,
                Log = Log.Warn,
                Words = texts.GetText,
                Levels = () => UserProfile.TotalLevels,
                StarMarks = level => RoadStarScores.Of(level, online.Services.ObjectStore),
                // Whole minutes: the two times are not read in the same moment.
                UtcOffset = () => TimeSpan.FromMinutes(Math.Round((clock.Now - clock.UtcNow).TotalMinutes)),
                PageSize = () => switches.PageSize,
            }
        );
    }

    /// <summary>All services but the friends'.</summary>
    private Services MakeServicesOfWorld()
    {
        var (clock, content, folder) = (online.Stage.DeviceClock, ContentFolder.At("online"), online.Stage.DataFolder);
        var filesBesideWorld = World.Folder is { } worldFolder ? Path.Combine(worldFolder, "objects") : null;
        var postOffice = new PostOffice(World);
        return new Services
        {
            Tables = World.Tables,
            ObjectStore = new CheckedObjectStore(
                new FolderObjectStore(Path.Combine(content, "objects"), filesBesideWorld)
            ),
            Identity = new FolderIdentity(folder),
            Ads = new ClipAds(switches),
            Purchases = new Till(
                online,
                switches,
                new PurchaseLedger(folder, Log.Warn),
                new(CatalogueFile.ForStore),
                CloudBuild.Value("AppId"),
                () => clock.UtcNow
            ),
            Web = Own(new MakersWeb(host => CloudBuild.Value($"{host}Host"), new WorldWeb(World, postOffice))),
            Mail = new WorldMail(World, postOffice),
            Telemetry = Own(new EventLog(folder, () => clock.UtcNow, Log.Warn)),
            Review = new ReviewDesk(switches),
            RemoteValues = () => Task.FromResult(RemoteValues.Read(content, World.Folder, clock.UtcNow, Log.Warn)),
        };
    }

    // Not inlined, so that the packages of a real cloud are only loaded for one.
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

    /// <summary>The makers' own server hands requests on, and gives keys for files.</summary>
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

    private static void CompareLevelsOnce()
    {
        var gateway = CloudGateway.Instance;
        if (gateway != null && !LevelComparison.HasRun)
            LevelComparison.Compare([]);
    }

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
