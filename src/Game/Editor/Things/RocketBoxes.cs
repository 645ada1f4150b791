namespace Pelloria.Game;

/// <summary>
/// Rocket boxes in the level editor. When they have been hit often enough, they paint a line of sweets in their colour,
/// in one direction.
/// </summary>
public sealed partial class EditorLevel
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
