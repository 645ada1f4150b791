namespace Pelloria.Engine;

/// <summary>
/// All recipes under content/sounds by name: the file name without its ending, whatever the folder, families written out.
/// May be used from any thread.
/// </summary>
public static class SoundRecipes
{
    private const string Folder = "sounds";

    private static readonly Lock Gate = new();
    private static Dictionary<string, (string File, Dictionary<string, string> Values)>? files;
    private static ContentTables tables = ContentTables.Read("");

    static SoundRecipes() => ContentFolder.Changed += Forget;

    public static IReadOnlyCollection<string> Names => Files.Keys;

    public static bool Exists(string name) => Files.ContainsKey(name);

    /// <summary>Reads a recipe; none if there is no such file. Damaged lines go to <paramref name="report"/>, or to the log.</summary>
    public static SoundRecipe? Load(string name, Action<string>? report = null) => Load(name, report ?? Log.ErrorOnce, 0);

    /// <summary>The finished clip; none, and one line in the log, if there is no such recipe.</summary>
    public static SoundClip? Render(string name)
    {
        if (Load(name) is { } recipe) return Synthesizer.Render(recipe);
        Log.ErrorOnce($"No sound \"{name}\"");
        return null;
    }

    public static void Forget()
    {
        lock (Gate) files = null;
    }

    private static SoundRecipe? Load(string name, Action<string> report, int depth)
    {
        const int deepest = 4;
        if (depth > deepest || !Files.TryGetValue(name, out var found)) return null;
        try
        {
            var fill = new Placeholders(tables);
            foreach (var (placeholder, value) in found.Values) fill.Set(placeholder, value);
            return SoundRecipe.Parse(fill.Fill(File.ReadAllText(found.File)), Path.GetRelativePath(ContentFolder.Root, found.File), report,
                other => Load(other, report, depth + 1));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            report($"{found.File}: {e.Message}");
            return null;
        }
    }

    private static Dictionary<string, (string File, Dictionary<string, string> Values)> Files
    {
        get
        {
            lock (Gate) return files ??= Search();
        }
    }

    private static Dictionary<string, (string, Dictionary<string, string>)> Search()
    {
        Dictionary<string, (string, Dictionary<string, string>)> found = new(StringComparer.Ordinal);
        var folder = ContentFolder.At(Folder);
        if (!Directory.Exists(folder)) return found;
        tables = ContentTables.Read(ContentFolder.At("art/palette.json"));
        foreach (var file in Directory.EnumerateFiles(folder, "*.txt", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            foreach (var (name, values) in tables.Members(Path.GetFileNameWithoutExtension(file), ask => Asked(file, ask)))
                if (!found.TryAdd(name, (file, values))) Log.ErrorOnce($"Sound \"{name}\" exists twice; {file} is left out");
        return found;
    }

    /// <summary>Placeholders that are no table are listed in the file: <c>with n=1..12</c> or <c>with n=a,b</c>.</summary>
    private static string[]? Asked(string file, string placeholder)
    {
        foreach (var line in File.ReadLines(file))
        {
            if (!line.StartsWith("with " + placeholder + "=", StringComparison.Ordinal)) continue;
            var values = line[(placeholder.Length + 6)..].Trim();
            if (values.Split("..") is [var first, var last] && int.TryParse(first, out var from) && int.TryParse(last, out var to) && to - from is >= 0 and < 1000)
                return [.. Enumerable.Range(from, to - from + 1).Select(n => $"{n}")];
            return values.Split(',');
        }

        return null;
    }
}
