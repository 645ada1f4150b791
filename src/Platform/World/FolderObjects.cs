/*
 * Looks up downloads on disk at each call, nothing cached: an object's name is its relative path
 * inside the bucket's folder.
 */
namespace Pelloria.Platform;

/// <summary>Files to download that lie in "content/online/objects", a folder for each bucket.</summary>
public sealed class FolderObjects(string folder) : IObjects
{
    public async Task<byte[]?> Read(string bucket, string name)
    {
        var path = Path.Combine(folder, bucket, name);
        return File.Exists(path) ? await File.ReadAllBytesAsync(path).ConfigureAwait(false) : null;
    }

    public Task<IReadOnlyList<string>> List(string bucket, string prefix)
    {
        var root = Path.Combine(folder, bucket);
        // Without the check, a missing bucket would throw instead of giving an empty list.
        // Backslashes become slashes before the comparison, so prefix "maps/a" also finds
        // "maps\a1.json".
        IReadOnlyList<string> found = Directory.Exists(root)
            ? [.. Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories).Select(path => Path.GetRelativePath(root, path).Replace('\\', '/'))
                .Where(name => name.StartsWith(prefix, StringComparison.Ordinal)).Order(StringComparer.Ordinal)]
            : [];
        return Task.FromResult(found);
    }
}
