namespace Pelloria.Game;

/// <summary>
/// Writes rocket boxes into a level's document: the hits that each of them takes, and the direction in which it paints
/// a line. Only the directions are read here.
/// </summary>
internal static class RocketBoxDocument
{
    private const string Directions = "rocketDirection";

    internal static void Write(WrittenDocument document, EditorLevel level, SavedBoard board)
    {
        document.Add("rocketAdjecentCount", level.RocketBoxHits.Length > 0 ? level.RocketBoxHits : "1");
        var directions = DirectionsOf(level.RocketBoxDirections, SavedBoard.CountOf(LevelId.RocketBoxes, board.Things));
        document.AddList(Directions, directions.Select(direction => TypedText.Text((int)direction)));
    }

    /// <summary>
    /// The directions to be written. Boxes without one go up. The game gives the last direction to all further boxes,
    /// so if only the second of five boxes has one, "right", this is "up, right, up".
    /// </summary>
    /// <param name="boxes">How many there are on the board.</param>
    private static IEnumerable<RocketDirection> DirectionsOf(List<RocketDirection> chosen, int boxes)
    {
        var lastChosen = chosen.FindLastIndex(direction => direction != RocketDirection.NotChosen);
        var upToLastChosen = lastChosen + 1;
        // The box behind it stands for all further ones.
        var areBoxesLeft = upToLastChosen < Math.Min(boxes, chosen.Count);
        return chosen
            .Take(areBoxesLeft ? upToLastChosen + 1 : upToLastChosen)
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
