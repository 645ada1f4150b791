using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A word of a written board: "3" is a sweet of colour 3, "3:1" colour 3 of kind 1, "0:35:4" kind 35 with count 4,
/// "-" a cell without an object, "x" no cell.
/// </summary>
public readonly record struct CasePiece(int Colour, int Kind, int? Count)
{
    public const string NoCell = "x";
    public const string NoPiece = "-";
    public const string Anything = "?";

    /// <summary>Texts of an object that can hold its count, the one that players see first.</summary>
    private static readonly string[] CountTexts = ["main", "hide", "counter", "health"];

    /// <summary>Kinds that a sweet is turned into during play too.</summary>
    private static readonly Dictionary<int, int> Specials = new()
    {
        [PieceKind.StripeUp] = SpecialType.StripeUp,
        [PieceKind.StripeSide] = SpecialType.StripeSide,
        [PieceKind.Wrapper] = SpecialType.Wrapper,
        [PieceKind.ColourBomb] = SpecialType.ColourBomb,
        [PieceKind.ExtraTime] = SpecialType.ExtraTime,
        [PieceKind.ExtraMoves] = SpecialType.ExtraMoves,
        [PieceKind.SpecialSweet] = SpecialType.SpecialSweet,
        [PieceKind.WrapperPlus] = SpecialType.WrapperPlus,
        [PieceKind.Plus] = SpecialType.Plus,
        [PieceKind.FreezeBlast] = SpecialType.FreezeBlast,
        [PieceKind.RocketSquare] = SpecialType.RocketSquare,
    };

    public static CasePiece Parse(string word)
    {
        var parts = Array.ConvertAll(word.Split(':'), part => int.Parse(part, CultureInfo.InvariantCulture));
        return new CasePiece(
            parts[0],
            parts.Length > 1 ? parts[1] : PieceKind.Sweet,
            parts.Length > 2 ? parts[2] : null
        );
    }

    public static string Write(Cell cell)
    {
        if (cell.Code < CellCode.FirstCell)
            return NoCell;
        if (cell.Piece == null)
            return NoPiece;
        var kind = cell.Piece.Kind();
        var colour = cell.Piece.Colour();
        if (CountOf(cell.Piece) is { } count)
            return string.Create(CultureInfo.InvariantCulture, $"{colour}:{kind}:{count}");
        if (kind == PieceKind.Sweet)
            return colour.ToString(CultureInfo.InvariantCulture);
        return string.Create(CultureInfo.InvariantCulture, $"{colour}:{kind}");
    }

    /// <summary>Whether a cell shows what a word says; a count that the word leaves out may be any.</summary>
    public static bool Fits(string word, Cell cell)
    {
        if (word == Anything)
            return true;
        var found = Write(cell);
        if (found == word)
            return true;
        if (word is NoCell or NoPiece)
            return false;
        // "3:1" fits "3:1:5", but "3" does not fit "3:1".
        var differsInCount = found.StartsWith(word + ":", StringComparison.Ordinal);
        return differsInCount && Parse(word).Kind == cell.Piece!.Kind();
    }

    public static int? CountOf(SceneObject piece)
    {
        foreach (var name in CountTexts)
            if (piece.TextOf(name) is { } text && int.TryParse(text.Text, CultureInfo.InvariantCulture, out var count))
                return count;
        return null;
    }

    /// <summary>
    /// Turns the plain sweet on a cell into this. A kind without a form becomes a sweet with that kind as its tag.
    /// </summary>
    public void Make(Board board, Cell cell)
    {
        if (Kind == PieceKind.Sweet && Count is null)
            return;
        if (Specials.TryGetValue(Kind, out var special))
        {
            board.StartRoutine(board.Specials.TurnIntoSpecial(cell, special, SpecialOrigin.LevelStart));
            return;
        }

        if (Board.WrittenForm(this) is { } form)
            MakeForm(form, board, cell);
        else
            MakeSweetOfKind(board, cell.Piece!);
    }

    private void MakeForm(ThingForm form, Board board, Cell cell)
    {
        // Some things take their count from the front of the list that a level gives them, others are told it.
        if (Count is not null && form.Counts is not null)
            form.Counts.List(board).Insert(0, Count.Value);
        var piece = cell.Piece!;
        var colour = form.HasColours ? piece.Colour() : 0;
        form.Make!(new SpawnContext(board, piece, colour) { Cell = cell, Count = Count });
    }

    private void MakeSweetOfKind(Board board, SceneObject piece)
    {
        piece.SetKind(Kind);
        board.ExchangeColour(piece, piece.Colour(), isSpare: true);
        if (Count is { } count)
            SetText(piece, "main", count.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Writes a text of an object, and adds it when it has none of that name.</summary>
    public static void SetText(SceneObject piece, string child, string value)
    {
        var text = piece.TextOf(child);
        if (text == null)
        {
            var made = new SceneObject(child, piece);
            made.SetActive(false);
            text = made.Add<TextView>();
        }

        text.Text = value;
    }
}
