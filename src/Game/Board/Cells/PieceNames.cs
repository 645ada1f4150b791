using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reads and writes what the names and tags of pieces say. The tag is the <see cref="PieceKind"/>. The name is
/// "Candy_", the digit of the colour, and sometimes markers after commas: "Candy_3,pretzel". Pieces match when their
/// whole names are equal.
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

    private static readonly string[] SweetNames =
    [
        .. Enumerable.Range(0, 10).Select(colour => NamePrefix + colour.ToString(CultureInfo.InvariantCulture)),
    ];

    /// <summary>The <see cref="PieceKind"/> in the tag; <see cref="PieceKind.None"/> when it is no number.</summary>
    public static int Kind(this SceneObject piece)
    {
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

    /// <summary>The colour 1 to 7 in the name; 0 when it has none.</summary>
    public static int Colour(this SceneObject piece) =>
        piece.Name.Length > ColourAt && piece.Name[ColourAt] is >= '1' and <= '7' and var digit ? digit - '0' : 0;

    /// <summary>The name of a plain sweet of a colour.</summary>
    public static string SweetName(int colour) => SweetNames[colour];

    /// <summary>The name without its markers.</summary>
    public static string PlainName(this SceneObject piece)
    {
        var comma = piece.Name.IndexOf(',');
        return comma < 0 ? piece.Name : piece.Name[..comma];
    }
}
