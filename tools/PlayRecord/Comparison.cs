namespace Pelloria.Tools.PlayRecord;

/// <summary>Finds the boards on which two records differ.</summary>
internal static class Comparison
{
    /// <summary>The first line of each board begins with this word.</summary>
    internal const string BoardWord = "board";

    /// <summary>
    /// Stands in the lines that say after which move on a board, or at which look at the screen, the next ones were
    /// written.
    /// </summary>
    internal const string MomentWord = "move";

    private const int MostNames = 20;

    /// <summary>Names the boards that differ, and shows the first difference.</summary>
    /// <returns>Whether the records are equal.</returns>
    internal static bool Print(string fileBefore, string fileAfter)
    {
        var (before, after) = (ReadBoards(fileBefore), ReadBoards(fileAfter));
        var names = before.Keys.Union(after.Keys);
        var changed = names.Where(name => !LinesOf(before, name).SequenceEqual(LinesOf(after, name))).ToList();
        if (changed.Count == 0)
        {
            Console.WriteLine($"equal: {before.Count} boards");
            return true;
        }

        Console.WriteLine(
            $"{changed.Count} of {before.Count} boards differ: {string.Join(", ", changed.Take(MostNames))}"
        );
        PrintFirstDifference(changed[0], LinesOf(before, changed[0]), LinesOf(after, changed[0]));
        return false;
    }

    private static void PrintFirstDifference(string board, List<string> before, List<string> after)
    {
        var equalCount = before.Zip(after).TakeWhile(pair => pair.First == pair.Second).Count();
        var linesUpToDifference = before.Take(equalCount + 1);
        var moment = linesUpToDifference.LastOrDefault(line =>
            line.Contains($"{MomentWord} ", StringComparison.Ordinal)
        );
        Console.WriteLine($"{board}: {moment}");
        Console.WriteLine($"- {before.ElementAtOrDefault(equalCount)}");
        Console.WriteLine($"+ {after.ElementAtOrDefault(equalCount)}");
    }

    /// <summary>None if the record does not have the board.</summary>
    private static List<string> LinesOf(Dictionary<string, List<string>> boards, string name) =>
        boards.GetValueOrDefault(name, []);

    private static Dictionary<string, List<string>> ReadBoards(string file)
    {
        Dictionary<string, List<string>> boards = [];
        List<string> lines = [];
        foreach (var line in File.ReadLines(Arguments.ExistingFile(file)))
        {
            if (line.StartsWith(BoardWord, StringComparison.Ordinal))
                boards[line] = lines = [];
            lines.Add(line);
        }

        return boards.Count > 0 ? boards : throw Arguments.Refuse($"{file} is no record");
    }
}
