using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The document of a level while the editor writes it. Each element is added behind the last one.</summary>
internal sealed class LevelDocumentBuilder
{
    /// <summary>A document with the elements that every level has. <see cref="Set"/> replaces their values.</summary>
    private const string Template = "Xmls/Levels/LevelTemplate";

    internal XElement Root { get; } =
        XElement.Parse(Resources.ReadText(Template) ?? throw new LevelException(Template, "is missing"));

    /// <summary>Lists of chances that are not set properly. The level is saved without them.</summary>
    internal List<string> SkippedChances { get; } = [];

    /// <summary>Fills in one of the elements that every level has.</summary>
    internal void Set(string name, string value) => Root.SetElementValue(name, value);

    internal void Add(string name, string value) => Root.Add(new XElement(name, value));

    /// <summary>Adds the element only if there is a value.</summary>
    internal void AddIfNotEmpty(string name, string value)
    {
        if (value.Length > 0)
            Add(name, value);
    }

    /// <summary>Adds an element that holds others.</summary>
    internal XElement AddTable(string name, params XElement[] parts)
    {
        var table = new XElement(name, parts);
        Root.Add(table);
        return table;
    }

    internal void AddList(string name, IEnumerable<string> entries) => Root.Add(ListElement(name, entries));

    /// <summary>An element with several values: "1,2,3".</summary>
    internal static XElement ListElement(string name, IEnumerable<string> entries) =>
        new(name, string.Join(',', entries));

    internal static string BoolText(bool truth) => truth ? "True" : "False";
}
