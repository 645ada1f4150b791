using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A word of a written board: "3" is a candy of colour 3, "3:1" colour 3 of kind 1, "0:35:4" kind 35 with count 4,
/// "-" a cell without an object, "x" no cell.
/// </summary>
public readonly record struct CaseObject(int Colour, int Kind, int? Count)
{
    public const string NoCell = "x";
    public const string NoObject = "-";
    public const string Anything = "?";

    /// <summary>Texts of an object that can hold its count, the one that players see first.</summary>
    private static readonly string[] CountTexts = ["main", "hide", "counter", "health"];

    /// <summary>Kinds that a candy is turned into during play too.</summary>
    private static readonly Dictionary<int, int> Specials = new()
    {
        [ObjectKind.StripeUp] = PowerType.StripeUp,
        [ObjectKind.StripeSide] = PowerType.StripeSide,
        [ObjectKind.Wrapper] = PowerType.Wrapper,
        [ObjectKind.ColourBomb] = PowerType.ColourBomb,
        [ObjectKind.ExtraTime] = PowerType.ExtraTime,
        [ObjectKind.ExtraMoves] = PowerType.ExtraMoves,
        [ObjectKind.Special] = PowerType.Special,
        [ObjectKind.WrapperPlus] = PowerType.WrapperPlus,
        [ObjectKind.Plus] = PowerType.Plus,
        [ObjectKind.FreezeBlast] = PowerType.FreezeBlast,
        [ObjectKind.RocketSquare] = PowerType.RocketSquare,
    };

    public static CaseObject Parse(string word)
    {
        var parts = Array.ConvertAll(word.Split(':'), part => int.Parse(part, CultureInfo.InvariantCulture));
        return new CaseObject(parts[0], parts.Length > 1 ? parts[1] : ObjectKind.Candy, parts.Length > 2 ? parts[2] : null);
    }

    public static string Write(BlockManager cell)
    {
        if (cell._BlockType < CellCode.FirstCell) return NoCell;
        if (cell._Candy == null) return NoObject;
        var kind = cell._Candy.Kind();
        var colour = cell._Candy.Colour();
        if (CountOf(cell._Candy) is { } count) return string.Create(CultureInfo.InvariantCulture, $"{colour}:{kind}:{count}");
        return string.Create(CultureInfo.InvariantCulture, $"{colour}{(kind == ObjectKind.Candy ? "" : ":" + kind)}");
    }

    /// <summary>Whether a cell shows what a word says; a count that the word leaves out may be any.</summary>
    public static bool Fits(string word, BlockManager cell)
    {
        if (word == Anything) return true;
        var found = Write(cell);
        return found == word || (word is not (NoCell or NoObject) && found.StartsWith(word + ":", StringComparison.Ordinal)
            && Parse(word).Kind == cell._Candy!.Kind());
    }

    public static int? CountOf(SceneObject candy)
    {
        foreach (var name in CountTexts)
            if (candy.TextOf(name) is { } text && int.TryParse(text.Text, CultureInfo.InvariantCulture, out var count)) return count;
        return null;
    }

    /// <summary>Turns the plain candy on a cell into this. A kind without a form becomes a candy with that kind as its tag.</summary>
    public void Make(GamePlay board, BlockManager cell)
    {
        if (Kind == ObjectKind.Candy && Count is null) return;
        if (Specials.TryGetValue(Kind, out var power))
        {
            board.StartRoutine(board.Specials.AddPowerEffectToCandy(cell, power, isFromLevelStart: true));
            return;
        }

        var candy = cell._Candy!;
        if (GamePlay.WrittenForm(this) is { } form)
        {
            if (Count is { } given && form.Counts is { } counts) counts.List(board).Insert(0, given);
            form.Make!(new SpawnContext(board, candy, form.HasColours ? candy.Colour() : 0) { Cell = cell, Count = Count });
            return;
        }

        candy.SetKind(Kind);
        board.changeCandyColor(candy, candy.Colour(), true);
        if (Count is { } count) SetText(candy, "main", count.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Writes a text of an object, and adds it when it has none of that name.</summary>
    public static void SetText(SceneObject candy, string child, string value)
    {
        var text = candy.TextOf(child);
        if (text == null)
        {
            var made = new SceneObject(child, candy);
            made.SetActive(false);
            text = made.Add<TextView>();
        }

        text.Text = value;
    }
}
