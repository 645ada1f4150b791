using System.Globalization;
using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Reads values from the XML document of a level, or from one element of it that holds others. Each value is the text
/// of an element, found by its name. If the text makes no sense, or the element is missing and no other value is given
/// for that, a <see cref="LevelException"/> names the element.
/// </summary>
public sealed class LevelDocument
{
    /// <summary>The element for a row of ids, which say what lies on each cell.</summary>
    internal const string ThingRow = "CandyTag";

    private readonly XElement element;

    /// <summary>The names of the elements around the values, such as "Orders/". Messages begin with it.</summary>
    private readonly string path;

    public LevelDocument(XDocument document)
        : this(document.Root!, "") { }

    private LevelDocument(XElement element, string path)
    {
        this.element = element;
        this.path = path;
    }

    public bool Has(string name) => element.Element(name) is not null;

    /// <summary>Whether the element is there and not empty.</summary>
    public bool HasValue(string name) => !string.IsNullOrEmpty(element.Element(name)?.Value);

    public LevelDocument GetElement(string name) => new(Require(name), path + name + "/");

    public LevelDocument? FindElement(string name) => Has(name) ? GetElement(name) : null;

    /// <summary>All elements of this name that lie directly here.</summary>
    public List<LevelDocument> GetElements(string name) =>
        [.. element.Elements(name).Select(part => new LevelDocument(part, path + name + "/"))];

    /// <summary>All elements of this name, at any depth, in the order in which they are written.</summary>
    public List<LevelDocument> Descendants(string name) =>
        [.. element.Descendants(name).Select(part => new LevelDocument(part, name + "/"))];

    // ---- Rows of the grid ----

    /// <summary>The texts of all elements of this name, at any depth: one for each row of the grid.</summary>
    public List<string> GetRows(string name) => [.. element.Descendants(name).Select(row => row.Value)];

    /// <summary>For each row, the ids of what lies on its cells; 0 is a plain sweet.</summary>
    internal List<List<int>> GetThingIds() => GetRows(ThingRow).ConvertAll(row => LevelText.ParseInts(ThingRow, row));

    // ---- Texts ----

    public string Value => element.Value;

    public string GetText(string name) => Require(name).Value;

    public string GetText(string name, string defaultValue) => element.Element(name)?.Value ?? defaultValue;

    /// <summary>The parts of a text that is divided by commas.</summary>
    public List<string> GetTexts(string name, char separator = ',') => [.. GetText(name).Split(separator)];

    public List<string> GetTexts(string name, List<string> defaultValue, char separator = ',') =>
        Has(name) ? GetTexts(name, separator) : defaultValue;

    // ---- Numbers and truth values ----

    public int GetInt(string name) => LevelText.ParseInt(path + name, GetText(name));

    public int GetInt(string name, int defaultValue) => Has(name) ? GetInt(name) : defaultValue;

    /// <summary>A number that only makes sense within limits.</summary>
    public int GetIntWithin(string name, int min, int max)
    {
        var value = GetInt(name);
        if (value >= min && value <= max)
            return value;
        throw new LevelException(
            path + name,
            string.Create(CultureInfo.InvariantCulture, $"{value} is not between {min} and {max}")
        );
    }

    /// <summary>Points, which have no upper limit.</summary>
    public List<int> GetScores(string name) => GetTexts(name).ConvertAll(text => LevelText.ParseUnlimitedInt(path + name, text));

    public List<int> GetInts(string name) => LevelText.ParseInts(path + name, GetText(name));

    public List<int> GetInts(string name, List<int> defaultValue) => Has(name) ? GetInts(name) : defaultValue;

    /// <summary>Several lists, divided by semicolons: "1,2;3". None if the element is missing.</summary>
    public List<List<int>> GetIntGroups(string name) =>
        Has(name) ? GetTexts(name, ';').ConvertAll(group => LevelText.ParseInts(path + name, group)) : [];

    public float GetFloat(string name) => LevelText.ParseFloat(path + name, GetText(name));

    public List<float> GetFloats(string name) => GetTexts(name).ConvertAll(text => LevelText.ParseFloat(path + name, text));

    /// <summary>Percentages. Those that the document leaves open share what the others leave of 100.</summary>
    public List<float> GetPercentages(string name)
    {
        var shares = GetFloats(name);
        Shares.Complete(shares);
        return shares;
    }

    /// <summary>
    /// A count for each of so many objects; none if the element is missing. The document may name fewer.
    /// </summary>
    /// <param name="repeatsLast">
    /// The others get the last count that is named. Off: they get <see cref="StartCountSource.Default"/>.
    /// </param>
    public List<int> GetCounts(string name, int objects, bool repeatsLast = false)
    {
        if (!Has(name) || objects == 0)
            return [];
        // The document may also name more. Those are not read, so they may be anything.
        var counts = GetTexts(name).Take(objects).Select(text => LevelText.ParseInt(path + name, text)).ToList();
        var missing = repeatsLast ? counts[^1] : StartCountSource.Default;
        while (counts.Count < objects)
            counts.Add(missing);
        return counts;
    }

    /// <summary>
    /// The numbers of the powers that are hidden in objects, for so many objects at most. 0 for what is no number.
    /// </summary>
    public List<int> GetPowers(string name, int objects) =>
        [.. GetTexts(name, []).Take(objects).Select(text => text.ToIntOrDefault(0))];

    public bool GetBool(string name) => LevelText.ParseBool(path + name, GetText(name));

    public List<bool> GetBools(string name) => GetTexts(name).ConvertAll(text => LevelText.ParseBool(path + name, text));

    private XElement Require(string name) =>
        element.Element(name) ?? throw new LevelException(path + name, "is missing");
}
