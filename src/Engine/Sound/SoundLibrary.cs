namespace Pelloria.Engine;

/// <summary>Which clips there are, and how long they last.</summary>
public static class SoundLibrary
{
    public const string Folder = "sounds";

    private const float UsualLength = 1;

    private static readonly Lock Gate = new();
    private static Dictionary<string, string>? files;

    static SoundLibrary() => ContentFolder.Changed += Forget;

    public static bool Has(string clip) => FileOf(clip) is not null;

    /// <summary>Seconds of one round; 0 for a clip that does not exist.</summary>
    public static float LengthOf(string clip) => Has(clip) ? UsualLength : 0;

    /// <summary>The file that the clip is made from.</summary>
    public static string? FileOf(string clip)
    {
        lock (Gate) return (files ??= Search()).GetValueOrDefault(clip);
    }

    public static IReadOnlyList<string> All
    {
        get
        {
            lock (Gate) return [.. (files ??= Search()).Keys.Order(StringComparer.OrdinalIgnoreCase)];
        }
    }

    private static void Forget()
    {
        lock (Gate) files = null;
    }

    private static Dictionary<string, string> Search()
    {
        var found = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        var folder = ContentFolder.At(Folder);
        if (!Directory.Exists(folder)) return found;
        var paths = Directory.GetFiles(folder, "*", SearchOption.AllDirectories);
        Array.Sort(paths, StringComparer.Ordinal);
        foreach (var path in paths) found.TryAdd(Path.GetFileNameWithoutExtension(path), path);
        return found;
    }
}
