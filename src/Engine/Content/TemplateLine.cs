using System.Text;

namespace Pelloria.Engine;

/// <summary>A word of a template line: a plain one, or a value with its key.</summary>
internal readonly record struct TemplateWord(string? Key, string Value, bool Quoted);

/// <summary>A line of a template file with the lines indented below it.</summary>
internal sealed class TemplateLine(string file, int number, int indent, List<TemplateWord> words)
{
    internal string File => file;

    internal int Number => number;

    internal int Indent => indent;

    internal List<TemplateWord> Words => words;

    internal List<TemplateLine> Below { get; } = [];

    /// <summary>The first word if it is a plain one: a name, "+", or "use", "repeat", "with".</summary>
    internal string Head => words[0].Quoted || words[0].Key is not null ? "" : words[0].Value;

    /// <summary>
    /// Reads a file into a tree; a damaged line is reported and left out with what is below it. A line that begins with
    /// a setting carries on the line that it stands below.
    /// </summary>
    internal static List<TemplateLine> Read(string file, string text, TemplateFaults faults)
    {
        List<TemplateLine> top = [];
        // The line before and those that it stands below, the outermost first.
        List<TemplateLine> open = [];
        var number = 0;
        foreach (var raw in text.Split('\n'))
        {
            number++;
            var content = raw.Trim();
            if (content.Length == 0 || content[0] == '#')
                continue;
            if (Split(content, out var words) is { } cause)
            {
                faults.Add(file, number, cause);
                words = [];
            }

            var line = new TemplateLine(file, number, MeasureIndent(raw), words);
            while (open.Count > 0 && open[^1].Indent >= line.Indent)
                open.RemoveAt(open.Count - 1);
            var above = open.LastOrDefault();
            // A damaged line is open, too: so what stands below it goes nowhere else.
            open.Add(line);
            if (words.Count > 0)
                line.AddTo(above, top, faults);
        }

        return top;
    }

    private void AddTo(TemplateLine? above, List<TemplateLine> top, TemplateFaults faults)
    {
        var isContinuation = words[0].Key is not null;
        if (!isContinuation)
            (above is null ? top : above.Below).Add(this);
        else if (above is not null)
            above.Words.AddRange(words);
        else
            faults.Add(this, $"\"{words[0].Key}=\" belongs to no object or component");
    }

    /// <summary>Blanks before the first word; a tab counts as two.</summary>
    private static int MeasureIndent(string line)
    {
        var indent = 0;
        foreach (var c in line)
            if (c == ' ')
                indent++;
            else if (c == '\t')
                indent += 2;
            else
                break;
        return indent;
    }

    /// <summary>Divides a line into its words.</summary>
    /// <returns>What is wrong, or nothing.</returns>
    private static string? Split(string line, out List<TemplateWord> words)
    {
        words = [];
        for (var at = NextWord(line, 0); at < line.Length; at = NextWord(line, at))
        {
            var key = ReadKey(line, ref at);
            if (at < line.Length && line[at] == '"')
            {
                if (!TryReadQuoted(line, ref at, out var text))
                    return "the quotes are not closed";
                words.Add(new TemplateWord(key, text, true));
            }
            else
            {
                if (!TryReadPlain(line, ref at, out var text))
                    return "a \"{\" is not closed";
                words.Add(new TemplateWord(key, text, false));
            }
        }

        return null;
    }

    /// <summary>Where the next word begins; the end of the line if only a comment follows.</summary>
    private static int NextWord(string line, int at)
    {
        while (at < line.Length && char.IsWhiteSpace(line[at]))
            at++;
        return at < line.Length && IsComment(line, at) ? line.Length : at;
    }

    /// <summary>A "#" with a blank after it; colours have none.</summary>
    private static bool IsComment(string line, int at) =>
        line[at] == '#' && (at + 1 == line.Length || line[at + 1] == ' ');

    /// <summary>The name before a "="; none if the word has no such name.</summary>
    private static string? ReadKey(string line, ref int at)
    {
        var (start, end) = (at, at);
        while (end < line.Length && (char.IsLetterOrDigit(line[end]) || line[end] is '_' or '.'))
            end++;
        if (end == start || end == line.Length || line[end] != '=')
            return null;
        at = end + 1;
        return line[start..end];
    }

    /// <summary>Reads a word that ends at a blank, but not within braces.</summary>
    /// <returns>False if a brace is not closed.</returns>
    private static bool TryReadPlain(string line, ref int at, out string text)
    {
        var (start, depth) = (at, 0);
        for (; at < line.Length && (depth > 0 || !char.IsWhiteSpace(line[at])); at++)
        {
            if (line[at] == '{')
                depth++;
            else if (line[at] == '}')
                depth--;
        }

        text = line[start..at];
        return depth <= 0;
    }

    /// <summary>Reads a text between quotes.</summary>
    /// <returns>False if they are not closed.</returns>
    private static bool TryReadQuoted(string line, ref int at, out string text)
    {
        var result = new StringBuilder();
        for (at++; at < line.Length; at++)
        {
            var c = line[at];
            if (c == '"')
            {
                at++;
                text = result.ToString();
                return true;
            }

            if (c == '\\' && at + 1 < line.Length)
            {
                c = line[++at];
                if (c == 'n')
                    c = '\n';
                else if (c == 't')
                    c = '\t';
            }

            result.Append(c);
        }

        text = "";
        return false;
    }
}
