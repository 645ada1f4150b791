namespace Pelloria.Platform;

/// <summary>
/// All that the game needs from the world outside its window: cloud, store, friends, e-mail and so on. Only the cloud
/// and the makers' servers can be real ones. For all else, or if the build names none, a stand-in answers, such as the
/// <see cref="World"/> on this machine. ServiceFactory in src/Game chooses as the game starts.
/// </summary>
public sealed class Services
{
    public ITables Tables { get; set; } = null!;

    public IObjectStore ObjectStore { get; set; } = null!;

    /// <summary>The cloud with keys from the makers' server, if that one is set.</summary>
    public DirectCloud? DirectCloud { get; set; }

    public IPlayerIdentity Identity { get; set; } = null!;

    public IPurchases Purchases { get; set; } = null!;

    public IAds Ads { get; set; } = null!;

    public IFriends Friends { get; set; } = null!;

    public IWeb Web { get; set; } = null!;

    public IMail Mail { get; set; } = null!;

    public ITelemetry Telemetry { get; set; } = null!;

    public IReview Review { get; set; } = null!;

    /// <summary>Values with which the running game is tuned, by their names.</summary>
    public Func<Task<IReadOnlyDictionary<string, string>>> RemoteValues { get; set; } = null!;
}
