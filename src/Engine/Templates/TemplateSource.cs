namespace Pelloria.Engine;

/// <summary>A template file, or one member of a family that shares a file.</summary>
internal sealed class TemplateSource(
    string path,
    string fullPath,
    string shownFile,
    ContentTables tables,
    Dictionary<string, string> family
)
{
    /// <summary>The lines of the file, and what is wrong with them; none before it is read.</summary>
    private (List<TemplateLine> Lines, TemplateFaults Damage)? content;

    /// <summary>
    /// Path below the templates folder without the ending: upper and lower case as on disk, placeholders filled in.
    /// </summary>
    internal string Path => path;

    internal string Name { get; } = path[(path.LastIndexOf('/') + 1)..];

    /// <summary>For messages: the path from the content folder on.</summary>
    internal string ShownFile => shownFile;

    internal ContentTables Tables => tables;

    /// <summary>Values of the placeholders in the file name.</summary>
    internal IReadOnlyDictionary<string, string> Family => family;

    internal Template Template => field ??= new Template(this);

    /// <summary>Reads the file once; every reader hears of its damaged lines.</summary>
    internal List<TemplateLine> ReadLines(TemplateFaults faults)
    {
        content ??= ReadFile();
        var (lines, damage) = content.Value;
        foreach (var fault in damage.All)
            faults.Add(fault.File, fault.Line, fault.Cause);
        return lines;
    }

    private (List<TemplateLine> Lines, TemplateFaults Damage) ReadFile()
    {
        var damage = new TemplateFaults();
        try
        {
            return (TemplateLine.Read(shownFile, File.ReadAllText(fullPath), damage), damage);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            damage.Add(shownFile, line: 0, e.Message);
            return ([], damage);
        }
    }

    /// <summary>The names in its "with" lines: "icon" and "text" for <c>with icon=star text</c>.</summary>
    internal HashSet<string> Parameters(TemplateFaults faults)
    {
        var words = ReadLines(faults).Where(line => line.FirstWord == "with").SelectMany(line => line.Words.Skip(1));
        return [.. words.Select(word => word.Key ?? word.Value)];
    }
}
