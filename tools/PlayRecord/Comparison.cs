namespace Pelloria.Tools.PlayRecord;

/// <summary>Names the boards on which two records differ, and shows the first difference.</summary>
internal static class Comparison
{
    public static int Print(string before, string after)
    {
        var (old, now) = (Boards(before), Boards(after));
        List<string> changed =
        [
            .. old.Keys.Union(now.Keys).Where(name => !Lines(old, name).SequenceEqual(Lines(now, name))),
        ];
        if (changed.Count == 0)
        {
            Console.WriteLine($"equal: {old.Count} boards");
            return 0;
        }

        Console.WriteLine($"{changed.Count} of {old.Count} boards differ: {string.Join(", ", changed.Take(20))}");
        var (one, other) = (Lines(old, changed[0]), Lines(now, changed[0]));
        var at = one.Zip(other).TakeWhile(pair => pair.First == pair.Second).Count();
        Console.WriteLine(
            $"{changed[0]}: {one.Take(at + 1).LastOrDefault(line => line.Contains("move ", StringComparison.Ordinal))}"
        );
        Console.WriteLine($"- {one.ElementAtOrDefault(at)}");
        Console.WriteLine($"+ {other.ElementAtOrDefault(at)}");
        return 1;
    }

    private static List<string> Lines(Dictionary<string, List<string>> boards, string name) =>
        boards.GetValueOrDefault(name, []);

    private static Dictionary<string, List<string>> Boards(string file)
    {
        Dictionary<string, List<string>> boards = [];
        List<string> lines = [];
        foreach (var line in File.ReadLines(Arguments.ExistingFile(file)))
        {
            if (line.StartsWith("board", StringComparison.Ordinal))
                boards[line] = lines = [];
            lines.Add(line);
        }

        return boards.Count > 0 ? boards : throw Arguments.Refuse($"{file} is no record");
    }
}
