namespace Pelloria.Game;

/// <summary>Jelly monsters in the level editor: where they enter and leave, and which of them walk up.</summary>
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
