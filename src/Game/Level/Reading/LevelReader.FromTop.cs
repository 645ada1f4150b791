namespace Pelloria.Game;

/// <summary>What enters from the top during play, and the rows and columns that move by themselves.</summary>
public partial class LevelReader
{
    /// <summary>Stand-ins for what a document leaves out: no counter, the lowest one for a 0, any column.</summary>
    private const string NoCounter = "0", LeastCounter = "1", AnyColumn = "-1";

    /// <summary>Kinds that have a counter when a document does not give one for every rule: first and last ids.</summary>
    internal static readonly (int First, int Last)[] Counted =
    [
        (2, 2), (5, 6), (8, 8), (11, 39), (44, 44), (52, 70), (79, 96), (100, 106), (122, 150),
    ];

    internal static readonly (int First, int Last)[] CountedTwice =
    [
        (1, 1), (12, 18), (61, 61), (63, 77), (100, 106), (108, 114), (151, 157),
    ];

    private void ReadFromTop()
    {
        if (document.ElementOrNull("FromTop") is not { } rules) return;
        var board = Board;
        board.FromTop.topNo = rules.Ints("No");
        board.FromTop.topCounts = rules.Ints("Counts");
        board.FromTop.topInterval = rules.Texts("Interval");
        RequireOneEach("FromTop/No", board.FromTop.topNo, board.FromTop.topCounts);
        RequireOneEach("FromTop/No", board.FromTop.topNo, board.FromTop.topInterval);
        // Play goes through the counts: one too many would ask for a rule that is not there.
        board.FromTop.topCounts = board.FromTop.topCounts.GetRange(0, board.FromTop.topNo.Count);

        if (rules.Has("Counter"))
        {
            board.FromTop.topCounter = rules.Texts("Counter").ConvertAll(text => text == NoCounter ? LeastCounter : text);
            board.FromTop.topCounterId = Owners(board.FromTop.topCounter, Counted);
            hasCandyBags = board.FromTop.topNo.Exists(id => id is >= FromTopId.CandyBags and <= FromTopId.LastCandyBag);
        }
        else
        {
            (board.FromTop.topCounterId, board.FromTop.topCounter) = ([.. board.FromTop.topNo], Repeat(NoCounter));
        }

        if (rules.Has("Counter2"))
        {
            board.FromTop.topCounter2 = rules.Texts("Counter2");
            board.FromTop.topCounterId2 = Owners(board.FromTop.topCounter2, CountedTwice);
        }
        else
        {
            (board.FromTop.topCounterId2, board.FromTop.topCounter2) = ([.. board.FromTop.topNo], Repeat(NoCounter));
        }

        board.FromTop.topColumnId = rules.Texts("Column", Repeat(AnyColumn));
        RequireOneEach("FromTop/No", board.FromTop.topNo, board.FromTop.topColumnId);
        NeedNumbers("FromTop/Counter", board.FromTop.topCounter);
        NeedNumbers("FromTop/Counter2", board.FromTop.topCounter2);
        NeedNumbers("FromTop/Column", board.FromTop.topColumnId);
    }

    /// <summary>Each entry may hold several numbers; those of ice bags have marks of their own between them.</summary>
    private static void NeedNumbers(string name, List<string> entries)
    {
        foreach (var number in entries.SelectMany(entry => entry.Split('/', '@', '-')).Where(text => text.Length > 0))
            LevelDocument.Int(name, number);
    }

    /// <summary>The rules that the counters belong to: all of them, or only those of the kinds that have one.</summary>
    private static List<int> Owners(List<string> counters, (int First, int Last)[] kinds) => counters.Count == Board.FromTop.topNo.Count
        ? [.. Board.FromTop.topNo]
        : Board.FromTop.topNo.FindAll(id => Array.Exists(kinds, kind => id >= kind.First && id <= kind.Last));

    private static List<string> Repeat(string text) => [.. Board.FromTop.topNo.Select(_ => text)];
}
