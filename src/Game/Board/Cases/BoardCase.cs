namespace Pelloria.Game;

/// <summary>A line of a board case, with the rows that follow it.</summary>
public sealed record CaseLine(int Number, string Word, string[] Arguments)
{
    public List<string[]> Rows { get; } = [];

    public override string ToString() => string.Join(' ', [Word, .. Arguments]);
}

/// <summary>A board written as text, what is done to it, and what must come of it.</summary>
public sealed class BoardCase(string file, string name)
{
    public string File { get; } = file;

    public string Name { get; } = name;

    public List<CaseLine> Lines { get; } = [];

    public override string ToString() => $"{Path.GetFileNameWithoutExtension(File)}: {Name}";

    /// <exception cref="FormatException">A line stands where none can, or rows without a word that takes
    /// them.</exception>
    public static List<BoardCase> Read(string file) => Parse(System.IO.File.ReadLines(file), file);

    public static List<BoardCase> Parse(IEnumerable<string> lines, string file)
    {
        List<BoardCase> cases = [];
        var number = 0;
        foreach (var text in lines)
        {
            number++;
            var withoutComment = text.Split('#')[0];
            var words = withoutComment.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0)
                continue;
            if (words[0] == "case")
                cases.Add(new BoardCase(file, string.Join(' ', words[1..])));
            else if (cases.Count == 0)
                throw new FormatException($"{file}:{number}: \"{text.Trim()}\" before the first case");
            else
                cases[^1].AddLine(number, words);
        }

        return cases;
    }

    private void AddLine(int number, string[] words)
    {
        if (!IsRow(words[0]))
            Lines.Add(new CaseLine(number, words[0], words[1..]));
        else if (Lines.Count > 0)
            Lines[^1].Rows.Add(words);
        else
            throw new FormatException($"{File}:{number}: a row before \"board\"");
    }

    /// <summary>Words of a board: a number, "-", "x" or "?".</summary>
    private static bool IsRow(string word) => char.IsAsciiDigit(word[0]) || word is "-" or "x" or "?";
}
