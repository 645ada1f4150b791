namespace Pelloria.Platform;

/// <summary>
/// All services beyond the window. Who starts the game sets them; features ask through the door of the game.
/// </summary>
public sealed class Services
{
    public ITables Tables { get; set; } = null!;

    public IObjectStore ObjectStore { get; set; } = null!;

    /// <summary>The cloud with keys from the makers' server, if that one is set.</summary>
    public RestCloud? Rest { get; set; }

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
