namespace Pelloria.Platform;

/// <summary>The player's id in the cloud, "region:uuid", kept in the player's folder.</summary>
public interface IPlayerIdentity
{
    Task<string> Get();

    /// <summary>Whoever plays next on this device is a new player, with another id.</summary>
    void Reset();
}
