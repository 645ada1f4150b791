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
    private (List<TemplateLine> Top, TemplateFaults Damage)? lines;

    /// <summary>Path below the templates folder without the ending, as written on disk.</summary>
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
        var read = lines ?? ReadFile();
        lines = read;
        foreach (var fault in read.Damage.All)
            faults.Add(fault.File, fault.Line, fault.Cause);
        return read.Top;
    }

    private (List<TemplateLine> Top, TemplateFaults Damage) ReadFile()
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

    internal HashSet<string> Parameters(TemplateFaults faults) =>
        [
            .. ReadLines(faults)
                .Where(l => l.Head == "with")
                .SelectMany(l => l.Words.Skip(1))
                .Select(w => w.Key ?? w.Value),
        ];
}
