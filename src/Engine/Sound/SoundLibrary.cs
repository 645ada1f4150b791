namespace Pelloria.Engine;

/// <summary>
/// All clips by name: the name of the recipe file under content/sounds without its ending, whatever the folder,
/// families written out, letter case free. May be used from any thread.
/// </summary>
public static class SoundLibrary
{
    public const string Folder = "sounds";

    private static readonly Lock Gate = new();
    private static readonly Dictionary<string, (float Length, int Takes, bool IsMusic)> Measures = new(
        StringComparer.OrdinalIgnoreCase
    );
    private static Dictionary<string, Source>? sources;

    static SoundLibrary() => ContentFolder.Changed += Forget;

    private sealed record Source(string File, Dictionary<string, string> Family, ContentTables Tables);

    public static IReadOnlyList<string> All => [.. Sources.Keys.Order(StringComparer.OrdinalIgnoreCase)];

    private static Dictionary<string, Source> Sources
    {
        get
        {
            lock (Gate)
                return sources ??= Search();
        }
    }

    public static bool Has(string clip) => Sources.ContainsKey(clip);

    /// <summary>Seconds of one round; 0 for a clip that does not exist.</summary>
    public static float LengthOf(string clip) => Measure(clip).Length;

    /// <summary>Versions that <see cref="Render"/> can make: 1 or more.</summary>
    public static int TakesOf(string clip) => Measure(clip).Takes;

    /// <summary>Written as a piece that repeats.</summary>
    public static bool IsMusic(string clip) => Measure(clip).IsMusic;

    private static (float Length, int Takes, bool IsMusic) Measure(string clip)
    {
        lock (Gate)
            if (Measures.TryGetValue(clip, out var known))
                return known;
        var found = Load(clip) is { } recipe
            ? (Synthesizer.LengthOf(recipe), recipe.Takes, recipe.Loop)
            : (0, 1, false);
        lock (Gate)
            return Measures[clip] = found;
    }

    /// <summary>Reads a recipe; none if there is no such file. Damaged lines are logged and left out.</summary>
    public static SoundRecipe? Load(string clip) => Load(clip, 0);

    /// <summary>The finished clip; none, and one line in the log, if there is no such recipe.</summary>
    public static SoundClip? Render(string clip, int take = 0)
    {
        if (Load(clip) is { } recipe)
            return Synthesizer.Render(recipe, take);
        Log.WarnOnce($"No sound \"{clip}\"");
        return null;
    }

    /// <summary>Looks at the folder again at the next use.</summary>
    public static void Forget()
    {
        lock (Gate)
        {
            sources = null;
            Measures.Clear();
        }
    }

    private static SoundRecipe? Load(string name, int depth)
    {
        // Recipes borrow instruments from each other; two that borrow in a circle end here.
        const int deepest = 4;
        if (depth > deepest || !Sources.TryGetValue(name, out var source))
            return null;
        try
        {
            var fill = new Placeholders(source.Tables);
            foreach (var (placeholder, value) in source.Family)
                fill.Set(placeholder, value);
            var shown = Path.GetRelativePath(ContentFolder.Root, source.File);
            return SoundRecipe.Parse(fill.Fill(File.ReadAllText(source.File)), shown, Log.ErrorOnce, other =>
                Load(other, depth + 1)
            );
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.ErrorOnce($"Sound \"{name}\": {e.Message}");
            return null;
        }
    }

    private static Dictionary<string, Source> Search()
    {
        Dictionary<string, Source> found = new(StringComparer.OrdinalIgnoreCase);
        var folder = ContentFolder.At(Folder);
        if (!Directory.Exists(folder))
            return found;
        var tables = ContentTables.Read(ContentFolder.At("art/palette.json"));
        foreach (
            var file in Directory
                .EnumerateFiles(folder, "*.txt", SearchOption.AllDirectories)
                .Order(StringComparer.Ordinal)
        )
            foreach (
                var (name, family) in tables.Members(Path.GetFileNameWithoutExtension(file), placeholder =>
                    Listed(file, placeholder)
                )
            )
                if (!found.TryAdd(name, new Source(file, family, tables)))
                    Log.ErrorOnce($"Sound \"{name}\" exists twice; {file} is left out");
        return found;
    }

    /// <summary>
    /// Placeholders that are no table are listed in the file: <c>with n=1..12</c> or <c>with n=a,b</c>.
    /// </summary>
    private static string[]? Listed(string file, string placeholder)
    {
        var start = $"with {placeholder}=";
        if (
            File.ReadLines(file).FirstOrDefault(line => line.StartsWith(start, StringComparison.Ordinal))
            is not { } found
        )
            return null;
        var values = found[start.Length..].Trim();
        if (
            values.Split("..") is [var first, var last]
            && int.TryParse(first, out var from)
            && int.TryParse(last, out var to)
            && to - from is >= 0 and < 1000
        )
            return [.. Enumerable.Range(from, to - from + 1).Select(n => $"{n}")];
        return values.Split(',');
    }
}
