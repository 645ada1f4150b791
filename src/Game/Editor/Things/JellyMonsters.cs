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

// ---- In documents ----

internal sealed partial class DocumentWriter
{
    private void WriteMonsters()
    {
        if (level.HasMonstersFromTop)
            WriteMonsters("topMovingObj", level.MonstersFromTop);
        if (level.HasMonstersFromBottom)
            WriteMonsters("bottomMovingObj", level.MonstersFromBottom);
        AddFilled("movingObjTopExitCol", level.MonsterTopExits);
        AddFilled("movingObjBottomExitCol", level.MonsterBottomExits);
        if (level.HasMonstersGoingUp)
            AddFilled("onBoardReverseIds", level.MonstersGoingUp);
    }

    /// <param name="name">The element with the colours. The names of the others begin with it.</param>
    private void WriteMonsters(string name, List<EnteringMonsters> ofColours)
    {
        var colours = TypedText.Chosen(ofColours);
        if (colours.Count == 0)
            return;
        var chosen = colours.ConvertAll(colour => ofColours[colour]);
        Add(name, string.Join(',', colours));
        Add(name + "Counter", string.Join(',', chosen.Select(monsters => monsters.SavedCount)));
        Add(name + "Interval", string.Join(',', chosen.Select(monsters => monsters.SavedInterval)));
        Add(name + "AddMove", string.Join(',', chosen.Select(monsters => monsters.Delay)));
    }
}

internal sealed partial class DocumentReader
{
    private void LoadMonsters()
    {
        LoadMonsters("topMovingObj", level.MonstersFromTop, ref level.HasMonstersFromTop);
        LoadMonsters("bottomMovingObj", level.MonstersFromBottom, ref level.HasMonstersFromBottom);
    }

    private void LoadMonsters(string name, List<EnteringMonsters> ofColours, ref bool isUsed)
    {
        if (!document.Has(name))
            return;
        isUsed = true;
        foreach (var (i, colour) in document.Ints(name).Index())
        {
            if (colour < 0 || colour >= ofColours.Count)
                continue;
            var monsters = ofColours[colour];
            monsters.IsOn = true;
            TakeEntry(ref monsters.Count, name + "Counter", i);
            TakeEntry(ref monsters.Interval, name + "Interval", i);
            TakeEntry(ref monsters.Delay, name + "AddMove", i);
        }
    }

    /// <summary>Some levels have fewer entries than colours: the text then stays as it is.</summary>
    private void TakeEntry(ref string text, string name, int i)
    {
        var entries = document.Texts(name, []);
        if (i < entries.Count)
            text = entries[i];
    }
}
