using System.Collections.Concurrent;
using System.Security.Cryptography;

namespace Pelloria.Engine;

/// <summary>
/// All pictures under content/art by name: the file name without its ending, whatever the folder, families written out.
/// Knows names and sizes without drawing anything. May be used from any thread.
/// </summary>
public static class PictureCatalog
{
    /// <summary>What came from outside, such as pictures of other games.</summary>
    private static readonly ConcurrentDictionary<string, PictureInfo> Added = new(StringComparer.Ordinal);

    /// <summary>Lets only one thread look at the folder.</summary>
    private static readonly Lock Gate = new();

    /// <summary>The drawings under content/art; none before the first use.</summary>
    private static Dictionary<string, PictureInfo>? drawings;

    static PictureCatalog() => ContentFolder.Changed += ClearCache;

    /// <summary>
    /// Shows a PNG or JPEG file under this name from now on. A name keeps its first picture: a new one needs a new
    /// name.
    /// </summary>
    /// <returns>False if it is no such file, or a huge one.</returns>
    public static bool Add(string name, byte[] file)
    {
        if (PictureFile.SizeOf(file) is not { } size)
            return false;
        Added.TryAdd(name, new PictureInfo(name, file, size));
        return true;
    }

    /// <summary>The same for pictures that may change: a changed one gets a new name.</summary>
    /// <param name="name">The name that is made begins with it.</param>
    /// <returns>The name under which it is shown; none if it is no such file, or a huge one.</returns>
    public static string? AddVersion(string name, byte[] file)
    {
        name = $"{name}#{Convert.ToHexString(SHA256.HashData(file), 0, 6)}";
        return Add(name, file) ? name : null;
    }

    public static IReadOnlyCollection<string> Names => All.Keys;

    public static bool Exists(string name) => Find(name) is not null;

    /// <summary>"wall|cat|dog" is the picture "wall" that shows a cat and a dog in its first two places.</summary>
    public static PictureInfo? Find(string name)
    {
        if (All.TryGetValue(name, out var drawing))
            return drawing;
        if (Added.TryGetValue(name, out var added))
            return added;
        if (!name.Contains('|'))
            return null;
        var names = name.Split('|');
        return All.GetValueOrDefault(names[0])?.With(name, names[1..]);
    }

    /// <summary>Looks at the folder again at the next use.</summary>
    public static void ClearCache()
    {
        lock (Gate)
            drawings = null;
        PictureParts.ClearCache();
    }

    private static Dictionary<string, PictureInfo> All
    {
        get
        {
            // Without the lock, as pictures are asked for all the time. Whoever finds none here looks again within it.
            if (drawings is { } known)
                return known;
            lock (Gate)
                return drawings ??= Search();
        }
    }

    private static Dictionary<string, PictureInfo> Search()
    {
        Dictionary<string, PictureInfo> found = new(StringComparer.Ordinal);
        var folder = ContentFolder.At("art");
        if (!Directory.Exists(folder))
            return found;
        var tables = ContentTables.ReadPalette();
        var files = Directory.GetFiles(folder, "*.svg", SearchOption.AllDirectories);
        Array.Sort(files, StringComparer.Ordinal);
        foreach (var file in files)
            foreach (var member in tables.Members(Path.GetFileNameWithoutExtension(file)))
                AddDrawing(found, new PictureInfo(member, file, tables));
        return found;
    }

    /// <summary>
    /// One drawing may stand for a family of pictures, such as the sweets of all colours. A picture that is drawn for
    /// itself goes before the one that it has in a family.
    /// </summary>
    private static void AddDrawing(Dictionary<string, PictureInfo> found, PictureInfo picture)
    {
        var other = found.GetValueOrDefault(picture.Name);
        if (other is null || other.IsOfFamily && !picture.IsOfFamily)
            found[picture.Name] = picture;
        else if (other.IsOfFamily == picture.IsOfFamily)
            Log.ErrorOnce($"Picture \"{picture.Name}\" exists twice; {picture.File} is left out");
    }
}
