namespace Pelloria.Game;

/// <summary>
/// Reads from a level what enters from the top. The element "FromTop" has several lists, in which the entries at the
/// same place make one rule. There, "Counts" says how many things come, and "Counter" what each of them counts down
/// from.
/// </summary>
public sealed partial class FromTop
{
    /// <summary>Stands for the counts that a level leaves out: things have their usual one.</summary>
    private const string NoCount = "0";

    /// <summary>What a 0 becomes that the level itself writes as a count.</summary>
    private const string LeastCount = "1";

    /// <summary>
    /// A level may give counts only to the things that need one. These are their ids (<see cref="FromTopId"/>), from
    /// the first to the last of each range.
    /// </summary>
    internal static readonly (int First, int Last)[] Counted =
    [
        (2, 2), (5, 6), (8, 8), (11, 39), (44, 44), (52, 70), (79, 96), (100, 106), (122, 150),
    ];

    /// <summary>The same for the second list of counts.</summary>
    internal static readonly (int First, int Last)[] CountedTwice =
    [
        (1, 1), (12, 18), (61, 61), (63, 77), (100, 106), (108, 114), (151, 157),
    ];

    /// <summary>Reads all rules, and tells the candy bags if any of them will come.</summary>
    internal void ReadAll(LevelDocument document)
    {
        Read(document);
        if (document.ElementOrNull("FromTop")?.Has("Counter") == true && Ids.Any(CandyBags.IsId))
            Board.CandyBags.ExpectBags();
    }

    private void Read(LevelDocument level)
    {
        if (level.ElementOrNull("FromTop") is not { } lists)
            return;
        var ids = lists.Ints("No");
        var amounts = lists.Ints("Counts");
        var intervals = lists.Texts("Interval");
        LevelReader.RequireOneEach("FromTop/No", ids, amounts);
        LevelReader.RequireOneEach("FromTop/No", ids, intervals);

        counts = ReadCounts(lists, "Counter", ids, Counted);
        if (lists.Has("Counter"))
            foreach (var written in counts.Where(one => one.Values == NoCount))
                written.Values = LeastCount;
        secondCounts = ReadCounts(lists, "Counter2", ids, CountedTwice);

        var columns = lists.Texts("Column", [.. ids.Select(_ => AnyColumn)]);
        LevelReader.RequireOneEach("FromTop/No", ids, columns);
        RequireNumbers("FromTop/Column", columns);

        rules =
        [
            .. ids.Select(
                (id, place) =>
                    new FromTopRule(id)
                    {
                        Left = amounts[place],
                        Intervals = intervals[place],
                        Columns = columns[place],
                    }
            ),
        ];
    }

    /// <param name="countedIds">If the level has fewer counts than rules, they belong to the rules with these
    /// ids.</param>
    private static List<FromTopCounts> ReadCounts(
        LevelDocument lists,
        string name,
        List<int> ids,
        (int First, int Last)[] countedIds
    )
    {
        if (!lists.Has(name))
            return ids.ConvertAll(id => new FromTopCounts(id, NoCount));
        var written = lists.Texts(name);
        RequireNumbers("FromTop/" + name, written);
        var owners =
            written.Count == ids.Count
                ? ids
                : ids.FindAll(id => Array.Exists(countedIds, range => id >= range.First && id <= range.Last));
        return [.. owners.Select((id, place) => new FromTopCounts(id, written.ElementAtOrDefault(place) ?? ""))];
    }

    /// <summary>Each entry may hold several numbers; those of ice bags have marks of their own between them.</summary>
    private static void RequireNumbers(string name, List<string> entries)
    {
        foreach (var number in entries.SelectMany(entry => entry.Split('/', '@', '-')).Where(text => text.Length > 0))
            LevelDocument.Int(name, number);
    }

    // ---- Where things enter and leave ----

    /// <summary>Columns where something enters; without any in the document, all of them.</summary>
    internal List<int> EntryColumns(LevelDocument document, string name) =>
        document.HasValue(name) ? document.Ints(name) : [.. Enumerable.Range(0, Grid.ColumnCount)];

    /// <summary>
    /// The lowest cell of each column where something leaves the board; none if the level names no column.
    /// </summary>
    internal List<Cell> ExitCells(LevelDocument document, string name)
    {
        if (!document.HasValue(name))
            return [];
        var columns = document.Ints(name);
        if (columns.Exists(column => column < 0 || column >= Grid.ColumnCount))
            throw new LevelException(name, "names a column outside the board");
        return [.. columns.Select(column => Grid.EndCell(column, fromTop: false)).OfType<Cell>()];
    }
}
