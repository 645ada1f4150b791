namespace Pelloria.Engine;

/// <summary>
/// Text and data files of the game by path, regardless of case, with or without their ending: from content/data,
/// content/levels and content/strings. Only files that lie there can be reached.
/// </summary>
public static class Resources
{
    private static readonly string[] Folders = ["data", "levels", "strings"];
    private static readonly Lock Gate = new();
    private static Dictionary<string, string>? files;

    static Resources() => ContentFolder.Changed += ClearCache;

    /// <summary>The text of a file; none, and one line in the log, if there is no such file.</summary>
    public static string? ReadText(string path) => Read(path, File.ReadAllText);

    public static bool Exists(string path) => Files.ContainsKey(Key(path));

    /// <summary>Paths of all files in a folder such as "levels/event" and below it, in alphabetical order.</summary>
    public static IReadOnlyList<string> FilesIn(string folder)
    {
        var start = Key(folder) + "/";
        return
        [
            .. Files
                .Where(f => f.Key.StartsWith(start, StringComparison.Ordinal))
                .Select(f => Path.GetRelativePath(ContentFolder.Root, f.Value).Replace('\\', '/'))
                .Distinct()
                .Order(StringComparer.Ordinal),
        ];
    }

    /// <summary>Looks at the folders again at the next use.</summary>
    public static void ClearCache()
    {
        lock (Gate)
            files = null;
    }

    private static T? Read<T>(string path, Func<string, T> read)
        where T : class
    {
        try
        {
            if (Files.TryGetValue(Key(path), out var file))
                return read(file);
            Log.ErrorOnce($"No resource \"{path}\"");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.ErrorOnce($"Resource \"{path}\": {e.Message}");
        }

        return null;
    }

    private static string Key(string path) => path.Replace('\\', '/').Trim('/').ToLowerInvariant();

    private static Dictionary<string, string> Files
    {
        get
        {
            lock (Gate)
                return files ??= Search();
        }
    }

    /// <summary>
    /// Files by all names that find them: "levels/level-1.xml" is also "level-1.xml", "levels/level-1" and "level-1".
    /// </summary>
    private static Dictionary<string, string> Search()
    {
        Dictionary<string, string> found = [];
        var all = Folders
            .Select(ContentFolder.At)
            .Where(Directory.Exists)
            .SelectMany(f => Directory.EnumerateFiles(f, "*", SearchOption.AllDirectories))
            .Order(StringComparer.Ordinal)
            .Select(f => (File: f, Key: Key(Path.GetRelativePath(ContentFolder.Root, f))))
            .ToArray();
        foreach (var (file, key) in all)
            found[key] = file;
        // Shorter forms never hide a full path. Two files may share one: it finds the first by alphabet.
        foreach (var (file, key) in all)
            found.TryAdd(WithoutFolder(key), file);
        foreach (var (file, key) in all)
        {
            var bare = key[..^Path.GetExtension(key).Length];
            found.TryAdd(bare, file);
            found.TryAdd(WithoutFolder(bare), file);
        }

        return found;

        static string WithoutFolder(string key) => key[(key.IndexOf('/') + 1)..];
    }
}
