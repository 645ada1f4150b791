using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Makes the services that the game asks by way of <see cref="Online"/>, such as tables, the store and friends. An
/// invented world on this machine answers, unless build values name a real cloud: then <see cref="CloudServices"/>
/// takes the place of some.
/// </summary>
/// <param name="switches">What testers do to the services.</param>
internal sealed class ServiceFactory(Online online, OnlineSwitches switches) : IDisposable
{
    /// <summary>What has to be closed with the game.</summary>
    private readonly List<IDisposable> owned = [];

    /// <summary>Answers in place of a cloud.</summary>
    internal World World => field ??= AddDisposable(InventedWorld.Make(online, switches));

    internal Services Make()
    {
        var made = MakeServicesOfWorld();
        // Made last, as it asks the other services for the player's id.
        made.Friends = new LocalFriends(World, made, online.Stage.DataFolder, switches);
        made.Mail.Arrived += letter => online.RunOnMainThread(() => LetterNotice.Show(letter));

        if (!CloudBuild.UsesLocalWorld)
            new CloudServices(online, switches, owned).Replace(made);
        return made;
    }

    /// <summary>All services but that for friends.</summary>
    private Services MakeServicesOfWorld()
    {
        var clock = online.Stage.DeviceClock;
        var playersFolder = online.Stage.DataFolder;

        // Files that come with the game, and those that were written since, beside the world's own file.
        var content = ContentFolder.At("online");
        var writtenFiles = World.Folder is { } worldFolder ? Path.Combine(worldFolder, "objects") : null;
        var objectStore = new FolderObjectStore(Path.Combine(content, "objects"), writtenFiles);

        var ledger = new PurchaseLedger(playersFolder, Log.Warn);
        var products = new Lazy<IReadOnlyList<StoreProduct>>(CatalogueFile.ForStore);
        var store = new LocalStore(online, switches, ledger, products, CloudBuild.Value("AppId"), () => clock.UtcNow);

        var postOffice = new PostOffice(World);
        var makersWeb = new HttpWeb(host => CloudBuild.Value($"{host}Host"), new WorldWeb(World, postOffice));

        return new Services
        {
            Tables = World.Tables,
            ObjectStore = new CheckedObjectStore(objectStore),
            Identity = new FolderIdentity(playersFolder),
            Ads = new ClipAds(switches),
            Purchases = store,
            Web = AddDisposable(makersWeb),
            Mail = new WorldMail(World, postOffice),
            Telemetry = AddDisposable(new EventLog(playersFolder, () => clock.UtcNow, Log.Warn)),
            Review = new LocalReview(switches),
            RemoteValues = () => Task.FromResult(RemoteValues.Read(content, World.Folder, clock.UtcNow, Log.Warn)),
        };
    }

    // ---- Closing ----

    /// <summary>Has a service closed with the game.</summary>
    private T AddDisposable<T>(T service)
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
