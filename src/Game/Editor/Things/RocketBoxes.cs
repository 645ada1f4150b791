using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Rocket boxes in the level editor. When they have been hit often enough, they paint a line of sweets in their colour.
/// <para>This file has their settings in a level, how these are saved and read, and the window in which designers change them.</para>
/// </summary>
public abstract partial class EditorLevel
{
    /// <summary>Boxes whose direction can be chosen. The game gives all further ones that of the last.</summary>
    private const int MostRocketBoxes = 30;

    /// <summary>For each box, how many hits it takes until it paints: "5,3".</summary>
    public string RocketBoxHits = "";

    // Each box has its direction in one of these lists. It is in none of them until somebody chooses one.
    public readonly List<bool> RocketBoxesUp = ListOf(MostRocketBoxes, false);
    public readonly List<bool> RocketBoxesDown = ListOf(MostRocketBoxes, false);
    public readonly List<bool> RocketBoxesRight = ListOf(MostRocketBoxes, false);
    public readonly List<bool> RocketBoxesLeft = ListOf(MostRocketBoxes, false);

    /// <summary>In the order in which documents number them, from 1.</summary>
    internal List<bool>[] RocketWays => [RocketBoxesUp, RocketBoxesRight, RocketBoxesDown, RocketBoxesLeft];

    /// <summary>How many boxes on the board have a direction of their own.</summary>
    internal static int RocketBoxes(IEnumerable<string[]> things) =>
        Math.Min(
            things.SelectMany(row => row).Count(id => Form.Of(id.ToIntOrDefault(0))?.Id == LevelId.RocketBoxes),
            MostRocketBoxes
        );
}

internal sealed partial class DocumentWriter
{
    private void WriteRocketBoxes()
    {
        if (!has[LevelId.RocketBoxes])
            return;
        Add("rocketAdjecentCount", level.RocketBoxHits.Length > 0 ? level.RocketBoxHits : "1");
        Add("rocketDirection", string.Join(',', RocketDirections()));
    }

    /// <summary>The number of the direction of each box; up for those that have none.</summary>
    private IEnumerable<int> RocketDirections()
    {
        var ways = level.RocketWays;
        var count = ways.Max(way => way.LastIndexOf(true)) + 1;
        // The game repeats the last direction: one more "up" is enough for all that follow.
        if (EditorLevel.RocketBoxes(board.Things) > count)
            count++;
        return Enumerable.Range(0, count).Select(box => Math.Max(Array.FindIndex(ways, way => way[box]), 0) + 1);
    }
}

internal sealed partial class DocumentReader
{
    private void LoadRocketBoxes()
    {
        var directions = document.Ints("rocketDirection", []);
        if (directions.Count == 0)
            return;
        var missing = EditorLevel.RocketBoxes(Things) - directions.Count;
        if (missing > 0)
            directions.AddRange(Enumerable.Repeat(directions[^1], missing));
        foreach (var (box, way) in directions.Index().Take(level.RocketBoxesUp.Count))
            if (way is >= 1 and <= 4)
                level.RocketWays[way - 1][box] = true;
    }
}

public sealed partial class GameEditor
{
    private void RocketBoxWindow()
    {
        Label(5, 5, 100, "Direction");
        Scroll(new GuiArea(0, 30, 270, 250), new Vector2(260, RocketBoxesUp.Count * RowHeight), ref leftScroll, () =>
        {
            for (var box = 0; box < RocketBoxesUp.Count; box++)
            {
                RocketWay(10, box, "Up", RocketBoxesUp);
                RocketWay(70, box, "Down", RocketBoxesDown);
                RocketWay(130, box, "Right", RocketBoxesRight);
                RocketWay(190, box, "Left", RocketBoxesLeft);
            }
        });
        Label(5, 290, 100, "Adjecent Count :");
        Field(110, 290, 100, ref RocketBoxHits, 99);
        if (Press(300, 290, 80, "Reset"))
            Forget(name =>
                name
                    is nameof(RocketBoxHits)
                        or nameof(RocketBoxesUp)
                        or nameof(RocketBoxesDown)
                        or nameof(RocketBoxesRight)
                        or nameof(RocketBoxesLeft)
            );
        Back(390, 290, "Menu");
    }

    /// <summary>A box has one direction at most: a click on another one switches the first off.</summary>
    private void RocketWay(float x, int box, string text, List<bool> way)
    {
        var wasOn = way[box];
        if (Gui.Toggle(new GuiArea(x, box * RowHeight, 55, 20), wasOn, text) == wasOn)
            return;
        foreach (var any in RocketWays)
            any[box] = false;
        way[box] = !wasOn;
    }
}
