using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Pelloria.Game;

/// <summary>What a picked id means: the name that the code has for it, in words.</summary>
public static partial class EditorWords
{
    private static readonly (int Id, string Name)[] Cells = ConstantsOf(typeof(CellCode)), Things = ConstantsOf(typeof(LevelId));

    /// <summary>Things that those who make levels know by other words than the code.</summary>
    private static readonly Dictionary<int, string> Familiar = new()
    {
        [LevelId.Sweets] = "Candies",
        [LevelId.CookieJar] = "Fruit basket",
        [LevelId.Painter] = "Object D",
        [LevelId.IceBags] = "Colour diamonds",
        [LevelId.IceCreamMachine] = "Ice cream filler",
        [LevelId.CookieJars] = "Fruit baskets",
    };

    public static string OfCell(int code)
    {
        switch (code)
        {
            case CellCode.Hole: return "Gap: sweets fall through";
            case CellCode.HoleWithoutFrame: return "Wall: nothing falls through";
            case GameEditor.TeleportCode: return "Teleport: two ends are a pair";
        }

        var (id, name) = Cells.Last(one => one.Id <= code);
        var look = CellLook.Of(code);
        List<string> words = [name];
        if (CellCode.IsCloud(code)) words[0] += $" {code - id + 1}";
        if (CellCode.IsLayerStack(code)) words[0] = $"Layers: {code - id + (code < CellCode.Snow ? 1 : 4)}";
        if (look.Hits > 0) words.Add($"{look.Hits} {(look.Hits == 1 ? "hit" : "hits")}");
        if (look.JellyCount > 0 && look.Cover is not null | CellCode.IsSpreadJam(code)) words.Add($"{look.JellyCount} jelly");
        return string.Join(", ", words);
    }

    public static string OfThing(int id)
    {
        if (id == 0) return "Nothing";
        if (id is >= LevelId.ColouredSpecials and <= LevelId.LastColouredSpecial)
        {
            var (colour, form) = Math.DivRem(id - LevelId.ColouredSpecials, 3);
            return $"{new[] { "Stripe side", "Stripe up", "Wrapper" }[form]}, {GameEditor.SweetNames[colour + 1]}";
        }

        // The ids of wanted colours have no form, and the first of them is a gift box.
        var thing = Form.Of(id);
        var (first, name) = Things.Last(one => one.Id <= (thing?.Id ?? id));
        name = Familiar.GetValueOrDefault(first, name);
        var sweet = thing?.ColourOf(id) ?? (first == LevelId.WantedColours ? id - first + 1 : 0);
        return sweet > 0 ? $"{name}, {GameEditor.SweetNames[sweet]}" : name;
    }

    /// <summary>Without those that only mark the end of a range. Of two names for one number the plain one is better.</summary>
    private static (int Id, string Name)[] ConstantsOf(Type type) =>
    [
        .. type.GetFields(BindingFlags.Public | BindingFlags.Static).Where(field => field.IsLiteral && !field.Name.StartsWith("Last", StringComparison.Ordinal))
            .Select(field => ((int)field.GetRawConstantValue()!, field.Name)).OrderBy(one => one.Item1).ThenByDescending(one => one.Name.StartsWith("First", StringComparison.Ordinal))
            .Select(one => (one.Item1, InWords(one.Name.StartsWith("First", StringComparison.Ordinal) ? one.Name["First".Length..] : one.Name))),
    ];

    /// <summary>"VacantStone" is "Vacant stone", but "ObjectA3" is "Object A3".</summary>
    private static string InWords(string name) => name[0] + Word().Replace(name[1..], match => " " + (char.IsLower(match.Value[^1]) ? match.Value.ToLower(CultureInfo.InvariantCulture) : match.Value));

    [GeneratedRegex("[A-Z][a-z]|[A-Z]?[0-9]+|[A-Z]")]
    private static partial Regex Word();
}
