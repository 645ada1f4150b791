using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Jelly monsters in the level editor. They walk up or down the board to an exit. Some stand on it at the start, others enter over its edges.
/// <para>This file has their settings in a level, how these are saved and read, and the window in which designers change them.</para>
/// </summary>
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
    public readonly List<bool> TopMonsters = ListOf(Colours, false);
    public readonly List<string> TopMonsterCounts = ListOf(Colours, "0");
    public readonly List<string> TopMonsterIntervals = ListOf(Colours, "0");
    public readonly List<string> TopMonsterDelays = ListOf(Colours, "0");

    public bool HasMonstersFromBottom;
    public readonly List<bool> BottomMonsters = ListOf(Colours, false);
    public readonly List<string> BottomMonsterCounts = ListOf(Colours, "0");
    public readonly List<string> BottomMonsterIntervals = ListOf(Colours, "0");
    public readonly List<string> BottomMonsterDelays = ListOf(Colours, "0");

    internal MonsterEdge TopEdge =>
        new(
            "topMovingObj",
            (EditorLevel level) => ref level.HasMonstersFromTop,
            TopMonsters,
            TopMonsterCounts,
            TopMonsterIntervals,
            TopMonsterDelays
        );

    internal MonsterEdge BottomEdge =>
        new(
            "bottomMovingObj",
            (EditorLevel level) => ref level.HasMonstersFromBottom,
            BottomMonsters,
            BottomMonsterCounts,
            BottomMonsterIntervals,
            BottomMonsterDelays
        );

    internal MonsterEdge[] MonsterEdges => [TopEdge, BottomEdge];
}

/// <summary>The monsters that enter over one edge of the board. Each list has an entry for each colour.</summary>
/// <param name="Element">The element with their colours. Those of the other lists begin with its name.</param>
/// <param name="Counts">How many come in all.</param>
/// <param name="Intervals">Moves from one to the next; several for different ones: "5/3".</param>
/// <param name="Delays">If no monster is on the board, another one comes after so many moves. "0" for none.</param>
internal sealed record MonsterEdge(
    string Element,
    FlagOf Used,
    List<bool> Colours,
    List<string> Counts,
    List<string> Intervals,
    List<string> Delays
)
{
    private const string UsualCount = "10";

    /// <summary>Places of the colours that come; none if the edge is switched off.</summary>
    internal List<int> Chosen(EditorLevel level) => Used(level) ? TypedText.Chosen(Colours) : [];

    internal string CountOf(int colour) => TypedText.OrUsual(Counts[colour], UsualCount);

    internal string IntervalOf(int colour) =>
        TypedText.AsOneEntry(TypedText.OrUsual(Intervals[colour], EditorLevel.UsualInterval));
}

internal sealed partial class DocumentWriter
{
    private void WriteMonsters()
    {
        foreach (var edge in level.MonsterEdges)
            Write(edge);
        AddFilled("movingObjTopExitCol", level.MonsterTopExits);
        AddFilled("movingObjBottomExitCol", level.MonsterBottomExits);
        if (level.HasMonstersGoingUp)
            AddFilled("onBoardReverseIds", level.MonstersGoingUp);
    }

    private void Write(MonsterEdge edge)
    {
        var chosen = edge.Chosen(level);
        if (chosen.Count == 0)
            return;
        Add(edge.Element, string.Join(',', chosen));
        Add(edge.Element + "Counter", string.Join(',', chosen.Select(edge.CountOf)));
        Add(edge.Element + "Interval", string.Join(',', chosen.Select(edge.IntervalOf)));
        Add(edge.Element + "AddMove", string.Join(',', chosen.Select(colour => edge.Delays[colour])));
    }
}

internal sealed partial class DocumentReader
{
    private void Load(MonsterEdge edge)
    {
        if (!document.Has(edge.Element))
            return;
        edge.Used(level) = true;
        foreach (var (i, colour) in document.Ints(edge.Element).Index())
        {
            if (colour < 0 || colour >= edge.Colours.Count)
                continue;
            edge.Colours[colour] = true;
            Take("Counter", edge.Counts, i, colour);
            Take("Interval", edge.Intervals, i, colour);
            Take("AddMove", edge.Delays, i, colour);
        }

        // Some levels have fewer entries than colours.
        void Take(string ending, List<string> texts, int i, int colour)
        {
            var entries = document.Texts(edge.Element + ending, []);
            if (i < entries.Count)
                texts[colour] = entries[i];
        }
    }
}

public sealed partial class GameEditor
{
    private void JellyMonsterWindow()
    {
        if (Toggle(5, 5, 200, ref HasMonstersFromTop, "MovingObjectFromTop"))
            MonsterList(0, TopEdge, ref leftScroll);
        if (Toggle(245, 5, 200, ref HasMonstersFromBottom, "MovingObjectFromBottom"))
            MonsterList(240, BottomEdge, ref rightScroll);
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
            Forget(name =>
                name
                    is nameof(HasMonstersFromTop)
                        or nameof(HasMonstersFromBottom)
                        or nameof(HasMonstersGoingUp)
                        or nameof(MonsterTopExits)
                        or nameof(MonsterBottomExits)
            );
        Back(390, 290, "Menu");
    }

    private static void MonsterList(float x, MonsterEdge edge, ref Vector2 offset) =>
        Scroll(new GuiArea(x, 30, 238, 190), new Vector2(480, Colours * RowHeight), ref offset, () =>
        {
            for (var colour = 0; colour < Colours; colour++)
            {
                var y = colour * RowHeight;
                Picture(88, y, $"monster-body{colour + 1}");
                if (!Toggle(0, y, 85, edge.Colours, colour, SweetNames[colour + 1]))
                    continue;
                Label(113, y, 40, "Count");
                Field(150, y, 25, edge.Counts, colour, 3);
                Label(185, y, 50, "Interval");
                Field(235, y, 125, edge.Intervals, colour, 99);
                Label(370, y, 60, "AddMove");
                Field(430, y, 25, edge.Delays, colour, 3);
            }
        });
}
