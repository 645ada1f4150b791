using System.Text;

namespace Pelloria.Engine;

/// <summary>A word of a template line: a plain one, or a value with its key.</summary>
internal readonly record struct TemplateWord(string? Key, string Value, bool Quoted);

/// <summary>Divides a line of a template into its words.</summary>
internal static class TemplateWords
{
    /// <returns>What is wrong, or nothing.</returns>
    internal static string? Split(string line, out List<TemplateWord> words)
    {
        words = [];
        for (var at = NextWord(line, 0); at < line.Length; at = NextWord(line, at))
        {
            var key = ReadKey(line, ref at);
            if (at < line.Length && line[at] == '"')
            {
                if (!TryReadQuoted(line, ref at, out var text))
                    return "the quotes are not closed";
                words.Add(new TemplateWord(key, text, Quoted: true));
            }
            else
            {
                if (!TryReadPlain(line, ref at, out var text))
                    return "a \"{\" is not closed";
                words.Add(new TemplateWord(key, text, Quoted: false));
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
        line[at] == '#' && (at + 1 == line.Length || char.IsWhiteSpace(line[at + 1]));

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
