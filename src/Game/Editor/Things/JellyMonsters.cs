namespace Pelloria.Game;

/// <summary>
/// The jelly monsters of one colour that enter over the upper or the lower edge of the board, in the level editor.
/// Monsters walk up or down to an exit. Some stand on the board at the start.
/// </summary>
public sealed class EnteringMonsters : Option
{
    private const string UsualCount = "10";

    /// <summary>How many come in all.</summary>
    public string Count = "0";

    /// <summary>Moves from one to the next; several for different ones: "5/3".</summary>
    public string Interval = "0";

    /// <summary>If no monster is on the board, another one comes after so many moves. "0" for none.</summary>
    public string Delay = "0";

    internal string SavedCount => TypedText.OrUsual(Count, UsualCount);

    internal string SavedInterval => TypedText.AsOneEntry(TypedText.OrUsual(Interval, EditorLevel.UsualInterval));
}

// ---- In a level ----

public sealed partial class EditorLevel
{
    /// <summary>Columns of the exits.</summary>
    public string MonsterTopExits = "",
        MonsterBottomExits = "";

    /// <summary>
    /// Which of the monsters on the board walk up, counted from 1 in the order of their cells: "1,3". All others walk
    /// down.
    /// </summary>
    public bool HasMonstersGoingUp;

    public string MonstersGoingUp = "";

    public bool HasMonstersFromTop;

    /// <summary>By colour, like those from the bottom.</summary>
    public readonly List<EnteringMonsters> MonstersFromTop = ListOf<EnteringMonsters>(Colours);

    public bool HasMonstersFromBottom;
    public readonly List<EnteringMonsters> MonstersFromBottom = ListOf<EnteringMonsters>(Colours);

    /// <summary>Those that come over both edges.</summary>
    internal IEnumerable<EnteringMonsters> ComingMonsters =>
        [
            .. MonstersFromTop.Where(monsters => HasMonstersFromTop && monsters.IsOn),
            .. MonstersFromBottom.Where(monsters => HasMonstersFromBottom && monsters.IsOn),
        ];
}
