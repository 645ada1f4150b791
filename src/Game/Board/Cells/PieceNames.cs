using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reads and writes what a piece is. Its tag is the number of its <see cref="PieceKind"/>. Its name has the colour, and
/// says with what it matches: "Candy_3" is a sweet of colour 3, "Candy_3,pretzel" something else in that colour. Pieces
/// match when their whole names are equal.
/// </summary>
public static class PieceNames
{
    public const string NamePrefix = "Candy_";

    /// <summary>Markers of colour bombs and party packs, which no match can begin with.</summary>
    internal const string BombMarker = ",Chocolate",
        PartyPackMarker = ",ppObj";

    private static readonly int ColourAt = NamePrefix.Length;

    private static readonly string[] KindTags =
    [
        .. Enumerable.Range(0, PieceKind.Count).Select(kind => kind.ToString(CultureInfo.InvariantCulture)),
    ];

    /// <summary>The names for each digit that can stand for a colour. 0 means none.</summary>
    private static readonly string[] SweetNames =
    [
        .. Enumerable.Range(0, 10).Select(colour => NamePrefix + colour.ToString(CultureInfo.InvariantCulture)),
    ];

    // ---- The tag ----

    /// <summary>The <see cref="PieceKind"/> in the tag; <see cref="PieceKind.None"/> when it is no number.</summary>
    public static int Kind(this SceneObject piece)
    {
        // Digit by digit, which is faster than to parse: during play, nothing is asked as often as this.
        var tag = piece.Tag;
        if (tag.Length == 0 || tag.Length > 3)
            return PieceKind.None;
        var kind = 0;
        foreach (var digit in tag)
        {
            if (digit is < '0' or > '9')
                return PieceKind.None;
            kind = kind * 10 + digit - '0';
        }

        return kind;
    }

    public static bool IsKind(this SceneObject piece, int kind) => piece.Kind() == kind;

    public static void SetKind(this SceneObject piece, int kind) => piece.Tag = KindTags[kind];

    /// <summary>The parts of some things have other numbers in their tags. 0 when it is none.</summary>
    public static int TagNumber(this SceneObject part) => part.Tag.ToIntOrDefault(0);

    // ---- The name ----

    /// <summary>The colour 1 to 7 in the name; 0 when it has none.</summary>
    public static int Colour(this SceneObject piece)
    {
        var hasColour = piece.Name.Length > ColourAt && piece.Name[ColourAt] is >= '1' and <= '7';
        return hasColour ? piece.Name[ColourAt] - '0' : 0;
    }

    /// <summary>The name of a plain sweet of a colour.</summary>
    public static string SweetName(int colour) => SweetNames[colour];

    /// <summary>
    /// Pieces match if their whole names are equal. With a word behind its colour, as in "Candy_3,Star", a thing no
    /// longer matches the sweets of that colour.
    /// </summary>
    /// <param name="word">What the thing is. Nothing else reads it.</param>
    internal static void PreventSweetMatches(this SceneObject piece, string word) => piece.Name += "," + word;

    /// <summary>The name without its markers.</summary>
    public static string PlainName(this SceneObject piece)
    {
        var comma = piece.Name.IndexOf(',');
        return comma < 0 ? piece.Name : piece.Name[..comma];
    }
}
