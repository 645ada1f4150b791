using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The object on a cell of a written board. Its word there has the colour, the kind and a number: "3" is a plain sweet
/// of colour 3, "3:1" an object of kind 1 in colour 3, "0:35:4" one of kind 35 without colour and with number 4.
/// </summary>
/// <remarks><see cref="CasePieceMaker"/> puts it on the board.</remarks>
/// <param name="Kind">One of <see cref="PieceKind"/>.</param>
/// <param name="Number">
/// What the object counts, such as what a jar still needs. Where a kind has several forms, it can stand for one of them
/// (<see cref="ThingForm.NumberOnWrittenBoards"/>). Null if there is none, or any will do.
/// </param>
public readonly record struct CasePiece(int Colour, int Kind, int? Number)
{
    // ---- Words for cells without an object ----

    public const string NoCell = "x";
    public const string NoPiece = "-";

    /// <summary>In what a test expects: whatever the cell holds is right.</summary>
    public const string Anything = "?";

    /// <summary>
    /// Names of the texts that can hold an object's count. If it has several of them, the first in this list counts.
    /// </summary>
    private static readonly string[] CountTexts = [Board.CountPart, Board.NeedPart, Board.LabelPart, Board.HealthPart];

    // ---- Words ----

    public static CasePiece Parse(string word)
    {
        var parts = Array.ConvertAll(word.Split(':'), part => int.Parse(part, CultureInfo.InvariantCulture));
        return new CasePiece(
            parts[0],
            parts.Length > 1 ? parts[1] : PieceKind.Sweet,
            parts.Length > 2 ? parts[2] : null
        );
    }

    /// <summary>The word for what lies on a cell.</summary>
    public static string Write(Cell cell)
    {
        if (cell.IsHole)
            return NoCell;
        return cell.Piece == null ? NoPiece : Of(cell.Piece).ToWord();
    }

    private string ToWord()
    {
        if (Number is { } number)
            return string.Create(CultureInfo.InvariantCulture, $"{Colour}:{Kind}:{number}");
        if (Kind == PieceKind.Sweet)
            return Colour.ToString(CultureInfo.InvariantCulture);
        return string.Create(CultureInfo.InvariantCulture, $"{Colour}:{Kind}");
    }

    /// <summary>
    /// Whether a cell holds what a word says. A number that the word leaves out may be any: "3:1" also fits "3:1:5".
    /// </summary>
    public static bool Fits(string word, Cell cell)
    {
        if (word == Anything)
            return true;
        if (word is NoCell or NoPiece || cell.IsHole || cell.Piece == null)
            return Write(cell) == word;

        var wanted = Parse(word);
        var piece = Of(cell.Piece);
        var isNumberRight = wanted.Number is null || wanted.Number == piece.Number;
        return wanted.Colour == piece.Colour && wanted.Kind == piece.Kind && isNumberRight;
    }

    // ---- What an object says of itself ----

    private static CasePiece Of(SceneObject piece) => new(piece.Colour(), piece.Kind(), CountOf(piece));

    public static int? CountOf(SceneObject piece)
    {
        foreach (var name in CountTexts)
            if (
                piece.FindText(name) is { } text
                && int.TryParse(text.Text, CultureInfo.InvariantCulture, out var count)
            )
                return count;
        return null;
    }

    /// <summary>
    /// Writes a text of an object. If it has none of that name, it gets one that is hidden, like the numbers that the
    /// game itself keeps there.
    /// </summary>
    public static void SetText(SceneObject piece, string child, string value)
    {
        var text = piece.FindText(child);
        if (text == null)
        {
            var made = new SceneObject(child, piece);
            made.SetActive(false);
            text = made.Add<TextView>();
        }

        text.Text = value;
    }
}
