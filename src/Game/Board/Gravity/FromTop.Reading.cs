namespace Pelloria.Game;

/// <summary>
/// Reads from a level what enters from the top: the element "FromTop" has a list for each of ids, counts, intervals and
/// columns, in which the entries at the same place make one rule.
/// </summary>
public sealed partial class FromTop
{
    /// <summary>
    /// The first stands for counters that a level leaves out. If it writes a 0 itself, that becomes the second.
    /// </summary>
    private const string NoCounter = "0",
        LeastCounter = "1";

    /// <summary>
    /// A level may give counters only to the kinds that need one. These are their ids, from the first to the last of
    /// each range.
    /// </summary>
    internal static readonly (int First, int Last)[] Counted =
    [
        (2, 2), (5, 6), (8, 8), (11, 39), (44, 44), (52, 70), (79, 96), (100, 106), (122, 150),
    ];

    /// <summary>The same for the second list of counters.</summary>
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
        if (level.ElementOrNull("FromTop") is not { } rules)
            return;
        topIds = rules.Ints("No");
        topCounts = rules.Ints("Counts");
        topIntervals = rules.Texts("Interval");
        LevelReader.RequireOneEach("FromTop/No", topIds, topCounts);
        LevelReader.RequireOneEach("FromTop/No", topIds, topIntervals);
        // Play goes through the counts: one too many would ask for a rule that is not there.
        topCounts = topCounts.GetRange(0, topIds.Count);

        if (rules.Has("Counter"))
        {
            topCounters = rules.Texts("Counter").ConvertAll(text => text == NoCounter ? LeastCounter : text);
            topCounterIds = Owners(topCounters, Counted);
        }
        else
        {
            (topCounterIds, topCounters) = ([.. topIds], Repeat(NoCounter));
        }

        if (rules.Has("Counter2"))
        {
            secondTopCounters = rules.Texts("Counter2");
            secondTopCounterIds = Owners(secondTopCounters, CountedTwice);
        }
        else
        {
            (secondTopCounterIds, secondTopCounters) = ([.. topIds], Repeat(NoCounter));
        }

        topColumns = rules.Texts("Column", Repeat(AnyColumn));
        LevelReader.RequireOneEach("FromTop/No", topIds, topColumns);
        RequireNumbers("FromTop/Counter", topCounters);
        RequireNumbers("FromTop/Counter2", secondTopCounters);
        RequireNumbers("FromTop/Column", topColumns);
    }

    /// <summary>Each entry may hold several numbers; those of ice bags have marks of their own between them.</summary>
    private static void RequireNumbers(string name, List<string> entries)
    {
        foreach (var number in entries.SelectMany(entry => entry.Split('/', '@', '-')).Where(text => text.Length > 0))
            LevelDocument.Int(name, number);
    }

    /// <summary>The rules that the counters belong to: all of them, or only those of the kinds that have one.</summary>
    private List<int> Owners(List<string> counters, (int First, int Last)[] kinds) =>
        counters.Count == topIds.Count
            ? [.. topIds]
            : topIds.FindAll(id => Array.Exists(kinds, kind => id >= kind.First && id <= kind.Last));

    private List<string> Repeat(string text) => [.. topIds.Select(_ => text)];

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
