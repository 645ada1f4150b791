using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The gateway of all online features. Each family of requests is a file of this class in the room of its subject. A request asks
/// through <see cref="Online"/>, so its answer comes on a later frame: by a callback, or by one of the events.
/// </summary>
public sealed partial class DataBaseManager : QuietService<DataBaseManager>
{
    public enum RequestStatus
    {
        Success = 1,
        Exception = 2,

        /// <summary>A prize that the player has taken on another device.</summary>
        TakenElsewhere = 3,
    }

    /// <summary>The first whole synchronisation of this session is over.</summary>
    public bool isSyncBefore;

    /// <summary>Until the first synchronisation has ended or taken too long.</summary>
    public bool CalledFirstTime = true;

    /// <summary>The player's progress is still to be compared with the cloud's, or that is on its way.</summary>
    public bool isSyncInProgress;

    /// <summary>Looks after what the network has not brought.</summary>
    internal CatchUp CatchUp { get; } = new();

    /// <summary>The version of level files that this player has.</summary>
    public int userlevelupdateversion;

    public static DataBaseManager instance => Instance;

    // The cloud's tables, files and player id. Only for use inside a request.

    public static ITables Client => Online.Current.Services.Tables;

    public static ITables Context => Online.Current.Services.Tables;

    public static IObjectStore S3Client => Online.Current.Services.ObjectStore;

    public static IPlayerIdentity Credentials => Online.Current.Services.Identity;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (Object == null) return;
        IpAddressManager.OnIpAddreddFetched += IpAddressManager_OnIpAddreddFetched;
    }

    protected override void OnEnable()
    {
        if (StartsSession) UpdateAWSClient();
    }

    protected override void OnDestroy() => IpAddressManager.OnIpAddreddFetched -= IpAddressManager_OnIpAddreddFetched;

    protected override void OnStart()
    {
        isSyncBefore = false;
        CalledFirstTime = true;
        FindSigns();
        if (StartsSession) FacebookManager.instance.StartUp();
    }

    protected override void OnFrame() => CatchUp.OnFrame();

    private void IpAddressManager_OnIpAddreddFetched() => UpdateAWSClient();
}
