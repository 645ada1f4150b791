namespace Pelloria.Engine;

/// <summary>
/// Readable text files of one content folder, by name. They are written like templates: indented lines of words, with
/// <c>{c}</c> in the name for a family. Settings go to the public properties of plain classes.
/// </summary>
internal sealed class DataFiles<T>
    where T : class
{
    private const string Extension = ".txt";

    private readonly string folder;
    private readonly Func<string, List<TemplateLine>, Placeholders, TemplateFaults, T> read;
    private readonly Dictionary<string, T?> loaded = new(StringComparer.OrdinalIgnoreCase);
    private Dictionary<string, Entry>? entries;

    internal DataFiles(string folder, Func<string, List<TemplateLine>, Placeholders, TemplateFaults, T> read)
    {
        this.folder = folder;
        this.read = read;
        ContentFolder.Changed += Forget;
    }

    private sealed record Entry(string Name, string File, Placeholders Scope);

    /// <summary>All names, families written out.</summary>
    internal IEnumerable<string> Names => Entries.Values.Select(e => e.Name).Order(StringComparer.OrdinalIgnoreCase);

    private Dictionary<string, Entry> Entries => entries ??= Search();

    internal bool Exists(string name) => Entries.ContainsKey(name);

    /// <summary>None, and one line in the log, if there is no such file.</summary>
    internal T? Load(string name)
    {
        if (loaded.TryGetValue(name, out var known))
            return known;
        var faults = new TemplateFaults();
        var made = Read(name, faults);
        if (made is null)
            Log.ErrorOnce($"No file \"{name}\" in {folder}");
        faults.WriteToLog();
        loaded[name] = made;
        return made;
    }

    /// <summary>Reads a file afresh and notes what is wrong in it.</summary>
    internal T? Read(string name, TemplateFaults faults)
    {
        if (!Entries.TryGetValue(name, out var entry))
            return null;
        var shown = $"{folder}/{Path.GetFileName(entry.File)}";
        try
        {
            return read(
                entry.Name,
                TemplateLine.Read(shown, File.ReadAllText(entry.File), faults),
                entry.Scope,
                faults
            );
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            faults.Add(shown, 0, e.Message);
            return null;
        }
    }

    internal void Forget()
    {
        entries = null;
        loaded.Clear();
    }

    private Dictionary<string, Entry> Search()
    {
        var found = new Dictionary<string, Entry>(StringComparer.OrdinalIgnoreCase);
        var root = ContentFolder.At(folder);
        if (!Directory.Exists(root))
            return found;
        var tables = ContentTables.Read(ContentFolder.At("art/palette.json"));
        // A file of its own goes before the member of a family with the same name.
        foreach (
            var file in Directory
                .GetFiles(root, "*" + Extension, SearchOption.AllDirectories)
                .Order(StringComparer.Ordinal)
                .OrderBy(f => f.Contains('{'))
        )
        {
            var name = Path.GetFileNameWithoutExtension(file);
            foreach (var scope in Members(name, tables))
            {
                var filled = scope.Fill(name);
                found.TryAdd(filled, new Entry(filled, file, scope));
            }
        }

        return found;
    }

    /// <summary>One set of values for each combination of the tables named in the file name.</summary>
    private static List<Placeholders> Members(string name, ContentTables tables)
    {
        List<Placeholders> members = [new(tables)];
        for (var open = name.IndexOf('{'); open >= 0; open = name.IndexOf('{', open + 1))
        {
            var end = name.IndexOfAny(['}', '.'], open);
            var table = end < 0 ? "" : name[(open + 1)..end];
            if (members[0].Knows(table) || tables.Keys(table) is not { } keys)
                continue;
            members =
            [
                .. members.SelectMany(
                    _ => keys,
                    (member, key) =>
                    {
                        var next = new Placeholders(tables, member);
                        next.Set(table, key);
                        return next;
                    }
                ),
            ];
        }

        return members;
    }
}

internal static class DataSettings
{
    /// <summary>Hands "key=value" words to the properties of an object; a word alone switches something on.</summary>
    internal static void Apply(object target, TemplateLine line, int skip, Placeholders scope, TemplateFaults faults)
    {
        var settings = ComponentTypes.SettingsOf(target.GetType());
        foreach (var word in line.Words.Skip(skip))
        {
            var key = word.Key ?? word.Value;
            var text = word.Key is null ? "true" : scope.Fill(word.Value);
            if (!settings.TryGetValue(key, out var setting))
                faults.Add(line, $"no setting \"{key}\" here");
            else if (TextValue.TryRead(setting.Type, text, out var value))
                setting.Set(target, value);
            else
                faults.Add(line, $"{key}: \"{text}\" is not understood");
        }
    }
}
