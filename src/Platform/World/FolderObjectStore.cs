namespace Pelloria.Platform;

/// <summary>Stands in for the cloud's files to download: reads them from folders, one for each bucket.</summary>
/// <param name="newerFolder">A second place with such folders. A file there takes the place of one of the same
/// name.</param>
public sealed class FolderObjectStore(string folder, string? newerFolder = null) : IObjectStore
{
    private readonly string[] places = newerFolder is null ? [folder] : [newerFolder, folder];

    public async Task<byte[]?> Read(string bucket, string name)
    {
        var path = places.Select(place => Path.Combine(place, bucket, name)).FirstOrDefault(File.Exists);
        return path is null ? null : await File.ReadAllBytesAsync(path).ConfigureAwait(false);
    }

    public Task<IReadOnlyList<string>> List(string bucket, string prefix)
    {
        var found = new SortedSet<string>(StringComparer.Ordinal);
        foreach (var root in places.Select(place => Path.Combine(place, bucket)).Where(Directory.Exists))
            found.UnionWith(
                Directory
                    .EnumerateFiles(root, "*", SearchOption.AllDirectories)
                    .Select(path => Path.GetRelativePath(root, path).Replace('\\', '/'))
                    .Where(name => name.StartsWith(prefix, StringComparison.Ordinal))
            );
        return Task.FromResult<IReadOnlyList<string>>([.. found]);
    }
}
