namespace Pelloria.Platform;

/// <summary>
/// Files to download that lie in folders, one for each bucket. Files in the second place take precedence.
/// </summary>
public sealed class FolderObjectStore(string folder, string? over = null) : IObjectStore
{
    private readonly string[] places = over is null ? [folder] : [over, folder];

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
