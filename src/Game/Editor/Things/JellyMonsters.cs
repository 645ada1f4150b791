using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Jelly monsters, which walk over the board.</summary>
public abstract partial class EditorLevel
{
    public bool HasMonstersFromTop, HasMonstersFromBottom, HasMonstersGoingUp;
    public string MonsterTopExits = "", MonsterBottomExits = "", MonstersGoingUp = "";
    public readonly List<bool> TopMonsters = Of(7, entry: false), BottomMonsters = Of(7, entry: false);
    public readonly List<string> TopMonsterCounts = Of(7, "0"), TopMonsterIntervals = Of(7, "0"), TopMonsterDelays = Of(7, "0"),
        BottomMonsterCounts = Of(7, "0"), BottomMonsterIntervals = Of(7, "0"), BottomMonsterDelays = Of(7, "0");
}

internal sealed partial class DocumentWriter
{
    /// <summary>How many enter from outside before the last move.</summary>
    private int comingMonsters;

    private void WriteMonsters()
    {
        WriteMonsters("top", ref level.HasMonstersFromTop, level.TopMonsters, level.TopMonsterCounts, level.TopMonsterIntervals, level.TopMonsterDelays);
        WriteMonsters("bottom", ref level.HasMonstersFromBottom, level.BottomMonsters, level.BottomMonsterCounts, level.BottomMonsterIntervals, level.BottomMonsterDelays);
        AddFilled("movingObjTopExitCol", level.MonsterTopExits);
        AddFilled("movingObjBottomExitCol", level.MonsterBottomExits);
        if (level.HasMonstersGoingUp) AddFilled("onBoardReverseIds", level.MonstersGoingUp);
    }

    private void WriteMonsters(string side, ref bool isUsed, List<bool> colours, List<string> counts, List<string> intervals, List<string> addMoves)
    {
        isUsed &= colours.Contains(true);
        if (!isUsed) return;
        var chosen = Chosen(colours);
        var wanted = chosen.ConvertAll(colour => IsOpen(counts[colour]) ? "10" : counts[colour]);
        comingMonsters += chosen.Zip(wanted, (colour, count) => Math.Min(count.ToIntOrDefault(0), TimesInPlay(intervals[colour], UsualInterval))).Sum();
        Add(side + "MovingObj", string.Join(',', chosen));
        Add(side + "MovingObjCounter", string.Join(',', wanted));
        Add(side + "MovingObjInterval", string.Join(',', chosen.Select(colour => IsOpen(intervals[colour]) ? "10" : Several(intervals[colour]))));
        Add(side + "MovingObjAddMove", string.Join(',', chosen.Select(colour => addMoves[colour])));
    }
}

internal sealed partial class DocumentReader
{
    private void LoadMonsters(string name, ref bool isUsed, List<bool> colours, List<string> counts, List<string> intervals, List<string> addMoves)
    {
        if (!document.Has(name)) return;
        isUsed = true;
        List<(string Element, List<string> Texts)> columns = [(name + "Counter", counts), (name + "Interval", intervals), (name + "AddMove", addMoves)];
        foreach (var (i, colour) in document.Ints(name).Index())
        {
            if (colour < 0 || colour >= colours.Count) continue;
            colours[colour] = true;
            foreach (var (element, texts) in columns)
                if (document.Texts(element, []) is var all && i < all.Count) texts[colour] = all[i];
        }
    }
}

public sealed partial class GameEditor
{
    private void JellyMonsterWindow()
    {
        if (Toggle(5, 5, 200, ref HasMonstersFromTop, "MovingObjectFromTop")) Monsters(0, TopMonsters, TopMonsterCounts, TopMonsterIntervals, TopMonsterDelays, ref leftScroll);
        if (Toggle(245, 5, 200, ref HasMonstersFromBottom, "MovingObjectFromBottom"))
            Monsters(240, BottomMonsters, BottomMonsterCounts, BottomMonsterIntervals, BottomMonsterDelays, ref rightScroll);
        Label(10, 222, 120, "Exit At Bottom");
        Field(10, 240, 170, ref MonsterBottomExits, 99);
        Label(250, 222, 110, "Exit At Top");
        Field(250, 240, 170, ref MonsterTopExits, 99);
        if (Toggle(5, 268, 150, ref HasMonstersGoingUp, "On Board Moving Up"))
        {
            Label(15, 290, 30, "Ids");
            Field(45, 290, 170, ref MonstersGoingUp, 99);
        }

        if (Press(300, 290, 80, "Reset"))
            Forget(name => name is nameof(HasMonstersFromTop) or nameof(HasMonstersFromBottom) or nameof(HasMonstersGoingUp) or nameof(MonsterTopExits) or nameof(MonsterBottomExits));
        Back(390, 290, "Menu");
    }

    private static void Monsters(float x, List<bool> colours, List<string> counts, List<string> intervals, List<string> addMoves, ref Vector2 offset) =>
        Scroll(new GuiArea(x, 30, 238, 190), new Vector2(480, 7 * RowHeight), ref offset, () =>
        {
            for (var colour = 0; colour < 7; colour++)
            {
                var y = colour * RowHeight;
                Picture(88, y, $"monster-body{colour + 1}");
                if (!Toggle(0, y, 85, colours, colour, SweetNames[colour + 1])) continue;
                Label(113, y, 40, "Count");
                Field(150, y, 25, counts, colour, 3);
                Label(185, y, 50, "Interval");
                Field(235, y, 125, intervals, colour, 99);
                Label(370, y, 60, "AddMove");
                Field(430, y, 25, addMoves, colour, 3);
            }
        });
}
