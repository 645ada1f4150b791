using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// One look of a thing that levels can name. New levels, the top edge, written boards and the editor all find it by its
/// ids.
/// </summary>
/// <param name="Id">Of <see cref="LevelId"/>; where there is one for each colour, the first of them.</param>
/// <param name="Picture">In the editor; {c} stands for the colour.</param>
/// <param name="Make">Turns a sweet into the thing. None for ids that only say something about the colours of their
/// cells.</param>
public sealed record Form(int Id, string Picture, Action<SpawnContext>? Make = null)
{
    /// <summary>
    /// The id of what never stands in a level's rows: it enters from the top, or a written board has it.
    /// </summary>
    public const int NotInRows = -1;

    private const int Colours = 7;

    public static IReadOnlyList<Form> All => Board.Tables.Forms;

    /// <summary>It has an id for each colour.</summary>
    public bool HasColours { get; init; }

    /// <summary>That of its first id.</summary>
    public int FirstColour { get; init; } = 1;

    /// <summary>From the id of a colour to that of the next, where several forms take turns.</summary>
    public int Step { get; init; } = 1;

    /// <summary>When the sweet below it gets its colour.</summary>
    public CellColour CellColour { get; init; }

    /// <summary>
    /// The count by which written boards tell it from other forms of its kind; they take the first one without.
    /// </summary>
    public int? Written { get; init; }

    /// <summary>What levels say of each one on the board.</summary>
    public LevelCounts? Counts { get; init; }

    /// <summary>The ways in which it enters from the top.</summary>
    public IReadOnlyList<FromTopKind> FromTop { get; init; } = [];

    public IEnumerable<int> Ids =>
        Enumerable.Range(0, HasColours ? Colours - FirstColour + 1 : 1).Select(place => Id + place * Step);

    /// <summary>None for ids that no level may use.</summary>
    public static Form? Of(int id) => Board.Tables.FormsById.GetValueOrDefault(id);

    /// <summary>0 for a form without colours.</summary>
    public int ColourOf(int id) => HasColours ? (id - Id) / Step + FirstColour : 0;

    public string PictureOf(int id) => Picture.Replace("{c}", ColourOf(id).ToString(CultureInfo.InvariantCulture));
}

/// <summary>Whether the first sweet of a cell has the colour of the thing that will stand there.</summary>
public enum CellColour
{
    Any,

    /// <summary>Known before the first sweets are chosen.</summary>
    First,

    /// <summary>Given once the first sweets lie there. They can stand in a match too.</summary>
    Later,
}

public delegate ref List<int> BoardList(Board board);

/// <summary>A number for each thing of a form, in the order of their cells.</summary>
/// <param name="Element">Of the level document.</param>
public sealed record LevelCounts(string Element, BoardList List)
{
    /// <summary>Things beyond the end of the document's list get its last number, not the usual one.</summary>
    public bool RepeatsLast { get; init; }

    /// <summary>The things that the document leaves out choose for themselves.</summary>
    public bool MayBeFewer { get; init; }
}

/// <summary>
/// A sweet that is to become a thing: as a level begins, as it enters from the top, or on a written board.
/// </summary>
/// <param name="Colour">0 for forms without colours.</param>
public readonly record struct SpawnContext(Board Board, SceneObject Piece, int Colour)
{
    public required Cell Cell { get; init; }

    public bool IsFromTop { get; init; }

    /// <summary>Given by a written board.</summary>
    public int? Count { get; init; }

    /// <summary>Makes a special of the form's colour, else of the sweet's own.</summary>
    public void BecomeSpecial(int special, string shape = SpecialType.Line) =>
        Board.StartRoutine(
            Board.Specials.TurnIntoSpecial(
                Cell,
                special,
                IsFromTop ? SpecialOrigin.Thing : SpecialOrigin.LevelStart,
                colour: Colour > 0 || IsFromTop ? Colour : Piece.Colour(),
                shape
            )
        );
}
