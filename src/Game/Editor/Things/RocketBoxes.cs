using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Rocket boxes in the level editor. When they have been hit often enough, they paint a line of sweets in their colour,
/// in one direction.
/// </summary>
public abstract partial class EditorLevel
{
    /// <summary>For each box, how many hits it takes until it paints: "5,3".</summary>
    public string RocketBoxHits = "";

    /// <summary>For the first boxes of the board. The game gives all further ones the direction of the last.</summary>
    public readonly List<RocketDirection> RocketBoxDirections = ListOf(30, RocketDirection.NotChosen);
}

/// <summary>With the numbers that documents have for them.</summary>
public enum RocketDirection
{
    NotChosen = 0,
    Up = 1,
    Right = 2,
    Down = 3,
    Left = 4,
}

// ---- In documents ----

internal sealed partial class DocumentWriter
{
    private void WriteRocketBoxes()
    {
        if (!has[LevelId.RocketBoxes])
            return;
        Add("rocketAdjecentCount", level.RocketBoxHits.Length > 0 ? level.RocketBoxHits : "1");
        Add("rocketDirection", string.Join(',', RocketDirections().Select(direction => (int)direction)));
    }

    /// <summary>The direction of each box; up for those that have none.</summary>
    private IEnumerable<RocketDirection> RocketDirections()
    {
        var directions = level.RocketBoxDirections;
        var count = directions.FindLastIndex(direction => direction != RocketDirection.NotChosen) + 1;
        // The game repeats the last direction: one more "up" is enough for all that follow.
        if (Math.Min(SavedBoard.CountOf(LevelId.RocketBoxes, board.Things), directions.Count) > count)
            count++;
        return directions
            .Take(count)
            .Select(direction => direction == RocketDirection.NotChosen ? RocketDirection.Up : direction);
    }
}

internal sealed partial class DocumentReader
{
    private void LoadRocketBoxes()
    {
        var numbers = document.Ints("rocketDirection", []);
        if (numbers.Count == 0)
            return;
        var directions = level.RocketBoxDirections;
        var boxes = Math.Min(SavedBoard.CountOf(LevelId.RocketBoxes, Things), directions.Count);
        while (numbers.Count < boxes)
            numbers.Add(numbers[^1]);
        foreach (var (box, number) in numbers.Index().Take(directions.Count))
            if (Enum.IsDefined((RocketDirection)number))
                directions[box] = (RocketDirection)number;
    }
}

// ---- In the editor ----

public sealed partial class GameEditor
{
    private void RocketBoxWindow()
    {
        Label(5, 5, "Direction", width: 100);
        var sheet = new Vector2(260, RocketBoxDirections.Count * RowHeight);
        Scroll(new GuiArea(0, 30, 270, 250), sheet, ref leftScroll, () =>
        {
            for (var box = 0; box < RocketBoxDirections.Count; box++)
            {
                DirectionToggle(10, box, "Up", RocketDirection.Up);
                DirectionToggle(70, box, "Down", RocketDirection.Down);
                DirectionToggle(130, box, "Right", RocketDirection.Right);
                DirectionToggle(190, box, "Left", RocketDirection.Left);
            }
        });
        LabelledField(5, 290, "Adjecent Count :", labelWidth: 105, ref RocketBoxHits, width: 100);
        if (Button(300, 290, "Reset"))
            AskAndReset(nameof(RocketBoxHits), nameof(RocketBoxDirections));
        WindowButton(390, 290, "Menu", EditorScreen.Extras);
    }

    /// <summary>Chooses a direction for a box; a second click takes it back.</summary>
    private void DirectionToggle(float x, int box, string text, RocketDirection direction)
    {
        var wasChosen = RocketBoxDirections[box] == direction;
        var isChosen = Gui.Toggle(new GuiArea(x, box * RowHeight, 55, 20), wasChosen, text);
        if (isChosen != wasChosen)
            RocketBoxDirections[box] = isChosen ? direction : RocketDirection.NotChosen;
    }
}
