/*
 * Keeps the direction of a rocket box as a flag in one of four parallel lists, and converts these
 * flags to and from the numbers 1 to 4 that documents use. RocketDirections yields the numbers,
 * and LoadRockets sets the flags from them before it splits the text with the rules for squares.
 * The two window methods edit the same fields while they draw, so a click takes effect at once.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Boxes from which rockets fly, and what the rockets of squares aim at.</summary>
public abstract partial class EditorLevel
{
    public string RocketBoxHits = "";
    public bool HasRocketSquareRules = true;
    public string RocketsOfSquare = "2";
    public readonly List<string> RocketTargetChances = Of(4, "25");
    /// <summary>
    /// An index means the same box in all four lists, and at most one of them holds true there.
    /// None means that no direction is chosen.
    /// </summary>
    public readonly List<bool> RocketBoxesUp = Of(30, entry: false), RocketBoxesDown = Of(30, entry: false),
        RocketBoxesRight = Of(30, entry: false), RocketBoxesLeft = Of(30, entry: false);

    /// <summary>In the order in which documents number them, from 1.</summary>
    internal List<bool>[] RocketWays => [RocketBoxesUp, RocketBoxesRight, RocketBoxesDown, RocketBoxesLeft];

    /// <summary>Boxes whose direction can be chosen. The game gives all further ones that of the last.</summary>
    internal int RocketBoxes(IEnumerable<string[]> things) => Math.Min(things.SelectMany(row => row).Count(id => Form.Of(id.ToIntOrDefault(0))?.Id == LevelId.RocketBoxes), RocketBoxesUp.Count);

    /// <summary>Up for each box that has none.</summary>
    internal IEnumerable<int> RocketDirections(IEnumerable<string[]> things)
    {
        var ways = RocketWays;
        // LastIndexOf gives -1 for a list without a choice, so no choice at all makes 0. If only
        // box 2 is set, to the right, this is 3; with five boxes on the board it becomes 4, and
        // the result is 1, 1, 2, 1.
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
        // Undoes the shortening: 1, 2 for four boxes becomes 1, 2, 2, 2. Repeat throws on a
        // negative count, hence the Max.
        if (directions.Count > 0) directions.AddRange(Enumerable.Repeat(directions[^1], Math.Max(level.RocketBoxes(Things) - directions.Count, 0)));
        // A number outside 1 to 4 leaves its box without a direction.
        foreach (var (box, way) in directions.Index().Take(level.RocketBoxesUp.Count))
            if (way is >= 1 and <= 4) ways[way - 1][box] = true;
        if (!document.Has("SquareMatchUpdate")) return;
        var parts = document.Text("SquareMatchUpdate").Split('-', 2);
        if (parts.Length < 2) throw new LevelException("SquareMatchUpdate", "is written like 3-25/25/25/25");
        level.RocketsOfSquare = parts[0];
        var shares = parts[1].Split('/');
        // Missing shares become 0 and surplus ones are ignored: "3-50/50" gives 50, 50, 0, 0.
        for (var i = 0; i < level.RocketTargetChances.Count; i++) level.RocketTargetChances[i] = i < shares.Length ? shares[i] : "0";
    }
}

public sealed partial class GameEditor
{
    private static readonly string[] Ways = ["Up", "Down", "Right", "Left"];

    private void RocketBoxWindow()
    {
        Label(5, 5, 100, "Direction");
        // Must have the order of the captions in Ways, which is not that of RocketWays.
        List<bool>[] ways = [RocketBoxesUp, RocketBoxesDown, RocketBoxesRight, RocketBoxesLeft];
        Scroll(new GuiArea(0, 30, 270, 250), new Vector2(260, RocketBoxesUp.Count * RowHeight), ref leftScroll, () =>
        {
            for (var box = 0; box < RocketBoxesUp.Count; box++)
                for (var way = 0; way < ways.Length; way++)
                {
                    var isOn = ways[way][box];
                    if (Gui.Toggle(new GuiArea(10 + 60 * way, box * RowHeight, 55, 20), isOn, Ways[way]) == isOn) continue;
                    // At most one.
                    foreach (var other in ways) other[box] = false;
                    // The state before the click is inverted, so a click on the chosen direction
                    // leaves the box with none.
                    ways[way][box] = !isOn;
                }
        });
        Label(5, 290, 100, "Adjecent Count :");
        Field(110, 290, 100, ref RocketBoxHits, 99);
        if (Press(300, 290, 80, "Reset")) Forget(name => name is nameof(RocketBoxHits) or nameof(RocketBoxesUp) or nameof(RocketBoxesDown) or nameof(RocketBoxesRight) or nameof(RocketBoxesLeft));
        Back(390, 290, "Menu");
    }

    private void RocketSquareWindow()
    {
        if (Toggle(5, 2, 80, ref HasRocketSquareRules, "Update"))
        {
            Label(10, 30, 150, "No Of Roccket");
            Field(160, 30, 20, ref RocketsOfSquare, 2);
            Label(10, 60, 130, "Probability");
            foreach (var (i, target) in new[] { "Objective", "Powers", "Obstacles", "Candy" }.Index())
            {
                Label(10, 85 + 25 * i, 80, target);
                Field(90, 85 + 25 * i, 60, RocketTargetChances, i, 3);
            }
        }

        Back(210, 5, "Back");
    }
}
