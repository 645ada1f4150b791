namespace Pelloria.Game;

/// <summary>
/// Writes and reads the jelly monsters of a level in its document: how many enter over the edges of the board, and
/// where they leave.
/// </summary>
internal static class JellyMonsterDocument
{
    /// <summary>
    /// The elements with the colours that enter. The names of those with their settings begin like this, too.
    /// </summary>
    private const string FromTop = "topMovingObj",
        FromBottom = "bottomMovingObj";

    /// <summary>How the names of those with the settings end: "topMovingObjCounter".</summary>
    private const string Counts = "Counter",
        Intervals = "Interval",
        Delays = "AddMove";

    internal static void Write(LevelDocumentBuilder document, EditorLevel level)
    {
        if (level.HasMonstersFromTop)
            WriteEntering(document, FromTop, level.MonstersFromTop);
        if (level.HasMonstersFromBottom)
            WriteEntering(document, FromBottom, level.MonstersFromBottom);
        document.AddIfNotEmpty("movingObjTopExitCol", level.MonsterTopExits);
        document.AddIfNotEmpty("movingObjBottomExitCol", level.MonsterBottomExits);
        if (level.HasMonstersGoingUp)
            document.AddIfNotEmpty("onBoardReverseIds", level.MonstersGoingUp);
    }

    private static void WriteEntering(LevelDocumentBuilder document, string name, List<EnteringMonsters> ofColours)
    {
        var colours = Option.ChosenIndices(ofColours);
        if (colours.Count == 0)
            return;
        var chosen = colours.ConvertAll(colour => ofColours[colour]);
        document.AddList(name, colours.Select(TypedText.Text));
        document.AddList(name + Counts, chosen.Select(monsters => monsters.SavedCount));
        document.AddList(name + Intervals, chosen.Select(monsters => monsters.SavedInterval));
        document.AddList(name + Delays, chosen.Select(monsters => monsters.Delay));
    }

    /// <summary>
    /// Reads the monsters that enter. The exits, and those that go up, are read by <see cref="TextElements"/>.
    /// </summary>
    internal static void Read(LevelDocument document, EditorLevel level)
    {
        level.HasMonstersFromTop = ReadEntering(document, FromTop, level.MonstersFromTop);
        level.HasMonstersFromBottom = ReadEntering(document, FromBottom, level.MonstersFromBottom);
    }

    /// <returns>Whether the document has the element.</returns>
    private static bool ReadEntering(LevelDocument document, string name, List<EnteringMonsters> ofColours)
    {
        if (!document.Has(name))
            return false;
        // Some levels have fewer entries than colours: the others then keep what a new level has.
        var (counts, intervals) = (document.GetTexts(name + Counts, []), document.GetTexts(name + Intervals, []));
        var delays = document.GetTexts(name + Delays, []);
        foreach (var (i, colour) in document.GetInts(name).Index())
        {
            if (ofColours.ElementAtOrDefault(colour) is not { } monsters)
                continue;
            monsters.IsOn = true;
            monsters.Count = counts.ElementAtOrDefault(i) ?? monsters.Count;
            monsters.Interval = intervals.ElementAtOrDefault(i) ?? monsters.Interval;
            monsters.Delay = delays.ElementAtOrDefault(i) ?? monsters.Delay;
        }

        return true;
    }
}
