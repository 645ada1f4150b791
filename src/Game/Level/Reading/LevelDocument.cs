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

    public LevelDocument Element(string name) => new(Require(name), path + name + "/");

    public LevelDocument? ElementOrNull(string name) => Has(name) ? Element(name) : null;

    /// <summary>All elements of this name that lie directly here.</summary>
    public List<LevelDocument> Elements(string name) =>
        [.. element.Elements(name).Select(part => new LevelDocument(part, path + name + "/"))];

    /// <summary>All elements of this name, at any depth, in the order in which they are written.</summary>
    public List<LevelDocument> Descendants(string name) =>
        [.. element.Descendants(name).Select(part => new LevelDocument(part, name + "/"))];

    // ---- Rows of the grid ----

    /// <summary>The texts of all elements of this name, at any depth: one for each row of the grid.</summary>
    public List<string> Rows(string name) => [.. element.Descendants(name).Select(row => row.Value)];

    /// <summary>For each row, the ids of what lies on its cells; 0 is a plain sweet.</summary>
    internal List<List<int>> ThingIds() => Rows(ThingRow).ConvertAll(row => LevelText.Ints(ThingRow, row));

    // ---- Texts ----

    public string Value => element.Value;

    public string Text(string name) => Require(name).Value;

    public string Text(string name, string defaultValue) => element.Element(name)?.Value ?? defaultValue;

    /// <summary>The parts of a text that is divided by commas.</summary>
    public List<string> Texts(string name, char separator = ',') => [.. Text(name).Split(separator)];

    public List<string> Texts(string name, List<string> defaultValue, char separator = ',') =>
        Has(name) ? Texts(name, separator) : defaultValue;

    // ---- Numbers and truth values ----

    public int Int(string name) => LevelText.Int(path + name, Text(name));

    public int Int(string name, int defaultValue) => Has(name) ? Int(name) : defaultValue;

    /// <summary>A number that only makes sense within limits.</summary>
    public int IntWithin(string name, int min, int max)
    {
        var value = Int(name);
        if (value >= min && value <= max)
            return value;
        throw new LevelException(
            path + name,
            string.Create(CultureInfo.InvariantCulture, $"{value} is not between {min} and {max}")
        );
    }

    /// <summary>Points, which have no upper limit.</summary>
    public List<int> Scores(string name) => Texts(name).ConvertAll(text => LevelText.IntOfAnySize(path + name, text));

    public List<int> Ints(string name) => LevelText.Ints(path + name, Text(name));

    public List<int> Ints(string name, List<int> defaultValue) => Has(name) ? Ints(name) : defaultValue;

    /// <summary>Several lists, divided by semicolons: "1,2;3". None if the element is missing.</summary>
    public List<List<int>> IntGroups(string name) =>
        Has(name) ? Texts(name, ';').ConvertAll(group => LevelText.Ints(path + name, group)) : [];

    public float Number(string name) => LevelText.Number(path + name, Text(name));

    public List<float> Numbers(string name) => Texts(name).ConvertAll(text => LevelText.Number(path + name, text));

    /// <summary>Percentages. Those that the document leaves open share what the others leave of 100.</summary>
    public List<float> Percentages(string name)
    {
        var shares = Numbers(name);
        Shares.Complete(shares);
        return shares;
    }

    /// <summary>A count for each of so many objects. The document may name fewer.</summary>
    /// <param name="repeatsLast">The others get the last count that is named. Off: they get
    /// <see cref="ListedNumbers.Default"/>.</param>
    public List<int> Counts(string name, int objects, bool repeatsLast = false)
    {
        if (!Has(name) || objects == 0)
            return [];
        // The document may also name more. Those are not read, so they may be anything.
        var counts = Texts(name).Take(objects).Select(text => LevelText.Int(path + name, text)).ToList();
        var missing = repeatsLast ? counts[^1] : ListedNumbers.Default;
        while (counts.Count < objects)
            counts.Add(missing);
        return counts;
    }

    /// <summary>
    /// The numbers of the powers that are hidden in objects, for so many objects at most. 0 for what is no number.
    /// </summary>
    public List<int> Powers(string name, int objects) =>
        [.. Texts(name, []).Take(objects).Select(text => text.ToIntOrDefault(0))];

    public bool Bool(string name) => LevelText.Bool(path + name, Text(name));

    public List<bool> Bools(string name) => Texts(name).ConvertAll(text => LevelText.Bool(path + name, text));

    private XElement Require(string name) =>
        element.Element(name) ?? throw new LevelException(path + name, "is missing");
}
