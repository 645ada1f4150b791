using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What names and tags of board objects say. The name is "Candy_", the colour digit and markers after commas; the tag
/// is the kind. Two objects are alike when their whole names are equal.
/// </summary>
public static class BoardObject
{
    public const string CandyPrefix = "Candy_";

    /// <summary>Parts of specials that wear a ghost while a season runs: they look, move and sound different.</summary>
    public const string Ghost = "ghost", WrapperGhost = "soda idle_ghost";

    private const int ColourAt = 6;

    private static readonly string[] KindTags =
        [.. Enumerable.Range(0, ObjectKind.Count).Select(kind => kind.ToString(CultureInfo.InvariantCulture))];

    private static readonly string[] CandyNames =
        [.. Enumerable.Range(0, 10).Select(colour => CandyPrefix + colour.ToString(CultureInfo.InvariantCulture))];

    /// <summary>The <see cref="ObjectKind"/> in the tag; <see cref="ObjectKind.None"/> when it is no number.</summary>
    public static int Kind(this SceneObject candy)
    {
        var tag = candy.Tag;
        if (tag.Length == 0 || tag.Length > 3) return ObjectKind.None;
        var kind = 0;
        foreach (var digit in tag)
        {
            if (digit is < '0' or > '9') return ObjectKind.None;
            kind = kind * 10 + digit - '0';
        }

        return kind;
    }

    public static bool IsKind(this SceneObject candy, int kind) => candy.Kind() == kind;

    public static void SetKind(this SceneObject candy, int kind) => candy.Tag = KindTags[kind];

    /// <summary>The colour 1 to 7 in the name; 0 when it has none.</summary>
    public static int Colour(this SceneObject candy) =>
        candy.Name.Length > ColourAt && candy.Name[ColourAt] is >= '1' and <= '7' and var digit ? digit - '0' : 0;

    /// <summary>The name of a plain candy of a colour.</summary>
    public static string CandyName(int colour) => CandyNames[colour];

    /// <summary>The name without its markers.</summary>
    public static string PlainName(this SceneObject candy)
    {
        var comma = candy.Name.IndexOf(',');
        return comma < 0 ? candy.Name : candy.Name[..comma];
    }
}
