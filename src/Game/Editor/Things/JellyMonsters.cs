using System.Numerics;
using Pelloria.Engine;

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

public abstract partial class EditorLevel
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

// ---- In the editor ----

public sealed partial class GameEditor
{
    private void JellyMonsterWindow()
    {
        if (Toggle(5, 5, "MovingObjectFromTop", ref HasMonstersFromTop, width: 200))
            MonsterList(0, MonstersFromTop, ref leftScroll);
        if (Toggle(245, 5, "MovingObjectFromBottom", ref HasMonstersFromBottom, width: 200))
            MonsterList(240, MonstersFromBottom, ref rightScroll);
        Label(10, 222, "Exit At Bottom", width: 120);
        Field(10, 240, ref MonsterBottomExits, width: 170);
        Label(250, 222, "Exit At Top", width: 110);
        Field(250, 240, ref MonsterTopExits, width: 170);
        if (Toggle(5, 268, "On Board Moving Up", ref HasMonstersGoingUp, width: 150))
        {
            Label(15, 290, "Ids", width: 30);
            Field(45, 290, ref MonstersGoingUp, width: 170);
        }

        if (Press(300, 290, "Reset"))
            AskAndReset(
                nameof(HasMonstersFromTop),
                nameof(HasMonstersFromBottom),
                nameof(HasMonstersGoingUp),
                nameof(MonsterTopExits),
                nameof(MonsterBottomExits)
            );
        Back(390, 290, "Menu");
    }

    private static void MonsterList(float x, List<EnteringMonsters> ofColours, ref Vector2 offset) =>
        Scroll(new GuiArea(x, 30, 238, 190), new Vector2(480, ofColours.Count * RowHeight), ref offset, () =>
        {
            foreach (var (i, monsters) in ofColours.Index())
                MonsterRow(i * RowHeight, colour: i + 1, monsters);
        });

    private static void MonsterRow(float y, int colour, EnteringMonsters monsters)
    {
        Picture(88, y, $"monster-body{colour}");
        if (!Toggle(0, y, SweetNames[colour], ref monsters.IsOn, width: 85))
            return;
        Label(113, y, "Count", width: 40);
        Field(150, y, ref monsters.Count, width: 25, most: 3);
        Label(185, y, "Interval", width: 50);
        Field(235, y, ref monsters.Interval, width: 125);
        Label(370, y, "AddMove", width: 60);
        Field(430, y, ref monsters.Delay, width: 25, most: 3);
    }
}
