namespace Pelloria.Game;

/// <summary>
/// Writes and reads in a level's document what enters from the top: a table with the ids of the things, and a list for
/// each of their settings.
/// </summary>
internal static class FromTopDocument
{
    private const string Table = "FromTop",
        Ids = "No",
        Counts = "Counts",
        Intervals = "Interval",
        Counters = "Counter",
        SecondCounters = "Counter2",
        Columns = "Column";

    internal static void Write(LevelDocumentBuilder document, EditorLevel level)
    {
        var ids = level.IdsFromTop;
        if (ids.Count == 0)
            return;
        var things = ids.ConvertAll(id => level.ThingsFromTop[id]);
        document.AddTable(
            Table,
            LevelDocumentBuilder.ListElement(Ids, ids.Select(TypedText.Text)),
            LevelDocumentBuilder.ListElement(Counts, things.Select(thing => thing.Count)),
            LevelDocumentBuilder.ListElement(Intervals, things.Select(thing => thing.Interval)),
            LevelDocumentBuilder.ListElement(Counters, things.Select(thing => thing.Counter)),
            LevelDocumentBuilder.ListElement(SecondCounters, things.Select(thing => thing.SecondCounter)),
            LevelDocumentBuilder.ListElement(Columns, things.Select(thing => thing.Columns))
        );
    }

    internal static void Read(LevelDocument document, EditorLevel level)
    {
        if (document.FindElement(Table) is not { } table)
            return;
        level.HasThingsFromTop = true;
        var ids = table.GetInts(Ids);
        foreach (var id in ids)
            DocumentEntries.RequireKnownId(Table + "/" + Ids, id, EditorLevel.FromTopIdCount);

        var things = ids.ConvertAll(id => level.ThingsFromTop[id]);
        foreach (var thing in things)
            thing.IsOn = true;
        // Where a list is too short, the last things keep what a new level has.
        foreach (var (thing, count) in things.Zip(table.GetTexts(Counts)))
            thing.Count = count;
        foreach (var (thing, interval) in things.Zip(table.GetTexts(Intervals)))
            thing.Interval = interval;
        foreach (var (thing, columns) in things.Zip(table.GetTexts(Columns, [])))
            thing.Columns = columns;

        foreach (var (id, counter) in CountersById(table.GetTexts(Counters, []), ids, FromTopCountedIds.HasCount))
            level.ThingsFromTop[id].Counter = counter;
        foreach (
            var (id, counter) in CountersById(table.GetTexts(SecondCounters, []), ids, FromTopCountedIds.HasSecondCount)
        )
            level.ThingsFromTop[id].SecondCounter = counter;
    }

    /// <summary>
    /// Each counter with the id of its thing. Some documents have one for each thing, others only for those that need a
    /// counter.
    /// </summary>
    /// <param name="needsCounter">Whether the thing of an id needs one.</param>
    private static IEnumerable<(int Id, string Counter)> CountersById(
        List<string> counters,
        List<int> ids,
        Predicate<int> needsCounter
    )
    {
        var hasOneForEach = counters.Count == ids.Count;
        return (hasOneForEach ? ids : ids.FindAll(needsCounter)).Zip(counters);
    }
}
