namespace Pelloria.Game;

/// <summary>
/// Writes and reads rocket boxes in a level's document: the hits that each of them takes, and the direction in which it
/// paints a line.
/// </summary>
internal static class RocketBoxDocument
{
    private const string Directions = "rocketDirection",
        Hits = "rocketAdjecentCount";

    private const string DefaultHits = "1";

    internal static void Write(LevelDocumentBuilder document, EditorLevel level, SavedBoard board)
    {
        document.Add(Hits, level.RocketBoxHits.Length > 0 ? level.RocketBoxHits : DefaultHits);
        var boxes = SavedBoard.CountOf(LevelId.RocketBoxes, board.Things);
        var directions = DirectionsOf(level.RocketBoxDirections, boxes);
        document.AddList(Directions, directions.Select(direction => TypedText.Text((int)direction)));
    }

    /// <summary>
    /// The directions to be written. Boxes for which none was chosen go up: if only the second of five boxes has a
    /// direction, "right", this is "up, right, up".
    /// </summary>
    private static List<RocketDirection> DirectionsOf(List<RocketDirection> chosen, int boxes)
    {
        var lastChosen = chosen.FindLastIndex(direction => direction != RocketDirection.NotChosen);
        var directions = chosen
            .Take(lastChosen + 1)
            .Select(direction => direction == RocketDirection.NotChosen ? RocketDirection.Up : direction)
            .ToList();
        // The game gives the last direction to all further boxes, so one "up" is enough for them.
        var hasFurtherBoxes = directions.Count < Math.Min(boxes, chosen.Count);
        if (hasFurtherBoxes)
            directions.Add(RocketDirection.Up);
        return directions;
    }

    /// <param name="things">The ids of what stands on the board, row by row.</param>
    internal static void Read(LevelDocument document, EditorLevel level, List<string[]> things)
    {
        level.RocketBoxHits = document.GetText(Hits, level.RocketBoxHits);
        var numbers = document.GetInts(Directions, []);
        if (numbers.Count == 0)
            return;

        // The last number also counts for all further boxes.
        var directions = level.RocketBoxDirections;
        var boxes = Math.Min(SavedBoard.CountOf(LevelId.RocketBoxes, things), directions.Count);
        while (numbers.Count < boxes)
            numbers.Add(numbers[^1]);
        foreach (var (box, number) in numbers.Index().Take(directions.Count))
            if (Enum.IsDefined((RocketDirection)number))
                directions[box] = (RocketDirection)number;
    }
}
