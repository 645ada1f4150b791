namespace Pelloria.Engine;

/// <summary>Makes an object from the lines of a data file.</summary>
/// <param name="scope">The values of the placeholders in the file's name.</param>
internal delegate T DataReader<out T>(string name, List<TemplateLine> lines, Placeholders scope, TemplateFaults faults);

/// <summary>
/// The text files of one content folder, such as the effects, by name. They are written like templates: indented lines
/// of words. A file with <c>{c}</c> in its name is a family, one item for each key of table "c".
/// </summary>
internal sealed class DataFiles<T>
    where T : class
{
    private const string Extension = ".txt";

    private readonly string folder;
    private readonly DataReader<T> makeItem;
    private readonly Dictionary<string, T?> loaded = new(StringComparer.OrdinalIgnoreCase);
    private Dictionary<string, Source>? sources;

    internal DataFiles(string folder, DataReader<T> makeItem)
    {
        this.folder = folder;
        this.makeItem = makeItem;
        ContentFolder.Changed += ClearCache;
    }

    /// <summary>What an item is made from.</summary>
    /// <param name="Scope">The values of the placeholders in the file's name, for this member of the family.</param>
    private sealed record Source(string Name, string File, Placeholders Scope);

    /// <summary>All names, families written out.</summary>
    internal IEnumerable<string> Names =>
        Sources.Values.Select(source => source.Name).Order(StringComparer.OrdinalIgnoreCase);

    private Dictionary<string, Source> Sources => sources ??= Search();

    internal bool Exists(string name) => Sources.ContainsKey(name);

    /// <summary>
    /// The item of a name, which is read once. None, and one line in the log, if there is no such file.
    /// </summary>
    internal T? Load(string name)
    {
        if (loaded.TryGetValue(name, out var known))
            return known;
        var faults = new TemplateFaults();
        var made = Read(name, faults);
        if (!Exists(name))
            Log.ErrorOnce($"No file \"{name}\" in {folder}");
        faults.WriteToLog();
        loaded[name] = made;
        return made;
    }

    /// <summary>Reads a file afresh and notes what is wrong in it.</summary>
    internal T? Read(string name, TemplateFaults faults)
    {
        if (!Sources.TryGetValue(name, out var source))
            return null;
        var shown = $"{folder}/{Path.GetFileName(source.File)}";
        try
        {
            return makeItem(
                source.Name,
                TemplateLine.Read(shown, File.ReadAllText(source.File), faults),
                source.Scope,
                faults
            );
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            faults.Add(shown, line: 0, e.Message);
            return null;
        }
    }

    internal void ClearCache()
    {
        sources = null;
        loaded.Clear();
    }

    private Dictionary<string, Source> Search()
    {
        var found = new Dictionary<string, Source>(StringComparer.OrdinalIgnoreCase);
        var root = ContentFolder.At(folder);
        if (!Directory.Exists(root))
            return found;
        var tables = ContentTables.ReadPalette();
        var files = Directory.GetFiles(root, "*" + Extension, SearchOption.AllDirectories);
        Array.Sort(files, StringComparer.Ordinal);
        // Families come last: where a member has the same name as a file of its own, the first one found stays.
        foreach (var file in files.OrderBy(f => f.Contains('{')))
        {
            var familyName = Path.GetFileNameWithoutExtension(file);
            foreach (var scope in FindMembers(familyName, tables))
            {
                var name = scope.Fill(familyName);
                found.TryAdd(name, new Source(name, file, scope));
            }
        }

        return found;
    }

    /// <summary>
    /// The values for each member of a family. Unlike those of templates and pictures, its name may also hold an entry
    /// of a table: "smoke-{c.name}" stands for "smoke-blue", "smoke-orange" and so on.
    /// </summary>
    private static List<Placeholders> FindMembers(string familyName, ContentTables tables)
    {
        List<Placeholders> members = [new(tables)];
        var tablesInName = ContentTables.PlaceholdersIn(familyName).Select(p => p.Split('.')[0]).Distinct();
        foreach (var table in tablesInName)
        {
            if (tables.Keys(table) is not { } keys)
                continue;
            // With two tables in the name, there is a member for each pair of their keys.
            members = [.. members.SelectMany(member => keys.Select(key => WithKey(member, table, key)))];
        }

        return members;

        Placeholders WithKey(Placeholders member, string table, string key)
        {
            var extended = new Placeholders(tables, member);
            extended.Set(table, key);
            return extended;
        }
    }
}
