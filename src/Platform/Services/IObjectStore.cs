namespace Pelloria.Platform;

/// <summary>Files to download: level files, episodes, pictures.</summary>
public interface IObjectStore
{
    /// <summary>None if there is no such file.</summary>
    Task<byte[]?> Read(string bucket, string name);

    Task<IReadOnlyList<string>> List(string bucket, string prefix);
}

/// <summary>The player's id in the cloud, "region:uuid", kept in the player's folder.</summary>
public interface IPlayerIdentity
{
    Task<string> Get();

    /// <summary>The next one is a new player.</summary>
    void Forget();
}
