using System.Globalization;
using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// A level document, or one element of it that holds others. Values are the texts of elements that are found by name;
/// whatever cannot be read is a <see cref="LevelException"/> that names the element.
/// </summary>
public sealed class LevelDocument
{
    /// <summary>Stands for an equal share of what the other percentages leave.</summary>
    public const float EqualShare = -1;

    /// <summary>No count, code or place of a level comes near.</summary>
    private const int MaxNumber = 100_000;

    private readonly XElement element;
    private readonly string path;

    public LevelDocument(XDocument document) : this(document.Root!, "")
    {
    }

    private LevelDocument(XElement element, string path)
    {
        this.element = element;
        this.path = path;
    }

    public bool Has(string name) => element.Element(name) is not null;

    /// <summary>Whether there is anything in an element; some lists may be there and empty.</summary>
    public bool HasValue(string name) => !string.IsNullOrEmpty(element.Element(name)?.Value);

    public LevelDocument Element(string name) => new(Require(name), path + name + "/");

    public LevelDocument? ElementOrNull(string name) => Has(name) ? Element(name) : null;

    /// <summary>All elements of this name that lie directly here.</summary>
    public List<LevelDocument> Elements(string name) =>
        [.. element.Elements(name).Select(part => new LevelDocument(part, path + name + "/"))];

    /// <summary>All elements of this name, at any depth, in the order in which they are written.</summary>
    public List<LevelDocument> Descendants(string name) =>
        [.. element.Descendants(name).Select(part => new LevelDocument(part, name + "/"))];

    public List<XElement> Rows(string name) => [.. element.Descendants(name)];

    // ---- Texts ----

    public string Value => element.Value;

    public string Text(string name) => Require(name).Value;

    public string Text(string name, string otherwise) => element.Element(name)?.Value ?? otherwise;

    /// <summary>Texts between commas; the list given when the element is missing.</summary>
    public List<string> Texts(string name, char between = ',') => [.. Text(name).Split(between)];

    public List<string> Texts(string name, List<string> otherwise, char between = ',') =>
        Has(name) ? Texts(name, between) : otherwise;

    // ---- Numbers and truth values ----

    public int Int(string name) => Int(path + name, Text(name));

    public int Int(string name, int otherwise) => Has(name) ? Int(name) : otherwise;

    /// <summary>A number that only makes sense within limits.</summary>
    public int IntWithin(string name, int least, int most) => Int(name) is var value && value >= least && value <= most
        ? value
        : throw new LevelException(path + name, string.Create(CultureInfo.InvariantCulture, $"{value} is not between {least} and {most}"));

    /// <summary>Points may be many more than anything else.</summary>
    public List<int> Scores(string name) => Texts(name).ConvertAll(text => Whole(path + name, text));

    public List<int> Ints(string name) => Ints(path + name, Text(name));

    public List<int> Ints(string name, List<int> otherwise) => Has(name) ? Ints(name) : otherwise;

    /// <summary>Lists between semicolons.</summary>
    public List<List<int>> IntGroups(string name) =>
        Has(name) ? Texts(name, ';').ConvertAll(group => Ints(path + name, group)) : [];

    public float Number(string name) => Number(path + name, Text(name));

    public List<float> Numbers(string name) => Texts(name).ConvertAll(text => Number(path + name, text));

    /// <summary>Percentages. Each -1 becomes an equal share of what the others leave of 100.</summary>
    public List<float> Shares(string name)
    {
        var shares = Numbers(name);
        Complete(shares);
        return shares;
    }

    /// <summary>What may come, and how often. The list "NAME" has its percentages in "NAMEProb", or in another element where it says so.</summary>
    /// <returns>Whether there is such a list.</returns>
    public bool ReadChances(string name, ref List<int> ids, ref List<float> shares, string? sharesName = null)
    {
        if (!Has(name)) return false;
        ids = Ints(name);
        shares = Shares(sharesName ?? name + "Prob");
        return true;
    }

    /// <summary>One count for each object; those that are left out are the usual count or the last one.</summary>
    public List<int> Counts(string name, int objects, bool repeatsLast = false)
    {
        if (!Has(name) || objects == 0) return [];
        // What is listed beyond the objects is of no interest, not even whether it is a number.
        var counts = Texts(name);
        var missing = repeatsLast ? counts[^1] : Board.DefaultCount;
        return [.. Enumerable.Range(0, objects).Select(i => Int(name, i < counts.Count ? counts[i] : missing))];
    }

    /// <summary>The powers hidden in objects; there may be fewer than objects.</summary>
    public List<int> Powers(string name, int objects) => [.. Texts(name, []).Take(objects).Select(text => text.ToIntOrDefault(0))];

    public bool Bool(string name) => Bool(path + name, Text(name));

    public List<bool> Bools(string name) => Texts(name).ConvertAll(text => Bool(path + name, text));

    // ---- Forms of values ----

    public static int Int(string name, string text) => Whole(name, text) is var value and >= -MaxNumber and <= MaxNumber
        ? value
        : throw new LevelException(name, $"{text} is too large for a level");

    public static List<int> Ints(string name, string text) => [.. text.Split(',').Select(item => Int(name, item))];

    /// <summary>Always with a decimal point: the player's language must not turn 12.5 into 125.</summary>
    public static float Number(string name, string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value)
            ? value
            : throw new LevelException(name, $"\"{text}\" is no number");

    public static void Complete(List<float> shares)
    {
        var given = shares.Where(share => share != EqualShare).Sum();
        var open = shares.Count(share => share == EqualShare);
        for (var i = 0; i < shares.Count; i++)
            if (shares[i] == EqualShare) shares[i] = (100 - given) / open;
    }

    private static int Whole(string name, string text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value)
            ? value
            : throw new LevelException(name, $"\"{text}\" is no whole number");

    private static bool Bool(string name, string text) =>
        bool.TryParse(text, out var value) ? value : throw new LevelException(name, $"\"{text}\" is neither True nor False");

    private XElement Require(string name) => element.Element(name) ?? throw new LevelException(path + name, "is missing");
}
