using System.Reflection;
using System.Runtime.CompilerServices;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Which services stand behind the door: the world on this machine, unless build values name a real cloud.
/// </summary>
public sealed partial class Online
{
    /// <summary>Services that are closed with the game.</summary>
    private readonly List<IDisposable> owned = [];

    /// <summary>The file of the world; without one it lives in memory. To be set before the first request.</summary>
    public string? WorldFile { get; set; }

    /// <summary>The world on this machine answers, not a real cloud.</summary>
    public bool IsEmbedded => !CloudBuild.Cloud.IsSet && !CloudBuild.DataApi.IsSet;

    /// <summary>The world itself, for the developer panel and tests.</summary>
    public World World { get; private set; } = null!;

    /// <summary>Has everything that the first request needs compiled beside the start of the program.</summary>
    public static Task WarmUp() => Task.Run(() =>
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        Type[] makers =
        [
            typeof(Online), typeof(CloudBuild), typeof(Till), typeof(FriendsDesk), typeof(ClipAds), typeof(ReviewDesk), typeof(World), typeof(People), typeof(Platform.Letters), typeof(PostOffice),
            typeof(WorldMail), typeof(WorldWeb), typeof(MakersWeb), typeof(EventLog), typeof(FolderIdentity), typeof(CheckedTables), typeof(CheckedObjectStore), typeof(PurchaseLedger),
            typeof(CloudGateway), typeof(AccountRows), typeof(RowCoins), typeof(CoinBook), typeof(CoinLedger), typeof(LevelMerge), typeof(RowMapper),
        ];
        // Routines and answers are types within them.
        var all = makers.Concat(makers.SelectMany(type => type.GetNestedTypes(own)).Where(type => !type.ContainsGenericParameters && !type.IsSubclassOf(typeof(Delegate))));
        foreach (var method in all.SelectMany(type => type.GetConstructors(own).Concat<MethodBase>(type.GetMethods(own))))
            if (!method.IsGenericMethod && !method.IsAbstract && method.Name is not (nameof(UseCloud) or nameof(UseDataApi))) RuntimeHelpers.PrepareMethod(method.MethodHandle);
        _ = CloudBuild.Cloud;
    });

    /// <summary>First those of the world on this machine; a real cloud then takes the place of some.</summary>
    private Services MakeServices()
    {
        var (clock, content, texts) = (Stage.DeviceClock, ContentFolder.At("online"), LocaleManager.Instance);
        World = Own(
            new World(
                new WorldOptions
                {
                    File = WorldFile,
                    Content = content,
                    Clock = () => clock.UtcNow,
                    Log = Log.Warn,
                    Words = texts.GetText,
                    Levels = () => UserProfile.TotalLevels,
                    StarMarks = level => LevelReader.StarScores(level, Services.ObjectStore),
                    UtcOffset = () => TimeSpan.FromMinutes(Math.Round((clock.Now - clock.UtcNow).TotalMinutes)),
                    PageSize = () => switches.PageSize,
                }
            )
        );
        var folder = Stage.DataFolder;
        var post = new PostOffice(World);
        var made = new Services
        {
            Tables = World.Tables,
            ObjectStore = new CheckedObjectStore(
                new FolderObjectStore(
                    Path.Combine(content, "objects"),
                    World.Folder is { } beside ? Path.Combine(beside, "objects") : null
                )
            ),
            Identity = new FolderIdentity(folder),
            Ads = new ClipAds(switches),
            Purchases = new Till(
                this,
                switches,
                new PurchaseLedger(folder, Log.Warn),
                new(ProductCatalogue.ForStore),
                CloudBuild.Value("AppId"),
                () => clock.UtcNow
            ),
            Web = Own(new MakersWeb(host => CloudBuild.Value($"{host}Host"), new WorldWeb(World, post))),
            Mail = new WorldMail(World, post),
            Telemetry = Own(new EventLog(folder, () => clock.UtcNow, Log.Warn)),
            Review = new ReviewDesk(switches),
            RemoteValues = () => Task.FromResult(RemoteValues.Read(content, World.Folder, clock.UtcNow, Log.Warn)),
        };
        made.Friends = new FriendsDesk(World, made, folder, switches);
        made.Mail.Arrived += letter => Call(() => LetterNotice.Show(letter));
        if (CloudBuild.DataApi.IsSet)
            UseDataApi(made);
        else if (!IsEmbedded)
            UseCloud(made);
        return made;
    }

    // Apart, so that the packages of a real cloud are only loaded for one.
    [MethodImpl(MethodImplOptions.NoInlining)]
    private void UseCloud(Services made)
    {
        var identity = new PoolIdentity(CloudBuild.Cloud, Stage.DataFolder);
        made.Tables = new CheckedTables(
            Own(new DynamoTables(CloudBuild.Cloud, identity.Keys(), () => switches.PageSize))
        );
        made.ObjectStore = new CheckedObjectStore(Own(new BucketObjectStore(CloudBuild.Cloud, identity.Keys())));
        made.Identity = identity;
    }

    /// <summary>The makers' own server hands requests on, and gives keys for files.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private void UseDataApi(Services made)
    {
        var api = Own(
            new DataApiTables(CloudBuild.DataApi, Stage.DataFolder, () => switches.PageSize)
            {
                Player = () => UserProfile.PlayerId,
            }
        );
        api.LevelsDiffer += () =>
            Call(() =>
            {
                var gateway = CloudGateway.Instance;
                if (gateway != null && !gateway.HasComparedLevels)
                    gateway.CompareLevels([]);
            });
        made.Tables = new CheckedTables(api);
        made.Identity = api;
        made.Rest = Own(new RestCloud(CloudBuild.DataApi, RestEnvironment.Live, CloudBuild.Cloud.ObjectsAddress));
        made.ObjectStore = new CheckedObjectStore(made.Rest);
    }

    private T Own<T>(T service)
        where T : IDisposable
    {
        owned.Add(service);
        return service;
    }

    private void CloseServices()
    {
        foreach (var service in owned)
            service.Dispose();
    }
}
