using System.Xml;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The texts of one language, read from its file. Blanks and line breaks are kept; of equal ids the first one counts.
/// </summary>
public sealed class TextTable
{
    private const string English = "EN";

    public Dictionary<string, string> ById { get; } = [];

    /// <summary>
    /// As they stand in the file; behind them the English ones, by which labels of templates are found.
    /// </summary>
    public List<(string Id, string Text)> InOrder { get; } = [];

    /// <summary>Why the table is not complete; null if it is.</summary>
    public string? Fault { get; private set; }

    /// <summary>Reads a language, with English texts for those that it lacks. May run on another thread.</summary>
    public static TextTable ReadLanguage(string code)
    {
        var table = Read(PathOf(code));
        if (code == English)
            return table;
        var english = Read(PathOf(English));
        table.InOrder.AddRange(english.InOrder);
        foreach (var (id, text) in english.InOrder)
            table.ById.TryAdd(id, text);
        return table;
    }

    public static string PathOf(string code) => "Locales/strings-" + code;

    public static TextTable Read(string path)
    {
        var table = new TextTable();
        if (Resources.ReadText(path) is not { } text)
        {
            table.Fault = $"there is no file {path}";
            return table;
        }

        try
        {
            table.Fill(XDocument.Parse(text, LoadOptions.PreserveWhitespace | LoadOptions.SetLineInfo), path);
        }
        catch (XmlException e)
        {
            table.Fault = $"{path}: {e.Message}";
        }

        return table;
    }

    private void Fill(XDocument document, string path)
    {
        foreach (var entry in document.Descendants("string"))
        {
            if (entry.Attribute("name") is not { } name)
            {
                var line = ((IXmlLineInfo)entry).LineNumber;
                Fault = $"{path}, line {line}: a text without a name; those behind it are missing";
                return;
            }

            if (ById.TryAdd(name.Value, entry.Value))
                InOrder.Add((name.Value, entry.Value));
        }
    }
}
