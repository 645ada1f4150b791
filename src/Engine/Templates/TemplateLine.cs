namespace Pelloria.Engine;

/// <summary>A line of a template file with the lines indented below it.</summary>
internal sealed class TemplateLine(string file, int number, int indent, List<TemplateWord> words)
{
    internal string File => file;

    internal int Number => number;

    internal int Indent => indent;

    internal List<TemplateWord> Words => words;

    internal List<TemplateLine> Children { get; } = [];

    /// <summary>The first word if it is a plain one: a name, "+", "~", "use", "repeat" or "with".</summary>
    internal string FirstWord => words[0].Quoted || words[0].Key is not null ? "" : words[0].Value;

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
            if (TemplateWords.Split(content, out var words) is { } cause)
            {
                faults.Add(file, number, cause);
                words = [];
            }

            var line = new TemplateLine(file, number, MeasureIndent(raw), words);
            while (open.Count > 0 && open[^1].Indent >= line.Indent)
                open.RemoveAt(open.Count - 1);
            var above = open.LastOrDefault();
            var isContinuation = words.Count > 0 && words[0].Key is not null;
            if (isContinuation && above is not null)
            {
                // What stands below this line belongs to the one above, too.
                above.Words.AddRange(words);
                continue;
            }

            // A damaged line is open, too: so what stands below it goes nowhere else.
            open.Add(line);
            if (isContinuation)
                faults.Add(line, $"\"{words[0].Key}=\" belongs to no object or component");
            else if (words.Count > 0)
                (above is null ? top : above.Children).Add(line);
        }

        return top;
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
}
