using System.Reflection;

namespace Pelloria.Engine;

/// <summary>
/// The templates under content/templates, by path: regardless of case, with or without "Prefabs/".
/// content/templates/README.md tells how they are written.
/// </summary>
public static class Templates
{
    public const string Folder = "templates";
    public const string Extension = ".tpl";

    private static readonly Lock Gate = new();
    private static Dictionary<string, TemplateSource>? sources;

    static Templates() => ContentFolder.Changed += ClearCache;

    /// <summary>Makes the components of an assembly known to templates.</summary>
    public static void RegisterComponents(Assembly assembly) => ComponentTypes.Register(assembly);

    /// <summary>The template at a path; none, and one line in the log, if there is no such file.</summary>
    public static Template? Load(string path)
    {
        if (FindSource(path) is { } source)
            return source.Template;
        Log.ErrorOnce($"No template \"{path}\"");
        return null;
    }

    public static bool Exists(string path) => FindSource(path) is not null;

    /// <summary>Paths of all templates, families written out, in alphabetical order.</summary>
    public static IReadOnlyList<string> All =>
        [.. Sources.Values.Select(s => s.Path).Order(StringComparer.OrdinalIgnoreCase)];

    /// <summary>
    /// Finds all files and reads one, so that the first template of a new program comes sooner. For another thread.
    /// </summary>
    public static void WarmUp()
    {
        if (Sources.Values.FirstOrDefault() is { } source)
            new Template(source).Read(new TemplateFaults());
    }

    /// <summary>Reads all files again at the next use.</summary>
    public static void ClearCache()
    {
        lock (Gate)
            sources = null;
    }

    internal static TemplateSource? FindSource(string path) => Sources.GetValueOrDefault(Key(path));

    internal static IEnumerable<TemplateSource> AllSources => Sources.Values;

    private static Dictionary<string, TemplateSource> Sources
    {
        get
        {
            lock (Gate)
                return sources ??= Search();
        }
    }

    private static string Key(string path)
    {
        var key = path.Replace('\\', '/').Trim('/').ToLowerInvariant();
        return key.StartsWith("prefabs/", StringComparison.Ordinal) ? key["prefabs/".Length..] : key;
    }

    private static Dictionary<string, TemplateSource> Search()
    {
        Dictionary<string, TemplateSource> found = [];
        var folder = ContentFolder.At(Folder);
        if (!Directory.Exists(folder))
            return found;
        var tables = ContentTables.ReadPalette();
        var files = Directory.GetFiles(folder, "*" + Extension, SearchOption.AllDirectories);
        Array.Sort(files, StringComparer.Ordinal);
        // A file of its own goes before the member of a family with the same name.
        foreach (var file in files.OrderBy(f => f.Contains('{')))
        {
            var path = Path.GetRelativePath(folder, file).Replace('\\', '/')[..^Extension.Length];
            var shownFile = $"{Folder}/{path}{Extension}";
            foreach (
                var (name, family) in tables.Members(path, placeholder => ReadValues(file, shownFile, placeholder))
            )
                found.TryAdd(Key(name), new TemplateSource(name, file, shownFile, tables, family));
        }

        return found;
    }

    /// <summary>
    /// A file with "{n}" in its name stands for a family of templates. Its line "with n=1..5" says that there are five.
    /// </summary>
    /// <returns>The values of the placeholder; none, and a line in the log, if the file has no such line.</returns>
    private static string[]? ReadValues(string file, string shownFile, string placeholder)
    {
        var lines = TemplateLine.Read(shownFile, File.ReadAllText(file), new TemplateFaults());
        var words = lines.Where(line => line.FirstWord == "with").SelectMany(line => line.Words);
        foreach (var word in words)
            if (word.Key == placeholder)
                return ValueSeries.Read(word.Value);

        var cause = $"no table \"{placeholder}\" and no line \"with {placeholder}=...\"";
        Log.ErrorOnce($"{shownFile}:1: {cause} say what {{{placeholder}}} stands for");
        return null;
    }
}
