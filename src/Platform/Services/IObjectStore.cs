namespace Pelloria.Platform;

/// <summary>Files to download: level files, episodes, pictures.</summary>
public interface IObjectStore
{
    /// <summary>Null if there is no such file.</summary>
    Task<byte[]?> Read(string bucket, string name);

    Task<IReadOnlyList<string>> List(string bucket, string prefix);
}
