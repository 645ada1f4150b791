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

public sealed partial class GameEditor
{
    private void JellyMonsterWindow()
    {
        if (Toggle(5, 5, 200, ref HasMonstersFromTop, "MovingObjectFromTop"))
            MonsterList(0, MonstersFromTop, ref leftScroll);
        if (Toggle(245, 5, 200, ref HasMonstersFromBottom, "MovingObjectFromBottom"))
            MonsterList(240, MonstersFromBottom, ref rightScroll);
        Label(10, 222, 120, "Exit At Bottom");
        Field(10, 240, 170, ref MonsterBottomExits);
        Label(250, 222, 110, "Exit At Top");
        Field(250, 240, 170, ref MonsterTopExits);
        if (Toggle(5, 268, 150, ref HasMonstersGoingUp, "On Board Moving Up"))
        {
            Label(15, 290, 30, "Ids");
            Field(45, 290, 170, ref MonstersGoingUp);
        }

        if (Press(300, 290, 80, "Reset"))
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
        if (!Toggle(0, y, 85, ref monsters.IsOn, SweetNames[colour]))
            return;
        Label(113, y, 40, "Count");
        Field(150, y, 25, ref monsters.Count, most: 3);
        Label(185, y, 50, "Interval");
        Field(235, y, 125, ref monsters.Interval);
        Label(370, y, 60, "AddMove");
        Field(430, y, 25, ref monsters.Delay, most: 3);
    }
}
