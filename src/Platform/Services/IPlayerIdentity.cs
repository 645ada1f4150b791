namespace Pelloria.Platform;

/// <summary>
/// The id in the cloud that this device has got for a new player, "region:uuid", kept in the player's folder. After a
/// login the player may have another one.
/// </summary>
public interface IPlayerIdentity
{
    Task<string> Get();

    /// <summary>Whoever plays next on this device is a new player, with another id.</summary>
    void Reset();
}
