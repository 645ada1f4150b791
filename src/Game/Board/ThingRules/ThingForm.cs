using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// One form in which levels can have a thing, such as the large one of two counters: its ids, its picture, and how a
/// sweet is turned into it. The reader of levels, what enters from the top, written boards and the editor all ask here.
/// </summary>
/// <param name="Id">One of <see cref="LevelId"/>. A form with colours has an id for each, and this is the
/// first.</param>
/// <param name="Picture">Its picture in the editor; {c} stands for the colour.</param>
/// <param name="Make">Turns a sweet into the thing. Null for ids that only say something about the colours of their
/// cells.</param>
public sealed record ThingForm(int Id, string Picture, Action<SpawnContext>? Make = null)
{
    /// <summary>
    /// The id of what never stands in a level's rows: it enters from the top, or a written board has it.
    /// </summary>
    public const int NoLevelId = -1;

    public static IReadOnlyList<ThingForm> All => ThingTables.Forms;

    // ---- Ids and colours ----

    /// <summary>The form has an id for each colour.</summary>
    public bool HasColours { get; init; }

    /// <summary>The colour of its first id.</summary>
    public int FirstColour { get; init; } = 1;

    /// <summary>
    /// From the id of a colour to that of the next. It is 3 where three forms take turns: 55, 58 and 61 are ids of one.
    /// </summary>
    public int IdStep { get; init; } = 1;

    public IEnumerable<int> Ids
    {
        get
        {
            var count = HasColours ? ColourBag.ColourCount - FirstColour + 1 : 1;
            return Enumerable.Range(0, count).Select(place => Id + place * IdStep);
        }
    }

    /// <summary>0 for a form without colours.</summary>
    public int ColourOf(int id) => HasColours ? (id - Id) / IdStep + FirstColour : 0;

    // ---- How it comes onto the board ----

    /// <summary>The sweet that a level first lays on the cell, and that becomes the thing, has its colour.</summary>
    public bool FixesColour { get; init; }

    /// <summary>The number that each one on the board begins with.</summary>
    public StartCountSource? Counts { get; init; }

    /// <summary>The ways in which it enters from the top.</summary>
    public IReadOnlyList<FromTopKind> FromTop { get; init; } = [];

    /// <summary>
    /// On written boards, a number can follow the name of a kind. With this number it means this form: "Licorice:2" is
    /// licorice of two layers. With any other, it means the first form of the kind, or without a colour the first that
    /// has none.
    /// </summary>
    public int? NumberOnWrittenBoards { get; init; }

    /// <summary>Null for ids that no level may use.</summary>
    public static ThingForm? FindById(int id) => ThingTables.FormsById.GetValueOrDefault(id);

    public string PictureOf(int id) => Picture.Replace("{c}", ColourOf(id).ToString(CultureInfo.InvariantCulture));
}
