namespace Pelloria.Engine;

/// <summary>
/// Finds the clips of the game by their names, and makes them. Each has a recipe under content/sounds: "pop" is made
/// from "pop.txt", whatever its folder. One file may hold a family of recipes. May be used from any thread.
/// </summary>
public static class SoundLibrary
{
    public const string Folder = "sounds";

    /// <summary>
    /// Guards the two lists below. Nobody holds it while a recipe is read: that takes long, and leads back here for the
    /// recipes whose instruments it uses.
    /// </summary>
    private static readonly Lock Gate = new();

    /// <summary>What has been found out about clips so far.</summary>
    private static readonly Dictionary<string, Measure> Measures = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>All clips by name; none before the first use.</summary>
    private static Dictionary<string, Source>? sources;

    static SoundLibrary() => ContentFolder.Changed += ClearCache;

    /// <summary>What a clip is made from.</summary>
    /// <param name="Family">The values of the placeholders in the file's name, for this member of the family.</param>
    private sealed record Source(string File, Dictionary<string, string> Family, ContentTables Tables);

    /// <summary>What is known of a clip without making it.</summary>
    private sealed record Measure(float Length, int Takes, bool IsMusic)
    {
        internal static readonly Measure OfMissing = new(Length: 0, Takes: 1, IsMusic: false);
    }

    public static IReadOnlyList<string> All => [.. Sources.Keys.Order(StringComparer.OrdinalIgnoreCase)];

    private static Dictionary<string, Source> Sources
    {
        get
        {
            lock (Gate)
                return sources ??= Search();
        }
    }

    public static bool Exists(string clip) => Sources.ContainsKey(clip);

    /// <summary>Seconds of one round, without its echo; 0 for a clip that does not exist.</summary>
    public static float LengthOf(string clip) => GetMeasure(clip).Length;

    /// <summary>Versions that <see cref="Render"/> can make: 1 or more.</summary>
    public static int TakesOf(string clip) => GetMeasure(clip).Takes;

    /// <summary>Written as a piece that repeats.</summary>
    public static bool IsMusic(string clip) => GetMeasure(clip).IsMusic;

    private static Measure GetMeasure(string clip)
    {
        lock (Gate)
            if (Measures.TryGetValue(clip, out var known))
                return known;
        // Two threads may do this at once: both find the same.
        var found = Load(clip) is { } recipe
            ? new Measure(Synthesizer.LengthOf(recipe), recipe.Takes, recipe.Loop)
            : Measure.OfMissing;
        lock (Gate)
            return Measures[clip] = found;
    }

    /// <summary>
    /// Reads a recipe; none if there is no such file. What is wrong in a line is logged and left out.
    /// </summary>
    public static SoundRecipe? Load(string clip) => LoadUsed(clip, depth: 0);

    /// <summary>The finished clip; none, and one line in the log, if there is no such recipe.</summary>
    public static SoundClip? Render(string clip, int take = 0)
    {
        if (Load(clip) is { } recipe)
            return Synthesizer.Render(recipe, take);
        Log.WarnOnce($"No sound \"{clip}\"");
        return null;
    }

    /// <summary>Looks at the folder again at the next use.</summary>
    public static void ClearCache()
    {
        lock (Gate)
        {
            sources = null;
            Measures.Clear();
        }
    }

    /// <param name="depth">How many recipes lead to this one, each using an instrument of the next.</param>
    private static SoundRecipe? LoadUsed(string name, int depth)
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
            var text = fill.Fill(File.ReadAllText(source.File));
            return SoundRecipe.Parse(text, shown, Log.ErrorOnce, other => LoadUsed(other, depth + 1));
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
        var tables = ContentTables.ReadPalette();
        var files = Directory.EnumerateFiles(folder, "*.txt", SearchOption.AllDirectories);
        foreach (var file in files.Order(StringComparer.Ordinal))
        {
            var members = tables.Members(Path.GetFileNameWithoutExtension(file), placeholder =>
                ReadValues(file, placeholder)
            );
            foreach (var (name, family) in members)
                if (!found.TryAdd(name, new Source(file, family, tables)))
                    Log.ErrorOnce($"Sound \"{name}\" exists twice; {file} is left out");
        }

        return found;
    }

    /// <summary>
    /// The values of a placeholder that is no table. They are listed in the file: <c>with n=1..12</c> or <c>with
    /// n=a,b</c>.
    /// </summary>
    private static string[]? ReadValues(string file, string placeholder)
    {
        var start = $"with {placeholder}=";
        var line = File.ReadLines(file).FirstOrDefault(line => line.StartsWith(start, StringComparison.Ordinal));
        return line is null ? null : ValueSeries.Read(line[start.Length..].Trim());
    }
}
