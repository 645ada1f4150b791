using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Boxes from which rockets fly, and what the rockets of squares aim at.</summary>
public abstract partial class EditorLevel
{
    public string rocketAdjecentCount = "";
    public bool SquareMatchUpdate = true;
    public string NoOFRocket = "2";
    public readonly List<string> RocketTragetPro = Of(4, "25");
    public readonly List<bool> rocketUpIds = Of(30, entry: false), rocketDownIds = Of(30, entry: false),
        rocketRightIds = Of(30, entry: false), rocketLeftIds = Of(30, entry: false);

    /// <summary>In the order in which documents number them, from 1.</summary>
    internal List<bool>[] RocketWays => [rocketUpIds, rocketRightIds, rocketDownIds, rocketLeftIds];

    /// <summary>Boxes whose direction can be chosen. The game gives all further ones that of the last.</summary>
    internal int RocketBoxes(IEnumerable<string[]> things) => Math.Min(things.SelectMany(row => row).Count(id => Form.Of(id.TryParseInt(0))?.Id == LevelId.RocketBoxes), rocketUpIds.Count);

    /// <summary>Up for each box that has none.</summary>
    internal IEnumerable<int> RocketDirections(IEnumerable<string[]> things)
    {
        var ways = RocketWays;
        var count = Array.ConvertAll(ways, way => way.LastIndexOf(true)).Max() + 1;
        // One more is enough for all that follow.
        if (RocketBoxes(things) > count) count++;
        return Enumerable.Range(0, count).Select(box => Math.Max(Array.FindIndex(ways, way => way[box]), 0) + 1);
    }
}

internal sealed partial class DocumentReader
{
    private void LoadRockets()
    {
        var (ways, directions) = (level.RocketWays, document.Ints("rocketDirection", []));
        if (directions.Count > 0) directions.AddRange(Enumerable.Repeat(directions[^1], Math.Max(level.RocketBoxes(Things) - directions.Count, 0)));
        foreach (var (box, way) in directions.Index().Take(level.rocketUpIds.Count))
            if (way is >= 1 and <= 4) ways[way - 1][box] = true;
        if (!document.Has("SquareMatchUpdate")) return;
        var parts = document.Text("SquareMatchUpdate").Split('-', 2);
        if (parts.Length < 2) throw new LevelException("SquareMatchUpdate", "is written like 3-25/25/25/25");
        level.NoOFRocket = parts[0];
        var shares = parts[1].Split('/');
        for (var i = 0; i < level.RocketTragetPro.Count; i++) level.RocketTragetPro[i] = i < shares.Length ? shares[i] : "0";
    }
}

public sealed partial class GameEditor
{
    private static readonly string[] Ways = ["Up", "Down", "Right", "Left"];

    private void ColorRocketWindow()
    {
        Label(5, 5, 100, "Direction");
        List<bool>[] ways = [rocketUpIds, rocketDownIds, rocketRightIds, rocketLeftIds];
        Scroll(new GuiArea(0, 30, 270, 250), new Vector2(260, rocketUpIds.Count * RowHeight), ref leftScroll, () =>
        {
            for (var box = 0; box < rocketUpIds.Count; box++)
                for (var way = 0; way < ways.Length; way++)
                {
                    var isOn = ways[way][box];
                    if (Gui.Toggle(new GuiArea(10 + 60 * way, box * RowHeight, 55, 20), isOn, Ways[way]) == isOn) continue;
                    // At most one.
                    foreach (var other in ways) other[box] = false;
                    ways[way][box] = !isOn;
                }
        });
        Label(5, 290, 100, "Adjecent Count :");
        Field(110, 290, 100, ref rocketAdjecentCount, 99);
        if (Press(300, 290, 80, "Reset")) Forget(name => name is nameof(rocketAdjecentCount) or nameof(rocketUpIds) or nameof(rocketDownIds) or nameof(rocketRightIds) or nameof(rocketLeftIds));
        Back(390, 290, "Menu");
    }

    private void SquareMatchWindow()
    {
        if (Toggle(5, 2, 80, ref SquareMatchUpdate, "Update"))
        {
            Label(10, 30, 150, "No Of Roccket");
            Field(160, 30, 20, ref NoOFRocket, 2);
            Label(10, 60, 130, "Probability");
            foreach (var (i, target) in new[] { "Objective", "Powers", "Obstacles", "Candy" }.Index())
            {
                Label(10, 85 + 25 * i, 80, target);
                Field(90, 85 + 25 * i, 60, RocketTragetPro, i, 3);
            }
        }

        Back(210, 5, "Back");
    }
}
