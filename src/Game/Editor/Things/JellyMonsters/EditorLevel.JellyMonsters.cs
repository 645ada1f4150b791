namespace Pelloria.Game;

/// <summary>Jelly monsters in the level editor: where they enter and leave, and which of them fly up.</summary>
public sealed partial class EditorLevel
{
    /// <summary>Columns of the exits.</summary>
    public string MonsterTopExits = "",
        MonsterBottomExits = "";

    /// <summary>Whether some of the monsters on the board fly up. All others walk down.</summary>
    public bool HasMonstersGoingUp;

    /// <summary>Which of them fly up: "1,3" for the first and the third, in the order of their cells.</summary>
    public string MonstersGoingUp = "";

    public bool HasMonstersFromTop;

    /// <summary>By colour, like those from the bottom.</summary>
    public readonly List<EnteringMonsters> MonstersFromTop = ListOf<EnteringMonsters>(MaxColours);

    public bool HasMonstersFromBottom;
    public readonly List<EnteringMonsters> MonstersFromBottom = ListOf<EnteringMonsters>(MaxColours);

    /// <summary>Those that come over both edges.</summary>
    internal IEnumerable<EnteringMonsters> ComingMonsters =>
        [
            .. HasMonstersFromTop ? MonstersFromTop.FindAll(monsters => monsters.IsOn) : [],
            .. HasMonstersFromBottom ? MonstersFromBottom.FindAll(monsters => monsters.IsOn) : [],
        ];
}
