namespace Pelloria.Game;

/// <summary>What levels say of it.</summary>
public sealed partial class FromTop
{
    /// <summary>Stand-ins for what a document leaves out: no counter, the lowest one for a 0.</summary>
    private const string NoCounter = "0", LeastCounter = "1";

    /// <summary>Kinds that have a counter when a document does not give one for every rule: first and last ids.</summary>
    internal static readonly (int First, int Last)[] Counted =
    [
        (2, 2), (5, 6), (8, 8), (11, 39), (44, 44), (52, 70), (79, 96), (100, 106), (122, 150),
    ];

    internal static readonly (int First, int Last)[] CountedTwice =
    [
        (1, 1), (12, 18), (61, 61), (63, 77), (100, 106), (108, 114), (151, 157),
    ];

    internal void Read(LevelDocument level)
    {
        if (level.ElementOrNull("FromTop") is not { } rules) return;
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
    private List<int> Owners(List<string> counters, (int First, int Last)[] kinds) => counters.Count == topIds.Count
        ? [.. topIds]
        : topIds.FindAll(id => Array.Exists(kinds, kind => id >= kind.First && id <= kind.Last));

    private List<string> Repeat(string text) => [.. topIds.Select(_ => text)];
}
