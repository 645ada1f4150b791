namespace Pelloria.Platform;

/// <summary>Files to download: level files, episodes, pictures.</summary>
public interface IObjectStore
{
    /// <summary>Null if there is no such file.</summary>
    Task<byte[]?> Read(string bucket, string name);

    Task<IReadOnlyList<string>> List(string bucket, string prefix);
}

/// <summary>The player's id in the cloud, "region:uuid", kept in the player's folder.</summary>
public interface IPlayerIdentity
{
    Task<string> Get();

    /// <summary>Whoever plays next on this device is a new player, with another id.</summary>
    void Reset();
}
