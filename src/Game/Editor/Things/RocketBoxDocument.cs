namespace Pelloria.Game;

/// <summary>How level documents hold rocket boxes: the hits and the direction of each.</summary>
internal static class RocketBoxDocument
{
    private const string Directions = "rocketDirection";

    internal static void Write(WrittenDocument document, EditorLevel level, SavedBoard board)
    {
        document.Add("rocketAdjecentCount", level.RocketBoxHits.Length > 0 ? level.RocketBoxHits : "1");
        var directions = DirectionsOf(level.RocketBoxDirections, SavedBoard.CountOf(LevelId.RocketBoxes, board.Things));
        document.AddList(Directions, directions.Select(direction => TypedText.Text((int)direction)));
    }

    /// <summary>The direction of each box; up for those that have none.</summary>
    /// <param name="boxes">How many there are on the board.</param>
    private static IEnumerable<RocketDirection> DirectionsOf(List<RocketDirection> chosen, int boxes)
    {
        var count = chosen.FindLastIndex(direction => direction != RocketDirection.NotChosen) + 1;
        // The game repeats the last direction: one more "up" is enough for all that follow.
        if (count < Math.Min(boxes, chosen.Count))
            count++;
        return chosen
            .Take(count)
            .Select(direction => direction == RocketDirection.NotChosen ? RocketDirection.Up : direction);
    }

    /// <param name="things">The ids of what stands on the board, row by row.</param>
    internal static void Read(LevelDocument document, EditorLevel level, List<string[]> things)
    {
        var numbers = document.Ints(Directions, []);
        if (numbers.Count == 0)
            return;
        var directions = level.RocketBoxDirections;
        var boxes = Math.Min(SavedBoard.CountOf(LevelId.RocketBoxes, things), directions.Count);
        while (numbers.Count < boxes)
            numbers.Add(numbers[^1]);
        foreach (var (box, number) in numbers.Index().Take(directions.Count))
            if (Enum.IsDefined((RocketDirection)number))
                directions[box] = (RocketDirection)number;
    }
}
